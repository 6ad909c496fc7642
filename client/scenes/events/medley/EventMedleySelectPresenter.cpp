/*
 * Fetches the rankings of a medley event, lists its set lists and passes the chosen one on to the
 * difficulty screen. The event's term is checked twice: by the server when the rankings are
 * fetched, and by the clock when a set list is tapped. In both cases an ended event is reported to
 * the player.
 */
#include "client/scenes/events/medley/EventMedleySelectPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/EndedEvent.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/player/Player.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/medley/MedleyDifficultySelectPresenter.h"
#include "client/ui/decks/bonus/EventMedleySelectListView.h"
#include "client/ui/stocks/StockIcon.h"
#include "shared/services/IEventMedleyService.h"

namespace Zav {
namespace {

/// The event top stays as it is. From the set lists themselves, or from a screen behind them, only home is left.
Task<> ReportAsync(const RpcException& error) {
    // Only the error for an ended term is answered here; for other errors this function does
    // nothing itself.
    if (!error.Is(ApiStatusCode::TermsNotValid))
        return Done();
    // The current scene tells where the player came from. If it is still the event top, a notice
    // is enough; otherwise the player is also taken out of the event.
    return dynamic_cast<EventTopPresenter*>(SceneManager::CurrentScene().Get()) ? ShowEventEndedAsync()
                                                                                : LeaveEndedEventAsync();
}

} // namespace

Task<> EventMedleySelectPresenter::InitializeAsync(EventMaster::Row master) {
    _titleHeaderModule->UpdateData(DefinedGameTextType::Event, DefinedGameTextType::ChallengeMusicMedleySelect);
    _master = master;
    // The points and the cells below are both made from this reply, so nothing is listed before it
    // arrives.
    const SetlistRankingData rankings = co_await OnError<RpcException>(
        ApiClient::Create<IEventMedleyService>().GetSetlistRankingsAsync(master->Id), ReportAsync);
    _eventPoint->SetText(Format("{0:#,##0}", rankings.EventPoint));
    _ticketNum->SetText(Format("{0:#,##0}", Player::GetStockNum(master->StockId)));
    // The icon is not waited for, so a slow texture doesn't hold up the list.
    if (const auto ticket = StockMaster::GetOrDefault(master->StockId))
        BindFramelessIconAsync(*ticket, *_ticketIcon).Forget();

    _listView->Initialize();
    _listView->SetList(EventMedleySelectCellModel::CreateCellModels(master, rankings, false));
    AddSE(_listView->OnSelected()).Subscribe([master](const EventMedleySelectCellModel& chosen) {
        // The screen can stay open past the end of the event, so the term is checked again at the
        // tap, before any live is prepared.
        if (!master->IsOpeningTerm(DateTimeHelper::Now()))
            return ShowEventEndedAsync(master).Forget();
        const auto live = std::make_shared<LiveStartInfo>();
        live->SetlistMaster = chosen.Setlist;
        // The way back names this screen, and the event is its term of availability.
        live->WayBack = {.BackSceneType = &ClassOf<EventMedleySelectPresenter>(), .BackSceneAvailableTerm = master};
        MedleyDifficultySelectPresenter::Load(chosen.Setlist->MusicIds, live);
    });
}

class EventMedleySelectDebugStarter : public ZavDebugStarter<EventMedleySelectPresenter> {
    Task<> InitializeAsync(EventMedleySelectPresenter& screen) override {
        // Each match replaces the one before, so the last medley event in list order is used.
        EventMaster::Row last;
        for (const auto& event : EventMaster::GetList())
            if (event->Type == EventType::Medley)
                last = event;
        // InitializeAsync dereferences the event, so a missing one has to stop here.
        if (!last)
            throw Error("there is no medley event");
        return screen.InitializeAsync(last);
    }
};

} // namespace Zav

COMPONENT(Zav::EventMedleySelectPresenter)
COMPONENT(Zav::EventMedleySelectDebugStarter)
