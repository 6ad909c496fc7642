#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

/// A border of the gauge, with the chance of chance time from there on. It lights up when it is reached.
class EventSlotNumberFrame : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/events/slot/NumberFrame";

    void SetChance(int percent);
    /// Fades to the new look, if it has changed.
    void Display(bool isLight, bool isInBonus);

    FIELDS(_lightImage, _numberText, _darkerMask, _darkTextColor, _lightTextColor)

  private:
    static constexpr float FadeTime = 0.2f, DarkAlpha = 75 / 255.f;

    Ptr<Image> _lightImage;
    Ptr<Label> _numberText;
    Ptr<Image> _darkerMask;
    Color _darkTextColor, _lightTextColor;
    bool _recordedLight = false, _recordedInBonus = false;
};

/// The more often the player spins at a bet, the more likely chance time begins. At 100 % the next spin starts it.
class EventSlotVanticBonusGaugeView : public Component {
  public:
    /// `afterPlay`: a spin has changed the count, so the change is shown. Completes when the player has seen it.
    Task<> Render(int currentPlaySlotCount, bool afterPlay, bool isInBonus);

    FIELDS(_valueImage, _gaugeFrameImage, _titleImage, _chanceRateFrames, _hundredFrame, _hundredFrameDarker,
           _normalGaugeSprite, _fullGaugeSprite, _imageFillAnimationTime, _darkBonusColor, _gaugeAnimation,
           _hundredPersentNote)

  private:
    static constexpr float NoteAnimationDuration = 0.2f;

    void ShowFrames(int count, bool isFull, bool isInBonus);

    Ptr<Image> _valueImage, _gaugeFrameImage, _titleImage;
    std::vector<Ptr<EventSlotNumberFrame>> _chanceRateFrames; ///< by row
    Ptr<GameObject> _hundredFrame, _hundredFrameDarker;
    std::shared_ptr<Sprite> _normalGaugeSprite, _fullGaugeSprite;
    float _imageFillAnimationTime = 0.5f; ///< seconds
    Color _darkBonusColor;
    Ptr<Animation> _gaugeAnimation;
    Ptr<Image> _hundredPersentNote;

    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

} // namespace Zav
