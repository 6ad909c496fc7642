/*
 * Holds the player's record in memory and patches it as answers arrive. `InitializeAsync` has to
 * come first, since it subscribes to the answers and loads the record that the other methods read
 * through `Data`. Changes go through `Edit`, which schedules an announcement for the next frame.
 * The notification counts live outside the record but share that announcement.
 */
#include "client/data/player/Player.h"

#include "client/api/ApiClient.h"
#include "client/api/ApiView.h"
#include "client/api/DateTimeHelper.h"
#include "client/api/RpcException.h"
#include "client/data/account/LoginSaveData.h"
#include "client/data/music/ChartModel.h"
#include "client/data/player/BeginnersCurrentInfo.h"
#include "client/data/player/FavoriteCardHelper.h"
#include "client/data/player/PlayerSaveData.h"
#include "client/data/reports/EventTracker.h"
#include "engine/core/Finally.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/DefinedGameTextType.h"
#include "shared/live/LiveSE.h"
#include "shared/masters/HonorMaster.h"
#include "shared/masters/LiveSEMaster.h"
#include "shared/masters/ParameterLevelMaster.h"
#include "shared/masters/Term.h"
#include "shared/masters/UserExpMaster.h"
#include "shared/player/DeckParameterDetail.h"
#include "shared/player/TutorialPhaseExtensions.h"
#include "shared/services/IJukeboxService.h"
#include "shared/services/IUserService.h"

