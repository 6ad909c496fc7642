#pragma once
#include "engine/core/Task.h"
#include "engine/core/Type.h"
#include "engine/draw/Bitmap.h"
#include "engine/draw/GlName.h"

#include <memory>
#include <string>

namespace engine {

/// An image to draw with. It is uploaded to the GPU when first drawn, so unused textures cost nothing. Pixels and
/// texture coordinates start at the lower left corner.
class Texture : public Asset {
  public:
    /// Mipmaps prevent aliasing when the texture is drawn smaller than its size.
    enum class Mipmaps { Yes, No };

    explicit Texture(Bitmap pixels, std::string name = {}, Mipmaps mipmaps = Mipmaps::Yes);
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    /// Decodes a PNG or JPEG file on a worker thread. `name` identifies the file in errors.
    static Task<std::shared_ptr<Texture>> Decode(std::string file, std::string name);

    /// A white pixel, for untextured drawing.
    static const std::shared_ptr<Texture>& White();

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }

    int Width() const { return _width; }
    int Height() const { return _height; }
    Vector2 Size() const { return {float(_width), float(_height)}; }

    virtual Bitmap Read() const;
    /// The new image may have a different size.
    void Replace(Bitmap pixels);

    /// Wraps at the edges instead of clamping.
    void SetRepeating(bool repeating);
    /// Magnifies with nearest-neighbour instead of linear filtering.
    void SetPixelated(bool pixelated);

    /// Changes whenever drawing with the texture would produce a different result.
    virtual uint64_t ContentHash() const { return _contentHash; }

    /// The GPU texture name, uploading if necessary. For drawing code only.
    virtual uint32_t GpuTexture();

  protected:
    Texture(int width, int height, std::string name);
    void Allocate();
    /// Returns a new unique hash.
    static uint64_t NewHash();
    void ContentChanged() { _contentHash = NewHash(); }

    GlName _gpuTexture;
    int _width, _height;

  private:
    void ChangeSampling(bool& setting, bool value);
    void SetSampling() const;

    std::string _name;
    Mipmaps _mipmaps = Mipmaps::No;
    bool _repeating = false, _pixelated = false;
    Bitmap _pixels; // empty after upload
    uint64_t _contentHash = NewHash();
};

} // namespace engine
