#pragma once
#include "client/scenes/events/EventSceneBase.h"
#include "client/ui/modules/TitleHeaderModule.h"
#include "engine/ui/Image.h"

namespace Zav {

class LocalPointRewardsView;
class RaidBossLocalPointCellView;

/// The rewards for the player's points on one boss of a raid. Arrows lead to the other bosses.
class RaidBossLocalPointRewardsPresenter : public EventSceneBase {
  public:
    /// Outlives the screen, for the way back.
    struct Context {
        int DisplayBossId = 0; ///< 0 for the first one
    };

    using EventSceneBase::InitializeAsync;
    Task<> InitializeAsync(EventMaster::Row master, std::shared_ptr<Context> context);

    MODULES(EventSceneBase, _titleHeaderModule)
    FIELDS(_cellView, _localPointRewardsView, _leftArrow, _rightArrow, _soloLiveButton, _multiLiveButton,
           _eventRaidSoloTextImage, _eventRaidMultiTextImage)

  private:
    void UpdateView(int bossId);
    /// The boss that is `step` places away, or 0.
    int GetNeighbour(int step) const;
    /// The selection of bosses will open at this one.
    static void SetSelectBoss(int bossId, Context& context);
    void LoadBossSelect(bool isMulti);

    Ptr<TitleHeaderModule> _titleHeaderModule;
    Ptr<RaidBossLocalPointCellView> _cellView;
    Ptr<LocalPointRewardsView> _localPointRewardsView;
    Ptr<Button> _leftArrow, _rightArrow, _soloLiveButton, _multiLiveButton;
    Ptr<Image> _eventRaidSoloTextImage, _eventRaidMultiTextImage;

    std::map<int, int> _localPoints; ///< by boss
    std::shared_ptr<Context> _context;
};

} // namespace Zav
