/*
 * Fills the start button for the different kinds of live. The setters pass a cost and a reward to
 * ShowCost and then switch the notices that fit their mode, leaving the others as they are.
 */
#include "client/live/prelive/LiveStartButtonView.h"

#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/player/PlayerStamina.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::LiveStartButtonView)

namespace Zav {
namespace {

/// The highest score rank whose rewards a repeated live earns without voltage.
constexpr const char* AutoRewardRankText = " D";

std::string Times(int multiplier) { return Format(DefinedGameTextType::XTimes, multiplier); }

} // namespace

void LiveStartButtonView::SetNormal(int useCount, int requestUseCount, bool isShortage, bool isAutoRecoveryEnabled) {
    ShowCost(false, std::to_string(useCount), isShortage, Times(useCount));
    _startOnlyImage->SetActive(GetVoltage() == 0 && !isAutoRecoveryEnabled);
    _rehearsalImage->SetActive(requestUseCount == 0);
}

void LiveStartButtonView::SetAutoLoop(int useCount, int requestUseCount, bool isShortage) {
    // The cost is for the whole series but the multiplier is for one live: 3 per live and 30 in
    // total show 30 and a reward for 3. Without voltage the reward names a rank instead.
    ShowCost(true, std::to_string(requestUseCount), isShortage,
             requestUseCount == 0 ? AutoRewardRankText : Times(useCount));
    _startOnlyImage->SetActive(false);
    _rehearsalImage->SetActive(!isShortage && requestUseCount == 0);
    SetAutoLoopStartImage(AutoLoopLiveStatus::Instance().IsEnabled);
}

void LiveStartButtonView::SetBattle(int useCount, bool isShortage) {
    // The voltage comes on top of a base of one, so 2 shows "+2" and a multiplier of 3.
    ShowCost(false, Format("+{0}", useCount), isShortage, Times(useCount + 1));
}

void LiveStartButtonView::SetRequireVoltage(int useCount, int requestUseCount, bool isShortage) {
    // Passing false shows the start-only image whenever the player has no voltage.
    SetNormal(useCount, requestUseCount, isShortage, false);
    SetVoltageRequired(requestUseCount == 0);
}

void LiveStartButtonView::ShowCost(bool isAutoLoop, const std::string& count, bool isShortage,
                                   const std::string& reward) {
    _icon->SetActive(!isAutoLoop);
    _autoLoopIcon->SetActive(isAutoLoop);
    // Both labels get the count, and exactly one is visible, depending on the shortage.
    _voltageCountText->SetText(count);
    _voltageCountText->gameObject().SetActive(!isShortage);
    _voltageShotageCountText->SetText(count);
    _voltageShotageCountText->gameObject().SetActive(isShortage);
    _voltageMultiplierText->SetText(Format(DefinedGameTextType::RewardsX, reward));
}

} // namespace Zav
