#pragma once
#include "engine/model/Figure.h"
#include "engine/ui/Graphic.h"

namespace engine {

/// Shows a skeletal figure on a canvas, at the pivot of its rectangle. The rectangle's size is ignored.
class FigureGraphic final : public Graphic, public Figure {
  public:
    void LateUpdate() override;

    MORE_FIELDS(Graphic, _firstSkin, _speed, _mixSeconds)

  protected:
    /// Leaves out the colour's alpha, which applies to the figure as a whole.
    void Fill(Mesh& mesh) const override { Figure::Fill(mesh, Color().WithAlpha(1)); }
    std::shared_ptr<Texture> MainTexture() const override;
    /// A fading figure is composited as a whole, so that its body does not show through its arms.
    void Paint(const Matrix& toTarget, float alpha) override;

  private:
    void TakeMaterial(std::shared_ptr<engine::Material> material) override { SetMaterial(std::move(material)); }
    /// The target pixels it covers, rounded up in steps so that textures of this size can be reused.
    Rect CoveredPixels(const Matrix& toTarget);
};

} // namespace engine
