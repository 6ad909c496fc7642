/*
 * Fills the record sections of a profile: clear counts, rating, high scores, wished songs and the
 * main deck. The clear counts are computed from the clear data per difficulty, in the summary
 * cells and again for each row of the detail popup. Sections that the owner keeps private swap
 * their content for a cover, controlled by flags that the caller passes in. Rows missing in the
 * master tables are skipped or leave their part of the view hidden.
 */
#include "client/scenes/profile/records/RecordViews.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/NumberExtensions.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/music/DifficultyLabel.h"
#include "client/ui/profile/RatingRankIcon.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/ExistingRows.h"
#include "shared/masters/RatingMaster.h"
#include "shared/masters/UserExpMaster.h"
#include "shared/player/DeckParameterDetail.h"

COMPONENT(Zav::ClearCountDetailCell)
COMPONENT(Zav::ClearCountDetailPopUp)
COMPONENT(Zav::ClearCountView)
COMPONENT(Zav::ProfileHighScoreView)
COMPONENT(Zav::MusicWishListView)
COMPONENT(Zav::ProfileDeckView)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

// Counts the charts that meet the condition, by difficulty. Charts missing in the table and
// entries without clear data are left out. A difficulty without a match has no entry at all, so
// readers need a default of 0.
template <class F> DifficultyCounts CountCharts(const ClearInfos& clearInfos, F matches) {
    DifficultyCounts counts;
    for (const auto& [chartId, info] : clearInfos)
        if (const auto chart = ChartMaster::GetOrDefault(chartId); chart && info && matches(*info))
            ++counts[chart->Difficulty];
    return counts;
}

// Unlike IsFullCombo, this includes full combos made in simple mode.
bool IsCleared(const ClearInfo& info) { return info.ClearRank > ClearRank::NotClear; }
/// A full combo in simple mode only counts as a clear.
bool IsFullCombo(const ClearInfo& info) { return info.ClearRank > ClearRank::Normal && !info.SimpleFullCombo; }

bool Contains(const std::vector<ProfileAccessType>& types, ProfileAccessType type) {
    return std::ranges::count(types, type) > 0;
}

} // namespace

void ClearCountDetailCell::SetData(const DifficultyCounts& counts, const std::string& header, bool isDisabled) {
    _publicSettingObjectParent->SetActive(!isDisabled);
    _privateSettingObject->SetActive(isDisabled);
    // The header is optional, since the summary cells pass an empty text and may have no label for
    // it.
    if (_headerText)
        _headerText->SetText(header);
    // The position in the list is the difficulty's numeric value. Unassigned labels are skipped,
    // so a layout can leave out a difficulty without shifting the others.
    for (size_t i = 0; i < _fullComboCountValues.size(); ++i)
        if (_fullComboCountValues[i])
            SetInt(*_fullComboCountValues[i], Zarodor::Extensions::GetOrDefault(counts, ChartDifficulty(i)));
    for (size_t i = 0; i < _difficultyLabel.size(); ++i)
        if (_difficultyLabel[i])
            _difficultyLabel[i]->SetData(int(i));
}

Task<> ClearCountDetailPopUp::ShowAsync(ClearInfos clearInfos, bool isClearCountDisabled, bool isFullComboDisabled) {
    using enum ClearRank;
    SetTitle(Text::MusicClearNumber);
    for (const ClearRank rank : {Normal, FullCombo, GreatFullCombo, PerfectFullCombo}) {
        const auto counts = CountCharts(clearInfos, [rank](const ClearInfo& info) {
            // The rows overlap: a chart counts for its own rank and for each lower row. One with
            // GreatFullCombo therefore appears under Normal, FullCombo and GreatFullCombo, but not
            // under PerfectFullCombo.
            return rank == Normal ? IsCleared(info) : IsFullCombo(info) && info.GetRankIgnoreAssist() >= rank;
        });
        ClearCountDetailCell& row = Copy(*_cellBase, _gridArea.Get());
        // Activated explicitly, so that the template itself can stay inactive in the layout.
        row.gameObject().SetActive(true);
        // The first row follows the privacy setting for clears, and the other three the one for
        // full combos.
        row.SetData(counts, Zarodor::Helpers::EnumHelper::GetName(rank),
                    rank == Normal ? isClearCountDisabled : isFullComboDisabled);
    }
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
}

void ClearCountView::SetData(ClearInfos clearInfos, const std::vector<ProfileAccessType>& disables, int rating) {
    const bool hidesClears = Contains(disables, ProfileAccessType::ClearMusicCount);
    const bool hidesFullCombos = Contains(disables, ProfileAccessType::FullComboMusicCount);
    _clearCountCell->SetData(CountCharts(clearInfos, IsCleared), "", hidesClears);
    _fullComboCell->SetData(CountCharts(clearInfos, IsFullCombo), "", hidesFullCombos);
    ShowRating(Contains(disables, ProfileAccessType::HighscoreRating), rating);
    // The details remain available while at least one of the two counts is public; the popup
    // covers the other rows.
    _showFullComboDetailButton->gameObject().SetActive(!hidesClears || !hidesFullCombos);
    // The clear data is moved into the handler, so this must come after both counts above. The
    // handler passes a copy to each popup, which lets the button be used repeatedly.
    SetShowPopup<ClearCountDetailPopUp>(
        AddSE(_showFullComboDetailButton->OnClick()),
        [clearInfos = std::move(clearInfos), hidesClears, hidesFullCombos](ClearCountDetailPopUp& popup) {
            return popup.ShowAsync(clearInfos, hidesClears, hidesFullCombos);
        });
}

