#pragma once
#include "engine/core/GameObject.h"
#include "engine/scene/AssetStore.h"
#include "engine/scene/TextTree.h"

namespace engine {

/// An object tree described by a file, ready to be instantiated (a prefab).
///
/// A reference field that the file does not set is wired to the descendant of the same name ("Title" for `_title`). If
/// there is none, a part is generated; see `FieldRole`. Generated parts let a class run without a file, but
/// `AssetsTest` rejects them in hand-written templates.
class Template final : public CompositeAsset {
  public:
    /// With `root`, the root object gets a component of this class if it has none.
    Template(TextNode text, std::string fileName, const ComponentClass* root = nullptr);
    ~Template() override;

    /// Loads the built-in template at a path, with a component of this class at its root. Without a file it is
    /// generated from the class. Null when the class cannot be instantiated.
    template <class T> static Task<std::shared_ptr<const Template>> LoadAsync(std::string path) {
        return LoadAsync(std::move(path), ClassOf<T>());
    }
    static Task<std::shared_ptr<const Template>> LoadAsync(std::string path, const ComponentClass& root);

    /// Generates a template from the class, based on its `TemplatePath` or on "Parts/Group".
    static std::shared_ptr<const Template> GenerateFor(const ComponentClass& type);
    /// Generates the root of a scene, based on `frame`.
    static std::shared_ptr<const Template> GenerateForScene(const ComponentClass& type, const std::string& frame,
                                                            const std::string& name);

    /// Creates a copy below `parent`, or in the home scene.
    GameObject& Instantiate(Transform* parent = nullptr) const;
    /// Creates a copy and returns its root's component.
    template <class T> T& Instantiate(Transform* parent = nullptr) const {
        return *Instantiate(parent).GetComponent<T>();
    }
    /// Copies of all its objects, as roots of the scene.
    void AddTo(Scene& scene) const;

    /// Returns the template itself if its root has such a component, else a variant that does.
    static std::shared_ptr<const Template> WithRoot(std::shared_ptr<const Template> text, const ComponentClass& type,
                                                    std::string_view name = {});

    const std::string& FileName() const { return _fileName; }

    /// The fields that the file leaves without an object, each as "object path, Class.field".
    const std::vector<std::string>& GeneratedParts() const { return _generatedParts; }

    std::vector<AssetRequest> Needs() const override;
    void Assemble(AssetStore& store) override;

  private:
    /// A reference to something outside the template, resolved for each copy.
    struct Link {
        size_t component; ///< its index among all components of the tree
        const Field* field;
    };

    bool HasRoot(const ComponentClass& type) const;
    std::vector<GameObject*> CopyDetached(const Transform* parent) const;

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
