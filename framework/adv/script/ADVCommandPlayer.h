#pragma once
#include "framework/adv/script/ADVCommandBase.h"

#include <memory>

namespace Zarodor::ADV {

/// Runs a list of commands in order.
class ADVCommandPlayer {
  public:
    explicit ADVCommandPlayer(ADVCommandList commandList = {})
        : _commandList(std::make_shared<ADVCommandList>(std::move(commandList))) {}

    const ADVCommandList& CommandList() const { return *_commandList; }

    /// Runs each command normally or in its fast-forward form, as `IsSkipToSelection` demands.
    Task<> DoCommandAsync() const;
    /// Starts all commands at once in their normal form, and waits for all.
    Task<> DoParallelAsync() const;
    /// Cancels the sub-commands of the list.
    void DoCancelCommand() const;

    /// Runs one command. Its failure is logged with scene and line, so that the story continues. Throws
    /// `OperationCanceled` once the story has stopped, and `ADVParseError` when the script cannot go on.
    static Task<> RunAsync(std::shared_ptr<ADVCommandBase> command, bool isFastForward = false);

  private:
    std::shared_ptr<const ADVCommandList> _commandList;
};

} // namespace Zarodor::ADV
