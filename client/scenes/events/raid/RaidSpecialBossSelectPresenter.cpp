/*
 * Shows the special boss that can be fought now and leads to the song selection for a challenge.
 * InitializeAsync checks the event's term, asks the server for the active bosses and takes the
 * first that is known and in term. The player's points are shown with or without a boss, whereas
 * ShowBoss runs only if there is one. Both helpers read _master, so it has to be set before they
 * are called.
 */
#include "client/scenes/events/raid/RaidSpecialBossSelectPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/EndedEvent.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/screens/NewDay.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/scenes/events/raid/RaidAllStarMusicSelectPresenter.h"
#include "client/scenes/events/raid/RaidSpecialBossView.h"
#include "client/scenes/events/raid/RunningRaid.h"
#include "client/scenes/events/rewards/EventRewardsPresenter.h"
#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"
#include "client/ui/decks/DeckPowerView.h"
#include "client/ui/events/raid/RaidSpecialGauge.h"
#include "shared/masters/EventSpecificBonusMaster.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/RaidSpecialBossMaster.h"
#include "shared/player/DeckParameterDetail.h"
#include "shared/services/IEventRaidService.h"

COMPONENT(Zav::RaidSpecialBossSelectPresenter)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

/// Chooses the song first, for the deck of the kind that the boss asks for.
void Challenge(const RaidBossMaster::Row& boss, RaidType type) {
    // The all-star screen needs just the boss. The normal one also takes a preselected song, here
    // none, and a difficulty to start with.
    if (type == RaidType::AllStarRaid)
        OpenScreenAsync<RaidAllStarMusicSelectPresenter>(boss).Forget();
    else
        OpenScreenAsync<SingleMusicSelectPresenter>(std::nullopt, ChartDifficulty::Easy, boss).Forget();
}

} // namespace

Task<> RaidSpecialBossSelectPresenter::InitializeAsync(EventMaster::Row master) {
    _titleHeaderModule->UpdateData(Text::SpecialRaidBossSelectTitle, Text::RaidSpecialLive);
    _master = master;
    if (!master->IsOpeningTerm(DateTimeHelper::Now())) { // the call would only answer that there is no boss
        co_await LeaveEndedEventAsync(master);
        // Ends the initialization after the player has been led away, so nothing below runs for an
        // ended event.
        throw OperationCanceled();
    }
    ReloadOnNewDay(*this); // another boss may have come
    const RaidActiveBossesResponse active = co_await OrLeaveEventAsync(
        ApiClient::Create<IEventRaidService>().GetActiveSpecialBossesAsync(master->Id), master);
    // The server's list may hold a boss that has no master row or is outside its term. These are
    // skipped, and if none is left the screen shows its empty message. ShowBoss relies on the row
    // being there.
    const auto boss = std::ranges::find_if(active.Bosses, [](const RaidBossInfo& info) {
        const auto row = info.Master();
        return row && IsValidTerm(*row);
    });
    const bool isThere = boss != active.Bosses.end();
    // The parts have different types, so the list holds them as pointers to their common base.
    for (const Component* part : std::initializer_list<const Component*>{
             _specialRaidBossView.Get(), _deckPowerView.Get(), _challengeButton.Get(), _bonusViewButton.Get()})
        part->gameObject().SetActive(isThere);
    _emptyMessage->SetActive(!isThere);
    ShowPoints();
    _bossTotalDefeatText->SetText(ToText(Text::BossTotalDefeatText));
    // The caption is also hidden if its text is empty, while the count beside it depends on the
    // boss alone.
    _bossTotalDefeatText->gameObject().SetActive(isThere && !ToText(Text::BossTotalDefeatText).empty());
    _bossTotalDefeatCountText->gameObject().SetActive(isThere);
    if (isThere)
        ShowBoss(*boss);
}

void RaidSpecialBossSelectPresenter::ShowPoints() {
    _specialRaidGaugePointText->SetText(ToText(Text::CurrentSpecialRaidGaugePoint));
    _raidSpecialGauge->Initialize(*_master);
    // The held points are formatted by the gauge's own function, so the balloon and the gauge
    // follow the same rules.
    _pointBalloonText->SetText(RaidSpecialGauge::FormatPoints(*_master, RaidSpecialGauge::GetHeldPoints(*_master)));
    _challengeButtonPointText->SetText(Format(Text::UsePoint, _master->StockAmountPerUse));
}

// Call this once for a screen: it subscribes to the buttons, and a second call would make one tap
// open two screens.
void RaidSpecialBossSelectPresenter::ShowBoss(const RaidBossInfo& boss) {
    const auto row = boss.Master();
    _specialRaidBossView->Initialize(boss);
    // The boss with number 5 is there after 4 have been defeated, so the count is one less than
    // its number.
    _bossTotalDefeatCountText->SetText(std::to_string(boss.Number - 1));
    const auto eventBonus = EventSpecificBonusMaster::GetOrDefault(_master->Id);
    // The event bonus is null if the event has no row for it. The boss's row is passed as well, so
    // that the power shown is the one against this boss.
    _deckPowerView->SetData(Player::GetMainDeckParameterDetail(eventBonus.get(), row.get()));

    const auto special = RaidSpecialBossMaster::OfBoss(boss.BossId);
    _challengeButton->SetInteractable(special && special->ChallengeCount(Player::Data()->Inventory) > 0);
    // Without a special row the type falls back to the normal raid. The button cannot be pressed
    // then, because the line above requires the row too.
    const RaidType type = special ? special->RaidType : RaidType::SpecialRaid;
    _allStarHint->SetActive(type == RaidType::AllStarRaid);
    // The handlers copy what they need. The boss is a reference into the server's answer, which is
    // gone once InitializeAsync has finished, long before a tap.
    AddSE(_challengeButton->OnClick()).Subscribe([row, type] { Challenge(row, type); });
    SetLoadScene<EventRewardsPresenter>(AddSE(_bonusViewButton->OnClick()), [boss](EventRewardsPresenter& screen) {
        return screen.InitializeAsSpecialRaidBoss(boss);
    });
}

/// Opens the running raid.
class RaidSpecialBossSelectDebugStarter : public ZavDebugStarter<RaidSpecialBossSelectPresenter> {
  protected:
    Task<> InitializeAsync(RaidSpecialBossSelectPresenter& screen) override {
        return screen.InitializeAsync(GetRunningRaid());
    }
};

} // namespace Zav

COMPONENT(Zav::RaidSpecialBossSelectDebugStarter)
