#pragma once
#include "engine/draw/Mesh.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/Shader.h"

#include <optional>

namespace engine {

/// An array that keeps its memory when it is cleared, and does not initialize what is about to be written.
template <class T> class QueuedData {
  public:
    T* Add(size_t count) {
        if (_count + count > _capacity) {
            _capacity = std::max<size_t>({1024, _capacity * 2, _count + count});
            std::unique_ptr<T[]> larger(new T[_capacity]);
            std::copy_n(_data.get(), _count, larger.get());
            _data = std::move(larger);
        }
        return &_data[std::exchange(_count, _count + count)];
    }
    const T* Data() const { return _data.get(); }
    size_t Count() const { return _count; }
    void Clear() { _count = 0; }

  private:
    std::unique_ptr<T[]> _data;
    size_t _count = 0, _capacity = 0;
};

/// Consecutive triangles that one call to the GPU draws, or the clearing of a target.
struct DrawBatch {
    std::shared_ptr<RenderTexture> target;
    std::shared_ptr<Texture> texture; ///< null: clears the target
    const Shader* shader = nullptr;
    uint64_t revision = 0;
    std::optional<Rect> clip;
    Color clearColor;
    size_t firstIndex = 0, indexCount = 0;
    size_t firstValue = 0, firstTexture = 0;
    bool replaces = false; ///< overwrites the target instead of blending with it
};

/// The draws that the renderer has queued, in drawing order.
struct DrawQueue {
    QueuedData<Vertex> vertices;
    QueuedData<uint32_t> indices;
    std::vector<DrawBatch> batches;
    // The materials' settings at the time of drawing.
    std::vector<Vector4> values;
    std::vector<std::shared_ptr<Texture>> textures;

    void Clear() {
        vertices.Clear();
        indices.Clear();
        batches.clear();
        values.clear();
        textures.clear();
    }
    /// The textures that a batch reads besides its main one.
    std::span<const std::shared_ptr<Texture>> TexturesOf(const DrawBatch& batch) const {
        const auto isTexture = [](const Shader::Property& property) { return property.kind == Shader::Kind::Texture; };
        return {textures.data() + batch.firstTexture,
                batch.shader ? size_t(std::ranges::count_if(batch.shader->Properties(), isTexture)) : 0};
    }
};

} // namespace engine
