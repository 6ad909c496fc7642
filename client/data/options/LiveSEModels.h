#pragma once
#include "client/Namespace.h"
#include "shared/live/LiveSE.h"
#include "shared/masters/LiveSEMaster.h"

namespace Zav {

/// One slot of a sound preset.
struct LiveSEModel {
    LiveSEModel() = default;
    /// If the sound no longer exists, the slot's default is used.
    LiveSEModel(LiveSECategory slot, int id);

    LiveSECategory Slot = LiveSECategory::None;
    LiveSEMaster::Row Master; ///< null when the slot has no default either

    int Id() const { return Master ? Master->Id : 0; }
    /// Whether the sound fits this slot.
    bool Accepts(const LiveSEMaster& sound) const { return sound.CanSet(Slot); }
    bool operator==(const LiveSEModel& other) const { return Slot == other.Slot && Id() == other.Id(); }
};

/// A sound pack with the player's ownership state.
struct LiveSEPackModel {
    LiveSEPackModel(LiveSEPackMaster::Row master, bool isOwned, bool isNew)
        : Master(std::move(master)), IsOwned(isOwned), IsNew(isNew) {}

    LiveSEPackMaster::Row Master;
    bool IsOwned, IsNew, IsSelected = false;

    int Id() const { return Master->Id; }
    void UpdateOwnedFlag() { IsOwned = true; }
    void SetSelectFlag(bool isSelected) { IsSelected = isSelected; }
    void MarkAsRead() { IsNew = false; }
    /// Whether it is on sale and not owned; with `isValidRequiredAmount` also whether the player can pay.
    bool CanPurchase(bool isValidRequiredAmount) const;
    /// The pack's sounds in table order.
    std::vector<LiveSEMaster::Row> GetSounds() const;

    // The end of the pack's availability, if it is near enough to be shown.
    std::optional<DateTime> GetAvailableLimit() const;
    std::optional<DateTime> GetPurchaseLimit() const;
};

struct LiveSEPresetModel {
    explicit LiveSEPresetModel(LiveSE preset) { UpdatePreset(std::move(preset)); }
    void UpdatePreset(LiveSE preset);

    LiveSE Preset;
    std::vector<LiveSEModel> SEModels; ///< by slot
};

/// The player's presets from the server. Each has a sound in every slot, and one of them is active.
Task<std::vector<LiveSE>> FetchLiveSEPresetsAsync();

} // namespace Zav
