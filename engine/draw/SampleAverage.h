#pragma once
#include "engine/core/Math.h"

#include <cstdint>
#include <span>

namespace engine {

/// Averages the samples of a multisampled texture with a shader. A GPU does this while it copies them. A software
/// renderer compiles a program for that copy at each start, which takes a tenth of the time to the first picture, but
/// keeps the compiled code of this shader on disk.
namespace SampleAverage {

/// Whether the driver needs it, and lets shaders read samples.
bool IsNeeded();

/// Fills these areas of the drawing framebuffer, which is as large as the texture.
void Draw(uint32_t samples, std::span<const Rect> areas);

} // namespace SampleAverage
} // namespace engine
