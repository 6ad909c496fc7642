#pragma once
#include "engine/scene/TreeBuilder.h"

namespace engine {

/// A reference to something outside of a template.
struct OpenLink {
    Component* component;
    const Field* field;
};

/// Fills the fields that a template leaves open, according to their roles. Parts are generated from the templates below
/// Parts/: "Parts/Button" for a `Button`, "Parts/Group" for a class without its own.
class PartMaker {
  public:
    PartMaker(AssetStore& store, TreeBuilder& builder) : _store(store), _builder(builder) {}

    /// The class itself, or the default implementation of an abstract class. Null when there is none.
    static const ComponentClass* FindConcrete(const ComponentClass& type);
    /// The path of the template for an object of a class; without a class, that of a plain object.
    static std::string FindFrame(AssetStore& store, const ComponentClass* type, const std::string& orElse);
    static bool Carries(const GameObject& object, const ComponentClass& type);

    /// Fills the open fields of everything built so far, and returns the links that have no target in the tree.
    std::vector<OpenLink> Complete();

    /// The nearest component that a link can refer to: ancestors first, then their descendants. Null when there is
    /// none.
    static Object* FindLink(GameObject& from, const ReferenceType& type);

    /// The fields for which a part was generated, each as "object path, Class.field".
    const std::vector<std::string>& GeneratedParts() const { return _generated; }

    static bool RegisterDefault(const ComponentClass& abstract, const ComponentClass& concrete);

  private:
    /// The parent of generated parts, created with the first of them.
    struct Container {
        GameObject& owner;
        Container* outer = nullptr;
        std::string name = {};
        GameObject* object = nullptr;
    };

    void Wire(Component& owner);
    void WireList(Component& owner, const ListType& type, void* list, const std::string& name);
    void MakeParts(Component& owner);
    void MakeValue(Component& owner, const Field& field, const Type& type, void* value, const std::string& name,
                   Container& container);
    void MakePart(Component& owner, const Field& field, const ReferenceType& type, void* value, const std::string& name,
                  Container& container);
    /// Whether the component is inside a part generated for another component of its class, which would recurse
    /// forever.
    bool IsRecursive(const Component& owner) const;
    static void SetDefaultSize(RectTransform& model);

    GameObject& AddObject(std::string name, GameObject& parent, const std::string& frame);
    GameObject& Open(Container& container);

    AssetStore& _store;
    TreeBuilder& _builder;
    std::unordered_set<const GameObject*> _parts;
    std::vector<std::string> _generated;
    std::vector<Component*> _components;
    std::vector<GameObject*> _models; ///< prototypes for copies
};

} // namespace engine

/// Names the class to generate for a field that refers to an interface or abstract class. Use it once, at global scope
/// of a .cpp file: `DEFAULT_PART(Zarodor::UI::TextBase, Zarodor::UI::TMProText)`.
#define DEFAULT_PART(Abstract, Concrete)                                                                               \
    [[maybe_unused]] static const bool ENGINE_JOIN(partRegistered, __COUNTER__) =                                      \
        ::engine::PartMaker::RegisterDefault(::engine::ClassOf<Abstract>(), ::engine::ClassOf<Concrete>());
