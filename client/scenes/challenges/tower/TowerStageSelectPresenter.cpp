/*
 * Shows the floors of one tower with their status and leads from a floor to its songs.
 * InitializeAsync turns away a closed tower, fetches the best scores and lets CreateFloors derive
 * the statuses from the door up. The result is then reversed for display, and the list scrolls to
 * the floor to be played next. The cells draw what CreateFloors worked out and lock their button
 * accordingly.
 */
#include "client/scenes/challenges/tower/TowerStageSelectPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/EndedEvent.h"
#include "client/app/EventRenewal.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/Term.h"
#include "client/scenes/challenges/tower/TowerMusicSelectPresenter.h"
#include "client/scenes/challenges/tower/TowerSelectPresenter.h"
#include "client/scenes/challenges/tower/TowerTerm.h"
#include "client/ui/decks/bonus/TowerBonusView.h"
#include "client/ui/rewards/RewardIcon.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/masters/MusicMaster.h"
#include "shared/masters/QuestBlockMaster.h"
#include "shared/masters/RewardMaster.h"
#include "shared/services/ITowerService.h"

namespace Zav {

class TowerStageSelectDebugStarter : public ZavDebugStarter<TowerStageSelectPresenter> {
    Task<> InitializeAsync(TowerStageSelectPresenter& screen) override {
        // If no tower is open, the row is null and InitializeAsync treats it like a closed tower.
        return screen.InitializeAsync(
            TowerMaster::FirstOrDefault([](const auto& tower) { return IsValidTerm(*tower); }));
    }
};

} // namespace Zav

COMPONENT(Zav::TowerStageListCell)
COMPONENT(Zav::TowerStageListView)
COMPONENT(Zav::TowerStageSelectPresenter)
COMPONENT(Zav::TowerStageSelectDebugStarter)

// The link's value contains the tower.
HREF_TARGET(Scene, "TowerStageSelect", [](const Zav::HrefValue& value) {
    using namespace Zav;
    // A link without a number looks up id 0. If there is no such row, LoadTowerAsync receives null
    // and opens the list of towers.
    return TowerSelectPresenter::LoadTowerAsync(TowerMaster::GetOrDefault(value.Number(1).value_or(0)));
})

