/*
 * Holds the vertices and colours of one character twice: as laid out, and as currently animated.
 * `Reset` takes them from the text's mesh, the other methods change the current copy, and `Write`
 * puts it back. Colours are kept with straight alpha here but premultiplied in the mesh, so both
 * ends convert.
 */
#include "client/scenes/gacha/performance/typography/AnimationData.h"

#include "engine/core/Format.h"

namespace Zav::KineticTypo {
namespace {

Color32 Straight(Color32 premultiplied) {
    const Color color = premultiplied.ToColor();
    const auto byte = [](float value) { return uint8_t(Clamp01(value) * 255 + 0.5f); };
    return {byte(color.r), byte(color.g), byte(color.b), premultiplied.a};
}

// The multiplier has alpha 255, so the colour's own alpha survives. A channel of 200 at alpha 128
// becomes about 100.
Color32 Premultiplied(Color32 straight) {
    const Color32 alpha{straight.a, straight.a, straight.a, 255};
    return straight * alpha;
}

} // namespace

void AnimationData::Reset(float duration, std::span<const Vertex> vertices, size_t startIndex, bool isWhiteSpace) {
    _duration = duration;
    CurrentTime = 0;
    IsWhiteSpace = isWhiteSpace;
    // White space keeps whatever the arrays held before, so methods that would use them for
    // drawing check the flag.
    if (isWhiteSpace)
        return;
    // The caller must provide a full set of vertices from `startIndex` on; unlike `Write`, this
    // doesn't check the range.
    for (size_t i = 0; i < SrcVertices.size(); ++i) {
        SrcVertices[i] = vertices[startIndex + i].position;
        SrcColors[i] = Straight(vertices[startIndex + i].color);
    }
    CurrentVertices = SrcVertices;
    CurrentColors = SrcColors;
}

void AnimationData::ChangeRGB(Color32 newRGB) {
    if (IsWhiteSpace)
        return;
    // Both copies change, so the source stays in step with the new colour. Each vertex keeps its
    // alpha, which preserves a fade in progress.
    for (auto* colors : {&SrcColors, &CurrentColors})
        for (Color32& color : *colors)
            color = {newRGB.r, newRGB.g, newRGB.b, color.a};
}

// Measured from the source positions, so repeated calls don't add up: moving by 10 twice leaves
// the character 10 away.
void AnimationData::MoveTo(Vector3 offset) {
    for (size_t i = 0; i < SrcVertices.size(); ++i)
        CurrentVertices[i] = SrcVertices[i] + offset;
}

// The source keeps its alpha; only the current copy fades.
void AnimationData::SetAlpha(uint8_t alpha) {
    for (Color32& color : CurrentColors)
        color.a = alpha;
}

void AnimationData::Write(std::span<Vertex> vertices, size_t startIndex) const {
    // The mesh may be shorter than when `Reset` read it; a character that no longer fits is left
    // out whole.
    if (IsWhiteSpace || startIndex + VertexCountPerChar > vertices.size())
        return;
    for (size_t i = 0; i < CurrentVertices.size(); ++i) {
        vertices[startIndex + i].position = CurrentVertices[i];
        vertices[startIndex + i].color = Premultiplied(CurrentColors[i]);
    }
}

std::string ToText(const AnimationData& data) {
    const Vector3 start = data.StartPositionOffset;
    // The first vertex stands for the whole character, even if its corners differ in colour.
    const Color32 color = data.CurrentColors[0];
    return Format("{{StartPositionOffset: ({0:0.0}, {1:0.0}, {2:0.0}), TimeOffset: {3:#,0.0}, "
                  "CurrentColor: RGBA({4}, {5}, {6}, {7}), CurrentTime: {8}}}",
                  start.x, start.y, start.z, data.TimeOffset, int(color.r), int(color.g), int(color.b), int(color.a),
                  data.CurrentTime);
}

} // namespace Zav::KineticTypo
