#pragma once
#include "engine/draw/Texture.h"

#include <functional>

namespace engine {

/// A texture that can be drawn into; transparent until then.
class RenderTexture : public Texture {
  public:
    /// Multisampling costs four times the memory. Only meshes and rotated images need it.
    enum class Edges { Plain, Smooth };

    RenderTexture(int width, int height, std::string name = {}, Edges edges = Edges::Plain);

    /// A pooled texture with undefined content. Release it within the frame.
    static std::shared_ptr<RenderTexture> Temporary(int width, int height);

    /// Discards the content.
    void Resize(int width, int height);

    /// Reads the pixels back, after flushing pending draws.
    Bitmap Read() const override;

    /// Sets a function that runs before any render texture is read, so that a skipped frame can still be drawn.
    static void SetBeforeRead(std::function<void()> function);

    uint32_t OnCard() override;

    /// Binds it as the GPU's render target. Only the renderer calls it.
    void BeginDrawing();

    /// Copies the image to a region of the window and fills the rest with black.
    void CopyToWindow(Rect place);

  private:
    void Make();

    Edges _edges;
    GlName _framebuffer;
    // The multisample buffer, resolved into the texture when that is next used.
    GlName _samples, _sampleFramebuffer;
    bool _isMixed = true;
};

} // namespace engine
