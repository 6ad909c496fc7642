/*
 * Holds the main and the support slots of a deck and answers questions about them. An empty slot
 * keeps its place with a null card, so lists by slot have a fixed length while lists of characters
 * shrink. The setters check nothing about characters; CheckSameCharacterInSupport has to be called
 * to clear the doubles.
 */
#include "client/scenes/sugoroku/deck/SugorokuDeckModel.h"

#include "client/data/player/CardExtension.h"
#include "shared/masters/CardMaster.h"

namespace Zav {
namespace {

using Members = SugorokuDeckModel::Members;

int GetCharacterId(const Card& card) { return card.Master()->Character()->CharacterId(); }

// Copies the filled slots that pass, with their Index, so the caller can still tell where each
// card sits. The test never gets a null card.
template <class F> Members Filter(const Members& deck, F accepts) {
    Members found;
    for (const auto& member : deck)
        if (member.SelectedCard && accepts(*member.SelectedCard))
            found.push_back(member);
    return found;
}

// Goes through the decks in the given order and does not remove doubles.
std::vector<int> ListCharacterIds(std::initializer_list<const Members*> decks) {
    std::vector<int> ids;
    for (const Members* deck : decks)
        for (const auto& member : *deck)
            if (member.SelectedCard)
                ids.push_back(GetCharacterId(*member.SelectedCard));
    return ids;
}

} // namespace

// Splits one list at MainMemberMustCount and counts the support slots from 0 again: with four main
// members, slot 5 becomes support slot 1. A list with fewer than DeckCardMax entries makes at()
// throw.
SugorokuDeckModel::SugorokuDeckModel(int mapId, const SugorokuCards& cards) : _mapId(mapId) {
    for (int slot = 0; slot < SugorokuConsts::DeckCardMax; ++slot) {
        const bool isMain = slot < SugorokuConsts::MainMemberMustCount;
        (isMain ? _mainDeck : _supportDeck)
            .push_back({isMain ? slot : slot - SugorokuConsts::MainMemberMustCount, cards.at(size_t(slot))});
    }
}

int SugorokuDeckModel::MainDeckMemberCount() const { return int(GetMainCharacterIds().size()); }
Members SugorokuDeckModel::ReachLimitParameterMembers() const {
    return Filter(_mainDeck, IsSugorokuReachLimitParameter);
}
Members SugorokuDeckModel::HasGrowthParamterMembers() const {
    return Filter(_mainDeck, [](const Card& card) { return card.OverwriteParameter.has_value(); });
}

// The main deck takes precedence. Only the card is cleared, so the slot and the order of the
// others remain.
void SugorokuDeckModel::CheckSameCharacterInSupport() {
    const auto main = GetMainCharacterIds();
    for (auto& member : _supportDeck)
        if (member.SelectedCard && std::ranges::find(main, GetCharacterId(*member.SelectedCard)) != main.end())
            member.SelectedCard = nullptr;
}

// The reverse of the constructor: the result can be passed to it to build the same deck.
SugorokuCards SugorokuDeckModel::GetCards() const {
    SugorokuCards cards;
    for (const Members* deck : {&_mainDeck, &_supportDeck})
        for (const auto& member : *deck)
            cards.push_back(member.SelectedCard);
    return cards;
}

std::vector<int> SugorokuDeckModel::GetCardIds() const {
    std::vector<int> ids;
    for (const auto& card : GetCards())
        ids.push_back(card ? card->Id : 0);
    return ids;
}

std::vector<int> SugorokuDeckModel::GetCharacterIds() const { return ListCharacterIds({&_mainDeck, &_supportDeck}); }
std::vector<int> SugorokuDeckModel::GetMainCharacterIds() const { return ListCharacterIds({&_mainDeck}); }

} // namespace Zav
