/*
 * Finds runs of neighbouring screen batches that stay the same while others change, and replaces
 * each by a copy from a texture that is rendered once. `Use` takes the complete queue of a frame,
 * hashes its batches, compares them with the frame before and counts how long each run has lasted.
 * A run that lasts long enough and costs clearly more to draw than to copy becomes a layer.
 * `_hashes` and `queue.batches` share their indices until `Replace` rebuilds the batches, so the
 * search must come before it.
 */
#include "engine/draw/StaticLayers.h"

#include "engine/core/RectMath.h"
#include "engine/draw/QueueHash.h"
#include "engine/draw/Screen.h"

#include <numeric>

namespace engine {
namespace {

constexpr size_t MostLayers = 6;
constexpr int FramesUntilStill = 15, FramesUntilForgotten = 60;
constexpr float LeastGain = 1.2f;   ///< what a layer's batches cost, compared with the copy
constexpr float LeastShare = 0.05f; ///< of the screen

// Reads the texel at the fragment's own pixel and ignores `uv`, so source and target must have the
// same size.
const Shader copying("Hidden/Still", {}, "vec4 Shade() { return texelFetch(picture, ivec2(gl_FragCoord.xy), 0); }");

bool IsTarget(const DrawQueue& queue, const std::shared_ptr<Texture>& texture) {
    return std::ranges::any_of(queue.batches, [&](const DrawBatch& batch) { return batch.target == texture; });
}

/// Whether a batch clears the screen with an opaque colour, and so hides everything behind it.
bool IsGround(const DrawBatch& batch) { return !batch.texture && !batch.clip && batch.clearColor.a >= 1; }

/// Estimates the cost of drawing some batches for each tile of the screen. Copying a pixel costs 1.
class Costs {
  public:
    explicit Costs(const RenderTexture& screen)
        : _size(screen.Size()), _columns(screen.TileColumns()), _tiles(size_t(_columns * screen.TileRows())) {}

    // Clearing is cheap, but any cost above 0 puts a tile into `Parts`, so a ground makes the
    // layer cover the whole screen.
    void AddGround() { Add({0, 0, _size.x, _size.y}, 0.2f); }

    // Charges each triangle for its bounding box at half the price per pixel. A textured rectangle
    // of 100 x 50 is two triangles of 5000 * 1, so 10000 or 2 per pixel; a plain white one comes
    // to 1 per pixel. `indexCount` must be a multiple of 3 for the loop to meet its end.
    void AddTriangles(const DrawQueue& queue, const DrawBatch& batch) {
        // The cost per pixel for half a rectangle, since that is what a triangle covers. Sampling a texture takes time.
        const float half = batch.texture == Texture::White() ? 0.5f : 1;
        const Rect visible = Intersection(batch.clip.value_or(Rect{0, 0, _size.x, _size.y}), {0, 0, _size.x, _size.y});
        const uint32_t* corner = queue.indices.Data() + batch.firstIndex;
        for (const uint32_t* end = corner + batch.indexCount; corner != end; corner += 3) {
            Vector2 min{INFINITY, INFINITY}, max{-INFINITY, -INFINITY};
            for (int i = 0; i < 3; ++i) {
                const Vector3& place = queue.vertices.Data()[corner[i]].position;
                if (place.z <= 0) { // behind the viewer: it may cover anything
                    min = {};
                    max = _size;
                    break;
                }
                const Vector2 pixel = place.XY() / place.z;
                min = {std::min(min.x, pixel.x), std::min(min.y, pixel.y)};
                max = {std::max(max.x, pixel.x), std::max(max.y, pixel.y)};
            }
            Add(Intersection(Rect::FromCorners(min, max), visible), half);
        }
    }

    float Sum() const { return std::accumulate(_tiles.begin(), _tiles.end(), 0.f); }

