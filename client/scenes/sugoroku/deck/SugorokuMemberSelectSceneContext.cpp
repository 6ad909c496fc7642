/*
 * Prepares the deck that the selection scenes share, tracks the slot being filled and writes the
 * deck to the save data. The starting ids come from the save data or, with an item, from the run's
 * deck; they become cards, and those not allowed in their slot are removed before the model is
 * created. Throughout, a deck is one list with the main half in front of the support half.
 */
#include "client/scenes/sugoroku/deck/SugorokuMemberSelectSceneContext.h"

#include "client/data/player/Player.h"
#include "client/scenes/sugoroku/SugorokuSaveData.h"
#include "shared/masters/CardMaster.h"

namespace Zav {
namespace {

/// The ids of a saved half of a deck.
std::vector<int> FindDeck(const std::vector<SugorokuSaveData::DeckSaveData>& decks, int mapId) {
    const auto found = std::ranges::find(decks, mapId, &SugorokuSaveData::DeckSaveData::MapId);
    auto ids = found == decks.end() ? SugorokuConsts::EmptyDeckArray : found->CardIds;
    // Gives each half a fixed length, padding with 0. If a saved main half were one id short, the
    // support ids appended after it would all move up a slot.
    ids.resize(SugorokuConsts::EmptyDeckArray.size());
    return ids;
}

} // namespace

void SugorokuMemberSelectSceneContext::InitializeDeckData(int mapId, std::optional<int> useItemId,
                                                          std::vector<int> prevCardIds) {
    UseItemId = useItemId;
    _prevDeckCardIds = useItemId ? prevCardIds : std::vector<int>();
    // With an item the list always has DeckCardMax entries, so it can be split into halves by
    // position; without one it stays empty, which tells callers that there is no earlier deck.
    _prevDeckCardIds.resize(useItemId ? SugorokuConsts::DeckCardMax : 0);

    std::vector<int> ids = _prevDeckCardIds;
    if (!useItemId) {
        const auto saved = SugorokuSaveData::Load();
        ids = FindDeck(saved.MainDeckByMap(), mapId);
        std::ranges::copy(FindDeck(saved.SupportDeckByMap(), mapId), std::back_inserter(ids));
    }
    SugorokuCards cards = SugorokuHelper::GetOwnCards(ids);
    const auto map = SugorokuMapMaster::Get(mapId);
    // Empties slots beyond the player's current limit and cards whose character the map excludes.
    // With a limit of 6, slots 0 to 5 can keep their cards and slot 6 onwards is cleared. Slots
    // are set to null rather than erased, so the others keep their positions.
    for (size_t slot = 0; slot < cards.size(); ++slot)
        if (cards[slot] &&
            (int(slot) >= Player::GetMaxDeckCardNum() || !map->IsAvailableCharacter(*cards[slot]->Master())))
            cards[slot] = nullptr;
    DeckModel = std::make_shared<SugorokuDeckModel>(mapId, cards);
}

void SugorokuMemberSelectSceneContext::SaveDeck() const {
    std::vector<int> ids = DeckModel->GetCardIds();
    // The save data marks an empty slot with -1 where the model's ids have 0.
    std::ranges::replace(ids, 0, -1);
    const auto support = ids.begin() + SugorokuConsts::MainMemberMustCount;
    auto saved = SugorokuSaveData::Load();
    saved.SetMainDeckByMap(DeckModel->MapId(), {ids.begin(), support});
    saved.SetSupportDeckByMap(DeckModel->MapId(), {support, ids.end()});
}

void SugorokuMemberSelectSceneContext::SetMainData(int index, std::shared_ptr<Card> selectedMember) {
    Player::ResetSelectedCardPair();
    // Copies the pointer, because the last line moves it into the model. Clearing the other
    // selection afterwards keeps at most one slot marked as being filled.
    MainSelectData = {index, selectedMember};
    SupportSelectData.reset();
    DeckModel->SetMember(index, std::move(selectedMember));
}

void SugorokuMemberSelectSceneContext::SetSupportData(int index, std::shared_ptr<Card> selectedMember) {
    Player::ResetSelectedCardPair();
    SupportSelectData = {index, selectedMember};
    MainSelectData.reset();
    DeckModel->SetSupportCard(index, std::move(selectedMember));
}

} // namespace Zav
