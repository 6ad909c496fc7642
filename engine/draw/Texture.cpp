/*
 * Keeps an image in memory until drawing first asks for its GPU texture, then uploads it and drops
 * the copy in memory. Non-empty `_pixels` therefore mean that an upload is pending and that they
 * are newer than what the GPU holds. `Replace` only stores pixels and a new hash; the next
 * `GpuTexture` call uploads them under the same OpenGL name.
 */
#include "engine/draw/Texture.h"

#include "engine/core/Background.h"
#include "engine/draw/Mipmap.h"
#include "engine/draw/Window.h"

#include <GLES3/gl3.h>

namespace engine {
namespace {

// Uploads the smaller levels of the bound texture one by one. It goes on until both sides are 1,
// so a 4x1 image still gets further levels: OpenGL treats a mipmapped texture with a missing level
// as incomplete.
void AddMipmaps(const Bitmap& larger, int level) {
    if (larger.Width() <= 1 && larger.Height() <= 1)
        return;
    const Bitmap half = NextMipmap(larger);
    glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA8, half.Width(), half.Height(), 0, GL_RGBA, GL_UNSIGNED_BYTE,
                 half.Pixels());
    AddMipmaps(half, level + 1);
}

} // namespace

// Members are initialized in the order of their declaration, so the size is read before `_pixels`
// takes the bitmap's contents.
Texture::Texture(Bitmap pixels, std::string name, Mipmaps mipmaps)
    : _width(pixels.Width()), _height(pixels.Height()), _name(std::move(name)), _mipmaps(mipmaps),
      _pixels(std::move(pixels)) {}

Texture::Texture(int width, int height, std::string name) : _width(width), _height(height), _name(std::move(name)) {}

uint64_t Texture::NewHash() {
    static std::atomic<uint64_t> last; // images are decoded on several threads
    // Multiplying by an odd number is one-to-one modulo 2^64, so distinct counts give distinct
    // hashes.
    return ++last * 0x9E3779B97F4A7C15;
}

Task<std::shared_ptr<Texture>> Texture::Decode(std::string file, std::string name) {
    Bitmap pixels = co_await Background::Run("picture " + name,
                                             [file = std::move(file), name] { return Bitmap::Decode(file, name); });
    co_return std::make_shared<Texture>(std::move(pixels), std::move(name));
}

const std::shared_ptr<Texture>& Texture::White() {
    // The pointer is allocated and never deleted, so no destructor runs for this texture while the
    // process exits.
    static auto& white =
        *new std::shared_ptr<Texture>(std::make_shared<Texture>(Bitmap(1, 1, Color32::White), "white"));
    return white;
}

Bitmap Texture::Read() const {
    // After `Replace`, the GPU may still hold the old image, so pending pixels take precedence.
    if (!_gpuTexture || !_pixels.IsEmpty())
        return _pixels;
    GlName framebuffer(GlName::Framebuffer);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffer);
    glFramebufferTexture2D(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _gpuTexture, 0);
    Bitmap pixels(_width, _height);
    glReadPixels(0, 0, _width, _height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.Pixels());
    glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
    return pixels;
}

void Texture::Replace(Bitmap pixels) {
    _width = pixels.Width();
    _height = pixels.Height();
    _pixels = std::move(pixels);
    ContentChanged();
}

void Texture::SetRepeating(bool repeating) { ChangeSampling(_repeating, repeating); }
void Texture::SetPixelated(bool pixelated) { ChangeSampling(_pixelated, pixelated); }

// `setting` refers to the member itself. An existing GPU texture is updated at once; otherwise
// `Allocate` applies the setting on upload.
void Texture::ChangeSampling(bool& setting, bool value) {
    if (std::exchange(setting, value) != value)
        ContentChanged();
    if (_gpuTexture) {
        glBindTexture(GL_TEXTURE_2D, _gpuTexture);
        SetSampling();
    }
}

uint32_t Texture::GpuTexture() {
    if (!_pixels.IsEmpty()) {
        Allocate();
        // Empties the bitmap so that later calls skip the upload.
        _pixels = {};
    }
    return _gpuTexture;
}

void Texture::Allocate() {
    if (!_gpuTexture)
        _gpuTexture = GlName(GlName::Texture);
    glBindTexture(GL_TEXTURE_2D, _gpuTexture);
    SetSampling(); // first, so that the driver knows whether to allocate mipmaps
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, _width, _height, 0, GL_RGBA, GL_UNSIGNED_BYTE, _pixels.Pixels());
    if (_mipmaps == Mipmaps::No)
        return;
    // A software renderer would first compile a program to generate mipmaps, which takes longer than the rest of a
    // frame.
    if (Window::HasGpu())
        glGenerateMipmap(GL_TEXTURE_2D);
    else
        AddMipmaps(_pixels, 1);
}

// Affects whichever texture is bound, so callers bind theirs first.
void Texture::SetSampling() const {
    GLint edge = _repeating ? GL_REPEAT : GL_CLAMP_TO_EDGE;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, edge);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, edge);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, _pixelated ? GL_NEAREST : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                    _mipmaps == Mipmaps::Yes ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
}

} // namespace engine
