/*
 * Turns stock items into experience for one of a character's parameters. `Upgrade` spends the
 * items kind by kind, adds up their worth and credits the sum once, limited by the cap from
 * `GetMostExp`.
 */
#include "localserver/game/Feature.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/ParameterLevelMaster.h"
#include "shared/masters/StockMaster.h"
#include "shared/services/ICharacterService.h"

namespace LocalServer {
namespace {

/// The experience of the highest level that the character's rank allows.
int GetMostExp(const Player& player, int characterId) {
    const int rank = player.data.GetCharacterRank(characterId);
    int most = 0;
    // The last matching row wins, so the rows have to come in the order of rising `TotalExp`. If
    // none matches, the cap stays 0 and `Upgrade` refuses.
    for (const auto& row : ParameterLevelMaster::GetList())
        if (row->NeedsCharacterRank <= rank)
            most = row->TotalExp;
    return most;
}

UpgradeParameterResponse Upgrade(Player& player, int characterId, int index, const OrderedMap<int, int>& usedStocks) {
    const auto character = CharacterMaster::Get(characterId);
    characterId = character->CharacterId();
    auto& levels = player.data.GetParameterLevels(characterId);
    Require(index >= 0 && index < std::ssize(levels) && !usedStocks.empty());
    Level& level = levels[size_t(index)];
    const int most = GetMostExp(player, characterId);
    Require(level.Exp < most);

    UpgradeParameterResponse response;
    int64_t gain = 0;
    for (const auto& [id, count] : usedStocks) {
        const auto item = StockMaster::Get(id);
        Require(count > 0 && item->Category == StockCategory::ParameterLevelUp);
        Require(item->BuffCharacterId == 0 || character->IsAnyOf({&item->BuffCharacterId, 1}));
        player.Spend(id, count);
        // Widened before the multiplication, so that a large count does not overflow an `int`.
        gain += (int64_t(item->Exp) + item->RecoveryAmount) * count;
        response.Stocks[id] = player.data.Stocks()[id];
    }
    // Experience above the cap is lost although the items are spent: with a cap of 1000, 900
    // already gained and a gain of 300, only 100 is added.
    AddExperience(level, std::min(gain, int64_t(most) - level.Exp), ParameterLevelMaster::LevelToExp);
    response.Level = level;
    return response;
}

} // namespace

FEATURE(CharacterParameters) { feature.Answer(&ICharacterService::UpgradeParameterAsync, Upgrade); }

} // namespace LocalServer
