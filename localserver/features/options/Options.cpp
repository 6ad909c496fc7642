/*
 * Keeps a player's push notification choices and sound presets, and sells sound packs. The presets
 * are created on first use. Activate copies the chosen preset's sounds to player.data.LiveSEs, so
 * an edit of the active preset has to pass through it again to take effect there.
 */
#include "engine/core/Text.h"
#include "localserver/game/Feature.h"
#include "shared/masters/LiveSEMaster.h"
#include "shared/masters/Term.h"
#include "shared/services/ILiveSEService.h"
#include "shared/services/IUserService.h"

namespace LocalServer {
namespace {

constexpr int DefaultPackId = 1;

struct PushSettings {
    static constexpr std::string_view Key = "PushSettings";

    // Lists what is switched off, so a player who never chose has nothing disabled.
    std::vector<PushNotificationType> disabledTypes;

    FIELDS(disabledTypes)
};

struct SoundPresets {
    static constexpr std::string_view Key = "SoundPresets";

    std::vector<LiveSE> presets; ///< by id, from 1

    FIELDS(presets)
};

// Adds the presets that are missing up to the limit, which keeps a preset's id equal to its index
// plus one. With two saved and a limit of five, ids 3 to 5 would be added. Only preset 1 starts as
// active.
std::vector<LiveSE>& GetPresets(Player& player) {
    auto& presets = player.State<SoundPresets>().presets;
    for (int id = int(presets.size()) + 1; id <= LiveSE::MaxDeckCount; ++id) {
        presets.push_back({.PresetId = id, .Name = Format("Preset {0}", id), .LiveSEIds = {}, .IsActive = id == 1});
        LiveSE::AddDefaultSEToEmptyLiveSEs(presets.back().LiveSEIds);
    }
    return presets;
}

// The reference points into the saved state. It survives further GetPresets calls, because the
// list is full by then and no longer grows.
LiveSE& GetPreset(Player& player, int presetId) {
    Require(presetId >= 1 && presetId <= LiveSE::MaxDeckCount);
    return GetPresets(player)[size_t(presetId - 1)];
}

void Activate(Player& player, int presetId) {
    player.data.LiveSEs = GetPreset(player, presetId).LiveSEIds;
    for (LiveSE& preset : GetPresets(player))
        preset.IsActive = preset.PresetId == presetId;
}

// Takes the name and the sounds from the request; whether the preset is active is read from the
// saved one.
void SetPreset(Player& player, LiveSE edited) {
    LiveSE& preset = GetPreset(player, edited.PresetId);
    const auto name = Player::Write(preset.Name, edited.Name, CommonValueType::LiveSEPresetNameMaxLength);
    Require(!Trim(name.Text).empty() && !name.IsExceededLength, ApiStatusCode::StringLengthNotCorrect);
    for (const auto& [slot, id] : edited.LiveSEIds) {
        const auto sound = LiveSEMaster::Get(id);
        // Slots run from just after None up to and including LongLoop, and the sound must fit its
        // slot.
        Require(slot > LiveSECategory::None && slot <= LiveSECategory::LongLoop && sound->CanSet(slot));
        Require(sound->LiveSEPackId == DefaultPackId ||
                player.data.Inventory.LiveSEPacks.contains(sound->LiveSEPackId));
    }
    preset.LiveSEIds = std::move(edited.LiveSEIds);
    LiveSE::AddDefaultSEToEmptyLiveSEs(preset.LiveSEIds);
    if (preset.IsActive)
        Activate(player, preset.PresetId);
}

Inventory Buy(Player& player, int packId) {
    const auto purchase = LiveSEPackPurchaseMaster::Get(packId);
    Require(IsValidTerm(*purchase, player.now) && IsValidTerm(*LiveSEPackMaster::Get(packId), player.now),
            ApiStatusCode::TermsNotValid);
    // The insertion tells whether the pack is new, so one that is already owned is refused before
    // anything is spent.
    Require(player.data.Inventory.LiveSEPacks.insert(packId).second);
    player.Spend(purchase->RequiredStockId, purchase->RequiredAmount);
    Inventory changes;
    changes.LiveSEPacks.insert(packId);
    return changes;
}

} // namespace

FEATURE(PlayerOptions) {
    feature.Answer(&IUserService::GetPushNotificationConfigAsync,
                   [](Player& player) { return player.State<PushSettings>().disabledTypes; });
    feature.Answer(&IUserService::SetPushNotificationConfigAsync,
                   [](Player& player, std::vector<PushNotificationType> types) {
                       player.State<PushSettings>().disabledTypes = std::move(types);
                   });

    feature.Answer(&ILiveSEService::GetInfoAsync, [](Player& player) { return LiveSEResponse{GetPresets(player)}; });
    feature.Answer(&ILiveSEService::SetAsync, Activate);
    feature.Answer(&ILiveSEService::SetPresetAsync, SetPreset);
    feature.Answer(&ILiveSEService::BuyAsync, Buy);
    // Sets the sounds without creating presets. Preset 1 is later created as active and filled
    // with defaults in the same way.
    feature.On<AccountCreated>([](Player& player, auto&) {
        player.data.Inventory.LiveSEPacks.insert(DefaultPackId);
        LiveSE::AddDefaultSEToEmptyLiveSEs(player.data.LiveSEs);
    });
    feature.On<VeteranPrepared>([](Player& player, auto&) {
        // Packs with a purchase row are left for the player to buy.
        for (const auto& pack : LiveSEPackMaster::GetList())
            if (!pack->PurchaseMaster())
                player.data.Inventory.LiveSEPacks.insert(pack->Id);
    });
}

} // namespace LocalServer
