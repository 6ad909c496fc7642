// The walk of the pin over the board.
#include "client/api/ApiClient.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/data/player/Player.h"
#include "client/scenes/sugoroku/board/SugorokuMapView.h"
#include "client/scenes/sugoroku/board/SugorokuMapViewPresenter.h"
#include "client/scenes/sugoroku/board/SugorokuWarpBus.h"
#include "client/scenes/sugoroku/hand/SugorokuMapActionStatusView.h"
#include "framework/input/InputBlockController.h"
#include "shared/services/ISugorokuService.h"

namespace Zav {

using Zarodor::Input::InputBlockController;

// Sends one stretch of the walk to the server and copies the answer into the client: stamina, item
// states and free trial data. An absent argument goes out as 0, so the call for a card carries
// branch 0 and the call at a branch carries card 0.
Task<SugorokuMoveToResponse> SugorokuMapViewPresenter::MoveToAsync(std::optional<int> useActionCardIdx,
                                                                   std::optional<int> branchGridId) {
    const auto answer =
        co_await ApiClient::Create<ISugorokuService>().MoveToAsync({.MapId = _mapModel->MapMaster->Id,
                                                                    .ActionCardIdx = useActionCardIdx.value_or(0),
                                                                    .BranchGridId = branchGridId.value_or(0),
                                                                    .IsReverseDirection = _isReverse});
    Player::UpdateStamina(answer);
    _itemModel->ItemUseStatuses = answer.ItemUseStatuses;
    // An answer without trial data leaves the stored data and its display as they were.
    if (answer.FreeTrialInfo)
        _actionStatusView->SetStatusData(_freeTrialInfo = *answer.FreeTrialInfo);
    co_return answer;
}

// Walks the pin until the moves of the card are used up. A fresh card is sent first; a walk that
// was left off is not sent again, so its result stays empty unless it meets a branch. With a fresh
// card and one branch on the way there are two requests, and the caller gets the answer to the
// second.
Task<std::optional<SugorokuMoveToResponse>> SugorokuMapViewPresenter::MoveBlockAsync(SugorokuActionCard card,
                                                                                     bool isLeftOff) {
    std::optional<MoveResponse> answer;
    if (!isLeftOff)
        answer = co_await MoveToAsync(card.Id, {});
    SugorokuWalk walk(*_mapModel->Graph, _mapModel->CurrentGridId, _isReverse, card.MoveCount);
    while (!walk.IsOver()) {
        if (walk.IsAtWarp()) {
            // Lasts until this pass of the loop ends, so it covers the whole warp. The bus lifts
            // it for a while to let the player skip.
            const auto block = InputBlockController::BlockWithUsing();
            walk.Warp();
            co_await MoveWarpAsync(walk.GridId());
            continue;
        }
        const bool isBranch = walk.Choices().size() > 1;
        walk.StepTo(isBranch ? co_await ChooseBranchAsync(walk.Choices()) : walk.Choices().front());
        // The direction must be stored before the request below, because MoveToAsync sends it.
        _isReverse = walk.IsReverse();
        if (isBranch)
            answer = co_await MoveToAsync({}, walk.GridId());
        co_await _mapView->MoveBlockAnimationAsync(walk.GridId());
    }
    co_return answer;
}

Task<int> SugorokuMapViewPresenter::ChooseBranchAsync(std::vector<int> gridIds) {
    // Shared, because the click handlers hold copies of the pointer and the wait has to see what
    // they write.
    auto choice = std::make_shared<std::optional<int>>();
    std::vector<Disposable> clicks;
    const auto setChoosable = [=, map = _mapModel](bool isChoosable) {
        for (const int gridId : gridIds)
            if (const auto block = map->GetBlock(gridId))
                block->SetChoosable(isChoosable);
    };
    for (const int gridId : gridIds)
        clicks.push_back(_mapModel->GetBlock(gridId)->OnClickSpace().Subscribe([=] { *choice = gridId; }));
    // Cleans up however the wait ends. It copies the list of clicks, so all subscriptions have to
    // be made before it.
    const Disposing end = Disposable([=] {
        for (const auto& click : clicks)
            click.Dispose();
        setChoosable(false);
    });
    setChoosable(true);
    const Disposing headers = HideHeaderUI(); // they would cover a block above the pin
    _mapView->SetMapViewMode(true, true);
    co_await Until([=] { return choice->has_value(); }, DestroyToken());
    SoundPlayer::SE().Play(OutgameSE::OK);
    _mapView->SetMapViewMode(false);
    co_return **choice;
}

// Hides the pin, lets the bus run and puts the pin down at the other end, either after
// WarpMoveSeconds or as soon as the player taps. It returns only when the bus has finished too.
Task<> SugorokuMapViewPresenter::MoveWarpAsync(int warpGridId) {
    co_await _mapView->ForceZoomMaxMapAsync();
    co_await _mapView->MoveBlockCenterAnimationAsync();
    _mapView->SetActiveMapPin(false);
    SoundPlayer::SE().Play(OutgameSE::Growth2_Tobble_car);
    CancellationSource skip;
    // The bus answers the same tap by moving its timeline forward; this handler ends the wait for
    // the arrival and silences the sound.
    const auto click = _warpBus->OnClick().Subscribe([=] {
        skip.Cancel();
        SoundPlayer::SE().Stop();
    });
    const Disposing end = Disposable([=] { click.Dispose(); });
    // Kept and awaited last, so that the pin can appear while the bus is still on the screen.
    auto bus = _warpBus->PlayWarpEffectAsync();
    const double arrival = Time::Now() + WarpMoveSeconds;
    co_await Until([=] { return skip.IsCanceled() || Time::Now() >= arrival; });
    _mapView->SetActiveMapPin(true);
    _mapView->PlacePin(warpGridId);
    co_await bus;
}

// Lights the ways that the next moves can take from the current block. The old ones go out first,
// so repeated calls do not add up.
void SugorokuMapViewPresenter::ShineNodePathGraphic(int moveCount) {
    ResetRouteShines();
    for (const auto& [from, to] : GetSugorokuRoutes(*_mapModel->Graph, _mapModel->CurrentGridId, _isReverse, moveCount))
        for (const auto& path : _mapModel->MapPaths)
            if (path->GridId == from && path->RootGridId == to) {
                path->ChangeImage(true);
                _selectedPaths.push_back(path);
            }
}

void SugorokuMapViewPresenter::ResetRouteShines() {
    for (const auto& path : _selectedPaths)
        path->ChangeImage(false);
    _selectedPaths.clear();
}

} // namespace Zav
