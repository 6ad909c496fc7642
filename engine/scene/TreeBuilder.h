#pragma once
#include "engine/core/GameObject.h"
#include "engine/scene/Placement.h"
#include "engine/scene/Template.h"
#include "engine/scene/ValueReader.h"

#include <functional>
#include <unordered_map>
#include <unordered_set>

namespace engine {

/// Makes objects from text. Texts can be laid over one another: what one names that is there already it changes, the
/// rest it adds. So a template that contains another changes it in the same words in which it describes its own
/// objects.
///
/// What is wrong is reported with file, line, object and field, and the rest is built.
class TreeBuilder final : private ValueReader {
  public:
    explicit TreeBuilder(AssetStore& store) : _store(store) {}

    /// A new object from one of those that a template describes.
    GameObject& Build(const Template& text, const TextNode& node);
    /// Lays a template over an object, which keeps its name.
    void Lay(std::shared_ptr<const Template> text, GameObject& object);

    static GameObject& AddChild(std::string name, GameObject& parent);
    Component& AddComponent(GameObject& object, const ComponentClass& type);

    /// Places the objects and fills the fields of the components, and gives the components that were added since the
    /// last call. References may lead anywhere in the tree, so this comes after everything that they name.
    std::vector<Component*> Finish();

    /// Whether a text said what the field holds, be it nothing.
    bool IsGiven(const void* field) const { return _given.contains(field); }

  private:
    /// A text that is laid over an object.
    struct Layer {
        const Template* text;
        GameObject* root;
        const Layer* below; ///< the text that contains it
    };
    struct Values {
        Component* component;
        const TextNode* node;
        const Layer* layer;
    };

    void LayText(const Template& text, const TextNode& node, GameObject& object, const Layer* below);
    void LayNode(const TextNode& node, GameObject& object, const Layer& layer);
    void LayEntries(const TextNode& node, GameObject& object, const Layer& layer);
    void Fill(const Values& values);

    Object* FindObject(const std::string& path, const ReferenceType& type) override;
    std::shared_ptr<Asset> FindAsset(const std::string& path, const AssetType& type) override;
    std::string FillIn(const std::string& text) override;

    void Report(const Layer& layer, int line, const GameObject& object, const std::string& message) const;

    AssetStore& _store;
    std::vector<std::shared_ptr<const Template>> _texts;
    std::deque<Layer> _layers;
    std::unordered_map<GameObject*, Placement> _placements;
    std::vector<Component*> _added;
    std::vector<Values> _values;
    std::map<AssetRequest, std::shared_ptr<Asset>> _assets; ///< that were named
    std::unordered_set<const void*> _given;
    const Values* _filling = nullptr;
};

/// The nearest object below another that fulfils a condition, or null.
GameObject* FindNearest(GameObject& from, const std::function<bool(GameObject&)>& condition);

/// The name of an object as a person would say it: "Item list" for "ItemListButton".
std::string ReadableName(std::string_view name);

} // namespace engine
