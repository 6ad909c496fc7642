#pragma once
#include "engine/draw/Texture.h"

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

    uint32_t OnCard() override;

    // Only the renderer calls these, in pairs.
    void BeginDrawing();
    void EndDrawing();

    /// Fills a part of the window with the picture, and the rest with black.
    void CopyToWindow(Rect place);

  private:
    Edges _edges;
    GlName _framebuffer;
    GlName _samples, _sampleFramebuffer; // several samples a pixel, mixed into the texture when drawing ends
};

} // namespace engine
