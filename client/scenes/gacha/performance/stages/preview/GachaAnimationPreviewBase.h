#pragma once
#include "client/scenes/gacha/performance/GachaAnimationInterfaces.h"
#include "framework/scene/IModule.h"

namespace Zav {

class GachaAnimationModel;
class GachaAnimationNextMemberAnimation;
class GachaAnimationPostEffectApplier;

/// Plays the stages of one card again and again, without a draw. For development.
class GachaAnimationPreviewBase : public Zarodor::Scene::ModuleBase {
  public:
    /// Downloads and loads the card.
    Task<> InitializeAsync() override;
    /// Plays until the screen goes.
    Task<> FinishOpenAsync() override;

    void SetCard(int cardId) { _cardId = cardId; }

    FIELDS(_effectApplier, _playNextMember, _rankUpCount, _nextMember, _repeatInterval, _cardId)

  protected:
    virtual Task<> PlayRoundAsync() = 0;

    /// The silhouette, which rises until the model's count is used up.
    Task<> PlayNextMemberAsync(int firstRarityId);
    Task<> PlayDistortedAsync(Ptr<IGachaCommonAnimation> stage, Ptr<GachaAnimationPostEffect> effect);

    Ptr<GachaAnimationPostEffectApplier> _effectApplier;
    bool _playNextMember = true;
    int _rankUpCount = 0;
    Ptr<GachaAnimationNextMemberAnimation> _nextMember;
    float _repeatInterval = 1; ///< seconds
    int _cardId = 0;
    std::shared_ptr<GachaAnimationModel> _model;

  private:
    Task<> DistortAsync(Ptr<GachaAnimationPostEffect> effect, std::function<Task<>()> play);
};

} // namespace Zav
