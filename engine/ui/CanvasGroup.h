#pragma once
#include "engine/core/Component.h"
#include "engine/core/Math.h"

namespace engine {

/// Fades a whole tree of graphics, and controls whether it receives touches.
class CanvasGroup final : public Component {
  public:
    float Alpha() const { return _alpha; }
    void SetAlpha(float value) { _alpha = Clamp01(value); }

    /// Whether the controls below it react. If not, they look disabled.
    void SetInteractable(bool value);

    /// When false, touches pass through to what is behind.
    bool BlocksHits() const { return _blocksHits; }
    void SetBlocksHits(bool value) { _blocksHits = value; }

    /// Groups above it have no effect on it.
    void SetIgnoresParents(bool value) { _ignoresParents = value; }
    bool IgnoresParents() const { return _ignoresParents; }

    /// The combined effect of all groups on an object and its ancestors.
    struct Effect {
        float alpha = 1;
        bool isInteractable = true, blocksHits = true;
    };
    static Effect On(const GameObject& object);

    FIELDS(_alpha, _interactable, _blocksHits, _ignoresParents)

  private:
    float _alpha = 1;
    bool _interactable = true, _blocksHits = true, _ignoresParents = false;
};

} // namespace engine
