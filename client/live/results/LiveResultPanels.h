#pragma once
#include "client/Namespace.h"
#include "engine/animation/Animation.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "shared/live/LiveCalculator.h"

namespace Shared {
struct EventRavePlayResult;
}

// Small views that several result screens share.
namespace Zav {

class LiveModel;
struct LiveResultData;

/// Base of the panels that appear with an animation.
class LiveResultAnimationPanelBase : public Component {
  public:
    /// Makes the panel transparent until it is shown.
    virtual void Initialize();
    /// Always ends with the panel in its final state, also when cancelled.
    Task<> ShowAsync(bool isPlayAnimation = true, CancellationToken token = {});

    FIELDS(_canvasGroups, own(_animation))

  private:
    std::vector<Ptr<CanvasGroup>> _canvasGroups;
    Ptr<Animation> _animation;
};

/// Whether just-perfect judgements are listed. Otherwise they count as perfect.
bool ListsJustPerfect(const LiveModel& model);
EvaluationCounts GetListedCounts(EvaluationCounts counts, bool listsJustPerfect);

/// Makes signs such as "x2" grow for a moment.
void Pulse(std::vector<Ptr<Transform>> signs, float duration, CancellationToken token);

/// The number of lives played in a series. Hidden outside a series and for its first live.
class LiveResultAutoLoopVoltageBoostView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "live/results/LoopCount";

    void Initialize();
    void SetActive(bool isActive) { gameObject().SetActive(isActive); }

    FIELDS(_loopCount)

  private:
    Ptr<Label> _loopCount;
};

/// The reward multiplier from event items. Hidden when there is none.
class LiveResultRewardEventBoostView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "live/results/EventBoost";

    void SetData(const LiveResultData& data);

    FIELDS(_multiplier, _text, _icon)

  private:
    Ptr<Label> _multiplier, _text;
    Ptr<Image> _icon;
};

/// The reward multiplier from voltage. Hidden when there is none.
class LiveResultRewardVoltageBoostView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "live/results/VoltageBoost";

    void SetData(const LiveResultData& data);
    /// Shows the multiplier of a rave battle, including the flyer bonus.
    void SetData(const EventRavePlayResult& result);
    void SetActive(bool isActive) { gameObject().SetActive(isActive); }

    FIELDS(_count, _multiplier, _raveBoostCount)

  private:
    Ptr<Label> _count, _multiplier, _raveBoostCount;
};

} // namespace Zav
