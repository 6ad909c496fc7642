#pragma once
#include "engine/model/Atlas.h"
#include "engine/model/puppet/PuppetData.h"

#include <map>

namespace engine {

/// The contents of NAME.puppet. Its pictures are in NAME.atlas and NAME.png. Positions are pixels of the artwork, from
/// its centre, with y up.
///
///     pixelsPerUnit = 1200
///     parameters =
///         - name=HeadTurn min=-1
///     warps =
///         - name=turn parameter=HeadTurn weight={-1: -1, 1: 1} area=[-100, 0, 200, 300] columns=2
///           offsets=[[4, 0], [4, 0], [12, 0], [12, 0]]
///     parts =
///         - picture=head area=[-110, 180, 220, 290] columns=8 rows=[[2, 6], [0, 8]] warps=[turn] touchArea=Head
///
/// A warp is a displacement field and not a property of one mesh. Parts that name the same warps move alike wherever
/// they overlap, so no seam opens between them.
struct PuppetFile {
    struct Warp {
        std::string name;
        std::string parameter;
        Curve weight; ///< by the parameter's value
        Rect area;    ///< beyond it, the offsets of its edge apply
        int columns = 0;
        std::vector<Vector2> offsets; ///< a lattice over the area, row by row from the lower left

        /// Interpolates the lattice bilinearly.
        Vector2 OffsetAt(Vector2 position) const;

        FIELDS(name, parameter, weight, area, columns, offsets)
    };
    struct Part {
        std::string picture; ///< a region of the atlas
        Rect area;
        /// The mesh is a grid over the area. Each row, from the bottom, has only the cells [first, end) of `columns`.
        int columns = 1;
        std::vector<std::array<int, 2>> rows{{0, 1}};
        std::vector<std::string> warps;
        std::map<std::string, Curve> opacity; ///< factors, by parameter
        std::string touchArea;

        FIELDS(picture, area, columns, rows, warps, opacity, touchArea)
    };

    float pixelsPerUnit = 100;
    std::vector<PuppetParameter> parameters;
    std::vector<Warp> warps;
    std::vector<Part> parts; ///< back to front

    /// Makes the meshes and samples the warps at their vertices, so that posing is only a weighted sum. Throws on
    /// unknown names and malformed grids.
    std::shared_ptr<PuppetData> Build(const Atlas& atlas) const;

    FIELDS(pixelsPerUnit, parameters, warps, parts)
};

} // namespace engine
