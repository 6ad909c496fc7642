#pragma once
#include "engine/draw/Texture.h"
#include "engine/text/FontFace.h"

namespace engine {

/// A square texture of white glyphs, which keeps one byte for each pixel: its coverage.
class GlyphTexture : public Texture {
  public:
    explicit GlyphTexture(int side);

    /// Write each glyph to an unused place, and before it is drawn: nothing that was drawn earlier changes then, so the
    /// content hash stays.
    void Write(int x, int y, const FontFace::GlyphImage& glyph);

    uint32_t GpuTexture() override;

  private:
    std::vector<uint8_t> _coverage; // empty after upload
};

} // namespace engine
