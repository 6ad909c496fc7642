#pragma once
#include "client/Namespace.h"
#include "engine/scene/Template.h"

namespace Zav {

/// One of the designs that players choose from, by its number from 0: "live/slide_line_01" is the first with that
/// prefix. The tables may know of more than this program has; the first stands in for those.
Task<std::shared_ptr<const Template>> LoadDesignAsync(std::string prefix, int design, const ComponentClass& root);

/// Draws what lies below a component where nobody sees it, so that none of its pictures and shaders is new to the
/// graphics card in the middle of a song. It needs no camera: none looks at a live while that loads.
void DrawAhead(const Component& root);

} // namespace Zav
