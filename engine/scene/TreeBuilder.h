#pragma once
#include "engine/core/GameObject.h"
#include "engine/scene/Placement.h"
#include "engine/scene/Template.h"
#include "engine/scene/TemplateText.h"
#include "engine/scene/ValueReader.h"

#include <functional>
#include <unordered_map>
#include <unordered_set>

namespace engine {

/// Builds objects from template text. Texts are layered: a later one modifies the objects it names that already exist,
/// and adds the rest. That is how a template overrides a nested template.
///
/// Mistakes are logged with file, line, object and field, and the rest is built.
class TreeBuilder final : private ValueReader {
  public:
    explicit TreeBuilder(AssetStore& store) : _store(store) {}

    /// Builds one of a template's root objects.
    GameObject& Build(const Template& text, const TextNode& node);
    /// Applies a template to an object, which keeps its name.
    void Lay(std::shared_ptr<const TemplateText> text, GameObject& object);

    static GameObject& AddChild(std::string name, GameObject& parent);
    Component& AddComponent(GameObject& object, const ComponentClass& type);

    /// Applies placements, fills the components' fields, and returns the components added since the last call. Call it
    /// last, because references may point anywhere in the tree.
    std::vector<Component*> Finish();

    /// Whether a template set the field, even to `none`.
    bool IsGiven(const void* field) const { return _given.contains(field); }

  private:
    /// One template text applied to an object.
    struct Layer {
        const std::string& fileName;
        GameObject* root;
        const Layer* below; ///< the text that contains it
    };
    struct Values {
        Component* component;
        const TextNode* node;
        const Layer* layer;
    };

    void LayText(const std::string& fileName, const TextNode& node, GameObject& object, const Layer* below);
    void LayNode(const TextNode& node, GameObject& object, const Layer& layer);
    void LayEntries(const TextNode& node, GameObject& object, const Layer& layer);
    void Fill(const Values& values);

    Object* FindObject(const std::string& path, const ReferenceType& type) override;
    std::shared_ptr<Asset> FindAsset(const std::string& path, const AssetType& type) override;
    std::string FillIn(const std::string& text) override;

    void Report(const Layer& layer, int line, const GameObject& object, const std::string& message) const;

    AssetStore& _store;
    std::vector<std::shared_ptr<const TemplateText>> _texts;
    std::deque<Layer> _layers;
    std::unordered_map<GameObject*, Placement> _placements;
    std::vector<Component*> _added;
    std::vector<Values> _values;
    std::map<AssetRequest, std::shared_ptr<Asset>> _assets; ///< those referenced so far
    std::unordered_set<const void*> _given;
    const Values* _filling = nullptr;
};

/// The nearest object below another that fulfils a condition, or null.
GameObject* FindNearest(GameObject& from, const std::function<bool(GameObject&)>& condition);

/// Converts an object name to a caption: "Item list" for "ItemListButton".
std::string ReadableName(std::string_view name);

} // namespace engine
