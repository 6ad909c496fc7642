#pragma once
#include "engine/ui/controls/Button.h"
#include "engine/ui/scroll/Scrollbar.h"
#include "framework/adv/ADVFunctionProvider.h"
#include "framework/adv/backlog/BacklogData.h"

#include <functional>
#include <memory>
#include <vector>

namespace Zarodor::ADV {

class ADVViewBacklogNode;
class ADVViewBacklogSelectionNode;

/// Keeps every message and choice of the story, and shows them on the log screen.
class ADVBacklogManager : public Component {
  public:
    void Awake() override;
    /// Builds a row for each entry, and scrolls to the newest.
    virtual void Open();
    virtual void Close();
    /// Opens or closes the log.
    void OnClickLogEvent();
    bool IsOpen() const { return _view->IsActive(); }

    void RegisterMessage(BacklogData data) { Register(std::make_shared<BacklogData>(std::move(data))); }
    void RegisterSelectionMessage(std::shared_ptr<BacklogSelectionData> data);
    /// Marks an option of the latest branch point as the one that was picked.
    void FocusSelection(const SelectionData& selection);
    /// The voice replay of the newest entry, or null.
    std::function<void()> GetCurrentVoiceAction() const {
        return _logData.empty() ? nullptr : _logData.back()->VoiceAction;
    }
    /// Oldest first.
    const std::vector<std::shared_ptr<BacklogData>>& Entries() const { return _logData; }

    FIELDS(_view, _contentScrollbar, copied(_backlogNodePrefab), copied(_selectionNodePrefab), _blocker, _logOpener,
           link(_provider), optional(_emptyMessage), _logContentParent)

  private:
    void Register(std::shared_ptr<BacklogData> data);
    void AddRow(const BacklogData& data);
    void RemoveRows();
    void UpdateEmptyMessage();
    void StopLogVoice();
    Task<> ScrollToNewestAsync();

    Ptr<GameObject> _view;
    Ptr<Scrollbar> _contentScrollbar;
    Ptr<ADVViewBacklogNode> _backlogNodePrefab;
    Ptr<ADVViewBacklogSelectionNode> _selectionNodePrefab;
    Ptr<GameObject> _blocker;
    Ptr<Button> _logOpener;
    Ptr<ADVFunctionProvider> _provider;
    Ptr<GameObject> _emptyMessage;
    Ptr<Transform> _logContentParent;
    std::vector<std::shared_ptr<BacklogData>> _logData;
    std::vector<Ptr<ADVViewBacklogNode>> _nodes;
    std::shared_ptr<BacklogSelectionData> _currentBacklogSelectionData;
};

} // namespace Zarodor::ADV
