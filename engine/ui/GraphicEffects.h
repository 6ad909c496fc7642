#pragma once
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"

namespace engine {

// Interfaces for components that change how the graphic on their object is drawn. They run whenever the graphic is
// rebuilt; request that with `Graphic::MarkChanged`.

/// Modifies a non-empty mesh, for a gradient, outline or shadow. A text's mesh has one quad per character.
class MeshEffect {
  public:
    virtual ~MeshEffect() = default;
    virtual void ChangeMesh(Mesh& mesh) = 0;
};

/// Draws the graphic with another material.
class MaterialEffect {
  public:
    virtual ~MaterialEffect() = default;
    /// `material` is the graphic's, or null. It may be shared, so modify a copy.
    virtual std::shared_ptr<Material> ChangeMaterial(const std::shared_ptr<Material>& material) = 0;
};

} // namespace engine
