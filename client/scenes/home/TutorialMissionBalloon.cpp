/*
 * Shows one beginners' mission in a balloon and opens the mission screen on a tap.
 * `InitializeAsync` decides whether the balloon is visible, refreshes the progress and then picks
 * the mission.
 */
#include "client/scenes/home/TutorialMissionBalloon.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/BeginnersCurrentInfo.h"
#include "client/data/player/Player.h"
#include "client/data/tutorial/FirstTutorial.h"
#include "client/scenes/missions/BeginnersMissionPresenter.h"
#include "shared/masters/RewardMaster.h"

COMPONENT(Zav::TutorialMissionBalloon)

namespace Zav {

void TutorialMissionBalloon::Start() {
    // `InitializeAsync` may have run before `Start`; its choice of visibility must then stand.
    if (!_isInitialized)
        gameObject().SetActive(false);
    AddSE(_missionBalloonButton->OnClick()).Subscribe([] {
        SceneManager::LoadSceneAsync<BeginnersMissionPresenter>().Forget();
    });
}

Task<> TutorialMissionBalloon::InitializeAsync(bool isShowBeginnersButton, int unrewardedBeginnerMissionCount) {
    _isInitialized = true;
    const CancellationToken isCurrent = _canceller.Token(); // valid until the next call
    const bool isVisible = isShowBeginnersButton || IsInFirstTutorial();
    gameObject().SetActive(isVisible);
    if (!isVisible)
        co_return;
    _receiveNumBadge->SetUp(unrewardedBeginnerMissionCount);

    const auto missions = BeginnersCurrentInfo::GetTrack();
    auto& progress = Player::TutorialMissionInfo();
    co_await progress.UpdateTutorialCurrentInfoAsync();
    // If `InitializeAsync` was called again during the wait, the older call stops here and cannot
    // overwrite the newer content.
    isCurrent.ThrowIfCanceled();
    const auto stateOf = [&](const auto& mission) { return progress.StateOf(mission->Id); };
    // An open mission goes before a completed one, even if it comes later. For the states
    // `JustComplete`, `None`, `None` the second is chosen, and the text gets the numbers 2 and 3.
    auto target = std::ranges::find(missions, AchieveState::None, stateOf);
    if (target == missions.end())
        target = std::ranges::find(missions, AchieveState::JustComplete, stateOf);
    if (target == missions.end()) {
        gameObject().SetActive(false);
        co_return;
    }
    _missionText->SetText(
        Format(DefinedGameTextType::MissionCount, target - missions.begin() + 1, std::ssize(missions)));
    // A mission without a reward row keeps the icon as it is.
    if (const auto reward = (*target)->GetRewardMaster())
        co_await _rewardIcon->SetIconAsync(ToReward(*reward), false, isCurrent);
}

} // namespace Zav
