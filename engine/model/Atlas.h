#pragma once
#include "engine/draw/Material.h"
#include "engine/scene/TextAsset.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {

/// The texture of an atlas.
struct AtlasPage {
    std::string file;
    int width = 0, height = 0;
    std::shared_ptr<Material> material; ///< null when no material matches it
};

/// An image in an atlas, positioned in pixels from the page's upper left corner.
struct AtlasRegion {
    std::shared_ptr<AtlasPage> page;
    std::string name;
    int x = 0, y = 0;
    int width = 0, height = 0;          ///< as displayed; swapped on the page when the region is rotated
    float u = 0, v = 0, u2 = 1, v2 = 1; ///< the upper left and the lower right corner on the page, as fractions of it

    /// Transparent borders are trimmed. These are the original size and the amounts trimmed at the left and bottom.
    int originalWidth = 0, originalHeight = 0;
    float offsetX = 0, offsetY = 0;

    int index = -1;  ///< in a sequence of images with the same name
    int degrees = 0; ///< counterclockwise rotation on the page: 0, 90, 180 or 270
    /// The nine-slice lines, and the content padding.
    std::vector<int> splits, pads;

    bool IsOnItsSide() const { return degrees % 180 != 0; }
    /// Recomputes the texture coordinates from the position and the page size, with v from the top.
    void UpdateUv();
    /// Maps a point of the untrimmed image to texture coordinates, both normalized from the lower left corner.
    Vector2 UvAt(Vector2 place) const;
};

/// The images of a figure, packed into one texture. The text format:
///
///     any text, such as who made it
///     ilka.png                   the texture
///     size: 512, 256             of the whole page, to which the positions below refer
///     hair_front                 the name of a region, and its settings:
///       place: 2, 2, 141, 163    x, y, width and height
///       original: 150, 170       if transparent edges were cut off: the size before ...
///       offset: 4, 2             ... and what is missing to the left and below
///       degrees: 90              if it was rotated to save space
///       index: 1
///       splits: 10, 10, 8, 8
///       pads: 4, 4, 4, 4
struct Atlas {
    std::vector<std::shared_ptr<AtlasPage>> pages;
    std::vector<AtlasRegion> regions;

    /// After parsing, v runs from the top. Throws an error that names file and line.
    static Atlas Parse(const TextAsset& text);
    /// Makes v run from the bottom, as in textures.
    void FlipV();

    /// The first of that name; or null.
    const AtlasRegion* Find(std::string_view name) const;
};

/// A loaded atlas file with the materials for its pages.
class AtlasAsset : public Asset {
  public:
    AtlasAsset(std::shared_ptr<TextAsset> text, std::vector<std::shared_ptr<Material>> materials)
        : _text(std::move(text)), _materials(std::move(materials)) {}

    /// Parses the text again, giving each page the material whose texture matches its file name (without folder and
    /// extension).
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
