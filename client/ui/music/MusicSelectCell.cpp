#include "client/ui/music/MusicSelectCell.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/cards/CardMarks.h"
#include "client/ui/controls/HoldButton.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/music/ClearInfoView.h"
#include "client/ui/music/DifficultyLabel.h"
#include "client/ui/music/MusicSelectParts.h"
#include "engine/animation/Animation.h"
#include "shared/player/TutorialPhaseExtensions.h"

COMPONENT(Zav::MusicSelectCell)

namespace Zav {

DEFINE_FIELDS(MusicSelectCell, _jacketImage, _jacketDifficultyFrame, _jacketColors, _musicName, optional(_unitName),
              optional(_unitLogo), own(_selectButton), optional(_clearInfoView), optional(_cellCursor), _favoriteIcon,
              _notOwnedIcon, optional(_animationIcon), optional(_playingIcon), optional(_categoryLabel),
              optional(_starsIcon), optional(_allDifficultyView), optional(_bpmText), optional(_ratingText),
              optional(_zoomAnimation))

const Event<>& MusicSelectCell::OnPressedCell() const { return _selectButton->OnClick(); }
const Event<>& MusicSelectCell::OnHold() const { return _selectButton->OnHold(); }

void MusicSelectCell::UpdateData(std::shared_ptr<ChartModel> model, const MusicSelectContext& context) {
    _model = std::move(model);
    UpdateFrameColor(_model->Master->Difficulty);
    const ViewTypeContainers& types = context.viewTypes;
    if (_clearInfoView)
        _clearInfoView->UpdateData(*_model, types.ScoreType(), types.ClearType(), types.ComboRankType());
    UpdateData(*_model->Master->Music(), context, _model.get());
}

void MusicSelectCell::UpdateData(const MusicMaster& music, const MusicSelectContext& context, const ChartModel* chart) {
    _musicName->SetText(music.Name);
    DisplaySubInfo(music, context.viewTypes.SubInfoType(), chart);
    ShowJacket(music);
    const bool isLocked = IsMainTutorialEnded(Player::Data()->TutorialPhase) && !Player::IsOwnedMusic(music);
    _notOwnedIcon->SetActive(isLocked);
    _favoriteIcon->SetActive(!isLocked && Player::IsFavorite(music.Id));
    if (_unitLogo)
        _unitLogo->Show(music.UnitId);
    if (_starsIcon)
        _starsIcon->Show(music.Id, context.viewTypes.ClearType());
    if (_categoryLabel)
        _categoryLabel->Show(music.Category);
    if (_allDifficultyView)
        _allDifficultyView->SetData(music);
    StopSelectAnimation();
}

void MusicSelectCell::ShowJacket(const MusicMaster& music) {
    // A carousel updates all its cells at each step; binding the same jacket again would cause flickering.
    std::string path = music.GetTexturePath(DateTimeHelper::Now());
    if (path == _jacketPath)
        return;
    _jacketPath = std::move(path);
    LoadJacketAsync(_loadJacketCanceller.Token()).Forget();
}

Task<> MusicSelectCell::LoadJacketAsync(CancellationToken token) {
    try {
        co_await BindAsync(TextureCache::Instance().GetOrLoadAsync(_jacketPath), *_jacketImage, token);
    } catch (...) {
        if (!token.IsCanceled())
            _jacketPath.clear(); // so that the next binding tries again
        throw;
    }
}

void MusicSelectCell::DisplaySubInfo(const MusicMaster& music, SubInfoViewType type, const ChartModel* chart) {
    if (_unitName) {
        _unitName->gameObject().SetActive(type == SubInfoViewType::UnitName);
        if (type == SubInfoViewType::UnitName)
            _unitName->SetText(music.UnitName());
    }
    if (_bpmText) {
        _bpmText->gameObject().SetActive(type == SubInfoViewType::Bpm);
        if (type == SubInfoViewType::Bpm)
            _bpmText->SetText(Format(DefinedGameTextType::BpmFormat, music.MusicBpm));
    }
    if (_ratingText) {
        SetActiveFromParent(*_ratingText, type == SubInfoViewType::Rating);
        if (type == SubInfoViewType::Rating)
            _ratingText->SetText(std::to_string(chart ? Player::GetNewChartHighScoreRating(chart->Master->Id) : 0));
    }
}

void MusicSelectCell::StartSelectAnimation(bool isPlayingZoomAnimation) {
    const CancellationToken token = _loopTextCanceller.Token();
    for (const auto& name : {_musicName, _unitName})
        if (name)
            PlayMarquee(*name, token);
    if (_cellCursor)
        _cellCursor->SetActive(true);
    if (_zoomAnimation) {
        _zoomAnimation->Play("ZoomCell");
        _zoomAnimation->GetState("ZoomCell")->SetNormalizedTime(isPlayingZoomAnimation ? 0 : 1);
    }
}

void MusicSelectCell::StopSelectAnimation() {
    _loopTextCanceller.Cancel();
    for (const auto& name : {_musicName, _unitName})
        if (name)
            name->Stop();
    if (_cellCursor)
        _cellCursor->SetActive(false);
    if (_zoomAnimation)
        _zoomAnimation->Play("ResetCell");
}

void MusicSelectCell::ShowAnimationIcon(bool value) {
    if (_animationIcon)
        _animationIcon->SetActive(value);
    if (_playingIcon)
        _playingIcon->SetActive(!value);
}

void MusicSelectCell::UpdateFrameColor(ChartDifficulty difficulty) {
    if (size_t(difficulty) < _jacketColors.size())
        _jacketDifficultyFrame->SetColor(_jacketColors[size_t(difficulty)]);
}

} // namespace Zav
