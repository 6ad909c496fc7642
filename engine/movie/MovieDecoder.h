#pragma once
#include "engine/movie/WebmReader.h"

#include <array>
#include <vector>

struct vpx_codec_ctx;

namespace engine {

/// A picture as movies keep it: its brightness, then how blue and how red it is at half the width and height. Rows go
/// from bottom to top. Black is 16 and white 235, as on television.
struct MoviePicture {
    static constexpr size_t PlaneCount = 3;
    /// The width or height of a plane, from that of the picture.
    static constexpr int SideOf(size_t plane, int side) { return plane == 0 ? side : (side + 1) / 2; }

    int64_t time = 0; ///< microseconds at which it is due
    std::array<std::vector<uint8_t>, PlaneCount> planes;
    /// Its colours are meant as in BT.709, and not as in BT.601.
    bool isHighDefinition = false;
};

/// Gives the pictures of a movie one after the other: VP9 with 8 bits in a WebM file, whatever the file is called. One
/// thread at a time may work with it.
class MovieDecoder {
  public:
    MovieDecoder(std::unique_ptr<std::istream> file, std::string name);

    const MovieInfo& Info() const { return _reader.Info(); }

    /// Fills the picture, whose memory is used again. False at the end; an error names the file that is damaged.
    bool Next(MoviePicture& picture);

  private:
    WebmReader _reader;
    std::shared_ptr<vpx_codec_ctx> _codec;
};

} // namespace engine