    /// Rectangles of whole tiles that cover everything drawn.
    std::vector<Rect> Parts() const {
        std::vector<Rect> parts;
        for (int tile = 0; tile < int(_tiles.size()); ++tile) {
            if (_tiles[size_t(tile)] <= 0)
                continue;
            const Rect added(float(tile % _columns * Size), float(tile / _columns * Size), Size, Size);
            // Joins neighbours within a row, so three touched tiles side by side become one
            // rectangle. Comparing floats exactly works because the edges are whole multiples of
            // the tile size.
            if (!parts.empty() && parts.back().y == added.y && parts.back().Max().x == added.x)
                parts.back().width += Size;
            else
                parts.push_back(added);
        }
        return parts;
    }

  private:
    static constexpr int Size = RenderTexture::TileSize;

    // Divides the cost among the tiles by the area of the box in each. If tiles were 64 wide, a
    // box from x = 70 to 130 would put a width of 58 into column 1 and 2 into column 2. The box
    // must lie within the screen, or the index would leave the grid; both callers ensure that.
    void Add(const Rect& box, float cost) {
        if (box.width <= 0 || box.height <= 0)
            return;
        for (int row = int(box.y) / Size; float(row * Size) < box.Max().y; ++row)
            for (int column = int(box.x) / Size; float(column * Size) < box.Max().x; ++column) {
                const Rect tile(float(column * Size), float(row * Size), Size, Size);
                const Rect part = Intersection(box, tile);
                _tiles[size_t(row * _columns + column)] += part.width * part.height * cost;
            }
    }

