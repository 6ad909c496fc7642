#pragma once
#include "engine/text/TextLayout.h"
#include "tools/pack/Namespace.h"

#include <filesystem>

namespace Packing {

// Creates pictures as the content of PNG files. Thread-safe.

/// Creates a placeholder picture with a label that describes it.
std::string MakeLabelledPicture(int width, int height, const std::string& label);

/// Tints a white picture.
std::string TintPicture(const std::filesystem::path& file, Color color);

/// Converts a picture to JPEG; what is transparent becomes black.
std::string ToJpeg(std::string_view png);

struct TextLine {
    std::string text;
    float size = 0;
    float baseline = 0; ///< from the top of the box
};

/// Wraps a text, and shrinks it until it fits the box.
std::vector<TextLine> BreakIntoLines(std::string_view text, const TextStyle& style, Vector2 box);

} // namespace Packing
