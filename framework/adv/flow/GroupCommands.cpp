#include "framework/adv/flow/GroupCommands.h"

#include "engine/core/Log.h"
#include "framework/adv/script/ADVScenePlayer.h"
#include "framework/adv/settings/ADVPlayParams.h"

namespace Zarodor::ADV {

namespace {

/// Calls that are on the stack now. A call that has reached a wait no longer counts.
int callsOnStack = 0;
constexpr int MaxCallsOnStack = 16;

} // namespace

Task<> ADVCommandCallScene::DoCommandAsync() {
    ADVDebugLog::Log("@Call コマンドを実行");
    const auto scenePlayer = Find<ADVScenePlayer>();
    if (!scenePlayer)
        throw Error("ADVScenePlayerが見つかりません");

    // A scene that calls itself without waiting would overflow the stack.
    if (callsOnStack >= MaxCallsOnStack)
        co_await NextFrame(StopToken());
    ++callsOnStack;
    Task<> scene = scenePlayer->PlaySceneAsync(_sceneName, true);
    --callsOnStack;
    co_await scene;
}

Task<> ADVCommandParallel::DoCommandAsync() { return ADVCommandPlayer(NestedCommandList()).DoParallelAsync(); }

Task<> ADVCommandSequence::DoCommandAsync() { return ADVCommandPlayer(NestedCommandList()).DoCommandAsync(); }

Task<> ADVCommandWait::DoCommandAsync() {
    ADVDebugLog::Log("待　コマンドを実行");
    if (const float seconds = ScaleByViewSpeed(_duration); seconds > 0)
        co_await Delay(seconds, StopToken());
}

Task<> ADVCommandDebug::DoCommandAsync() {
    Log::Info(_str);
    return Done();
}

} // namespace Zarodor::ADV

ADV_COMMAND("@Call", Zarodor::ADV::ADVCommandCallScene)
ADV_COMMAND("@Parallel", Zarodor::ADV::ADVCommandParallel)
ADV_COMMAND("@Sequence", Zarodor::ADV::ADVCommandSequence)
ADV_COMMAND("待", Zarodor::ADV::ADVCommandWait)
ADV_COMMAND("Debug", Zarodor::ADV::ADVCommandDebug)
