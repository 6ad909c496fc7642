/*
 * Turns a layout into textured quads and keeps them between draws. Draw measures the scale on the
 * screen and compares the inputs with those of the stored quads; only a difference makes Build
 * fetch glyphs again. DrawQuads then sends the quads as shadow, outline and fill. They are in
 * pixels for upright text at rest and otherwise in text units, so the matrix that draws them must
 * match the way they were built.
 */
#include "engine/text/TextPicture.h"

#include "engine/text/GlyphAtlas.h"

namespace engine {
namespace {

// Below this size, in pixels, type looks uneven when its glyphs begin at whole pixels only.
constexpr float SmallType = 40;

/// How many pixels of the target a unit at that place takes; 0 when it lies behind the viewer.
float ScaleAt(const Matrix& toTarget, Vector2 place) {
    // The root of the area that a unit square covers, so 2 by 8 pixels count as 4. In perspective
    // this holds only near the place.
    Vector3 origin = toTarget.Point(place), right = toTarget.Point(place + Vector2(1, 0)),
            up = toTarget.Point(place + Vector2(0, 1));
    if (origin.z <= 0 || right.z <= 0 || up.z <= 0)
        return 0;
    Vector2 o = origin.XY() / origin.z, x = right.XY() / right.z - o, y = up.XY() / up.z - o;
    return std::sqrt(std::abs(x.x * y.y - x.y * y.x));
}

// Passes only a shift with one positive scale. Text that is turned, mirrored or in perspective
// cannot line up with the pixel grid.
bool IsUpright(const Matrix& m) {
    return m.m[0][1] == 0 && m.m[1][0] == 0 && m.m[2][0] == 0 && m.m[2][1] == 0 && m.m[2][3] == 1 && m.m[0][0] > 0 &&
           std::abs(m.m[0][0] - m.m[1][1]) < 1e-4f * m.m[0][0];
}

// Rounds to the nearest quarter: 10.3 gives 10 and 1. Floor and shift both go downwards, so the
// part stays within 0 to 3 below zero too: -0.3 gives -1 and 3, which is -0.25.
struct Quarters {
    int whole, part;
    explicit Quarters(float pixels) {
        int quarters = int(std::floor(pixels * GlyphAtlas::Phases + 0.5f));
        whole = quarters >> 2;
        part = quarters & 3;
    }
};
static_assert(GlyphAtlas::Phases == 4);

} // namespace

void TextPicture::Draw(const TextLayout& text, const Matrix& toTarget, const TextPaint& paint) {
    if (text.Glyphs().empty() && text.Pictures().empty())
        return;
    Vector2 place = text.Glyphs().empty() ? text.Pictures()[0].place.Min() : text.Glyphs()[0].place;
    float scale = ScaleAt(toTarget, place);
    if (scale <= 0)
        return;

    const float lastScale = std::exchange(_lastScale, scale);
    bool isAtRest = _source.scale == 0 || std::abs(scale - lastScale) < 1e-4f * scale;
    Source source{
        .textVersion = text.Version(), .atlasVersion = GlyphAtlas::Version(), .outlineWidth = paint.outlineWidth};
    Quarters x(toTarget.m[0][3]), y(toTarget.m[1][3]);
    if (isAtRest && IsUpright(toTarget)) {
        source.isOnPixels = true;
        source.scale = scale;
        source.phaseX = x.part;
        source.phaseY = y.part;
    } else {
        // Glyphs made for scale 20 serve at 25 but are replaced at 27. Before the first build the
        // division gives infinity, which fails the test, so the current scale is taken.
        float change = scale / _source.scale;
        source.scale = change > 0.7f && change < 1.3f ? _source.scale : scale;
    }
    // A new atlas version counts because stored uv may no longer lead to the same glyphs. For
    // upright text only the fraction of the position counts, so moving by whole pixels keeps the
    // quads.
    if (source != _source) {
        _source = source;
        Build(text);
    }

    const Matrix quadsToTarget = _source.isOnPixels ? Renderer::Flat(1, {float(x.whole), float(y.whole)}) : toTarget;
    const float alpha = paint.color.a;
    // Takes the outlined shape if there is one, so the shadow is as wide as what casts it.
    if (paint.shadow.a > 0)
        DrawQuads(_outlines.empty() ? _glyphs : _outlines, quadsToTarget, toTarget, paint.shadowOffset, paint,
                  paint.shadow.WithAlpha(paint.shadow.a * alpha), true);
    if (!_outlines.empty())
        DrawQuads(_outlines, quadsToTarget, toTarget, {}, paint, paint.outline.WithAlpha(paint.outline.a * alpha),
                  true);
    DrawQuads(_glyphs, quadsToTarget, toTarget, {}, paint, paint.color, false);
    for (const TextLayout::Picture& picture : text.Pictures())
        if (picture.character < paint.visibleCharacters)
            Renderer::Draw(picture.place, picture.sprite->Uv(), toTarget, picture.sprite->GetTexture(), paint.material,
                           Color32::From(picture.tint.WithAlpha(picture.tint.a * alpha)));
}

void TextPicture::Build(const TextLayout& text) {
    _glyphs.clear();
    _outlines.clear();
    for (const TextLayout::Glyph& glyph : text.Glyphs()) {
        Add(glyph, 0, _glyphs);
        if (_source.outlineWidth > 0)
            Add(glyph, _source.outlineWidth, _outlines);
    }
    // Making these glyphs may have pushed out others, but none that were used in this frame.
    _source.atlasVersion = GlyphAtlas::Version();
}

void TextPicture::Add(const TextLayout::Glyph& glyph, float outline, std::vector<Quad>& quads) const {
    // Above the largest size a glyph is made smaller and stretched. Size 24 at scale 2 wants 48
    // pixels; within the limit, the stretch is 0.5 in text units and 1 in pixels.
    const float wanted = glyph.size * _source.scale, size = std::min(wanted, GlyphAtlas::LargestSize);
    if (size < 1)
        return;
    Vector2 origin = glyph.place;
    float stretch = glyph.size / size; // from the atlas's pixels to what the quads are measured in
    int phase = 0;
    if (_source.isOnPixels) {
        float x = float(_source.phaseX) / GlyphAtlas::Phases + glyph.place.x * _source.scale;
        float y = float(_source.phaseY) / GlyphAtlas::Phases + glyph.place.y * _source.scale;
        // Small type keeps its quarter and gets a glyph made for that phase. Larger type is
        // rounded first, so its phase is 0. The height is rounded to a whole pixel in both cases.
        Quarters column(wanted < SmallType ? x : std::round(x));
        phase = column.part;
        origin = {float(column.whole), std::round(y)};
        stretch = wanted / size;
    }
    GlyphAtlas::Entry entry = GlyphAtlas::Get(*glyph.face, glyph.index, size, phase, outline * size / glyph.size);
    if (entry.page < 0)
        return;
    Vector2 corner = origin + entry.place.Min() * stretch, extent = entry.place.Size() * stretch;
    // Glyphs can be skipped above, so the quad carries its character's number instead of relying
    // on its index.
    quads.push_back({{corner.x, corner.y, extent.x, extent.y},
                     entry.uv,
                     entry.page,
                     glyph.character,
                     glyph.color ? std::optional(Color32::From(*glyph.color)) : std::nullopt});
}

void TextPicture::DrawQuads(const std::vector<Quad>& quads, const Matrix& quadsToTarget, const Matrix& textToTarget,
                            Vector2 offset, const TextPaint& paint, Color color, bool isOne) const {
    const Color32 common = Color32::From(color), fade = Color32::From({1, 1, 1, color.a});
    const Vector3 right = quadsToTarget.Direction({1, 0}), up = quadsToTarget.Direction({0, 1});
    // The offset is in text units, so it needs the text's matrix even when the quads are in
    // pixels.
    const Vector3 moved = textToTarget.Direction(offset);
    // Makes one batch for each run on the same page. A run that starts with a hidden character
    // ends the loop, which relies on the quads being in order of character.
    for (size_t first = 0, end; first < quads.size(); first = end) {
        const int page = quads[first].page;
        for (end = first;
             end < quads.size() && quads[end].page == page && quads[end].character < paint.visibleCharacters;)
            ++end;
        if (end == first)
            break;
        Vertex* corner = Renderer::AddQuads(int(end - first), GlyphAtlas::Page(page), paint.material);
        for (size_t i = first; i < end; ++i, corner += 4) {
            const Quad& quad = quads[i];
            Color32 own = quad.color && !isOne ? *quad.color * fade : common;
            Vector3 start = quadsToTarget.Point(quad.place.Min()) + moved;
            // Characters beyond the end of the span stay unchanged. Shadow and outline pass
            // through here too, so they move and fade along.
            if (size_t(quad.character) < paint.changes.size()) {
                const TextPaint::Change& change = paint.changes[size_t(quad.character)];
                start += textToTarget.Direction(change.offset);
                own = own * Color32::From(change.tint);
            }
            const Vector3 toRight = right * quad.place.width, toTop = up * quad.place.height;
            const Vector2 low = quad.uv.Min(), high = quad.uv.Max();
            corner[0] = {start, low, own, {}};
            corner[1] = {start + toTop, {low.x, high.y}, own, {}};
            corner[2] = {start + toTop + toRight, high, own, {}};
            corner[3] = {start + toRight, {high.x, low.y}, own, {}};
        }
    }
}

} // namespace engine
