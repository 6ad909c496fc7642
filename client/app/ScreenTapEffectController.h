#pragma once
#include "client/app/RingBuffer.h"
#include "engine/app/ScopedState.h"

namespace Zav {

/// The spark effect under the player's fingers.
class ScreenTapEffectController : public Component {
  public:
    static constexpr int MaxEffects = 5;

    /// Set during a live, and while a screenshot is taken.
    static inline PerApplication<bool> Disabled;

    void Awake() override { _buffer.emplace(_tapEffect, MaxEffects, _canvas); }
    void Update() override;

    FIELDS(_canvas, _tapEffect)

  private:
    Ptr<RectTransform> _canvas;
    Ptr<RectTransform> _tapEffect; ///< plays whenever it is activated
    std::optional<RingBuffer<RectTransform>> _buffer;
};

} // namespace Zav
