/*
 * Tells the player that the points held are now enough for a challenge of the special boss, and
 * offers the way to it. ShowConfirmAsync compares the held points with those of its previous
 * check, so the popup appears when the cost is crossed and not at each visit. The choice to skip
 * it is saved once the popup has closed.
 */
#include "client/scenes/events/raid/RaidSpecialCautionPopup.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/account/PerLogin.h"
#include "client/data/saves/EventCautionSkipSaveData.h"
#include "client/scenes/events/raid/RaidSpecialBossSelectPresenter.h"
#include "client/ui/events/raid/RaidSpecialGauge.h"
#include "shared/masters/RaidSpecialBossMaster.h"
#include "shared/masters/StockMaster.h"

COMPONENT(Zav::RaidSpecialCautionPopup)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

PerLogin<int> currentStockNum; ///< when it was checked last

} // namespace

Task<> RaidSpecialCautionPopup::ShowConfirmAsync(EventMaster::Row master) {
    const DateTime now = DateTimeHelper::Now();
    const bool isOpen = RaidSpecialBossMaster::Any(
        [&](auto& special) { return special->EventId == master->Id && special->IsOpenSpecialRaid(now); });
    // These returns come before the points are remembered. Points that pass the cost while the
    // special raid is closed are therefore still announced at the first check after it opens.
    if (master->StockId < 1 || !isOpen || !master->IsOpeningTerm(now) ||
        EventCautionSkipSaveData::Load().IsSkipCaution())
        co_return;
    // With a cost of 100, going from 80 to 120 shows the popup, and the next check finds 120
    // before and stays silent. After a drop to 20 is seen by a check, reaching 100 shows it again.
    const int held = RaidSpecialGauge::GetHeldPoints(*master), before = std::exchange(*currentStockNum, held);
    if (before >= master->StockAmountPerUse || held < master->StockAmountPerUse)
        co_return;
    const auto isSkipped = std::make_shared<bool>(false); // the popup is gone when it is read
    const auto popup = co_await PopupCreator::CreateAsync<RaidSpecialCautionPopup>();
    // The last state of the toggle counts, so switching it on and off again saves nothing.
    AddSE(popup->_skipCautionToggle->OnChanged()).Subscribe([isSkipped](bool isOn) { *isSkipped = isOn; });
    co_await popup->ShowAsync(master);
    co_await popup->WaitHideAsync();
    if (*isSkipped)
        EventCautionSkipSaveData::Load().SaveSkipEventId();
}

Task<> RaidSpecialCautionPopup::ShowAsync(EventMaster::Row master) {
    SetTitle(Text::CanSpecialRaidChallenge);
    _canChallengeText->SetText(ToText(Text::CanSpecialRaidBossChallengePopup));
    co_await AddCloseButtonAsync();
    const auto challenge = co_await AddCloseButtonAsync(Text::ToSpecialRaidChallenge, true);
    challenge->Button().OnClick().Subscribe(
        [master] { OpenScreenAsync<RaidSpecialBossSelectPresenter>(master).Forget(); });
    const int held = RaidSpecialGauge::GetHeldPoints(*master);
    // An unlimited stock has no maximum to show, so its master row is not looked up.
    _currentPointText->SetText(
        master->IsUnlimitedStock()
            ? Format(Text::CurrentRaidSpecialPointWithoutDenominator, held)
            : Format(Text::CurrentRaidSpecialPoint, held, StockMaster::Get(master->StockId)->MaxAmount));
    _raidSpecialGauge->Initialize(*master);
    // The overload without arguments, which shows the popup after its texts, buttons and gauge are
    // ready.
    co_await ShowAsync();
}

} // namespace Zav
