#pragma once
#include "client/data/live/LiveMode.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/player/Player.h"
#include "shared/masters/CardMaster.h"

namespace Zav {

/// The base of modes whose lives bring a deck of their own, with its own power and club items. All its cards count as
/// main cards.
class DeckMode : public LiveMode {
  public:
    bool Applies(const LiveStartInfo& live) const override { return GetDeck(live) != nullptr; }

    Cards GetCards(const LiveStartInfo& live) const override { return GetDeck(live)->ValidCards(); }
    std::vector<int> GetClothIds(const LiveStartInfo& live) const override {
        std::vector<int> ids;
        for (const auto& card : GetCards(live))
            ids.push_back(card->Master()->GetClothCardId(Player::Data()->CharacterClothes));
        return ids;
    }
    int GetDeckPower(LiveStartInfo& live) const override { return GetDeck(live)->Parameters.Total; }
    PassiveSkillCards GetPassiveSkillCards(const LiveStartInfo& live, int /*deckId*/) const override {
        PassiveSkillCards active;
        for (auto& card : GetDeck(live)->ValidCards())
            active.emplace_back(std::move(card), false);
        return active;
    }
    OrderedMap<int, int> GetClubItems(const LiveStartInfo& live) const override { return GetDeck(live)->ClubItems; }

  protected:
    /// Null for a live of another mode.
    virtual const ModeDeck* GetDeck(const LiveStartInfo& live) const = 0;
};

} // namespace Zav
