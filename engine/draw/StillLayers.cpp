/*
 * Renders groups of unchanged screen batches into textures and draws one rectangle in place of
 * each group. From frame to frame it keeps the last hashes, the runs being watched with their
 * ages, and the layers. `Use` updates them in a fixed order: it drops layers of the wrong size,
 * hashes the queue, looks for new runs, replaces the known ones and forgets those out of use. A
 * layer has a single bounding rectangle, so it is only made where the drawing overlaps enough
 * within it.
 */
#include "engine/draw/StillLayers.h"

#include "engine/draw/QueueHash.h"
#include "engine/draw/Screen.h"

namespace engine {
namespace {

constexpr size_t MostLayers = 4;
constexpr int FramesUntilStill = 15, FramesUntilForgotten = 60;
constexpr float LeastGain = 1.2f;   ///< how often a pixel of the layer was drawn before
constexpr float LeastShare = 0.05f; ///< of the screen

// The fragment's own position selects the texel, so a copy lands on exactly the pixels it came
// from and needs no `uv`.
const Shader copying("Hidden/Still", {}, "vec4 Shade() { return texelFetch(picture, ivec2(gl_FragCoord.xy), 0); }");

bool IsTarget(const DrawQueue& queue, const std::shared_ptr<Texture>& texture) {
    return std::ranges::any_of(queue.batches, [&](const DrawBatch& batch) { return batch.target == texture; });
}

/// A layer can begin by clearing the screen, and then hides all that is behind it.
bool IsGround(const DrawBatch& batch) { return !batch.texture && !batch.clip && batch.clearColor.a >= 1; }

// Rectangles that do not meet give an empty one instead of a negative size: for x from 0 to 10 and
// from 20 to 30, min is 20 and max is raised from 10 to 20.
Rect Intersection(const Rect& a, const Rect& b) {
    const Vector2 min{std::max(a.x, b.x), std::max(a.y, b.y)},
        max{std::min(a.Max().x, b.Max().x), std::min(a.Max().y, b.Max().y)};
    return Rect::FromCorners(min, {std::max(min.x, max.x), std::max(min.y, max.y)});
}

// The bounds start inside out, so that the first box sets them. `pixels` counts overlapping boxes
// repeatedly, which is what shows how much drawing a layer saves.
struct Covered {
    Vector2 min{INFINITY, INFINITY}, max{-INFINITY, -INFINITY};
    float pixels = 0;

