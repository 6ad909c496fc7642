#include "client/scenes/story/live/ADVLivePresenter.h"

#include "client/api/RpcException.h"
#include "client/data/live/LiveMode.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/options/AssistOption.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/options/Option.h"
#include "client/live/flow/LiveExit.h"
#include "client/live/flow/LiveStart.h"
#include "client/live/play/NormalPauseManager.h"
#include "engine/wire/Json.h"
#include "framework/input/InputBlockController.h"
#include "shared/masters/OptionPresetMaster.h"

COMPONENT(Zav::ADVLivePresenter)

namespace Zav {
namespace {

using Zarodor::Input::InputBlockController;

void OverrideOptions(const ADVLiveMaster& live) {
    ReadJson(live.Option()->Data, Option::Current());
    if (live.IsAuto)
        AssistOption::Current().IsFullAuto = true;
    if (live.AutoMiss)
        AssistOption::Current().DisableJudge = true;
    AutoLoopLiveStatus::Instance().Reset();
}

} // namespace

Task<> ADVLivePresenter::StartAsync(std::shared_ptr<LiveStartInfo> startInfo, Ptr<Zarodor::Scene::IModule> caller) {
    return LiveStart::OpenAsync<ADVLivePresenter>(std::move(caller), std::move(startInfo));
}

Task<> ADVLivePresenter::InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo) {
    const ADVLiveMaster::Row live = startInfo->ADVLiveInfo->Master;
    OverrideOptions(*live);
    const auto cards = live->GetCards();
    std::vector<int> clothIds;
    for (const auto& card : cards)
        clothIds.push_back(card->Master()->GetClothCardId());
    co_await _mainModule->InitializeAsync(startInfo, std::make_shared<NormalPauseManager>(startInfo, false),
                                          std::move(clothIds), LiveSkillModel::CreateLiveSkillModel(cards));

    _playId = co_await LiveExit::CallAsync(startInfo->Mode().StartAsync(startInfo));
}

void ADVLivePresenter::OnDestroy() {
    Option::Discard();
    AssistOption::Discard();
    ModuleBase::OnDestroy();
}

} // namespace Zav
