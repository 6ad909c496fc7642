#include "client/scenes/sugoroku/deck/SugorokuCardSelectSceneBase.h"

namespace Zav {

Task<> SugorokuCardSelectSceneBase::InitializeAsync(Context context) {
    _context = std::move(context);
    co_await InitializeInternalAsync();
    co_await StandardSceneBase::InitializeAsync();
}

Task<> SugorokuCardSelectSceneBase::RunAsync(std::function<Task<>()> task) {
    if (std::exchange(_isRunning, true))
        co_return;
    const Disposing end = Disposable([this] { _isRunning = false; });
    co_await task();
}

} // namespace Zav
