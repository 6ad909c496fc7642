/*
 * Collects glyph coverage in memory until the GPU texture is first requested, then writes straight
 * to that texture. An empty `_coverage` is the switch between the two: GpuTexture uploads the
 * array and empties it, and Write tests it.
 */
#include "engine/text/GlyphTexture.h"

#include <GLES3/gl3.h>

namespace engine {

GlyphTexture::GlyphTexture(int side) : Texture(side, side, "glyphs"), _coverage(size_t(side) * size_t(side)) {}

void GlyphTexture::Write(int x, int y, const FontFace::GlyphImage& glyph) {
    if (_coverage.empty()) {
        glBindTexture(GL_TEXTURE_2D, _gpuTexture);
        // Rows are packed without gaps. With the default alignment of 4, a glyph 5 pixels wide
        // would be read as 8 bytes per row.
        glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
        glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, glyph.width, glyph.height, GL_RED, GL_UNSIGNED_BYTE,
                        glyph.coverage.data());
        return;
    }
    // Both sides store the bottom row first, so nothing is flipped.
    for (int row = 0; row < glyph.height; ++row)
        std::copy_n(&glyph.coverage[size_t(row) * size_t(glyph.width)], glyph.width,
                    &_coverage[size_t(y + row) * size_t(_width) + size_t(x)]);
}

uint32_t GlyphTexture::GpuTexture() {
    if (!_gpuTexture) {
        _gpuTexture = GlName(GlName::Texture);
        glBindTexture(GL_TEXTURE_2D, _gpuTexture);
        SetRepeating(false); // sets the sampling parameters
        for (GLenum channel : {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
            glTexParameteri(GL_TEXTURE_2D, channel, GL_RED); // premultiplied white
        glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_R8, _width, _height, 0, GL_RED, GL_UNSIGNED_BYTE, _coverage.data());
        // From here on, Write goes to the GPU.
        _coverage = {};
    }
    return _gpuTexture;
}

} // namespace engine
