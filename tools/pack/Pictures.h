#pragma once
#include "engine/core/Math.h"
#include "tools/pack/Namespace.h"

#include <filesystem>

namespace Packing {

// Pictures as the content of PNG files. Any thread may make them.

/// Says what should be seen there, for pictures that nobody has drawn yet.
std::string MakeLabelledPicture(int width, int height, const std::string& label);

/// A white picture in a colour.
std::string TintPicture(const std::filesystem::path& file, Color color);

} // namespace Packing