namespace Zav {

// ---- a floor

void TowerStageListCell::Awake() {
    // The reward icon takes clicks of its own, so they are passed on to the cell's button.
    // CanReact is asked first, to keep the icon from opening a floor whose button does not
    // respond.
    _rewardIcon->OnClick().Subscribe([this] {
        if (_button->CanReact())
            _button->Click();
    });
}

void TowerStageListCell::UpdateData(const TowerStageListData& data) {
    const TowerStageMaster& floor = *data.Master;
    const auto rewards = floor.Rewards();
    _rewardIcon->gameObject().SetActive(!rewards.empty());
    // The icon shows the first reward; front() needs the check, as a floor may have none.
    if (!rewards.empty())
        _rewardIcon->SetIconAsync(ToReward(*rewards.front()), false, _canceller.Token()).Forget();
    _getStamp->SetActive(data.Status == TowerStageStatus::Cleared);
    _name->SetText(floor.StageName());
    _targetScore->SetText(Format(Zarodor::Helpers::EnumHelper::GetName(QuestConditionType::Score),
                                 Format("{0:#,##0}", floor.TargetScore)));
    // A score of 0 means that there is no record and is shown as a dash.
    _highScore->SetText(data.HighScore < 1 ? "-" : Format("{0:#,##0}", data.HighScore));
    const bool isLocked = data.Status == TowerStageStatus::Locked;
    _button->SetInteractable(!isLocked);
    _lockPanel->SetActive(isLocked);
    // Three sprites for even floors come first, then three for odd ones. Floor 4 starts at index 0
    // and floor 5 at index 3, and the status adds 0 to 2. With fewer than six sprites, at() can
    // throw.
    _storey->SetSprite(_storeySprites.at(size_t(floor.Order % 2) * 3 + size_t(data.Status)));

    // Jackets from the previous update are removed first, since the loop adds a copy for each
    // song.
    DestroyChildren(*_jacketContainer);
    const CancellationToken token = _loadJacketCanceller.Token();
    for (const auto& music : floor.Musics()) {
        RawImage& jacket = Copy(*_jacketImage, _jacketContainer.Get());
        jacket.gameObject().SetActive(true);
        BindAsync(TextureCache::Instance().GetOrLoadAsync(music->GetTexturePath(DateTimeHelper::Now())), jacket, token)
            .Forget();
    }
}

void TowerStageListView::ScrollTo(int index, float duration) {
    using namespace Zarodor::List;
    // A duration of 0 jumps at once; an animated scroll starts after a short delay.
    ListBase::ScrollTo(
        index, {.Mode = ScrollSnapMode::Center, .SnapDuration = duration, .DelayTime = duration > 0 ? 0.01f : 0});
}

// ---- the screen

std::vector<TowerStageListData> TowerStageSelectPresenter::CreateFloors(int towerId,
                                                                        const OrderedMap<int, int>& highScores) {
    std::vector<TowerStageListData> floors;
    // The status is carried from floor to floor and starts as Cleared, so that the first floor
    // below its target becomes Available and the next such floor Locked. Targets of 100, 200 and
    // 300 with bests of 100, 50 and 0 give Cleared, Available and Locked. This relies on the
    // master listing a tower's floors from the bottom up.
    auto status = TowerStageStatus::Cleared;
    for (const auto& floor : TowerStageMaster::GetList()) {
        if (floor->TowerId != towerId)
            continue;
        const int best = Zarodor::Extensions::GetOrDefault(highScores, floor->Order);
        if (best < floor->TargetScore)
            status = status == TowerStageStatus::Cleared ? TowerStageStatus::Available : TowerStageStatus::Locked;
        floors.push_back({floor, best, status});
    }
    return floors;
}

Task<> TowerStageSelectPresenter::InitializeAsync(TowerMaster::Row master) {
    // Null is tested before the term, which would dereference it. The exception then ends the
    // opening, so that nothing below runs for a closed tower.
    if (!master || !IsValidTerm(*master)) {
        co_await LeaveEndedEventAsync();
        throw OperationCanceled();
    }
    // The phase is 1 while the tower is open and 0 afterwards, so it changes when the tower
    // closes.
    RenewWithPhase(*this, [master] { return int(IsValidTerm(*master)); });
    const auto highScores = co_await ApiClient::Create<ITowerService>().GetHighScoresAsync(master->Id);
    _bonusView->SetData(*master);
    BindAsync(TextureCache::Instance().GetOrLoadAsync(master->GetBannerPath()), *_banner, DestroyToken()).Forget();
    ShowTowerTerm(*_period, *master);

    auto floors = CreateFloors(master->Id, highScores);
    // The reversal has to come before SetList and the search below, so that the index found is
    // also the row in the list. With three floors of which the second is next, that is index 1.
    std::ranges::reverse(floors);
    _listView->Initialize();
    AddSE(_listView->OnSelected()).Subscribe([](const TowerStageListData& floor) {
        // A new slot for the chosen chart is made on each selection, so a choice on one floor does
        // not reach another.
        OpenScreenAsync<TowerMusicSelectPresenter>(floor, std::make_shared<int>()).Forget();
    });
    _listView->SetList(floors);
    const auto next = std::ranges::find(floors, TowerStageStatus::Available, &TowerStageListData::Status);
    // When the whole tower is cleared, no floor is Available and the list stays where it is.
    if (next != floors.end())
        _listView->ScrollTo(int(next - floors.begin()), 0);
    // The shared header changes last, so that a failed load leaves the previous screen as it was.
    _titleHeaderModule->UpdateData(DefinedGameTextType::Tower, master->Name);
    co_await StandardSceneBase::InitializeAsync();
}

} // namespace Zav
