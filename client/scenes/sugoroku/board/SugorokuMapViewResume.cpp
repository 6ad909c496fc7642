// What the board does once it is open: it finishes what was left when the player went away.
#include "client/app/popups/Popup.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/live/ModeInfos.h"
#include "client/live/results/LiveResultData.h"
#include "client/scenes/sugoroku/board/SugorokuMapLayoutModel.h"
#include "client/scenes/sugoroku/board/SugorokuMapViewPresenter.h"
#include "client/scenes/sugoroku/hand/SugorokuMapActionCardView.h"

namespace Zav {

using Text = DefinedGameTextType;

namespace {

Task<> TellDefeatAsync() {
    return Popup(Text::SugorokuLiveLosePopUpTitle).ShowOkPopupAsync(Text::SugorokuLiveLoseDescription);
}

} // namespace

Task<bool> SugorokuMapViewPresenter::ResumeAsync(SugorokuMapStatusResponse status) {
    if (std::exchange(status.IsResetMusic, false)) // a result that is settled already comes here again
        co_await Popup().ShowOkPopupAsync(Text::AutoLotteryMusicConfirmMessage);
    // The result stays in the back stack, so it is taken out once it is shown.
    if (const auto result = std::exchange(_liveResultData, nullptr);
        result && result->LiveStartInfo->SugorokuInfo->Result)
        co_return co_await ShowLiveResultAsync(status, result);
    switch (status.StatusFlag) {
    case SugorokuStatusFlag::Move: {
        SugorokuActionCard rest;
        rest.IsNormal = true;
        rest.MoveCount = status.LeftMoveCount;
        co_return co_await SelectedActionCardAndMoveAsync(_actionCardView->SetActionCardData(rest), true);
    }
    case SugorokuStatusFlag::BeforeQuestionLots:
        co_return co_await ExecuteQuestionBlockAsync();
    case SugorokuStatusFlag::BeforeStartLive:
        co_return co_await ResumeLiveAsync(status);
    case SugorokuStatusFlag::Live:
        if (SugorokuHelper::IsVSLive(_mapModel->EffectiveBlockType()))
            co_await TellDefeatAsync();
        co_await EndLiveAsync();
        break;
    case SugorokuStatusFlag::EndLive:
        co_await EndLiveAsync();
        break;
    case SugorokuStatusFlag::SkillSelect:
        if (co_await SkillExchangeAsync(SugorokuHelper::ConvertExchangeSkillInfoFromMapResponse(status, *_mapModel)))
            co_await EndLiveAsync();
        break;
    case SugorokuStatusFlag::PlayDone:
        co_return co_await FinishGoalAsync();
    default:
        break;
    }
    ShineNodePathGraphic(DefaultShineNodeCount);
    co_return false;
}

Task<bool> SugorokuMapViewPresenter::ResumeLiveAsync(SugorokuMapStatusResponse status) {
    const auto type = _mapModel->EffectiveBlockType();
    if (!SugorokuHelper::IsVSLive(type)) {
        co_await StartLiveAsync(status.Lives.at(0));
        co_return true;
    }
    // Also for a single opponent, whom the deck may not challenge.
    const bool hasLeft = co_await ExecuteVersusBlockAsync(status.Lives, type == SugorokuBlockType::StrongVersus);
    if (!hasLeft) // the pin may be back at the start
        ShineNodePathGraphic(DefaultShineNodeCount);
    co_return hasLeft;
}

Task<bool> SugorokuMapViewPresenter::ShowLiveResultAsync(SugorokuMapStatusResponse status,
                                                         std::shared_ptr<const LiveResultData> result) {
    auto& live = *result->LiveStartInfo->SugorokuInfo;
    const auto info = SugorokuHelper::CreateSugorokuResultInfo(*result);
    live.Result.reset();
    // The server has already settled it, for example when the board is loaded again.
    if (info.LiveResult->Cleared == SugorokuLiveResultFlag::None || status.StatusFlag == SugorokuStatusFlag::None ||
        status.StatusFlag == SugorokuStatusFlag::Live)
        co_return co_await ResumeAsync(status);
    if (live.IsVSLive) {
        if (info.LiveResult->Cleared == SugorokuLiveResultFlag::Success)
            co_await ShowVersusResultAsync(info);
        else
            co_await TellDefeatAsync();
        if (status.StatusFlag == SugorokuStatusFlag::SkillSelect &&
            !co_await SkillExchangeAsync(SugorokuHelper::ConvertExchangeSkillInfoFromMapResponse(status, *_mapModel)))
            co_return false;
    }
    co_await EndLiveAsync();
    ShineNodePathGraphic(DefaultShineNodeCount);
    co_return false;
}

Task<> SugorokuMapViewPresenter::EndLiveAsync() {
    const auto type = _mapModel->EffectiveBlockType();
    return type == SugorokuBlockType::StrongVersus ? ExecuteStrongEnemyFinishLiveActionAsync()
                                                   : AfterLiveGrowthAsync(type);
}

} // namespace Zav
