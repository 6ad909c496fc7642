#pragma once
#include "engine/scene/TreeBuilder.h"

namespace engine {

/// A reference to something outside of a template.
struct OpenLink {
    Component* component;
    const Field* field;
};

/// Gives components what no text gave them, by the roles of their fields. Parts are made from templates below Parts/,
/// which have the look of the game: "Parts/Button" for a `Button`, "Parts/Group" for what has none of its own.
class PartMaker {
  public:
    PartMaker(AssetStore& store, TreeBuilder& builder) : _store(store), _builder(builder) {}

    /// The class itself, or what stands in for one of which no component can be made. Null when nothing does.
    static const ComponentClass* FindConcrete(const ComponentClass& type);
    /// What an object of a class is made from; without a class, a plain object.
    static std::shared_ptr<const Template> FindFrame(AssetStore& store, const ComponentClass* type,
                                                     const std::string& orElse);
    static bool Carries(const GameObject& object, const ComponentClass& type);

    /// Fills the open fields of everything that was built; gives the links that lead to nothing in the tree.
    std::vector<OpenLink> Complete();

    /// The nearest component that a link may lead to: ancestors first, then what lies below them. Null when there is
    /// none.
    static Object* FindLink(GameObject& from, const ReferenceType& type);

    /// The fields for which a part was generated, each as "object path, Class.field".
    const std::vector<std::string>& GeneratedParts() const { return _generated; }

    static bool RegisterDefault(const ComponentClass& abstract, const ComponentClass& concrete);

  private:
    /// An object that parts are put into, made for the first of them.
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
    /// Whether the component lies in a part that was made for another one of its class. Then its parts would never end.
    bool LeadsBack(const Component& owner) const;
    static void GiveSize(RectTransform& model);

    GameObject& AddObject(std::string name, GameObject& parent, const std::string& frame);
    GameObject& Open(Container& container);

    AssetStore& _store;
    TreeBuilder& _builder;
    std::unordered_set<const GameObject*> _parts;
    std::vector<std::string> _generated;
    std::vector<Component*> _components;
    std::vector<GameObject*> _models; ///< for copies
};

} // namespace engine

/// Says what is made for a field that refers to an interface or to an abstract class, once, at global scope of a .cpp
/// file: `DEFAULT_PART(Zarodor::UI::TextBase, Zarodor::UI::TMProText)`.
#define DEFAULT_PART(Abstract, Concrete)                                                                               \
    [[maybe_unused]] static const bool ENGINE_JOIN(partRegistered, __COUNTER__) =                                      \
        ::engine::PartMaker::RegisterDefault(::engine::ClassOf<Abstract>(), ::engine::ClassOf<Concrete>());
