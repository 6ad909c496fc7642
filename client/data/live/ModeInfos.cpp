/*
 * Calculates the power of decks that belong to a mode. ModeDeck::CalculatePower handles a deck
 * with event and card bonuses, while the board game takes its power from GetSugorokuDeckPower.
 * Both constructors fill AllCards and then calculate, so Parameters is ready once the object
 * exists. The board game's class also builds its start request, applies handicaps in versus lives
 * and can supply the club of the enemy.
 */
#include "client/data/live/ModeInfos.h"

#include "client/data/options/AssistOption.h"
#include "client/data/player/OwnedCards.h"
#include "client/data/player/Player.h"
#include "engine/core/Random.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/events/GrowthMap.h"
#include "shared/events/SugorokuDeckPower.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/GrowthSpecificBonusMaster.h"
#include "shared/player/Club.h"
#include "shared/player/ClubItemRecommender.h"
#include "shared/player/Deck.h"

namespace Zav {

void ModeDeck::CalculatePower(const EventSpecificBonusMaster* eventBonus, const IParameterBonusMaster* otherBonus) {
    const UserResponse& player = *Player::Data();
    const Cards cards = ValidCards();
    // Has to come before the loop over ClubItems, which collects the details of the items chosen
    // here.
    ClubItemRecommender::Calculate(player, cards, ClubItems);

    std::vector<DeckMember> members;
    for (const auto& card : cards)
        members.push_back({card, card->GetParameters(player)});
    std::vector<ClubItemDetailMaster::Row> details;
    // An item that the player does not hold, or that has no detail, adds nothing to the power.
    for (const auto& [spot, id] : ClubItems)
        if (const auto item = Zarodor::Extensions::GetOrDefault(player.Inventory.ClubItems, id))
            if (auto detail = item->GetDetail())
                details.push_back(std::move(detail));
    Parameters = {members, details, eventBonus, otherBonus, true, CountSympathyCards(player)};
}

// ---- growth events

LiveStartGrowthInfo::LiveStartGrowthInfo(int battleEnemyId, Members members)
    : BattleEnemyId(battleEnemyId), _members(std::move(members)) {
    // AllCards takes the order of _members, and SwapCards relies on the two matching.
    for (const GrowthMember& member : *_members)
        AllCards.push_back(member.ToCard());
    CalculatePower();
}

// Swaps in both lists, so that an index keeps meaning the same member in each. The member list is
// shared with whoever passed it in, so the new order shows there too.
void LiveStartGrowthInfo::SwapCards(int i, int j) {
    Zarodor::Extensions::Swap(AllCards, i, j);
    Zarodor::Extensions::Swap(*_members, i, j);
}

std::shared_ptr<LiveStartGrowthInfo> LiveStartGrowthInfo::CreateMock(EventMaster::Row event) {
    constexpr int MostPower = 5000, MostSkillLevel = 4;
    if (!event)
        event = EventMaster::First([](const auto& row) { return row->Type == EventType::Growth; });
    const auto enemy =
        GrowthBattleEnemyMaster::First([&](const auto& row) { return row->Aggregation()->EventId == event->Id; });
    std::vector<int> cardIds = GrowthSpecificBonusMaster::Get(event->Id)->CardIds;
    // The minimum keeps resize from adding ids of 0: with a count of 3, a list of 5 is cut to 3
    // and a list of 2 stays as it is.
    cardIds.resize(std::min(cardIds.size(), size_t(GetValue(CommonValueType::EventGrowthExactGrowthMemberCount))));
    const auto members = std::make_shared<std::vector<GrowthMember>>();
    const auto draw = [] { return Random::Shared().Int(0, MostPower); };
    for (const int cardId : cardIds)
        members->push_back({cardId,
                            {draw(), draw(), draw()},
                            CardMaster::Get(cardId)->SkillId,
                            Random::Shared().Int(1, MostSkillLevel + 1)});
    return std::make_shared<LiveStartGrowthInfo>(enemy->Id, members);
}

// ---- the board game

LiveStartSugorokuInfo::LiveStartSugorokuInfo(Cards members, bool isVSLive, SugorokuMapMaster::Row mapMaster,
                                             SugorokuBlockMaster::Row blockMaster, SugorokuLive liveData,
                                             std::optional<int> enemyId)
    : MapMaster(std::move(mapMaster)), BlockMaster(std::move(blockMaster)), BattleEnemyId(enemyId), IsVSLive(isVSLive),
      LiveData(std::move(liveData)) {
    // AllCards belongs to the base class, so it cannot be set in the initializer list. LiveData is
    // already set there, as the calculation below reads its handicaps.
    AllCards = std::move(members);
    CalculateDeckParameter();
}

std::shared_ptr<LiveStartSugorokuInfo> LiveStartSugorokuInfo::CreateMock() {
    Cards members = GetOwnedCards();
    // Puts the highest ids first, so that the cut to the size of the deck keeps those.
    std::ranges::sort(members, std::greater(), &Card::Id);
    members.resize(SugorokuConsts::DeckCardMax);
    const auto enemy = SugorokuEnemyMaster::FirstOrDefault();
    auto info = std::make_shared<LiveStartSugorokuInfo>(
        std::move(members), true, SugorokuMapMaster::FirstOrDefault(), SugorokuBlockMaster::FirstOrDefault(),
        SugorokuLive{.EnemyId = enemy ? enemy->Id : 0}, enemy ? std::optional(enemy->Id) : std::nullopt);
    // Gives the enemy the same total as the player's deck, for an even match. This has to wait
    // until now, because the constructor calculates Parameters.
    info->LiveData.EnemyTotalValue = info->Parameters.Total;
    return info;
}

// Parameters holds the last result, so this must run again after a change of the cards or
// handicaps.
void LiveStartSugorokuInfo::CalculateDeckParameter() {
    Parameters = GetSugorokuDeckPower(*Player::Data(), AllCards, ClubItems, LiveData.Handicaps);
}

// The assist settings are read at the time of the call, and without an enemy EnemyId stays empty.
SugorokuLiveStartRequest LiveStartSugorokuInfo::ToRequest(std::vector<int> chartIds) const {
    const AssistOption& assist = AssistOption::Current();
    return {.ChartIds = std::move(chartIds),
            .AssistStatus = assist.StatusCode(),
            .MapId = MapMaster->Id,
            .EnemyId = BattleEnemyId,
            .IsSimpleMode = assist.IsSimpleMode,
            .SelectHandicaps = LiveData.Handicaps};
}

// The main cards are the first ones of the deck. The minimum keeps the end iterator in range if
// there are fewer than MainCardInDeckCount; then all of them are returned.
ModeDeck::Cards LiveStartSugorokuInfo::MainCards() const {
    return {AllCards.begin(),
            AllCards.begin() + ptrdiff_t(std::min<size_t>(AllCards.size(), Deck::MainCardInDeckCount))};
}

// A selected handicap counts only in a versus live.
bool LiveStartSugorokuInfo::HasHandicap(SugorokuHandicapType type) const {
    return IsVSLive && IsSelected(LiveData.Handicaps, type);
}

int LiveStartSugorokuInfo::GetTotalDeckPower() const {
    return IsVSLive ? GetSugorokuVersusPower(Parameters.Total, LiveData.EnemyTotalValue, LiveData.Handicaps)
                    : Parameters.Total;
}

bool LiveStartSugorokuInfo::IsStrongEnemy() const {
    const auto enemy = GetEnemyMaster();
    return enemy && enemy->IsStrongEnemy;
}

// Null for a live without an enemy, so callers check the result before they use it.
SugorokuEnemyMaster::Row LiveStartSugorokuInfo::GetEnemyMaster() const {
    return BattleEnemyId ? SugorokuEnemyMaster::GetOrDefault(*BattleEnemyId) : nullptr;
}

// Null if there is no enemy or its ClubDeckId is 0, which means that no club is imposed.
std::shared_ptr<Club> LiveStartSugorokuInfo::GetForceDisplayClub() const {
    const auto enemy = GetEnemyMaster();
    if (!enemy || enemy->ClubDeckId == 0)
        return nullptr;
    auto club = std::make_shared<Club>();
    club->FormationId = Club::MaxFormationCount;
    // Each row holds one item of a club deck, so the search goes on after the first match. If two
    // rows name the same spot, the later one stays.
    for (const auto& row : SugorokuClubDeckMaster::GetList())
        if (row->Id == enemy->ClubDeckId)
            club->Items[row->SpotId] = ClubItem::CreatePerfectClubItem(row->ItemId, row->EffectIndex);
    return club;
}

} // namespace Zav
