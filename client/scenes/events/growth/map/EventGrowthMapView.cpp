/*
 * Walks the player's pin along a carousel of blocks and shows how the blocks change.
 * InitializeAsync has to come first, as it stores the layout, the saved data and the current index
 * that go into each cell's model. A walk scrolls, moves the pin and publishes the block, step by
 * step. Changed blocks are animated in their cells, and then the whole list is replaced.
 */
#include "client/scenes/events/growth/map/EventGrowthMapView.h"

#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/events/growth/EventGrowthMapButton.h"
#include "client/scenes/events/growth/battle/EventGrowthGoBattlePopup.h"
#include "client/scenes/events/growth/map/EventGrowthMapViewPopup.h"

COMPONENT(Zav::EventGrowthMapView)

namespace Zav {

constexpr float ScrollSeconds = 0.35f, StepSeconds = 0.5f;

Task<> EventGrowthMapView::InitializeAsync(GrowthMapStatus mapRes, GrowthMapLayoutConfigMaster::Row layoutMaster,
                                           EventGrowthSaveData saved) {
    _layoutMaster = std::move(layoutMaster);
    _saved = std::make_shared<EventGrowthSaveData>(std::move(saved));
    // Set before the models are built, because ToModels copies the index into each of them.
    _currentBlockIndex = mapRes.CurrentBlockIndex;
    _blockCarousel->SetData(ToModels(mapRes.Blocks));
    _blockCarousel->Select(_currentBlockIndex, true, 0);
    AddSE(_viewMapButton->OnClick()).Subscribe([this] { ShowWholeMap(); });
    co_await MovePinAsync(_currentBlockIndex, 0);
    // Without members there is no first one to ask for a card, so the icon gets null.
    co_await _face->SetDataAsync(mapRes.Members.empty() ? nullptr : mapRes.Members.front().ToCard());
}

std::vector<EventGrowthMapBlockModel> EventGrowthMapView::ToModels(const std::vector<GrowthBlock>& blocks) const {
    std::vector<EventGrowthMapBlockModel> models;
    for (const GrowthBlock& block : blocks)
        models.push_back({block, _layoutMaster, _saved, _currentBlockIndex});
    return models;
}

void EventGrowthMapView::ShowWholeMap() {
    // A copy of the items. Their index dates from the last SetData, and a walk changes only the
    // field of this view, so it is written into the copies here.
    auto blocks = _blockCarousel->Items();
    for (EventGrowthMapBlockModel& block : blocks)
        block.CurrentBlockIndex = _currentBlockIndex;
    ShowPopupAsync<EventGrowthMapViewPopup>(std::move(blocks), _currentBlockIndex).Forget();
}

// ---- a move

Task<> EventGrowthMapView::MovePinAsync(int index, float duration, CancellationToken token) {
    // If the carousel has no cell for the block, the pin stays where it is and the task is
    // complete at once. Otherwise only its height changes.
    const auto cell = _blockCarousel->GetCellInstance(index);
    if (!cell)
        return Done();
    const Vector3 place = _myPin->Position();
    return MoveTo(*_myPin, {place.x, cell->BlockWorldPosY(), place.z}, duration)
        .Wait(std::move(token), WhenCanceled::CompleteQuietly);
}

EventGrowthMapView::Place EventGrowthMapView::TellPlace(int index) const {
    const Place place(_blockCarousel->Items().at(size_t(index)).Block, index);
    _onMoveBlock.Publish(place);
    return place;
}

Task<EventGrowthMapView::Place> EventGrowthMapView::MoveBlockAsync(int currentIndex, int nextIndex,
                                                                   CancellationToken token) {
    // Set before the walk, so the whole map already shows the destination when it is opened on the
    // way.
    _currentBlockIndex = nextIndex;
    Place reached(_blockCarousel->Items().at(size_t(nextIndex)).Block, nextIndex);
    // A walk from 3 to 5 publishes 4 and then 5. If the next index is not higher than the current
    // one, no step is taken and the block is returned without an event.
    for (int step = currentIndex + 1; step <= nextIndex && !token.IsCanceled(); ++step) {
        _blockCarousel->Select(step, true, ScrollSeconds);
        co_await MovePinAsync(step, StepSeconds, token);
        reached = TellPlace(step);
    }
    if (token.IsCanceled()) {
        _blockCarousel->Select(nextIndex, true, 0);
        MovePinAsync(nextIndex, 0).Forget();
        reached = TellPlace(nextIndex);
    }
    co_return reached;
}

Task<> EventGrowthMapView::ChangeBlockAsync(std::vector<GrowthBlock> allBlocks,
                                            OrderedMap<int, GrowthBlock> affectedBlocks, CancellationToken token) {
    for (const auto& [index, block] : affectedBlocks) {
        if (token.IsCanceled())
            break;
        if (const auto cell = _blockCarousel->GetCellInstance(index))
            co_await cell->ChangeBlockAsync(block, token);
    }
    // Runs after a cancellation too, so the list ends in its final state. Blocks without a cell
    // instance change only here.
    _blockCarousel->SetData(ToModels(allBlocks));
}

Task<> EventGrowthMapView::ShowLivePopupAsync(GrowthBattleEnemyMaster::Row enemyMaster, EventMaster::Row eventMaster) {
    return WithPopupAsync<EventGrowthGoBattlePopup>([=, this](EventGrowthGoBattlePopup& popup) {
        // The handler keeps its own pointer to the view and tests it when the player taps, instead
        // of relying on this.
        popup.OnGoLive().Subscribe([view = Ptr<EventGrowthMapView>(*this)] {
            if (view)
                view->_onGoLive.Publish();
        });
        return popup.ShowAsync(enemyMaster, eventMaster);
    });
}

} // namespace Zav
