// Spins of our choice.
#include "client/api/ApiClient.h"
#include "client/app/popups/ShowPopup.h"
#include "client/data/player/Player.h"
#include "client/data/saves/SlotAutoSaveData.h"
#include "client/scenes/events/slot/SlotBonusStartNoticePopup.h"
#include "client/scenes/events/slot/SlotReelView.h"
#include "engine/core/Scene.h"
#include "shared/events/EventSlot.h"
#include "shared/services/IEventSlotService.h"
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

/// A jackpot with all seven effects, without the server.
PREVIEW(SlotSpin) { co_await SpinAsync(1, 127); }

/// Each result without effects.
PREVIEW(SlotJackpot) { co_await SpinAsync(2, 0); }
PREVIEW(SlotWin) { co_await SpinAsync(3, 0); }
PREVIEW(SlotLoss) { co_await SpinAsync(7, 0); }

/// Spins at the smallest bet until a jackpot begins the bonus time, and opens the machine.
PREVIEW(SlotBonusTime) {
    const auto event = EventMaster::Get(5);
    std::optional<SlotBonusTime> bonusTime;
    while (!bonusTime) {
        const auto result = co_await ApiClient::Create<IEventSlotService>().PlaySlotAsync(event->Id, 1);
        Player::UpdateStocks(result.Stocks);
        bonusTime = result.SlotBonusTime;
    }
    SlotAutoSaveData::Load().SetBonusTime(*bonusTime);
    co_await Preview::OpenAsync("EventSlotMachine", "");
    co_await While([] { return Zarodor::Scene::SceneManager::IsLoading(); });
    co_await ShowPopupAsync<SlotBonusStartNoticePopup>(event);
}

} // namespace Zav
