#pragma once
#include "engine/core/GameObject.h"
#include "engine/scene/AssetStore.h"
#include "engine/scene/TextTree.h"

namespace engine {

/// Objects as a file describes them, ready to be copied.
///
/// What the file leaves open is filled in: a component's reference that is not given is wired to the object of its name
/// below it ("Title" for `_title`), and where there is none a part is made, see `FieldRole`. So a class needs no file
/// at all to be shown and used, and a file may begin with the parts that matter.
class Template final : public CompositeAsset {
  public:
    /// With `root`, an object of this class is made of the text: where it has no such component, it gets one.
    Template(TextNode text, std::string fileName, const ComponentClass* root = nullptr);
    ~Template() override;

    /// The built-in template at a path, with a component of this class at its root. Where there is no file, it is made
    /// from the class alone. Null when no component can be made of the class.
    template <class T> static Task<std::shared_ptr<const Template>> LoadAsync(std::string path) {
        return LoadAsync(std::move(path), ClassOf<T>());
    }
    static Task<std::shared_ptr<const Template>> LoadAsync(std::string path, const ComponentClass& root);

    /// Made from the class alone, of the template that the class names for that or of "Parts/Group".
    static std::shared_ptr<const Template> MadeFor(const ComponentClass& type);
    /// The same for the root of a scene, made of `frame`.
    static std::shared_ptr<const Template> MadeForScene(const ComponentClass& type, const std::string& frame,
                                                        const std::string& name);

    /// A copy below `parent`, or where objects without a parent live.
    GameObject& Instantiate(Transform* parent = nullptr) const;
    /// The same, as the component that its root carries.
    template <class T> T& Instantiate(Transform* parent = nullptr) const {
        return *Instantiate(parent).GetComponent<T>();
    }
    /// Copies of all its objects, as roots of the scene.
    void AddTo(Scene& scene) const;

    /// The same template if it has such a component at its root, else one made of its text that does.
    static std::shared_ptr<const Template> WithRoot(std::shared_ptr<const Template> text, const ComponentClass& type,
                                                    std::string_view name = {});

    const TextNode& Text() const { return _text; }
    const std::string& FileName() const { return _fileName; }

    /// The fields that the file leaves without an object, each as "object path, Class.field".
    const std::vector<std::string>& GeneratedParts() const { return _generatedParts; }

    std::vector<AssetRequest> Needs() const override;
    void Assemble(AssetStore& store) override;

  private:
    /// A reference to something outside; what it leads to depends on where a copy is put.
    struct Link {
        size_t component; ///< its place among all components of the tree
        const Field* field;
    };

    bool HasRoot(const ComponentClass& type) const;
    std::vector<GameObject*> CopyUnplaced(const Transform* parent) const;

    TextNode _text;
    std::string _fileName;
    const ComponentClass* _root;
    std::vector<GameObject*> _objects; ///< unplaced, so that nothing in them wakes
    std::vector<Link> _links;
    std::vector<std::string> _generatedParts;
    std::weak_ptr<AssetStore> _store;
    mutable std::map<const ComponentClass*, std::shared_ptr<const Template>> _withRoot;
};

} // namespace engine
