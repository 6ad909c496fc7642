#pragma once
#include "tools/pack/Recipe.h"

namespace Packing {

/// Reads a template and replaces each `<include href="...">` with the template that it names, from `folder`.
std::string ReadTemplate(const std::filesystem::path& file, const std::filesystem::path& folder);

enum class PictureFormat { Png, Jpeg };

/// Renders a template whose placeholders are filled in: the elements of an SVG picture, and `<label>` for text that
/// wraps and shrinks to fit. Images are files in `pictures`. Throws at once when one of them is missing.
Recipe RenderedPicture(std::string elements, std::array<int, 2> size, PictureFormat format,
                       const std::filesystem::path& pictures);

} // namespace Packing
