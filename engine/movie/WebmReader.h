#pragma once
#include "engine/movie/MovieInfo.h"

#include <istream>
#include <memory>
#include <optional>
#include <string>

namespace engine {

/// Reads the video or the audio packets of a WebM file sequentially.
///
/// For any input it returns packets or throws an error that names the file and offset.
class WebmReader {
  public:
    struct Packet {
        int64_t time = 0;       ///< microseconds
        std::string_view bytes; ///< valid until the next read
    };

    /// Reads the header.
    WebmReader(std::unique_ptr<std::istream> file, std::string name);

    const MovieInfo& Info() const { return _info; }

    /// The header of the Opus track; empty when there is none.
    const std::string& OpusHead() const { return _opusHead; }

    /// The next video packet, or audio packet; nothing at the end. Each call skips packets of the other kind.
    std::optional<Packet> Next() { return NextOf(_track); }
    std::optional<Packet> NextSound() { return NextOf(_soundTrack); }

    /// Also used for errors inside the last packet.
    [[noreturn]] void Fail(const std::string& what) const;

  private:
    struct Element {
        uint64_t id = 0, size = 0;
    };

    void ReadHead();
    std::optional<Packet> NextOf(uint64_t wantedTrack);
    /// Returns nothing at the end. Container elements are entered: the next element is their first child.
    std::optional<Element> NextElement();
    uint64_t ReadVariable(bool keepsMark);
    uint64_t ReadNumber(uint64_t size);
    double ReadFloat(uint64_t size);
    std::string_view ReadBytes(uint64_t size);
    void Skip(uint64_t size);
    /// Throws unless that many bytes are left.
    void Need(uint64_t size) const;
    int64_t ToMicroseconds(double ticks) const;

    std::unique_ptr<std::istream> _file;
    std::string _name;
    uint64_t _place = 0, _size = 0;
    uint64_t _promisedSize = 0; ///< according to the header; a shorter file is truncated
    std::string _bytes;

    MovieInfo _info;
    uint64_t _track = 0, _soundTrack = 0;
    std::string _opusHead;
    uint64_t _nanosecondsPerTick = 1'000'000, _clusterTicks = 0;
};

} // namespace engine
