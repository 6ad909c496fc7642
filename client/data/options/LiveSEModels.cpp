/*
 * Builds the models for choosing live sound effects: slots, packs and presets. Presets come from
 * the server, are checked against the sounds available to the player and are then split into slot
 * models, each of which falls back to a default sound if its own is missing.
 */
#include "client/data/options/LiveSEModels.h"

#include "client/api/ApiClient.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "shared/services/ILiveSEService.h"

namespace Zav {
namespace {

std::optional<DateTime> IfSoon(DateTime end) {
    return DateTimeHelper::NeedsRemainString(end) ? std::optional(end) : std::nullopt;
}

} // namespace

LiveSEModel::LiveSEModel(LiveSECategory slot, int id) : Slot(slot), Master(LiveSEMaster::GetOrDefault(id)) {
    if (Master)
        return;
    OrderedMap<LiveSECategory, int> defaults;
    LiveSE::AddDefaultSEToEmptyLiveSEs(defaults);
    // If the slot has no default, the lookup in the map yields id 0.
    Master = LiveSEMaster::GetOrDefault(defaults[slot]);
}

bool LiveSEPackModel::CanPurchase(bool isValidRequiredAmount) const {
    const auto purchase = Master->PurchaseMaster();
    if (IsOwned || !purchase || !IsValidTerm(*purchase))
        return false;
    // Ownership and the sale period are already checked here, so false means that only the price
    // is ignored.
    if (!isValidRequiredAmount)
        return true;
    const auto stock = StockMaster::GetOrDefault(purchase->RequiredStockId);
    return stock && stock->GetStockNumOnConsume(Player::Data()->Inventory) >= purchase->RequiredAmount;
}

std::vector<LiveSEMaster::Row> LiveSEPackModel::GetSounds() const {
    std::vector<LiveSEMaster::Row> sounds;
    for (const auto& sound : LiveSEMaster::GetList())
        if (sound->LiveSEPackId == Id())
            sounds.push_back(sound);
    return sounds;
}

std::optional<DateTime> LiveSEPackModel::GetAvailableLimit() const {
    return IsOwned ? IfSoon(Master->EndDate) : std::nullopt;
}

std::optional<DateTime> LiveSEPackModel::GetPurchaseLimit() const {
    // Ignores the price, so the deadline also appears to players who cannot pay yet. A true result
    // also guarantees that PurchaseMaster is not null.
    return CanPurchase(false) ? IfSoon(Master->PurchaseMaster()->EndDate) : std::nullopt;
}

void LiveSEPresetModel::UpdatePreset(LiveSE preset) {
    Preset = std::move(preset);
    SEModels.clear();
    for (const auto& [slot, id] : Preset.LiveSEIds)
        SEModels.emplace_back(slot, id);
    // Gives a fixed slot order, whatever the order of the ids in the preset.
    std::ranges::sort(SEModels, {}, &LiveSEModel::Slot);
}

Task<std::vector<LiveSE>> FetchLiveSEPresetsAsync() {
    std::vector<LiveSE> presets = (co_await ApiClient::Create<ILiveSEService>().GetInfoAsync()).LiveSEs;
    for (LiveSE& preset : presets)
        Player::ValidateAvailableLivSEs(preset.LiveSEIds);
    // If no preset is active, the one with the lowest id becomes so, in this copy only. The check
    // for an empty list comes first because min_element would then return the end.
    if (!presets.empty() && std::ranges::none_of(presets, &LiveSE::IsActive))
        std::ranges::min_element(presets, {}, &LiveSE::PresetId)->IsActive = true;
    co_return presets;
}

} // namespace Zav
