/*
 * Fills the carousel banners and the ranking list of the theme screen from data that the presenter
 * has loaded. SetList orders the characters by rank and gives each a reusable cell, whose SetData
 * draws place, points and best supporters. SetEmpty clears the list without any message, which
 * sets a running load apart from a ranking that is really empty.
 */
#include "client/scenes/fanactivity/VadozaderThemeTopViews.h"

#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/live/VadozaderResourcePath.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/CommonValueMaster.h"

COMPONENT(Zav::VadozaderThemeTopCarouselCell)
COMPONENT(Zav::VadozaderThemeTopCarousel)
COMPONENT(Zav::VadozaderThemeTopRankingListItem)
COMPONENT(Zav::VadozaderThemeTopRankingList)

namespace Zav {

void VadozaderThemeTopCarouselCell::UpdateContent(const VadozaderThemeTopCarouselCellData& itemSource) {
    const int themeId = itemSource.ThemeMaster->Id;
    // Built again at each update, because the last day depends on the current time.
    const VadozaderThemeTerm term(*itemSource.ThemeMaster, itemSource.TermCategory, "yy/MM/dd HH:mm");
    _themeEndDateTimeText->gameObject().SetActive(!term.IsLastDay);
    _themeEndDateTimeText->SetText(term.ThemeTermText);
    _lastDayObject->SetActive(term.IsLastDay);
    _lastDateTimeText->SetText(term.LastDateTimeText);
    // Loads the banner only if the cell now shows another theme. Going from 7 to 8 stores 8 and
    // loads; a second update with 8 changes only the texts.
    if (std::exchange(_shownThemeId, themeId) != themeId)
        BindAsync(TextureCache::Instance().GetOrLoadAsync(VadozaderResourcePath::GetThemeTopBannerFilePath(themeId)),
                  *_banner)
            .Forget();
}

void ShowVadozaderRank(int rank, Image& image, const std::vector<std::shared_ptr<Sprite>>& sprites, Label& text) {
    // With three sprites, ranks 1 to 3 use sprites 0 to 2, while rank 4 and also rank 0 are shown
    // as text. Without sprites every rank is text.
    const bool isTop = 1 <= rank && rank <= int(sprites.size());
    image.gameObject().SetActive(isTop);
    if (isTop)
        image.SetSprite(sprites[size_t(rank) - 1]);
    text.gameObject().SetActive(!isTop);
    text.SetText(Format(DefinedGameTextType::RankValue, rank));
}

void VadozaderThemeTopRankingListItem::SetData(int characterId, const VadozaderCharacterRankingData& ranking,
                                               const VadozaderGimmickValue& gimmick) {
    gameObject().SetActive(true);
    ShowVadozaderRank(ranking.Rank, *_rankImage, _rankSprites, *_rankText);
    const std::string icon = VadozaderResourcePath::GetCharacterIconFilePath(characterId);
    BindAsync(TextureCache::Instance().GetOrLoadAsync(icon), *_characterIcon).Forget();
    _characterNameText->SetText(CharacterMaster::Get(characterId)->FullName);
    // Either the points or their substitute is visible, never both.
    _supportPointText->gameObject().SetActive(!gimmick.IsHideVote);
    _supportPointText->SetText(std::to_string(ranking.TotalPoints));
    _hideSupportPointObject->SetActive(gimmick.IsHideVote);
    _doubleUpChanceObject->SetActive(!gimmick.ImagePath.empty());

    // A copy, since the ranking is const and the users have to be sorted.
    auto users = ranking.RankingUsers;
    std::ranges::stable_sort(users, {}, &VadozaderUserRankingData::Rank);
    // Cut after sorting, so the best ranks remain. With a limit of 3, five users give three names,
    // and two users give both.
    users.resize(std::min(users.size(), size_t(GetValue(CommonValueType::VadozaderThemeRankingVisibleTopPlayerCount))));
    std::vector<std::string> names;
    for (const auto& user : users)
        names.push_back(user.Profile->Nickname);
    _topRankerUserNameText->SetText(Join(names, ", "));
}

void VadozaderThemeTopRankingList::SetEmpty() {
    Clear();
    _rankingsEmptyLabel->SetActive(false);
}

void VadozaderThemeTopRankingList::SetList(const VadozaderThemeRankingData& ranking,
                                           VadozaderThemeTermCategory category) {
    SetEmpty();
    // The map is ordered by character id, so its entries are copied to be sorted by rank. Equal
    // ranks stay in map order.
    std::vector characters(ranking.CharacterRankings.begin(), ranking.CharacterRankings.end());
    std::ranges::stable_sort(characters, {}, [](auto& entry) { return entry.second.Rank; });
    for (const auto& [characterId, place] : characters)
        GetCell().SetData(characterId, place, ranking.GimmickValue.value_or(VadozaderGimmickValue()));
    _rankingsEmptyLabel->SetActive(characters.empty());
    // Only an empty list shows this text. During counting it says that the result is being worked
    // out, and otherwise that there is no data.
    _rankingsEmptyLabelText->SetText(ToText(category == VadozaderThemeTermCategory::Aggregating
                                                ? DefinedGameTextType::VadozaderSupporterRankingListCalculating
                                                : DefinedGameTextType::NoRankingData));
}

} // namespace Zav
