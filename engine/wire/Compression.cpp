/*
 * Packs a message into separately compressed LZ4 blocks and unpacks it again. The plain length of
 * each block is stored in front, so that reading can check the total and allocate the result once
 * before it decompresses anything. Reading also accepts a single block with its length inside one
 * extension.
 */
#include "engine/wire/Compression.h"

#include "engine/wire/MessagePackReader.h"
#include "engine/wire/MessagePackWriter.h"

#include <lz4.h>
#include <vector>

namespace engine {
namespace {

using Form = MessagePackReader::Form;

constexpr int8_t BlocksExtension = 98, BlockExtension = 99;
constexpr size_t BlockSize = 64 << 10;
constexpr size_t ShortestCompressed = 64;
constexpr size_t LongestPlain = 256 << 20;

/// Allocates memory for the decompressed message. LZ4 expands a byte to at most 255, so a short message cannot claim
/// much.
std::string MakeRoom(size_t length, size_t compressed) {
    // The division rounds down: 10 compressed bytes may claim up to 2804 bytes, and 2805 is
    // refused. The fixed limit also keeps every accepted length within an int, which LZ4 takes.
    if (length > LongestPlain || length / 255 > compressed)
        throw WireError("a compressed message claims to hold " + std::to_string(length) + " bytes");
    return std::string(length, '\0');
}

void Decompress(std::string_view block, char* into, size_t length) {
    // LZ4 returns the number of bytes it wrote, or a negative number on an error, so a block that
    // yields less than its announced length is refused too.
    if (LZ4_decompress_safe(block.data(), into, int(block.size()), int(length)) != int(length))
        throw WireError("a compressed block is damaged");
}

std::string DecompressBlocks(MessagePackReader& blocks, std::string_view lengths) {
    size_t total = 0;
    for (MessagePackReader reader(lengths); !reader.AtEnd();)
        total += reader.ReadInteger<uint32_t>();
    std::string plain = MakeRoom(total, blocks.BytesLeft());
    size_t position = 0;
    for (MessagePackReader reader(lengths); !reader.AtEnd();) {
        auto length = reader.ReadInteger<uint32_t>();
        Decompress(blocks.ReadBytes(), plain.data() + position, length);
        position += length;
    }
    // There must be as many blocks as lengths; a surplus block would otherwise be dropped
    // silently.
    if (!blocks.AtEnd())
        blocks.Fail("nothing more");
    return plain;
}

std::string DecompressBlock(std::string_view lengthAndBlock) {
    MessagePackReader reader(lengthAndBlock);
    auto length = reader.ReadInteger<uint32_t>();
    std::string plain = MakeRoom(length, reader.BytesLeft());
    // The block has no header of its own: it is all that follows the length.
    Decompress(lengthAndBlock.substr(reader.Offset()), plain.data(), length);
    return plain;
}

} // namespace

std::string CompressMessage(std::string_view message) {
    if (message.size() < ShortestCompressed)
        return std::string(message);
    MessagePackWriter lengths, blocks;
    // One buffer serves all blocks. It has room for the worst case of a full block, so data that
    // does not shrink fits as well.
    std::string block(size_t(LZ4_compressBound(BlockSize)), '\0');
    size_t count = 0;
    // A message of 150,000 bytes gives blocks of 65,536, 65,536 and 18,928 bytes, and so an array
    // of four elements.
    for (size_t position = 0; position < message.size(); position += BlockSize, ++count) {
        std::string_view plain = message.substr(position, BlockSize);
        lengths.WriteInteger(plain.size());
        int size = LZ4_compress_default(plain.data(), block.data(), int(plain.size()), int(block.size()));
        blocks.WriteBytes({block.data(), size_t(size)});
    }
    MessagePackWriter compressed;
    compressed.WriteArray(1 + count);
    compressed.WriteExtension(BlocksExtension, lengths.Message());
    compressed.WriteEncoded(blocks.Message());
    return compressed.Take();
}

std::string DecompressMessage(std::string_view message) {
    MessagePackReader reader(message);
    // ReadArray moves on to the first element, which the next check examines. An ordinary array
    // that starts with something else reaches the end and is returned whole.
    bool isArray = reader.Next() == Form::Array && reader.ReadArray() > 0;
    if (!reader.AtEnd() && reader.Next() == Form::Extension) {
        auto [type, bytes] = reader.ReadExtension();
        if (isArray && type == BlocksExtension)
            return DecompressBlocks(reader, bytes);
        if (!isArray && type == BlockExtension)
            return DecompressBlock(bytes);
    }
    return std::string(message);
}

} // namespace engine
