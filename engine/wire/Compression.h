#pragma once
#include <string>
#include <string_view>

namespace engine {

/// Compresses a MessagePack message as tables and lists are stored: a MessagePack array of the uncompressed lengths
/// followed by the LZ4 blocks. A very short message is left as it is.
std::string CompressMessage(std::string_view message);

/// Decompresses either of the two compressed forms; an uncompressed message is returned as it is.
std::string DecompressMessage(std::string_view message);

} // namespace engine
