#pragma once
#include "client/ui/controls/LoopText.h"
#include "client/ui/grades/GradeSelectListCellModel.h"
#include "engine/ui/Image.h"
#include "engine/ui/controls/Button.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

class MedleyJacketsView;
class RewardIcon;

/// The panel of the selected grade.
class GradeSelectInfoView : public Component {
  public:
    /// Also shows the season. Completes when its banner is there. Null for no grade.
    Task<> Initialize(GradeRow model);
    /// The text of the challenge button follows its state.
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
