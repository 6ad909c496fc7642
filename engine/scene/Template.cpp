/*
 * Builds an object tree from a parsed file and copies it for each use. `Assemble` builds the
 * objects, adds the requested root component if it is missing, and records the references that
 * lead outside the tree. `CopyDetached` resolves those anew for each copy, before `Instantiate` or
 * `AddTo` places the copies. Variants with another root component are whole templates of their
 * own, built from the same text and cached in the original.
 */
#include "engine/scene/Template.h"

#include "engine/core/Scene.h"
#include "engine/scene/PartMaker.h"

namespace engine {
namespace {

std::shared_ptr<Asset> Read(const AssetFile& file) {
    return std::make_shared<Template>(TemplateText::Parse(file), file.name);
}

/// All components in some trees, parents first.
std::vector<Component*> ListComponents(const std::vector<GameObject*>& roots) {
    // The order must be the same for a template and its copies, because links store positions in
    // this list.
    std::vector<Component*> components;
    for (GameObject* root : roots)
        root->VisitTree(true, [&](const GameObject& object) {
            components.insert(components.end(), object.Components().begin(), object.Components().end());
            return true;
        });
    return components;
}

} // namespace

ASSET(Template, {{"scene"}, Read, true})

Template::Template(TextNode text, std::string fileName, const ComponentClass* root)
    : _text(std::move(text)), _fileName(std::move(fileName)), _root(root) {}

Template::~Template() {
    // The objects are in no scene that would destroy them.
    for (GameObject* object : _objects)
        object->Destroy();
}

std::vector<AssetRequest> Template::Needs() const { return TemplateText::FindNeeds(_text); }

void Template::Assemble(AssetStore& store) {
    _store = std::static_pointer_cast<AssetStore>(store.shared_from_this());
    TreeBuilder builder(store);
    PartMaker maker(store, builder);
    for (const TextNode& node : _text.children)
        _objects.push_back(&builder.Build(*this, node));
    // Comes before `Complete`, so that the fields of the added component are wired too. `front()`
    // exists because `Parse` rejects a file without objects.
    if (_root && !HasRoot(*_root)) {
        const ComponentClass* concrete = PartMaker::FindConcrete(*_root);
        builder.AddComponent(*_objects.front(), concrete ? *concrete : *_root);
    }
    auto open = maker.Complete();
    _generatedParts = maker.GeneratedParts();
    if (open.empty())
        return;
    auto components = ListComponents(_objects);
    // An index also fits the copies, while a pointer would lead back to the template's own
    // component. The third component listed gets 2, and each copy's component at 2 receives the
    // reference.
    for (const OpenLink& link : open)
        _links.push_back(
            {size_t(std::find(components.begin(), components.end(), link.component) - components.begin()), link.field});
}

// Any top-level object will do, whereas `Assemble` adds a missing component to the first one.
bool Template::HasRoot(const ComponentClass& type) const {
    return std::any_of(_objects.begin(), _objects.end(),
                       [&](GameObject* object) { return PartMaker::Carries(*object, type); });
}

std::shared_ptr<const Template> Template::WithRoot(std::shared_ptr<const Template> text, const ComponentClass& type,
                                                   std::string_view name) {
    if (text->HasRoot(type))
        return text;
    auto& made = text->_withRoot[&type];
    // The slot is filled only after `Assemble` succeeds. If that throws, it stays null and the
    // next call builds again.
    if (!made) {
        auto store = text->_store.lock();
        auto fresh = std::make_shared<Template>(text->_text, text->_fileName, &type);
        // Must precede `Assemble`, which builds the objects from this text.
        if (!name.empty())
            fresh->_text.children.front().name = name;
        fresh->Assemble(store ? *store : *AssetStore::BuiltIn());
        made = fresh;
    }
    return made;
}

static std::shared_ptr<const Template> Make(const ComponentClass& type, const std::string& frame,
                                            const std::string& name) {
    const ComponentClass* concrete = PartMaker::FindConcrete(type);
    if (!concrete)
        return nullptr;
    AssetStore& store = *AssetStore::BuiltIn();
    return Template::WithRoot(store.Load<Template>(PartMaker::FindFrame(store, concrete, frame)), *concrete,
                              name.empty() ? std::string(concrete->ShortName()) : name);
}

std::shared_ptr<const Template> Template::GenerateFor(const ComponentClass& type) {
    return Make(type, "Parts/Group", "");
}

std::shared_ptr<const Template> Template::GenerateForScene(const ComponentClass& type, const std::string& frame,
                                                           const std::string& name) {
    return Make(type, frame, name);
}

Task<std::shared_ptr<const Template>> Template::LoadAsync(std::string path, const ComponentClass& root) {
    // `root` is captured by reference, so the class must outlive the load.
    return Hold([path = std::move(path), &root](Held) -> Task<std::shared_ptr<const Template>> {
        std::shared_ptr<const Template> text = co_await AssetStore::BuiltIn()->LoadAsync<Template>(path);
        co_return text ? WithRoot(std::move(text), root) : GenerateFor(root);
    });
}

std::vector<GameObject*> Template::CopyDetached(const Transform* parent) const {
    auto copies = GameObject::CopyDetached({_objects.begin(), _objects.end()});
    if (_links.empty())
        return copies;
    auto components = ListComponents(copies);
    for (const Link& link : _links) {
        auto& type = Cast<ReferenceType>(*link.field->type);
        // The parent's object is tried first, then the scene roots until one yields a match. If
        // none does, the field is set to null.
        Object* target = parent ? PartMaker::FindLink(parent->gameObject(), type) : nullptr;
        if (!target)
            Scenes::VisitRoots([&](GameObject& root) {
                target = PartMaker::FindLink(root, type);
                return !target;
            });
        Component& component = *components[link.component];
        type.set(component.Class().fields(component).MutableValue(*link.field), target);
    }
    return copies;
}

GameObject& Template::Instantiate(Transform* parent) const {
    auto copies = CopyDetached(parent);
    if (!parent)
        GameObject::MoveToScene(copies, Scenes::Home());
    else
        for (GameObject* copy : copies)
            copy->transform().SetParent(parent, Keep::Local);
    return *copies.front();
}

// Links are resolved before the move, so the new objects are not among the roots searched.
void Template::AddTo(Scene& scene) const { GameObject::MoveToScene(CopyDetached(nullptr), scene); }

} // namespace engine
