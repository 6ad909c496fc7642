#pragma once
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"

namespace engine {

// What components beside a graphic may implement to change how it is drawn. They are asked whenever the graphic is made
// anew; `Graphic::MarkChanged` asks for that.

/// Changes the triangles, of which there is at least one: a gradient, an outline, a shadow. Those of a text are a
/// rectangle for each character.
class MeshEffect {
  public:
    virtual ~MeshEffect() = default;
    virtual void ChangeMesh(Mesh& mesh) = 0;
};

/// Draws the graphic with another material.
class MaterialEffect {
  public:
    virtual ~MaterialEffect() = default;
    /// `material` is the one that the graphic has, or none. Others may share it: change a copy.
    virtual std::shared_ptr<Material> ChangeMaterial(const std::shared_ptr<Material>& material) = 0;
};

} // namespace engine
