/*
 * Hands grey images over to the GPU: Exchange swaps buffers and flags the new one, and GpuTexture
 * uploads only the latest when the texture is next needed.
 */
#include "engine/draw/GreyTexture.h"

#include <GLES3/gl3.h>

namespace engine {

void GreyTexture::Exchange(std::vector<uint8_t>& pixels) {
    if (pixels.size() != size_t(_width) * size_t(_height))
        throw Error("texture " + Name() + ": pixels of another size");
    _bytes.swap(pixels);
    _isNew = true;
    ContentChanged();
}

uint32_t GreyTexture::GpuTexture() {
    if (!_gpuTexture) {
        _gpuTexture = GlName(GlName::Texture);
        glBindTexture(GL_TEXTURE_2D, _gpuTexture);
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_R8, _width, _height);
        SetRepeating(false); // sets the sampling parameters
    }
    if (std::exchange(_isNew, false)) {
        glBindTexture(GL_TEXTURE_2D, _gpuTexture);
        // Rows are packed. At GL's default alignment of 4, a row of 6 pixels would be read as 8
        // bytes.
        glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, _width, _height, GL_RED, GL_UNSIGNED_BYTE, _bytes.data());
    }
    return _gpuTexture;
}

} // namespace engine
