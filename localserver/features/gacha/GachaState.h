#pragma once
#include "localserver/game/Player.h"
#include "shared/masters/GachaDrawMaster.h"
#include "shared/outgame/Gacha.h"

namespace LocalServer {

/// Settings that the tables lack, from `content/server/Gachas.json`.
struct GachaSettings {
    static constexpr std::string_view Key = "Gachas";

    int PickUpPercent = 50; ///< the featured cards' share in the chance of their rarity
    std::vector<Reward> PickUpDuplicate, MainBonus, SubBonus;
    OrderedMap<int, int> Effects; ///< pairs of a gacha and its row of `GachaEffectMaster`

    FIELDS(PickUpPercent, PickUpDuplicate, MainBonus, SubBonus, Effects)
};

/// The player's progress in all gachas. Maps are keyed by gacha unless noted otherwise.
struct Gachas {
    static constexpr std::string_view Key = "Gachas";

    struct Draw {
        int64_t id = 0;
        int drawId = 0;
        int times = 0;
        DateTime date;
        bool isCashedBack = false;

        FIELDS(id, drawId, times, date, isCashedBack)
    };

    OrderedMap<int, int> drawCounts; ///< by draw, since the last reset
    OrderedMap<int, int> bonusCounts, selectCounts, selectedBonuses, randomCounts, fesGauges;
    OrderedMap<int, int> extraCounts; ///< by group of extra bonuses
    OrderedMap<int, std::vector<int>> rouletteIds, requested;
    OrderedMap<int, int> acceptedAuditions;
    OrderedMap<int, std::vector<std::vector<int>>> auditions; ///< the cards of each try
    OrderedMap<int, std::vector<int>> undecided;              ///< the cards of a rerollable draw, by draw
    std::vector<Draw> history;                                ///< the latest draws, oldest first
    int month = 0;                                            ///< that the monthly counts belong to

    FIELDS(drawCounts, bonusCounts, selectCounts, selectedBonuses, randomCounts, fesGauges, extraCounts, rouletteIds,
           requested, acceptedAuditions, auditions, undecided, history, month)
};

/// The next bonus that the player may choose; empty where there is no further one.
std::optional<GachaSelectBonusStatus> GetSelectBonus(const Gachas& state, const GachaMaster& gacha);

/// Whether the player has taken all steps of a gacha that has steps.
bool IsUsedUp(Player& player, const GachaMaster& gacha);

/// Counts the cards of a draw towards all bonuses of its gacha, and grants those that are reached.
void CountTowardsBonuses(Player& player, const GachaDrawMaster& draw, int times, int cards, GachaResponse& response);

} // namespace LocalServer
