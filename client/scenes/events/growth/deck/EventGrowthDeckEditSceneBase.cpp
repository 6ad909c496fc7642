/*
 * Carries the steps shared by the deck editing screens: taking over the context, fetching the
 * decks again on return, and running one flow at a time.
 */
#include "client/scenes/events/growth/deck/EventGrowthDeckEditSceneBase.h"

#include "client/api/ApiClient.h"
#include "client/app/EndedEvent.h"
#include "client/app/EventRenewal.h"
#include "client/data/player/Player.h"
#include "client/scenes/events/EventPieces.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "shared/services/IEventService.h"

namespace Zav {

Task<> EventGrowthDeckEditSceneBase::InitializeAsync(Context context) {
    // Both fields must be set before InitializeInternalAsync, because the derived screens read
    // them there.
    _context = std::move(context);
    _master = _context->EventMaster;
    co_await InitializeInternalAsync();
    co_await StandardSceneBase::InitializeAsync();
}

Task<> EventGrowthDeckEditSceneBase::InitializeAgainAsync(Context context) {
    const auto event = context->EventMaster;
    const EventInfo info =
        co_await OrLeaveEventAsync(ApiClient::Create<IEventService>().GetInfoAsync(event->Id), event);
    Player::UpdateStocks(info.AffectedStocks);
    const auto& data = std::get<EventGrowthData>(info.EventData);
    if (data.IsStarted) {
        EventTopPresenter::BackToAsync(event).Forget();
        // Ends the initialisation here, so the screen isn't built on decks whose run has already
        // begun.
        throw OperationCanceled();
    }
    // Changes the shared context in place, so the other screens that hold it see the new decks
    // too.
    context->Update(data);
    co_await InitializeAsync(std::move(context));
}

Task<> EventGrowthDeckEditSceneBase::OpenAsync() {
    RenewWithEvent(*this, _master);
    return StandardSceneBase::OpenAsync();
}

Task<> EventGrowthDeckEditSceneBase::FinishOpenAsync() {
    _overrideBGMFilePath = GetMusicPath(_master->BGMPath);
    return StandardSceneBase::FinishOpenAsync();
}

Task<> EventGrowthDeckEditSceneBase::RunAsync(std::function<Task<>()> flow) {
    if (std::exchange(_isBusy, true))
        co_return;
    // Clears the flag on each way out, also when the flow throws. Otherwise one failed request
    // would block all later taps.
    const Disposing end = Disposable([this] { _isBusy = false; });
    co_await flow();
}

} // namespace Zav
