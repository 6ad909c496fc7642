/*
 * Converts between picture files and premultiplied pixels whose rows run from bottom to top.
 * Decode chooses the decoder by the file's first bytes; both decoders check the size before they
 * allocate the bitmap, flip the rows and throw an Error that names the picture. EncodePng reverses
 * the flip and the premultiplication.
 */
#include "engine/draw/Bitmap.h"

#include "engine/core/Error.h"
#include "engine/core/Log.h"
#include "engine/draw/OrdinaryPng.h"

#include <csetjmp>
#include <cstdio>
#include <jpeglib.h>
#include <png.h>

namespace engine {
namespace {

// GPUs support no larger textures, and a damaged header must not make the program allocate all memory.
constexpr unsigned LargestSide = 16384;

// Each side may be exactly 16384, which at four bytes per pixel allows up to 1 GiB.
void CheckSize(unsigned width, unsigned height, const std::string& name) {
    if (width == 0 || height == 0 || width > LargestSide || height > LargestSide)
        throw Error("picture " + name + ": " + std::to_string(width) + " x " + std::to_string(height) + " pixels");
}

Bitmap DecodePng(std::string_view file, const std::string& name) {
    // libpng handles only what this decoder declines.
    if (auto bitmap = DecodeOrdinaryPng(file))
        return std::move(*bitmap);
    png_image png{.version = PNG_IMAGE_VERSION};
    auto fail = [&] {
        std::string message = "picture " + name + ": " + png.message;
        png_image_free(&png);
        throw Error(message);
    };
    if (!png_image_begin_read_from_memory(&png, file.data(), file.size()))
        fail();
    CheckSize(png.width, png.height, name);
    // Must be read before the next line overwrites the file's format with the wanted one.
    bool transparent = png.format & PNG_FORMAT_FLAG_ALPHA;
    png.format = PNG_FORMAT_RGBA;
    Bitmap bitmap(int(png.width), int(png.height));
    // The negative stride makes libpng store the file's top row last.
    if (!png_image_finish_read(&png, nullptr, bitmap.Pixels(), -int(png.width) * 4, nullptr))
        fail();
    if (png.warning_or_error)
        Log::Warning("picture " + name + ": " + png.message);
    // PNG colours are straight, so they are multiplied by alpha here: red 200 with alpha 128
    // becomes (200 * 128 + 127) / 255 = 100. The factor 255 leaves alpha itself unchanged.
    if (transparent)
        std::for_each_n(bitmap.Pixels(), size_t(png.width) * png.height,
                        [](Color32& c) { c = c * Color32{c.a, c.a, c.a, 255}; });
    return bitmap;
}

// libjpeg leaves a damaged file by `longjmp`, so no local variable in between may need a destructor.
struct JpegErrors : jpeg_error_mgr {
    std::jmp_buf jump;
    char message[JMSG_LENGTH_MAX];

    static JpegErrors& Of(j_common_ptr jpeg) { return *static_cast<JpegErrors*>(jpeg->err); }
    // Stores the text instead of printing it, for the exception or warning that DecodeJpeg builds.
    static void Keep(j_common_ptr jpeg) { jpeg->err->format_message(jpeg, Of(jpeg).message); }
    // libjpeg does not expect error_exit to return, hence the jump.
    static void Exit(j_common_ptr jpeg) {
        Keep(jpeg);
        std::longjmp(Of(jpeg).jump, 1);
    }
};

bool ReadJpeg(jpeg_decompress_struct& jpeg, JpegErrors& errors, std::string_view file) {
    // A jump is valid only while the function that set it runs, so ReadJpegRows has to set its
    // own.
    if (setjmp(errors.jump))
        return false;
    jpeg_create_decompress(&jpeg);
    jpeg_mem_src(&jpeg, reinterpret_cast<const unsigned char*>(file.data()), file.size());
    jpeg_read_header(&jpeg, true);
    // Has to stand between reading the header, which sets a default, and starting, which uses the
    // value. Alpha is filled with 255, so nothing needs premultiplying.
    jpeg.out_color_space = JCS_EXT_RGBA;
    jpeg_start_decompress(&jpeg);
    return true;
}

bool ReadJpegRows(jpeg_decompress_struct& jpeg, JpegErrors& errors, Color32* pixels) {
    if (setjmp(errors.jump))
        return false;
    while (jpeg.output_scanline < jpeg.output_height) {
        // With 100 rows, scanline 0 goes to row 99 and scanline 99 to row 0.
        JSAMPROW row = &pixels[size_t(jpeg.output_height - 1 - jpeg.output_scanline) * jpeg.output_width].r;
        jpeg_read_scanlines(&jpeg, &row, 1);
    }
    jpeg_finish_decompress(&jpeg);
    return true;
}

Bitmap DecodeJpeg(std::string_view file, const std::string& name) {
    jpeg_decompress_struct jpeg{};
    JpegErrors errors{};
    jpeg.err = jpeg_std_error(&errors);
    errors.error_exit = JpegErrors::Exit;
    errors.output_message = JpegErrors::Keep;
    // Frees libjpeg's memory on every way out, including an exception from CheckSize.
    std::unique_ptr<jpeg_decompress_struct, void (*)(jpeg_decompress_struct*)> end(
        &jpeg, [](jpeg_decompress_struct* started) { jpeg_destroy_decompress(started); });

    Bitmap bitmap;
    bool good = ReadJpeg(jpeg, errors, file);
    if (good) {
        CheckSize(jpeg.output_width, jpeg.output_height, name);
        bitmap = Bitmap(int(jpeg.output_width), int(jpeg.output_height), Color32::White);
        good = ReadJpegRows(jpeg, errors, bitmap.Pixels());
    }
    if (!good)
        throw Error("picture " + name + ": " + errors.message);
    if (errors.num_warnings) // a file that was cut off still shows its upper part
        Log::Warning("picture " + name + ": " + errors.message);
    return bitmap;
}

} // namespace

Bitmap Bitmap::Decode(std::string_view file, const std::string& name) {
    if (file.starts_with("\x89PNG"))
        return DecodePng(file, name);
    if (file.starts_with("\xFF\xD8"))
        return DecodeJpeg(file, name);
    throw Error("picture " + name + ": neither PNG nor JPEG");
}

std::string Bitmap::EncodePng() const {
    // PNG wants straight alpha, so a copy is converted and the bitmap stays as it is.
    std::vector<Color32> straight = _pixels;
    for (Color32& c : straight)
        if (uint8_t alpha = c.a; alpha != 255) {
            // ToColor divides by alpha, and an alpha of 1 keeps From from multiplying again: red
            // 100 with alpha 128 becomes 199. Colour above its alpha is clamped, so additive parts
            // are not preserved.
            c = Color32::From(c.ToColor().WithAlpha(1));
            c.a = alpha;
        }
    png_image png{.version = PNG_IMAGE_VERSION,
                  .width = png_uint_32(_width),
                  .height = png_uint_32(_height),
                  .format = PNG_FORMAT_RGBA,
                  .flags = PNG_IMAGE_FLAG_FAST};
    std::string file;
    // An upper bound at first; writing replaces it with the real length, to which the string is
    // then cut.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(png);
    file.resize(size);
    if (!png_image_write_to_memory(&png, file.data(), &size, false, straight.data(), -_width * 4, nullptr))
        throw Error(std::string("cannot write a picture: ") + png.message);
    file.resize(size);
    return file;
}

} // namespace engine
