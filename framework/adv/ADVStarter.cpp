/*
 * Takes a story through loading, playing and teardown. InitializeAsync creates the scene player,
 * hands it to the function provider and plays the initialization scene; PlayAsync needs that
 * player and throws without it. DestroyAsync sets _teardown, which makes PlayAsync refuse further
 * scenes and later DestroyAsync calls join the running teardown.
 */
#include "framework/adv/ADVStarter.h"

#include "engine/core/Log.h"
#include "framework/adv/ADVDebugLog.h"
#include "framework/adv/script/ADVScenePlayer.h"
#include "framework/adv/settings/ADVPlayParams.h"

namespace Zarodor::ADV {

void ADVStarter::Awake() {
    if (!_advConfig)
        _advConfig = std::make_shared<ADVConfig>();
}

Task<> ADVStarter::InitializeAsync(std::string resourceName, std::string voiceCueSheetName,
                                   std::string goToAfterCommandType) {
    const CancellationToken stop = _functionProvider->StopToken();
    co_await OnStartInitializeAsync();
    // The story may be torn down during an await. Without this check a new _scenePlayer would be
    // created after TearDownAsync has released the old state.
    stop.ThrowIfCanceled();

    // The local copy keeps the player alive for the awaits below, since TearDownAsync empties the
    // member.
    const auto scenePlayer = _scenePlayer = std::make_shared<ADVScenePlayer>(_functionProvider);
    co_await scenePlayer->LoadFileAsync(resourceName, true, false, "", goToAfterCommandType);
    stop.ThrowIfCanceled();

    _functionProvider->InitializeCommon(scenePlayer);
    co_await _functionProvider->InitializeAsync(voiceCueSheetName);
    co_await scenePlayer->PlaySceneAsync(_advConfig->InitializeSceneName, false);
    stop.ThrowIfCanceled();
    co_await OnFinishInitializeAsync();
}

Task<> ADVStarter::PlayAsync(std::string sceneName) {
    if (_teardown)
        throw OperationCanceled();
    if (!_scenePlayer)
        throw Error("the story is not initialized");
    co_await _scenePlayer->PlaySceneAsync(std::move(sceneName), true);
}

Task<> ADVStarter::DestroyAsync() {
    if (!_teardown) {
        // Set before the first await, so a call that arrives during the teardown, even from one of
        // its steps, does not start a second one.
        _teardown.emplace();
        try {
            co_await TearDownAsync();
            _teardown->Set();
        } catch (...) {
            // Hands the error to each caller that waits on _teardown, not just to the first.
            _teardown->SetError(std::current_exception());
        }
    }
    co_await *_teardown;
}

Task<> ADVStarter::TearDownAsync() {
    // Fetched before the awaits and tested again at the end, because a step may destroy the object
    // in between.
    const Ptr<GameObject> root = gameObject();
    if (_functionProvider)
        _functionProvider->Stop();
    ADVPlayParams::Instance().IsSkipToSelection = false;

    std::exception_ptr firstError;
    const auto run = [&](FinishCallback step) {
        return Hold([&firstError, step = std::move(step)](Held) -> Task<> {
            try {
                co_await step();
            } catch (...) {
                if (firstError)
                    Log::Unhandled(std::current_exception());
                else
                    firstError = std::current_exception();
            }
        });
    };

    co_await run([this] { return OnStartDestroyAsync(); });
    co_await run([this] { return _functionProvider ? _functionProvider->DestroyAsync() : Done(); });
    // The list is moved out first, so a callback that adds to OnFinish does not disturb the loop.
    for (const FinishCallback& callback : std::exchange(OnFinish, {}))
        co_await run(callback);
    if (const auto scenePlayer = std::exchange(_scenePlayer, nullptr))
        scenePlayer->OnFinish();
    co_await run([this] { return OnFinishDestroyAsync(); });

    if (root)
        root->Destroy();
    if (firstError)
        std::rethrow_exception(firstError);
}

void ADVStarter::OnDestroy() {
    // With _teardown set, the destruction belongs to a teardown that has already begun. Otherwise
    // the object was destroyed directly, and the teardown is started here without anybody waiting
    // for it.
    if (_teardown)
        return;
    if (_scenePlayer)
        ADVDebugLog::LogError("ADVが再生途中で終了しました。終了時にはDestroyAsyncを実行してください。");
    DestroyAsync().Forget();
}

} // namespace Zarodor::ADV

COMPONENT(Zarodor::ADV::ADVStarter)
