/*
 * Plays one page of text together with the commands attached to its lines. Initialize cuts the
 * page into lines, each with its own command player, and the other methods read that list, so it
 * must run first. While the message manager types the text, a separate task walks the lines at the
 * pace of TextSpeed. Callbacks tie the two together: a tap that cuts the typing short moves the
 * walk to the last line, and the page turn also cancels that line's commands.
 */
#include "framework/adv/messages/ADVCommandMessage.h"

#include "engine/core/Text.h"
#include "framework/adv/backlog/ADVBacklogManager.h"
#include "framework/adv/messages/ADVMessageManager.h"
#include "framework/adv/script/ADVCommandParser.h"
#include "framework/adv/script/ADVUtility.h"
#include "framework/adv/settings/ADVPlayParams.h"

#include <algorithm>

namespace Zarodor::ADV {

namespace {

Task<> WaitAsync(float seconds, CancellationToken stop) { co_await Delay(seconds, stop); }

} // namespace

void ADVCommandMessage::Initialize() {
    for (const std::string_view line : ADVUtility::SplitViews(_message, "\n")) {
        const auto pieces = ADVUtility::SplitViews(line, SubCommandSeparator);
        ADVCommandList commands;
        for (size_t i = 1; i < pieces.size(); ++i) {
            ADVCommandParser parser(FunctionProvider, Source.Label ? *Source.Label : "",
                                    Source.Line + int(_lines.size()));
            ADVCommandParser::Lines piece(&pieces[i], 1);
            std::ranges::move(parser.CreateCommandList(piece, true), std::back_inserter(commands));
        }
        _lines.push_back({std::string(pieces.front()), ADVCommandPlayer(std::move(commands))});
    }
}

std::string ADVCommandMessage::GetConvertedMessage() const {
    std::string text;
    for (const SubCommandData& line : _lines)
        text.append(&line == &_lines.front() ? "" : "\n").append(line.Message);
    return ADVCommandExtensions::ConvertMessage(*this, std::move(text));
}

std::vector<std::string> ADVCommandMessage::GetResourcePaths() {
    std::vector<std::string> paths;
    for (const SubCommandData& line : _lines)
        for (const auto& command : line.Player.CommandList())
            if (auto* needy = dynamic_cast<IADVResourceRequiredCommand*>(command.get()))
                std::ranges::move(needy->GetResourcePaths(), std::back_inserter(paths));
    return paths;
}

Task<> ADVCommandMessage::DoCommandAsync() {
    ADVDebugLog::Log("メッセージ　コマンドを実行");
    const auto messages = Require<ADVMessageManager>();
    const std::string text = GetConvertedMessage();
    const bool isFastForward = ADVPlayParams::Instance().IsSkipToSelection;
    if (!isFastForward)
        AddLog(text);

    const CancellationSource cancelTask;
    DoSubCommandAsync(cancelTask.Token()).Forget();
    const auto skipToLastLine = [this, cancelTask] { SkipToLastLine(cancelTask); };
    // The text can be typed, and its page turned, before the commands of its lines are done. They must not continue
    // into the following messages.
    const auto finish = [this, skipToLastLine] {
        // The order matters: the jump may start the last line's commands, and the cancel after it
        // then reaches those too.
        skipToLastLine();
        _lines.back().DoCancelAction();
    };
    if (isFastForward) {
        messages->ShowAllMessage(text);
        finish();
    } else {
        co_await messages->ShowMessageAsync(text, skipToLastLine, finish);
    }
}

Task<> ADVCommandMessage::DoSkipCommandAsync() {
    AddLog(GetConvertedMessage());
    return Done();
}

Task<> ADVCommandMessage::SubCommandData::DoSubCommandAsync(CancellationToken stop) const {
    // At 0.05 seconds per character, a line of 20 characters holds the next line back for at least
    // 1 second, even if its commands end sooner.
    const float typingTime = ADVPlayParams::Instance().TextSpeed() * float(CountCharacters(Message));
    return WhenAll(Player.DoParallelAsync(), WaitAsync(typingTime, std::move(stop)));
}

Task<> ADVCommandMessage::DoSubCommandAsync(CancellationToken cancellationToken) {
    for (const SubCommandData& line : _lines) {
        cancellationToken.ThrowIfCanceled();
        _currentSubCommand = &line;
        _isSubCommandFinish = &line == &_lines.back();
        co_await line.DoSubCommandAsync(StopToken());
    }
}

// With three lines and a tap during the first, that line is cancelled, the second is passed over
// and the third starts at once. The exchanges make a second call do nothing, as when the page is
// turned after such a tap.
void ADVCommandMessage::SkipToLastLine(const CancellationSource& cancelTask) {
    if (_lines.size() > 1 && _currentSubCommand)
        std::exchange(_currentSubCommand, nullptr)->DoCancelAction();
    if (!std::exchange(_isSubCommandFinish, true)) {
        _lines.back().DoSubCommandAsync(StopToken()).Forget();
        cancelTask.Cancel();
    }
}

void ADVCommandMessage::AddLog(std::string text) {
    const auto messages = Require<ADVMessageManager>();
    BacklogData entry;
    entry.Message = std::move(text);
    entry.CharacterId = messages->LastSpeakerCharacterId;
    entry.SpeakerName = messages->LastSpeakerName;
    // Taking the action away leaves none behind for a following message without a voice. This
    // happens even when there is no backlog manager.
    entry.VoiceAction = std::exchange(messages->LastVoiceAction, nullptr);
    if (const auto backlog = Find<ADVBacklogManager>())
        backlog->RegisterMessage(std::move(entry));
}

} // namespace Zarodor::ADV
