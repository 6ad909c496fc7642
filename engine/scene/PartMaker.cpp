/*
 * Fills the fields that templates left open in a tree of objects. Complete works in rounds over
 * the components that the builder has finished: Wire connects fields to existing objects by name,
 * then MakeParts generates objects for parts that are still empty, and their components form the
 * next round. After the last round, prototypes for copies get a size and links are searched in the
 * whole tree. Fields that the builder reports as given are left alone. Objects that hold generated
 * parts are created by Open when the first part needs them.
 */
#include "engine/scene/PartMaker.h"

#include "engine/core/Log.h"
#include "engine/scene/Look.h"
#include "engine/ui/inspect/Marks.h"
#include "engine/ui/layout/Layout.h"

namespace engine {
namespace {

// A static inside a function exists as soon as it is first used, so registrations from other files
// work in whatever order their static variables are initialized.
std::map<const ComponentClass*, const ComponentClass*>& Defaults() { // registered before main
    static std::map<const ComponentClass*, const ComponentClass*> defaults;
    return defaults;
}

/// The name of the object that belongs to a field: "Title" for `_title`.
std::string PartName(std::string_view field) {
    // For a name of underscores alone, the search returns npos; the minimum turns that into the
    // full length, and the result is empty.
    field.remove_prefix(std::min(field.find_first_not_of('_'), field.size()));
    std::string name(field);
    if (!name.empty())
        name[0] = char(std::toupper(static_cast<unsigned char>(name[0])));
    return name;
}

/// The object itself or its component that a reference of this type can hold; null if there is none.
Object* Target(GameObject& object, const ReferenceType& type) {
    if (!type.target)
        return &object;
    for (Component* component : object.Components())
        if (type.target->cast && type.target->cast(*component))
            return component;
    return nullptr;
}

Fields FieldsIn(const Component& component) { return component.Class().fields(component); }

GameObject* ParentOf(const GameObject& object) {
    Transform* parent = object.transform().Parent();
    return parent ? &parent->gameObject() : nullptr;
}

// Counts fields of any role and type, not just those for which parts can be generated.
bool HasPartNamed(const GameObject& object, const std::string& name) {
    for (const Component* component : object.Components())
        for (const Field& field : FieldsIn(*component))
            if (PartName(field.name) == name)
                return true;
    return false;
}

/// The nearest object of that name below the owner, unless it belongs to a component in between that has such a part
/// too.
GameObject* FindPart(GameObject& owner, const std::string& name, const std::function<bool(GameObject&)>& fits) {
    return FindNearest(owner, [&](GameObject& candidate) {
        if (candidate.Name() != name || !fits(candidate))
            return false;
        // Ends at the owner, so candidates must lie below it. Example: two nested components both
        // have a field `_title`. The outer one skips the "Title" below the inner one, because that
        // belongs to the inner one.
        for (GameObject* between = ParentOf(candidate); between != &owner; between = ParentOf(*between))
            if (HasPartNamed(*between, name))
                return false;
        return true;
    });
}

std::string Where(const Component& owner, const Field& field) {
    return owner.gameObject().FullPath() + ", " + std::string(owner.Class().ShortName()) + "." +
           std::string(field.name);
}

} // namespace

// The first registration for an abstract class stays; a second one changes nothing and returns
// false.
bool PartMaker::RegisterDefault(const ComponentClass& abstract, const ComponentClass& concrete) {
    return Defaults().emplace(&abstract, &concrete).second;
}

const ComponentClass* PartMaker::FindConcrete(const ComponentClass& type) {
    const ComponentClass* concrete = &type;
    // A default may itself be abstract and have a default, so the chain is followed to a class
    // that can be created. The registered defaults must not form a circle.
    while (!concrete->create) {
        auto found = Defaults().find(concrete);
        if (found == Defaults().end())
            return nullptr;
        concrete = found->second;
    }
    return concrete;
}

static std::shared_ptr<const TemplateText> LoadFrame(AssetStore& store, const std::string& path) {
    if (auto text = store.Load<TemplateText>(path))
        return text;
    throw Error("a template for generated parts is missing: " + path);
}

std::string PartMaker::FindFrame(AssetStore& store, const ComponentClass* type, const std::string& orElse) {
    if (!type)
        return "Parts/GameObject";
    // A class whose short name is ambiguous has its file under its full name.
    bool isShortEnough = ComponentClass::Find(type->ShortName()) == type;
    const std::string own = "Parts/" + std::string(isShortEnough ? type->ShortName() : type->name);
    // The file named after the class comes first, then the path that the class declares, then the
    // fallback of the caller.
    const std::string path = store.Load<TemplateText>(own) ? own
                             : type->templatePath.empty()  ? orElse
                                                           : std::string(type->templatePath);
    LoadFrame(store, path); // throws when it is missing
    return path;
}

bool PartMaker::Carries(const GameObject& object, const ComponentClass& type) {
    auto& components = object.Components();
    return std::any_of(components.begin(), components.end(),
                       [&](Component* component) { return type.cast && type.cast(*component); });
}

// Each round handles the components that came with the previous one, until Finish returns none.
// IsRecursive keeps a class that contains itself from prolonging this forever.
std::vector<OpenLink> PartMaker::Complete() {
    for (auto added = _builder.Finish(); !added.empty(); added = _builder.Finish()) {
        // Wires all components first, because newly generated objects would make names ambiguous.
        for (Component* component : added)
            Wire(*component);
        for (Component* component : added)
            MakeParts(*component);
        _components.insert(_components.end(), added.begin(), added.end());
    }
    // Waits for the last round, because the size of a model depends on the parts generated inside
    // it.
    for (GameObject* model : _models)
        SetDefaultSize(model->rect());
    // Links come last, so they can also find generated components.
    std::vector<OpenLink> open;
    for (Component* component : _components) {
        Fields fields = FieldsIn(*component);
        for (const Field& field : fields) {
            void* value = fields.MutableValue(field);
            if (field.role != FieldRole::Link || field.type->kind != Kind::Reference || _builder.IsGiven(value))
                continue;
            auto& type = Cast<ReferenceType>(*field.type);
            if (type.get(value))
                continue;
            if (Object* found = FindLink(component->gameObject(), type))
                type.set(value, found);
            else
                open.push_back({component, &field});
        }
    }
    return open;
}

Object* PartMaker::FindLink(GameObject& from, const ReferenceType& type) {
    if (!type.target)
        return nullptr; // any object would match
    for (GameObject* object = &from; object; object = ParentOf(*object))
        if (Object* target = Target(*object, type))
            return target;
    // Widens the search step by step: first below the object itself, then below its parent, and so
    // on. A component on a sibling is found when the search reaches the common parent, before
    // anything farther out.
    for (GameObject* object = &from; object; object = ParentOf(*object))
        if (GameObject* found = FindNearest(*object, [&](GameObject& below) { return Target(below, type) != nullptr; }))
            return Target(*found, type);
    return nullptr;
}

void PartMaker::Wire(Component& owner) {
    Fields fields = FieldsIn(owner);
    for (const Field& field : fields) {
        void* value = fields.MutableValue(field);
        if (_builder.IsGiven(value))
            continue;
        if (field.role == FieldRole::Own && field.type->kind == Kind::Reference) {
            auto& type = Cast<ReferenceType>(*field.type);
            Object* target = Target(owner.gameObject(), type);
            // `type.target` is not null here: for a reference without a class, Target returns the
            // object itself, so there would be a target.
            if (!target && FindConcrete(*type.target))
                target = &_builder.AddComponent(owner.gameObject(), *FindConcrete(*type.target));
            type.set(value, target);
        } else if (field.type->kind == Kind::Reference) {
            auto& type = Cast<ReferenceType>(*field.type);
            if (type.get(value))
                continue;
            // The name alone is not enough. An object "Title" without a suitable component is
            // passed over, and the search goes on.
            GameObject* found = FindPart(owner.gameObject(), PartName(field.name),
                                         [&](GameObject& object) { return Target(object, type) != nullptr; });
            if (found)
                type.set(value, Target(*found, type));
        } else if (field.type->kind == Kind::List)
            WireList(owner, Cast<ListType>(*field.type), value, PartName(field.name));
    }
}

void PartMaker::WireList(Component& owner, const ListType& type, void* list, const std::string& name) {
    // A growable list that has elements is left as it is. The length of a fixed one says nothing
    // about whether it was filled, so it is not asked.
    if (type.element().kind != Kind::Reference || (!type.isFixed && type.length(list)))
        return;
    auto& element = Cast<ReferenceType>(type.element());
    GameObject* found = FindPart(owner.gameObject(), name, [](GameObject&) { return true; });
    if (!found)
        return;
    std::vector<Object*> targets;
    // Direct children become the elements, in their order in the tree. Children that the element
    // type cannot refer to are left out without leaving a gap.
    for (Transform* child : found->transform().Children())
        if (Object* target = Target(child->gameObject(), element))
            targets.push_back(target);
    auto next = targets.begin();
    if (!type.isFixed)
        for (size_t i = 0; i < targets.size(); ++i)
            type.Add(list, [](void*) {});
    // A growable list now has one new element per target. A fixed one keeps its length: with 3
    // elements and 2 targets the third is untouched, with 2 elements and 3 targets the last target
    // is unused.
    type.Each(list, [&](const void* reference) {
        if (next != targets.end())
            element.set(const_cast<void*>(reference), *next++);
    });
}

void PartMaker::MakeParts(Component& owner) {
    // Shared by all fields of the component, so their parts end up under the same parent.
    Container container{owner.gameObject()};
    Fields fields = FieldsIn(owner);
    for (const Field& field : fields) {
        void* value = fields.MutableValue(field);
        if (_builder.IsGiven(value))
            continue;
        // Caught per field, so one part that cannot be generated does not prevent the others.
        try {
            MakeValue(owner, field, *field.type, value, PartName(field.name), container);
        } catch (const Error& error) {
            Log::Error(Where(owner, field) + ": " + error.what());
        }
    }
}

void PartMaker::MakeValue(Component& owner, const Field& field, const Type& type, void* value, const std::string& name,
                          Container& container) {
    if (field.role != FieldRole::Part && field.role != FieldRole::Copied)
        return;
    if (type.kind == Kind::Reference)
        MakePart(owner, field, Cast<ReferenceType>(type), value, name, container);
    else if (type.kind == Kind::Record) {
        // Creates no object yet; a record without generated parts leaves no trace in the tree. The
        // inner fields are judged by their own roles.
        Container group{owner.gameObject(), &container, name};
        Fields fields = Cast<RecordType>(type).fields(value);
        for (const Field& inner : fields)
            MakeValue(owner, inner, *inner.type, fields.MutableValue(inner), PartName(inner.name), group);
    } else if (type.kind == Kind::List) {
        auto& list = Cast<ListType>(type);
        // An empty growable list gets as many elements as the field declares. For `_lanterns` with
        // a count of 2, the parts are named "Lanterns1" and "Lanterns2", inside an object
        // "Lanterns".
        if (list.add && !list.length(value))
            for (int i = 0; i < field.count; ++i)
                list.Add(value, [](void*) {});
        Container group{owner.gameObject(), &container, name};
        int number = 0;
        list.Each(value, [&](const void* element) {
            MakeValue(owner, field, list.element(), const_cast<void*>(element), name + std::to_string(++number), group);
        });
    } else if (type.kind == Kind::Asset) {
        auto& asset = Cast<AssetType>(type); // settings have defaults; an image that the template leaves out stays null
        if (!asset.get(value) && asset.make && asset.value().kind == Kind::Record)
            asset.set(value, asset.make().first);
    }
}

void PartMaker::MakePart(Component& owner, const Field& field, const ReferenceType& type, void* value,
                         const std::string& name, Container& container) {
    // Already wired to an existing object, so there is nothing to generate.
    if (type.get(value))
        return;
    // A field can name the class that its part carries, which then takes precedence over the type
    // of the reference.
    const ComponentClass* wanted = field.carried ? &field.carried() : type.target;
    const ComponentClass* concrete = wanted ? FindConcrete(*wanted) : nullptr;
    if (wanted && !concrete)
        throw Error("no part can be generated for the class " +
                    (wanted->name.empty() ? "of this field, it is not registered" : std::string(wanted->name)));
    // Tested before the first object is added, so a refused part leaves nothing behind in the
    // tree.
    if (IsRecursive(owner))
        throw Error("it would contain itself without end; say link, copied, own or optional in FIELDS");

    std::string holderFrame = "Parts/" + std::string(concrete ? concrete->ShortName() : "GameObject") + "Holder";
    if (!_store.Load<TemplateText>(holderFrame))
        holderFrame = "Parts/Holder";
    GameObject& holder = AddObject(name + "Holder", Open(container), holderFrame);
    GameObject& part = TreeBuilder::AddChild(name, holder);
    _builder.Lay(LoadFrame(_store, FindFrame(_store, concrete, "Parts/Group")), part);
    // The template may already bring the component; adding it again would give the part two.
    if (concrete && !Carries(part, *concrete))
        _builder.AddComponent(part, *concrete);
    _parts.insert(&part);
    _generated.push_back(Where(owner, field));
    if (field.role == FieldRole::Copied) {
        // A model serves as a pattern for copies and should not appear itself.
        part.SetActive(false);
        _models.push_back(&part);
    }
    type.set(value, Target(part, type));
}

void PartMaker::SetDefaultSize(RectTransform& model) {
    // Lists position the copies by the size of their template, from the upper left corner.
    model.SetAnchors({0, 1}, {0, 1});
    model.SetPivot({0, 1});
    const float widest = Look::GetNumber("layout.list");
    const Extent wanted = Layout::Measure(model, Axis::Horizontal);
    // Both anchors are the same point, so the size delta is the size itself. If the limit were
    // 300, a preferred width of 180 would stay, 400 would become 300, and flexible content would
    // take the full 300.
    model.SetSizeDelta({wanted.flexible > 0 ? widest : std::min(wanted.preferred, widest), 0});
    Layout::Rebuild(model); // heights follow from widths
    model.SetSizeDelta({model.SizeDelta().x, Layout::Measure(model, Axis::Vertical).preferred});
}

// Walks up from the owner and looks for its class above the nearest generated part. Example: a
// `Panel` has a part of class `Panel`. The first is not inside a part, so the second is generated.
// From the second, the walk leaves its part, meets the first and returns true, so there is no
// third.
bool PartMaker::IsRecursive(const Component& owner) const {
    bool isInPart = false;
    for (const GameObject* object = &owner.gameObject(); object; object = ParentOf(*object)) {
        for (const Component* component : object->Components())
            if (isInPart && &component->Class() == &owner.Class())
                return true;
        // Set after the components were compared, because the owner may sit on the part itself and
        // would otherwise match itself.
        isInPart = isInPart || _parts.contains(object);
    }
    return false;
}

// Adds the objects around a part, such as holders and lists, and tags them as generated. The part
// itself is added in MakePart, without this tag.
GameObject& PartMaker::AddObject(std::string name, GameObject& parent, const std::string& frame) {
    GameObject& object = TreeBuilder::AddChild(std::move(name), parent);
    _builder.Lay(LoadFrame(_store, frame), object);
    object.SetTag(GeneratedTag);
    return object;
}

GameObject& PartMaker::Open(Container& container) {
    if (container.object)
        return *container.object;
    // Opens the outer containers first, so nested groups appear in the tree from the outside in.
    if (container.outer)
        return *(container.object = &AddObject(container.name, Open(*container.outer), "Parts/List"));
    // A template marks the parent of its generated parts by this name.
    auto isPlace = [](GameObject& object) { return object.Name() == "MadeParts"; };
    container.object = FindNearest(container.owner, isPlace);
    if (!container.object) {
        // The owner has no place for parts, so it gets a column, whose template must contain one.
        AddObject("Column", container.owner, "Parts/Column");
        container.object = FindNearest(container.owner, isPlace);
    }
    if (!container.object)
        throw Error("there is no object MadeParts in Parts/Column");
    return *container.object;
}

} // namespace engine
