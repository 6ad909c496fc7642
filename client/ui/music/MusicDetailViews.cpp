#include "client/ui/music/MusicDetailViews.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/controls/RadarChart.h"
#include "client/ui/music/DifficultyLabel.h"
#include "client/ui/music/MusicFavoritePopup.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "shared/masters/RewardMaster.h"

COMPONENT(Zav::MusicDetailFavoriteButton)
COMPONENT(Zav::MusicJacketAndTrendView)
COMPONENT(Zav::MusicPurchaseBonusButton)

namespace Zav {

void MusicDetailFavoriteButton::Awake() {
    for (const auto& button : {_onButton, _offButton})
        AddSE(button->OnClick()).Subscribe([this] { EditAsync().Forget(); });
}

void MusicDetailFavoriteButton::SetData(int musicId) {
    _musicId = musicId;
    const bool isFavorite = Player::IsFavorite(musicId);
    _onButton->gameObject().SetActive(isFavorite);
    _offButton->gameObject().SetActive(!isFavorite);
}

Task<> MusicDetailFavoriteButton::EditAsync() {
    co_await ShowPopupAsync<MusicFavoritePopup>(_musicId, [self = Ptr<MusicDetailFavoriteButton>(this)] {
        if (!self)
            return;
        self->SetData(self->_musicId);
        self->_onUpdate.Publish();
    });
}

DEFINE_FIELDS(MusicJacketAndTrendView, _jacketImage, _trendGraph, _showTrendButton, _showJacketButton,
              _difficultyChandeButton, _rating, _musicRating, _difficultyImage, _chartDesignerName)

void MusicJacketAndTrendView::Awake() {
    for (const bool showsTrend : {true, false})
        AddSE((showsTrend ? _showTrendButton : _showJacketButton)->OnClick(), OutgameSE::RatingChange)
            .Subscribe([this, showsTrend] {
                _showTrendButton->gameObject().SetActive(!showsTrend);
                _showJacketButton->gameObject().SetActive(showsTrend);
            });
    AddSE(_difficultyChandeButton->OnClick()).Subscribe([this] { ShowChart((_chartIndex + 1) % _charts.size()); });
}

void MusicJacketAndTrendView::SetData(const ChartMaster& chart) {
    const auto designer = chart.Designer();
    Show(*chart.Music(), designer ? designer->Name : "-", chart.Trends());
}

void MusicJacketAndTrendView::SetDataRating(const ChartMaster& chart) {
    _rating->SetActive(true);
    _difficultyChandeButton->gameObject().SetActive(false);
    SetInt(*_musicRating, Player::GetNewChartHighScoreRating(chart.Id));
    SetData(chart);
}

void MusicJacketAndTrendView::SetDataChangeDifficulty(int musicId) {
    _charts = ChartMaster::GetAll(musicId);
    std::ranges::stable_sort(_charts, {}, &ChartMaster::Difficulty);
    _rating->SetActive(false);
    _difficultyChandeButton->gameObject().SetActive(!_charts.empty());
    if (_charts.empty())
        Show(*MusicMaster::Get(musicId), "-", {});
    else
        ShowChart(0);
}

void MusicJacketAndTrendView::ShowChart(size_t index) {
    _chartIndex = index;
    _difficultyImage->SetData(int(_charts[index]->Difficulty));
    SetData(*_charts[index]);
}

void MusicJacketAndTrendView::Show(const MusicMaster& music, const std::string& designer,
                                   const std::array<float, 5>& trends) {
    BindAsync(TextureCache::Instance().GetOrLoadAsync(music.GetTexturePath(DateTimeHelper::Now())), *_jacketImage,
              _jacketCanceller.Token())
        .Forget();
    PlayMarquee(*_chartDesignerName, designer, _designerCanceller.Token());
    std::vector<float> shares;
    for (float percent : trends)
        shares.push_back(std::clamp(percent / 100, 0.0f, 1.0f));
    _trendGraph->AnimateAsync(std::move(shares), AnimationSeconds).Forget();
}

void MusicPurchaseBonusButton::Awake() {
    AddSE(_button->OnClick()).Subscribe([this] {
        std::vector<Reward> rewards;
        for (const auto& bonus : _master->PurchaseBonuses())
            rewards.push_back(ToReward(*bonus));
        RewardListPopup::ShowOfferAsync(DefinedGameTextType::BonusConfirm, std::move(rewards)).Forget();
    });
}

void MusicPurchaseBonusButton::SetData(MusicMaster::Row master) {
    _master = std::move(master);
    gameObject().SetActive(!_master->PurchaseBonusIds.empty());
}

} // namespace Zav
