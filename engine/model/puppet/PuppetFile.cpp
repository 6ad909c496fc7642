/*
 * Turns text files into puppets, motions and expressions. `ReadRecord` fills a plain record from
 * the text; motions and expressions are then finished but for their name. A puppet goes on to
 * `Build`, which cuts each picture into a grid, samples the warps at the grid's vertices and
 * replaces parameter names with indices. The atlas and the picture are read from files beside the
 * puppet's, with the same stem.
 */
#include "engine/model/puppet/PuppetFile.h"

#include "engine/model/puppet/PuppetMotion.h"
#include "engine/scene/AssetStore.h"
#include "engine/scene/ValueReader.h"

namespace engine {
namespace {

constexpr int MaxGridCells = 256; // along one side

void Require(bool condition, const std::string& problem) {
    if (!condition)
        throw Error(problem);
}

// Looks the name up in `data`, so its parameters must be filled in before. The index spares a
// search by name each time the puppet is posed.
PuppetData::Response Bind(const PuppetData& data, const std::string& parameter, const Curve& curve) {
    const auto index = data.FindParameter(parameter);
    Require(index.has_value(), "unknown parameter \"" + parameter + "\"");
    return {*index, curve};
}

/// In pixels. Neighbouring cells share their vertices.
Mesh MakeGrid(const PuppetFile::Part& part, const AtlasRegion& picture) {
    // Each row lists the half-open range of cells that it covers. With 4 columns, a lone row of
    // [1, 3) makes cells 1 and 2: 6 vertices and 12 indices. No rows give an empty mesh.
    const int rows = int(part.rows.size());
    Require(part.columns > 0 && part.columns <= MaxGridCells && rows <= MaxGridCells,
            "the grid of \"" + part.picture + "\" has an invalid size");
    Mesh mesh;
    std::map<std::pair<int, int>, uint32_t> indices;
    const auto addCorner = [&](int column, int row) {
        // The vertex count is the index that a new corner will get; for a known corner
        // `try_emplace` leaves the map alone and returns the earlier index.
        const auto [entry, isNew] = indices.try_emplace({column, row}, uint32_t(mesh.vertices.size()));
        const Vector2 fraction{float(column) / float(part.columns), float(row) / float(rows)};
        if (isNew)
            mesh.vertices.push_back({part.area.Min() + part.area.Size() * fraction, picture.UvAt(fraction)});
        mesh.triangles.push_back(entry->second);
    };
    for (int row = 0; row < rows; ++row) {
        const auto [first, end] = part.rows[size_t(row)];
        Require(first >= 0 && end <= part.columns, "a row of \"" + part.picture + "\" leaves its grid");
        for (int column = first; column < end; ++column)
            for (const auto [x, y] : {std::pair(0, 0), {0, 1}, {1, 1}, {0, 0}, {1, 1}, {1, 0}})
                addCorner(column + x, row + y);
    }
    return mesh;
}

// `OffsetAt` divides by the area's size and reads a cell's four corners without checks, so it
// depends on this. `warp.columns` is tested first, which rejects negative numbers and keeps the
// modulo from dividing by zero. With 3 columns, 6 or 9 offsets pass, but 7 do not.
void Check(const PuppetFile::Warp& warp) {
    const auto columns = size_t(warp.columns);
    Require(warp.columns >= 2 && warp.offsets.size() >= 2 * columns && warp.offsets.size() % columns == 0 &&
                warp.area.width > 0 && warp.area.height > 0,
            "the warp \"" + warp.name + "\" needs an area and a complete lattice of at least 2 x 2 offsets");
}

template <class T> T ReadRecord(const AssetFile& file) {
    T record;
    // Entries are read one at a time so that an error can name the line of the entry that caused
    // it.
    for (const TextEntry& entry : ParseTextTree(file.content, file.name).entries)
        try {
            ValueReader().ReadFields({entry}, FieldsOf(record));
        } catch (const Error& error) {
            throw Error(file.name + ":" + std::to_string(entry.value.line) + ": " + error.what());
        }
    return record;
}

/// For assets that are named after their file.
template <class T> std::shared_ptr<Asset> ReadNamed(const AssetFile& file) {
    auto asset = std::make_shared<T>(ReadRecord<T>(file));
    // "wave.motion" gives the name "wave".
    asset->name = std::filesystem::path(file.path).stem();
    return asset;
}

std::shared_ptr<Asset> ReadPuppet(const AssetFile& file) {
    // Outside the `try`, because errors from `ReadRecord` already begin with the file's name and
    // line.
    const auto puppet = ReadRecord<PuppetFile>(file);
    std::filesystem::path path = file.path;
    try {
        // `replace_extension` changes `path` itself, so the same variable leads first to the atlas
        // and then to the picture.
        Atlas atlas = Atlas::Parse(TextAsset(file.files->Read(path.replace_extension("atlas")).content));
        // Must precede `Build`, which copies texture coordinates from the atlas into the vertices.
        atlas.FlipV();
        auto data = puppet.Build(atlas);
        const AssetFile picture = file.files->Read(path.replace_extension("png"));
        data->texture = std::make_shared<Texture>(Bitmap::Decode(picture.content, picture.name), path.stem());
        return data;
    } catch (const Error& error) {
        throw Error(file.name + ": " + error.what());
    }
}

} // namespace

// Interpolates between the four lattice points around the position, first along x, then along y.
// Positions outside the area get the offset at its nearest edge.
Vector2 PuppetFile::Warp::OffsetAt(Vector2 position) const {
    const auto locate = [](float fraction, size_t points) {
        const float along = Clamp01(fraction) * float(points - 1);
        // With 3 points, a fraction of 0.75 lies at 1.5: cell 1, halfway. The far edge lies at 2,
        // where no cell begins, so the minimum makes it the end of cell 1.
        const size_t cell = std::min(size_t(along), points - 2);
        return std::pair(cell, along - float(cell));
    };
    const auto width = size_t(columns);
    const auto [column, x] = locate((position.x - area.x) / area.width, width);
    const auto [row, y] = locate((position.y - area.y) / area.height, offsets.size() / width);
    const size_t below = row * width + column, above = below + width;
    return Lerp(Lerp(offsets[below], offsets[below + 1], x), Lerp(offsets[above], offsets[above + 1], x), y);
}

std::shared_ptr<PuppetData> PuppetFile::Build(const Atlas& atlas) const {
    Require(pixelsPerUnit > 0, "pixelsPerUnit must be positive");
    for (const PuppetParameter& parameter : parameters)
        Require(parameter.min <= parameter.max, "the parameter \"" + parameter.name + "\" has an empty range");
    // All warps are checked, even those that no part uses, before any is sampled.
    for (const Warp& warp : warps)
        Check(warp);

    auto data = std::make_shared<PuppetData>();
    data->parameters = parameters;
    for (const Part& source : parts) {
        const AtlasRegion* picture = atlas.Find(source.picture);
        Require(picture != nullptr, "unknown picture \"" + source.picture + "\"");
        PuppetData::Part part{source.picture, source.touchArea, MakeGrid(source, *picture)};
        for (const std::string& name : source.warps) {
            const auto warp = std::ranges::find(warps, name, &Warp::name);
            Require(warp != warps.end(), "unknown warp \"" + name + "\"");
            PuppetData::BlendShape shape{Bind(*data, warp->parameter, warp->weight)};
            // The vertices are still in pixels here, like the warp's area. They may be scaled to
            // units only after every warp of the part has been sampled; the offsets are scaled
            // right away.
            for (const Vertex& vertex : part.mesh.vertices)
                shape.offsets.push_back(warp->OffsetAt(vertex.position.XY()) / pixelsPerUnit);
            part.shapes.push_back(std::move(shape));
        }
        for (const auto& [parameter, curve] : source.opacity)
            part.opacity.push_back(Bind(*data, parameter, curve));
        for (Vertex& vertex : part.mesh.vertices)
            vertex.position = vertex.position / pixelsPerUnit;
        data->parts.push_back(std::move(part));
    }
    return data;
}

} // namespace engine

// A puppet needs a reader of its own because it is put together from three files; the other two
// are plain records.
ASSET(engine::PuppetData, {{"puppet"}, engine::ReadPuppet})
ASSET(engine::PuppetMotion, {{"motion"}, engine::ReadNamed<engine::PuppetMotion>})
ASSET(engine::PuppetExpression, {{"expression"}, engine::ReadNamed<engine::PuppetExpression>})
