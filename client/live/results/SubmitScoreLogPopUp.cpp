/*
 * Lets the player compose a guest book entry with a comment and a stamp, shows it in a preview
 * cell, and posts it. `_submitScoreLogModel` is the shared state: it is filled once from the
 * live's result, then changed by the comment field and the stamp picker, and redrawn after each
 * change. Posting sends only its stamp and comment with the id of the play; the scores in it serve
 * the preview.
 */
#include "client/live/results/SubmitScoreLogPopUp.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/api/RpcException.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/music/ChartModel.h"
#include "client/data/player/Player.h"
#include "client/live/results/LiveResultData.h"
#include "client/live/score/LiveModel.h"
#include "client/ui/club/ScoreLogListCell.h"
#include "client/ui/controls/ZavInputField.h"
#include "client/ui/music/MusicSelectParts.h"
#include "client/ui/stamps/StampSelectModule.h"
#include "engine/core/Text.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/HonorMaster.h"
#include "shared/services/IDJBoothService.h"

COMPONENT(Zav::SubmitScoreLogPopUp)

namespace Zav {

// Reads the comment from the input field, so the field must hold its text before this is called.
DJBoothScoreLog SubmitScoreLogPopUp::CreateModel(const LiveResultData& liveResultData) const {
    const LiveModel& live = *liveResultData.LiveModel;
    DJBoothScoreLog log;
    log.ClearInfo = std::make_shared<ClearInfo>();
    log.ClearInfo->SoloScore = live.Score();
    log.ClearInfo->TechnicalScore = live.TechnicalScore();
    log.ClearInfo->MaxCombo = live.MaxCombo();
    log.Profile = Player::Data()->Profile;
    log.CreatedAt = DateTimeHelper::Now();
    for (const auto& chart : live.Charts)
        log.ChartIds.push_back(chart->Master->Id);
    log.Comment = _commentInput->Text();
    return log;
}

Task<> SubmitScoreLogPopUp::ShowAsync(std::shared_ptr<const LiveResultData> liveResultData) {
    SetTitle(DefinedGameTextType::GuestbookPosting);
    // One line of the localized text is picked at random as the suggested comment. This comes
    // before `CreateModel`, which copies it into the entry, so the suggestion can be posted
    // unchanged.
    _commentInput->SetText(Zarodor::Extensions::RandomOrDefault(
        Split(ToText(DefinedGameTextType::SetlistLiveResultScoreLogDefaultComment), "\n")));
    _submitScoreLogModel = CreateModel(*liveResultData);
    _scoreToggleButton->Initialize(liveResultData->LiveModel->ShowTechnicalScore);
    _scoreToggleButton->OnChange().Subscribe([this] { _previewCell->UpdateData(_submitScoreLogModel); }).AddTo(*this);

    co_await AddCancelButtonAsync();
    const auto post = co_await AddBottomButtonAsync(true);
    post->SetText(GameText(DefinedGameTextType::Post));
    MarkAsCommitting(*post);
    // Only the play's id is captured, so the button does not keep the whole result alive.
    AddSE(post->Button().OnClick()).Subscribe([this, playIdx = liveResultData->LiveModel->LogId] {
        PostAsync(playIdx).Forget();
    });
    AddSE(_editCommentButton->OnClick()).Subscribe([this] { _commentInput->ActivateInputField(); });
    // `PostAsync` takes the comment from the model and not from the field, so a finished edit has
    // to be copied there.
    _commentInput->OnEndEdit()
        .Subscribe([this](const std::string& text) {
            _submitScoreLogModel.Comment = text;
            _previewCell->UpdateData(_submitScoreLogModel);
        })
        .AddTo(*this);
    co_await ShowAsync();
    co_await OfferStampsAsync();
}

Task<> SubmitScoreLogPopUp::OfferStampsAsync() {
    _stampImage->SetActive(false);
    const auto stamps = co_await StampSelectModule::LoadAsync(true);
    // The player may close the popup while the picker loads. The picker is a separate module that
    // would stay on the screen, so it is hidden and nothing is connected to it.
    if (!IsAlive())
        co_return stamps->gameObject().SetActive(false);
    stamps->Initialize(/*isDisplayComment*/ true);
    stamps->MoveButton(*_stampPlace);
    stamps->OnSelected()
        .Subscribe([this](const StampMaster::Row& stamp) {
            _submitScoreLogModel.StampId = stamp->Id;
            SoundPlayer::PlayStamp(*stamp);
            _stampImage->SetActive(true);
            _previewCell->UpdateData(_submitScoreLogModel);
        })
        .AddTo(*this);
    // The picker does not close with the popup by itself. The check covers the case that it is
    // destroyed first.
    OnHide = [stamps] {
        if (stamps)
            stamps->gameObject().SetActive(false);
    };
    stamps->OpenWindow();
    _previewCell->gameObject().SetActive(true);
}

// Closes the popup only after the server has accepted the entry. After a refusal it stays open
// with its content, so that the player can change the comment or try again.
Task<> SubmitScoreLogPopUp::PostAsync(int64_t playIdx) {
    std::optional<RpcException> refusal;
    try {
        co_await ApiClient::Create<IDJBoothService>().AddScoreLogAsync(playIdx, _submitScoreLogModel.StampId,
                                                                       _submitScoreLogModel.Comment);
        HideAsync().Forget();
        co_return;
    } catch (const RpcException& error) {
        // C++ does not allow `co_await` inside a catch block, so the error is copied out and shown
        // afterwards.
        refusal = error;
    }
    // For this status the server's own explanation is shown; other refusals get the general
    // message for their code.
    if (refusal->Is(ApiStatusCode::CommentRightRevoked))
        co_await Popup().ShowOkPopupAsync(refusal->Detail());
    else
        co_await Popup().ShowApiErrorPopupAsync(refusal->StatusCode());
}

} // namespace Zav
