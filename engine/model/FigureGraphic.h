#pragma once
#include "engine/model/Figure.h"
#include "engine/ui/Graphic.h"

namespace engine {

/// Shows a skeletal figure on a canvas. It stands at the pivot of its rectangle, whose size does not matter to it.
class FigureGraphic final : public Graphic, public Figure {
  public:
    void LateUpdate() override;

    MORE_FIELDS(Graphic, _firstSkin, _speed, _mixSeconds)

  protected:
    /// Without the alpha of its colour, which belongs to the whole.
    void Fill(Mesh& mesh) const override { Figure::Fill(mesh, Color().WithAlpha(1)); }
    std::shared_ptr<Texture> MainTexture() const override;
    /// A figure that fades does so as a whole, so that its body is not seen through its arms.
    void Paint(const Matrix& toTarget, float alpha) override;

  private:
    void TakeMaterial(std::shared_ptr<engine::Material> material) override { SetMaterial(std::move(material)); }
    /// The pixels of the target that it covers, in steps, so that textures of this size can be used again.
    Rect CoveredPixels(const Matrix& toTarget);
};

} // namespace engine
