#pragma once
#include "engine/core/Task.h"
#include "engine/core/Type.h"
#include "engine/draw/Bitmap.h"
#include "engine/draw/GlName.h"

#include <memory>
#include <string>

namespace engine {

/// A picture to draw with. Its pixels go to the graphics card when it is first drawn, so what draws nothing pays
/// nothing. Its pixels start at the lower left corner, and so do texture coordinates.
class Texture : public Asset {
  public:
    /// Smaller copies of the picture, which keep it calm and clear when it is drawn smaller than it is.
    enum class Mipmaps { Yes, No };

    explicit Texture(Bitmap pixels, std::string name = {}, Mipmaps mipmaps = Mipmaps::Yes);
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    /// Reads a PNG or JPEG file on another thread. `name` says in an error which file is damaged.
    static Task<std::shared_ptr<Texture>> Decode(std::string file, std::string name);

    /// A white pixel: what plain areas are drawn with.
    static const std::shared_ptr<Texture>& White();

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }

    int Width() const { return _width; }
    int Height() const { return _height; }
    Vector2 Size() const { return {float(_width), float(_height)}; }

    virtual Bitmap Read() const;
    /// The new picture may have another size.
    void Replace(Bitmap pixels);
    void ReplacePart(int x, int y, const Bitmap& pixels);

    /// Beyond its edges the picture begins again, instead of going on with its last pixels.
    void SetRepeating(bool repeating);
    /// Drawn larger than it is, it shows its pixels instead of passing softly from one to the next.
    void SetPixelated(bool pixelated);

    /// The picture on the graphics card. Only what draws asks for it.
    virtual uint32_t OnCard();

  protected:
    Texture(int width, int height, std::string name);
    void Allocate();

    GlName _card;
    int _width, _height;

  private:
    void ChangeSampling(bool& setting, bool value);
    void SetSampling() const;

    std::string _name;
    Mipmaps _mipmaps = Mipmaps::No;
    bool _repeating = false, _pixelated = false;
    Bitmap _pixels; // empty once they are on the card
};

} // namespace engine
