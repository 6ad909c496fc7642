/*
 * Turns parsed template text into game objects in two phases. Build and Lay walk a text through
 * LayText and LayNode, which create or reuse objects and components at once but only record
 * placements and component fields. Finish then applies the placements and fills the fields, when
 * the whole tree exists and a path can lead to an object written further down. The records point
 * into the text nodes and layers, so both must stay alive until Finish. Mistakes in a node are
 * reported where they are caught and the walk goes on.
 */
#include "engine/scene/TreeBuilder.h"

#include "engine/core/Log.h"

namespace engine {
namespace {

/// Resolves a path of names. Each name refers to the nearest object of that name below the previous one.
GameObject* FindByPath(GameObject& from, std::string_view path) {
    // An empty path yields the starting object itself. A name that is not found sets the object to
    // null, which ends the loop and is the result.
    GameObject* object = &from;
    while (object && !path.empty()) {
        std::string_view name = path.substr(0, path.find('/'));
        // The last name has no slash after it, so the length is capped: "../Row" first loses 3
        // characters, then "Row" loses 3 and not 4.
        path.remove_prefix(std::min(name.size() + 1, path.size()));
        if (name == "..")
            object = object->transform().Parent() ? &object->transform().Parent()->gameObject() : nullptr;
        else if (name != ".")
            object = FindNearest(*object, [&](GameObject& candidate) { return candidate.Name() == name; });
    }
    return object;
}

// Uses the plain ValueReader, so values read here cannot refer to objects or assets and "{name}"
// stays as written. Numbers missing from a short list keep their value from T{}.
template <class T> T ReadEntry(const TextEntry& entry) {
    T result{};
    ValueReader().Read(entry.value, TypeOf<T>(), &result);
    return result;
}

} // namespace

// Searches breadth-first, so a direct child wins over a grandchild that comes earlier in the tree.
// The starting object itself is not tested.
GameObject* FindNearest(GameObject& from, const std::function<bool(GameObject&)>& condition) {
    std::deque<GameObject*> level = {&from};
    while (!level.empty()) {
        for (Transform* child : level.front()->transform().Children()) {
            if (condition(child->gameObject()))
                return &child->gameObject();
            // Queued behind the objects of the current depth, whose children are therefore all
            // tested before this one's.
            level.push_back(&child->gameObject());
        }
        level.pop_front();
    }
    return nullptr;
}

// The template is not kept alive here, unlike in Lay: the caller must hold it until Finish,
// because recorded values point to its nodes.
GameObject& TreeBuilder::Build(const Template& text, const TextNode& node) {
    auto& object = GameObject::CreateDetached(node.name, true);
    LayText(text.FileName(), node, object, nullptr);
    return object;
}

void TreeBuilder::Lay(std::shared_ptr<const TemplateText> text, GameObject& object) {
    LayText(text->FileName(), text->Root(), object, nullptr);
    // Shared ownership keeps the nodes valid that LayNode recorded for Finish.
    _texts.push_back(std::move(text));
}

// Walks the chain of containing texts before laying this one. If A contains B and B contains A,
// the second A finds its own file name two layers down and throws; the LayNode that asked for it
// reports this and goes on. Using one template twice side by side is fine, since only containing
// texts are in the chain.
void TreeBuilder::LayText(const std::string& fileName, const TextNode& node, GameObject& object, const Layer* below) {
    for (const Layer* layer = below; layer; layer = layer->below)
        if (layer->fileName == fileName)
            throw Error("the template contains itself");
    // The deque matters: adding at its end does not move the existing layers, and nested layers
    // and recorded values hold pointers to them.
    LayNode(node, object, _layers.emplace_back(Layer{fileName, &object, below}));
}

// The order gives the overriding: first the template named after the colon, then the node's own
// entries, then its components and children. If the template cannot be loaded, the object still
// gets the rest.
void TreeBuilder::LayNode(const TextNode& node, GameObject& object, const Layer& layer) {
    if (node.value.form != TextValue::Form::None) {
        try {
            auto text = _store.Load<TemplateText>(node.value.text);
            if (!text)
                throw Error("there is no template \"" + node.value.ToText() + "\"");
            LayText(text->FileName(), text->Root(), object, &layer);
            _texts.push_back(std::move(text));
        } catch (const Error& error) {
            Report(layer, node.line, object, error.what());
        }
    }
    LayEntries(node, object, layer);

    // Existing components and children are modified, each at most once: a second child of the same name is a new
    // object.
    std::vector<Component*> components = object.Components();
    // Both copies are taken after the nested template has been laid, so its components and
    // children are found here and modified. Objects added in the loop below do not enter the
    // copies.
    std::vector<Transform*> children = object.transform().Children();
    for (const TextNode& child : node.children) {
        if (child.isComponent) {
            const ComponentClass* type = ComponentClass::Find(child.name);
            if (!type || !type->create) {
                Report(layer, child.line, object,
                       type ? "the class cannot be instantiated: " + child.name
                            : "there is no component class \"" + child.name + "\", or several with this short name");
                continue;
            }
            // Matches the exact class; a component of a derived class is not reused.
            auto found = std::find_if(components.begin(), components.end(),
                                      [&](Component* component) { return &component->Class() == type; });
            Component* component = found == components.end() ? &AddComponent(object, *type) : *found;
            // Removed from the copy only, so that the next node of the same class takes the next
            // such component or adds a new one.
            if (found != components.end())
                components.erase(found);
            // Values are recorded in the order of laying, the nested template's before those of
            // the text around it. Finish keeps that order, so the outer text has the last word on
            // a field both set.
            _values.push_back({component, &child, &layer});
            for (const TextNode& below : child.children)
                Report(layer, below.line, object, "a component holds no objects: " + below.name);
        } else {
            // Only direct children are compared, and the first one left with this name is taken.
            auto found = std::find_if(children.begin(), children.end(),
                                      [&](Transform* other) { return other->Name() == child.name; });
            if (found != children.end()) {
                LayNode(child, (*found)->gameObject(), layer);
                children.erase(found);
            } else
                LayNode(child, AddChild(child.name, object), layer);
        }
    }
}

// The child gets a rectangle exactly when its parent has one.
GameObject& TreeBuilder::AddChild(std::string name, GameObject& parent) {
    auto& object = GameObject::CreateDetached(std::move(name), parent.transform().IsRect());
    object.transform().SetParent(&parent.transform(), Keep::Local);
    return object;
}

// Each entry is tried on its own, so a bad one is reported and the others still apply. Placement
// words are collected first and recorded together at the end, as they may come in any order among
// the other entries.
void TreeBuilder::LayEntries(const TextNode& node, GameObject& object, const Layer& layer) {
    Placement placement;
    bool isPlaced = false;
    for (const TextEntry& entry : node.entries) {
        try {
            // A bare word has no value. This tells the switch `off` from a faulty `off=1`, which
            // ends in the error below.
            bool isWord = entry.value.form == TextValue::Form::None;
            if (placement.Take(entry))
                isPlaced = true;
            else if (isWord && (entry.name == "off" || entry.name == "on"))
                object.SetActive(entry.name == "on");
            else if (!isWord && entry.name == "at") { // a position in space
                object.AddComponent(ClassOf<Transform>());
                object.transform().SetLocalPosition(ReadEntry<Vector3>(entry));
            } else if (!isWord && entry.name == "scale")
                object.transform().SetLocalScale(ReadEntry<Vector3>(entry));
            else if (!isWord && entry.name == "rotation")
                object.transform().SetLocalRotation(ReadEntry<Quaternion>(entry));
            else if (!isWord && entry.name == "layer")
                object.SetLayer(ReadEntry<int>(entry));
            else if (!isWord && entry.name == "tag")
                object.SetTag(ReadEntry<std::string>(entry));
            else
                throw Error("it says nothing about an object");
        } catch (const Error& error) {
            Report(layer, node.line, object, entry.name + ": " + error.what());
        }
    }
    // Placement words need a rectangle, so an object without one is given a RectTransform.
    if (isPlaced && !object.transform().IsRect())
        object.AddComponent(ClassOf<RectTransform>());
    if (!object.transform().IsRect())
        return;
    try {
        // One Placement per object gathers those of all texts laid on it, the nested template's
        // first. An object with a rectangle gets a record even if it has no placement words.
        _placements[&object].Lay(placement);
    } catch (const Error& error) {
        Report(layer, node.line, object, error.what());
    }
}

// Components added directly to the object, such as the transforms in LayEntries, bypass this list
// and are not returned by Finish.
Component& TreeBuilder::AddComponent(GameObject& object, const ComponentClass& type) {
    Component& component = object.AddComponent(type);
    _added.push_back(&component);
    return component;
}

// Each record list is swapped for an empty one before it is worked through, so a further Lay and
// Finish handle only what is new. Placements come before fields.
std::vector<Component*> TreeBuilder::Finish() {
    for (auto& [object, placement] : std::exchange(_placements, {}))
        if (object->transform().IsRect())
            placement.Apply(object->rect());
    for (const Values& values : std::exchange(_values, {}))
        Fill(values);
    return std::exchange(_added, {});
}

// FindObject and FillIn are called back from Read and learn the current component and layer from
// _filling, so it must be set before the first entry is read.
void TreeBuilder::Fill(const Values& values) {
    _filling = &values;
    Component& component = *values.component;
    Fields fields = component.Class().fields(component);
    for (const TextEntry& entry : values.node->entries) {
        try {
            // A bare word other than `on` and `off` is read as the field's value "true", so a bool
            // field can be switched on by its name alone.
            bool isWord = entry.value.form == TextValue::Form::None;
            if (isWord && (entry.name == "off" || entry.name == "on")) {
                component.SetEnabled(entry.name == "on");
                continue;
            }
            const Field* field = FindField(fields.table, entry.name);
            if (!field)
                throw Error("there is no such field");
            // Marked before reading, so a field counts as given even if its value turns out to be
            // faulty.
            _given.insert(fields.Value(*field));
            Read(isWord ? TextValue{TextValue::Form::Word, values.node->line, "true"} : entry.value, *field->type,
                 fields.MutableValue(*field));
        } catch (const Error& error) {
            // A line of 0 means the value has none of its own; the component's line is reported
            // instead.
            Report(*values.layer, entry.value.line ? entry.value.line : values.node->line, component.gameObject(),
                   values.node->name + "." + entry.name + ": " + error.what());
        }
    }
}

// A leading slash starts at the object the current text was laid on, not at the top of the scene;
// other paths start at the component's own object. For "/List@Image", fromRoot is 1 and end is 5,
// so the object path is "List" and the class "Image". "@Image" leaves an empty path and stays on
// the component's object.
Object* TreeBuilder::FindObject(const std::string& path, const ReferenceType& type) {
    bool fromRoot = path.starts_with('/');
    size_t end = path.find('@'); // "Window@Image" selects one of several matching components
    GameObject* object = FindByPath(fromRoot ? *_filling->layer->root : _filling->component->gameObject(),
                                    std::string_view(path).substr(fromRoot, end - fromRoot));
    if (!object)
        throw Error("there is no object \"" + path + "\"");
    // A reference type without a target class means the object itself, and anything after "@" is
    // then ignored.
    if (!type.target)
        return object;
    std::string_view name = end == path.npos ? "" : std::string_view(path).substr(end + 1);
    // The cast also accepts components that derive from the field's class. The first one that
    // matches wins, and a name after "@" may be full or short.
    for (Component* component : object->Components())
        if (type.target->cast && type.target->cast(*component) &&
            (name.empty() || name == component->Class().name || name == component->Class().ShortName()))
            return component;
    throw Error("\"" + path + "\" has no component " + std::string(type.target->ShortName()));
}

// Tries the path as written, then below "look/". The result is cached under the type and the path
// as written, so later references skip both attempts. A failed search leaves a null entry, which
// is tried again next time.
std::shared_ptr<Asset> TreeBuilder::FindAsset(const std::string& path, const AssetType& type) {
    auto& asset = _assets[{&type, path}];
    if (!asset)
        asset = _store.Load({&type, path});
    if (!asset)
        asset = _store.Load({&type, "look/" + path});
    if (!asset)
        throw Error("there is no such asset: " + path);
    return asset;
}

// Replaces the first "{name}" only. The name is that of the object the current text was laid on:
// on "BuyButton" the placeholder becomes "Buy".
std::string TreeBuilder::FillIn(const std::string& text) {
    constexpr std::string_view Name = "{name}";
    size_t position = text.find(Name);
    return position == text.npos
               ? text
               : std::string(text).replace(position, Name.size(), ReadableName(_filling->layer->root->Name()));
}

// The layer is that of the text with the mistake, so the file and line lead to the nested template
// when the error lies there.
void TreeBuilder::Report(const Layer& layer, int line, const GameObject& object, const std::string& message) const {
    Log::Error(layer.fileName + ":" + std::to_string(line) + ": " + object.FullPath() + ": " + message);
}

// Splits at a capital or digit that does not follow one of its own sort. "ShowFPS" gives "Show"
// and "FPS", "Level12" gives "Level 12".
std::string ReadableName(std::string_view name) {
    auto isUpper = [&](size_t at) { return at < name.size() && std::isupper(static_cast<unsigned char>(name[at])); };
    auto isDigit = [&](size_t at) { return at < name.size() && std::isdigit(static_cast<unsigned char>(name[at])); };
    std::vector<std::string> words;
    for (size_t i = 0; i < name.size(); ++i) {
        if (name[i] == '_')
            continue;
        bool beginsWord = i == 0 || (isUpper(i) && !isUpper(i - 1)) || (isDigit(i) && !isDigit(i - 1));
        // The second condition covers a name like "_item", where the first letter kept is neither
        // at index 0 nor a capital.
        if (beginsWord || words.empty())
            words.emplace_back();
        // Later words begin in lower case, except when a second capital follows, which keeps
        // abbreviations such as "FPS". The first word keeps its case.
        bool isLowered = beginsWord && words.size() > 1 && !isUpper(i + 1);
        words.back() += isLowered ? char(std::tolower(static_cast<unsigned char>(name[i]))) : name[i];
    }
    // The caption of a control does not name its kind.
    static const std::set<std::string> kinds = {"button", "text", "label",  "image", "toggle",
                                                "slider", "obj",  "object", "holder"};
    // Several kinds may go, as in "BuyButtonText", which becomes "Buy". One word is always left,
    // so "Button" stays a caption.
    while (words.size() > 1 && kinds.contains(words.back()))
        words.pop_back();
    std::string result;
    for (const std::string& word : words)
        result += (result.empty() ? "" : " ") + word;
    return result;
}

} // namespace engine
