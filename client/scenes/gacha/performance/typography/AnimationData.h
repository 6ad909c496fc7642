#pragma once
#include "client/Namespace.h"
#include "engine/draw/Mesh.h"

#include <array>
#include <span>
#include <string>

namespace Zav::KineticTypo {

/// One character of an animated text. Records are kept between plays.
class AnimationData {
  public:
    static constexpr int VertexCountPerChar = 4;

    /// The character's corners are `vertices[startIndex]` and the three that follow.
    AnimationData(float duration, std::span<const Vertex> vertices, size_t startIndex, bool isWhiteSpace) {
        Reset(duration, vertices, startIndex, isWhiteSpace);
    }
    /// Keeps the offsets, which an animation sets afterwards.
    void Reset(float duration, std::span<const Vertex> vertices, size_t startIndex, bool isWhiteSpace);

    bool IsCompleted() const { return CurrentTime > _duration; }

    /// Keeps the alpha.
    void ChangeRGB(Color32 newRGB);
    void MoveTo(Vector3 offset);
    void SetAlpha(uint8_t alpha);

    /// Writes the current state back to where it was read from. Blanks are left alone.
    void Write(std::span<Vertex> vertices, size_t startIndex) const;

    Vector3 StartPositionOffset, EndPositionOffset;
    float TimeOffset = 0; ///< seconds until the character starts
    std::array<Vector3, VertexCountPerChar> SrcVertices, CurrentVertices;
    std::array<Color32, VertexCountPerChar> SrcColors, CurrentColors; ///< with straight alpha, unlike a mesh
    float CurrentTime = 0;
    bool IsWhiteSpace = false;

  private:
    float _duration = 0;
};

/// For logs.
std::string ToText(const AnimationData& data);

} // namespace Zav::KineticTypo
