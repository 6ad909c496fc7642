#pragma once
#include "client/Namespace.h"
#include "engine/draw/Mesh.h"

#include <array>
#include <span>
#include <string>

namespace Zav::KineticTypo {

/// The state of one character in an animated text. It is reused between plays.
class AnimationData {
  public:
    static constexpr int VertexCountPerChar = 4;

    /// The character's vertices are `vertices[startIndex]` and the next three.
    AnimationData(float duration, std::span<const Vertex> vertices, size_t startIndex, bool isWhiteSpace) {
        Reset(duration, vertices, startIndex, isWhiteSpace);
    }
    /// Reads the vertices again. Keeps the offsets, which an animation sets afterwards.
    void Reset(float duration, std::span<const Vertex> vertices, size_t startIndex, bool isWhiteSpace);

    bool IsCompleted() const { return CurrentTime > _duration; }

    /// Keeps the alpha.
    void ChangeRGB(Color32 newRGB);
    void MoveTo(Vector3 offset);
    void SetAlpha(uint8_t alpha);

    /// Writes the current state back to the vertices. Whitespace is skipped.
    void Write(std::span<Vertex> vertices, size_t startIndex) const;

    Vector3 StartPositionOffset, EndPositionOffset;
    float TimeOffset = 0; ///< seconds until the character starts
    std::array<Vector3, VertexCountPerChar> SrcVertices, CurrentVertices;
    std::array<Color32, VertexCountPerChar> SrcColors, CurrentColors; ///< with straight alpha, unlike the mesh
    float CurrentTime = 0;
    bool IsWhiteSpace = false;

  private:
    float _duration = 0;
};

/// A description for logs.
std::string ToText(const AnimationData& data);

} // namespace Zav::KineticTypo
