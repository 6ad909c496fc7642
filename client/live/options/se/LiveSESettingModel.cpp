/*
 * Holds the data behind the screen that edits a sound preset. The available packs go into a list
 * model that sorts and filters them, while the setting model tracks the selected pack and sound.
 * Edits change a copy of the preset's slots, so that comparing it with the saved preset reveals
 * unsaved changes.
 */
#include "client/live/options/se/LiveSESettingModel.h"

#include "client/data/Term.h"

namespace Zav {
namespace {

using Zarodor::Helpers::EnumHelper;

/// Returns the packs that are owned and valid, or on sale.
std::vector<LiveSEPack> GetAvailablePacks(const std::set<int>& ownedPackIds, const LiveSEPackSaveData& saveData) {
    std::vector<LiveSEPack> packs;
    for (const auto& pack : LiveSEPackMaster::GetList()) {
        const bool isOwned = ownedPackIds.contains(pack->Id);
        const auto purchase = pack->PurchaseMaster();
        // The sale alone is enough: a pack that is not owned, or whose own term is over, is listed
        // while its purchase term is valid.
        if ((isOwned && IsValidTerm(*pack)) || (purchase && IsValidTerm(*purchase)))
            packs.push_back(std::make_shared<LiveSEPackModel>(pack, isOwned, saveData.HasNewLiveSEPack({pack->Id})));
    }
    return packs;
}

FilterGroup<LiveSEPack> ByType() {
    FilterGroup<LiveSEPack> group;
    for (LiveSEPackCategory type : EnumHelper::GetValues<LiveSEPackCategory>())
        group.push_back(
            {EnumHelper::GetName(type), [type](const LiveSEPack& pack) { return pack->Master->Category == type; }});
    return group;
}

FilterGroup<LiveSEPack> ByOwnStatus() {
    return {{ToText(DefinedGameTextType::LiveSEPackNotOwned), [](const LiveSEPack& pack) { return !pack->IsOwned; }},
            {ToText(DefinedGameTextType::LiveSEPackOwned), [](const LiveSEPack& pack) { return pack->IsOwned; }}};
}

FilterGroup<LiveSEPack> BySupport(std::set<LiveSECategory> categories) {
    // Holds its own copy of the categories, since the filter is used after this function has
    // returned.
    const auto supports = [categories](const LiveSEPack& pack) {
        return std::ranges::any_of(pack->GetSounds(),
                                   [&](const auto& sound) { return categories.contains(sound->Category); });
    };
    return {{ToText(DefinedGameTextType::LiveSEPackCategorySupport), supports},
            {ToText(DefinedGameTextType::LiveSEPackCategoryNotSupport), std::not_fn(supports)}};
}

} // namespace

LiveSEPackListModel::LiveSEPackListModel(std::vector<LiveSEPack> data, std::shared_ptr<LiveSEPackSaveData> saveData) {
    const auto byDebut = [this](std::vector<LiveSEPack> packs) {
        // Equal dates are ordered by id: packs 7 and 3 from the same day come as 3, 7, and as 7, 3
        // when reversed.
        std::ranges::sort(packs, {},
                          [](const LiveSEPack& pack) { return std::pair(pack->Master->StartDate, pack->Id()); });
        // The direction is read when the sort runs, so toggling it needs no new sort item.
        if (CurrentSetting().SortDirection() != SortDirection::Ascending)
            std::ranges::reverse(packs);
        return packs;
    };
    // The filter groups stand in the order of LiveSEPackFilterType.
    Initialize(std::move(data), std::move(saveData),
               {SortItem<LiveSEPack>::CreateItem(LiveSEPackSortType::DebutOrder, byDebut)},
               {ByType(), ByOwnStatus(), BySupport({LiveSECategory::TapEmpty, LiveSECategory::ScratchEmpty}),
                BySupport({LiveSECategory::LongLoop})});
}

LiveSEPack LiveSEPackListModel::FindOrFirst(int packId) const {
    // Searches only what passes the filter, so a hidden pack is not found and the first visible
    // one replaces it.
    const auto packs = CurrentFilteredData();
    const auto found = std::ranges::find(packs, packId, &LiveSEPackModel::Id);
    return found != packs.end() ? *found : packs.empty() ? nullptr : packs.front();
}

// The edited slots are copied from `_saved`, which must therefore be declared before them. The
// save data is copied and not moved because the body still reads it.
LiveSESettingModel::LiveSESettingModel(const std::set<int>& ownedPackIds, LiveSE preset,
                                       std::shared_ptr<LiveSEPackSaveData> saveData)
    : PackListModel(std::make_shared<LiveSEPackListModel>(GetAvailablePacks(ownedPackIds, *saveData), saveData)),
      _saved(std::move(preset)), _favoriteSEs(_saved.SEModels) {
    SelectSEPack(PackListModel->FindOrFirst(saveData->SelectedPackId));
}

std::vector<LiveSEMaster::Row> LiveSESettingModel::SelectedContents() const {
    return SelectedPack.Value() ? SelectedPack.Value()->GetSounds() : std::vector<LiveSEMaster::Row>();
}

bool LiveSESettingModel::SetFavoriteSE(LiveSECategory slot, const LiveSEMaster& sound) {
    const auto entry = std::ranges::find(_favoriteSEs, slot, &LiveSEModel::Slot);
    if (entry == _favoriteSEs.end() || !entry->Accepts(sound))
        return false;
    *entry = LiveSEModel(slot, sound.Id);
    // Published after the slot is replaced, since listeners look the new sound up by index.
    _onReplace.Publish(int(entry - _favoriteSEs.begin()));
    return true;
}

void LiveSESettingModel::SetRecommendSEs(const LiveSEPackModel& pack) {
    // The first recommended sound of a category wins: with two for the same one, the second is
    // skipped.
    std::set<LiveSECategory> filled;
    for (const auto& sound : pack.GetSounds())
        if (sound->IsPreset && filled.insert(sound->Category).second)
            SetFavoriteSE(sound->Category, *sound);
    SelectedSE.SetValue(nullptr);
}

} // namespace Zav
