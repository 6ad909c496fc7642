/*
 * Reads a texture atlas from text and finds where each picture lies on its page. `AtlasReader`
 * walks the lines once: an unindented one starts a region, indented ones fill the last region, and
 * `Finish` checks it and computes its texture coordinates. `AtlasAsset` pairs the page with the
 * material whose main texture has the same name, and `GetAtlas` keeps the result, flipped
 * vertically, for later calls.
 */
#include "engine/model/Atlas.h"

#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"

#include <charconv>
#include <filesystem>
#include <span>

namespace engine {
namespace {

/// Reads the text and keeps the line number for errors.
class AtlasReader {
  public:
    explicit AtlasReader(const TextAsset& text) : _file(text.Path()), _lines(Split(text.Text(), "\n")) {}

    Atlas Read() {
        // The first line is skipped, the second names the page's file and the third holds its
        // size.
        if (_lines.size() < 3)
            Fail("the name and the size of the page are missing");
        auto page = std::make_shared<AtlasPage>();
        page->file = _lines[1];
        _line = 2;
        const auto size = Numbers(ReadSetting().second, 2);
        page->width = size[0], page->height = size[1];
        if (page->width <= 0 || page->height <= 0)
            Fail("a page without a size");

        Atlas atlas{{page}, {}};
        while (++_line < _lines.size()) {
            const std::string text = Trim(_lines[_line]);
            if (text.empty())
                continue;
            // Tests the line before trimming, since only the leading space tells a setting from a
            // name.
            if (!_lines[_line].starts_with(' ')) {
                // A name ends the region before it. The last region has no name after it, hence
                // the call after the loop.
                Finish(atlas);
                atlas.regions.push_back({.page = page, .name = text});
            } else if (atlas.regions.empty()) {
                Fail("a setting before the first picture");
            } else {
                ReadInto(atlas.regions.back());
            }
        }
        Finish(atlas);
        return atlas;
    }

  private:
    [[noreturn]] void Fail(const std::string& problem) const {
        throw Error(Format("{0} at line {1}: {2}", _file.empty() ? "atlas" : _file, _line + 1, problem));
    }

    // The second part points into `_lines`, which therefore must not change while it is in use.
    std::pair<std::string, std::string_view> ReadSetting() const {
        const std::string_view line = _lines[_line];
        const size_t colon = line.find(':');
        if (colon == line.npos)
            Fail("expected a setting and its numbers");
        return {Trim(line.substr(0, colon)), line.substr(colon + 1)};
    }

    std::vector<int> Numbers(std::string_view text, size_t count) const {
        std::vector<int> numbers;
        for (const std::string& part : Split(text, ",")) {
            const std::string digits = Trim(part);
            auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), numbers.emplace_back());
            // `from_chars` stops at the first other character, so the end is checked too: "12a" is
            // rejected.
            if (error != std::errc() || end != digits.data() + digits.size())
                Fail("\"" + digits + "\" is no whole number");
        }
        if (numbers.size() != count)
            Fail(Format("expected {0} numbers", count));
        return numbers;
    }

    void ReadInto(AtlasRegion& region) const {
        const auto [name, values] = ReadSetting();
        // The number of fields passed is the number of values that the line must have; they are
        // stored in that order.
        auto read = [&](auto&... fields) {
            const std::vector<int> numbers = Numbers(values, sizeof...(fields));
            size_t next = 0;
            ((fields = std::remove_reference_t<decltype(fields)>(numbers[next++])), ...);
        };
        // A setting with another name is ignored, but still needs its colon.
        if (name == "place")
            read(region.x, region.y, region.width, region.height);
        else if (name == "original")
            read(region.originalWidth, region.originalHeight);
        else if (name == "offset")
            read(region.offsetX, region.offsetY);
        else if (name == "degrees")
            read(region.degrees);
        else if (name == "index")
            read(region.index);
        else if (name == "splits")
            region.splits = Numbers(values, 4);
        else if (name == "pads")
            region.pads = Numbers(values, 4);
    }

