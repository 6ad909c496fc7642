/*
 * Each batch is mixed, in queue order, into the hashes of the tiles it may touch, and tiles whose
 * hash then differs from the copy taken before are gathered into a few rectangles per target. A
 * batch may cover fewer tiles than its hash marks, which costs extra drawing but no wrong pixels.
 * At the end, targets that are read before their last change are widened to their whole size,
 * since the state that was read no longer exists in them.
 */
#include "engine/draw/RepaintPlan.h"

#include "engine/core/RectMath.h"
#include "engine/draw/QueueHash.h"

namespace engine {
namespace {

constexpr int TileSize = RenderTexture::TileSize;

/// A range of tiles, without the last column and row.
struct Tiles {
    // Right and top are exclusive, so a range with right <= left or top <= bottom is empty.
    int left, bottom, right, top;
};

Tiles TilesAround(Vector2 min, Vector2 max, const RenderTexture& texture) {
    // Edges are rounded to pixels.
    auto tile = [](float place, int count, int step) {
        // Clamping comes before the conversion, because a huge or infinite float doesn't fit an
        // int. The result -1 stands for a place before the first tile and becomes an empty range
        // below.
        return int(std::clamp(std::floor((place + float(step)) / TileSize), -1.f, float(count)));
    };
    const int columns = texture.TileColumns(), rows = texture.TileRows();
    // One pixel is added on each side. If tiles had 16 pixels, x from 16.5 to 31.2 would give
    // floor(15.5 / 16) = 0 and floor(32.2 / 16) + 1 = 3, so tiles 0 to 2.
    return {std::max(tile(min.x, columns, -1), 0), std::max(tile(min.y, rows, -1), 0),
            std::min(tile(max.x, columns, 1) + 1, columns), std::min(tile(max.y, rows, 1) + 1, rows)};
}

float AreaOf(const Rect& rect) { return rect.width * rect.height; }

/// Adds a rectangle. Each rectangle costs a pass over the triangles, so nearly adjacent ones are merged.
void AddMerged(std::vector<Rect>& areas, Rect added) {
    constexpr float MostWaste = 0.25f;
    for (size_t i = 0; i < areas.size();) {
        const Rect both = Union(areas[i], added);
        // Two runs of 4 tiles in one row with 2 tiles between them make 10, which is not above 8 *
        // 1.25, so they merge. With 3 between them they stay apart. Equal runs in adjacent rows
        // waste nothing.
        if (AreaOf(both) > (AreaOf(areas[i]) + AreaOf(added)) * (1 + MostWaste)) {
            ++i;
            continue;
        }
        added = both;
        areas.erase(areas.begin() + long(i));
        // The grown rectangle may now fit one that was passed before, so the search starts over.
        // It ends because each merge removes a rectangle.
        i = 0;
    }
    areas.push_back(added);
}

/// Merges overlapping rectangles, so that no transparent triangle is drawn twice on a pixel.
void JoinOverlapping(std::vector<Rect>& areas) {
    // AddMerged weighs only areas, so it can leave two rectangles that overlap in a corner.
    for (size_t i = 0; i < areas.size(); ++i)
        for (size_t j = i + 1; j < areas.size(); ++j)
            if (areas[i].Overlaps(areas[j])) {
                areas[i] = Union(areas[i], areas[j]);
                areas.erase(areas.begin() + long(j));
                i = size_t(-1); // starts over, because the rectangle has grown
                break;
            }
}

} // namespace

size_t RepaintPlan::FindTarget(RenderTexture& texture) {
    auto found = std::ranges::find(_targets, &texture, &Target::texture);
    if (found == _targets.end()) {
        // The hashes are copied here, so this must happen before AddBatch changes them.
        _targets.push_back({&texture, texture.TileHashes()});
        return _targets.size() - 1;
    }
    return size_t(found - _targets.begin());
}

void RepaintPlan::Make(const DrawQueue& queue) {
    _targets.clear();
    _targetOf.clear();
    _bounds.clear();
    _readings.clear();
    // A separate pass, because AddBatch needs the last batch of every target, including those that
    // come later in the queue.
    for (size_t i = 0; i < queue.batches.size(); ++i) {
        _targetOf.push_back(FindTarget(*queue.batches[i].target));
        _targets[_targetOf[i]].lastBatch = i;
    }
    for (size_t i = 0; i < queue.batches.size(); ++i)
        AddBatch(queue, queue.batches[i], i);
    for (Target& target : _targets)
        FindAreas(target);
    RepaintEarlierStates();
}

void RepaintPlan::AddBatch(const DrawQueue& queue, const DrawBatch& batch, size_t index) {
    RenderTexture& target = *batch.target;
    const Rect whole{0, 0, target.Size().x, target.Size().y};
    if (!batch.texture) {
        _bounds.push_back(batch.clip.value_or(whole));
        const uint64_t look = MixBytes(0, batch.clearColor);
        // True when the clip contains the whole target. Such a clear replaces the hashes instead
        // of mixing into them, so a frame that starts with it and repeats the same draws ends with
        // the same hashes.
        if (!batch.clip || Union(*batch.clip, whole) == *batch.clip) {
            std::ranges::fill(target.TileHashes(), look);
            return;
        }
        const Tiles tiles = TilesAround(batch.clip->Min(), batch.clip->Max(), target);
        for (int row = tiles.bottom; row < tiles.top; ++row)
            for (int column = tiles.left; column < tiles.right; ++column) {
                uint64_t& hash = target.TileHashes()[size_t(row * target.TileColumns() + column)];
                // The clip is mixed in as well, since a tile at its border keeps part of its
                // earlier content.
                hash = Mix(MixBytes(hash, *batch.clip), look);
            }
        return;
    }

    auto read = [&](const Texture& texture) {
        auto found = std::ranges::find(_targets, &texture, [](const Target& t) -> const Texture* { return t.texture; });
        // If batch 0 draws A, batch 1 reads A and batch 2 draws A again, A's last batch is 2 > 1,
        // so batch 1 reads a state that A doesn't end with. When the last change comes earlier,
        // the final state is the one that is read.
        if (found != _targets.end() && found->lastBatch > index)
            _readings.push_back({size_t(found - _targets.begin()), _targetOf[index]});
    };
    read(*batch.texture);
    for (const auto& texture : queue.TexturesOf(batch))
        read(*texture);
    _bounds.push_back(AddTriangles(queue, batch, HashLook(queue, batch)));
}

// A triangle counts for all tiles that its bounding box touches within the clip. The returned
// bounds ignore the clip, which Execute applies with the scissor.
Rect RepaintPlan::AddTriangles(const DrawQueue& queue, const DrawBatch& batch, uint64_t look) {
    RenderTexture& target = *batch.target;
    const int columns = target.TileColumns();
    const Tiles clip = batch.clip ? TilesAround(batch.clip->Min(), batch.clip->Max(), target)
                                  : Tiles{0, 0, columns, target.TileRows()};
    std::vector<uint64_t>& hashes = target.TileHashes();
    const Vertex* vertices = queue.vertices.Data();
    const uint32_t* corner = queue.indices.Data() + batch.firstIndex;
    Vector2 lowest{INFINITY, INFINITY}, highest{-INFINITY, -INFINITY};
    for (const uint32_t* end = corner + batch.indexCount; corner != end; corner += 3) {
        Vector2 min{INFINITY, INFINITY}, max{-INFINITY, -INFINITY};
        // Starting from the look makes a change of it reach all tiles of the triangle, even if no
        // vertex has changed.
        uint64_t triangle = look;
        for (int i = 0; i < 3; ++i) {
            const Vertex& vertex = vertices[corner[i]];
            triangle = MixBytes(triangle, vertex);
            const float depth = vertex.position.z;
            // Used only if the depth is positive; at depth 0 the quotient is infinite or not a
            // number.
            const Vector2 pixel = vertex.position.XY() / depth;
            if (depth > 0) {
                min = {std::min(min.x, pixel.x), std::min(min.y, pixel.y)};
                max = {std::max(max.x, pixel.x), std::max(max.y, pixel.y)};
            } else { // behind the viewer: it may cover anything
                min = {};
                max = target.Size();
                // The other corners can only widen this.
            }
        }
        lowest = {std::min(lowest.x, min.x), std::min(lowest.y, min.y)};
        highest = {std::max(highest.x, max.x), std::max(highest.y, max.y)};
        const Tiles tiles = TilesAround(min, max, target);
        for (int row = std::max(tiles.bottom, clip.bottom); row < std::min(tiles.top, clip.top); ++row)
            for (int column = std::max(tiles.left, clip.left); column < std::min(tiles.right, clip.right); ++column) {
                uint64_t& hash = hashes[size_t(row * columns + column)];
                hash = Mix(hash, triangle);
            }
    }
    return Rect::FromCorners(lowest, highest);
}

void RepaintPlan::FindAreas(Target& target) {
    const std::vector<uint64_t>& hashes = target.texture->TileHashes();
    const int columns = target.texture->TileColumns(), rows = target.texture->TileRows();
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < columns; ++column) {
            const auto differs = [&](int x) {
                const size_t tile = size_t(row * columns + x);
                return hashes[tile] != target.before[tile];
            };
            const int first = column;
            // Stops at the first unchanged tile or the end of the row. The loop's own increment
            // then skips that tile, which needs no second look. If tiles 2 to 4 differ, first is 2
            // and column 5, which gives a width of 3 tiles.
            while (column < columns && differs(column))
                ++column;
            if (column > first)
                AddMerged(target.areas, {float(first * TileSize), float(row * TileSize),
                                         float((column - first) * TileSize), float(TileSize)});
        }
    JoinOverlapping(target.areas);
    // Each rectangle costs a pass over all triangles. When the rectangles cover more than this share, one pass over
    // everything is cheaper.
    constexpr float MostAreaInParts = 0.6f;
    // The sum is exact, because no two rectangles overlap any more.
    float changed = 0;
    for (const Rect& area : target.areas)
        changed += AreaOf(area);
    if (const Vector2 size = target.texture->Size(); changed > size.x * size.y * MostAreaInParts)
        target.areas = {{0, 0, size.x, size.y}};
}

void RepaintPlan::RepaintEarlierStates() {
    // Repeats until nothing changes, because a source that becomes whole is itself redrawn and may
    // read an earlier state of another one. It ends, since each further round needs a target that
    // was newly made whole.
    for (bool isSettled = false; !isSettled;) {
        isSettled = true;
        for (const Reading& reading : _readings) {
            Target& source = _targets[reading.source];
            // A reader without areas isn't drawn, so it needs no earlier state.
            if (source.isWhole || _targets[reading.reader].areas.empty())
                continue;
            source.isWhole = true;
            source.areas = {{0, 0, source.texture->Size().x, source.texture->Size().y}};
            isSettled = false;
        }
    }
}

} // namespace engine
