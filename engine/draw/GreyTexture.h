#pragma once
#include "engine/draw/Texture.h"

namespace engine {

/// One byte a pixel, which a shader reads as red. For pictures that change all the time: it keeps its memory on the
/// graphics card, and nothing is copied on the way there.
class GreyTexture : public Texture {
  public:
    GreyTexture(int width, int height, std::string name) : Texture(width, height, std::move(name)) {}

    /// Takes all its pixels, in rows from the bottom, and gives back the memory of those before.
    void Exchange(std::vector<uint8_t>& pixels);

    uint32_t OnCard() override;

  private:
    std::vector<uint8_t> _bytes;
    bool _isNew = false;
};

} // namespace engine
