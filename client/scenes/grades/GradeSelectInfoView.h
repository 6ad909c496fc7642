#pragma once
#include "client/ui/controls/LoopText.h"
#include "client/ui/grades/GradeSelectListCellModel.h"
#include "engine/ui/Image.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class MedleyJacketsView;
class RewardIcon;

/// Shows the details of the selected grade.
class GradeSelectInfoView : public Component {
  public:
    /// Also shows the season. Completes when the banner is loaded. `model` is null if no grade is selected.
    Task<> Initialize(GradeRow model);
    /// The text of the challenge button depends on the state of the grade.
    void SetInfo(const GradeSelectListCellModel& model);
    const Ptr<Button>& ChallengeButton() const { return _challengeButton; }

    FIELDS(_banner, _name, _level, _jackets, _rewardIcon, _rewardText, _challengeButton, _challengeText, _periodText)

  private:
    Ptr<Image> _banner;
    Ptr<LoopText> _name;
    Ptr<Label> _level, _rewardText, _challengeText, _periodText;
    Ptr<MedleyJacketsView> _jackets;
    Ptr<RewardIcon> _rewardIcon;
    Ptr<Button> _challengeButton;
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

} // namespace Zav
