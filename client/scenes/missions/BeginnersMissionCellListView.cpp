/*
 * Runs the horizontal track of beginners' missions, with a small figure that stands on the last
 * collected one. InitializeAsync loads the states from the server and derives everything shown
 * from them: the current mission, the step, the count, the scroll position and the figure's place.
 * RewardAnimationAsync then collects the finished missions one by one through ClaimAsync, which
 * ends by calling InitializeAsync again, so the shared states are replaced after each reward. The
 * cells read these states through the list's context.
 */
#include "client/scenes/missions/BeginnersMissionCellListView.h"

#include "client/api/ActionLog.h"
#include "client/api/ApiClient.h"
#include "client/app/tutorial/BeginnerMissionNavigationDisplayManager.h"
#include "client/data/player/BeginnersCurrentInfo.h"
#include "client/data/player/Player.h"
#include "client/ui/characters/SDCharacter.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/rewards/ConvertedRewardsPopup.h"
#include "client/ui/rewards/RewardIcon.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/extensions/TransformExtensions.h"
#include "framework/input/InputBlockController.h"
#include "shared/masters/RewardMaster.h"
#include "shared/masters/TutorialMasters.h"
#include "shared/services/IMissionService.h"
#include "shared/services/IUserService.h"

COMPONENT(Zav::BeginnersMissionCell)
COMPONENT(Zav::BeginnersMissionCellListView)

