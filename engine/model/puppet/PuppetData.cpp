/*
 * Evaluates a puppet's parts for a set of parameter values. `OpacityAt` tells how visible a part
 * is, and `AddTo` appends its deformed copy to a mesh that may already hold other parts, leaving
 * the shared data untouched.
 */
#include "engine/model/puppet/PuppetData.h"

namespace engine {

float PuppetData::Part::OpacityAt(std::span<const float> values) const {
    float result = 1;
    // Clamped one by one, so factors of 1.2 and 0.5 give 0.5, not 0.6. Without factors the part is
    // opaque.
    for (const Response& factor : opacity)
        result *= Clamp01(factor.At(values));
    return result;
}

void PuppetData::Part::AddTo(Mesh& target, std::span<const float> values, float alpha) const {
    const size_t firstVertex = target.vertices.size(), firstIndex = target.triangles.size();
    target.vertices.insert(target.vertices.end(), mesh.vertices.begin(), mesh.vertices.end());
    target.triangles.insert(target.triangles.end(), mesh.triangles.begin(), mesh.triangles.end());
    // The part's indices count from its own first vertex: after 4 earlier vertices, index 2
    // becomes 6.
    for (uint32_t& index : std::span(target.triangles).subspan(firstIndex))
        index += uint32_t(firstVertex);

    const std::span vertices = std::span(target.vertices).subspan(firstVertex);
    // Relies on one offset for each vertex of the part, in the same order.
    for (const BlendShape& shape : shapes)
        if (const float weight = shape.weight.At(values); weight != 0)
            for (size_t i = 0; i < vertices.size(); ++i) {
                vertices[i].position.x += shape.offsets[i].x * weight;
                vertices[i].position.y += shape.offsets[i].y * weight;
            }
    if (alpha < 1) {
        const Color32 color = Color32::From(Color::White.WithAlpha(alpha));
        for (Vertex& vertex : vertices)
            vertex.color = color;
    }
}

std::optional<size_t> PuppetData::FindParameter(std::string_view name) const {
    const auto found = std::ranges::find(parameters, name, &PuppetParameter::name);
    return found == parameters.end() ? std::nullopt : std::optional(size_t(found - parameters.begin()));
}

} // namespace engine
