#pragma once
#include "engine/draw/DrawQueue.h"

namespace engine {

/// Saves drawing what does not move. When consecutive batches of the screen have stayed the same while others changed,
/// they are rendered once into a texture, which is drawn in their place from then on.
class StaticLayers {
  public:
    /// Replaces batches of the queue by the layers that show them.
    void Use(DrawQueue& queue);

  private:
    /// The hashes of consecutive batches.
    using Run = std::span<const uint64_t>;

    struct Layer {
        std::vector<uint64_t> hashes;
        std::shared_ptr<RenderTexture> picture; ///< null until it is rendered
        std::vector<Rect> parts;                ///< of the screen, that it covers
        int unusedFrames = 0;
    };
    struct Candidate {
        uint64_t hash;
        int frames; ///< in which it was the same and something else was not
    };

    void HashBatches(const DrawQueue& queue);
    void FindNewLayers(const DrawQueue& queue);
    void ConsiderRun(const DrawQueue& queue, size_t first, size_t count, std::vector<Candidate>& candidates);
    Layer* FindLayer(size_t first);
    void Replace(DrawQueue& queue);
    void ForgetUnused();

    std::vector<uint64_t> _hashes, _before; ///< of each batch; 0 for one that cannot be part of a layer
    std::vector<Candidate> _candidates;
    std::vector<Layer> _layers;
};

} // namespace engine