    void Add(const Rect& box, float share) {
        if (box.width <= 0 || box.height <= 0)
            return;
        min = {std::min(min.x, box.x), std::min(min.y, box.y)};
        max = {std::max(max.x, box.Max().x), std::max(max.y, box.Max().y)};
        pixels += box.width * box.height * share;
    }
};

// Each triangle counts as half of its bounding box, so the two halves of a 100 x 50 rectangle add
// 2500 each, 5000 together. Triangles outside the clip rectangle or the screen add nothing.
void AddTriangles(const DrawQueue& queue, const DrawBatch& batch, Covered& covered) {
    const Rect screen{0, 0, batch.target->Size().x, batch.target->Size().y};
    const Rect visible = batch.clip ? Intersection(*batch.clip, screen) : screen;
    const uint32_t* corner = queue.indices.Data() + batch.firstIndex;
    for (const uint32_t* end = corner + batch.indexCount; corner != end; corner += 3) {
        Vector2 min{INFINITY, INFINITY}, max{-INFINITY, -INFINITY};
        for (int i = 0; i < 3; ++i) {
            const Vector3& place = queue.vertices.Data()[corner[i]].position;
            if (place.z <= 0) { // behind the viewer: it may reach anywhere
                min = {};
                max = screen.Max();
                break;
            }
            // Matches the vertex shader, which also divides by z: x = 600 with z = 2 lies at pixel
            // 300.
            const Vector2 pixel = place.XY() / place.z;
            min = {std::min(min.x, pixel.x), std::min(min.y, pixel.y)};
            max = {std::max(max.x, pixel.x), std::max(max.y, pixel.y)};
        }
        covered.Add(Intersection(Rect::FromCorners(min, max), visible), 0.5f);
    }
}

std::shared_ptr<RenderTexture> MakePicture(RenderTexture::Edges edges) {
    return std::make_shared<RenderTexture>(Screen::Width(), Screen::Height(), "still layer", edges);
}

/// Draws a part of a picture at the same place of another one.
DrawBatch Copy(DrawQueue& queue, const std::shared_ptr<RenderTexture>& from, const std::shared_ptr<RenderTexture>& to,
               const Rect& part, bool replaces) {
    // The counts are read before the four vertices and six indices are added, so they point at the
    // new geometry. With z = 1 below, positions are plain pixels.
    DrawBatch batch{.target = to,
                    .texture = from,
                    .shader = &copying,
                    .firstIndex = queue.indices.Count(),
                    .indexCount = 6,
                    .firstValue = queue.values.size(),
                    .firstTexture = queue.textures.size(),
                    .replaces = replaces};
    const auto corner = uint32_t(queue.vertices.Count());
    uint32_t* index = queue.indices.Add(6);
    for (uint32_t offset : {0, 1, 2, 0, 2, 3})
        *index++ = corner + offset;
    const Vector2 min = part.Min(), max = part.Max();
    Vertex* vertex = queue.vertices.Add(4);
    for (Vector2 place : {min, Vector2{min.x, max.y}, max, Vector2{max.x, min.y}})
        *vertex++ = {.position = {place.x, place.y, 1}, .uv = {}};
    return batch;
}

} // namespace

void StillLayers::Use(DrawQueue& queue) {
    if (!IsTarget(queue, Screen::Picture()))
        return;
    std::erase_if(_layers, [](const Layer& layer) { return layer.picture && layer.picture->Size() != Screen::Size(); });
    HashBatches(queue);
    // The candidates keep their ages through such a frame, so only frames with a change count
    // towards `FramesUntilStill`.
    if (_hashes != _before) // while nothing moves, nothing is drawn anyway
        FindNewLayers(queue);
    Replace(queue);
    ForgetUnused();
    std::swap(_hashes, _before);
}

// Pushes one hash for each batch, even if it is 0, because the later steps use the same index for
// both lists. Hashing the vertices through the indices makes any moved or recoloured corner change
// the result.
void StillLayers::HashBatches(const DrawQueue& queue) {
    _hashes.clear();
    for (const DrawBatch& batch : queue.batches) {
        uint64_t hash = 0;
        if (batch.target == Screen::Picture()) {
            if (IsGround(batch))
                hash = MixBytes(2, batch.clearColor);
            else if (batch.texture && !IsTarget(queue, batch.texture) &&
                     std::ranges::none_of(queue.TexturesOf(batch), [&](auto& read) { return IsTarget(queue, read); })) {
                hash = HashLook(queue, batch);
                const uint32_t* corner = queue.indices.Data() + batch.firstIndex;
                for (const uint32_t* end = corner + batch.indexCount; corner != end; ++corner)
                    hash = MixBytes(hash, queue.vertices.Data()[*corner]);
            }
        }
        _hashes.push_back(hash);
    }
}

// Splits the queue into runs of batches whose hashes also occurred in the last frame, at whatever
// position. A batch with hash 0 ends a run and belongs to none. A ground may only be the first of
// a run, since it hides what comes before it.
void StillLayers::FindNewLayers(const DrawQueue& queue) {
    std::vector<Candidate> candidates;
    std::ranges::sort(_before);
    size_t first = 0;
    for (size_t i = 0; i <= _hashes.size(); ++i) {
        const bool isStill = i < _hashes.size() && _hashes[i] && std::ranges::binary_search(_before, _hashes[i]);
        if (isStill && (i == first || !IsGround(queue.batches[i])))
            continue;
        if (i > first)
            ConsiderRun(queue, first, i - first, candidates);
        first = isStill ? i : i + 1;
    }
    // A run that was not seen this time loses its age and starts again at 1.
    _candidates = std::move(candidates);
}

// Looks up the run's age by its combined hash. A run that gains or loses a batch normally has
// another hash, and so counts from 1 again.
void StillLayers::ConsiderRun(const DrawQueue& queue, size_t first, size_t count, std::vector<Candidate>& candidates) {
    const Run run(_hashes.data() + first, count);
    uint64_t hash = 0;
    for (uint64_t batch : run)
        hash = Mix(hash, batch);
    const auto known = std::ranges::find(_candidates, hash, &Candidate::hash);
    const int frames = known == _candidates.end() ? 1 : known->frames + 1;
    candidates.push_back({hash, frames});
    if (frames != FramesUntilStill || _layers.size() >= MostLayers ||
        std::ranges::any_of(_layers, [&](const Layer& layer) { return std::ranges::equal(layer.hashes, run); }))
        return;

    const Rect whole{0, 0, Screen::Size().x, Screen::Size().y};
    Covered covered;
    for (size_t i = first; i < first + count; ++i)
        if (queue.batches[i].texture)
            AddTriangles(queue, queue.batches[i], covered);
        else
            covered.Add(whole, 0.2f);
    const float area = (covered.max.x - covered.min.x) * (covered.max.y - covered.min.y);
    // Two separate 100 x 100 pictures in opposite corners of a 1000 x 1000 screen span 1000000
    // pixels but draw only 20000, so they get no layer. If nothing was visible, the inverted
    // bounds multiply to a positive infinite area, and the second test rejects the run.
    if (!(area >= whole.width * whole.height * LeastShare) || covered.pixels < area * LeastGain)
        return;
    // Whole pixels, or its edge would be smoothed twice.
    const Vector2 min{std::floor(covered.min.x), std::floor(covered.min.y)},
        max{std::ceil(covered.max.x), std::ceil(covered.max.y)};
    _layers.push_back({.hashes = {run.begin(), run.end()}, .bounds = Rect::FromCorners(min, max)});
}

// The result points into `_layers`, so it is valid only until that vector changes; `Replace` does
// not add or remove layers while it uses it.
StillLayers::Layer* StillLayers::FindLayer(size_t first) {
    Layer* longest = nullptr;
    for (Layer& layer : _layers)
        if (layer.hashes.size() <= _hashes.size() - first &&
            (!longest || longest->hashes.size() < layer.hashes.size()) &&
            std::ranges::equal(layer.hashes, Run(_hashes.data() + first, layer.hashes.size())))
            longest = &layer;
    return longest;
}

void StillLayers::Replace(DrawQueue& queue) {
    if (_layers.empty())
        return;
    std::vector<DrawBatch> drawn, batches;
    // With five batches and a layer that matches the three from index 1, the new list is the first
    // batch, one copy and the last batch.
    for (size_t i = 0; i < queue.batches.size();) {
        Layer* layer = FindLayer(i);
        if (!layer) {
            batches.push_back(std::move(queue.batches[i++]));
            continue;
        }
        const bool isGround = IsGround(queue.batches[i]);
        const size_t end = i + layer->hashes.size();
        if (!layer->picture) {
            layer->picture = MakePicture(RenderTexture::Edges::Plain);
            // The batches that draw to this target and read from it share its ownership, so it
            // outlives this block.
            const auto smooth = MakePicture(RenderTexture::Edges::Smooth); // takes much memory, so only for now
            for (size_t k = i; k < end; ++k)
                drawn.emplace_back(queue.batches[k]).target = smooth;
            // Runs after the batches above, which fill its source. In later frames the picture
            // exists and only the copy to the screen remains.
            drawn.push_back(Copy(queue, smooth, layer->picture, layer->bounds, true));
        }
        batches.push_back(Copy(queue, layer->picture, Screen::Picture(), layer->bounds, isGround));
        layer->unusedFrames = 0;
        i = end;
    }
    // The pictures must be rendered before the screen batches that show them.
    drawn.insert(drawn.end(), std::make_move_iterator(batches.begin()), std::make_move_iterator(batches.end()));
    queue.batches = std::move(drawn);
}

void StillLayers::ForgetUnused() {
    // Runs after `Replace`, which has just set the count of each layer in use to 0, so such a
    // layer ends the frame at 1.
    std::erase_if(_layers, [](Layer& layer) { return ++layer.unusedFrames > FramesUntilForgotten; });
}

} // namespace engine
