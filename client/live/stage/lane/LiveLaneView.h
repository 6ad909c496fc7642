#pragma once
#include "client/data/options/Option.h"
#include "client/live/play/LerpVector3.h"
#include "engine/draw/WorldRenderer.h"

namespace Zav {

/// The lanes, adjusted to the player's options.
class LiveLaneView : public Component {
  public:
    /// Applies the options that have changed since the last call.
    void UpdateView(const Option& option = Option::Current(), bool isSimpleMode = false);

    FIELDS(_lane, optional(_simpleLane), optional(_lines), optional(_laneCover), _main, optional(_leftDisc),
           optional(_rightDisc), optional(_tutorialJudgeLineImage), optional(_judgeLine),
           optional(_tutorialSliderImage), optional(_slider))

  private:
    void SetWidth(float scale);
    void SetHeight(float position);

    Ptr<SpriteRenderer> _lane;
    std::shared_ptr<Sprite> _simpleLane;
    std::vector<Ptr<SpriteRenderer>> _lines;
    Ptr<Transform> _laneCover; ///< hides the far end
    Ptr<Transform> _main;      ///< scaled with the lane width
    Ptr<Transform> _leftDisc, _rightDisc;
    // The tutorial's markers, and the objects that they mark:
    Ptr<Transform> _tutorialJudgeLineImage, _judgeLine;
    Ptr<Transform> _tutorialSliderImage, _slider;

    // The applied options:
    float _alpha = -1, _lineAlpha = -1, _viewRate = -1, _scale = -1, _position = -1;
    OffsetPowEase _viewRateEase{2.5f, 0.1f};
};

} // namespace Zav
