#pragma once
#include "client/Namespace.h"
#include "engine/ui/GraphicEffects.h"
#include "engine/ui/Image.h"

namespace Zav {

/// An image with shifted colours.
class ShiftHSBImage : public Image, public MeshEffect {
  public:
    /// The hue shift in degrees (backwards); saturation and brightness in percent.
    Vector3 Hsb() const { return _hsb; }
    void SetHsb(Vector3 value) { Set(_hsb, value); }

    void Awake() override;

    MORE_FIELDS(Image, _hsb)

  protected:
    void ChangeMesh(Mesh& mesh) override;

  private:
    Vector3 _hsb{0, 100, 100};
};

} // namespace Zav
