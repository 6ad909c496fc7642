#pragma once
#include "client/app/extensions/NumberExtensions.h"
#include "engine/core/Stream.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/AspectRatioFitter.h"
#include "engine/ui/scroll/ScrollView.h"
#include "shared/player/Card.h"

namespace Zav {

/// Enlarges an illustration in two steps; the third step returns to the small size.
class CardIllustExpandView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/cards/CardIllustExpand";
    static constexpr float AnimationDuration = 0.5f; ///< seconds

    NESTED_ENUM(State, Small,
                Fit,    ///< fits the screen
                Expand) ///< larger than the screen, and scrollable

    /// The image on the screen from which the enlargement starts.
    void SetSmallImage(RawImage& image) { _images.at(0) = image; }
    /// Starts the first step. With a card, the largest image is scrolled to the character's head. Does nothing before
    /// the small image is loaded.
    void Expand(const Card* card);
    /// Publishes the current state, then each new one at the end of a step.
    const Stream<State>& OnStateChanged() const { return _state; }

    void Awake() override;

    FIELDS(_background, many(3, _backgroundColors), many(3, _images), _fitters, _animateIllust, _expandButton,
           _shrinkButton, expandIllustScrollRect)

  private:
    void Step() { ChangeState(GetNext(_state.Value())); }
    void ChangeState(State next);
    void ListenToBackKey();

    Ptr<Image> _background;
    std::vector<Color> _backgroundColors; ///< by state
    std::vector<Ptr<RawImage>> _images;   ///< by state
    std::vector<Ptr<AspectRatioFitter>> _fitters;
    Ptr<RawImage> _animateIllust; ///< an animated copy for the transitions
    Ptr<Button> _expandButton, _shrinkButton;
    Ptr<ScrollView> expandIllustScrollRect;

    ReactiveProperty<State> _state{State::Small};
};

} // namespace Zav
