/*
 * Draws a laid-out text as textured quads from the glyph atlas. The quads are cached together with
 * what they were built from, such as the text's version, the scale and the outline, and are
 * rebuilt when that changes. An upright text at a steady scale gets quads in target pixels,
 * aligned for sharpness; any other gets them in the text's own units. Each draw goes from back to
 * front: shadow, outline, glyphs, sprites. Single characters can be moved and tinted through the
 * paint's vertices, which glyphs follow without a rebuild.
 */
#include "engine/text/TextMesh.h"

#include "engine/scene/Look.h"
#include "engine/text/GlyphAtlas.h"

namespace engine {
namespace {

// Below this size in pixels, text looks uneven if its glyphs are aligned to whole pixels.
constexpr float SmallType = 40;

/// The number of target pixels per unit at a position; 0 if it is behind the viewer.
float ScaleAt(const Matrix& toTarget, Vector2 place) {
    Vector3 origin = toTarget.Point(place), right = toTarget.Point(place + Vector2(1, 0)),
            up = toTarget.Point(place + Vector2(0, 1));
    if (origin.z <= 0 || right.z <= 0 || up.z <= 0)
        return 0;
    // The root of the area that a unit square covers, so rotation does not matter and uneven
    // scales are averaged: 2 across and 8 up give 4.
    Vector2 o = origin.XY() / origin.z, x = right.XY() / right.z - o, y = up.XY() / up.z - o;
    return std::sqrt(std::abs(x.x * y.y - x.y * y.x));
}

bool IsUpright(const Matrix& m) {
    // Leaves just a shift and an equal, positive scale on both axes. With z fixed at 1 there is no
    // perspective, so the last column is the shift in pixels.
    return m.m[0][1] == 0 && m.m[1][0] == 0 && m.m[2][0] == 0 && m.m[2][1] == 0 && m.m[2][3] == 1 && m.m[0][0] > 0 &&
           std::abs(m.m[0][0] - m.m[1][1]) < 1e-4f * m.m[0][0];
}

bool IsLight(Color32 color) { return 0.299f * color.r + 0.587f * color.g + 0.114f * color.b > 130; }

/// The colour of a word that the markup highlights in `color`. Most of these colours are made for the night side: in a
/// dark text, which stands on light ground, the light ones become `warning_sheet`. Bright red is the look's `danger`.
Color32 HighlightIn(Color32 text, Color32 color) {
    // These are read once, at the first call, so the look must be available by then and later
    // changes to it do not arrive here.
    static const Color32 danger = Color32::From(Look::GetColor("danger"));
    static const Color32 dangerOnNight = Color32::From(Look::GetColor("danger_soft"));
    static const Color32 onPaper = Color32::From(Look::GetColor("warning_sheet"));
    if (color.r > 200 && color.g < 90 && color.b < 90)
        return IsLight(text) ? dangerOnNight : danger;
    // #FFC800 has a brightness of about 194 and counts as light, so it is replaced in a dark text
    // and kept in a light one.
    return IsLight(color) && !IsLight(text) ? onPaper : color;
}

struct Quarters {
    int whole, part;
    explicit Quarters(float pixels) {
        // Rounds to the nearest quarter, below zero too: -0.3 becomes -1 quarter, which is whole
        // -1 and part 3, or -0.25.
        int quarters = int(std::floor(pixels * GlyphAtlas::Phases + 0.5f));
        whole = quarters >> 2;
        part = quarters & 3;
    }
};
static_assert(GlyphAtlas::Phases == 4);

/// Moves and tints the corners of a glyph like those of its character, whose original rectangle was `before`.
void Follow(std::span<const Vertex, 4> character, Vector2 origin, const Rect& before, const Matrix& textToTarget,
            const Rect& glyph, Color32 color, bool keepsColor, Vertex* corner) {
    // A character that is not shown has an empty rectangle, which would lead to a division by zero
    // below.
    if (before.width <= 0 || before.height <= 0)
        return;
    const Vector3 corners[] = {origin + before.Min(), origin + Vector2(before.x, before.Max().y), origin + before.Max(),
                               origin + Vector2(before.Max().x, before.y)};
    for (Vector2 place : {glyph.Min(), {glyph.x, glyph.Max().y}, glyph.Max(), {glyph.Max().x, glyph.y}}) {
        const float x = (place.x - before.x) / before.width, y = (place.y - before.y) / before.height;
        // The weights of the character's four corners, in the order of `corners`; the centre takes
        // 0.25 of each. A glyph that reaches beyond its character gets weights outside 0 to 1,
        // hence the clamping of the colours.
        const float shares[] = {(1 - x) * (1 - y), (1 - x) * y, x * y, x * (1 - y)};
        Vector3 moved;
        float r = 0, g = 0, b = 0, a = 0;
        for (size_t i = 0; i < 4; ++i) {
            // Sums up displacements instead of positions, so a character that was not moved leaves
            // its glyph in place.
            moved += (character[i].position - corners[i]) * shares[i];
            const Color32 own = character[i].color;
            r += float(own.r) * shares[i], g += float(own.g) * shares[i], b += float(own.b) * shares[i];
            a += float(own.a) * shares[i];
        }
        auto byte = [](float value) { return uint8_t(std::clamp(value + 0.5f, 0.f, 255.f)); };
        corner->position += textToTarget.Direction(moved);
        // Replaces the colour from `DrawQuads`. Shadow and outline take just the alpha from the
        // character; in the other case its colour counts, so a highlight must already be in the
        // vertices.
        corner->color =
            (keepsColor ? Color32{byte(a), byte(a), byte(a), byte(a)} : Color32{byte(r), byte(g), byte(b), byte(a)}) *
            color;
        ++corner;
    }
}

} // namespace

void TextMesh::Draw(const TextLayout& text, const Matrix& toTarget, const TextPaint& paint) {
    if (text.Glyphs().empty() && text.InlineSprites().empty())
        return;
    Vector2 place = text.Glyphs().empty() ? text.InlineSprites()[0].place.Min() : text.Glyphs()[0].place;
    float scale = ScaleAt(toTarget, place);
    if (scale <= 0)
        return;

    const float lastScale = std::exchange(_lastScale, scale);
    // An unchanged scale since the last draw means that no zoom is running. The first draw has
    // nothing to compare with and counts as at rest.
    bool isAtRest = _source.scale == 0 || std::abs(scale - lastScale) < 1e-4f * scale;
    Source source{
        .textVersion = text.Version(), .atlasVersion = GlyphAtlas::Version(), .outlineWidth = paint.outlineWidth};
    // Whole pixels go into the matrix below and quarters into the quads, so a move by whole pixels
    // needs no rebuild. A shift of 10.3 becomes 10 and 1 quarter.
    Quarters x(toTarget.m[0][3]), y(toTarget.m[1][3]);
    if (isAtRest && IsUpright(toTarget)) {
        source.isOnPixels = true;
        source.scale = scale;
        source.phaseX = x.part;
        source.phaseY = y.part;
    } else {
        // During a zoom, glyphs built for a similar scale are reused: built at 2, they serve for
        // 2.4, but 2.7 is 1.35 times as much and causes a rebuild. Before the first build the
        // division gives infinity, which selects the new scale.
        float change = scale / _source.scale;
        source.scale = change > 0.7f && change < 1.3f ? _source.scale : scale;
    }
    if (source != _source) {
        // Must come first, since `Build` and `Add` read the scale, phases and outline from
        // `_source`.
        _source = source;
        Build(text);
    }

    const Matrix quadsToTarget = _source.isOnPixels ? Renderer::Flat(1, {float(x.whole), float(y.whole)}) : toTarget;
    const float alpha = paint.color.a;
    // An outlined text casts the shadow of its outline, so that the shadow is not narrower than
    // the text.
    if (paint.shadow.a > 0)
        DrawQuads(text, _outlines.empty() ? _glyphs : _outlines, quadsToTarget, toTarget, paint.shadowOffset, paint,
                  paint.shadow.WithAlpha(paint.shadow.a * alpha), true);
    if (!_outlines.empty())
        DrawQuads(text, _outlines, quadsToTarget, toTarget, {}, paint, paint.outline.WithAlpha(paint.outline.a * alpha),
                  true);
    DrawQuads(text, _glyphs, quadsToTarget, toTarget, {}, paint, paint.color, false);
    // Sprites are placed by the text's matrix directly, so they are not aligned to pixels and have
    // neither shadow nor outline.
    for (const TextLayout::InlineSprite& picture : text.InlineSprites())
        if (picture.character < paint.visibleCharacters)
            Renderer::Draw(picture.place, picture.sprite->Uv(), toTarget, picture.sprite->GetTexture(), paint.material,
                           Color32::From(picture.tint.WithAlpha(picture.tint.a * alpha)));
}

void TextMesh::Build(const TextLayout& text) {
    _glyphs.clear();
    _outlines.clear();
    _glyphs.reserve(text.Glyphs().size());
    if (_source.outlineWidth > 0)
        _outlines.reserve(text.Glyphs().size());
    for (const TextLayout::Glyph& glyph : text.Glyphs()) {
        Add(glyph, 0, _glyphs);
        if (_source.outlineWidth > 0)
            Add(glyph, _source.outlineWidth, _outlines);
    }
    // Rasterizing these glyphs may have evicted others, but none that were used in this frame.
    _source.atlasVersion = GlyphAtlas::Version();
}

void TextMesh::Add(const TextLayout::Glyph& glyph, float outline, std::vector<Quad>& quads) const {
    // Glyphs above the atlas's largest size are rasterized at that size and enlarged by `stretch`.
    const float wanted = glyph.size * _source.scale, size = std::min(wanted, GlyphAtlas::LargestSize);
    if (size < 1)
        return;
    Vector2 origin = glyph.place;
    float stretch = glyph.size / size; // from atlas pixels to the units of the quads
    int phase = 0;
    if (_source.isOnPixels) {
        float x = float(_source.phaseX) / GlyphAtlas::Phases + glyph.place.x * _source.scale;
        float y = float(_source.phaseY) / GlyphAtlas::Phases + glyph.place.y * _source.scale;
        // Small type keeps quarter pixels across, while larger type and all baselines go to whole
        // ones. At x = 12.6, small type gets column 12 and phase 2, large type column 13 and phase
        // 0.
        Quarters column(wanted < SmallType ? x : std::round(x));
        phase = column.part;
        origin = {float(column.whole), std::round(y)};
        stretch = wanted / size;
    }
    // Converts the outline from text units to atlas pixels: 2 units on a glyph of size 30
    // rasterized at 60 are 4 pixels.
    GlyphAtlas::Entry entry = GlyphAtlas::Get(*glyph.face, glyph.index, size, phase, outline * size / glyph.size);
    if (entry.page < 0)
        return;
    Vector2 corner = origin + entry.place.Min() * stretch, extent = entry.place.Size() * stretch;
    quads.push_back({{corner.x, corner.y, extent.x, extent.y},
                     entry.uv,
                     entry.page,
                     glyph.character,
                     glyph.color ? std::optional(Color32::From(*glyph.color)) : std::nullopt});
}

void TextMesh::DrawQuads(const TextLayout& text, const std::vector<Quad>& quads, const Matrix& quadsToTarget,
                         const Matrix& textToTarget, Vector2 offset, const TextPaint& paint, Color color,
                         bool isOne) const {
    const Color32 common = Color32::From(color), fade = Color32::From({1, 1, 1, color.a});
    // Made opaque, so that a fading text does not switch between the highlight colours for light
    // and dark text.
    const Color32 ofText = Color32::From(color.WithAlpha(1));
    const Vector3 right = quadsToTarget.Direction({1, 0}), up = quadsToTarget.Direction({0, 1});
    const Vector3 moved = textToTarget.Direction(offset);
    for (size_t first = 0, end; first < quads.size(); first = end) {
        const int page = quads[first].page;
        // One batch per stretch of quads on the same page. Quads follow the order of the
        // characters, so the first hidden one ends the drawing.
        for (end = first;
             end < quads.size() && quads[end].page == page && quads[end].character < paint.visibleCharacters;)
            ++end;
        if (end == first)
            break;
        Vertex* corner = Renderer::AddQuads(int(end - first), GlyphAtlas::Page(page), paint.material);
        for (size_t i = first; i < end; ++i, corner += 4) {
            const Quad& quad = quads[i];
            Color32 own = quad.color && !isOne ? HighlightIn(ofText, *quad.color) * fade : common;
            Vector3 start = quadsToTarget.Point(quad.place.Min()) + moved;
            const Vector3 toRight = right * quad.place.width, toTop = up * quad.place.height;
            const Vector2 low = quad.uv.Min(), high = quad.uv.Max();
            // From the lower left corner clockwise, the order in which `Follow` visits the corners
            // and expects the character's vertices.
            corner[0] = {start, low, own, {}};
            corner[1] = {start + toTop, {low.x, high.y}, own, {}};
            corner[2] = {start + toTop + toRight, high, own, {}};
            corner[3] = {start + toRight, {high.x, low.y}, own, {}};
            if (!paint.characters.empty()) {
                // Brings quads in pixels back to text units, in which `BoundsOf` gives the
                // character's rectangle.
                const float unit = _source.isOnPixels ? 1 / _source.scale : 1;
                const Rect place{quad.place.x * unit, quad.place.y * unit, quad.place.width * unit,
                                 quad.place.height * unit};
                // Needs four vertices in `paint.characters` for each character of the text,
                // including blanks and line breaks, since the index counts those too.
                Follow(paint.characters.subspan(size_t(quad.character) * 4).first<4>(), paint.charactersOrigin,
                       text.BoundsOf(quad.character), textToTarget, place, isOne ? common : fade, isOne, corner);
            }
        }
    }
}

} // namespace engine
