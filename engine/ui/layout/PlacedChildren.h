#pragma once
#include "engine/core/GameObject.h"
#include "engine/ui/layout/LayoutElement.h"

#include <ranges>

namespace engine {

/// The children that take part in a group's layout. Going through them allocates nothing.
inline auto PlacedChildren(const Transform& group) {
    const auto isPlaced = [](const Transform* child) {
        if (!child->IsRect() || !child->gameObject().IsActive())
            return false;
        const auto element = child->gameObject().GetComponent<LayoutElement>();
        return !element || !element->IsEnabled() || !element->IsIgnored();
    };
    return group.Children() | std::views::filter(isPlaced) |
           std::views::transform([](Transform* child) { return static_cast<RectTransform*>(child); });
}

} // namespace engine
