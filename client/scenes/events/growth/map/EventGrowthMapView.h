#pragma once
#include "client/scenes/events/growth/map/EventGrowthMapBlockCarousel.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

class EventGrowthMemberIcon;

/// The way and the player's pin, under which it scrolls.
class EventGrowthMapView : public Component {
  public:
    /// A block and its index.
    using Place = std::pair<GrowthBlock, int>;

    /// Completes when the pin stands on the current block, and has the face of the first member.
    Task<> InitializeAsync(GrowthMapStatus mapRes, GrowthMapLayoutConfigMaster::Row layoutMaster,
                           EventGrowthSaveData saved);
    void SetInteractable(bool isInteractable) { _viewMapButton->SetInteractable(isInteractable); }

    /// Walks to a block and returns it. A cancelled walk jumps there.
    Task<Place> MoveBlockAsync(int currentIndex, int nextIndex, CancellationToken token = {});
    /// Each block that the pin reaches.
    const Event<Place>& OnMoveBlock() const { return _onMoveBlock; }
    /// Changes some blocks one after the other. `allBlocks` is how the map looks afterwards.
    Task<> ChangeBlockAsync(std::vector<GrowthBlock> allBlocks, OrderedMap<int, GrowthBlock> affectedBlocks,
                            CancellationToken token = {});

    void SelectBlock(int blockIndex) { _blockCarousel->Select(blockIndex); }
    void UnselectBlock() { _blockCarousel->Unselect(); }
    Task<> RenderFinishedCurrentBlockObjectAsync() { return _blockCarousel->RenderFinishedCurrentObjectAsync(); }

    /// Completes when the popup is open.
    Task<> ShowLivePopupAsync(GrowthBattleEnemyMaster::Row enemyMaster, EventMaster::Row eventMaster);
    /// The player wants to fight.
    const Event<>& OnGoLive() const { return _onGoLive; }

    FIELDS(_blockCarousel, _myPin, _face, _viewMapButton)

  private:
    std::vector<EventGrowthMapBlockModel> ToModels(const std::vector<GrowthBlock>& blocks) const;
    Task<> MovePinAsync(int index, float duration, CancellationToken token = {});
    Place TellPlace(int index) const;
    void ShowWholeMap();

    Ptr<EventGrowthMapBlockCarousel> _blockCarousel;
    Ptr<RectTransform> _myPin;
    Ptr<EventGrowthMemberIcon> _face;
    Ptr<Button> _viewMapButton;

    GrowthMapLayoutConfigMaster::Row _layoutMaster;
    std::shared_ptr<const EventGrowthSaveData> _saved;
    int _currentBlockIndex = 0;
    Event<Place> _onMoveBlock{*this};
    Event<> _onGoLive{*this};
};

} // namespace Zav
