#include "client/scenes/challenges/quest/QuestLivePresenter.h"

#include "client/api/RpcException.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/popups/Popup.h"
#include "client/data/live/LiveMode.h"
#include "client/data/options/AssistOption.h"
#include "client/data/options/Option.h"
#include "client/data/player/Player.h"
#include "client/data/saves/SlotAutoSaveData.h"
#include "client/live/flow/LiveExit.h"
#include "client/live/play/NormalPauseManager.h"
#include "client/scenes/challenges/quest/QuestMapPresenter.h"
#include "client/scenes/home/HomePresenter.h"
#include "engine/wire/Json.h"
#include "framework/input/InputBlockController.h"
#include "shared/masters/OptionPresetMaster.h"
#include "shared/masters/QuestBlockMaster.h"

namespace Zav {

class QuestLiveDebugStarter : public ZavDebugStarter<QuestLivePresenter> {
    Task<> InitializeAsync(QuestLivePresenter& screen) override {
        return screen.InitializeAsync(QuestBlockMaster::First(), false, nullptr);
    }
};

} // namespace Zav

COMPONENT(Zav::QuestLivePresenter)
COMPONENT(Zav::QuestLiveDebugStarter)

namespace Zav {
namespace {

/// Until the live is left. The player's own settings are never changed.
void OverrideOptions(const QuestBlockMaster& block) {
    if (const auto preset = block.Option())
        ReadJson(preset->Data, Option::Current());
    AssistOption& assist = AssistOption::Current();
    const auto preset = block.AssistOption();
    assist.SetStatusCode(preset ? preset->StatusCode : 0);
    assist.IsSimpleMode = assist.IsFullAuto = false;
}

} // namespace

Task<> QuestLivePresenter::InitializeAsync(QuestBlockMaster::Row master, bool afterRecovery,
                                           ChartMaster::Row selectedChart, SoundOutputDeviceType device) {
    OverrideOptions(*master);
    const auto live = std::make_shared<LiveStartInfo>();
    live->Charts = {ChartModel::Create(selectedChart ? selectedChart : ChartMaster::Get(master->ChartId))};
    live->QuestBlockMaster = master;
    live->WayBack = {&ClassOf<QuestMapPresenter>()};
    live->IsActiveSlotBonusTime = SlotAutoSaveData::Load().IsBonusTime();
    live->IsQuestAfterRecovery = afterRecovery;
    live->SoundOutputDeviceType = device;
    live->DeckId = Player::Data()->MainDeckId; // for a block without its own

    const auto cards = live->Mode().GetCards(*live);
    std::vector<int> clothIds;
    for (const auto& card : cards)
        clothIds.push_back(card->Master()->GetClothCardId());
    co_await _mainModule->InitializeAsync(live, std::make_shared<NormalPauseManager>(live, false), std::move(clothIds),
                                          LiveSkillModel::CreateLiveSkillModel(cards));
    co_await StartAsync(live, true);
}

Task<> QuestLivePresenter::InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo) {
    co_await _mainModule->InitializeAsync(startInfo, std::make_shared<NormalPauseManager>(startInfo, false));
    co_await StartAsync(startInfo, false);
}

Task<> QuestLivePresenter::StartAsync(std::shared_ptr<LiveStartInfo> startInfo, bool isFixed) {
    std::exception_ptr error;
    try {
        _playId = co_await startInfo->Mode().StartAsync(startInfo);
        co_return;
    } catch (const RpcException& refused) {
        if (!refused.Is(ApiStatusCode::TermsNotValid))
            throw;
        error = std::current_exception();
    }
    const auto unblocked = Zarodor::Input::InputBlockController::ForceReleaseTemporary();
    if (isFixed) {
        co_await Popup().ShowOkPopupAsync(DefinedGameTextType::PlayTermEnded);
        SceneManager::LoadSceneAsync<HomePresenter>().Forget();
    } else {
        co_await Popup().ShowOkPopupAsync(DefinedGameTextType::PlayTermReset);
        LiveExit::ReturnToTitle();
    }
    std::rethrow_exception(error);
}

void QuestLivePresenter::OnDestroy() {
    Option::Discard();
    AssistOption::Discard();
    ModuleBase::OnDestroy();
}

} // namespace Zav
