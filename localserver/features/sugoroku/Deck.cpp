// The deck of a run of the board game.
#include "localserver/features/growth/GrowthRun.h"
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

/// Cards with a member who has left show nobody.
BaseSugorokuItemUseResponse ModifyDeckWithItem(Player& player, int mapId, std::vector<int> cardIds, int stockId) {
    SugorokuRun& run = RequireRun(player, mapId);
    Require(run.status == SugorokuStatusFlag::None || run.status == SugorokuStatusFlag::BeforeStartLive);
    CheckDeck(player, *SugorokuMapMaster::Get(mapId), cardIds);
    Require(cardIds != run.cardIds);
    UseItem(player, run, stockId, SugorokuItemEffectType::ModifyMemberDeck);
    run.cardIds = std::move(cardIds);
    for (SugorokuActionCard& card : run.hand)
        if (std::find(run.cardIds.begin() + MainCount, run.cardIds.end(), card.CardId) == run.cardIds.end()) {
            card.IsNormal = true;
            card.CardId = 0;
        }
    return ReportItem(player, run, stockId);
}

// ---- cards that a growth event has changed

bool HasSDCard(Player& player, int mapId, int cardId) {
    RequireSugorokuMap(player, mapId);
    return player.State<GrowthState>().sdCards.contains(cardId);
}

/// Uses up an SD card of the growth event, if the player holds one for this card.
std::shared_ptr<Card> ConvertGrowth(Player& player, int mapId, int cardId) {
    RequireSugorokuMap(player, mapId);
    Card& card = player.GetCard(cardId);
    GrowthState& state = player.State<GrowthState>();
    const bool isHeld = state.sdCards.contains(cardId);
    Require(card.OverwriteParameter || isHeld);
    ConvertToSugoroku(player, card);
    if (isHeld) {
        UseSDCard(state, card);
        ConvertToSugoroku(player, card);
    }
    return player.data.Cards().at(cardId);
}

/// In earlier versions, a card lost what an SD card had given to it when the board game raised it.
void RestoreGrowth(Player& player) {
    for (auto& [id, card] : player.data.Cards())
        if (card->SugorokuUpdateParameter && card->SugorokuUpdateParameter->TotalValueUpRate > 0)
            ConvertToSugoroku(player, *card);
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
    feature.Answer(&ISugorokuService::ModifyMemberDeckWithItemAsync, ModifyDeckWithItem);
    feature.Answer(&ISugorokuService::CheckGrowthSDCardAsync, HasSDCard);
    feature.Answer(&ISugorokuService::ConvertCardParameterGrowthToSugorokuAsync, ConvertGrowth);
    feature.On<LoggedIn>([](Player& player, auto&) { RestoreGrowth(player); });
    feature.On<VeteranPrepared>([](Player& player, auto&) { PrepareVeteran(player); });
}

} // namespace LocalServer
