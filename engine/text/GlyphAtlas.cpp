/*
 * Packs rasterized glyphs into shared texture pages and remembers where each one went. Get looks a
 * glyph up by a key of all that affects its image; on a miss it draws the glyph, reserves a place
 * on a shelf and writes it to the texture. Page stamps a page with the current frame, and Reserve
 * relies on that stamp to choose which page to clear. Clearing raises the version, after which
 * entries that callers kept must be fetched again.
 */
#include "engine/text/GlyphAtlas.h"

#include "engine/core/Time.h"
#include "engine/draw/Renderer.h"
#include "engine/text/GlyphTexture.h"
#include "engine/text/TextLayout.h"

namespace engine {
namespace {

constexpr int Side = 1024;
constexpr size_t MostPages = 8;

/// A row of glyphs of about the same height.
struct Shelf {
    // `used` is the width taken so far, from the left edge.
    int bottom, height, used;
};

struct Sheet {
    std::shared_ptr<GlyphTexture> texture = std::make_shared<GlyphTexture>(Side);
    std::vector<Shelf> shelves;
    uint64_t lastUse = 0;

    /// Reserves space and returns its lower left corner, or nothing if the page is full.
    std::optional<std::pair<int, int>> Reserve(int width, int height) {
        // Picks the lowest shelf that fits, but none much higher than the glyph, which would waste
        // space: a height of 30 accepts shelves from 30 to 42.
        Shelf* best = nullptr;
        for (Shelf& shelf : shelves)
            if (shelf.height >= height && shelf.height <= height + height / 3 + 2 && shelf.used + width <= Side &&
                (!best || shelf.height < best->height))
                best = &shelf;
        if (!best) {
            // Shelves are stacked upwards, so the last one marks the end of the used area. The
            // width is not checked for a new shelf; it must not exceed Side.
            int bottom = shelves.empty() ? 0 : shelves.back().bottom + shelves.back().height;
            if (bottom + height > Side)
                return std::nullopt;
            best = &shelves.emplace_back(Shelf{bottom, height, 0});
        }
        return std::pair(std::exchange(best->used, best->used + width), best->bottom);
    }
};

struct Atlas {
    std::vector<Sheet> pages;
    // Blanks are kept here too, with page -1.
    std::unordered_map<uint64_t, GlyphAtlas::Entry> entries;
    uint32_t version = 1;
};

Atlas& GetAtlas() {
    static auto& atlas = *new Atlas; // never destroyed, because it holds textures
    return atlas;
}

/// Uploads a page to the GPU before it is drawn.
void Upload(int page) { Renderer::Blit(GlyphAtlas::Page(page), RenderTexture::Temporary(8, 8)); }

/// Reserves space for a glyph, and returns its page and position.
std::pair<int, std::pair<int, int>> Reserve(Atlas& atlas, int width, int height) {
    for (size_t page = atlas.pages.size(); page-- > 0;)
        if (auto place = atlas.pages[page].Reserve(width, height))
            return {int(page), *place};
    // Without pages this is the end iterator; the size is therefore tested first below, before it
    // is dereferenced.
    auto oldest = std::ranges::min_element(atlas.pages, {}, &Sheet::lastUse);
    // Pages used in this frame are kept, even beyond the limit.
    if (atlas.pages.size() < MostPages || oldest->lastUse == Time::Frame()) {
        atlas.pages.emplace_back();
        // Adding a page may move the others in memory, so the iterator has to be set anew.
        oldest = atlas.pages.end() - 1;
    } else {
        *oldest = Sheet();
        // Entries of the cleared page must go too, or Get would return places that now belong to
        // other glyphs.
        ++atlas.version;
        std::erase_if(atlas.entries,
                      [page = int(oldest - atlas.pages.begin())](auto& e) { return e.second.page == page; });
    }
    // An empty page has room for whatever is no larger than Side, which Get checks beforehand.
    return {int(oldest - atlas.pages.begin()), oldest->Reserve(width, height).value()};
}

} // namespace

GlyphAtlas::Entry GlyphAtlas::Get(const FontFace& face, uint32_t glyph, float size, int phase, float outline) {
    Atlas& atlas = GetAtlas();
    auto sixteenth = [](float pixels) { return uint64_t(std::lround(pixels * 16)); };
    // Bits 0 to 19 hold the glyph, 20 to 23 the phase, 24 to 31 the font, 32 to 47 the size and
    // the rest the outline. Each part must fit its field, so font numbers have to stay below 256.
    // A size of 24.5 is stored as 392.
    uint64_t key =
        glyph | uint64_t(phase) << 20 | uint64_t(face.Id()) << 24 | sixteenth(size) << 32 | sixteenth(outline) << 48;
    if (auto known = atlas.entries.find(key); known != atlas.entries.end()) {
        // A hit counts as a use, which keeps the page from being cleared in this frame.
        if (known->second.page >= 0)
            Page(known->second.page);
        return known->second;
    }

    const FontFace::GlyphImage image = face.Draw(glyph, size, float(phase) / Phases, outline);
    // Stays like this for a blank or a glyph too large for a page, and is cached as well, so that
    // it is not drawn again.
    Entry entry{-1, {}, {}};
    const int width = image.width, height = image.height;
    if (!image.coverage.empty() && std::max(width, height) + 2 <= Side) {
        // A free pixel on each side keeps neighbours from bleeding in when a glyph is drawn between whole pixels.
        auto [page, corner] = Reserve(atlas, width + 2, height + 2);
        // A new page has the stamp 0 and would otherwise be the next one to be cleared.
        Page(page);
        int x = corner.first + 1, y = corner.second + 1;
        atlas.pages[size_t(page)].texture->Write(x, y, image);
        entry.page = page;
        // Both rectangles include the free pixel around the glyph, so that they match: a glyph of
        // 20 by 30 pixels covers 22 by 32 in each.
        entry.uv = {float(x - 1) / Side, float(y - 1) / Side, float(width + 2) / Side, float(height + 2) / Side};
        entry.place = {float(image.left - 1), float(image.bottom - 1), float(width + 2), float(height + 2)};
    }
    return atlas.entries[key] = entry;
}

void GlyphAtlas::Prepare(const TextLayout& text, float scale) {
    // Uploads are skipped while successive glyphs lie on the same page.
    int last = -1;
    for (const TextLayout::Glyph& glyph : text.Glyphs()) {
        // A size of 48 at scale 5 would be 240 and is capped at 192. Only phase 0 without an
        // outline is prepared.
        const int page = Get(*glyph.face, glyph.index, std::min(glyph.size * scale, LargestSize)).page;
        if (page >= 0 && std::exchange(last, page) != page)
            Upload(page);
    }
}

void GlyphAtlas::ReserveSpace() {
    auto& pages = GetAtlas().pages;
    // The newest page has room while its topmost shelf starts in the lowest quarter, below pixel
    // 256.
    const bool hasRoom =
        !pages.empty() && (pages.back().shelves.empty() || pages.back().shelves.back().bottom < Side / 4);
    if (hasRoom || pages.size() >= MostPages)
        return;
    pages.emplace_back();
    // The upload also stamps the page, so it does not count as the oldest at once.
    Upload(int(pages.size()) - 1);
}

// The index must be that of an existing page, so callers have to sort out blanks first.
std::shared_ptr<Texture> GlyphAtlas::Page(int index) {
    Sheet& page = GetAtlas().pages[size_t(index)];
    page.lastUse = Time::Frame();
    return page.texture;
}

uint32_t GlyphAtlas::Version() { return GetAtlas().version; }

} // namespace engine
