#pragma once
#include "engine/draw/Bitmap.h"

#include <optional>

namespace engine {

/// Decodes the usual kinds of PNG files, three times as fast as the library that reads them all: 8 bits a channel, in
/// colour or with a palette, not interlaced. Empty for any other file, and for a damaged one.
std::optional<Bitmap> DecodeOrdinaryPng(std::string_view file);

} // namespace engine