namespace Zav {
namespace {

namespace Extensions = Zarodor::Extensions;

PerLogin<OrderedMap<NotificationType, int>> notifications;

Subject<std::pair<int, std::string>>& FavoriteDeckNames() {
    static PerLogin<Subject<std::pair<int, std::string>>> names;
    return *names;
}

PerApplication<Subject<>> changes;
PerApplication<bool> isAnnouncing;

// Calls made while an announcement is pending return at once, so many edits in a frame lead to one
// event. The flag is cleared before publishing, so that an edit made by a listener schedules
// another announcement instead of being lost.
Task<> AnnounceChangeAsync() {
    if (std::exchange(*isAnnouncing, true))
        co_return;
    co_await NextFrame();
    isAnnouncing = false;
    changes->Publish();
}

void ListenToAnswers() {
    // One subscription serves the whole application, so logging in again does not apply each
    // answer twice.
    static PerApplication<Disposing> listening{[]() -> Disposing {
        return ApiClient::OnResponse().Subscribe([](const ResponseBase& answer) {
            // Stocks need a loaded record to be written to. Notifications are stored apart from it
            // and are accepted even before that.
            if (Player::Data())
                Player::UpdateStocks(answer.Stocks);
            if (answer.Notifications)
                Player::UpdateNotifications(*answer.Notifications);
        });
    }};
    *listening;
}

} // namespace

Task<> Player::InitializeAsync(std::function<void()> resetAccountCallback) {
    // Old counts are cleared and the subscription is made before the request, so that
    // notifications arriving in the meantime are kept.
    notifications->clear();
    ListenToAnswers();
    SetData(std::make_shared<UserResponse>(co_await ApiClient::Create<IUserService>().GetFullUserInfoAsync()));
    if (IsTutorialVersion1(Data()->TutorialPhase)) {
        if (!IsMainTutorialEnded(Data()->TutorialPhase)) {
            co_await ApiView::Current().ShowNoticeAsync(ToText(DefinedGameTextType::TutorialV1InProgressResetText));
            co_await LoginSaveData::DeleteUserAccountAsync();
            resetAccountCallback();
            ApiView::Current().ReturnToTitle();
            // Ends the initialization here, so that the caller does not continue with the deleted
            // account.
            throw OperationCanceled();
        }
        // Only a player who finished the first tutorial gets here. The right side is evaluated
        // first, so `Edit` is called after the answer has come and not before the wait.
        Edit().TutorialPhase =
            co_await ApiClient::Create<IUserService>().ProcessTutorialPhaseAsync(TutorialPhase::None);
    }
    // Has to follow `SetData`, because the links lead to the cards of the newly loaded record.
    if (Data()->Profile)
        FavoriteCardHelper::LinkProfileCards(Edit());
    lastUpdateClearedQuestData = DateTimeHelper::Now();
}

UserResponse& Player::Edit() {
    // Scheduling comes before the caller's change, which works because the event waits for the
    // next frame. The caller must therefore write at once and not after a `co_await`.
    AnnounceChangeAsync().Forget();
    return **editable;
}

void Player::SetData(std::shared_ptr<UserResponse> value) {
    // Both pointers must refer to the same object, or changes made through `Edit` would not show
    // in `Data`.
    editable = value;
    data = std::move(value);
    AnnounceChangeAsync().Forget();
}

const Stream<>& Player::OnChange() { return *changes; }

// ---- possessions

int Player::GetStockNum(int stockId, bool sumOSDiamond) {
    const bool isPaidDiamond =
        std::ranges::find(StockMaster::PaidDiamondIds, stockId) != StockMaster::PaidDiamondIds.end();
    // `GetPaidDiamondNum` calls back without `sumOSDiamond`, which ends the recursion. A stock
    // that the record does not list counts as 0.
    return sumOSDiamond && isPaidDiamond ? GetPaidDiamondNum() : Extensions::GetOrDefault(Data()->Stocks(), stockId);
}

int Player::GetPaidDiamondNum() {
    int sum = 0;
    for (int id : StockMaster::PaidDiamondIds)
        sum += GetStockNum(id);
    return sum;
}

std::vector<StampMaster::Row> Player::GetStamps() {
    // Common stamps belong to everybody and need no entry in the inventory.
    return StampMaster::Where([](auto& stamp) {
               return stamp->Category == StampCategory::Common || Data()->Inventory.Stamps.contains(stamp->Id);
           })
        .ToList();
}

std::vector<StampMaster::Row> Player::GetFavoriteStamps() {
    std::vector<StampMaster::Row> stamps;
    // Ids that the master data does not know are left out, so the result can be shorter than the
    // stored list.
    for (int id : Data()->FavoriteStamps)
        if (auto stamp = StampMaster::GetOrDefault(id))
            stamps.push_back(stamp);
    return stamps;
}

// ---- cards

int Player::GetMaxDeckSupportCardNum() { return UserExpMaster::Get(Data()->Profile->Level.Value)->DeckSupportCardNum; }

std::shared_ptr<Card> Player::GetProfileDisplayCard() {
    if (Data()->Profile->ProfileCard)
        return Data()->Profile->ProfileCard;
    // Without a profile card, the first main card of the main deck stands in.
    auto cards = Data()->MainDeckMainCards();
    return cards.empty() ? nullptr : cards.front();
}

DeckParameterDetail Player::GetMainDeckParameterDetail(const EventSpecificBonusMaster* bonusMaster,
                                                       const IParameterBonusMaster* otherBonusMaster) {
    auto deck = Data()->MainDeck();
    return deck ? deck->GetParameterDetail(*Data(), bonusMaster, otherBonusMaster, deck->GetClubEffectItems(*Data()))
                : DeckParameterDetail();
}

ParameterLevelMaster::Row Player::GetLimitParameterLevel(int characterId) {
    const int rank = GetCharacterRank(characterId);
    ParameterLevelMaster::Row limit;
    // The last matching row wins, so this relies on the table listing its rows from the lowest
    // level to the highest. The result is null if no row matches.
    for (auto& row : ParameterLevelMaster::Where([=](auto& row) { return row->NeedsCharacterRank <= rank; }))
        limit = row;
    return limit;
}

// ---- songs

bool Player::IsOwnedMusic(const MusicMaster& music) { return music.IsOwnedBy(*Data(), DateTimeHelper::Now()); }

bool Player::HasMovie(const MusicMaster& music) {
    return music.IsHidden || Data()->Inventory.Movies.contains(music.Id);
}

bool Player::IsFavorite(int deckId, int musicId) {
    auto deck = Data()->MusicFavoriteDecks.find(deckId);
    // A deck that was never stored has no favourites. Looking it up with `find` avoids creating
    // it.
    return deck != Data()->MusicFavoriteDecks.end() &&
           std::ranges::find(deck->second.MusicIds, musicId) != deck->second.MusicIds.end();
}

bool Player::IsFavorite(int musicId) {
    return std::ranges::any_of(Data()->MusicFavoriteDecks, [=](auto& deck) { return IsFavorite(deck.first, musicId); });
}

int Player::GetNewChartHighScoreRating(int chartId) {
    return Extensions::GetOrDefault(Data()->ChartHighScoreRatings, chartId);
}

std::map<ChartDifficulty, std::shared_ptr<ChartModel>> Player::GetAllDifficultyChartModels(int musicId) {
    std::map<ChartDifficulty, std::shared_ptr<ChartModel>> models;
    for (auto& chart : ChartMaster::GetAll(musicId))
        models[chart->Difficulty] = ChartModel::Create(chart);
    return models;
}

void Player::UpdateMusicFavoriteDeck(int musicId, const std::vector<bool>& statuses) {
    // The index in `statuses` is the deck id. For example, {true, false} puts the song in deck 0,
    // takes it out of deck 1 and leaves further decks alone.
    for (int id = 0; id < std::min(MusicFavoriteDeck::MaxDeckCount, int(statuses.size())); ++id) {
        MusicFavoriteDeck& deck = Edit().MusicFavoriteDecks[id];
        deck.DeckId = id;
        // Erasing first prevents duplicates. A song that was already in the deck moves to its end.
        std::erase(deck.MusicIds, musicId);
        if (statuses[size_t(id)])
            deck.MusicIds.push_back(musicId);
    }
}

void Player::UpdateMusicFavoriteDeckName(int deckId, std::string deckName) {
    // The record takes a copy, because the name is moved into the event afterwards.
    Edit().MusicFavoriteDecks[deckId].Name = deckName;
    FavoriteDeckNames().Publish({deckId, std::move(deckName)});
}

const Stream<std::pair<int, std::string>>& Player::OnUpdateMusicFavoriteDeckName() { return FavoriteDeckNames(); }

// ---- stories

Episode Player::GetOrCreateEpisode(EpisodeCategory category, int id, EpisodeStatus createStatus) {
    // The caller gets a copy, so changes to it reach the record only through `UpdateEpisode`.
    for (const Episode& episode : Data()->Episodes)
        if (episode.Category == category && episode.Id == id)
            return episode;
    return {.Category = category, .Id = id, .Status = createStatus};
}

void Player::UpdateEpisode(const Episode& episode) {
    auto& episodes = Edit().Episodes;
    auto known = std::ranges::find_if(
        episodes, [&](const Episode& other) { return other.Category == episode.Category && other.Id == episode.Id; });
    // For a known story only the status is taken over.
    if (known == episodes.end())
        episodes.push_back(episode);
    else
        known->Status = episode.Status;
    // Loading first preserves the saved event, unit and season, which are not set here.
    auto last = ReadEpisodeSaveData::Load();
    last.EpisodeID = episode.Id;
    last.EpisodeCategory = int(episode.Category);
    last.Save();
}

// ---- updates from responses

void Player::UpdateStocks(const OrderedMap<int, int>& stocks) {
    // This runs for every answer, and calling `Edit` without need would announce a change that did
    // not happen.
    if (stocks.empty())
        return;
    bool hasSpentDiamonds = false;
    auto& own = Edit().Stocks();
    for (auto& [id, amount] : stocks) {
        // Amounts are new totals, not differences, so the old total must be read before it is
        // overwritten. Going from 500 diamonds to 300 counts as spending, while a rise does not.
        hasSpentDiamonds |=
            amount < GetStockNum(id) && std::ranges::find(StockMaster::DiamondIds, id) != StockMaster::DiamondIds.end();
        own[id] = amount;
    }
    if (hasSpentDiamonds)
        NextMileageCheckSaveData::Load().RecordUseDiamond();
}

void Player::UpdateInventory(const Inventory& changes) {
    // Has to precede the merge, because it detects spent diamonds by comparing with the old
    // amounts.
    UpdateStocks(changes.Stocks);
    Edit().Inventory.Merge(changes);
}

void Player::UpdateCards(const CardsById& cards) {
    // An inventory that holds nothing but the cards lets them follow the same merge rules as other
    // possessions.
    Inventory changes;
    changes.Cards = cards;
    Edit().Inventory.Merge(changes);
}

void Player::UpdateDuplicateCards(const OrderedMap<int, int>& duplicateCards) {
    // Counts replace the old ones. Cards that are not listed keep theirs.
    for (auto& [id, count] : duplicateCards)
        Edit().DuplicateCards()[id] = count;
}

void Player::UpdateStamina(StaminaCategory category, const Stamina& stamina) { Edit().Staminas[category] = stamina; }

void Player::UpdateUserLevel(const Level& after) {
    const int before = std::exchange(Edit().Profile->Level, after).Value;
    // Reports each level passed, not just the last one. From 3 to 6, the rows for 4, 5 and 6 are
    // sent if they have a token, and an unchanged level sends nothing.
    for (auto& row : UserExpMaster::GetList())
        if (before < row->Level && row->Level <= after.Value && !row->AnalyticsToken.empty())
            EventTracker::SendEvent(row->AnalyticsToken);
}

void Player::UpdateJukebox(JukeboxPlaceType jukeboxPlace, int masterId) {
    // The choice shows at once, before the server has confirmed it. The earlier song is kept for a
    // refusal, and is empty if the place had none, in which case the entry is erased again.
    const auto before = Extensions::GetNullable(Data()->JukeboxInfos, jukeboxPlace);
    Edit().JukeboxInfos[jukeboxPlace] = masterId;
    Hold([=](Held) -> Task<> {
        co_await OnError<RpcException>(ApiClient::Create<IJukeboxService>().SetAsync(jukeboxPlace, masterId), [&] {
            auto& songs = Edit().JukeboxInfos;
            if (songs[jukeboxPlace] != masterId) // another song was chosen since
                return;
            songs.erase(jukeboxPlace);
            if (before)
                songs[jukeboxPlace] = *before;
        });
    }).Forget();
}

void Player::SetClearedQuestIds(std::vector<int> ids) {
    Edit().ClearedQuestIds = std::move(ids);
    lastUpdateClearedQuestData = DateTimeHelper::Now();
}

bool Player::ValidateAvailableLivSEs(OrderedMap<LiveSECategory, int>& liveSEs) {
    OrderedMap<LiveSECategory, int> available;
    for (auto& [category, id] : liveSEs) {
        auto sound = LiveSEMaster::GetOrDefault(id);
        // A sound stays only if it is known, has a pack and that pack's term is running now.
        auto pack = sound ? sound->LiveSEPackMaster() : nullptr;
        if (pack && IsValidTerm(*pack, DateTimeHelper::Now()))
            available[category] = id;
    }
    // Must be determined before the defaults are added, as they could bring the size back up and
    // hide a removal.
    const bool hasRemoved = available.size() < liveSEs.size();
    LiveSE::AddDefaultSEToEmptyLiveSEs(available);
    liveSEs = std::move(available);
    return hasRemoved;
}

// ---- pending rewards and news

int Player::GetNotificationCount(NotificationType type) { return Extensions::GetOrDefault(*notifications, type); }

void Player::UpdateNotifications(const OrderedMap<NotificationType, int>& counts) {
    // Types that are not listed keep their count.
    for (auto& [type, count] : counts)
        (*notifications)[type] = count;
    // Announces even when `counts` is empty, which `RenewNotificationsAsync` uses to refresh what
    // depends on time alone.
    AnnounceChangeAsync().Forget();
}

BeginnersCurrentInfo& Player::TutorialMissionInfo() {
    static PerLogin<std::shared_ptr<BeginnersCurrentInfo>> info{
        [] { return std::make_shared<BeginnersCurrentInfo>(); }};
    return **info;
}

} // namespace Zav
