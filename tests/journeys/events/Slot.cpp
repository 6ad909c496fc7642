// Spins of our choice, without the server.
#include "client/app/popups/ShowPopup.h"
#include "client/data/saves/SlotAutoSaveData.h"
#include "client/scenes/events/slot/SlotBonusStartNoticePopup.h"
#include "client/scenes/events/slot/SlotReelView.h"
#include "engine/core/Scene.h"
#include "shared/events/EventSlot.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {
namespace {

Task<> SpinAsync(int rewardId, int phase) {
    co_await Preview::OpenAsync("EventSlotMachine", "");
    co_await While([] { return Zarodor::Scene::SceneManager::IsLoading(); });
    const auto reward = SlotRewardMaster::Get(rewardId);
    const auto effect = std::make_shared<SlotEffectMaster>();
    effect->EffectId = reward->EffectId;
    effect->Phase = phase;
    co_await Scenes::Find<SlotReelView>()->PlayAsync(reward, effect);
}

} // namespace

/// A jackpot with all seven effects.
PREVIEW(SlotSpin) { co_await SpinAsync(1, 127); }

/// Each result without effects.
PREVIEW(SlotJackpot) { co_await SpinAsync(2, 0); }
PREVIEW(SlotWin) { co_await SpinAsync(3, 0); }
PREVIEW(SlotLoss) { co_await SpinAsync(7, 0); }

/// The machine with a bonus time of a minute, as after a jackpot.
PREVIEW(SlotBonusTime) {
    SlotAutoSaveData::Load().SetBonusTime({.EndDate = DateTimeHelper::Now().AddSeconds(60), .ExtendCount = 1});
    co_await Preview::OpenAsync("EventSlotMachine", "");
    co_await While([] { return Zarodor::Scene::SceneManager::IsLoading(); });
    co_await ShowPopupAsync<SlotBonusStartNoticePopup>(EventMaster::Get(5));
}

} // namespace Zav
