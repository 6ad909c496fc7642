/*
 * Checks and stores the player's deck for each rave club, recommends decks, and turns a deck into
 * the turns that are scored. Modify puts a deck into the rave state, GetDeck reads it back at full
 * size, and MakeTurn combines one party's song and cards with the trends of the running shift.
 * Recommend rates songs through the same MakeTurn, then picks cards greedily from a ranked list.
 * Recordings and battle counts in the shared RaveState decide a song's points and its repeat
 * penalty. The MakeTurn that takes a World and an owner also builds the opponents in Battles.cpp.
 */
#include "framework/extensions/CollectionExtensions.h"
#include "localserver/features/rave/Rave.h"
#include "localserver/game/Feature.h"
#include "shared/events/RaveRules.h"
#include "shared/events/RaveScore.h"
#include "shared/masters/CardMaster.h"
#include "shared/services/IEventRaveService.h"

#include <numeric>

namespace LocalServer {
namespace {

using Zarodor::Extensions::GetOrDefault;

// Divisions round down: a recording of 734'500 brings 734 points, and a party with a power of
// 45'100 brings 150. The penalty is in points for each earlier battle with the song.
constexpr int ScorePerPoint = 1'000, PowerPerPoint = 300, RepeatPenalty = 50;
constexpr size_t PartySize = EventRaveData::PartyDeckCount;

using Cards = std::vector<std::shared_ptr<Card>>;

int GetPower(const Card& card, const UserResponse& owner) {
    const auto parameters = card.GetParameters(owner);
    return std::accumulate(parameters.begin(), parameters.end(), 0);
}

int CharacterOf(const std::shared_ptr<Card>& card) { return card->Master()->Character()->CharacterId(); }

/// Null in empty slots.
Cards GetParty(const Player& player, const EventRaveDeckMusicSet& deck, int party) {
    Cards cards;
    // Slots are read without a bounds check, so the deck must come from GetDeck, which brings it
    // to full size.
    for (size_t slot = size_t(party) * PartySize; slot < size_t(party + 1) * PartySize; ++slot) {
        cards.push_back(GetOrDefault(player.data.Cards(), deck.CardIds[slot]));
    }
    return cards;
}

// Between shifts there are no trends, so turns can still be made for the deck screen.
RaveTrends GetCurrentTrends(Player& player, int clubId) {
    const auto shift = FindRaveShift(player.now);
    return shift ? GetRaveTrends(player.world, shift->Id, clubId) : RaveTrends();
}

EventRavePlayTurn MakeTurn(Player& player, const RaveState& state, const RaveTrends& trends, int musicId,
                           std::span<const std::shared_ptr<Card>> cards) {
    // The qualified name reaches the overload with a World further below. A song without recording
    // or battles counts as 0 for both.
    return LocalServer::MakeTurn(player.world, player.data, trends, musicId, cards,
                                 GetOrDefault(state.recordings, musicId).score / ScorePerPoint,
                                 GetOrDefault(state.battles, musicId));
}

// ---- recommendation

/// The songs in the order of what they bring.
std::vector<int> RankSongs(Player& player, const RaveState& state, const RaveTrends& trends) {
    std::vector<std::pair<int, int>> songs;
    // Songs without a recording cannot be chosen in Modify either, so they are not ranked.
    for (const auto& [id, recording] : state.recordings)
        if (const auto music = MusicMaster::GetOrDefault(id); music && music->CanShow(player.data, player.now)) {
            // The party is empty, so that the song alone decides.
            const RaveUserScore score(MakeTurn(player, state, trends, id, {}));
            // Negative points sort the highest first, and equal points fall back to the lower id:
            // 300, 500 and 500 points for songs 7, 4 and 2 give 2, 4, 7.
            songs.emplace_back(-(score.MusicScore + score.RecordingScore), id);
        }
    std::ranges::stable_sort(songs);
    std::vector<int> ids;
    for (const auto& [points, id] : songs)
        ids.push_back(id);
    return ids;
}

/// The player's cards in the order of their points, then of their power.
Cards RankCards(Player& player, const RaveTrends& trends) {
    std::vector<std::tuple<int, int, std::shared_ptr<Card>>> ranked;
    for (const auto& [id, card] : player.data.Cards()) {
        int points = 0;
        for (const int trendId : trends.FindMemberTrends(player.world, player.data, *card))
            points += EventRaveMemberTrendMaster::Get(trendId)->EffectValue;
        ranked.emplace_back(-points, -GetPower(*card, player.data), card);
    }
    // The projection leaves the pointer out of the comparison, so memory addresses do not decide
    // between equal cards; these keep the order of the player's collection.
    std::ranges::stable_sort(ranked, {}, [](auto& entry) { return std::pair(std::get<0>(entry), std::get<1>(entry)); });
    Cards cards;
    for (const auto& entry : ranked)
        cards.push_back(std::get<2>(entry));
    return cards;
}

/// Whether the remaining cards can fill the rest of a party whose characters are `used`, and `parties` more. Each
/// character can only appear once in a party.
bool CanFill(const Cards& remaining, const std::set<int>& used, size_t open, size_t parties) {
    std::map<int, size_t> counts;
    for (const auto& card : remaining)
        ++counts[CharacterOf(card)];
    size_t places = 0, ofParty = 0;
    for (const auto& [character, count] : counts) {
        // Counts a character once for each following party, and once more if it is not in `used`,
        // but no more often than it has cards. Three cards with `parties` = 1 count 2, or 1 if the
        // character is used.
        places += std::min(count, parties + !used.contains(character));
        ofParty += !used.contains(character);
    }
    // The first condition is separate because cards of used characters add places but cannot go
    // into the open slots of this party.
    return ofParty >= open && places >= open + parties * PartySize;
}

/// Takes the best cards, but leaves enough characters for the parties that follow, if there are enough.
std::vector<int> ChooseCards(Cards cards, size_t parties) {
    std::vector<int> ids;
    // Asked once for the whole collection. If it fails, looking ahead is dropped and each slot
    // takes the best card whose character is not yet in the party.
    const bool isEnough = CanFill(cards, {}, 0, parties);
    for (size_t party = 0; party < parties; ++party) {
        std::set<int> used;
        for (size_t slot = 0; slot < PartySize; ++slot) {
            // The cards are ranked, so the first that passes is the best. Each candidate is tried
            // out: taken from the copy, its character marked, and the rest checked against the
            // slots still open.
            const auto best = std::ranges::find_if(cards, [&](const std::shared_ptr<Card>& card) {
                if (used.contains(CharacterOf(card)))
                    return false;
                Cards others = cards;
                std::erase(others, card);
                std::set<int> characters = used;
                characters.insert(CharacterOf(card));
                return !isEnough || CanFill(others, characters, PartySize - slot - 1, parties - party - 1);
            });
            // A 0 keeps the place of an empty slot, so the next party still starts at a multiple
            // of PartySize.
            ids.push_back(best == cards.end() ? 0 : (*best)->Id);
            if (best != cards.end()) {
                // Character and id are read before the erase, which invalidates the iterator.
                used.insert(CharacterOf(*best));
                cards.erase(best);
            }
        }
    }
    return ids;
}

// ---- calls

EventRaveDeckMusicSet GetRecommended(Player& player, int eventId, int shiftId, int clubId) {
    const auto event = RequireShift(player, eventId, shiftId)->Event();
    return Recommend(player, *event, *RequireClub(player, *event, clubId));
}

// Needs the event and an open club but no running shift, so decks can be changed between shifts.
// Everything is checked before the old deck is replaced.
std::vector<EventRaveTurnExpectationScore> Modify(Player& player, int eventId, int clubId, std::vector<int> cardIds,
                                                  std::vector<int> musicIds) {
    const auto event = RequireEvent(player, eventId, EventType::Rave);
    RequireClub(player, *event, clubId);
    RaveState& state = GetRaveState(player, *event);
    Require(cardIds.size() == EventRaveData::TotalDeckCount && musicIds.size() == EventRaveData::TotalMusicCount);
    for (size_t slot = 0; slot < cardIds.size(); ++slot)
        if (const int id = cardIds[slot]; id != 0) {
            player.GetCard(id);
            // The whole new deck is passed, so a card is checked against later slots as well as
            // earlier ones.
            Require(CanUseInRaveDeck(cardIds, int(slot), id));
        }
    for (const int id : musicIds)
        Require(id == 0 || state.recordings.contains(id));
    state.decks[clubId] = {std::move(cardIds), std::move(musicIds)};
    // GetExpectations reads the stored deck, so this must follow the assignment.
    return GetExpectations(player, *event, clubId);
}

} // namespace

EventRavePlayTurn MakeTurn(World& world, const UserResponse& owner, const RaveTrends& trends, int musicId,
                           std::span<const std::shared_ptr<Card>> cards, int recordingScore, int earlierBattles) {
    EventRavePlayTurn turn{
        .MusicId = musicId, .MusicTrendGroupIds = trends.FindGroups(musicId), .RecordingScore = recordingScore};
    // Worked out before the penalty is set, because the song's plain points are its limit.
    const int points = RaveUserScore(turn).MusicScore;
    // A song worth 120 points loses 50 after one battle and 120, not 150, after three. The product
    // is 64 bits wide, so a large count cannot overflow.
    turn.RepeatPenalty = -int(std::min<int64_t>(int64_t(earlierBattles) * RepeatPenalty, points));
    int power = 0;
    // Empty slots are skipped but keep their position, so the keys of `MemberTrendIds` match the
    // slots of the party.
    for (size_t position = 0; position < cards.size(); ++position)
        if (const auto& card = cards[position]) {
            if (auto found = trends.FindMemberTrends(world, owner, *card); !found.empty())
                turn.MemberTrendIds[int(position)] = std::move(found);
            power += GetPower(*card, owner);
        }
    // Divided once for the whole party, so that the cards' remainders add up.
    turn.DeckPowerScore = power / PowerPerPoint;
    return turn;
}

EventRavePlayTurn MakeTurn(Player& player, const EventMaster& event, int clubId, int party) {
    const RaveState& state = GetRaveState(player, event);
    const auto deck = GetDeck(state, clubId);
    return MakeTurn(player, state, GetCurrentTrends(player, clubId), deck.MusicIds[size_t(party)],
                    GetParty(player, deck, party));
}

EventRaveTurnExpectationScore GetExpectation(const EventRavePlayTurn& turn) {
    const RaveUserScore score(turn);
    return {score.MusicScore, score.MemberScore, score.PlayScore};
}

// Covers every party that a deck has room for, even those that the club does not play.
std::vector<EventRaveTurnExpectationScore> GetExpectations(Player& player, const EventMaster& event, int clubId) {
    std::vector<EventRaveTurnExpectationScore> scores;
    for (int party = 0; party < EventRaveData::TotalMusicCount; ++party)
        scores.push_back(GetExpectation(MakeTurn(player, event, clubId, party)));
    return scores;
}

// A copy at full size with 0 in empty slots, also when the club has no deck yet. Callers index it
// without checking.
EventRaveDeckMusicSet GetDeck(const RaveState& state, int clubId) {
    EventRaveDeckMusicSet deck = GetOrDefault(state.decks, clubId);
    deck.CardIds.resize(EventRaveData::TotalDeckCount);
    deck.MusicIds.resize(EventRaveData::TotalMusicCount);
    return deck;
}

EventRaveDeckMusicSet Recommend(Player& player, const EventMaster& event, const EventRaveClubMaster& club) {
    const RaveState& state = GetRaveState(player, event);
    const auto trends = GetCurrentTrends(player, club.Id);
    const auto parties = size_t(std::clamp(club.PartyCount, 0, EventRaveData::TotalMusicCount));
    EventRaveDeckMusicSet deck{ChooseCards(RankCards(player, trends), parties), RankSongs(player, state, trends)};
    // First cuts the surplus songs, then the later resize fills up with 0. With 2 parties and 9
    // ranked songs, 2 songs stay; without this cut, the others would land in slots that the club
    // does not play.
    deck.MusicIds.resize(parties);
    deck.CardIds.resize(EventRaveData::TotalDeckCount);
    deck.MusicIds.resize(EventRaveData::TotalMusicCount);
    return deck;
}

FEATURE(RaveDecks) {
    feature.Answer(&IEventRaveService::GetRecommendDeckAsync, GetRecommended);
    feature.Answer(&IEventRaveService::ModifyDeckAsync, Modify);
}

} // namespace LocalServer
