/*
 * Keeps an image that can be drawn into and then used as a texture. Its GPU objects are made at
 * first use and dropped when the size or edges change. With smooth edges, drawing goes to a
 * multisample buffer: BeginDrawing notes the areas that change, and GpuTexture resolves just those
 * before it hands out the texture. Tile hashes stand for the content and are renewed when that is
 * discarded.
 */
#include "engine/draw/RenderTexture.h"

#include "engine/core/RectMath.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/SampleAverage.h"
#include "engine/draw/Screen.h"

#include <GLES3/gl31.h>

namespace engine {
namespace {

constexpr int SamplesPerPixel = 4;

void Clear(float alpha = 0) {
    // glClear respects the scissor rectangle, so a test left on would keep parts uncleared.
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, alpha);
    glClear(GL_COLOR_BUFFER_BIT);
}

/// From the reading framebuffer.
void CopySamples(std::span<const Rect> areas) {
    glDisable(GL_SCISSOR_TEST);
    for (const Rect& area : areas) {
        const GLint left = GLint(area.x), bottom = GLint(area.y), right = GLint(area.Max().x),
                    top = GLint(area.Max().y);
        // Both rectangles are the same because OpenGL ES can't move or scale an image while
        // resolving its samples.
        glBlitFramebuffer(left, bottom, right, top, left, bottom, right, top, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    }
}

} // namespace

RenderTexture::RenderTexture(int width, int height, std::string name, Edges edges)
    : Texture(std::max(width, 1), std::max(height, 1), std::move(name)), _edges(edges) {
    ForgetContent();
}

void RenderTexture::ForgetContent() {
    _unresolved.clear();
    // The count comes from the current size, so that must be set before: a width of 100 needs (100
    // + 63) / 64 = 2 columns.
    _tileHashes.resize(size_t(TileColumns() * TileRows()));
    std::ranges::generate(_tileHashes, NewHash);
}

uint64_t RenderTexture::ContentHash() const {
    uint64_t hash = 0;
    // The rotation makes the order of the tiles count, not just their set of hashes.
    for (uint64_t tile : _tileHashes)
        hash = (std::rotl(hash, 7) ^ tile) * 0x9E3779B97F4A7C15;
    return hash;
}

std::shared_ptr<RenderTexture> RenderTexture::Temporary(int width, int height) {
    // A texture that only the pool refers to is free.
    static auto& store = *new std::vector<std::shared_ptr<RenderTexture>>;
    constexpr size_t Most = 16;
    // The returned copy raises the count to 2, so the texture stays taken until its user lets go.
    for (auto& texture : store)
        if (texture.use_count() == 1 && texture->Width() == width && texture->Height() == height)
            return texture;
    // A full pool drops its free textures, as none had the right size. When all are in use, it
    // grows beyond the limit.
    if (store.size() >= Most)
        std::erase_if(store, [](auto& texture) { return texture.use_count() == 1; });
    return store.emplace_back(std::make_shared<RenderTexture>(width, height, "temporary"));
}

void RenderTexture::Resize(int width, int height) {
    Renderer::Flush();
    _width = std::max(width, 1);
    _height = std::max(height, 1);
    Release();
}

void RenderTexture::SetEdges(Edges edges) {
    if (edges == _edges)
        return;
    Renderer::Flush();
    _edges = edges;
    Release();
}

void RenderTexture::Release() {
    _gpuTexture = {};
    _framebuffer = {};
    _samples = {};
    _sampleFramebuffer = {};
    ForgetContent();
}

Bitmap RenderTexture::Read() const {
    Screen::CompleteFrame();
    Renderer::Flush();
    // Checked after the flush, since pending draws may make the framebuffer. Without one there is
    // nothing to read back.
    if (!_framebuffer)
        return Bitmap(Width(), Height());
    const_cast<RenderTexture*>(this)->GpuTexture(); // resolves the multisampled content
    return Texture::Read();
}

// Leaves one of its own framebuffers bound, so callers must bind the one they need afterwards.
void RenderTexture::Make() {
    Allocate();
    _framebuffer = GlName(GlName::Framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _gpuTexture, 0);
    if (_edges == Edges::Plain)
        Clear();
    else {
        _sampleFramebuffer = GlName(GlName::Framebuffer);
        glBindFramebuffer(GL_FRAMEBUFFER, _sampleFramebuffer);
        // SampleAverage takes the samples from a texture, while a renderbuffer is enough for a
        // blit.
        if (SampleAverage::IsNeeded()) {
            _samples = GlName(GlName::Texture);
            glBindTexture(GL_TEXTURE_2D_MULTISAMPLE, _samples);
            glTexStorage2DMultisample(GL_TEXTURE_2D_MULTISAMPLE, SamplesPerPixel, GL_RGBA8, _width, _height, GL_TRUE);
            glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D_MULTISAMPLE, _samples, 0);
        } else {
            _samples = GlName(GlName::Renderbuffer);
            glBindRenderbuffer(GL_RENDERBUFFER, _samples);
            glRenderbufferStorageMultisample(GL_RENDERBUFFER, SamplesPerPixel, GL_RGBA8, _width, _height);
            glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, _samples);
        }
        Clear();
        // The texture itself has no content yet, so the first resolve must cover all of it, even
        // where nothing gets drawn.
        _unresolved = {{0, 0, float(_width), float(_height)}};
    }
}

uint32_t RenderTexture::GpuTexture() {
    if (_framebuffer && _unresolved.empty())
        return _gpuTexture;
    // This may be called while another texture is the render target, which must be restored.
    GLint active;
    glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &active);
    if (!_framebuffer)
        Make();
    if (!_unresolved.empty()) {
        // At a width of 100, a tile from 64 to 128 is cut to end at 100.
        for (Rect& area : _unresolved) // the last tiles reach over the edge
            area = Intersection(area, {0, 0, float(_width), float(_height)});
        glBindFramebuffer(GL_READ_FRAMEBUFFER, _sampleFramebuffer);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, _framebuffer);
        if (SampleAverage::IsNeeded())
            SampleAverage::Draw(_samples, _unresolved);
        else
            CopySamples(_unresolved);
        _unresolved.clear();
    }
    glBindFramebuffer(GL_FRAMEBUFFER, GLuint(active));
    return _gpuTexture;
}

void RenderTexture::BeginDrawing(std::span<const Rect> areas) {
    if (!_framebuffer)
        Make();
    // An area that is drawn again before the next resolve is listed once. Plain edges need no
    // list, as they draw straight into the texture.
    if (_edges == Edges::Smooth)
        for (const Rect& area : areas)
            if (std::ranges::find(_unresolved, area) == _unresolved.end())
                _unresolved.push_back(area);
    glBindFramebuffer(GL_FRAMEBUFFER, _edges == Edges::Smooth ? _sampleFramebuffer : _framebuffer);
    glViewport(0, 0, _width, _height);
}

void RenderTexture::CopyToWindow(Rect place) {
    // Makes sure that `_framebuffer` exists and holds the resolved image, since the blit below may
    // scale, which multisampled content doesn't allow.
    GpuTexture();
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    // This also turns off the scissor test, which would clip the blit too.
    Clear(1);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, _framebuffer);
    Vector2 from = place.Min(), to = place.Max();
    glBlitFramebuffer(0, 0, _width, _height, GLint(from.x), GLint(from.y), GLint(to.x), GLint(to.y),
                      GL_COLOR_BUFFER_BIT, GL_LINEAR);
}

} // namespace engine