    /// Checks the last region once all its settings are read.
    void Finish(Atlas& atlas) const {
        if (atlas.regions.empty())
            return;
        AtlasRegion& region = atlas.regions.back();
        if (region.originalWidth <= 0 || region.originalHeight <= 0)
            region.originalWidth = region.width, region.originalHeight = region.height;
        // Subtracts instead of adding, as `start + length` could overflow. From 1000, a length of
        // 100 does not fit into 1024, because only 24 are left.
        auto lies = [](int start, int length, int whole) {
            return start >= 0 && length > 0 && length <= whole - start;
        };
        // A region of 100 by 40 on its side covers 40 by 100 of the page.
        const auto [width, height] =
            region.IsOnItsSide() ? std::pair(region.height, region.width) : std::pair(region.width, region.height);
        if (!lies(region.x, width, region.page->width) || !lies(region.y, height, region.page->height))
            Fail("the picture \"" + region.name + "\" does not lie on the page");
        if (region.degrees % 90 != 0)
            Fail("the picture \"" + region.name + "\" is turned by less than a quarter");
        region.UpdateUv();
    }

    std::string _file;
    std::vector<std::string> _lines;
    size_t _line = 0;
};

} // namespace

void AtlasRegion::UpdateUv() {
    const auto [w, h] = IsOnItsSide() ? std::pair(height, width) : std::pair(width, height);
    u = float(x) / float(page->width);
    v = float(y) / float(page->height);
    u2 = float(x + w) / float(page->width);
    v2 = float(y + h) / float(page->height);
}

Vector2 AtlasRegion::UvAt(Vector2 place) const {
    // Goes from a fraction of the original picture to one of the trimmed picture: with 100
    // original pixels, an offset of 10 and a width of 80, 0.3 becomes (30 - 10) / 80 = 0.25.
    Vector2 part{(place.x * float(originalWidth) - offsetX) / float(width),
                 (place.y * float(originalHeight) - offsetY) / float(height)};
    // Brings the angle to 0 to 359 first, so -90 becomes 270 and takes three quarter turns.
    for (int turned = (degrees % 360 + 360) % 360; turned > 0; turned -= 90)
        part = {1 - part.y, part.x};
    return {Lerp(u, u2, part.x), Lerp(v2, v, part.y)};
}

Atlas Atlas::Parse(const TextAsset& text) { return AtlasReader(text).Read(); }

void Atlas::FlipV() {
    for (AtlasRegion& region : regions)
        region.v = 1 - region.v, region.v2 = 1 - region.v2;
}

const AtlasRegion* Atlas::Find(std::string_view name) const {
    // Of several pictures with the same name, the first wins. The pointer leads into `regions` and
    // is void once they are reallocated.
    auto found = std::find_if(regions.begin(), regions.end(), [&](auto& region) { return region.name == name; });
    return found == regions.end() ? nullptr : &*found;
}

Atlas AtlasAsset::Parse() const {
    Atlas atlas = Atlas::Parse(*_text);
    for (const auto& page : atlas.pages) {
        // A page file "hero.png" matches a texture named "hero".
        const std::string name = std::filesystem::path(page->file).stem();
        auto found = std::find_if(_materials.begin(), _materials.end(), [&](auto& material) {
            return material->MainTexture() && material->MainTexture()->Name() == name;
        });
        if (found != _materials.end())
            page->material = *found;
        else
            Log::Error(_text->Path() + ": no material has the texture \"" + name + "\"");
    }
    return atlas;
}

const Atlas& AtlasAsset::GetAtlas() {
    if (!_atlas) {
        Atlas atlas = Parse();
        // Flipped once, before it is stored; a second flip would undo it.
        atlas.FlipV();
        Store(std::move(atlas));
    }
    return *_atlas;
}

} // namespace engine
