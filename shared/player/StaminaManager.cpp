#include "shared/player/StaminaManager.h"

#include "framework/extensions/CollectionExtensions.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/StaminaMaster.h"
#include "shared/masters/StockMaster.h"
#include "shared/player/UserResponse.h"

namespace Shared {

using Zarodor::Extensions::GetOrDefault;

namespace {

StockCategory RecoveryStock(StaminaCategory category) {
    return category == StaminaCategory::RavePoint ? StockCategory::RavePointRecovery : StockCategory::VoltageRecovery;
}

} // namespace

// The limits of the board game's points are common values; the others are in the stamina table.
int StaminaManager::MaxCount(StaminaCategory category) {
    return category == StaminaCategory::SugorokuPoint ? GetValue(CommonValueType::SugorokuPointMaxCount)
                                                      : StaminaMaster::Get(category)->MaxCount;
}
int StaminaManager::GetRecoverySeconds(StaminaCategory category) {
    return category == StaminaCategory::SugorokuPoint ? GetValue(CommonValueType::SugorokuPointRecoverySeconds)
                                                      : StaminaMaster::Get(category)->RecoverySeconds;
}

int StaminaManager::GetStaminaMaxAllowCount(StaminaCategory category) {
    return StaminaMaster::Get(category)->MaxAllowCount;
}
std::string StaminaManager::GetStaminaName(StaminaCategory category) { return StaminaMaster::Get(category)->Name; }
std::string StaminaManager::GetRecoverStaminaConfirm(StaminaCategory category) {
    if (category == StaminaCategory::Voltage)
        return Format(DefinedGameTextType::MethodSelectToRecoverVoltageConfirm, GetStaminaName(category));
    if (category == StaminaCategory::RavePoint)
        return Format(DefinedGameTextType::MethodSelectToRecoverRpConfirm, GetStaminaName(category));
    return "";
}

int StaminaManager::GetCurrentValue(StaminaCategory category, const Stamina& stamina, DateTime now) {
    const int cap = MaxCount(category), seconds = GetRecoverySeconds(category);
    if (stamina.LastModifiedValue >= cap)
        return stamina.LastModifiedValue;
    int64_t recovered = 0;
    if (seconds > 0 && now > stamina.LastModifiedDateTime)
        recovered = (now - stamina.LastModifiedDateTime).Ticks() / (seconds * TimeSpan::TicksPerSecond);
    return int(std::clamp<int64_t>(stamina.LastModifiedValue + recovered, 0, cap));
}
int StaminaManager::GetCurrentValue(StaminaCategory category) const {
    auto stamina = _player.Staminas.find(category);
    return stamina == _player.Staminas.end() ? 0 : GetCurrentValue(category, stamina->second, _now);
}

TimeSpan StaminaManager::GetMaxRecoveryTime(StaminaCategory category, const Stamina& stamina, DateTime now) {
    const int missing = MaxCount(category) - stamina.LastModifiedValue;
    const TimeSpan needed = TimeSpan::FromSeconds(double(GetRecoverySeconds(category)) * missing);
    return std::max(stamina.LastModifiedDateTime + needed - now, TimeSpan());
}
TimeSpan StaminaManager::GetMaxRecoveryTime(StaminaCategory category) const {
    auto stamina = _player.Staminas.find(category);
    return stamina == _player.Staminas.end() ? TimeSpan() : GetMaxRecoveryTime(category, stamina->second, _now);
}

std::vector<StockMaster::Row> StaminaManager::GetRecoveryItemMasters(StaminaCategory category) {
    return StockMaster::Where([wanted = RecoveryStock(category)](auto& stock) { return stock->Category == wanted; })
        .ToList();
}
OrderedMap<int, int> StaminaManager::GetRecoveryItems(StaminaCategory category) const {
    OrderedMap<int, int> items;
    for (auto& [id, amount] : _player.Inventory.Stocks)
        if (auto stock = StockMaster::GetOrDefault(id);
            amount > 0 && stock && stock->Category == RecoveryStock(category))
            items[id] = amount;
    return items;
}

int StaminaManager::GetAutoLoopRecoveryVoltageCount() const {
    int count = 0;
    for (int id : GetIntValues(CommonValueType::AutoLoopLiveRecoveryItemIds))
        if (const auto stock = StockMaster::GetOrDefault(id))
            count += std::max(GetOrDefault(_player.Inventory.Stocks, id), 0) * stock->RecoveryAmount;
    return count;
}

} // namespace Shared
