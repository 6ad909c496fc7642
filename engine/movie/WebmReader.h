#pragma once
#include "engine/movie/MovieInfo.h"

#include <istream>
#include <memory>
#include <optional>
#include <string>

namespace engine {

/// Reads the packed pictures of a WebM file from front to back. Other tracks are passed over.
///
/// Whatever the bytes, it gives packets or raises an error that names the file and the place.
class WebmReader {
  public:
    struct Packet {
        int64_t time = 0;       ///< microseconds
        std::string_view bytes; ///< until the next one is read
    };

    /// Reads the head.
    WebmReader(std::unique_ptr<std::istream> file, std::string name);

    const MovieInfo& Info() const { return _info; }

    /// None at the end.
    std::optional<Packet> Next();

    /// For what is wrong inside of the last packet, too.
    [[noreturn]] void Fail(const std::string& what) const;

  private:
    struct Element {
        uint64_t id = 0, size = 0;
    };

    void ReadHead();
    /// None at the end. Elements that hold others are not closed: the next one is simply their first child.
    std::optional<Element> NextElement();
    uint64_t ReadVariable(bool keepsMark);
    uint64_t ReadNumber(uint64_t size);
    double ReadFloat(uint64_t size);
    std::string_view ReadBytes(uint64_t size);
    void Skip(uint64_t size);
    /// Fails unless so many bytes are left.
    void Need(uint64_t size) const;
    int64_t ToMicroseconds(double ticks) const;

    std::unique_ptr<std::istream> _file;
    std::string _name;
    uint64_t _place = 0, _size = 0;
    uint64_t _promisedSize = 0; ///< by the head: a file that is shorter was cut off
    std::string _bytes;

    MovieInfo _info;
    uint64_t _track = 0;
    uint64_t _nanosecondsPerTick = 1'000'000, _clusterTicks = 0;
};

} // namespace engine
