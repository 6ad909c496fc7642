#pragma once
#include "client/scenes/gacha/performance/GachaAnimationCommon.h"
#include "client/scenes/gacha/performance/reveal/GachaAnimationNameView.h"
#include "engine/ui/RawImage.h"

namespace Zav {

class GachaAnimationModel;

/// The reveal of a card: its illustration fills the screen, then name, stars and labels appear.
class GachaAnimationCardAnimation : public Component, public IGachaCommonAnimation {
  public:
    static constexpr float WaitSecond = 3, FadeOutSecond = 0.5f;
    static constexpr float MinFontSize = 60, MaxFontSize = 110;

    void SetData(std::shared_ptr<GachaAnimationModel> model);
    /// Completes when the player has tapped and the illustration has faded to black. A cancelled token ends the waits.
    Task<> PlayAsync(CancellationToken token = {}) override;

    // Called by the timeline:

    void ShowNewIcon();
    void PlaySEName();

    FIELDS(own(_rectTrans), own(_tapDetector), own(_playableDirector), _nameView, _charaImages, _texts, _foreground,
           _tapToNext)

  private:
    void PlayRevealSound() const;
    float NameSize() const;

    Ptr<RectTransform> _rectTrans;
    Ptr<GachaAnimationTapDetector> _tapDetector;
    Ptr<TimelineDirector> _playableDirector;
    Ptr<GachaAnimationNameView> _nameView;
    std::vector<Ptr<RawImage>> _charaImages;
    std::vector<Ptr<Label>> _texts; ///< show the character's English name
    Ptr<Image> _foreground;         ///< fades to black at the end
    Ptr<GameObject> _tapToNext;
    std::shared_ptr<GachaAnimationModel> _model;
};

/// Reveals cards with the animation for their rarity.
class CardGetAnimator : public Component {
  public:
    /// The model must be loaded.
    Task<> PlayAsync(std::shared_ptr<GachaAnimationModel> model, CancellationToken token = {});

    FIELDS(_cardAnimations)

  private:
    std::vector<Ptr<GachaAnimationCardAnimation>> _cardAnimations; ///< by rarity id
};

} // namespace Zav
