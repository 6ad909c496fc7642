/*
 * Records the messages and choices of a story in _logData and shows them as rows while the log is
 * open. Open rebuilds the rows from the whole record; Close destroys them but keeps the record.
 * Register appends an entry and adds its row at once if the view is showing. The rows are thus
 * disposable, and _logData is what lasts.
 */
#include "framework/adv/backlog/ADVBacklogManager.h"

#include "engine/ui/scroll/ScrollView.h"
#include "framework/adv/backlog/ADVViewBacklogNode.h"
#include "framework/adv/sound/ADVSoundManager.h"

namespace Zarodor::ADV {

void ADVBacklogManager::Awake() {
    // The opener and the blocker behind the log share one toggle, so a click on either closes an
    // open log.
    for (const Ptr<Button>& button : {_logOpener, _blocker->GetComponent<Button>()})
        if (button)
            button->OnClick().Subscribe([this] { OnClickLogEvent(); }).AddTo(*this);
}

void ADVBacklogManager::Open() {
    // Open may be called while rows exist; without this each entry would appear twice.
    RemoveRows();
    for (const auto& entry : _logData)
        AddRow(*entry);
    _view->SetActive(true);
    _blocker->SetActive(true);
    UpdateEmptyMessage();
    ScrollToNewestAsync().Forget();
}

void ADVBacklogManager::Close() {
    StopLogVoice();
    RemoveRows();
    _view->SetActive(false);
    _blocker->SetActive(false);
}

void ADVBacklogManager::OnClickLogEvent() {
    if (_blocker->IsActive())
        Close();
    else
        Open();
}

void ADVBacklogManager::RegisterSelectionMessage(std::shared_ptr<BacklogSelectionData> data) {
    // The manager and the log share this object, so FocusSelection changes the logged entry
    // itself.
    _currentBacklogSelectionData = data;
    Register(std::move(data));
}

void ADVBacklogManager::FocusSelection(const SelectionData& selection) {
    if (_currentBacklogSelectionData)
        for (const auto& option : _currentBacklogSelectionData->SelectionDatas)
            option->IsFocused = option.get() == &selection;
}

void ADVBacklogManager::Register(std::shared_ptr<BacklogData> data) {
    _logData.push_back(std::move(data));
    if (_view->IsActiveInScene()) {
        AddRow(*_logData.back());
        UpdateEmptyMessage();
    }
}

void ADVBacklogManager::AddRow(const BacklogData& data) {
    // Tested first, because a choice is a BacklogData too and would otherwise get a message row.
    if (const auto* choice = dynamic_cast<const BacklogSelectionData*>(&data)) {
        auto& row = Copy(*_selectionNodePrefab, _logContentParent.Get());
        row.Initialize(choice->SelectionDatas, choice->IsAlternativeEnd);
        _nodes.push_back(row);
        return;
    }
    auto& row = Copy(*_backlogNodePrefab, _logContentParent.Get());
    row.Initialize(data);
    // The handler keeps its own copy of the replay action and does not refer to the entry.
    if (data.HasVoice())
        row.OnClickVoiceIcon().Subscribe([this, replay = data.VoiceAction] {
            if (const auto sound = _provider->Get<ADVSoundManager>())
                sound->StopAllVoices(); // the latest message may still be spoken
            replay();
        });
    _nodes.push_back(row);
}

void ADVBacklogManager::RemoveRows() {
    for (const auto& row : std::exchange(_nodes, {}))
        row->gameObject().Destroy();
}

void ADVBacklogManager::UpdateEmptyMessage() {
    if (_emptyMessage)
        _emptyMessage->SetActive(_logData.empty());
}

void ADVBacklogManager::StopLogVoice() {
    if (const auto sound = _provider->Get<ADVSoundManager>())
        sound->StopLogVoice();
}

Task<> ADVBacklogManager::ScrollToNewestAsync() {
    // The content's size is up to date only after the layout has taken in the new rows, and the
    // comparison below depends on it.
    co_await AfterLayout(DestroyToken());
    const auto list = _logContentParent->GetComponentInParent<ScrollView>();
    _contentScrollbar->gameObject().SetActive(list->Content()->Size().y > list->Viewport().Size().y);
    _contentScrollbar->SetValueSilently(1); // it may still be at 0 from a shorter list, and only reports changes
    _contentScrollbar->SetValue(0);
}

} // namespace Zarodor::ADV

COMPONENT(Zarodor::ADV::ADVBacklogManager)
