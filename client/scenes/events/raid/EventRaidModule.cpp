/*
 * Fills the raid event panel and shows the notices that wait for the player. InitializeAsync binds
 * the buttons, decides which of them can be used, shows the state of the special raid and puts the
 * event's lettering on the images. ShowNoticesAsync goes through the defeated bosses one popup at
 * a time and ends with the caution about the special raid. The event kept in _master is shared by
 * the binding and display steps.
 */
#include "client/scenes/events/raid/EventRaidModule.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/EventTermFilter.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/scenes/events/EventCommonButtonsView.h"
#include "client/scenes/events/raid/RaidBossLocalPointListPresenter.h"
#include "client/scenes/events/raid/RaidBossSelectPresenter.h"
#include "client/scenes/events/raid/RaidLettering.h"
#include "client/scenes/events/raid/RaidParticipatedBossListPresenter.h"
#include "client/scenes/events/raid/RaidSpecialBossSelectPresenter.h"
#include "client/scenes/events/raid/RaidSpecialCautionPopup.h"
#include "client/ui/events/raid/RaidSpecialGauge.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "shared/masters/EventAggregationBaseMaster.h"
#include "shared/masters/EventRewardMasters.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/RaidRewardMasters.h"
#include "shared/masters/RaidSpecialBossMaster.h"
#include "shared/masters/RewardMaster.h"

COMPONENT(Zav::EventRaidModule)

EVENT_PANEL(EventRaidData, EventRaidModule)

namespace Zav {

using Text = DefinedGameTextType;

Task<> EventRaidModule::InitializeAsync(std::shared_ptr<EventRaidData> data, EventPanelContext context) {
    // This has to be set first, since BindButtons and ShowSpecialRaid read it.
    _master = context.Event;
    BindButtons(*context.Buttons);
    _totalDefeatCount->SetText(std::to_string(data->TotalDefeatCount));
    // Normal raids can be played only while at least one boss of this event that is not special is
    // within its term. Solo and multi share this condition.
    const bool canPlay = RaidBossMaster::Any(
        [&](auto& boss) { return boss->EventId == _master->Id && !boss->IsSpecial() && IsValidTerm(*boss); });
    _playSoloButton->SetInteractable(canPlay);
    _playMultiButton->SetInteractable(canPlay);
    _localPointTopButton->gameObject().SetActive(!RaidBossLocalPointGroupMaster::GetSingleBossIds(_master->Id).empty());
    const auto special = RaidSpecialBossMaster::OfEvent(_master->Id);
    // An event without a special boss counts as not open.
    const bool isOpen = special && special->IsOpenSpecialRaid(DateTimeHelper::Now());
    ShowSpecialRaid(isOpen);
    // The buttons and texts are already set by now; the returned task covers only the lettering.
    // The special raid's image depends on isOpen, so its lettering matches the state shown above.
    return OverwriteLetteringAsync(_master->Id,
                                   {{_eventRaidSoloTextImage, RaidResourceType::SoloRaidButton},
                                    {_eventRaidMultiTextImage, RaidResourceType::MultiRaidButton},
                                    {_eventRaidSpecialTextImage, isOpen ? RaidResourceType::SpecialRaidButton
                                                                        : RaidResourceType::OutOfTermSPRaidButton},
                                    {_eventRaidLocalPointTextImage, RaidResourceType::LocalPointRaidButton},
                                    {_eventRaidLiveLogImage, RaidResourceType::RaidLiveLog}});
}

// Works out one of several states. Open with 2 challenges left enables the button and shows the
// challenge balloon. Open with 0 left, or not open yet, disables the button and shows the balloon
// for normal raid lives instead. Without a special boss the button and both balloons are hidden.
void EventRaidModule::ShowSpecialRaid(bool isOpen) {
    SetActiveFromParent(*_specialRaidTitle, !isOpen);
    _specialRaidTitle->SetText(ToText(Text::BeforeStartSpecialRaid));
    const auto special = RaidSpecialBossMaster::OfEvent(_master->Id);
    // The number of challenges comes from what is in the player's inventory, and is 0 when there
    // is no special boss.
    const int count = special ? special->ChallengeCount(Player::Data()->Inventory) : 0;
    const bool canChallenge = isOpen && count > 0;
    SetActiveFromParent(*_playSpecialButton, special != nullptr);
    _playSpecialButton->SetInteractable(canChallenge);
    _raidSpecialChallengeBallon->SetActive(canChallenge);
    _playRaidLiveBallon->SetActive(special && !canChallenge);
    _raidSpecialChallengeCountText->SetText(Format(Text::ChallengeCount, count));
    _specialRaidGaugeBallonText->SetText(ToText(Text::SpecialRaidGaugeBallonText));
    // The gauge is set up only for an event that has a special boss.
    if (special)
        _raidSpecialGauge->Initialize(*_master);
}

void EventRaidModule::BindButtons(EventCommonButtonsView& bar) {
    // One context is made per binding and captured by the handler, so each opening of the list
    // gets the same object.
    const auto context = std::make_shared<RaidParticipatedBossListPresenter::Context>();
    TermFilter(AddSE(_participatedBossListButton->OnClick()), _master).Subscribe([event = _master, context] {
        OpenScreenAsync<RaidParticipatedBossListPresenter>(event, context).Forget();
    });
    bar.AddButton(*_participatedBossListButton);
    // The loop gives both buttons the same handler, differing only in isMulti. The flag and the
    // event are copied into the lambda, which therefore doesn't depend on the loop or the module.
    for (const auto& [button, isMulti] : {std::pair(_playSoloButton, false), std::pair(_playMultiButton, true)})
        PointAggregateTermFilter(AddSE(button->OnClick()), _master).Subscribe([event = _master, isMulti = isMulti] {
            OpenScreenAsync<RaidBossSelectPresenter>(event, isMulti).Forget();
        });
    PointAggregateTermFilter(AddSE(_playSpecialButton->OnClick()), _master).Subscribe([event = _master] {
        OpenScreenAsync<RaidSpecialBossSelectPresenter>(event).Forget();
    });
    // Unlike the other buttons here, this one has no term filter, so the local points can be
    // opened whatever the term.
    AddSE(_localPointTopButton->OnClick()).Subscribe([event = _master] {
        OpenScreenAsync<RaidBossLocalPointListPresenter>(event).Forget();
    });
}

Task<> EventRaidModule::ShowNoticesAsync(std::shared_ptr<EventRaidData> data, EventPanelContext context) {
    // The exchange takes the bosses out of the shared data and leaves it empty, so a second call
    // with the same data doesn't repeat the popups.
    for (const RaidBossInfo& boss : std::exchange(data->DefeatBosses, {}))
        if (boss.Master())
            co_await RewardListPopup::ShowAsync(boss.Name(), Format(Text::GotDamageRankingRewards, boss.Rank),
                                                EventRankingRewardMaster::GetRewards(boss.BossId, boss.Rank));
    co_await RaidSpecialCautionPopup::ShowConfirmAsync(context.Event);
}

} // namespace Zav
