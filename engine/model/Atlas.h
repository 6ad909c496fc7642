#pragma once
#include "engine/draw/Material.h"
#include "engine/scene/TextAsset.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {

/// The texture that the pictures of an atlas lie in.
struct AtlasPage {
    std::string file;
    int width = 0, height = 0;
    std::shared_ptr<Material> material; ///< null when none of the atlas belongs to it
};

/// A picture in an atlas. Its place is counted in pixels from the upper left corner of the page.
struct AtlasRegion {
    std::shared_ptr<AtlasPage> page;
    std::string name;
    int x = 0, y = 0;
    int width = 0, height = 0;          ///< as it is shown; on the page they are exchanged when it lies on its side
    float u = 0, v = 0, u2 = 1, v2 = 1; ///< the upper left and the lower right corner on the page, as fractions of it

    /// Transparent edges were cut off. What the picture measured before, and what is missing to the left and below.
    int originalWidth = 0, originalHeight = 0;
    float offsetX = 0, offsetY = 0;

    int index = -1;  ///< in a row of pictures with the same name
    int degrees = 0; ///< by which it was turned counterclockwise to lie on the page: 0, 90, 180 or 270
    /// Lines that stay where they are when the picture is stretched, and the room left around what is put onto it.
    std::vector<int> splits, pads;

    bool IsOnItsSide() const { return degrees % 180 != 0; }
    /// Brings the corners in line with the place and the size of the page, counted from its upper edge.
    void UpdateUv();
    /// The texture coordinates of a place in the original picture, both as fractions from the lower left corner.
    Vector2 UvAt(Vector2 place) const;
};

/// The pictures of a figure, which lie together in one texture. As a text:
///
///     any text, such as who made it
///     ilka.png                   the texture
///     size: 512, 256             of the whole page, for which the places below are meant
///     hair_front                 the name of a picture, and its settings:
///       place: 2, 2, 141, 163    x, y, width and height
///       original: 150, 170       if transparent edges were cut off: the size before ...
///       offset: 4, 2             ... and what is missing to the left and below
///       degrees: 90              if it was turned to save room
///       index: 1
///       splits: 10, 10, 8, 8
///       pads: 4, 4, 4, 4
struct Atlas {
    std::vector<std::shared_ptr<AtlasPage>> pages;
    std::vector<AtlasRegion> regions;

    /// The vertical texture coordinates count from the upper edge at first. Raises an error that names file and line.
    static Atlas Parse(const TextAsset& text);
    /// Lets them count from the other edge, as textures do.
    void FlipV();

    /// The first of that name; or null.
    const AtlasRegion* Find(std::string_view name) const;
};

/// An atlas as it was loaded, with the materials for its pages.
class AtlasAsset : public Asset {
  public:
    AtlasAsset(std::shared_ptr<TextAsset> text, std::vector<std::shared_ptr<Material>> materials)
        : _text(std::move(text)), _materials(std::move(materials)) {}

    /// The text anew, each page with the material whose texture has the name of its file, without folder and extension.
    Atlas Parse() const;
    /// Ready to draw; parsed at the first call.
    const Atlas& GetAtlas();

  protected:
    void Store(Atlas atlas) { _atlas = std::make_unique<Atlas>(std::move(atlas)); }

  private:
    std::shared_ptr<TextAsset> _text;
    std::vector<std::shared_ptr<Material>> _materials;
    std::unique_ptr<Atlas> _atlas;
};

} // namespace engine
