#pragma once
#include "engine/draw/Texture.h"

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

    Edges GetEdges() const { return _edges; }
    /// Discards the content if it changes something.
    void SetEdges(Edges edges);

    /// Reads the pixels back, after flushing pending draws.
    Bitmap Read() const override;

    uint32_t GpuTexture() override;
    uint64_t ContentHash() const override;

    // For the renderer:
    /// Binds it as the GPU's render target, of which these areas will change.
    void BeginDrawing(std::span<const Rect> areas);
    /// A hash of what was drawn for each square of this size, row by row from the lower left.
    std::vector<uint64_t>& TileHashes() { return _tileHashes; }
    static constexpr int TileSize = 64;
    int TileColumns() const { return (_width + TileSize - 1) / TileSize; }
    int TileRows() const { return (_height + TileSize - 1) / TileSize; }

    /// Copies the image to a region of the window and fills the rest with black.
    void CopyToWindow(Rect place);

  private:
    void Make();
    void Release();
    void ForgetContent();

    Edges _edges;
    GlName _framebuffer;
    // The multisample buffer, and its areas that are still to be resolved into the texture when that is next used.
    GlName _samples, _sampleFramebuffer;
    std::vector<Rect> _unresolved;
    std::vector<uint64_t> _tileHashes;
};

} // namespace engine
