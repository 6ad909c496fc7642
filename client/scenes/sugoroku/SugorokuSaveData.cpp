/*
 * Changes the record of the board game and writes it out at once, so callers of these methods need
 * not save. Both deck lists go through one helper, which keeps at most one entry for each map.
 */
#include "client/scenes/sugoroku/SugorokuSaveData.h"

using namespace Zav;

TYPE_NAME(SugorokuSaveData)

namespace Zav {
namespace {

using Decks = std::vector<SugorokuSaveData::DeckSaveData>;

// Replaces the cards of a known map and appends an entry for a new one.
void SetDeck(Decks& decks, int mapId, std::vector<int> cardIds) {
    const auto found = std::ranges::find(decks, mapId, &SugorokuSaveData::DeckSaveData::MapId);
    if (found == decks.end())
        decks.push_back({mapId, std::move(cardIds)});
    else
        found->CardIds = std::move(cardIds);
}

} // namespace

void SugorokuSaveData::SetMainDeckByMap(int mapId, std::vector<int> cardIds) {
    SetDeck(_mainDeckByMap, mapId, std::move(cardIds));
    Save();
}
void SugorokuSaveData::SetSupportDeckByMap(int mapId, std::vector<int> cardIds) {
    SetDeck(_supportDeckByMap, mapId, std::move(cardIds));
    Save();
}

// The ids are those to keep. An empty list therefore removes all decks of both kinds.
void SugorokuSaveData::RemoveInvalidTermDeckData(std::span<const int> mapIds) {
    for (Decks* decks : {&_mainDeckByMap, &_supportDeckByMap})
        std::erase_if(*decks, [&](const auto& deck) { return std::ranges::find(mapIds, deck.MapId) == mapIds.end(); });
    Save();
}

void SugorokuSaveData::SetPlayedMovie(int mapId) {
    // Keeps the ids free of duplicates and spares a needless save.
    if (IsPlayedMovie(mapId))
        return;
    _playedMovieMapIds.push_back(mapId);
    Save();
}
bool SugorokuSaveData::IsPlayedMovie(int mapId) const {
    return std::ranges::find(_playedMovieMapIds, mapId) != _playedMovieMapIds.end();
}

void SugorokuSaveData::SaveIsOpenBalloon(int index, bool isOpen) {
    // Throws for an index outside 0 to 3; a negative one turns into a huge `size_t`.
    _isOpenBalloons.at(size_t(index)) = isOpen;
    Save();
}

} // namespace Zav
