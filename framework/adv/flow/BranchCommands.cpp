/*
 * Picks a route by the story's variables, or lets the reader pick one, and records selections for
 * the host. A route's nested list is split at each @Else into a chain of nodes. Playing starts at
 * the head and takes the first node whose condition holds; in select mode, labelled nodes are
 * offered as buttons instead. ADVCommandSetParam assigns the variables that such conditions can
 * read. Initialize has to parse the formulas before the commands run.
 */
#include "framework/adv/flow/BranchCommands.h"

#include "engine/core/Text.h"
#include "framework/adv/choices/ADVSelectManager.h"
#include "framework/adv/script/ADVScenePlayer.h"
#include "framework/adv/script/ADVUtility.h"
#include "framework/adv/settings/ADVPlayParams.h"
#include "framework/adv/variables/ADVScenarioParameterManager.h"

namespace Zarodor::ADV {

void ADVCommandElse::Initialize() {
    _formulaText = Trim(_formulaText);
    // Without text there is no condition to parse, and EvaluateCondition then takes the node as
    // holding.
    if (_formulaText.empty())
        return;
    _formula = CondFormula::Parse(_formulaText);
    if (!_formula)
        ADVDebugLog::LogError("処理できない条件式です: '" + _formulaText + "'");
}

std::vector<std::string> ADVCommandElse::ParamNames() const {
    return _formula ? _formula->ParamNames() : std::vector<std::string>();
}

void ADVCommandElse::SetInnerCommands(const ADVCommandList& list) {
    ADVCommandElse* node = this;
    ADVCommandList commands;
    // Commands collect until the next @Else closes the current node. For [a, @Else, b, @Else, c]
    // this node gets a, the first @Else gets b and the second gets c.
    for (const auto& command : list) {
        // The exact type is compared because ADVCommandIf and ADVCommandSkipScreenSetting derive
        // from ADVCommandElse. A dynamic_cast would take a nested route for another node of this
        // chain.
        if (const ADVCommandBase& object = *command; typeid(object) != typeid(ADVCommandElse)) {
            commands.push_back(command);
            continue;
        }
        const auto next = std::static_pointer_cast<ADVCommandElse>(command);
        node->_commandPlayerForTrue = ADVCommandPlayer(std::exchange(commands, {}));
        node->_elseCommand = next;
        node = next.get();
    }
    // The last node gets what remains; without an @Else that is the whole list, and it goes to
    // this node.
    node->_commandPlayerForTrue = ADVCommandPlayer(std::move(commands));
}

bool ADVCommandElse::IsOfferedAsChoice() const {
    return ADVPlayParams::Instance().IsSelectCondMode && !_condText.empty();
}

Task<> ADVCommandElse::PlayChainAsync(bool canContinuouslyPlay) {
    return IsOfferedAsChoice() ? DoCommandSelectModeAsync() : EvaluateCondition(canContinuouslyPlay);
}

Task<> ADVCommandElse::EvaluateCondition(bool canContinuouslyPlay) {
    const auto variables = Find<ADVScenarioParameterManager>();
    if (!variables) {
        ADVDebugLog::LogError("ADVScenarioParameterManagerが取得できません");
        return Done();
    }
    // The first node that holds wins. With the conditions q1=1, q1=2 and none, and q1 at 3, the
    // first two fail and the third plays.
    for (ADVCommandElse* node = this; node; node = node->_elseCommand.lock().get()) {
        // PlayChainAsync has already checked the head. A later node with a label stops the
        // evaluation and offers itself and the nodes after it.
        if (node != this && node->IsOfferedAsChoice())
            return node->DoCommandSelectModeAsync();
        if (node->_formulaText.empty() || variables->Evaluate(node->_formula)) {
            // The permission comes from the head's own parameter, so a route reached through @Else
            // sets this to false. It is set before the route plays, because a nested route may set
            // it again.
            ADVPlayParams::Instance().CanContinuousPlay = node == this && canContinuouslyPlay;
            return node->_commandPlayerForTrue.DoCommandAsync();
        }
    }
    // No condition held, so nothing plays and CanContinuousPlay keeps its value.
    return Done();
}

void ADVCommandElse::ReadSelections(OrderedMap<std::string, ADVCommandPlayer>& selections) const {
    for (const ADVCommandElse* node = this; node; node = node->_elseCommand.lock().get()) {
        // The label is the 条件 text, else the formula, else "@Else". Two nodes with neither text
        // would both be "@Else", which throws below.
        const std::string label = !node->_condText.empty()      ? node->_condText
                                  : !node->_formulaText.empty() ? node->_formulaText
                                                                : "@Else";
        if (selections.contains(label))
            throw Error("two routes have the label " + label);
        selections[label] = node->_commandPlayerForTrue;
    }
}

Task<> ADVCommandElse::DoCommandSelectModeAsync() {
    // The reader has to choose, so both kinds of skipping end before the buttons appear.
    Require<ADVScenePlayer>()->CancelSkip();
    ADVPlayParams::Instance().IsSkipToSelection = false;
    OrderedMap<std::string, ADVCommandPlayer> selections;
    ReadSelections(selections);

    const auto selectManager = Require<ADVSelectManager>();
    // Routes use the vertical layout whatever their number, unlike the options of
    // ADVCommandSetSelect.
    co_await selectManager->ShowAsync(true, false);
    Completion<ADVCommandPlayer> chosen;
    // Each callback holds its own copy of the route and a copy of chosen that completes the wait
    // below. The lambda is mutable so that it can call Set on its copy.
    for (const auto& [label, player] : selections)
        selectManager->Create(
            ADVCommandExtensions::ConvertMessage(*this, label), false,
            [chosen, player]() mutable { chosen.Set(player); }, false);
    const ADVCommandPlayer route = co_await chosen.Wait(StopToken());
    co_await route.DoCommandAsync();
}

ADVCommandParams ADVCommandIf::Params() {
    ADVCommandParams params = ADVCommandElse::Params();
    params.push_back(Optional("エピソードスキップ", _canContinuousPlay));
    return params;
}

void ADVCommandIf::SetNestedCommands(ADVCommandList commandList) {
    // The split comes first because the list is moved away afterwards. The base must keep that
    // list: the nodes are linked by weak pointers and would otherwise expire, which would cut the
    // chain after the head.
    SetInnerCommands(commandList);
    IADVCommandNest::SetNestedCommands(std::move(commandList));
}

Task<> ADVCommandIf::DoCommandAsync() {
    // A value that ParseBool cannot read counts as false.
    return PlayChainAsync(ADVUtility::ParseBool(_canContinuousPlay).value_or(false));
}

void ADVCommandSkipScreenSetting::SetNestedCommands(ADVCommandList commandList) {
    SetInnerCommands(commandList);
    IADVCommandNest::SetNestedCommands(std::move(commandList));
}

Task<> ADVCommandSkipScreenSetting::DoCommandAsync() {
    // The nested list is played directly, one command after another, without evaluating a
    // condition of this node.
    if (ADVPlayParams::Instance().IsSkipToSelection)
        for (const auto& command : NestedCommandList())
            co_await ADVCommandPlayer::RunAsync(command);
}

void ADVCommandSetParam::Initialize() {
    _formulaText = Trim(_formulaText);
    ADVDebugLog::Log("ADVCommandSetParam.Initialize: _formulaText='" + _formulaText + "'");
    // Empty text is not reported here; DoCommandAsync logs it if the command runs.
    _formula = AssignFormula::Parse(_formulaText);
    if (_formula)
        ADVDebugLog::Log(Format("代入式パース成功: ParamName='{0}', Op={1}, Expr='{2}'", _formula->ParamName,
                                _formula->OperatorType, _formula->Expr));
    else if (!_formulaText.empty())
        ADVDebugLog::LogError("処理できない代入式です:'" + _formulaText + "'");
}

Task<> ADVCommandSetParam::DoCommandAsync() {
    const auto variables = Find<ADVScenarioParameterManager>();
    if (!variables) {
        ADVDebugLog::LogError("ADVScenarioParameterManagerが取得できません。パラメータ設定をスキップします。");
    } else if (!_formula) {
        ADVDebugLog::LogError("パラメータ式が無効です：" + _formulaText);
    } else {
        // The variable is assigned first and then read back, so the recorded option is its new
        // value.
        variables->Evaluate(*_formula);
        RecordSelection(variables->GetParameter(_formula->ParamName).value_or(""));
    }
    return Done();
}

void ADVCommandSetParam::RecordSelection(const std::string& value) const {
    // For q12=2 the name is q12: without its first character it gives question 12, and the value 2
    // is the option. If either is not an integer, nothing is recorded, but the variable stays
    // assigned.
    const auto optionId = ADVUtility::ParseInt(value),
               questionId = ADVUtility::ParseInt(Substring(_formula->ParamName, 1));
    if (!optionId || !questionId) {
        ADVDebugLog::LogError("選択記録エラー:" + _formulaText +
                              ":Exception=the question and the option must be integers, as in q1=2");
        return;
    }
    // CreateButtons sets the flag at each branch point, so it tells which kind of branch point was
    // shown last.
    ADVPlayParams::SelectionsToSave.push_back({*questionId, *optionId, ADVPlayParams::Instance().IsAlternativeSelect});
    ADVDebugLog::Log(Format("選択記録成功:{0}:Value={1}", _formulaText, *optionId));
}

std::vector<std::string> ADVCommandSetParam::ParamNames() const {
    return _formula ? _formula->ParamNames() : std::vector<std::string>();
}

} // namespace Zarodor::ADV

ADV_COMMAND("@Else", Zarodor::ADV::ADVCommandElse)
ADV_COMMAND("ノーマル分岐ルート", Zarodor::ADV::ADVCommandIf)
ADV_COMMAND("オルタナティブ分岐ルート", Zarodor::ADV::ADVCommandAltIf)
ADV_COMMAND("スキップ用画面設定", Zarodor::ADV::ADVCommandSkipScreenSetting)
ADV_COMMAND("選択記録", Zarodor::ADV::ADVCommandSetParam)
