#pragma once
#include "client/Namespace.h"
#include "engine/ui/Graphic.h"

namespace Zav {

/// A plain area that is drawn across its rectangle from the left, with a slanted edge.
class Shutter final : public Graphic {
  public:
    static constexpr float Slant = 15; ///< degrees counterclockwise

    /// From 0 for open to 1 for shut.
    void SetFactor(float value) { Set(_factor, value); }

  protected:
    void Fill(Mesh& mesh) const override;

  private:
    float _factor = 1;
};

} // namespace Zav