    Vector2 _size;
    int _columns;
    std::vector<float> _tiles;
};

std::shared_ptr<RenderTexture> MakePicture(RenderTexture::Edges edges) {
    return std::make_shared<RenderTexture>(Screen::Width(), Screen::Height(), "still layer", edges);
}

/// Copies parts of a texture to the same positions in another one.
DrawBatch Copy(DrawQueue& queue, const std::shared_ptr<RenderTexture>& from, const std::shared_ptr<RenderTexture>& to,
               const std::vector<Rect>& parts, bool replaces) {
    // The geometry is appended to the queue's shared arrays, so the first index is read before
    // anything is added. Three parts give 18 indices and 12 vertices.
    DrawBatch batch{.target = to,
                    .texture = from,
                    .shader = &copying,
                    .firstIndex = queue.indices.Count(),
                    .indexCount = parts.size() * 6,
                    .firstValue = queue.values.size(),
                    .firstTexture = queue.textures.size(),
                    .replaces = replaces};
    for (const Rect& part : parts) {
        const auto corner = uint32_t(queue.vertices.Count());
        uint32_t* index = queue.indices.Add(6);
        for (uint32_t offset : {0, 1, 2, 0, 2, 3})
            *index++ = corner + offset;
        const Vector2 min = part.Min(), max = part.Max();
        Vertex* vertex = queue.vertices.Add(4);
        for (Vector2 place : {min, Vector2{min.x, max.y}, max, Vector2{max.x, min.y}})
            *vertex++ = {.position = {place.x, place.y, 1}, .uv = {}};
    }
    return batch;
}

} // namespace

void StaticLayers::Use(DrawQueue& queue) {
    if (!IsTarget(queue, Screen::Target()))
        return;
    std::erase_if(_layers, [](const Layer& layer) { return layer.picture && layer.picture->Size() != Screen::Size(); });
    HashBatches(queue);
    if (_hashes != _before) // while nothing moves, nothing is drawn anyway, so no layer is needed
        FindNewLayers(queue);
    Replace(queue);
    ForgetUnused();
    // Keeps this frame's hashes, in queue order, for the next comparison.
    std::swap(_hashes, _before);
}

// A hash of 0 excludes a batch that draws elsewhere, clears without being a ground, or reads a
// texture drawn by this queue, whose content may change while the batch itself looks the same.
void StaticLayers::HashBatches(const DrawQueue& queue) {
    _hashes.clear();
    for (const DrawBatch& batch : queue.batches) {
        uint64_t hash = 0;
        if (batch.target == Screen::Target()) {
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

// Sorting `_before` loses its order, which is harmless because it is cleared before it is filled
// again. A ground starts a new run: if A, B, a ground and C are still and D is not, the runs are A
// B and ground C. The loop goes one past the end to close the last run.
void StaticLayers::FindNewLayers(const DrawQueue& queue) {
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
    _candidates = std::move(candidates);
}

void StaticLayers::ConsiderRun(const DrawQueue& queue, size_t first, size_t count, std::vector<Candidate>& candidates) {
    const Run run(_hashes.data() + first, count);
    uint64_t hash = 0;
    for (uint64_t batch : run)
        hash = Mix(hash, batch);
    const auto known = std::ranges::find(_candidates, hash, &Candidate::hash);
    const int frames = known == _candidates.end() ? 1 : known->frames + 1;
    candidates.push_back({hash, frames});
    // A run is judged only in the frame that reaches the limit, so the costs are not estimated
    // again while it lasts.
    if (frames != FramesUntilStill || _layers.size() >= MostLayers ||
        std::ranges::any_of(_layers, [&](const Layer& layer) { return std::ranges::equal(layer.hashes, run); }))
        return;

    Costs costs(*Screen::Target());
    for (size_t i = first; i < first + count; ++i)
        if (queue.batches[i].texture)
            costs.AddTriangles(queue, queue.batches[i]);
        else
            costs.AddGround();
    std::vector<Rect> parts = costs.Parts();
    float area = 0;
    for (const Rect& part : parts)
        area += part.width * part.height;
    // At 1920 x 1080 the parts must cover at least 103680 pixels. A lone white rectangle that
    // fills its tiles costs 1 per pixel and fails; a textured one costs 2 and passes.
    if (area >= Screen::Size().x * Screen::Size().y * LeastShare && costs.Sum() >= area * LeastGain)
        _layers.push_back({.hashes = {run.begin(), run.end()}, .parts = std::move(parts)});
}

// Prefers the longest match, so that one copy replaces as many batches as possible. The length is
// tested first to keep the span inside `_hashes`.
StaticLayers::Layer* StaticLayers::FindLayer(size_t first) {
    Layer* longest = nullptr;
    for (Layer& layer : _layers)
        if (layer.hashes.size() <= _hashes.size() - first &&
            (!longest || longest->hashes.size() < layer.hashes.size()) &&
            std::ranges::equal(layer.hashes, Run(_hashes.data() + first, layer.hashes.size())))
            longest = &layer;
    return longest;
}

void StaticLayers::Replace(DrawQueue& queue) {
    if (_layers.empty())
        return;
    // `drawn` renders the new pictures and goes ahead of all other batches. That is possible
    // because the batches of a layer read nothing that this queue draws.
    std::vector<DrawBatch> drawn, batches;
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
            // Multisampling takes much memory, so this target is only temporary.
            const auto drawnOnce = MakePicture(Screen::Target()->GetEdges());
            for (size_t k = i; k < end; ++k)
                drawn.emplace_back(queue.batches[k]).target = drawnOnce;
            drawn.push_back(Copy(queue, drawnOnce, layer->picture, layer->parts, true));
        }
        batches.push_back(Copy(queue, layer->picture, Screen::Target(), layer->parts, isGround));
        layer->unusedFrames = 0;
        i = end;
    }
    drawn.insert(drawn.end(), std::make_move_iterator(batches.begin()), std::make_move_iterator(batches.end()));
    queue.batches = std::move(drawn);
}

void StaticLayers::ForgetUnused() {
    // `Replace` resets the count to 0 and this makes it 1 in the same frame, so a layer goes in
    // the 60th frame in a row without use.
    std::erase_if(_layers, [](Layer& layer) { return ++layer.unusedFrames > FramesUntilForgotten; });
}

} // namespace engine
