/*
 * Stores many files in one archive and reads them back by name. A reader takes the head and the
 * index when it is constructed and remembers an offset and a size per name; contents are
 * decompressed later, in ReadFile. ReadBytes hides whether the archive is an open file or a string
 * in memory. On the writing side, Add compresses at once and Pack joins the finished frames. The
 * index stores no offsets: ReadIndex sums up the sizes, so Pack has to write index entries and
 * frames in the same order.
 */
#include "engine/scene/PackedFiles.h"

#include "engine/core/Error.h"
#include "engine/storage/Files.h"

#include <cstring>
#include <fcntl.h>
#include <lz4frame.h>
#include <sys/stat.h>
#include <unistd.h>

// The file contains: a signature, the size of the index in 4 bytes, the index, the files. The index and each file are
// LZ4 frames, which carry their own length and checksum. The index holds for each file the length of its name in 2
// bytes, the name, and the size of its frame in 4; the frames follow one another in this order. Numbers are
// little-endian.

namespace engine {
namespace {

constexpr std::string_view Mark = "ZAVPACK1";

// Writes the number as it lies in memory, which is the order of the format on little-endian
// processors. The type decides the width, so callers cast to exactly the type that Cut reads.
template <class T> void Append(std::string& bytes, T number) {
    bytes.append(reinterpret_cast<const char*>(&number), sizeof number);
}

/// Removes the first bytes of `rest` and returns them as a number.
template <class T> T Cut(std::string_view& rest) {
    T number;
    if (rest.size() < sizeof number)
        throw Error("it ends too early");
    // Copied rather than cast, because the number can lie at any address, for example after a name
    // of odd length.
    std::memcpy(&number, rest.data(), sizeof number);
    rest.remove_prefix(sizeof number);
    return number;
}

// LZ4F functions return a size or an error code in the same number, so a result must pass through
// here before it is used as a size.
void Check(size_t result) {
    if (LZ4F_isError(result))
        throw Error(LZ4F_getErrorName(result));
}

std::string Compress(std::string_view content) {
    LZ4F_preferences_t preferences = {};
    preferences.frameInfo.contentChecksumFlag = LZ4F_contentChecksumEnabled;
    // Stored in the header of the frame, where Decompress finds out how much memory to allocate.
    preferences.frameInfo.contentSize = content.size();
    preferences.compressionLevel = 9;
    std::string frame(LZ4F_compressFrameBound(content.size(), &preferences), '\0');
    size_t size = LZ4F_compressFrame(frame.data(), frame.size(), content.data(), content.size(), &preferences);
    Check(size);
    frame.resize(size);
    return frame;
}

std::string Decompress(std::string_view frame) {
    LZ4F_dctx* raw = nullptr;
    Check(LZ4F_createDecompressionContext(&raw, LZ4F_VERSION));
    // Frees the context also when one of the checks below throws.
    std::unique_ptr<LZ4F_dctx, decltype(&LZ4F_freeDecompressionContext)> context(raw, LZ4F_freeDecompressionContext);
    LZ4F_frameInfo_t info = {};
    size_t used = frame.size();
    // Reads the header and sets `used` to its length, so decompression continues behind it.
    Check(LZ4F_getFrameInfo(raw, &info, frame.data(), &used));
    constexpr uint64_t BestRatio = 255; // LZ4 cannot compress better, whatever the header says
    // Checked before the allocation, since a damaged header could ask for any amount of memory. A
    // frame of 10 bytes may announce at most 2550.
    if (info.contentSize > frame.size() * BestRatio)
        throw Error("its length is damaged");
    std::string content(info.contentSize, '\0');
    for (size_t written = 0;;) {
        // Both numbers go in as the space available and come back as the bytes consumed and
        // produced.
        size_t read = frame.size() - used, count = content.size() - written;
        size_t expected = LZ4F_decompress(raw, content.data() + written, &count, frame.data() + used, &read, nullptr);
        Check(expected);
        used += read;
        written += count;
        // Zero means that the frame is complete, including its checksum.
        if (expected == 0 && written == content.size())
            return content;
        if (read == 0 && count == 0)
            throw Error("it ends too early");
    }
}

} // namespace

PackedFiles::PackedFiles(const std::filesystem::path& file)
    : _name(file), _file(open(file.c_str(), O_RDONLY | O_CLOEXEC)) {
    struct stat info = {};
    if (!_file || fstat(_file.Get(), &info))
        throw SystemError("cannot read " + _name);
    _size = uint64_t(info.st_size);
    ReadIndex();
}

PackedFiles::PackedFiles(std::string content, std::string name)
    : _name(std::move(name)), _content(std::move(content)), _size(_content.size()) {
    ReadIndex();
}

void PackedFiles::ReadIndex() {
    try {
        std::string head = ReadBytes(0, Mark.size() + sizeof(uint32_t));
        std::string_view rest = head;
        if (!rest.starts_with(Mark))
            throw Error("it does not have the right signature");
        rest.remove_prefix(Mark.size());
        auto indexSize = Cut<uint32_t>(rest);
        // The first frame follows the index: with an index of 100 bytes it starts at 8 + 4 + 100 =
        // 112.
        uint64_t offset = head.size() + indexSize;
        std::string index = Decompress(ReadBytes(head.size(), indexSize));
        for (rest = index; !rest.empty();) {
            auto length = Cut<uint16_t>(rest);
            if (rest.size() < length)
                throw Error("it ends too early");
            std::string name(rest.substr(0, length));
            rest.remove_prefix(length);
            auto size = Cut<uint32_t>(rest);
            _places[name] = {offset, size};
            offset += size;
        }
    } catch (const Error& error) {
        throw Error("damaged bundle " + _name + ": " + error.what());
    }
}

std::string PackedFiles::ReadBytes(uint64_t offset, uint64_t size) const {
    // Written as a subtraction because `offset + size` could overflow.
    if (offset > _size || size > _size - offset)
        throw Error("it ends too early");
    if (!_file)
        return _content.substr(offset, size);
    std::string bytes(size, '\0');
    for (size_t done = 0; done < size;) {
        // May deliver fewer bytes than requested, hence the loop. A count of 0 means that the file
        // ended early, perhaps because it shrank after it was opened.
        ssize_t count = pread(_file.Get(), bytes.data() + done, size - done, off_t(offset + done));
        if (count < 0 && errno == EINTR)
            continue;
        if (count <= 0)
            throw SystemError("cannot read " + _name);
        done += size_t(count);
    }
    return bytes;
}

std::vector<std::string> PackedFiles::Names() const {
    std::vector<std::string> names;
    for (const auto& [name, place] : _places)
        names.push_back(name);
    return names;
}

AssetFile PackedFiles::ReadFile(const std::string& name) const {
    std::string where = _name + ", " + name;
    try {
        const Place& place = _places.at(name);
        return {where, Decompress(ReadBytes(place.offset, place.size))};
    } catch (const Error& error) {
        throw Error("damaged bundle " + where + ": " + error.what());
    }
}

void BundleWriter::Add(const std::string& name, std::string_view content) {
    // The index has 2 bytes for the length of a name, so 65535 bytes is the limit.
    if (name.empty() || name.size() > UINT16_MAX)
        throw Error("a file in a bundle cannot have the name \"" + name + "\"");
    std::string packed = Compress(content);
    if (packed.size() > UINT32_MAX)
        throw Error("too large for a bundle: " + name);
    if (!_packed.emplace(name, std::move(packed)).second)
        throw Error("twice in one bundle: " + name);
}

void BundleWriter::AddFolder(const std::filesystem::path& folder, const std::string& prefix) {
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
        if (entry.is_regular_file())
            Add(prefix + entry.path().lexically_relative(folder).generic_string(), engine::ReadFile(entry.path()));
}

std::string BundleWriter::Pack() const {
    std::string index, files;
    // The map is sorted by name, so the order of the Add calls does not affect the bundle.
    for (const auto& [name, packed] : _packed) {
        Append(index, uint16_t(name.size()));
        index += name;
        Append(index, uint32_t(packed.size()));
        files += packed;
    }
    index = Compress(index);
    std::string bundle(Mark);
    Append(bundle, uint32_t(index.size()));
    return bundle + index + files;
}

} // namespace engine
