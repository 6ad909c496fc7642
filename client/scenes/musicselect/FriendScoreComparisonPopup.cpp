/*
 * Shows how the player's score on a chart compares with those of friends. `ShowAsync` fetches the
 * friends' scores, `OrderFriendScores` merges and sorts them with the player's own, and
 * `RankFriendScores` turns them into rows for the list. Ranking keeps the order it is given, so
 * sorting has to come first. The favourites toggle filters the sorted entries and ranks them
 * again, so a rank counts only the entries shown.
 */
#include "client/scenes/musicselect/FriendScoreComparisonPopup.h"

#include "client/api/ApiClient.h"
#include "client/app/extensions/NumberExtensions.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/music/ClearInfoView.h"
#include "client/ui/music/DifficultyLabel.h"
#include "client/ui/profile/ProfileView.h"
#include "shared/services/ILiveService.h"

COMPONENT(Zav::FriendScoreRankingListCell)
COMPONENT(Zav::FriendScoreComparisonListManager)
COMPONENT(Zav::FriendScoreComparisonPopup)

namespace Zav {
namespace {

// Reads the profile without a null test, which relies on `OrderFriendScores` having dropped
// entries without one.
bool IsOwn(const FriendScoreRankingData& row) { return row.UserProfile->Id == Player::Data()->Profile->Id; }
bool IsFavorite(const UserClearInfo& entry) { return entry.Status == FriendStatus::FavoriteFriend; }

} // namespace

std::vector<UserClearInfo> OrderFriendScores(std::vector<UserClearInfo> friendScores, UserClearInfo own,
                                             ScoreViewType type) {
    own.Status = FriendStatus::FavoriteFriend; // so that the friend filter keeps it
    // At the front, the stable sort leaves the player ahead of favourite friends with the same
    // score.
    friendScores.insert(friendScores.begin(), std::move(own));
    std::erase_if(friendScores, [](const UserClearInfo& entry) { return !entry.Profile; });
    // Friends without a record get an empty one, so that sorting, ranking and the cells can read
    // it without a null test.
    for (auto& entry : friendScores)
        if (!entry.ClearInfo)
            entry.ClearInfo = std::make_shared<ClearInfo>();
    // Sorts downwards by score, then favourites before others. A friend with 950 comes first; at
    // 900 each, the player, a favourite and another friend follow in that order.
    std::ranges::stable_sort(friendScores, std::greater(), [type](const UserClearInfo& entry) {
        return std::pair(entry.ClearInfo->GetScore(type), IsFavorite(entry));
    });
    return friendScores;
}

std::vector<FriendScoreRankingData> RankFriendScores(const std::vector<UserClearInfo>& entries, ScoreViewType type) {
    const GameText typeName =
        type == ScoreViewType::Score ? DefinedGameTextType::NormalScore : DefinedGameTextType::TechnicalScore;
    std::vector<FriendScoreRankingData> rows;
    for (const auto& entry : entries) {
        const int point = entry.ClearInfo->GetScore(type);
        // Counts strictly better scores in the whole list, so the rank does not depend on the
        // order of the entries.
        const auto better =
            std::ranges::count_if(entries, [&](auto& other) { return other.ClearInfo->GetScore(type) > point; });
        rows.push_back({.Rank = int(better) + 1,
                        .UserProfile = entry.Profile,
                        .PointTypeName = typeName,
                        .Point = point,
                        .ClearInfo = entry});
    }
    return rows;
}

DEFINE_FIELDS(FriendScoreRankingListCell, _rank, _overwriteRankText, _scorePoints, _topRankImage, _topRankSprites,
              own(_profileView), _clearRankIcon, _isMyselfObject, _favoriteFriendIcon)

void FriendScoreRankingListCell::Awake() {
    // The action comes from the context that `ShowAsync` gives the list, and closes the popup when
    // a profile is opened.
    _profileView->OnLoadUserProfileClick().Subscribe([this] { Context().HidePopupAction(); });
}

void FriendScoreRankingListCell::UpdateData(const FriendScoreRankingData& data) {
    const bool isOverwritten = !data.OverwriteRankText.empty();
    // A rank is shown as overwriting text, sprite or number, and just one of them is active. With
    // three sprites, ranks 1 to 3 use them and rank 4 is a number. Rank 0 wraps to a huge index
    // and so gets no sprite.
    const bool isTop = !isOverwritten && size_t(data.Rank - 1) < _topRankSprites.size();
    _overwriteRankText->gameObject().SetActive(isOverwritten);
    _overwriteRankText->SetText(data.OverwriteRankText);
    _topRankImage->gameObject().SetActive(isTop);
    if (isTop)
        _topRankImage->SetSprite(_topRankSprites[size_t(data.Rank - 1)]);
    _rank->gameObject().SetActive(!isOverwritten && !isTop);
    _rank->SetText(Format("<size={0}>{1}</size><size=30>{2}</size>", RankFontSize::GetRankFontSize(data.Rank),
                          data.Rank, GetOrdinal(data.Rank)));

    _isMyselfObject->SetActive(IsOwn(data));
    // The player's own entry also has the favourite status, given to pass the filter, so it is
    // excluded here.
    _favoriteFriendIcon->SetActive(IsFavorite(data.ClearInfo) && !IsOwn(data));
    _profileView->SetData(*data.UserProfile);
    _clearRankIcon->SetData(data.ClearInfo.ClearInfo->ClearRank);
    _scorePoints->SetText(data.OverwritePointText.empty() ? std::to_string(data.Point) : data.OverwritePointText);
}

void FriendScoreComparisonListManager::ScrollToMySelf() {
    // Stops at the first own row; without one the list does not scroll.
    for (int i = 0; i < DataList().Count(); ++i)
        if (IsOwn(DataList()[i]))
            return UpdateSelection(i, {.Mode = Zarodor::List::ScrollSnapMode::Center});
}

Task<> FriendScoreComparisonPopup::ShowAsync(std::shared_ptr<ChartModel> model, ScoreViewType type) {
    const ChartMaster& chart = *model->Master;
    // Fetched before the popup is filled, so a failed request leaves it unopened. `chart` stays
    // valid during the wait because `model` is held by this coroutine.
    auto friendScores = co_await ApiClient::Create<ILiveService>().GetFriendScoreAsync(chart.Id);
    const auto entries = OrderFriendScores(std::move(friendScores), {Player::Data()->Profile, model->ClearInfo}, type);

    SetTitle(type == ScoreViewType::Score ? DefinedGameTextType::ScoreRankingInFriend
                                          : DefinedGameTextType::TechnicalScoreRankingInFriend);
    PlayMarquee(*_musicTitle, chart.Music()->Name, DestroyToken());
    _difficultLevelText->SetText(chart.LevelText());
    _difficultLabel->SetData(int(chart.Difficulty));
    // The handler keeps the full sorted list and filters a copy, so switching the toggle off
    // brings all friends back.
    AddSE(_favoriteFriendToggle->OnChanged()).Subscribe([this, entries, type](bool onlyFavorites) {
        auto shown = entries;
        if (onlyFavorites)
            std::erase_if(shown, std::not_fn(IsFavorite));
        SetViewData(shown, type);
    });
    // Supplies the cells' context before the first rows arrive.
    _listManager->Initialize({[this] { HideAsync().Forget(); }});
    SetViewData(entries, type);
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
}

void FriendScoreComparisonPopup::SetViewData(const std::vector<UserClearInfo>& datas, ScoreViewType type) {
    // The rows must be set first, since the scroll looks for the player among them.
    _listManager->SetList(RankFriendScores(datas, type));
    _listManager->ScrollToMySelf();
}

} // namespace Zav
