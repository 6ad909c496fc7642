#include "framework/adv/flow/GroupCommands.h"

#include "engine/core/Disposable.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "framework/adv/script/ADVScenePlayer.h"
#include "framework/adv/settings/ADVPlayParams.h"

namespace Zarodor::ADV {

namespace {

/// Scenes that call each other without waiting would overflow the stack, or multiply until the game hangs.
constexpr int MaxCallsPerFrame = 16;
/// More calls than any story nests: its scenes call each other without end.
constexpr int MaxOpenCalls = 1000;
int openCalls = 0;

/// Counts a call. Returns false when this frame has had enough of them.
bool StartCall() {
    static uint64_t frame = 0;
    static int calls = 0;
    if (std::exchange(frame, Time::Frame()) != Time::Frame())
        calls = 0;
    return ++calls <= MaxCallsPerFrame;
}

} // namespace

Task<> ADVCommandCallScene::DoCommandAsync() {
    ADVDebugLog::Log("@Call コマンドを実行");
    const auto scenePlayer = Find<ADVScenePlayer>();
    if (!scenePlayer)
        throw Error("ADVScenePlayerが見つかりません");

    if (openCalls >= MaxOpenCalls)
        throw ADVParseError(Format("{0}, line {1}: scenes call each other without end", *Source.Label, Source.Line));
    ++openCalls;
    const Disposing closed = Disposable([] { --openCalls; });
    while (!StartCall())
        co_await NextFrame(StopToken());
    co_await scenePlayer->PlaySceneAsync(_sceneName, true);
}

Task<> ADVCommandParallel::DoCommandAsync() { return ADVCommandPlayer(NestedCommandList()).DoParallelAsync(); }

Task<> ADVCommandSequence::DoCommandAsync() { return ADVCommandPlayer(NestedCommandList()).DoCommandAsync(); }

Task<> ADVCommandWait::DoCommandAsync() {
    ADVDebugLog::Log("待　コマンドを実行");
    const float seconds = ScaleByViewSpeed(_duration);
    return seconds > 0 ? PauseAsync([end = Time::Now() + seconds] { return Time::Now() >= end; }) : Done();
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
