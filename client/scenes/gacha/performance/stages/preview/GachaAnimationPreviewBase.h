#pragma once
#include "client/scenes/gacha/performance/GachaAnimationInterfaces.h"
#include "framework/scene/IModule.h"

namespace Zav {

class GachaAnimationModel;
class GachaAnimationNextMemberAnimation;
class GachaAnimationPostEffectApplier;

/// Base of the previews for development: plays the animations of one card repeatedly, without a draw.
class GachaAnimationPreviewBase : public Zarodor::Scene::ModuleBase {
  public:
    /// Downloads and loads the card.
    Task<> InitializeAsync() override;
    /// Plays until the screen closes.
    Task<> FinishOpenAsync() override;

    void SetCard(int cardId) { _cardId = cardId; }

    FIELDS(_effectApplier, _playNextMember, _rankUpCount, _nextMember, _repeatInterval, _cardId)

  protected:
    virtual Task<> PlayRoundAsync() = 0;

    /// Plays the silhouette, whose rarity rises `RankUpCount` times.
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
