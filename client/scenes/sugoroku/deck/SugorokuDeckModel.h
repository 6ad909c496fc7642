#pragma once
#include "client/scenes/sugoroku/SugorokuHelper.h"

namespace Zav {

/// A slot of a deck; the card is null in an empty one.
struct SugorokuSelectMember {
    int Index = 0; ///< within the main or the support deck
    std::shared_ptr<Card> SelectedCard;
};

/// The deck for a map, while the player edits it.
class SugorokuDeckModel {
  public:
    using Members = std::vector<SugorokuSelectMember>;

    /// Eight cards, the main ones first; null for an empty slot.
    SugorokuDeckModel(int mapId, const SugorokuCards& cards);

    int MapId() const { return _mapId; }
    const Members& MainDeck() const { return _mainDeck; }
    const Members& SupportDeck() const { return _supportDeck; }
    int MainDeckMemberCount() const;
    /// The main members who cannot grow any more on the board.
    Members ReachLimitParameterMembers() const;
    /// The main members whom a growth event has changed.
    Members HasGrowthParamterMembers() const;

    void SetMember(int index, std::shared_ptr<Card> card) {
        _mainDeck.at(size_t(index)).SelectedCard = std::move(card);
    }
    void SetSupportCard(int index, std::shared_ptr<Card> card) {
        _supportDeck.at(size_t(index)).SelectedCard = std::move(card);
    }
    /// Removes support members whose character is also a main member.
    void CheckSameCharacterInSupport();

    // By slot, the main ones first.
    SugorokuCards GetCards() const;
    std::vector<int> GetCardIds() const; ///< 0 for an empty slot
    // Without the empty slots.
    std::vector<int> GetCharacterIds() const;
    std::vector<int> GetMainCharacterIds() const;

  private:
    int _mapId;
    Members _mainDeck, _supportDeck;
};

} // namespace Zav
