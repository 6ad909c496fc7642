#pragma once
#include "shared/player/Card.h"
#include "shared/player/CardResponses.h"
#include "shared/player/Deck.h"
#include "shared/player/Enums.h"
#include "shared/player/Inventory.h"
#include "shared/player/UserProfile.h"
#include "shared/player/UserRecords.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct ICardService : Interface {
    static constexpr std::string_view Name = "ICardService";

    /// Stocks are spent by id and count.
    COMMAND(UpgradeCardAsync, UpgradeCardResponse(int cardId, OrderedMap<int, int> usedStocks))
    COMMAND(UpgradeSkillAsync, UpgradeCardResponse(int cardId, OrderedMap<int, int> usedStocks))
    COMMAND(LimitBreakAsync, UpgradeCardResponse(int cardId, OrderedMap<int, int> crystalAmounts))
    COMMAND(StackAsync, UpgradeCardResponse(int cardId, OrderedMap<int, int> usedStocks))

    COMMAND(ChangeIllustTypeAsync, std::shared_ptr<Card>(int cardId, CardIllustType illustType))
    COMMAND(InitOverWriteSkillAsync, std::shared_ptr<Card>(int cardId))
    COMMAND(AddUnitInitCardsAsync, Inventory(int unitId))
    /// The first card is the one on the profile; 0 is an empty slot.
    COMMAND(UpdateFavoriteCardsAsync,
            UpdateFavoriteCardResponse(std::vector<int> cardIds, FavoriteCardConfig config, int uiCardId))

    /// `isAuto` if the client has composed the deck.
    COMMAND(ModifyDeckContentAsync, StringInputResponse(Deck deck, bool isAuto))
    COMMAND(SetMainDeckIdAsync, void(int deckId))

    METHOD(GetAutoTrainingStatusAsync, AutoTrainingStatus())
    COMMAND(StartAutoTrainingAsync, void(std::vector<int> cardIds))
    COMMAND(FinishAutoTraining, AutoTrainingResult())
};

} // namespace Shared
