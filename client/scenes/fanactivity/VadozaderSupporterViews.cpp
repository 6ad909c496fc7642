/*
 * Fills the rows, lists and carousel pages that show a character's supporters. The lists of past
 * leaders reuse their cells: they are cleared, then a cell is fetched and filled for each entry. A
 * cell therefore has to set all its texts again and switch itself on.
 */
#include "client/scenes/fanactivity/VadozaderSupporterViews.h"

#include "client/scenes/fanactivity/VadozaderThemeTopViews.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::VadozaderUserRankingListItem)
COMPONENT(Zav::VadozaderUserRankingList)
COMPONENT(Zav::VadozaderArchiveUserRankingListItem)
COMPONENT(Zav::VadozaderArchiveUserRankingList)
COMPONENT(Zav::VadozaderArchiveTopUserDataView)
COMPONENT(Zav::VadozaderArchiveTopUserLines)
COMPONENT(Zav::VadozaderArchiveTopUserCarouselCell)
COMPONENT(Zav::VadozaderArchiveTopUserCarousel)

namespace Zav {
namespace {

std::string GetMonth(const VadozaderTopSupporterUserArchiveData& data) {
    return Format(DefinedGameTextType::VadozaderMonthFormat, data.SeasonDateTime);
}

} // namespace

void VadozaderUserRankingListItem::UpdateData(const VadozaderUserRankingData& data) {
    // Profile is dereferenced unchecked, here and in the archive rows, so the data must carry one.
    _profile->SetData(*data.Profile);
    ShowVadozaderRank(data.Rank, *_topRankImage, _topRankSprites, *_rankText);
    _pointText->SetText(std::to_string(data.Points));
}

void VadozaderArchiveUserRankingListItem::SetData(const VadozaderTopSupporterUserArchiveData& data) {
    gameObject().SetActive(true);
    _profile->SetData(*data.Profile);
    _monthText->SetText(GetMonth(data));
    _pointText->SetText(std::to_string(data.Points));
}

void VadozaderArchiveUserRankingList::SetList(const std::vector<VadozaderTopSupporterUserArchiveData>& dataList) {
    // Returns the old cells first; without it, the new months would follow the previous ones.
    Clear();
    for (const auto& data : dataList)
        GetCell().SetData(data);
    _noDataObject->SetActive(dataList.empty());
}

void VadozaderArchiveTopUserDataView::UpdateData(const VadozaderTopSupporterUserArchiveData& data, bool isShowYear) {
    gameObject().SetActive(true);
    // An unwanted year is overwritten with an empty text, as a reused line may still hold one.
    _yearText->SetText(isShowYear ? std::to_string(data.SeasonDateTime.Year()) : "");
    _monthText->SetText(GetMonth(data));
    _userNameText->SetText(data.Profile->Nickname);
    _supportPointsText->SetText(std::to_string(data.Points));
}

void VadozaderArchiveTopUserCarouselCell::UpdateContent(const VadozaderArchiveTopUserCarouselData& page) {
    _lines->Clear();
    // The year appears where it changes. exchange returns the previous line's year and stores this
    // one's, so February 2024, January 2024 and December 2023 show 2024, nothing and 2023.
    // Starting from 0 makes the first line of each page show its year.
    int year = 0;
    for (const auto& data : page)
        _lines->GetCell().UpdateData(data,
                                     std::exchange(year, data.SeasonDateTime.Year()) != data.SeasonDateTime.Year());
}

} // namespace Zav
