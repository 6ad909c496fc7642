#pragma once
#include <string>
#include <string_view>

namespace engine {

/// Compresses a MessagePack message in the form that table files and lists have: still MessagePack, an array of LZ4
/// blocks behind their plain lengths. A very short message stays as it is.
std::string CompressMessage(std::string_view message);

/// The plain message, from either of the two forms that compressed ones have or from one that was never compressed.
std::string DecompressMessage(std::string_view message);

} // namespace engine
