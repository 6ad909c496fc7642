/*
 * Plays a list of commands in order or all at once, and cancels its sub-commands. Both ways of
 * playing go through `RunAsync`, which decides whether a failure is logged or ends the whole run.
 * Cancellation is checked around each command, so a stopped story does not go on to the next one.
 */
#include "framework/adv/script/ADVCommandPlayer.h"

#include "engine/core/Format.h"
#include "framework/adv/script/ADVCommandParser.h"
#include "framework/adv/settings/ADVPlayParams.h"

namespace Zarodor::ADV {

namespace {

// Takes shared ownership by value, so the list outlives a suspended run even when the player that
// started it is replaced.
Task<> PlayAsync(std::shared_ptr<const ADVCommandList> commands) {
    for (const auto& command : *commands) {
        command->StopToken().ThrowIfCanceled();
        // Both stop modes run the command in its normal form. With `StopBefore` the flag is
        // cleared first, so the command already sees normal play; with `StopAfter` it still sees
        // the flag.
        const auto mode = ADVPlayParams::Instance().IsSkipToSelection ? command->FastForward() : FastForwardMode::Run;
        if (mode == FastForwardMode::StopBefore)
            ADVPlayParams::Instance().IsSkipToSelection = false;
        co_await ADVCommandPlayer::RunAsync(command, mode == FastForwardMode::Skip);
        if (mode == FastForwardMode::StopAfter)
            ADVPlayParams::Instance().IsSkipToSelection = false;
    }
}

void LogFailure(const ADVCommandBase& command, const std::exception_ptr& error) {
    const auto& [label, line, keyword, typeName] = command.Source;
    ADVDebugLog::LogError(Format("{0}, line {1}: {2} failed: {3}", label ? *label : "", line,
                                 keyword.empty() ? "the message" : keyword, Describe(error)));
}

} // namespace

Task<> ADVCommandPlayer::DoCommandAsync() const { return PlayAsync(_commandList); }

Task<> ADVCommandPlayer::DoParallelAsync() const {
    std::vector<Task<>> tasks;
    for (const auto& command : *_commandList)
        tasks.push_back(RunAsync(command));
    return WhenAll(std::move(tasks));
}

void ADVCommandPlayer::DoCancelCommand() const {
    for (const auto& command : *_commandList) {
        auto* subCommand = dynamic_cast<IADVSubCommand*>(command.get());
        if (!subCommand || command->StopToken().IsCanceled())
            continue;
        // Caught per command, so one failing cancel does not keep the later sub-commands running.
        try {
            subCommand->DoCancelCommand();
        } catch (...) {
            LogFailure(*command, std::current_exception());
        }
    }
}

Task<> ADVCommandPlayer::RunAsync(std::shared_ptr<ADVCommandBase> command, bool isFastForward) {
    const CancellationToken stop = command->StopToken();
    stop.ThrowIfCanceled();
    try {
        co_await (isFastForward ? command->DoSkipCommandAsync() : command->DoCommandAsync());
    } catch (const OperationCanceled&) {
        throw;
    } catch (const ADVParseError&) {
        throw;
    } catch (...) {
        // An error that arrives after the stop is not logged; the check below turns it into
        // `OperationCanceled`.
        if (!stop.IsCanceled())
            LogFailure(*command, std::current_exception());
    }
    stop.ThrowIfCanceled();
}

} // namespace Zarodor::ADV
