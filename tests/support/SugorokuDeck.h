#pragma once
#include "shared/masters/CardMaster.h"
#include "shared/player/UserResponse.h"

#include <set>

/// A deck for the board game: four fully grown cards of different characters, except those that the map excludes, and
/// no support.
inline std::vector<int> MakeSugorokuDeck(const Shared::UserResponse& player, const std::set<int>& excluded = {}) {
    std::vector<int> ids;
    std::set<int> characterIds = excluded;
    for (const auto& [id, card] : player.Cards())
        if (ids.size() < 4 && card->CanSelectableSugorokuMainDeck() &&
            characterIds.insert(card->Master()->CharacterId).second)
            ids.push_back(id);
    ids.resize(8);
    return ids;
}
