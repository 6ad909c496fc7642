#include "client/scenes/musicselect/MusicDetailWindowView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/pictures/TextureCache.h"
#include "client/app/pictures/TextureExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/musicselect/MusicFavoritePopup.h"
#include "client/ui/controls/ClickableTimeLimitedPrimaryButton.h"
#include "client/ui/controls/LoopText.h"
#include "client/ui/controls/PartialFullComboIcon.h"
#include "client/ui/music/ChartDifficultySelector.h"
#include "client/ui/music/ClearInfoView.h"
#include "client/ui/music/ScoreText.h"

COMPONENT(Zav::MusicDetailFavoriteButton)
COMPONENT(Zav::MusicDetailWindowBase)
COMPONENT(Zav::MusicDetailWindowView)

namespace Zav {

constexpr const char* NoRecord = "---";

void MusicDetailFavoriteButton::Awake() {
    const auto onChange = [self = Ptr<MusicDetailFavoriteButton>(*this)] {
        if (!self)
            return;
        self->SetData(self->_musicId);
        self->_onUpdate.Publish();
    };
    SetShowPopup<MusicFavoritePopup>(
        AddSE(_button->OnClick()), [self = Ptr<MusicDetailFavoriteButton>(*this), onChange](MusicFavoritePopup& popup) {
            return popup.ShowAsync(self->_musicId, onChange);
        });
}

void MusicDetailFavoriteButton::SetData(int musicId) {
    _musicId = musicId;
    _button->Render(Player::IsFavorite(musicId));
}

// ---- the song

DEFINE_FIELDS(MusicDetailWindowBase, _jacket, _musicName, _unitName, _musicCategoryLabel, _bpm, _decideButton,
              _decideButtonText, _buyButton, _buyText, _musicLockedText)

MusicDetailWindowBase::ChartStream MusicDetailWindowBase::WithChart(const Button& button) const {
    return AddSE(button.OnClick().Where([this](Unit) { return _currentModel != nullptr; })).Select([this](Unit) {
        return _currentModel;
    });
}

void MusicDetailWindowBase::OnSelectChart(std::shared_ptr<ChartModel> model) {
    const MusicMaster::Row music = model->Master->Music();
    const bool isNewSong = !_currentModel || _currentModel->Master->MusicPrimaryKey != music->Id;
    _currentModel = std::move(model);
    if (isNewSong) {
        const CancellationToken token = _loopTextCanceller.Token();
        const std::string jacket = music->GetTexturePath(DateTimeHelper::Now());
        BindAsync(TextureCache::Instance().GetOrLoadAsync(jacket), *_jacket, token).Forget();
        for (const auto& [label, text] :
             {std::pair(_musicName, music->Name), std::pair(_unitName, music->UnitName())}) {
            label->SetText(text);
            label->PlayAsyncWithDelay(LoopTextCount::Infinite, LoopTextPauseDuration::OneSecond, token).Forget();
        }
    }
    _musicCategoryLabel->Show(music->Category);
    _bpm->SetText(Format("{0}", music->MusicBpm));

    const bool isOwned = IsOwned();
    const auto unlockInfo = _currentModel->GetMusicUnlockInfo();
    SetActiveFromParent(*_decideButton, isOwned);
    _decideButton->SetInteractable(_currentModel->IsUnlocked());
    _buyButton->gameObject().SetActive(!isOwned);
    _buyText->SetText(unlockInfo ? "Go there" : "Get this song");
    _musicLockedText->gameObject().SetActive(!isOwned);
    _musicLockedText->SetText(unlockInfo ? unlockInfo->Text : "");
}

// ---- the chart

Stream<ChartDifficulty> MusicDetailWindowView::OnChangeDifficulty() const {
    return _difficultySelector->OnChangeDifficulty();
}

MusicDetailWindowBase::ChartStream MusicDetailWindowView::OnClickTimeLimitedDecideButton() const {
    return WithChart(*_timeLimitedDecideButton);
}

MusicDetailWindowBase::ChartStream MusicDetailWindowView::OnTimeLimitReached() const {
    return _timeLimitedDecideButton->OnTimeLimitReached().Select([this](Unit) { return _currentModel; });
}

void MusicDetailWindowView::OnSelectChart(std::shared_ptr<ChartModel> model) {
    MusicDetailWindowBase::OnSelectChart(std::move(model));
    const ChartMaster& chart = *_currentModel->Master;
    ShowRecords();
    ShowDecideButtons();
    _difficultySelector->SetData(chart);
    _favoriteButton->SetData(chart.MusicPrimaryKey);
    _lessonHideObject->SetActive(!chart.Music()->IsLesson());
    _achieveButton->SetInteractable(ChartAchieveMaster::Any([&](auto& row) { return row->Id == chart.AchieveId; }));
    for (const auto& object : _disableInFirstTutorial)
        object->SetActive(!TutorialManager::IsTutorialInProgress());
}

void MusicDetailWindowView::ShowRecords() {
    const ClearInfo& record = *_currentModel->ClearInfo;
    const auto view = ScoreViewType ? ScoreViewType->CurrentType() : Shared::ScoreViewType::Score;
    _scoreRankIcon->SetUp(_currentModel.get(), view);
    _bestScore->SetInt(&record, view, NoRecord);
    _comboRankIcon->SetUp(record.ComboRank, record.ClearRank, ComboRankViewType::Rank);
    _bestCombo->SetText(record.MaxCombo < 1 ? NoRecord : std::to_string(record.MaxCombo));
    _clearRankIcon->SetData(record.ClearRank);
    if (_partialFullComboIcon)
        _partialFullComboIcon->SetData(int(record.PartialFullCombo));
    _comboCountPanel->SetActive(record.ClearRank <= ClearRank::Normal);
}

void MusicDetailWindowView::ShowDecideButtons() {
    const ChartMaster& chart = *_currentModel->Master;
    const bool isOwned = IsOwned(), isPlayable = _currentModel->IsUnlockedChart();
    // Both reasons share a place, and the song's comes first.
    _difficultyLockedText->gameObject().SetActive(isOwned && !isPlayable);
    if (!isPlayable)
        _difficultyLockedText->SetText(_currentModel->ChartUnlockConditionText());

    const bool takesTicket = isOwned && chart.Difficulty == ChartDifficulty::Vantic && !chart.IsVanticLesson();
    const bool isCountingDown = takesTicket && isPlayable;
    SetActiveFromParent(*_decideButton, isOwned && !isCountingDown);
    _decideButtonText->SetActive(!takesTicket);
    _unlockButtonText->SetActive(takesTicket);
    _timeLimitedDecideButton->gameObject().SetActive(isCountingDown);
    if (isCountingDown)
        _timeLimitedDecideButton->StartTick(*_currentModel->PlayableLimitDateTime);
    else
        _timeLimitedDecideButton->StopTick();
}

} // namespace Zav
