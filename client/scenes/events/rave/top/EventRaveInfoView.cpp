/*
 * Adds the countdown of the shift and the player's rave tier to the event info, and opens the
 * ranking, reward and help screens. SetEventData stores the end of the shift, which the timer
 * started in Awake keeps comparing with the clock. The tier part needs rave data and is left
 * untouched without it.
 */
#include "client/scenes/events/rave/top/EventRaveInfoView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/events/ranking/EventRankingPresenter.h"
#include "client/scenes/events/rave/top/EventRaveTierCheckPopup.h"
#include "client/scenes/events/rewards/EventRewardsPresenter.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"
#include "client/ui/events/rave/RaveWidgets.h"
#include "client/ui/events/rave/ShiftChange.h"
#include "client/ui/popups/TipsPopUp.h"
#include "framework/helpers/EnumHelper.h"

COMPONENT(Zav::EventRaveInfoView)

namespace Zav {

void EventRaveInfoView::Awake() {
    constexpr int UpdateIntervalMilliseconds = 300;
    // The remaining time is worked out anew from the clock on each run, so the interval affects
    // only how soon the text changes, and no error adds up.
    EveryFrame().Latest(UpdateIntervalMilliseconds).Subscribe([this] { UpdateTrendTime(); }).AddTo(*this);
    RenewWithShift(*this);
}

void EventRaveInfoView::SetEventData(EventMaster::Row, const EventInfo& info) {
    const auto shift = EventRaveClubHelper::NowShiftMaster();
    // Without a shift the end is just a default date, so the countdown means nothing and its
    // parent is hidden.
    _shiftEnd = shift ? shift->EndDate : DateTime();
    SetActiveFromParent(*_trendTime, shift != nullptr);
    UpdateTrendTime();
    const auto* data = std::get_if<EventRaveData>(&info.EventData);
    if (!data)
        return;
    const auto tierData = RaveTierPopupData::Of(*data);
    const auto tier = size_t(tierData.TierType);
    _tierIcon->SetData(tierData.TierType);
    // SetEventData may run again on the same icon; without clearing, one press would open a
    // further popup for each earlier call.
    _tierIcon->OnClick().Clear();
    AddSE(_tierIcon->OnClick()).Subscribe([tierData] { ShowPopupAsync<EventRaveTierCheckPopup>(tierData).Forget(); });
    _tierName->SetText(Zarodor::Helpers::EnumHelper::GetName(tierData.TierType));
    // A tier past the end of the colour list falls back to white instead of reading out of range.
    _tierName->SetColor(tier < _tierColors.size() ? _tierColors[tier] : Color::White);
}

/// Hours are not limited to a day.
void EventRaveInfoView::UpdateTrendTime() {
    // An end that has passed gives 0 rather than a negative time. With 93784 seconds left, the
    // text is 26:03:04.
    const int seconds = int(std::max(0.0, (_shiftEnd - DateTimeHelper::Now()).TotalSeconds()));
    _trendTime->SetText(Format("{0:00}:{1:00}:{2:00}", seconds / 3600, seconds / 60 % 60, seconds % 60));
}

// ---- the buttons

void EventRaveInfoView::OpenRankings(EventMaster::Row event) { EventRankingPresenter::LoadRave(std::move(event), 0); }

void EventRaveInfoView::OpenRewards(EventMaster::Row event) {
    SceneManager::LoadSceneAsync<EventRewardsPresenter>([event](EventRewardsPresenter& screen) {
        return screen.InitializeForRaveAsync(event);
    }).Forget();
}

/// Newcomers have read about the rave on the map, and read about the lounge on their first visit.
Task<> EventRaveInfoView::ShowHowToPlayAsync(EventMaster::Row event, bool forceRead) {
    return forceRead ? Done()
                     : TipsPopUp::ShowMultiGroupAsync(DefinedGameTextType::HowToPlay, event->GetMultiGroupTipsPath(),
                                                      SceneGroupTipsCategory::EventRaveModule_Tips);
}

} // namespace Zav
