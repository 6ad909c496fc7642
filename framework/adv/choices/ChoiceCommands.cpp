/*
 * Plays branch points: it groups the nested commands by option, shows a button for each option and
 * plays the one that is picked. SetNestedCommands must fill _commandSelections before
 * DoCommandAsync runs. The tap reaches the waiting command through a Choice, whose copies in the
 * button callbacks share one completion. An alternative branch point takes the same path with a
 * different flag.
 */
#include "framework/adv/choices/ChoiceCommands.h"

#include "framework/adv/backlog/ADVBacklogManager.h"
#include "framework/adv/choices/ADVSelectManager.h"
#include "framework/adv/script/ADVScenePlayer.h"
#include "framework/adv/settings/ADVPlayParams.h"
#include "framework/adv/variables/ADVScenarioParameterManager.h"

#include <algorithm>

namespace Zarodor::ADV {

namespace {

// Option ids count from 1 in button order, as CreateButtons passes them. A question without an
// entry counts as not selected before.
bool WasSelectedBefore(int questionId, int optionId) {
    const auto found = ADVPlayParams::PreviousSelections.find(questionId);
    return found != ADVPlayParams::PreviousSelections.end() && std::ranges::count(found->second, optionId) > 0;
}

} // namespace

Task<> ADVCommandSelection::DoCommandAsync() {
    ADVDebugLog::Log("@Selection コマンドを実行");
    return _commandPlayer.DoCommandAsync();
}

void ADVCommandSetSelect::SetNestedCommands(ADVCommandList commandList) {
    const auto isOption = [](const auto& command) {
        return dynamic_cast<ADVCommandSelection*>(command.get()) != nullptr;
    };
    // Each round takes the commands between one option and the next. In the list [option a, x, y,
    // option b, z], a gets x and y, and b gets z. Commands before the first option belong to none.
    for (auto next = std::ranges::find_if(commandList, isOption); next != commandList.end();) {
        const auto option = std::static_pointer_cast<ADVCommandSelection>(*next);
        const auto first = next + 1;
        next = std::find_if(first, commandList.end(), isOption);
        option->SetCommandPlayer({first, next});
        // The text is the key, so an option's text has to be unique within its branch point.
        _commandSelections[option->MessageText] = option;
    }
    // The list is moved last because the iterators above point into it.
    IADVCommandNest::SetNestedCommands(std::move(commandList));
}

Task<> ADVCommandSetSelect::DoCommandAsync() {
    // Skipping ends here, since the reader has to pick.
    Require<ADVScenePlayer>()->CancelSkip();
    const auto selectManager = Find<ADVSelectManager>();
    const auto backlogManager = Find<ADVBacklogManager>();
    if (!Find<ADVScenarioParameterManager>())
        throw Error("ADVScenarioParameterManagerが見つかりません。選択肢実行を中止します。");
    if (!selectManager)
        throw Error("ADVSelectManagerが見つかりません。選択肢UIを作成できません。");
    if (!backlogManager)
        throw Error("ADVBacklogManagerが見つかりません。選択肢のバックログ登録を中止します。");
    if (_commandSelections.empty())
        throw Error("the branch point has no options");

    const Choice choice;
    // Up to three options are stacked, and four or more use the grid. This call must precede
    // CreateSelection, whose buttons go into the layout chosen here.
    ShowAsync(*selectManager, _commandSelections.size() <= VerticalSelectionLimit).Forget();
    backlogManager->RegisterSelectionMessage(CreateSelection(*selectManager, choice, *backlogManager));
    // The inner await gives the picked option and the outer one plays it.
    co_await ADVCommandPlayer::RunAsync(co_await choice.Wait(StopToken()));
}

Task<> ADVCommandSetSelect::ShowAsync(ADVSelectManager& selectManager, bool isVerticalLayout) {
    return selectManager.ShowAsync(isVerticalLayout, false);
}

std::shared_ptr<BacklogSelectionData> ADVCommandSetSelect::CreateButtons(ADVSelectManager& selectManager, Choice source,
                                                                         ADVBacklogManager& backlogManager,
                                                                         bool isAlternative) {
    // ADVCommandSetParam reads this flag when it records the pick, so it is set before an option
    // can play.
    ADVPlayParams::Instance().IsAlternativeSelect = isAlternative;
    const auto entry = std::make_shared<BacklogSelectionData>();
    entry->IsAlternativeEnd = isAlternative;

    for (const auto& [text, option] : _commandSelections) {
        const std::string label = ADVCommandExtensions::ConvertMessage(*this, text);
        const auto selection =
            entry->SelectionDatas.emplace_back(std::make_shared<SelectionData>(SelectionData{label}));
        // Marked before the option plays: it may hold a branch point, which then becomes the backlog's current one.
        const auto onSelect = [source, option, selection, backlog = Ptr(backlogManager)] {
            backlog->FocusSelection(*selection);
            // The captured Choice is const in this lambda, so Set is called on a copy. The copy
            // shares its completion with the waiting command.
            Choice(source).Set(option);
        };
        // The entry for this option was just added, so the size is its id: 1 for the first button,
        // 2 for the second.
        selectManager.Create(label, WasSelectedBefore(QuestionId, int(entry->SelectionDatas.size())), onSelect,
                             isAlternative);
    }
    return entry;
}

Task<> ADVCommandAltSetSelect::ShowAsync(ADVSelectManager& selectManager, bool isVerticalLayout) {
    return selectManager.ShowAsync(isVerticalLayout, true);
}

Task<> ADVCommandAltEnd::DoCommandAsync() {
    ADVDebugLog::Log("オルタナティブエンド コマンドを実行");
    const auto selectManager = Find<ADVSelectManager>();
    // Without a select manager the ending is passed over and the script goes on.
    return selectManager ? selectManager->ShowAltEndTitleAsync(_endTitle) : Done();
}

} // namespace Zarodor::ADV

ADV_COMMAND("選択肢", Zarodor::ADV::ADVCommandSelection)
ADV_COMMAND("ノーマル分岐地点", Zarodor::ADV::ADVCommandSetSelect)
ADV_COMMAND("オルタナティブ分岐地点", Zarodor::ADV::ADVCommandAltSetSelect)
ADV_COMMAND("オルタナティブエンド", Zarodor::ADV::ADVCommandAltEnd)
