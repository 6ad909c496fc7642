#pragma once
#include "client/Namespace.h"
#include "engine/scene/Template.h"

namespace Zav {

/// Loads a design that players choose, by its number from 0: "slide_line_01" is the first with that prefix. It is built
/// in or comes from a downloaded bundle; the first design stands in for one that is missing.
Task<std::shared_ptr<const Template>> LoadDesignAsync(std::string prefix, int design, const ComponentClass& root);

/// Draws a component's tree off screen, so that its textures and shaders are on the GPU before the song starts. It
/// needs no camera, because none is active while a live loads.
void DrawAhead(const Component& root);

} // namespace Zav
