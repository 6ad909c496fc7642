/*
 * Shows rated songs and seasons, in the season view and in two popups. `RatingMusicView` fetches
 * the player's details for a season, derives the rows and their sum, and fills its grid and
 * labels. The popups build their rows from ratings that the caller passes in, and share
 * `ShowListAsync` to fill the same kind of grid and open. All song rows end in
 * `RatingAssignedMusicListCell`, which chooses what to show from the rating and the calculation
 * status.
 */
#include "client/scenes/musicselect/rating/RatingViews.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/RatingDetails.h"
#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/music/DifficultyLabel.h"
#include "client/ui/music/MusicSelectParts.h"
#include "client/ui/profile/RatingRankIcon.h"
#include "shared/masters/RatingRewards.h"

COMPONENT(Zav::RatingAssignedMusicListCell)
COMPONENT(Zav::RatingAssignedMusicGridView)
COMPONENT(Zav::RatingMusicView)
COMPONENT(Zav::TotalRatingListCell)
COMPONENT(Zav::TotalRatingListView)
COMPONENT(Zav::RatingAssignedMusicPopup)
COMPONENT(Zav::RatingDetailPopup)

namespace Zav {
namespace {

// Takes everything by value: the callers return this task without awaiting it, so their local rows
// are gone while it is suspended.
Task<> ShowListAsync(Ptr<ZavPopupContentBase> popup, Ptr<RatingAssignedMusicGridView> list,
                     std::vector<UserRatingModel> rows) {
    // The cell dereferences `Chart` without a check, so rows whose chart was not found must go
    // before the list sees them.
    std::erase_if(rows, [](const UserRatingModel& row) { return !row.Chart; });
    list->Initialize();
    list->SetList(std::move(rows));
    popup->SetTitle(DefinedGameTextType::Rating);
    co_await popup->AddCloseButtonAsync();
    co_await popup->ShowAsync();
}

} // namespace

DEFINE_FIELDS(RatingAssignedMusicListCell, _musicName, _jacket, _categoryLabel, _levelFrame, _ratedLevel, _rating,
              _levels, _calculationIcons, _newMark, _challengeButton)

void RatingAssignedMusicListCell::Awake() {
    // The cell may itself sit in one of the popups destroyed here. The id is therefore copied to a
    // local first, and no member is read afterwards.
    AddSE(_challengeButton->OnClick()).Subscribe([this] {
        const std::vector musicIds{_musicId};
        PopupRoot::DestroyAllPopups();
        SingleMusicSelectPresenter::LoadSongsAsync(musicIds, ChartDifficulty::Easy).Forget();
    });
}

void RatingAssignedMusicListCell::UpdateData(const UserRatingModel& model) {
    using enum RatingCalculateStatus;
    const auto music = model.Chart->Music();
    // A new token cancels the work of the previous one, so a slow jacket of the song shown before
    // cannot land on this one.
    const CancellationToken token = _canceller.Token();
    _musicId = music->Id;
    PlayMarquee(*_musicName, music->Name, token);
    BindAsync(TextureCache::Instance().GetOrLoadAsync(music->GetTexturePath(DateTimeHelper::Now())), *_jacket, token)
        .Forget();
    _categoryLabel->Show(music->Category);
    // The index is the value of the difficulty. A difficulty for which the song has no chart shows
    // "-".
    for (size_t i = 0; i < _levels.size(); ++i)
        if (_levels[i]) {
            const auto chart = ChartMaster::Get(music->Id, ChartDifficulty(i));
            _levels[i]->SetText(chart ? chart->LevelText() : "-");
        }

    // A rating above 0 wins over the status: 150 shows the level frame, the level and "150",
    // without the new mark. With 0 and `NotCalculatedYet`, the mark appears, the level is blank
    // and the rating is "-". With 0 and another status, the mark is off, and the level text is set
    // although the frame is hidden.
    const bool isRated = model.Rating > 0, isNew = !isRated && model.CalculateStatus == NotCalculatedYet;
    _newMark->SetActive(isNew);
    _levelFrame->SetData(int(model.Chart->Difficulty));
    _levelFrame->gameObject().SetActive(isRated);
    _ratedLevel->SetText(isNew ? "" : model.Chart->LevelText());
    _rating->SetText(isRated ? std::to_string(model.Rating) : "-");
    _challengeButton->gameObject().SetActive(model.CalculateStatus == NotCalculatedYet ||
                                             model.CalculateStatus == Calculating);
    for (size_t i = 0; i < _calculationIcons.size(); ++i)
        if (_calculationIcons[i])
            _calculationIcons[i]->SetActive(i == size_t(model.CalculateStatus));
}

DEFINE_FIELDS(RatingMusicView, _musicView, _ratingRankIcon, _currentRating, _nextRating)

Task<int> RatingMusicView::UpdateAsync(RatingMaster::Row master, MileageStatus status) {
    // Taken before the await, so that a later call can cancel this one. The check after the await
    // then throws, before outdated details can overwrite the newer season or a rating is returned.
    const CancellationToken token = _canceller.Token();
    const RatingDetails details = co_await GetRatingDetailsAsync(master);
    token.ThrowIfCanceled();

    auto rows = GetRatingRows(*master, details, DateTimeHelper::Now());
    // Must be summed before the rows are moved into the list.
    const int rating = SumRatingRows(*master, rows);
    // The view is reused for one season after another, but its list is initialised only on the
    // first update that gets this far.
    if (!std::exchange(_isListInitialized, true))
        _musicView->Initialize();
    _musicView->SetList(std::move(rows));
    _ratingRankIcon->SetIconAsync(RatingMaster::GetRatingRank(*master, rating, status.Rank)).Forget();
    SetInt(*_currentRating, rating);
    // Empty when no further reward can be reached, which shows as "-".
    const auto missing = GetRatingToNextReward(*master, status.Rank, rating);
    _nextRating->SetText(missing ? std::to_string(*missing) : "-");
    co_return rating;
}

void TotalRatingListCell::UpdateData(const TotalRatingListCellModel& data) {
    _heading->SetText(data.Master->Name);
    _rankIcon->SetIconAsync(data.RatingRank).Forget();
    SetInt(*_value, data.TotalRating);
    // The selection lives in the context that the cells share, so a change there becomes visible
    // only when the cells are updated again.
    _chosen->SetActive(data.Master->Id == Context()->SelectedRatingMaster->Id);
}

Task<> RatingAssignedMusicPopup::ShowAsync(OrderedMap<int, int> ratings, RatingMaster::Row ratingMaster) {
    std::vector<UserRatingModel> rows;
    // A season assigns songs, while a row needs a chart, so the Easy chart stands for the song.
    for (const auto& music : ratingMaster->GetMusics())
        rows.push_back({.Chart = ChartMaster::Get(music->Id, ChartDifficulty::Easy), .Rating = ratings[music->Id]});
    _description->SetText(Format(DefinedGameTextType::RatingAssignedMusicDescription, ratingMaster->MusicNumber));
    return ShowListAsync(this, _list, std::move(rows));
}

Task<> RatingDetailPopup::ShowAsync(LiveCalculator::ChartRatings ratings) {
    std::vector<UserRatingModel> rows;
    int sum = 0;
    // The total also counts ratings whose chart is unknown, although their rows are dropped later:
    // with 120 and 80, the second unknown, the list has one row and the total is 200.
    for (const auto& [chartId, rating] : ratings) {
        rows.push_back({.Chart = ChartMaster::GetOrDefault(chartId), .Rating = rating});
        sum += rating;
    }
    SetInt(*_highScoreRating, sum);
    return ShowListAsync(this, _list, std::move(rows));
}

} // namespace Zav
