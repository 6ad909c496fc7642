/*
 * Presents one card's level, parameters and skill, and offers the buttons that increase them. Data
 * goes in through `SetData`, and the button states are set by separate calls, so the owner has to
 * make both when the card changes. Clicks go out as events, and the owner decides what they do.
 */
#pragma once
#include "client/data/player/ExpGaugeModel.h"
#include "client/ui/cards/CardSkillView.h"
#include "engine/ui/Image.h"
#include "engine/ui/controls/Button.h"

namespace Zav {

class Gauge;

/// The first tab of the card's details: level, parameters and skill, with buttons to increase them.
class CardDetailView : public Component {
  public:
    // `parameters` supplies the total in every case, but the single values only while the card has
    // no positive up rate.
    void SetData(const ExpGaugeModel& exp, const std::array<int, 3>& parameters, std::shared_ptr<Card> card);
    // The flags act on different buttons: `isMax` turns off the upgrade and `isLimitBreak` turns
    // on the limit break, so neither excludes the other.
    void SetUpgradeOrLimitBreak(bool isLimitBreak, bool isMax);
    void ChangeSkillExpButton(bool canSkillLevelUp) { _skillExpButton->SetInteractable(canSkillLevelUp); }
    void ChangeSkillInitialButton(bool overWrittenSkill) { _skillInitialButton->SetInteractable(overWrittenSkill); }
    /// Turns the small figure around and shows it in another pose.
    Task<> ChangeSDPoseAsync(Card::SDPose pose);

    const Event<>& OnUpgradeButtonClick() const { return _upgradeButton->OnClick(); }
    const Event<>& OnLimitBreakButtonClick() const { return _limitBreakButton->OnClick(); }
    const Event<>& OnSkillExpClick() const { return _skillExpButton->OnClick(); }
    const Event<>& OnSkillInitialClick() const { return _skillInitialButton->OnClick(); }
    // The view does not handle this click itself. The owner has to connect it to
    // `ChangeSDPoseAsync`.
    const Event<>& OnClickChangeSDCharaPoseButton() const { return _changeSDCharaPoseButton->OnClick(); }

    FIELDS(_currentLevel, _maxLevel, _expGauge, _expToNextLevel, _expMaxMark, _upgradeButton, _limitBreakButton,
           _sdCharacter, _changeSDCharaPoseButton, _totalParam, _totalParamPercent, many(3, _params),
           many(3, _paramPercents), _skillView, _skillLevel, _skillExpButton, _skillInitialButton)

  private:
    Ptr<Label> _currentLevel, _maxLevel;
    Ptr<Gauge> _expGauge;
    Ptr<Label> _expToNextLevel; ///< shown with its parent
    Ptr<GameObject> _expMaxMark;
    Ptr<Button> _upgradeButton, _limitBreakButton;
    Ptr<Image> _sdCharacter;
    Ptr<Button> _changeSDCharaPoseButton;
    Ptr<Label> _totalParam, _totalParamPercent;
    // Parallel lists: the same index stands for the same parameter in both.
    std::vector<Ptr<Label>> _params, _paramPercents;
    Ptr<CardSkillView> _skillView;
    Ptr<Label> _skillLevel;
    Ptr<Button> _skillExpButton, _skillInitialButton;

    // Empty until `SetData` runs. `ChangeSDPoseAsync` uses it without a test, so it must not be
    // called earlier.
    std::shared_ptr<Card> _card;
};

} // namespace Zav
