#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/scenes/gacha/performance/GachaAnimationInterfaces.h"
#include "engine/core/Disposable.h"

namespace Zav {

class CardGetAnimator;
class GachaAnimationAnniversarySilhouette;
class GachaAnimationModel;
class GachaAnimationNavigationClockAnimation;
class GachaAnimationPostEffectApplier;
class GachaAnimationUnitFlavorAnimation;
class GachaAnimationWhoAreYouAnimation;
struct GachaDrawData;

/// What the performance of a draw and the replay of a card have in common: the stages that introduce a card, and its
/// reveal.
class GachaAnimationScreen : public FadeModuleBase, public Zarodor::Scene::IgnoreBackScene {
  public:
    /// The intro of a ★4 card: the logo of the unit that its character belongs to now.
    Task<> PlayFlavorAnimation(std::shared_ptr<GachaAnimationModel> model, CancellationToken token = {});
    /// The first intro of a navigation card: the logo of the character's own unit, distorted.
    Task<> PlayUnitLogoAsNavigation(std::shared_ptr<GachaAnimationModel> model, CancellationToken token = {});
    /// The reveal. The model must be loaded.
    Task<> PlayCardAnimation(std::shared_ptr<GachaAnimationModel> model, CancellationToken token = {});
    /// Plays a piece while its effect distorts the whole picture.
    template <class T> Task<> PlayWithPostEffect(Ptr<T> anim, CancellationToken token = {}) {
        return PlayDistortedAsync(anim, anim->PostEffect(), std::move(token));
    }

    MORE_FIELDS(FadeModuleBase, _whoAreYouAnimation, _anniversarySilhouette, _navigationClockAnimation,
                _flavorAnimations, _cardAnimator, _effectApplier)

  protected:
    using Models = std::vector<std::shared_ptr<GachaAnimationModel>>;

    /// The drawn cards in their order, without their files.
    static Models CreateModels(const GachaDrawData& draw);
    /// Downloads what the cards and the draw's effect need, behind the download screen, and loads the cards.
    Task<> LoadAsync(Models models, int effectId);

    /// The logo that introduces a card.
    Ptr<GachaAnimationUnitFlavorAnimation> FlavorAnimation(const GachaAnimationModel& model) const;
    /// Distorts the picture until it is disposed.
    [[nodiscard]] Disposable ApplyEffect(Ptr<GachaAnimationPostEffect> effect);

    Ptr<GachaAnimationWhoAreYouAnimation> _whoAreYouAnimation;
    Ptr<GachaAnimationAnniversarySilhouette> _anniversarySilhouette;
    Ptr<GachaAnimationNavigationClockAnimation> _navigationClockAnimation;
    std::vector<Ptr<GachaAnimationUnitFlavorAnimation>> _flavorAnimations; ///< by the index of the unit's pictures
    Ptr<CardGetAnimator> _cardAnimator;
    Ptr<GachaAnimationPostEffectApplier> _effectApplier;

  private:
    Task<> PlayDistortedAsync(Ptr<IGachaCommonAnimation> anim, Ptr<GachaAnimationPostEffect> effect,
                              CancellationToken token);
};

} // namespace Zav
