#pragma once
#include "client/scenes/musicselect/MusicSelectModel.h"
#include "client/ui/lists/SelectableList.h"
#include "client/ui/music/ViewTypeToggles.h"
#include "engine/ui/Label.h"

namespace Zav {

class ClearInfoView;

/// The state that a song list shares with its folder cells.
struct MusicFolderContext {
    std::shared_ptr<const IMusicSelectModel> MusicSelectModel;
    ChartDifficulty CurrentDifficulty = ChartDifficulty::Easy;
    bool IsForceFairUseOnly = false;
    ViewTypeContainers ViewTypes;

    /// The charts that determine a folder's count and lamp.
    ChartList GetCharts(const MusicFolderModel& folder) const;
};

/// The weakest results among a folder's charts. A rank is empty unless every chart has one.
struct FolderLamp {
    std::optional<Shared::ComboRank> ComboRank;
    std::optional<Shared::ScoreRank> ScoreRank;
    Shared::ClearRank ClearRank = Shared::ClearRank::NotClear;
    int ClearCount = 0;

    static FolderLamp Of(const ChartList& charts, ScoreViewType scoreViewType);
};

/// A folder in the list of folders, or the open one above its songs.
class MusicSelectFolderCell : public SelectableListItemViewBase<FolderPtr, std::shared_ptr<MusicFolderContext>> {
  public:
    /// Null shows the previous folder again, or hides the cell if there was none.
    void UpdateData(const FolderPtr& model) override;
    void SetActive(bool isActive) { gameObject().SetActive(isActive); }

    FIELDS(own(_button), _name, _clearInfoView, optional(_musicCount))

  private:
    Ptr<Label> _name, _musicCount;
    Ptr<ClearInfoView> _clearInfoView;
    FolderPtr _model;
};

class MusicSelectFolderListView
    : public SelectableVerticalGridListManager<MusicSelectFolderCell, FolderPtr, std::shared_ptr<MusicFolderContext>> {
};

} // namespace Zav
