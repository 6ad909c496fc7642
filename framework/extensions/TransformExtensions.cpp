/*
 * Collects the transforms of an object's tree and applies a tag or layer to all of it. The
 * recursive setters have GetChildren include the root, and change the nodes from the finished
 * list. Layer names become numbers in LayerNamed.
 */
#include "framework/extensions/TransformExtensions.h"

#include <algorithm>

namespace Zarodor::Extensions {

std::vector<Transform*> GetChildren(const Transform& self, bool includeSelf) {
    std::vector<Transform*> result;
    self.gameObject().VisitTree(true, [&](const GameObject& object) {
        if (includeSelf || &object.transform() != &self)
            result.push_back(&object.transform());
        return true;
    });
    return result;
}

void SetTagRecursively(GameObject& self, const std::string& tag) {
    for (Transform* node : GetChildren(self.transform(), true))
        node->gameObject().SetTag(tag);
}

void SetLayerRecursively(GameObject& self, int layer) {
    for (Transform* node : GetChildren(self.transform(), true))
        node->gameObject().SetLayer(layer);
}

void SetLayerRecursively(GameObject& self, const std::string& layerName) {
    SetLayerRecursively(self, LayerNamed(layerName));
}

int LayerNamed(const std::string& name) {
    // A name's index is its number, so entries must not be removed or reordered. The first new
    // name gets 1, and a 33rd distinct name throws. The numbers depend on the order of first use.
    static std::vector<std::string> names{"Default"};
    constexpr size_t Count = 32; // cameras select layers by a 32-bit mask
    auto found = std::find(names.begin(), names.end(), name);
    if (found != names.end())
        return int(found - names.begin());
    if (names.size() == Count)
        throw Error("there are too many layers for " + name);
    names.push_back(name);
    return int(names.size()) - 1;
}

} // namespace Zarodor::Extensions
