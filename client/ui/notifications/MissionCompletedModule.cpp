/*
 * Turns the mission ids of a response into banners that are shown one after another. `Play` looks
 * up the ids and collects the rows in `_clearedItems`; `NotifyRefType` moves those of one notify
 * type to `_showQueue`, where `ShowNextAsync` takes them one by one. The view shows the group name
 * above the cell, and the cell reports whether it was read; if not, the entry returns to the front
 * of the queue. Both containers are static, so entries can be added without an instance of the
 * module.
 */
#include "client/ui/notifications/MissionCompletedModule.h"

#include "client/api/ActionLog.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/ui/notifications/BannerLoop.h"
#include "client/ui/notifications/HeldBanners.h"
#include "client/ui/notifications/MissionCompletedView.h"
#include "client/ui/rewards/RewardIcon.h"
#include "framework/adv/settings/ADVFolderPath.h"
#include "shared/masters/RewardMaster.h"

COMPONENT(Zav::MissionCompletedCell)
COMPONENT(Zav::MissionCompletedView)
COMPONENT(Zav::MissionCompletedModule)

namespace Zav {

void MissionCompletedCell::Initialize(const RowOf<IMissionDetail>& detail) {
    gameObject().SetActive(true);
    if (const auto* mission = dynamic_cast<const MissionDetailMaster*>(detail.get());
        mission && mission->Panel()->Group()->Category == MissionCategory::Tutorial)
        TutorialActionId::SendTutorialActionAsync(TutorialActionType::BeginnerMissionCompleteV2, mission->Id).Forget();

    const CancellationToken token = _loadCanceller.Token();
    const auto* ofCharacter = dynamic_cast<const CharacterMissionMaster*>(detail.get());
    // A character mission shows the face in place of a reward; another mission without a reward
    // shows neither image. Both objects are set on each call, so none stays visible from an
    // earlier row.
    const auto reward = ofCharacter ? nullptr : detail->GetRewardMaster();
    _faceIcon->gameObject().SetActive(ofCharacter != nullptr);
    _icon->gameObject().SetActive(reward != nullptr);
    if (ofCharacter) {
        const std::string path = Zarodor::ADV::ADVFolderPath::GetCharacterIconPath(ofCharacter->CharacterId);
        BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *_faceIcon, token).Forget();
    } else if (reward)
        _icon->SetIconAsync(ToReward(*reward), false, token).Forget();
    _title->SetText(detail->Title);
}

Task<> MissionCompletedView::ShowAsync(std::string groupName, std::vector<RowOf<IMissionDetail>> details) {
    // Returns before the heading is touched, so no group name appears without a banner.
    if (details.empty())
        co_return;
    const Ptr<GameObject> heading = _groupName->transform().Parent()->gameObject();
    _groupName->SetText(groupName);
    heading->SetActive(true);
    // Calls the overload inherited from `HorizontalSlidingView`, which takes only the rows.
    co_await ShowAsync(std::move(details));
    // The object may have been destroyed during the await.
    if (heading)
        heading->SetActive(false);
}

void MissionCompletedView::LateUpdate() {
    // The heading is as opaque as the most opaque cell: 0.2 and 0.7 give 0.7. Without cells it
    // stays at 0.
    float alpha = 0;
    for (const Ptr<MissionCompletedCell>& cell : Cells())
        alpha = std::max(alpha, cell->GetComponent<CanvasGroup>()->Alpha());
    _groupName->transform().Parent()->GetComponent<CanvasGroup>()->SetAlpha(alpha); // fades with the banners
}

DEFINE_FIELDS(MissionCompletedModule, _view)

void MissionCompletedModule::Play(const std::vector<int>& clearedMissions, const std::vector<int>& clearedAchievements,
                                  const std::vector<int>& clearedCharacterMissions) {
    // The server may report missions that are missing in this device's tables.
    for (const int id : clearedMissions)
        if (const auto mission = MissionDetailMaster::GetOrDefault(id);
            mission && mission->Panel()->Group()->Category != MissionCategory::Chart)
            _clearedItems->push_back(mission);
    for (const int id : clearedAchievements)
        if (const auto achievement = AchievementMaster::GetOrDefault(id))
            _clearedItems->push_back(achievement);
    for (const int id : clearedCharacterMissions)
        if (const auto mission = CharacterMissionMaster::GetOrDefault(id))
            _clearedItems->push_back(mission);
    // Rows of other notify types stay in `_clearedItems` until this is called with their type.
    NotifyRefType(AchievementNotifyType::Default);
}

void MissionCompletedModule::NotifyRefType(AchievementNotifyType type) {
    const auto isReleased = [type](const Detail& item) { return item->NotifyType == type; };
    // Brings the rows of a group together: A1, B1, A2 are queued as A1, A2, B1, so the group name
    // changes less often.
    OrderedMap<std::string, std::vector<Detail>> groups;
    for (const auto& item : *_clearedItems)
        if (isReleased(item))
            groups[item->NotifyGroupName()].push_back(item);
    // The rows have been copied into the groups by now. Removing them keeps a second call with the
    // same type from queueing them again.
    std::erase_if(*_clearedItems, isReleased);
    for (const auto& [name, items] : groups)
        for (const auto& item : items)
            _showQueue->emplace_back(name, item);
    DisplayAsync().Forget();
}

bool MissionCompletedModule::IsDisplayed() {
    // An empty queue is not enough, because `ShowNextAsync` removes an entry before its banner
    // slides in.
    return _showQueue->empty() && !BannerLoop<MissionCompletedModule>::IsRunning();
}

Task<> MissionCompletedModule::DisplayAsync() {
    return BannerLoop<MissionCompletedModule>::RunAsync([] { return !_showQueue->empty(); },
                                                        &MissionCompletedModule::ShowNextAsync);
}

Task<> MissionCompletedModule::ShowNextAsync() {
    // After a wait nothing is taken; the condition in `DisplayAsync` has to be tested again before
    // `front` may be used.
    if (co_await WaitWhileBannersAreHeldBackAsync(DestroyToken()))
        co_return; // the queue may have been cleared meanwhile
    // A copy, because `pop_front` destroys the element and the entry may have to be put back.
    const auto [groupName, item] = _showQueue->front();
    _showQueue->pop_front();
    co_await _view->ShowAsync(groupName, item);
    // One row was passed, so its cell is the first. Putting the entry at the front keeps it ahead
    // of those queued later.
    if (!_view->Cells().front()->WasRead())
        _showQueue->emplace_front(groupName, item);
}

} // namespace Zav
