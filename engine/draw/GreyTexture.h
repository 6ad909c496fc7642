#pragma once
#include "engine/draw/Texture.h"

namespace engine {

/// A single-channel texture (red in shaders) for images that change every frame. It reuses its GPU memory and uploads
/// without a copy.
class GreyTexture : public Texture {
  public:
    GreyTexture(int width, int height, std::string name) : Texture(width, height, std::move(name)) {}

    /// Swaps in new pixels (rows from the bottom) and returns the previous buffer in `pixels`.
    void Exchange(std::vector<uint8_t>& pixels);

    uint32_t GpuTexture() override;

  private:
    std::vector<uint8_t> _bytes;
    bool _isNew = false;
};

} // namespace engine
