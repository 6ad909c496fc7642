#include "client/scenes/events/growth/deck/EventGrowthDeckEditSceneBase.h"

#include "client/app/EventRenewal.h"
#include "client/scenes/events/EventPieces.h"

namespace Zav {

Task<> EventGrowthDeckEditSceneBase::InitializeAsync(Context context) {
    _context = std::move(context);
    _master = _context->EventMaster;
    co_await InitializeInternalAsync();
    co_await StandardSceneBase::InitializeAsync();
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
    const Disposing end = Disposable([this] { _isBusy = false; });
    co_await flow();
}

} // namespace Zav
