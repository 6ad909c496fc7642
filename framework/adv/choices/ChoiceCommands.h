#pragma once
#include "engine/core/OrderedMap.h"
#include "framework/adv/backlog/BacklogData.h"
#include "framework/adv/script/ADVCommandPlayer.h"

#include <memory>
#include <string>

namespace Zarodor::ADV {

class ADVBacklogManager;
class ADVSelectManager;

/// ［選択肢：text］ is an option of a branch point. The commands up to the next option belong to it.
class ADVCommandSelection : public ADVCommandBase {
  public:
    std::string MessageText;

    ADVCommandParams Params() override { return {Required(MessageText)}; }
    Task<> DoCommandAsync() override;
    void SetCommandPlayer(ADVCommandList list) { _commandPlayer = ADVCommandPlayer(std::move(list)); }

  private:
    ADVCommandPlayer _commandPlayer;
};

/// ［ノーマル分岐地点：1］ offers its options, and plays the one that the reader picks.
class ADVCommandSetSelect : public ADVCommandBase, public IADVCommandNest {
  public:
    /// More options than this are laid out in a grid.
    static constexpr int VerticalSelectionLimit = 3;
    /// Receives the option that was picked.
    using Choice = Completion<std::shared_ptr<ADVCommandSelection>>;

    int QuestionId = 0;

    ADVCommandParams Params() override { return {Required(QuestionId)}; }
    FastForwardMode FastForward() const override { return FastForwardMode::StopBefore; }
    void SetNestedCommands(ADVCommandList commandList) override;
    Task<> DoCommandAsync() override;

  protected:
    /// Adds a button for each option, and returns the entry for the backlog.
    virtual std::shared_ptr<BacklogSelectionData> CreateSelection(ADVSelectManager& selectManager, Choice source,
                                                                  ADVBacklogManager& backlogManager) {
        return CreateButtons(selectManager, source, backlogManager, false);
    }
    virtual Task<> ShowAsync(ADVSelectManager& selectManager, bool isVerticalLayout);

    std::shared_ptr<BacklogSelectionData> CreateButtons(ADVSelectManager& selectManager, Choice source,
                                                        ADVBacklogManager& backlogManager, bool isAlternative);

  private:
    OrderedMap<std::string, std::shared_ptr<ADVCommandSelection>> _commandSelections;
};

/// ［オルタナティブ分岐地点：1］ is a branch point that can lead to an alternative ending, and says so.
class ADVCommandAltSetSelect : public ADVCommandSetSelect {
  protected:
    std::shared_ptr<BacklogSelectionData> CreateSelection(ADVSelectManager& selectManager, Choice source,
                                                          ADVBacklogManager& backlogManager) override {
        return CreateButtons(selectManager, source, backlogManager, true);
    }
    Task<> ShowAsync(ADVSelectManager& selectManager, bool isVerticalLayout) override;
};

/// ［オルタナティブエンド：title］ shows an ending, whose button ends the story.
class ADVCommandAltEnd : public ADVCommandBase {
  public:
    ADVCommandParams Params() override { return {Required(_endTitle)}; }
    FastForwardMode FastForward() const override { return FastForwardMode::StopBefore; }
    Task<> DoCommandAsync() override;

  private:
    std::string _endTitle;
};

} // namespace Zarodor::ADV
