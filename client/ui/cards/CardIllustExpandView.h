#pragma once
#include "client/app/extensions/NumberExtensions.h"
#include "engine/core/Stream.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/AspectRatioFitter.h"
#include "engine/ui/scroll/ScrollView.h"
#include "shared/player/Card.h"

namespace Zav {

/// Enlarges an illustration in two steps, and makes it small again with the third.
class CardIllustExpandView : public Component {
  public:
    static constexpr std::string_view MadeFrom = "ui/cards/CardIllustExpand";
    static constexpr float AnimationDuration = 0.5f; ///< seconds

    NESTED_ENUM(State, Small,
                Fit,    ///< as large as the screen allows
                Expand) ///< larger than the screen, to be scrolled

    /// The picture on the screen from which the enlargement starts.
    void SetSmallImage(RawImage& image) { _images.at(0) = image; }
    /// Takes the first step. With a card, the largest picture shows the head of its character. Does nothing before the
    /// small picture has arrived.
    void Expand(const Card* card);
    /// The present state at once, then each new one when its step is over.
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
    Ptr<RawImage> _animateIllust; ///< moves between the images
    Ptr<Button> _expandButton, _shrinkButton;
    Ptr<ScrollView> expandIllustScrollRect;

    ReactiveProperty<State> _state{State::Small};
};

} // namespace Zav
