#pragma once
#include "client/ui/grades/GradeSelectListCellModel.h"
#include "client/ui/lists/ContextList.h"
#include "framework/list/ListManager.h"

namespace Zav {

/// A floor of the tower, with a different look after its grade is passed.
class GradeSelectTowerObject : public Component {
  public:
    void SetActive(bool isSuccess);

    FIELDS(_normalTowerObject, _successTowerObject)

  private:
    Ptr<GameObject> _normalTowerObject, _successTowerObject;
};

/// The cell for a floor. The floor itself is downloaded.
class GradeBackgroundListCell
    : public Zarodor::List::ListItemViewBase<GradeRow, std::shared_ptr<GradeSelectListCellContext>> {
  public:
    void UpdateData(const GradeRow& model) override;
    Task<> LoadTowerAsync();
    std::string GetTowerLayerName(int gradeStep) const;
    void UpdateTowerGraphic();

    FIELDS(_towerTransform)

  private:
    Ptr<Transform> _towerTransform;
    GradeRow _data;
    Ptr<GradeSelectTowerObject> _towerObject; ///< null until it is loaded
    bool _initialised = false;
};

/// The tower in the background of the grades, with one floor for each.
class GradeBackgroundListView
    : public ContextList<Zarodor::List::VerticalGridListManager<GradeBackgroundListCell, GradeRow,
                                                                std::shared_ptr<GradeSelectListCellContext>>,
                         GradeBackgroundListCell, std::shared_ptr<GradeSelectListCellContext>> {
  public:
    void UpdateTowerGraphic(const GradeSelectListCellModel& model);

  protected:
    /// The cells are not recycled.
    int GetListCount() const override { return INT_MAX; }
};

} // namespace Zav
