#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "client/scenes/gacha/performance/GachaAnimationInterfaces.h"
#include "engine/core/Disposable.h"

#include <map>

namespace Zav {

class CardGetAnimator;
class GachaAnimationAnniversarySilhouette;
class GachaAnimationModel;
class GachaAnimationNavigationClockAnimation;
class GachaAnimationPostEffectApplier;
class GachaAnimationUnitFlavorAnimation;
class GachaAnimationWhoAreYouAnimation;
struct GachaDrawData;

/// Base of the animation for a draw and the replay for a single card: contains the intros of a card and its reveal.
class GachaAnimationScreen : public FadeModuleBase, public Zarodor::Scene::IgnoreBackScene {
  public:
    /// The intro of a ★4 card: the logo of its character's current unit.
    Task<> PlayFlavorAnimation(std::shared_ptr<GachaAnimationModel> model, CancellationToken token = {});
    /// The first intro of a navigation card: the distorted logo of the character's own unit.
    Task<> PlayUnitLogoAsNavigation(std::shared_ptr<GachaAnimationModel> model, CancellationToken token = {});
    /// Plays the reveal. The model must be loaded.
    Task<> PlayCardAnimation(std::shared_ptr<GachaAnimationModel> model, CancellationToken token = {});
    /// Plays a part while its post effect is applied to the whole frame.
    template <class T> Task<> PlayWithPostEffect(Ptr<T> anim, CancellationToken token = {}) {
        return PlayDistortedAsync(anim, anim->PostEffect(), std::move(token));
    }

    MORE_FIELDS(FadeModuleBase, _whoAreYouAnimation, _anniversarySilhouette, _navigationClockAnimation,
                _flavorAnimations, _cardAnimator, _effectApplier)

  protected:
    using Models = std::vector<std::shared_ptr<GachaAnimationModel>>;

    /// Creates the models of the drawn cards, in order. Their files are not loaded yet.
    static Models CreateModels(const GachaDrawData& draw);
    /// Downloads the files for the cards and the draw's effect, showing the download screen, and starts to load the
    /// cards.
    Task<> LoadAsync(Models models, int effectId);
    /// Waits until a card is loaded. Await it before the card is shown.
    Task<> AwaitCardAsync(std::shared_ptr<GachaAnimationModel> model);

    /// The logo animation that introduces a card.
    Ptr<GachaAnimationUnitFlavorAnimation> FlavorAnimation(const GachaAnimationModel& model) const;
    /// Applies the effect to the frame until the result is disposed.
    [[nodiscard]] Disposable ApplyEffect(Ptr<GachaAnimationPostEffect> effect);

    Ptr<GachaAnimationWhoAreYouAnimation> _whoAreYouAnimation;
    Ptr<GachaAnimationAnniversarySilhouette> _anniversarySilhouette;
    Ptr<GachaAnimationNavigationClockAnimation> _navigationClockAnimation;
    std::vector<Ptr<GachaAnimationUnitFlavorAnimation>> _flavorAnimations; ///< by the image index of the unit
    Ptr<CardGetAnimator> _cardAnimator;
    Ptr<GachaAnimationPostEffectApplier> _effectApplier;

  private:
    Task<> PlayDistortedAsync(Ptr<IGachaCommonAnimation> anim, Ptr<GachaAnimationPostEffect> effect,
                              CancellationToken token);

    std::map<std::shared_ptr<GachaAnimationModel>, Task<>> _loadings; ///< of cards that were not shown yet
};

} // namespace Zav
