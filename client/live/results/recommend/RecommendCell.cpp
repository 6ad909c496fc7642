/*
 * Shows one song in one of three states: owned, with its difficulties to choose from; not owned,
 * with a button that opens the detail popup; or no song at all. Show stores the song and calls the
 * virtual Render, so the diamond cell can add its own parts on top of the base rendering. A tapped
 * difficulty leaves through OnSelect as a chart, and UpdateView takes the chosen chart back to set
 * the highlight.
 */
#include "client/live/results/recommend/RecommendCell.h"

#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/MusicPreview.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/music/ChartModel.h"
#include "client/data/player/Player.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/music/ChartDifficultySelector.h"
#include "client/ui/music/MusicDetailPopup.h"
#include "client/ui/music/MusicSelectCell.h"

COMPONENT(Zav::RecommendCell)
COMPONENT(Zav::ChartDifficultyDiamondView)
COMPONENT(Zav::LiveResultObtainableDiamondMusicCell)

namespace Zav {

void RecommendCell::Awake() {
    AddSE(_buyButton->OnClick()).Subscribe([this] { ShowDetailPopupAsync().Forget(); });
}

void RecommendCell::Show(int musicId, const std::string& reason) {
    _musicMaster = MusicMaster::GetOrDefault(musicId);
    PlayMarquee(*_recommendText, reason, _loopTextCanceller.Token());
    Render();
}

void RecommendCell::Render() {
    const bool isOwned = _musicMaster && Player::IsOwnedMusic(*_musicMaster);
    _cell->gameObject().SetActive(_musicMaster != nullptr);
    _difficultySelector->gameObject().SetActive(isOwned);
    // For a song, exactly one of the difficulty selector and the buy button is active; without a
    // song, neither is.
    _buyButton->gameObject().SetActive(_musicMaster && !isOwned);
    if (!_musicMaster)
        return;
    if (const auto charts = ChartMaster::GetAll(_musicMaster->Id); !charts.empty())
        _difficultySelector->SetData(*charts.front());
    _cell->UpdateData(*_musicMaster);
    // Clears the highlight, so a cell that is rendered again shows no chosen chart until
    // UpdateView is called with one.
    UpdateView(nullptr);
}

void RecommendCell::UpdateView(const ChartMaster* chartMaster) {
    if (!_musicMaster)
        return;
    const bool isChosen = chartMaster && chartMaster->MusicPrimaryKey == _musicMaster->Id;
    const ChartDifficulty difficulty = isChosen ? chartMaster->Difficulty : ChartDifficulty::None;
    _difficultySelector->ChangeSelectDifficulty(difficulty);
    _cell->ShowAnimationIcon(isChosen);
    _cell->UpdateFrameColor(difficulty);
}

Stream<ChartMaster::Row> RecommendCell::OnSelect() const {
    return _difficultySelector->OnChangeDifficulty()
        .Select([this](ChartDifficulty difficulty) {
            return _musicMaster ? ChartMaster::Get(_musicMaster->Id, difficulty) : nullptr;
        })
        .Where([](const ChartMaster::Row& chart) { return chart != nullptr; });
}

Task<> RecommendCell::ShowDetailPopupAsync() {
    PlayPreviewAsync(_musicMaster, _previewCanceller.Token()).Forget();
    // The callback may run after the cell is gone, so it holds a Ptr and tests it before
    // publishing.
    co_await ShowPopupAsync<MusicDetailPopup>(_musicMaster, [self = Ptr<RecommendCell>(this)] {
        if (self)
            self->_onBuy.Publish();
    });
}

void ChartDifficultyDiamondView::SetData(const MusicMaster& music, ObtainableCategory category) {
    // The index is the number of the difficulty, and entry 0 is left untouched. A missing chart
    // switches its marker off.
    for (size_t i = 1; i < _rewardsViews.size(); ++i) {
        const auto chart = ChartMaster::Get(music.Id, ChartDifficulty(i));
        _rewardsViews[i]->SetActive(chart && HasObtainableDiamond(ChartModel::Create(chart).get(), category));
    }
}

void LiveResultObtainableDiamondMusicCell::Initialize(int musicId, const ObtainableRewardMusicInfo& musicInfo) {
    using enum DefinedGameTextType;
    // In the order of ObtainableCategory: Score is 0, FullCombo 1 and ClearCount 2, so FullCombo
    // takes the combo rank text.
    constexpr std::array Headers = {ObtainableDiamondScoreRankMusic, ObtainableDiamondComboRankMusic,
                                    ObtainableDiamondClearCountMusic};
    // Must be stored before Show, because Show calls Render and Render reads the category.
    _musicInfo = musicInfo;
    Show(musicId, ToText(Headers.at(size_t(musicInfo.Category))));
}

void LiveResultObtainableDiamondMusicCell::Render() {
    RecommendCell::Render();
    _noMusicsImage->gameObject().SetActive(!_musicMaster);
    _difficultyDiamondView->gameObject().SetActive(_musicMaster && Player::IsOwnedMusic(*_musicMaster));
    if (_musicMaster)
        _difficultyDiamondView->SetData(*_musicMaster, _musicInfo.Category);
    else
        BindAsync(TextureCache::Instance().GetOrLoadAsync("music_jacket/music_jacket_gotalldiamonds.jpg"),
                  *_noMusicsImage, DestroyToken(), true)
            .Forget();
}

} // namespace Zav
