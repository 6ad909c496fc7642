#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "shared/events/EventPoker.h"

namespace Zav {

/// A playing card, or the place for one. It can hold a card face down.
class TrumpCard : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/events/poker/TrumpCard";

    /// Without a card the view keeps its look and only forgets what it held. Completes when the picture is loaded; a
    /// card without a picture is shown, too.
    Task<> SetDataAsync(std::optional<EventTrump> card, bool isOpen);
    bool IsExistData() const { return _data.has_value(); }

    /// Turns the face up, or the back with `isInverse`. Does nothing without a card.
    Tween PlayOpenAnimation(float duration, bool isInverse);
    /// The highlight of a card that belongs to the hand. Cancelling jumps to its end.
    Task<> PlayHighlightAnimationAsync(CancellationToken skip);

    void ToggleHighlight(bool isActive) { _highlight->SetActive(isActive); }
    void ToggleHandFrame(bool isActive) { Fade(*_handFrame, isActive); }
    void ToggleCharacterHandFrame(bool isActive) { Fade(*_characterHandFrame, isActive); }
    /// Marks the place of the next card. Some templates have no mark.
    void ShowNextFrame(bool isHidden);

    static std::string ConvertTrumpNumberToString(int number);

    void Start() override;

    DECLARE_FIELDS

  private:
    static constexpr float TweenDuration = 0.1f;

    static void Fade(Graphic& frame, bool isActive);
    Task<> LoadPictureAsync(EventTrump card);

    Ptr<RectTransform> _confirmed, _unconfirmed; ///< face and back
    std::vector<Ptr<Label>> _numberTexts;
    std::vector<Color> _textColors; ///< by suit, like the images
    Ptr<RawImage> _characterImage;
    Ptr<Animation> _highlightAnimation;
    Ptr<GameObject> _nextFrame;
    std::vector<Ptr<Image>> _leftSuitImages, _rightSuitImages;
    Ptr<Image> _characterHandFrame, _handFrame;
    Ptr<GameObject> _highlight;
    Ptr<RawImage> _trumpCardFrontSide, _trumpCardFlipSide;

    std::optional<EventTrump> _data;
};

/// Turns cards together, and returns when all have turned. Cancelling completes them at once.
Task<> TurnAsync(std::vector<Ptr<TrumpCard>> cards, bool isInverse, CancellationToken skip = {});

} // namespace Zav