void ClearCountView::ShowRating(bool isDisabled, int rating) {
    _ratingRankIcon->gameObject().SetActive(!isDisabled);
    _ratingInfoButton->gameObject().SetActive(!isDisabled);
    _ratingText->SetText(isDisabled ? ToText(Text::MakePrivate) : std::to_string(rating));
    // The icon is loaded only for a public rating; a private one shows just the text that says so.
    if (!isDisabled)
        _ratingRankIcon->SetIconAsync(RatingRankMaster::GetRatingRank(rating)).Forget();
    AddSE(_ratingInfoButton->OnClick()).Subscribe([] {
        Popup(Text::HighScoreInfoPopupTitle)
            .ShowOkPopupAsync(Text::HighScoreInfoPopupMessage, Text::Close, RatingContentWidth)
            .Forget();
    });
}

void ProfileHighScoreView::SetData(const HighScoreResponse& highScores, const std::optional<TopMusicData>& top,
                                   bool isHidden) {
    // The two groups of objects are always in opposite states. When hidden, the method stops
    // before it writes any score into the labels.
    for (const auto& object : _hideObjects)
        object->SetActive(!isHidden);
    for (const auto& object : _coverObjects)
        object->SetActive(isHidden);
    if (isHidden)
        return;
    const CancellationToken token = _canceller.Token();
    // Without a top song, a default value is shown in the score text, and the song's details are
    // hidden further down.
    const TopMusicData best = top.value_or(TopMusicData());
    _totalHighScoreText->SetText(ToCommaString(highScores.TotalHighScore));
    _averageHighScoreText->SetText(ToCommaString(highScores.AverageHighScore));
    _highestScoreText->SetText(
        Format(Text::TopScoreRatingTextFormat, ToCommaString(best.Score), ToCommaString(best.HighScoreRating)));

    // The song is found through its chart. A missing score, chart or song each ends in null, which
    // hides the difficulty and the song's name together.
    const auto chart = best.Score > 0 ? ChartMaster::GetOrDefault(best.ChartId) : nullptr;
    const auto music = chart ? MusicMaster::GetOrDefault(chart->MusicPrimaryKey) : nullptr;
    _highestScoreMusicDifficultyLabel->gameObject().SetActive(bool(music));
    _highestScoreMusicInfoText->gameObject().SetActive(bool(music));
    if (!music)
        return;
    _highestScoreMusicDifficultyLabel->SetData(int(chart->Difficulty));
    PlayMarquee(*_highestScoreMusicInfoText,
                Format(Text::TopScoreMusicInfoTextFormat, Zarodor::Helpers::EnumHelper::GetName(music->Category),
                       music->Name, music->UnitName()),
                token);
}

void MusicWishListView::SetList(const std::vector<int>& musicIds) {
    // Songs missing in the table are dropped here, so the rest move up without gaps. If none is
    // left, the whole section disappears.
    const auto songs = GetExistingRows<MusicMaster>(musicIds);
    gameObject().SetActive(!songs.empty());
    // Wished songs beyond the number of jackets are not shown.
    for (size_t i = 0; i < std::min(songs.size(), _jackets.size()); ++i) {
        _jackets[i]->gameObject().SetActive(true);
        const std::string path = songs[i]->GetTexturePath(DateTimeHelper::Now());
        BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *_jackets[i], DestroyToken()).Forget();
    }
}

void ProfileDeckView::ShowDeck(const UserDetailProfile& owner, bool isDisabled) {
    // A private deck shows the cover. An owner without a deck gets the public view, but no cards
    // are set.
    _publicSettingView->SetActive(!isDisabled);
    _privateSettingView->SetActive(isDisabled);
    if (isDisabled || !owner.MainDeck)
        return;
    // A deck that was saved at a lower rank lacks the slots that have opened since.
    const auto deck = std::make_shared<Deck>(*owner.MainDeck);
    // This is the owner's rank, not that of the player who is looking at the profile.
    const auto rank = UserExpMaster::GetOrDefault(owner.Profile->Level.Value);
    // If the main deck has 5 cards and the rank opens 3 support slots, the deck shows 8. An
    // unknown rank adds none.
    const size_t slotCount = Deck::MainCardInDeckCount + size_t(rank ? rank->DeckSupportCardNum : 0);
    // A deck that is already longer keeps its cards. The resize works on a copy, so the owner's
    // profile is unchanged.
    deck->CardIds.resize(std::max(deck->CardIds.size(), slotCount));
    ShowDeck(deck);
}

void ProfileDeckView::SetParameterView(const Deck& deck) {
    // Needs the calculation data to be set beforehand, as it is used here without a check.
    _totalParamText->SetText(ToCommaString(deck.GetParameterDetail(*_calculateData).Total));
}

} // namespace Zav
