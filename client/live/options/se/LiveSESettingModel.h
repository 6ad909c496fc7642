#pragma once
#include "client/data/options/LiveSEModels.h"
#include "client/data/saves/LiveSEPackSaveData.h"
#include "client/ui/sortfilter/SortFilterModel.h"

namespace Zav {

using LiveSEPack = std::shared_ptr<LiveSEPackModel>;

ENUM(LiveSEPackSortType, DebutOrder NAMED("Order of Appearance"))
ENUM(LiveSEPackFilterType, Type NAMED("Tap SE Type"), OwnStatus NAMED("Condition of possession"),
     EmptySE NAMED("Empty Tap"), LongLoop NAMED("Long Loop"))

class LiveSEPackListModel final : public SortFilterModel<LiveSEPack> {
  public:
    LiveSEPackListModel(std::vector<LiveSEPack> data, std::shared_ptr<LiveSEPackSaveData> saveData);

    /// The listed pack with this id, else the first one; null when none is listed.
    LiveSEPack FindOrFirst(int packId) const;
};

/// The state of one visit to the screen that edits a sound preset.
class LiveSESettingModel {
  public:
    LiveSESettingModel(const std::set<int>& ownedPackIds, LiveSE preset, std::shared_ptr<LiveSEPackSaveData> saveData);

    const std::shared_ptr<LiveSEPackListModel> PackListModel;
    ReactiveProperty<LiveSEPack> SelectedPack;
    ReactiveProperty<LiveSEMaster::Row> SelectedSE;

    /// The preset as last saved.
    const LiveSE& CurrentPreset() const { return _saved.Preset; }
    void UpdatePreset(LiveSE preset) { _saved.UpdatePreset(std::move(preset)); }
    /// Publishes the selection even when the pack is already selected.
    void SelectSEPack(const LiveSEPack& pack) { SelectedPack.ForceValue(pack); }
    std::vector<LiveSEMaster::Row> SelectedContents() const;

    /// The slots being edited.
    const std::vector<LiveSEModel>& FavoriteSEs() const { return _favoriteSEs; }
    /// Publishes the index of each slot whose sound changes.
    const Stream<int>& OnReplaceFavoriteSE() const { return _onReplace; }
    bool HasChangeFavoriteSE() const { return _favoriteSEs != _saved.SEModels; }
    /// Puts a sound into a slot. Returns false when it does not fit there.
    bool SetFavoriteSE(LiveSECategory slot, const LiveSEMaster& sound);
    /// Fills each slot for which the pack recommends a sound.
    void SetRecommendSEs(const LiveSEPackModel& pack);

  private:
    LiveSEPresetModel _saved;
    std::vector<LiveSEModel> _favoriteSEs;
    Subject<int> _onReplace;
};

} // namespace Zav