namespace Zav {
namespace {

using Zarodor::Extensions::GetOrDefault;
using Zarodor::Extensions::GetOrNull;

// Used both to filter the records read from the server and to write new ones; the two must agree,
// or steps already recorded would be sent again.
constexpr auto NavigationStep = RecordedTutorialButtonCategory::Navigation;

/// Returns an empty state for a mission that the server has not sent, because it has not begun.
MissionDetailState FindState(const OrderedMap<int, MissionGroupState>& groups, const MissionDetailMaster& mission) {
    // Descends from group to panel to mission. A gap at any of the three levels gives the default
    // state instead of an error.
    const auto* group = GetOrNull(groups, mission.Panel()->GroupId);
    const auto* panel = group ? GetOrNull(group->Panels, mission.PanelId) : nullptr;
    return panel ? GetOrDefault(panel->Values, mission.Id) : MissionDetailState();
}

} // namespace

// ---- one mission

MissionDetailState BeginnersMissionCell::GetState(const MissionDetailMaster::Row& data) const {
    // The map holds pairs of mission and state; a mission that is not in it gets a default pair,
    // and so a default state.
    return GetOrDefault(*Context().MissionGroupStateDatas, data->Id).second;
}

int BeginnersMissionCell::GetMissionConditionValue(const MissionDetailMaster::Row& data) const {
    return GetState(data).Value;
}

// Compares progress only, so it does not tell whether the reward has been collected; that is in
// the State. Progress 3 with a condition of 3 counts as complete.
bool BeginnersMissionCell::IsMissionComplete(const MissionDetailMaster::Row& data) const {
    return GetMissionConditionValue(data) >= data->ConditionValue();
}

void BeginnersMissionCell::UpdateData(const MissionDetailMaster::Row& data) {
    _missionDetail = data;
    const auto& context = Context();
    const AchieveState state = GetState(data).State;
    const auto setActive = [](auto& part, bool isActive) { part->gameObject().SetActive(isActive); };
    // With a current step of 3, missions on panels of steps 1 and 2 are covered, those of step 3
    // and later are not.
    _clearedStepCover->SetActive(data->Panel()->Step < context.CurrentStep);
    setActive(_selectFrame, context.CurrentChallengeMission && context.CurrentChallengeMission->Id == data->Id);
    setActive(_hotFrame,
              BeginnersMissionMaster::Any([&](auto& row) { return row->DetailId == data->Id && row->IsRecommend; }));
    // Completed means that the reward was collected, JustComplete that it is still waiting, so at
    // most one of the two stamps shows.
    setActive(_getStamp, state == AchieveState::Completed);
    setActive(_clearStamp, state == AchieveState::JustComplete);
    // The view may have played the animation for the mission it showed before.
    setActive(_getAnim, false);
    const CancellationToken token = _loadIconCanceller.Token();
    const auto reward = data->GetRewardMaster();
    setActive(_rewardIcon, reward != nullptr);
    if (reward)
        _rewardIcon->SetIconAsync(ToReward(*reward), false, token, false, true, data).Forget();
}

// Not a coroutine itself: the stamps are swapped and the animation starts during the call, and the
// returned task covers only the wait for its end.
Task<> BeginnersMissionCell::PlayGetStampAnim() {
    _clearStamp->gameObject().SetActive(false);
    _getAnim->gameObject().SetActive(true);
    _getAnim->Play();
    return _getAnim->WaitUntilStopped();
}

// ---- loading

std::vector<MissionDetailMaster::Row> BeginnersMissionCellListView::GetMissionDetails() {
    return BeginnersCurrentInfo::GetTrack();
}

// Also serves as the reload after each reward. The player's mission info is updated even if the
// track turns out to be empty, but the list then keeps its former content.
Task<> BeginnersMissionCellListView::InitializeAsync(int characterClothId) {
    _currentCharacterId = characterClothId;
    co_await _sdCharacter->LoadAsync(characterClothId, Card::SDPose::Normal);
    const auto track = GetMissionDetails();
    const auto response =
        co_await ApiClient::Create<IMissionService>().GetMissionDetailsAsync(MissionCategory::Tutorial);
    Player::TutorialMissionInfo().TutorialMissionGroupInfo = response.Groups;
    if (track.empty())
        co_return; // the missions have ended meanwhile

    // Shared between this object and the context of the cells, so both see the same states. A
    // reload builds a new map and does not alter the old one.
    const auto states = std::make_shared<BeginnersMissionStates>();
    for (const auto& mission : track)
        states->emplace(mission->Id, std::pair(mission, FindState(response.Groups, *mission)));
    _missionGroupStateDatas = states;
    const auto isReceived = [&](const auto& mission) {
        return states->at(mission->Id).second.State == AchieveState::Completed;
    };
    // The current mission is the first uncollected one, or the last of the track when all are
    // collected.
    const auto next = std::ranges::find_if_not(track, isReceived);
    _currentMission = next == track.end() ? track.back() : *next;
    BeginnerMissionNavigationDisplayManager::UpdateCurrentMission(_currentMission->Id);

    // With this padding the first and the last cell can be scrolled to the centre.
    _padding.x = (gameObject().rect().Size().x - _listItem->Size().x) / 2;
    // Taken from the first group in the map; without groups it is 0.
    _currentStep = response.Groups.empty() ? 0 : response.Groups.begin()->second.Step;
    // Must precede SetList, because the cells read the context in UpdateData.
    Initialize({.CurrentStep = _currentStep,
                .MissionGroupStateDatas = states,
                .CurrentChallengeMission = _currentMission,
                .MissionData = response});
    SetList(track);
    _sdCharacterRect->SetAsLastSibling();

    // Searching backwards finds the last collected mission. If those at 0 and 1 of five are
    // collected, `rend - last` is 2 and the index 1; if none is, the index is -1.
    const auto last = std::ranges::find_if(track.rbegin(), track.rend(), isReceived);
    _currentMissionIndex = int(track.rend() - last) - 1;
    ShowCount(int(track.size()));
    // The number, counted from 1, of the mission after the last collected one: 3 for index 1, and
    // 1 for index -1.
    Player::Edit().TutorialMissionNum = _currentMissionIndex + 2;
    RefreshTitleAndHint();
    // Before the first reward the index is -1, and the figure stands on the first cell.
    const int standing = std::max(_currentMissionIndex, 0);
    ScrollTo(standing, 0);
    PlaceCursor(standing);
    co_await UpdateToFirstNavigationOfNextMissionAsync();
}

// Shows the position of the next mission, counted from 1. With five missions, index 1 gives 3 of
// 5; index 4, when all are collected, would give 6 and is capped at 5.
void BeginnersMissionCellListView::ShowCount(int missionCount) {
    _missionCount->SetText(
        Format(DefinedGameTextType::NextMissionCount, std::min(_currentMissionIndex + 2, missionCount), missionCount));
}

void BeginnersMissionCellListView::RefreshTitleAndHint() {
    if (!_currentMission)
        return;
    const auto hint =
        BeginnersMissionMaster::FirstOrDefault([this](auto& row) { return row->DetailId == _currentMission->Id; });
    const CancellationToken token = _loopTextCanceller.Token();
    PlayMarquee(*_missionTitle, _currentMission->Title, token);
    PlayMarquee(*_missionHint, hint ? hint->Hint : "", token);
}

// Marks the navigation steps that precede the next mission as done, so that the records have no
// gaps before it. If that mission's steps are 30 and 31, and of the earlier steps 10 and 20 only
// 10 is recorded, then 20 is recorded now.
Task<> BeginnersMissionCellListView::UpdateToFirstNavigationOfNextMissionAsync() {
    const int next = co_await Player::TutorialMissionInfo().GetNextUnrewardedMissionIdAsync();
    int first = INT_MAX;
    for (const auto& step : TutorialNavigationMaster::GetList())
        if (step->MissionId == next)
            first = std::min(first, step->Id);
    // Either no mission is left to reward or the next one has no navigation steps, so there is no
    // boundary to compare with.
    if (next == 0 || first == INT_MAX)
        co_return;
    std::set<int> recorded;
    for (const auto& record : co_await ApiClient::Create<IUserService>().GetTutorialButtonRecordsAsync())
        if (record.Category == NavigationStep)
            recorded.insert(record.Id);
    std::vector<int> passed;
    for (const auto& step : TutorialNavigationMaster::GetList())
        if (step->Id < first && !recorded.contains(step->Id))
            passed.push_back(step->Id);
    if (passed.empty())
        co_return;
    co_await ApiClient::Create<IUserService>().BulkRecordUnlockedButtonsAsync(passed, NavigationStep);
    // Repeats the change locally only after the server call has returned, so a failed request
    // leaves the local records as they were.
    for (int id : passed)
        Player::Edit().TutorialButtonRecords.push_back({id, NavigationStep});
}

// ---- collecting

Task<> BeginnersMissionCellListView::RewardAnimationAsync() {
    // InitializeAsync must have loaded the states before. The indices are gathered before the
    // first claim, because each claim replaces the states and `_currentStep`; the loop therefore
    // counts with its own `step`.
    const auto track = GetMissionDetails();
    RefreshTitleAndHint();
    int step = _currentStep;
    std::vector<int> pending;
    for (int i = 0; i < int(track.size()); ++i)
        if (const auto state = _missionGroupStateDatas->find(track[size_t(i)]->Id);
            state != _missionGroupStateDatas->end() && state->second.second.State == AchieveState::JustComplete &&
            track[size_t(i)]->Panel()->Step >= step)
            pending.push_back(i);
    for (const int index : pending) {
        const auto mission = track[size_t(index)];
        // Each claim opens one more step. Starting at step 2 with missions waiting on steps 2, 3
        // and 5, the first two are claimed and raise `step` to 4, so the third is left.
        if (mission->Panel()->Step <= step) {
            co_await ClaimAsync(mission, index);
            ++step;
        }
        ShowCount(int(track.size()));
    }
}

// The reward is requested before anything moves, so a failed request throws without showing a
// stamp.
Task<> BeginnersMissionCellListView::ClaimAsync(MissionDetailMaster::Row mission, int index) {
    const Inventory inventory = co_await ApiClient::Create<IMissionService>().ReceiveDetailRewardAsync(mission->Id);
    Player::UpdateInventory(inventory);
    {
        // Input is blocked only within these braces; the popups below need the player's taps.
        const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
        ScrollTo(index, 0.5f);
        // The list may have no view for this mission until it has scrolled there.
        const auto cell = co_await WaitForCellAsync(mission);
        co_await cell->PlayGetStampAnim();
        // Not awaited, so the figure can still be jumping when the reward popup opens.
        SetCursorAsync(index, 0.5f).Forget();
    }
    std::vector<Reward> rewards;
    for (const auto& reward : mission->Rewards())
        rewards.push_back(ToReward(*reward));
    co_await RewardListPopup::ShowAsync(DefinedGameTextType::AchievedRewards, "", std::move(rewards));
    co_await ConvertedRewardsPopup::ShowAsync(inventory);
    TutorialActionId::SendTutorialActionAsync(TutorialActionType::BeginnerMissionRewardV2, mission->Id).Forget();
    // Runs last because it puts the figure and the scroll position in their final places, ending a
    // jump that is still under way.
    co_await InitializeAsync(_currentCharacterId);
}

// Returns null if no view currently shows the mission. Views that have not been given a mission
// yet are skipped.
Ptr<BeginnersMissionCell> BeginnersMissionCellListView::GetCell(const MissionDetailMaster& mission) const {
    const auto found = std::ranges::find_if(
        Views(), [&](const auto& view) { return view->MissionDetail() && view->MissionDetail()->Id == mission.Id; });
    return found == Views().end() ? nullptr : *found;
}

Task<Ptr<BeginnersMissionCell>> BeginnersMissionCellListView::WaitForCellAsync(MissionDetailMaster::Row mission) {
    // Checks repeatedly until the cell exists; the destroy token ends the wait if the list goes
    // away first.
    co_await Until([self = Ptr(this), mission] { return bool(self->GetCell(*mission)); }, DestroyToken());
    co_return GetCell(*mission);
}

void BeginnersMissionCellListView::ScrollTo(int index, float duration) {
    using namespace Zarodor::List;
    ScrollTo(std::max(index, 0),
             ScrollSnapOptions{.Mode = ScrollSnapMode::Center, .SnapDuration = duration, .DelayTime = 0.01f});
}

// ---- the small figure

void BeginnersMissionCellListView::PlaceCursor(int index) {
    // Cancelled first, so that a running jump does not move the figure away from its new place.
    _animationCanceller.Cancel();
    _lastIndex = index;
    const Vector2 cell = GetListItemPosition(index);
    // The middle of the cell: position 300 and width 200 give 400.
    Zarodor::Extensions::SetAnchoredPositionX(*_sdCharacterRect, cell.x + _listItem->Size().x / 2);
    // The resting height, from which SetCursorAsync starts its jumps and to which it returns.
    _defaultCharacterYaxis = _sdCharacterRect->LocalPosition().y;
}

Task<> BeginnersMissionCellListView::SetCursorAsync(int index, float duration) {
    if (index == _lastIndex)
        co_return;
    constexpr float JumpPower = 120;
    // Needs the old `_lastIndex`, so it must stay before the exchange in the next line.
    const float step = GetListItemPosition(index).x - GetListItemPosition(_lastIndex).x;
    // One jump for each cell crossed: from 1 to 3 it is 2. It is at least 1, as equal indices have
    // returned above.
    const int jumps = std::abs(std::exchange(_lastIndex, index) - index);
    const Vector3 position = _sdCharacterRect->LocalPosition();
    const CancellationToken token = _animationCanceller.Token();
    // A jump interrupted in the air would otherwise pass its height on to this one.
    _sdCharacterRect->SetLocalPosition({position.x, _defaultCharacterYaxis, 0});
    _sdCharacter->ChangePose(Card::SDPose::Good);
    // A duration of 0 selects one that grows with the distance but stays below 0.5 s: about 0.17 s
    // for one jump, 0.25 s for two.
    co_await LocalJumpTo(*_sdCharacterRect, {position.x + step, _defaultCharacterYaxis, 0}, JumpPower, jumps,
                         duration > 0 ? duration : 0.5f - 1 / float(jumps + 2))
        .TieTo(*this)
        .Wait(token, WhenCanceled::CompleteQuietly);
    _sdCharacter->ChangePose(Card::SDPose::Normal);
}

} // namespace Zav
