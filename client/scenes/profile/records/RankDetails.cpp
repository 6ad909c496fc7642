/*
 * Lists the player ranks at which a limit rises, with the player's own level and experience above
 * them. GetRows reduces the rank table to one row for each combination of limits, and the grid's
 * cells colour a row by whether the player has reached it. The list is scrolled only after the
 * popup has opened.
 */
#include "client/scenes/profile/records/RankDetails.h"

#include "client/app/extensions/TextElementExtensions.h"
#include "client/data/player/ExpGaugeModel.h"
#include "client/data/player/Player.h"

COMPONENT(Zav::UserRankDetailGridCell)
COMPONENT(Zav::UserRankDetailGridView)
COMPONENT(Zav::UserRankDetailPopUp)

namespace Zav {

void UserRankDetailGridCell::UpdateData(const UserExpMaster::Row& row) {
    const bool isReached = Player::Data()->Profile->Level.Value >= row->Level;
    SetInt(*_rankText, row->Level);
    _detailText->SetText(
        Format(DefinedGameTextType::FriendLimitAdnSupportMember, row->MaxFriendCount, row->DeckSupportCardNum));
    _rankText->SetColor(isReached ? _reachedColor : _comingColor);
    _labelImage->SetColor(isReached ? _reachedColor : _comingColor);
}

std::vector<UserExpMaster::Row> UserRankDetailPopUp::GetRows() {
    std::map<std::pair<int, int>, UserExpMaster::Row> lowest;
    // If levels 5, 6 and 7 share the same limits, only level 5 is kept, whatever the order of the
    // table. A new map entry is null and takes the first row it meets.
    for (const auto& row : UserExpMaster::GetList())
        if (auto& kept = lowest[{row->DeckSupportCardNum, row->MaxFriendCount}]; !kept || row->Level < kept->Level)
            kept = row;
    std::vector<UserExpMaster::Row> rows;
    for (const auto& [benefits, row] : lowest)
        rows.push_back(row);
    // The map is ordered by limits, so the rows still have to be sorted by level.
    std::ranges::sort(rows, std::greater(), &UserExpMaster::Level);
    return rows;
}

Task<> UserRankDetailPopUp::ShowAsync() {
    SetTitle(DefinedGameTextType::RankDetail);
    const Level level = Player::Data()->Profile->Level;
    const auto rows = GetRows();
    _view->Initialize();
    _view->SetList(rows);
    SetInt(*_currentLevelText, level.Value);
    SetInt(*_totalExpText, level.Exp);
    SetInt(*_toNextLevelExpText, ExpGaugeModel(level, &UserExpMaster::LevelToExp).ExpToNextLevel);
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();

    // The row before the first one below the player's level is wanted. With rows 30, 20, 10 and
    // level 15, the search stops at index 2, and index 1 is level 20. If even the highest row is
    // below the level, the list stays at the top.
    const auto reached = std::ranges::find_if(rows, [&](auto& row) { return row->Level < level.Value; });
    if (reached != rows.begin())
        _view->UpdateSelection(int(reached - rows.begin()) - 1, {.Mode = Zarodor::List::ScrollSnapMode::TopLeft});
}

} // namespace Zav
