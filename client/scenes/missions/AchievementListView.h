#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/lists/ContextList.h"
#include "client/ui/lists/FittedList.h"
#include "client/ui/lists/SelectableList.h"
#include "engine/ui/Label.h"
#include "shared/masters/MissionMasters.h"
#include "shared/outgame/Enums.h"

namespace Zav {

class CharacterModule;
class RewardIcon;
class UsingNumberGauge;

/// An achievement with the player's progress.
using AchievementRow = std::pair<AchievementMaster::Row, int>;

struct AchievementListContext {
    // Called after a reward was collected.
    std::function<Task<>()> OnCompleted;
    std::function<void(MissionCategory, int change)> OnAddCategoryBadge;
    Ptr<Zav::CharacterModule> CharacterModule; ///< thanks the player for collecting a reward
};

/// The common parts of an achievement in both lists.
class AchievementView : public Component {
  public:
    void Show(const AchievementRow& row);

    FIELDS(_normalBackground, _eventBackground, _rewardIcon, _descriptions, _gauge)

  private:
    Ptr<GameObject> _normalBackground, _eventBackground;
    Ptr<RewardIcon> _rewardIcon;
    std::vector<Ptr<Label>> _descriptions;
    Ptr<UsingNumberGauge> _gauge;
};

/// The button of the list opens the details.
class AchievementListCell : public SelectableListItemViewBase<AchievementRow, AchievementListContext> {
  public:
    void Awake() override;
    void UpdateData(const AchievementRow& row) override;

    FIELDS(_button, own(_view), _receiveButton)

  private:
    Ptr<AchievementView> _view;
    Ptr<Button> _receiveButton;
    AchievementRow _row;
};

class AchievementListView
    : public ContextList<SelectableVerticalGridListManager<AchievementListCell, AchievementRow, AchievementListContext>,
                         AchievementListCell, AchievementListContext> {
  public:
    void SetData(std::vector<AchievementRow> rows, AchievementListContext context, float contentPosition = 0) {
        Initialize(std::move(context));
        SetList(std::move(rows), contentPosition);
    }
};

/// Its button has no function.
class AchievementGetListCell : public SelectableListItemViewBase<AchievementRow> {
  public:
    void UpdateData(const AchievementRow& row) override { _view->Show(row); }

    MORE_FIELDS(SelectableListItemViewBase<AchievementRow>, own(_view))

  private:
    Ptr<AchievementView> _view;
};

class AchievementGetListView : public SelectableVerticalGridListManager<AchievementGetListCell, AchievementRow> {
  public:
    void SetData(std::vector<AchievementRow> rows) {
        Initialize();
        SetList(std::move(rows));
    }
};

/// Lists the achievements whose rewards were just collected.
class AchievementCompletePopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is closed.
    Task<> ShowAsync(std::vector<int> completedAchievements);

    MORE_FIELDS(ZavPopupContentBase, _view, _listFrame)

  private:
    Ptr<AchievementGetListView> _view;
    Ptr<FittedList> _listFrame;
};

} // namespace Zav
