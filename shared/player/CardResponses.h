/*
 * Plain data carriers that hold the state of cards, stocks and training after a service call. Each
 * struct repeats its members in FIELDS, so a new member has to be added there too.
 */
#pragma once
#include "shared/player/UserProfile.h"

// The responses of the card services.

namespace Shared {

struct UpdateFavoriteCardResponse {
    std::shared_ptr<Card> ProfileCard;
    std::vector<std::shared_ptr<Card>> FavoriteCards;
    FavoriteCardConfig Config;
    std::shared_ptr<Card> UiCard;

    FIELDS(ProfileCard, FavoriteCards, Config, UiCard)
};

struct UpgradeCardResponse {
    // The type is qualified because the member has the same name: inside the struct, a bare `Card`
    // would mean the member. `Level` in UpgradeParameterResponse needs the same.
    std::shared_ptr<Shared::Card> Card;
    OrderedMap<int, int> Stocks;
    OrderedMap<int, int> DuplicateCards;

    FIELDS(Card, Stocks, DuplicateCards)
};

struct UpgradeParameterResponse {
    Shared::Level Level;
    OrderedMap<int, int> Stocks;

    FIELDS(Level, Stocks)
};

struct AutoTrainingStatus {
    std::vector<std::shared_ptr<Card>> TrainingCards;
    DateTime NextProgressDateTime; ///< of the next hourly gain
    DateTime RewardMaxDateTime;    ///< when the training will have earned all it can
    int CurrentEarnExp = 0;
    int CurrentEarnAffection = 0;

    FIELDS(TrainingCards, NextProgressDateTime, RewardMaxDateTime, CurrentEarnExp, CurrentEarnAffection)
};

struct AutoTrainingResult {
    std::vector<std::shared_ptr<Card>> UpgradedCards;
    int EarnExp = 0;
    int EarnAffection = 0;

    FIELDS(UpgradedCards, EarnExp, EarnAffection)
};

} // namespace Shared
