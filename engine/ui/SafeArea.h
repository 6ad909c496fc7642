#pragma once
#include "engine/core/RectTransform.h"

namespace engine {

/// Fills the screen's safe area. Its parent must fill the screen.
class SafeArea final : public Component {
  public:
    void OnEnable() override { Fit(); }
    void Update() override { Fit(); }

  private:
    void Fit();
};

} // namespace engine
