#pragma once
#include "client/ui/controls/LoopText.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Toggle.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/masters/JukeboxMaster.h"

namespace Zav {

class AudioDramaListRowItem : public Component {
  public:
    /// Only a drama that the player owns can be selected.
    void Init(const std::string& title, bool isOwned, std::function<void()> onSelect);
    void SetDescription(const std::string& text) { _descriptionText->SetText(text); }

    FIELDS(_titleLoopText, _descriptionText, own(_selectButton), _ownedMark, _lockedMark)

  private:
    Ptr<LoopText> _titleLoopText;
    Ptr<Label> _descriptionText;
    Ptr<Button> _selectButton;
    Ptr<GameObject> _ownedMark, _lockedMark;
    Zarodor::AutoCancellationTokenSource _titleLoopTextCanceller{*this};
};

/// Lists the available audio dramas by id.
class AudioDramaListView : public Component {
  public:
    void Initialize() { Refresh(); }
    void Refresh();
    void SetupFilterIfNeeded();
    void RefreshList();

    static Task<> OpenPlaybackPopupAsync(AudioDramaMaster::Row master);

    FIELDS(copied(_rowItemPrefab), _rowContainer, _ownedOnlyToggle, _ownedOnlyLabel, _emptyMessage)

  private:
    Ptr<AudioDramaListRowItem> _rowItemPrefab;
    Ptr<Transform> _rowContainer;
    Ptr<Toggle> _ownedOnlyToggle;
    Ptr<Label> _ownedOnlyLabel;
    Ptr<GameObject> _emptyMessage;

    std::vector<Ptr<GameObject>> _rows;
    bool _showOwnedOnly = false, _filterInitialized = false;
};

} // namespace Zav
