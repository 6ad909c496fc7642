#pragma once
#include "engine/animation/Animation.h"
#include "framework/scene/IModule.h"

namespace Zarodor::Scene {

/// A module that opens by playing the first clip of the `Animation` beside it, and closes by playing it backwards.
class SingleAnimationModuleBase : public ModuleBase {
  public:
    /// Holds the clip on its first frame.
    void Awake() override;
    Task<> OpenAsync() override;
    Task<> CloseAsync() override;

  protected:
    Ptr<Animation> animationCache;
    Animation::State animationStateCache;
};

} // namespace Zarodor::Scene
