#pragma once
#include "engine/animation/Curve.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/Texture.h"

#include <span>

namespace engine {

/// A named number that poses a puppet, such as "HeadTurn" or "MouthOpen".
struct PuppetParameter {
    std::string name;
    float min = 0, max = 1, rest = 0;

    FIELDS(name, min, max, rest)
};

/// A deformable 2D character: textured meshes that parameters bend, show and hide. Immutable once loaded and shared by
/// all instances. `PuppetFile.h` describes the file.
struct PuppetData final : Asset {
    /// A factor that follows one parameter.
    struct Response {
        size_t parameter = 0;
        Curve curve;

        float At(std::span<const float> values) const { return curve.At(values[parameter]); }
    };
    /// Offsets for all vertices of a part, added in proportion to the weight.
    struct BlendShape {
        Response weight;
        std::vector<Vector2> offsets;
    };
    struct Part {
        std::string name;
        std::string touchArea; ///< empty when the part ignores touches
        Mesh mesh;             ///< at rest
        std::vector<BlendShape> shapes;
        std::vector<Response> opacity; ///< multiplied together

        float OpacityAt(std::span<const float> values) const;
        /// Appends the posed vertices and their triangles.
        void AddTo(Mesh& target, std::span<const float> values, float alpha) const;
    };

    std::shared_ptr<Texture> texture;
    std::vector<PuppetParameter> parameters;
    std::vector<Part> parts; ///< back to front

    std::optional<size_t> FindParameter(std::string_view name) const;
};

} // namespace engine
