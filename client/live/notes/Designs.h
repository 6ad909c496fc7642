#pragma once
#include "client/Namespace.h"
#include "engine/scene/Template.h"

namespace Zav {

/// Loads a design by its number from 0: "slide_line_01" is the first one with that prefix. Designs are built in or come
/// from a downloaded bundle; the first one replaces a missing design.
Task<std::shared_ptr<const Template>> LoadDesignAsync(std::string prefix, int design, const ComponentClass& root);

/// Draws a component's tree off screen, so that its textures and shaders are on the GPU before the song starts. Needs
/// no camera, because none is active while a live loads.
void DrawAhead(const Component& root);

/// Builds the meshes, glyphs and clip bindings of a component's tree, including hidden objects. Otherwise each is built
/// when an effect first appears, and the allocations could delay a frame of the song. Call it when the tree is complete
/// and laid out.
void PrepareToAppear(const Component& root);

} // namespace Zav
