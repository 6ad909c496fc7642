#include "engine/movie/MovieSound.h"

#include "engine/movie/WebmReader.h"

#include <ogg/ogg.h>

// The mixer streams Ogg files, so the packets of the track are copied into one.

namespace engine {
namespace {

using namespace std::string_view_literals;

/// The length of an Opus packet in samples, from its first bytes (RFC 6716, section 3.1).
int64_t SamplesIn(std::string_view packet) {
    const auto head = uint8_t(packet[0]);
    const int config = head >> 3;
    const int perFrame = config < 12   ? std::array{480, 960, 1920, 2880}[size_t(config % 4)]
                         : config < 16 ? 480 << config % 2
                                       : 120 << config % 4;
    const int code = head & 3;
    return perFrame * (code == 0 ? 1 : code < 3 ? 2 : packet.size() > 1 ? packet[1] & 63 : 0);
}

class OggWriter {
  public:
    OggWriter() { ogg_stream_init(&_stream, 1); }
    OggWriter(const OggWriter&) = delete;
    ~OggWriter() { ogg_stream_clear(&_stream); }

    /// `samples` counts up to the end of the packet; it is 0 for headers, each of which ends its page.
    void Add(std::string packet, int64_t samples, bool isLast = false) {
        ogg_packet added{.packet = reinterpret_cast<unsigned char*>(packet.data()),
                         .bytes = long(packet.size()),
                         .e_o_s = isLast,
                         .granulepos = samples};
        ogg_stream_packetin(&_stream, &added);
        for (ogg_page page; (samples == 0 ? ogg_stream_flush : ogg_stream_pageout)(&_stream, &page);) {
            _file.append(reinterpret_cast<const char*>(page.header), size_t(page.header_len));
            _file.append(reinterpret_cast<const char*>(page.body), size_t(page.body_len));
        }
    }

    std::string Take() { return std::move(_file); }

  private:
    ogg_stream_state _stream{};
    std::string _file;
};

} // namespace

std::shared_ptr<const CueSheet> ReadMovieSound(std::unique_ptr<std::istream> file, const std::string& name) {
    WebmReader reader(std::move(file), name);
    if (reader.OpusHead().empty())
        return nullptr;
    OggWriter ogg;
    ogg.Add(reader.OpusHead(), 0);
    ogg.Add(std::string("OpusTags\0\0\0\0\0\0\0\0"sv), 0);
    int64_t samples = 0;
    for (auto packet = reader.NextSound(); packet;) {
        std::string bytes(packet->bytes);
        samples += SamplesIn(bytes);
        packet = reader.NextSound();
        ogg.Add(std::move(bytes), samples, !packet);
    }
    if (samples == 0)
        return nullptr;
    return CueSheet::Read(PackCueSheet({{.cue = {.name = "movie " + name}, .encoded = ogg.Take()}}), name);
}

} // namespace engine
