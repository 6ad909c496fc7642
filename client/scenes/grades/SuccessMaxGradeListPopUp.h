#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Image.h"
#include "framework/list/ListManager.h"
#include "shared/masters/GradeMusicListMaster.h"

namespace Zav {

class GradeIcon;

struct SuccessMaxGradeCellModel {
    GradeSeasonMaster::Row SeasonMaster; ///< null for a season without a row
    int GradeStep = 0;                   ///< 0 when no grade was passed
};

/// A season with the highest grade that the player passed in it.
class SuccessMaxGradeListCell : public Zarodor::List::ListItemViewBase<SuccessMaxGradeCellModel> {
  public:
    void UpdateData(const SuccessMaxGradeCellModel& model) override;

    FIELDS(_banner, _icon, _emptyObject, _periodText)

  private:
    Ptr<Image> _banner;
    Ptr<GradeIcon> _icon;
    Ptr<GameObject> _emptyObject;
    Ptr<Label> _periodText;
};

class SuccessMaxGradeListView
    : public Zarodor::List::VerticalGridListManager<SuccessMaxGradeListCell, SuccessMaxGradeCellModel> {};

/// Lists all seasons, newest first.
class SuccessMaxGradeListPopUp : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;

    MORE_FIELDS(ZavPopupContentBase, _listView)

  private:
    Ptr<SuccessMaxGradeListView> _listView;
};

} // namespace Zav
