/*
 * Refreshes the texts for the moves that are left, at most once per interval of real time.
 * `SetStatusData` stores the trial and resets `_nextUpdate`, so the next `Update` passes the time
 * check at once. During a free trial its own text replaces the point count and the recovery time.
 */
#include "client/scenes/sugoroku/hand/SugorokuMapActionStatusView.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/GameText.h"
#include "client/data/player/Player.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/player/StaminaManager.h"

COMPONENT(Zav::SugorokuMapActionStatusView)

namespace Zav {

using Text = DefinedGameTextType;

void SugorokuMapActionStatusView::Update() {
    if (Time::RealNow() < _nextUpdate)
        return;
    // The divisor is a double: 300 / 1000.0 gives 0.3 seconds, where whole numbers would give 0.
    _nextUpdate = Time::RealNow() + UpdateIntervalMilliseconds / 1000.0;
    _freeTrialText->gameObject().SetActive(_freeTrialInfo.IsFreeTrial);
    _movableCountText->gameObject().SetActive(!_freeTrialInfo.IsFreeTrial);
    _actionRecoveryTimeText->gameObject().SetActive(!_freeTrialInfo.IsFreeTrial);
    // Shows what remains: with a limit of 3 laps and 1 made, it says 2.
    _freeTrialText->SetText(Format(Text::SugorokuFreeTrial,
                                   GetValue(CommonValueType::SugorokuFreeTrialLapCount) - _freeTrialInfo.LapCount,
                                   GetValue(CommonValueType::SugorokuFreeTrialMoveCount) - _freeTrialInfo.MoveCount));
    // Made anew with the present time, so that the points can follow the clock between changes of
    // the record.
    const StaminaManager stamina(*Player::Data(), DateTimeHelper::Now());
    const int points = stamina.GetCurrentValue(StaminaCategory::SugorokuPoint);
    _movableCountText->SetText(Format(Text::SugorokuMoveCountText,
                                      points == 0 ? "<color=#ff3232>0</color>" : std::to_string(points),
                                      StaminaManager::MaxCount(StaminaCategory::SugorokuPoint)));
    _actionRecoveryTimeText->SetText(
        Format(Text::SugorokuSutaminaRecoveryTimeText,
               Format("{0:hh\\:mm\\:ss}", stamina.GetMaxRecoveryTime(StaminaCategory::SugorokuPoint))));
}

} // namespace Zav
