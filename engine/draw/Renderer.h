#pragma once
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/RenderTexture.h"

#include <optional>

namespace engine {

class Sprite;

/// Draws triangles. Draw calls are queued in order and submitted together; consecutive ones with the same texture,
/// material, target and clip form one batch.
///
/// Positions are target pixels from the lower left corner. A to-target matrix yields (x * depth, y * depth, depth) for
/// correct perspective; flat drawing uses depth 1 (see `Flat`).
class Renderer {
  public:
    /// Sets the render target and clears the clip. Null means the screen.
    static void SetTarget(std::shared_ptr<RenderTexture> target);
    static const std::shared_ptr<RenderTexture>& Target();

    /// A scope guard that switches the target, then restores the previous target and clip.
    class TargetScope {
      public:
        explicit TargetScope(std::shared_ptr<RenderTexture> target);
        TargetScope(const TargetScope&) = delete;
        TargetScope& operator=(const TargetScope&) = delete;
        ~TargetScope();

      private:
        std::shared_ptr<RenderTexture> _before;
        std::optional<Rect> _clip;
    };

    static void Clear(Color color);

    /// Clips subsequent drawing to a rectangle of the target.
    static void SetClip(std::optional<Rect> clip);

    /// A to-target matrix that scales and translates flat drawing.
    static constexpr Matrix Flat(float scale = 1, Vector2 offset = {}) {
        return {{{scale, 0, 0, offset.x}, {0, scale, 0, offset.y}, {0, 0, 0, 1}}};
    }

    /// Without a texture it uses the material's, or white; without a material it uses the default shader.
    static void Draw(const Mesh& mesh, const Matrix& toTarget, const std::shared_ptr<Texture>& texture,
                     const Material* material = nullptr, Color32 tint = Color32::White);
    /// A rectangle that shows a part of a texture.
    static void Draw(Rect place, Rect uv, const Matrix& toTarget, const std::shared_ptr<Texture>& texture,
                     const Material* material = nullptr, Color32 tint = Color32::White);
    static void Draw(const Sprite& sprite, const Matrix& toTarget, const Material* material = nullptr,
                     Color32 tint = Color32::White);

    /// Reserves quads, four vertices each in the order of `Mesh::AddQuad`. Fill them before the next draw call, in
    /// target coordinates (x * depth, y * depth, depth).
    static Vertex* AddQuads(int count, const std::shared_ptr<Texture>& texture, const Material* material = nullptr);

    /// Overwrites a texture with another, drawn through a material. The current target is unchanged.
    static void Blit(const std::shared_ptr<Texture>& source, const std::shared_ptr<RenderTexture>& target,
                     const Material* material = nullptr);

    /// Blurs a texture with this radius in pixels. The result is smaller; draw it at the original size.
    static std::shared_ptr<RenderTexture> Blur(const std::shared_ptr<Texture>& source, float radius);

    /// Submits the queued draws to the GPU. Without a window they are discarded.
    static void Flush();
    static void Discard();
    /// Drops the queued drawing that goes to the screen, and keeps what goes to textures.
    static void DiscardScreen();

    struct Count {
        int batches = 0, triangles = 0;
    };
    /// The draws queued since the last flush.
    static Count Waiting();
};

} // namespace engine
