#pragma once
#include "engine/draw/DrawQueue.h"

namespace engine {

/// Finds the parts of the render targets that a queue changes, so that only those are drawn.
///
/// Every render texture is divided into tiles, and remembers for each a hash of all that was drawn there. A tile whose
/// hash would be the same after the queue already shows the right pixels.
class RepaintPlan {
  public:
    /// Compares the queue with what its targets show, and stores the new hashes in them.
    void Make(const DrawQueue& queue);

    /// False when all targets already show what the queue draws.
    bool IsNeeded() const {
        return std::ranges::any_of(_targets, [](const Target& target) { return !target.areas.empty(); });
    }
    /// The rectangles of a batch's target that must be drawn; often none.
    std::span<const Rect> Areas(size_t batch) const { return _targets[_targetOf[batch]].areas; }
    /// The part of the target that a batch may change.
    const Rect& Bounds(size_t batch) const { return _bounds[batch]; }

  private:
    struct Target {
        RenderTexture* texture;
        std::vector<uint64_t> before;
        std::vector<Rect> areas;
        size_t lastBatch = 0;
        bool isWhole = false; ///< something reads an earlier state of it
    };
    struct Reading {
        size_t source, reader; ///< indices of `_targets`
    };

    size_t FindTarget(RenderTexture& texture);
    void AddBatch(const DrawQueue& queue, const DrawBatch& batch, size_t index);
    Rect AddTriangles(const DrawQueue& queue, const DrawBatch& batch, uint64_t look);
    void FindAreas(Target& target);
    void RepaintEarlierStates();

    std::vector<Target> _targets;
    std::vector<size_t> _targetOf; ///< for each batch
    std::vector<Rect> _bounds;     ///< for each batch
    std::vector<Reading> _readings;
};

} // namespace engine
