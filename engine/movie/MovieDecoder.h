#pragma once
#include "engine/movie/WebmReader.h"

#include <array>
#include <vector>

struct vpx_codec_ctx;

namespace engine {

/// A decoded YUV 4:2:0 frame with rows from bottom to top, in limited range (black is 16, white 235).
struct MovieFrame {
    static constexpr size_t PlaneCount = 3;
    /// The width or height of a plane, given the frame's.
    static constexpr int SideOf(size_t plane, int side) { return plane == 0 ? side : (side + 1) / 2; }

    int64_t time = 0; ///< presentation time in microseconds
    std::array<std::vector<uint8_t>, PlaneCount> planes;
    /// True for BT.709 colours, false for BT.601.
    bool isHighDefinition = false;
};

/// Decodes 8-bit VP9 from a WebM file frame by frame, whatever the file's extension. Use it from one thread at a time.
class MovieDecoder {
  public:
    MovieDecoder(std::unique_ptr<std::istream> file, std::string name);

    const MovieInfo& Info() const { return _reader.Info(); }

    /// Decodes into the frame, reusing its memory. Returns false at the end; throws, naming the file, if it is damaged.
    bool Next(MovieFrame& picture);

  private:
    WebmReader _reader;
    std::shared_ptr<vpx_codec_ctx> _codec;
};

} // namespace engine
