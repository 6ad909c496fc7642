#pragma once
#include "client/Namespace.h"
#include "engine/core/GameObject.h"

namespace Zav {

/// Clones the component's object as the last sibling of the original.
template <class T> T& Clone(const T& component) { return Copy(component, component.transform().Parent()); }

/// Shows or hides the component's parent object.
inline void SetActiveFromParent(const Component& component, bool isActive) {
    component.transform().Parent()->gameObject().SetActive(isActive);
}

inline void DestroyChildren(const Transform& transform) {
    for (Transform* child : std::vector(transform.Children()))
        child->gameObject().Destroy();
}

/// Returns the children that have a `RectTransform`.
inline std::vector<Ptr<RectTransform>> GetRectTransforms(const Transform& transform) {
    std::vector<Ptr<RectTransform>> result;
    for (Transform* child : transform.Children())
        if (child->IsRect())
            result.push_back(child->gameObject().rect());
    return result;
}

} // namespace Zav
