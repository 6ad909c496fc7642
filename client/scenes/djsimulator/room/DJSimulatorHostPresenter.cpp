/*
 * Turns the events of a DJ room into what the DJ sees: guests in the audience, a list of their
 * stamps, a gauge and a cut-in. InitializeAsync readies the views and then joins, after which the
 * overridden handlers drive everything. _users leads from the user id in an event to the sequence
 * by which the audience manager knows a guest. _charge holds one round of stamp counting:
 * OnReceiveStampChargeData opens it, CountStamp fills it, and the start or finish of the special
 * animation clears it.
 */
#include "client/scenes/djsimulator/room/DJSimulatorHostPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/ZavDebugStarter.h"
#include "client/data/player/Player.h"
#include "client/live/stage/cutin/TowerCutinManager.h"
#include "client/live/stage/fever/FeverAnimations.h"
#include "client/scenes/djsimulator/room/DJSimulatorAudienceManager.h"
#include "client/scenes/djsimulator/room/DJSimulatorHostStampListView.h"
#include "client/ui/controls/InSceneLoading.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/services/IMatchingService.h"

namespace Zav {

class DJSimulatorHostDebugStarter : public ZavDebugStarter<DJSimulatorHostPresenter> {
  protected:
    Task<> InitializeAsync(DJSimulatorHostPresenter& screen) override {
        return Hold([screen = Ptr(&screen)](Held) -> Task<> {
            // The screen cannot open without a MatchingResponse, so a debug start asks the
            // matching service for one itself.
            co_await screen->InitializeAsync(co_await ApiClient::Create<IMatchingService>().JoinDJSimulatorAsync());
        });
    }
};

} // namespace Zav

COMPONENT(Zav::DJSimulatorHostPresenter)
COMPONENT(Zav::DJSimulatorHostDebugStarter)

namespace Zav {

Task<> DJSimulatorHostPresenter::InitializeAsync(MatchingResponse res) {
    const auto loading = InSceneLoading::ShowWithUsing(100);
    _feverGauge->HideImmediate();
    _fullCharge->HideImmediate();
    _towerCutin->IsPlayVoice = false;
    // Has to be finished before the join, because events arrive from then on and OnJoin hands
    // guests straight to the audience manager.
    co_await _audienceManager->InitializeAsync();
    co_await JoinAsync(std::move(res)); // the DJ has no place among the guests
    co_await DJSimulatorMultiPresenterBase::InitializeAsync();
}

// ---- the guests. Events of somebody who has never joined are ignored.

void DJSimulatorHostPresenter::OnJoin(const DJSimulatorUser& user) {
    // Overwrites an older entry, so a guest who comes back under the same id is found by the new
    // sequence.
    _users[user.Id] = user;
    _audienceManager->AddUser(user.Sequence);
}

void DJSimulatorHostPresenter::OnLeave(int64_t userId) {
    // The entry stays in _users, so a stamp that arrives after its sender has left can still be
    // shown with card and name.
    if (const auto user = _users.find(userId); user != _users.end())
        _audienceManager->RemoveUser(user->second.Sequence);
}

void DJSimulatorHostPresenter::OnReceiveLightStickData(int64_t userId, int colorIndex, int animationIndex) {
    if (const auto user = _users.find(userId); user != _users.end())
        _audienceManager->SetData(user->second.Sequence, {.ColorIndex = colorIndex, .AnimationIndex = animationIndex});
}

void DJSimulatorHostPresenter::OnReceiveClubPreset(int unitId, int clubIndex) {
    // This event names no user, so -1 goes where the other calls pass a guest's sequence.
    _audienceManager->SetData(-1, {.ClubData = std::pair(unitId, clubIndex)});
}

void DJSimulatorHostPresenter::OnReceiveStamp(int64_t userId, int stampId) {
    const auto stamp = StampMaster::GetOrDefault(stampId);
    const auto user = _users.find(userId);
    if (!stamp || user == _users.end())
        return;
    // Each known stamp from a known guest is listed, but only the one that the current round asks
    // for moves the gauge.
    _stampView->Add(user->second, *stamp);
    if (_charge.stampId >= 1 && _charge.stampId == stampId)
        CountStamp();
}

// ---- the gauge

void DJSimulatorHostPresenter::OnReceiveStampChargeData(int stampId, int maxCount) {
    // A round that is under way is not restarted; new charge data is ignored until _charge has
    // been cleared.
    if (_charge.stampId >= 1)
        return;
    _charge = {.stampId = stampId, .maxCount = maxCount};
    _feverGauge->SetProgress(0);
    _feverGauge->Show();
}

void DJSimulatorHostPresenter::CountStamp() {
    ++_charge.count;
    // The inner bound prevents a division by zero, the outer one an overfull gauge. With a
    // maxCount of 20, the 5th stamp gives 0.25, and a 21st would give 1.05, which is cut to 1.
    _feverGauge->SetProgress(std::min(float(_charge.count) / float(std::max(_charge.maxCount, 1)), 1.f));
    if (!_charge.IsFull())
        return;
    _feverGauge->Finish();
    _fullCharge->Show();
}

void DJSimulatorHostPresenter::OnReceiveStartSpecialAnimation(int cardId) {
    if (_charge.stampId == 0)
        return;
    // The count at this moment decides: with a maxCount of 20, 19 stamps fail and 20 play the
    // cut-in.
    if (_charge.IsFull()) {
        _feverGauge->HideImmediate();
        _fullCharge->Finish();
        // Not awaited, so the round is cleared below without waiting for the cut-in to load.
        PlayCutinAsync(cardId, _loadCutinCanceller.Token()).Forget();
    } else {
        _feverGauge->Fail();
        _fullCharge->Fail();
    }
    _charge = {};
}

void DJSimulatorHostPresenter::OnReceiveFinishSpecialAnimation() {
    // A start event has already cleared _charge, so the rest runs only for a round that no start
    // event has closed.
    if (_charge.stampId == 0)
        return;
    _feverGauge->SetProgress(0);
    _charge = {};
}

Task<> DJSimulatorHostPresenter::PlayCutinAsync(int cardId, CancellationToken cancelToken) {
    if (!CardMaster::GetOrDefault(cardId))
        co_return;
    _towerCutin->Reset();
    const auto card = Card::CreatePerfectCard(cardId, CardIllustType::MaxLimitBreak);
    const auto deck = Player::Data()->MainDeck();
    co_await _towerCutin->InitializeAsync({card}, {card->Id}, deck ? deck->MainCardIds() : std::vector<int>());
    // The load above takes no token, so a cancellation during it is caught here, before anything
    // plays.
    if (!cancelToken.IsCanceled())
        _towerCutin->Play(cardId, false);
}

} // namespace Zav
