#pragma once
#include "engine/core/RectTransform.h"

namespace engine {

/// Fills the part of its parent that no notch covers. The parent fills the screen.
class SafeArea final : public Component {
  public:
    void OnEnable() override { Fit(); }
    void Update() override { Fit(); }

  private:
    void Fit();
};

} // namespace engine
