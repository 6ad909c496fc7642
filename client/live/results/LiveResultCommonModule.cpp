#include "client/live/results/LiveResultCommonModule.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/map/MapModel.h"
#include "client/live/flow/LiveExit.h"
#include "client/live/flow/LiveMainPresenter.h"
#include "client/live/prelive/deckselect/ChartInfoView.h"
#include "client/live/results/LiveResultData.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/ui/notifications/RemoteNotificationManager.h"
#include "engine/ui/GraphicTweens.h"

COMPONENT(Zav::LiveResultCommonModule)

namespace Zav {

void LiveResultCommonModule::Awake() {
    FadeModuleBase::Awake();
    MapModel::DeleteInstance(); // the live may have opened stories
    AndroidBackKey::RegisterClickCallback(_nextButton);
}

void LiveResultCommonModule::OnDestroy() {
    if (!SceneManager::GetModule<LiveMainPresenter>()) // the next one of a series
        RemoteNotificationManager::ResumeDisplayNotification();
}

void LiveResultCommonModule::SetData(const LiveResultData& data) {
    if (!data.LiveStartInfo->Charts.empty())
        _info->SetData(data.LiveStartInfo);
    _nextButtonGroup->gameObject().SetActive(false);
}

void LiveResultCommonModule::ShowBackButtons(const LiveResultData& data) {
    const auto live = data.LiveStartInfo;
    _nextButton->OnClick().Clear();
    AddSE(_nextButton->OnClick()).Subscribe([live] { LiveExit::GoBackAsync(live).Forget(); });

    const bool mustGoBack = live->IsQuest() || live->IsTower() || live->IsSugoroku() || live->IsGrade() ||
                            live->IsChampionship() || live->IsLesson();
    _defaultHomeButton->gameObject().SetActive(!mustGoBack);
    _homeNewBadge->SetActive(!mustGoBack && MapModel::Instance().HasNew());
    _defaultHomeButton->OnClick().Clear();
    AddSE(_defaultHomeButton->OnClick()).Subscribe([] { SceneManager::BackToAsync<HomePresenter>().Forget(); });

    _nextButtonGroup->gameObject().SetActive(true);
    _nextButtonGroup->SetAlpha(0);
    FadeTo(*_nextButtonGroup, 1, FadeTime);
}

} // namespace Zav
