#pragma once
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/RenderTexture.h"

#include <optional>

namespace engine {

class Sprite;

/// Draws triangles. What is asked for is kept in order and goes to the graphics card together; neighbours with the same
/// texture, material, target and clip become one batch.
///
/// Places are pixels of the target from its lower left corner. A matrix that leads there gives x and y times the depth,
/// and the depth, so that perspective is right; a flat picture has the depth 1 everywhere (see `Flat`).
class Renderer {
  public:
    /// Where the following is drawn, at first without a clip. Null for the screen.
    static void SetTarget(std::shared_ptr<RenderTexture> target);
    static const std::shared_ptr<RenderTexture>& Target();

    /// Directs to another target as long as it exists, and then back, with the clip of before.
    class Into {
      public:
        explicit Into(std::shared_ptr<RenderTexture> target);
        Into(const Into&) = delete;
        Into& operator=(const Into&) = delete;
        ~Into();

      private:
        std::shared_ptr<RenderTexture> _before;
        std::optional<Rect> _clip;
    };

    static void Clear(Color color);

    /// Keeps the following inside of a rectangle of the target.
    static void SetClip(std::optional<Rect> clip);
    static const std::optional<Rect>& Clip();

    /// Scales and moves a flat picture into the target.
    static constexpr Matrix Flat(float scale = 1, Vector2 offset = {}) {
        return {{{scale, 0, 0, offset.x}, {0, scale, 0, offset.y}, {0, 0, 0, 1}}};
    }

    /// Without a texture it takes that of the material, or plain white; without a material it draws plainly.
    static void Draw(const Mesh& mesh, const Matrix& toTarget, const std::shared_ptr<Texture>& texture,
                     const Material* material = nullptr, Color32 tint = Color32::White);
    /// A rectangle that shows a part of a texture.
    static void Draw(Rect place, Rect uv, const Matrix& toTarget, const std::shared_ptr<Texture>& texture,
                     const Material* material = nullptr, Color32 tint = Color32::White);
    static void Draw(const Sprite& sprite, const Matrix& toTarget, const Material* material = nullptr,
                     Color32 tint = Color32::White);

    /// Room for rectangles, four corners each in the order of `Mesh::AddQuad`, to be filled before anything else is
    /// drawn. Their positions are already those of the target: times the depth, and the depth.
    static Vertex* AddQuads(int count, const std::shared_ptr<Texture>& texture, const Material* material = nullptr);

    /// Fills a texture with another one, drawn through a material; what it held is gone. The target stays.
    static void Blit(const std::shared_ptr<Texture>& source, const std::shared_ptr<RenderTexture>& target,
                     const Material* material = nullptr);

    /// The texture, blurred as far as this many of its pixels. The answer is smaller; draw it as large as the original.
    static std::shared_ptr<RenderTexture> Blur(const std::shared_ptr<Texture>& source, float radius);

    /// Lets the graphics card draw what was asked for so far. Without a window it is forgotten.
    static void Flush();
    static void Discard();
    /// Drops the queued drawing that goes to the screen, and keeps what goes to textures.
    static void DiscardScreen();

    struct Count {
        int batches = 0, triangles = 0;
    };
    /// What was asked for since the last flush.
    static Count Waiting();
};

} // namespace engine
