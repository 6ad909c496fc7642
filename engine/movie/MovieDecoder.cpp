/*
 * Turns the packets of a WebM file into frames that own their pixels. The constructor sets up a
 * VP9 codec, and Next feeds it packets until one yields a picture. That picture lives in the
 * codec's memory, so Copy transfers it to the caller's frame, turning it upside down on the way.
 */
#include "engine/movie/MovieDecoder.h"

#include <vpx/vp8dx.h>
#include <vpx/vpx_decoder.h>

namespace engine {
namespace {

void Copy(const vpx_image_t& image, MovieFrame& picture) {
    for (size_t plane = 0; plane < MovieFrame::PlaneCount; ++plane) {
        // Colour planes round up, so a picture 5 pixels wide has colour rows of 3.
        const ptrdiff_t width = MovieFrame::SideOf(plane, int(image.d_w));
        const ptrdiff_t height = MovieFrame::SideOf(plane, int(image.d_h));
        std::vector<uint8_t>& pixels = picture.planes[plane];
        pixels.resize(size_t(width * height));
        // Goes row by row because the codec's rows can be padded to a longer stride. The top row
        // lands last: with 4 rows of 10 pixels, row 0 goes to offset 30.
        for (ptrdiff_t row = 0; row < height; ++row)
            std::copy_n(image.planes[plane] + row * image.stride[plane], width, pixels.end() - (row + 1) * width);
    }
    picture.isHighDefinition = image.cs == VPX_CS_BT_709;
}

} // namespace

MovieDecoder::MovieDecoder(std::unique_ptr<std::istream> file, std::string name)
    : _reader(std::move(file), std::move(name)), _codec(new vpx_codec_ctx_t{}, [](vpx_codec_ctx_t* codec) {
          vpx_codec_destroy(codec);
          delete codec;
      }) {
    // Any result but 0 is an error, here and in the calls below. If this throws, the codec member
    // already exists, so its deleter still runs.
    if (vpx_codec_dec_init(_codec.get(), vpx_codec_vp9_dx(), nullptr, 0))
        _reader.Fail(vpx_codec_error(_codec.get()));
}

bool MovieDecoder::Next(MovieFrame& picture) {
    auto expectSize = [this](unsigned width, unsigned height) {
        if (int(width) != Info().width || int(height) != Info().height)
            _reader.Fail("a picture of another size");
    };
    // Some packets contain only reference data for later frames.
    while (const auto packet = _reader.Next()) {
        const auto* bytes = reinterpret_cast<const uint8_t*>(packet->bytes.data());
        const auto size = unsigned(packet->bytes.size());
        vpx_codec_stream_info_t head{.sz = sizeof head};
        // Only key frames are checked here; the check after decoding covers the size of every
        // picture that is returned.
        if (!vpx_codec_peek_stream_info(vpx_codec_vp9_dx(), bytes, size, &head) && head.is_kf)
            expectSize(head.w, head.h); // before the decoder allocates memory for it
        if (vpx_codec_decode(_codec.get(), bytes, size, nullptr, 0))
            _reader.Fail(vpx_codec_error(_codec.get()));
        // A null iterator asks for the first picture of this packet.
        vpx_codec_iter_t first = nullptr;
        if (const vpx_image_t* image = vpx_codec_get_frame(_codec.get(), &first)) {
            expectSize(image->d_w, image->d_h);
            if (image->fmt != VPX_IMG_FMT_I420)
                _reader.Fail("colours are not 4:2:0 with 8 bits");
            picture.time = packet->time;
            Copy(*image, picture);
            return true;
        }
    }
    return false;
}

} // namespace engine
