#pragma once
#include "engine/draw/Texture.h"

#include <functional>

namespace engine {

/// A texture that can be drawn into; transparent until then.
class RenderTexture : public Texture {
  public:
    /// Smooth edges cost four times the memory. Only what shows meshes or turned pictures needs them.
    enum class Edges { Plain, Smooth };

    RenderTexture(int width, int height, std::string name = {}, Edges edges = Edges::Plain);

    /// One for a moment, from a store of used ones; what it holds is undefined. Let it go within the frame.
    static std::shared_ptr<RenderTexture> Temporary(int width, int height);

    /// Loses the picture.
    void Resize(int width, int height);

    /// The picture after everything that was drawn into it so far.
    Bitmap Read() const override;

    /// Sets a function that runs before any render texture is read, so that a skipped frame can still be drawn.
    static void SetBeforeRead(std::function<void()> function);

    uint32_t OnCard() override;

    /// Directs the graphics card to it. Only the renderer calls it.
    void BeginDrawing();

    /// Fills a part of the window with the picture, and the rest with black.
    void CopyToWindow(Rect place);

  private:
    void Make();

    Edges _edges;
    GlName _framebuffer;
    // Smooth edges have several samples a pixel. They are mixed into the texture when it is next looked at.
    GlName _samples, _sampleFramebuffer;
    bool _isMixed = true;
};

} // namespace engine
