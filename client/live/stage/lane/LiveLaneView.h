#pragma once
#include "client/data/options/Option.h"
#include "client/live/play/LerpVector3.h"
#include "engine/draw/WorldRenderer.h"

namespace Zav {

/// The lanes, as the player wants them.
class LiveLaneView : public Component {
  public:
    /// Applies what has changed since the last call.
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
    Ptr<Transform> _main;      ///< what grows with the width of the lanes
    Ptr<Transform> _leftDisc, _rightDisc;
    // Marks of the tutorial, and what they lie on
    Ptr<Transform> _tutorialJudgeLineImage, _judgeLine;
    Ptr<Transform> _tutorialSliderImage, _slider;

    // What is shown
    float _alpha = -1, _lineAlpha = -1, _viewRate = -1, _scale = -1, _position = -1;
    OffsetPowEase _viewRateEase{2.5f, 0.1f};
};

} // namespace Zav
