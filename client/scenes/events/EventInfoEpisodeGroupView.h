#pragma once
#include "client/ui/cards/CardMarks.h"
#include "client/ui/lists/SelectableList.h"
#include "engine/ui/Label.h"
#include "shared/masters/EventOverwriteMaster.h"

namespace Zav {

/// An event whose stories belong to the same series.
class EventInfoEpisodeGroupCell : public SelectableListItemViewBase<EventGroupMaster::Row> {
  public:
    void UpdateData(const EventGroupMaster::Row& master) override;

    MORE_FIELDS(SelectableListItemViewBase, many(2, _views), _novaTitle, _originUnitLogo, _InactiveImage)

  private:
    std::vector<Ptr<GameObject>> _views; ///< by `EventGroupDisplayType`
    Ptr<Label> _novaTitle;
    Ptr<UnitLogo> _originUnitLogo;
    Ptr<GameObject> _InactiveImage; ///< for an event that has not begun
};

/// A button that leads to earlier stories, or opens a list of them.
class EventInfoEpisodeGroupView
    : public SelectableVerticalGridListManager<EventInfoEpisodeGroupCell, EventGroupMaster::Row> {
  public:
    /// The button then opens and closes the list. May be called again.
    void Initialize();
    const Event<>& OnClickEpisodeButton() const { return _episodeSelectButton->OnClick(); }

    MORE_FIELDS(SelectableVerticalGridListManager, _episodeSelectButton, _scrollView)

  private:
    Ptr<Button> _episodeSelectButton;
    Ptr<GameObject> _scrollView;
    bool _isInitialized = false;
};

} // namespace Zav
