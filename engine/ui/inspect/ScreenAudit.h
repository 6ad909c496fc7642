#pragma once
#include "engine/core/GameObject.h"

#include <functional>
#include <string>
#include <vector>

namespace engine {

/// Finds the layout mistakes that a player would meet on the present screen:
///
/// - text that overflows its box, is cut off, or crosses other text;
/// - an enabled control that no finger can reach;
/// - a list that is a little shorter than its content;
/// - a visible part that was generated from fields;
/// - a visible placeholder picture.
///
/// `IntendedOverlap` on an object exempts it and its children from the first three.
struct ScreenAudit {
    /// Recognises placeholder pictures by their asset path. Without it there are none.
    std::function<bool(const std::string& path)> isPlaceholder;
    /// Recognises texts, controls and covers that are moving or fading, which are left out. Without it all rest.
    std::function<bool(const GameObject& object)> isMoving;

    /// One line for each problem, beginning with the path of the object.
    std::vector<std::string> Run() const;
};

} // namespace engine
