/*
 * Walks the element tree of a WebM file once, from front to back, and hands out the packets of the
 * wanted track. The constructor measures the file, and ReadHead collects the tracks up to the
 * first Cluster, whose id and size it consumes, so NextOf carries on with that cluster's children.
 * After the constructor's seeks, bytes are consumed through ReadBytes and Skip alone. Both check
 * the remaining length and advance _place, which keeps it within the file and in step with the
 * stream.
 */
#include "engine/movie/WebmReader.h"

#include "engine/core/Error.h"
#include "engine/core/Format.h"

#include <bit>

// A file is a tree of elements. Each has an id, a size and that many bytes. These are the relevant ones:
//
//   Ebml                        identifies the format
//   Segment
//       SegmentInfo             TickLength, Duration
//       Tracks
//           Track               TrackNumber, Codec, CodecHead, Video with Width and Height
//       Cluster ...             ClusterTime, then a SimpleBlock or a BlockGroup with a Block for each frame

namespace engine {
namespace {

enum Id : uint64_t {
    Ebml = 0x1A45DFA3,
    Segment = 0x18538067,
    SegmentInfo = 0x1549A966,
    TickLength = 0x2AD7B1,
    Duration = 0x4489,
    Tracks = 0x1654AE6B,
    Track = 0xAE,
    TrackNumber = 0xD7,
    Codec = 0x86,
    CodecHead = 0x63A2,
    Video = 0xE0,
    Width = 0xB0,
    Height = 0xBA,
    Cluster = 0x1F43B675,
    ClusterTime = 0xE7,
    BlockGroup = 0xA0,
    Block = 0xA1,
    SimpleBlock = 0xA3,
};

/// The size of an element that was written as a stream, before its length was known.
constexpr uint64_t Unknown = ~uint64_t(0);

// A damaged header must not make the program allocate all memory.
constexpr uint64_t LargestSide = 4096;

} // namespace

WebmReader::WebmReader(std::unique_ptr<std::istream> file, std::string name)
    : _file(std::move(file)), _name(std::move(name)) {
    // If this seek fails, the stream stays failed and so does the next seek, so the -1 from tellg
    // is never used as a size.
    const std::streamoff size = _file->seekg(0, std::ios::end).tellg();
    if (!_file->seekg(0))
        throw Error("movie " + _name + ": cannot be read");
    _size = uint64_t(size);
    ReadHead();
}

void WebmReader::ReadHead() {
    if (_size < 4 || ReadNumber(4) != Ebml)
        Fail("no WebM file");
    Skip(ReadVariable(false));

    struct TrackHead {
        uint64_t number = 0, width = 0, height = 0;
        std::string codec, codecHead;
    };
    // The first entry belongs to no track. It keeps back() valid when a damaged file has a
    // TrackNumber or Codec before any Track.
    std::vector<TrackHead> tracks(1);
    double duration = 0;
    for (auto element = NextElement(); element && element->id != Cluster; element = NextElement())
        switch (const uint64_t size = element->size; element->id) {
        case Segment:
            // _place is already behind the size field, so the sum is the offset where the segment
            // must end. With 0, a segment of unknown size may end after any element.
            _promisedSize = size == Unknown ? 0 : _place + size;
            break;
        case SegmentInfo:
        case Tracks:
        case Video:
            break;
        case TickLength:
            _nanosecondsPerTick = ReadNumber(size);
            break;
        case Duration:
            duration = ReadFloat(size);
            break;
        case Track:
            tracks.emplace_back();
            break;
        case TrackNumber:
            tracks.back().number = ReadNumber(size);
            break;
        case Codec:
            tracks.back().codec = ReadBytes(size);
            break;
        case CodecHead:
            tracks.back().codecHead = ReadBytes(size);
            break;
        case Width:
            tracks.back().width = ReadNumber(size);
            break;
        case Height:
            tracks.back().height = ReadNumber(size);
            break;
        default:
            Skip(size);
        }

    if (const auto sound = std::ranges::find(tracks, "A_OPUS", &TrackHead::codec); sound != tracks.end()) {
        _soundTrack = sound->number;
        _opusHead = sound->codecHead;
    }
    const auto track = std::ranges::find(tracks, "V_VP9", &TrackHead::codec);
    if (track == tracks.end())
        Fail("no pictures in VP9");
    if (track->width == 0 || track->height == 0 || track->width > LargestSide || track->height > LargestSide)
        Fail(Format("{0} x {1} pixels", track->width, track->height));
    _track = track->number;
    // Converted only here, because TickLength may follow Duration in the file.
    _info = {int(track->width), int(track->height), ToMicroseconds(duration)};
}

std::optional<WebmReader::Packet> WebmReader::NextOf(uint64_t wantedTrack) {
    while (const auto element = NextElement())
        switch (element->id) {
        case Cluster:
        case BlockGroup:
            break;
        case ClusterTime:
            _clusterTicks = ReadNumber(element->size);
            break;
        case Block:
        case SimpleBlock: {
            // Checked first, so that the sum below cannot wrap for a huge size.
            Need(element->size);
            const uint64_t end = _place + element->size;
            const uint64_t track = ReadVariable(false);
            // A block's time is a signed offset from its cluster: 0xFFFF is -1, so after a
            // ClusterTime of 5000 the packet lies at tick 4999, which is 4,999,000 microseconds
            // with the default tick.
            const auto ticks = int16_t(ReadNumber(2));
            const bool isLaced = ReadNumber(1) & 0b110;
            // The reads above may run past the end of a block that is too short, and end - _place
            // would then wrap. A returned packet therefore has at least one byte.
            if (_place >= end)
                Fail("an empty block");
            if (track == wantedTrack && isLaced)
                Fail("several packets in one block");
            if (track == wantedTrack)
                return Packet{ToMicroseconds(double(_clusterTicks) + ticks), ReadBytes(end - _place)};
            Skip(end - _place);
            break;
        }
        default:
            Skip(element->size);
        }
    return std::nullopt;
}

void WebmReader::Fail(const std::string& what) const {
    throw Error(Format("movie {0}, at byte {1}: {2}", _name, _place, what));
}

std::optional<WebmReader::Element> WebmReader::NextElement() {
    // When the file is shorter than its segment promised, the read below fails at the end, so
    // truncation is an error and not a normal end.
    if (_place == _size && _size >= _promisedSize)
        return std::nullopt;
    return Element{.id = ReadVariable(true), .size = ReadVariable(false)};
}

/// Reads a number of variable length. Its first set bit marks the number of bytes; ids include this bit and other
/// numbers do not.
uint64_t WebmReader::ReadVariable(bool keepsMark) {
    const uint64_t first = ReadNumber(1);
    const int more = std::countl_zero(uint8_t(first));
    if (more == 8)
        Fail("no number");
    // The bytes 0x40 0x02 begin with one zero bit, so one more byte follows: the number is 0x4002,
    // the mark 0x4000 and the value 2. If all value bits are set, as in 0xFF, the size is Unknown.
    const uint64_t number = first << 8 * more | ReadNumber(uint64_t(more));
    const uint64_t mark = uint64_t(1) << 7 * (more + 1);
    if (keepsMark)
        return number;
    return number - mark == mark - 1 ? Unknown : number - mark;
}

uint64_t WebmReader::ReadNumber(uint64_t size) {
    if (size > sizeof(uint64_t))
        Fail("a number is too long");
    uint64_t number = 0;
    for (char byte : ReadBytes(size))
        number = number << 8 | uint8_t(byte);
    return number;
}

double WebmReader::ReadFloat(uint64_t size) {
    const uint64_t bits = ReadNumber(size);
    return size == sizeof(float) ? std::bit_cast<float>(uint32_t(bits)) : std::bit_cast<double>(bits);
}

std::string_view WebmReader::ReadBytes(uint64_t size) {
    // Must precede the resize: a damaged size then cannot allocate more than the file still holds.
    Need(size);
    _bytes.resize(size);
    if (!_file->read(_bytes.data(), std::streamsize(size)))
        Fail("cannot be read");
    _place += size;
    return _bytes;
}

void WebmReader::Skip(uint64_t size) {
    Need(size);
    _file->ignore(std::streamsize(size));
    _place += size;
}

void WebmReader::Need(uint64_t size) const {
    // _place never exceeds _size, so this cannot wrap, whereas adding a size such as Unknown to
    // _place could.
    if (size > _size - _place)
        Fail("it is cut off");
}

int64_t WebmReader::ToMicroseconds(double ticks) const {
    constexpr double Longest = 24 * 3600e6;
    const double time = ticks * double(_nanosecondsPerTick) / 1000;
    // Written as a negation so that NaN fails too, since its comparisons are false. llround then
    // gets at most one day in either direction.
    if (!(std::abs(time) <= Longest))
        Fail("an impossible time");
    return std::llround(time);
}

} // namespace engine
