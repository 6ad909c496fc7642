#pragma once
#include "framework/adv/script/ADVCommandPlayer.h"
#include "framework/adv/variables/Formulas.h"

#include <optional>
#include <string>
#include <vector>

namespace Zarodor::ADV {

// Commands that pick a route by the story's variables, and that set those.

/// ［@Else：q1=2、条件：label］ is one node of a branch route's chain. Without a condition it always holds.
class ADVCommandElse : public ADVCommandBase, public IADVCommandRefParams {
  public:
    ADVCommandParams Params() override { return {Optional(_formulaText), Optional("条件", _condText)}; }
    void Initialize() override;
    Task<> DoCommandAsync() override { return PlayChainAsync(false); }
    std::vector<std::string> ParamNames() const override;

    /// Splits a nested list at each @Else, and makes this node the head of the chain.
    void SetInnerCommands(const ADVCommandList& list);
    /// Plays this node if its condition holds, else the rest of the chain.
    Task<> EvaluateCondition(bool canContinuouslyPlay);
    /// Adds the label and the commands of this node and of those after it. Throws when a label repeats.
    void ReadSelections(OrderedMap<std::string, ADVCommandPlayer>& selections) const;
    /// Lets the reader pick the node.
    Task<> DoCommandSelectModeAsync();

  protected:
    Task<> PlayChainAsync(bool canContinuouslyPlay);

  private:
    bool IsOfferedAsChoice() const;

    std::string _formulaText, _condText;
    std::optional<CondFormula> _formula;
    ADVCommandPlayer _commandPlayerForTrue;
    /// Owned by the nested list of the chain's head.
    std::weak_ptr<ADVCommandElse> _elseCommand;
};

/// ［ノーマル分岐ルート：q1=1、条件：label、エピソードスキップ：true］
class ADVCommandIf : public ADVCommandElse, public IADVCommandNest {
  public:
    ADVCommandParams Params() override;
    FastForwardMode FastForward() const override { return FastForwardMode::Run; }
    void SetNestedCommands(ADVCommandList commandList) override;
    Task<> DoCommandAsync() override;

  private:
    std::string _canContinuousPlay;
};

/// ［オルタナティブ分岐ルート：］ is the same after an alternative branch point.
class ADVCommandAltIf : public ADVCommandIf {};

/// ［スキップ用画面設定：］ sets the stage for a reader who fast-forwarded to here, and does nothing otherwise.
class ADVCommandSkipScreenSetting : public ADVCommandElse, public IADVCommandNest {
  public:
    FastForwardMode FastForward() const override { return FastForwardMode::StopAfter; }
    void SetNestedCommands(ADVCommandList commandList) override;
    Task<> DoCommandAsync() override;
};

/// ［選択記録：q12=2］ assigns a variable, and records option 2 of question 12 for the host.
class ADVCommandSetParam : public ADVCommandBase, public IADVCommandRefParams {
  public:
    ADVCommandParams Params() override { return {Required(_formulaText)}; }
    void Initialize() override;
    Task<> DoCommandAsync() override;
    std::vector<std::string> ParamNames() const override;

  private:
    void RecordSelection(const std::string& value) const;

    std::string _formulaText;
    std::optional<AssignFormula> _formula;
};

} // namespace Zarodor::ADV
