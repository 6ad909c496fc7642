// The deck of a run of the board game.
#include "localserver/features/sugoroku/Run.h"
#include "localserver/game/Events.h"
#include "localserver/game/Feature.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/Term.h"
#include "shared/masters/UserExpMaster.h"
#include "shared/player/UserResponse.h"
#include "shared/services/ISugorokuService.h"

namespace LocalServer {
namespace {

constexpr size_t MainCount = SugorokuConsts::MainMemberMustCount;

CheckSugorokuPlayResponse CheckPlay(Player& player) {
    CheckSugorokuPlayResponse answer;
    for (const auto& map : SugorokuMapMaster::GetList())
        if (IsValidTerm(*map, player.now)) {
            answer.AvailableMapIds.push_back(map->Id);
            const auto& runs = player.State<SugorokuState>().runs;
            if (runs.contains(map->Id) && runs.at(map->Id).HasBegun())
                answer.PlayingMapIds.push_back(map->Id);
        }
    return answer;
}

/// Four fully grown main members, and support in the slots that the player's rank opens. No character comes twice.
void CheckDeck(Player& player, const SugorokuMapMaster& map, const std::vector<int>& cardIds) {
    Require(cardIds.size() == SugorokuConsts::DeckCardMax);
    const size_t supportCount = size_t(UserExpMaster::Get(player.data.Profile->Level.Value)->DeckSupportCardNum);
    std::set<int> characterIds;
    for (size_t slot = 0; slot < cardIds.size(); ++slot) {
        if (cardIds[slot] == 0) {
            Require(slot >= MainCount);
            continue;
        }
        const Card& card = player.GetCard(cardIds[slot]);
        Require(slot < MainCount ? card.CanSelectableSugorokuMainDeck() : slot - MainCount < supportCount);
        Require(map.IsAvailableCharacter(*card.Master()));
        Require(characterIds.insert(card.Master()->Character()->CharacterId()).second);
    }
}

/// The deck of the run, or of the one that is about to begin. Empty without one.
SugorokuDeck GetDeck(Player& player, int mapId) {
    RequireSugorokuMap(player, mapId);
    const auto& runs = player.State<SugorokuState>().runs;
    return {.MapId = mapId, .CardIds = runs.contains(mapId) ? runs.at(mapId).cardIds : std::vector<int>()};
}

/// Only an item changes the deck of a run that has begun.
void ModifyDeck(Player& player, int mapId, std::vector<int> cardIds) {
    CheckDeck(player, *RequireSugorokuMap(player, mapId), cardIds);
    SugorokuRun& run = player.State<SugorokuState>().runs[mapId];
    Require(!run.HasBegun());
    run.cardIds = std::move(cardIds);
}

/// Grows one card of each character fully, so that everybody can join a run: the one that lacks the fewest levels.
void PrepareVeteran(Player& player) {
    std::map<int, std::pair<int, int>> nearest; // by character: missing levels, and the card
    for (auto& [id, card] : player.data.Cards()) {
        const std::pair missing(Card::CreatePerfectCard(id)->Level.Value - card->Level.Value, id);
        const auto [found, isNew] = nearest.emplace(card->Master()->Character()->CharacterId(), missing);
        found->second = std::min(found->second, missing);
    }
    for (auto& [characterId, missing] : nearest) {
        Card& card = player.GetCard(missing.second);
        const auto grown = Card::CreatePerfectCard(card.Id);
        card.Level = grown->Level;
        card.LimitBreakCount = grown->LimitBreakCount;
    }
}

} // namespace

FEATURE(SugorokuDecks) {
    feature.Answer(&ISugorokuService::CheckSugorokuPlayAsync, CheckPlay);
    feature.Answer(&ISugorokuService::GetMemberDeck, GetDeck);
    feature.Answer(&ISugorokuService::ModifyMemberDeckAsync, ModifyDeck);
    feature.On<VeteranPrepared>([](Player& player, auto&) { PrepareVeteran(player); });
}

} // namespace LocalServer
