#pragma once
#include "client/Namespace.h"
#include "engine/ui/Graphic.h"

namespace Zav {

/// A plain area that covers its rectangle from the left, with a slanted edge.
class Shutter final : public Graphic {
  public:
    static constexpr float Slant = 15; ///< degrees counterclockwise

    /// 0 is open, 1 is closed.
    void SetFactor(float value) { Set(_factor, value); }

  protected:
    void Fill(Mesh& mesh) const override;

  private:
    float _factor = 1;
};

} // namespace Zav
