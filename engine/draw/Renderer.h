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
    /// Where the following is drawn: the screen at first and after every frame.
    static void SetTarget(std::shared_ptr<RenderTexture> target);
    static const std::shared_ptr<RenderTexture>& Target();

    static void Clear(Color color);

    /// Keeps the following inside of a rectangle of the target; each target begins without one.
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

    struct Count {
        int batches = 0, triangles = 0;
    };
    /// What was asked for since the last flush.
    static Count Waiting();
};

} // namespace engine
