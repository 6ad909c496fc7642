/*
 * Turns the server's tour states into the list of tours, the chosen tour and its blocks.
 * `SetStatus` drives this: it compares old and new progress, replaces the state, sorts the list,
 * drops records of tours no longer listed and then chooses a tour. The blocks are a snapshot that
 * `UpdateCurrentData` rebuilds, so they can lag behind the state on purpose after a live. Drawn
 * songs must be set before the blocks of a tour that draws them are built.
 */
#include "client/data/map/QuestMapModel.h"

#include "client/data/Term.h"

namespace Zav {
namespace {

// The result points into `status`, so it is valid only until that list changes. Null if the tour
// has no entry.
const QuestMapStatus* Find(const std::vector<QuestMapStatus>& status, int mapId) {
    const auto found = std::ranges::find(status, mapId, &QuestMapStatus::Id);
    return found == status.end() ? nullptr : &*found;
}

/// Whether the server draws a song for each block of the tour. Then it does so for those with a fixed song, too.
bool DrawsSongs(const QuestMapMaster& map) {
    return !map.EnableMusicSelect && map.MusicFilterType != QuestMusicFilterType::None &&
           QuestBlockMaster::Any([&](auto& block) { return block->MapId == map.Id && block->ChartId == 0; });
}

} // namespace

bool QuestMapData::IsNew() const { return Status && IsValidTerm(*Master) && Status->IsNew(); }

int QuestMapModel::IndexOf(const Map& map) const {
    for (size_t i = 0; map && i < QuestMapMasters.size(); ++i)
        if (QuestMapMasters[i]->Id == map->Id)
            return int(i);
    return -1;
}

const QuestMapStatus* QuestMapModel::FindStatus(int mapId) const { return Find(_status, mapId); }

std::vector<QuestMapData> QuestMapModel::MapData() const {
    std::vector<QuestMapData> maps;
    for (const auto& map : QuestMapMasters) {
        const auto* status = FindStatus(map->Id);
        maps.push_back({map, status ? std::optional(*status) : std::nullopt});
    }
    return maps;
}

// ---- a new status

std::vector<QuestMapModel::Map> QuestMapModel::FindOfferedMaps() const {
    std::vector<Map> maps;
    for (const auto& map : QuestMapMaster::GetList())
        // The tour on the screen stays, even if it has ended meanwhile.
        if (IsValidTerm(*map) || (HasShownMap() && CurrentMap && map->Id == CurrentMap->Id))
            maps.push_back(map);
    return maps;
}

void QuestMapModel::SetQuestMapMasters() { QuestMapMasters = FindOfferedMaps(); }

void QuestMapModel::SetStatus(Status status, bool returnFromResult) {
    _saveData = QuestMapSaveData::Load();
    JustCompletedMap = false;
    // Taken now because `HasShownMap` reads `_status`, which is replaced below. `CompareProgress`
    // needs the old state for the same reason.
    const bool hadMap = HasShownMap();
    if (hadMap)
        CompareProgress(status, returnFromResult);

    // Must also run before `_status` is replaced: with an empty new status, a shown tour that has
    // ended would drop out of the list.
    auto maps = FindOfferedMaps();
    _status = std::move(status);
    std::ranges::stable_sort(maps, {}, [&](const Map& map) {
        const auto* state = FindStatus(map->Id);
        // The tour that was just played keeps its place, so that the list does not jump.
        const bool wasPlayed = returnFromResult && CurrentMap && CurrentMap->Id == map->Id;
        // False sorts before true, so completed tours go last, and within each group those with a
        // reset follow those without. Ties keep the order of the master list.
        return std::pair(state && state->IsAllClear() && !wasPlayed, map->HasReset());
    });
    QuestMapMasters = std::move(maps);
    ForgetOldMaps();
    ChooseMap(hadMap);
    // `ChangeMap` does nothing if the tour stays the same, so its blocks are refreshed here. The
    // selection survives unless it is now out of range or locked.
    if (hadMap && CurrentMap && !returnFromResult) {
        UpdateCurrentData();
        if (BlockData.empty() || size_t(SelectedIndex) >= BlockData.size() ||
            CurrentBlock().Status == QuestBlockUnlockStatus::Locked)
            ResetBlockIndex();
    }
}

void QuestMapModel::SetQuestMusicFilterDict(DrawnCharts charts) {
    for (auto& [mapId, drawn] : charts)
        _questMusicFilterDict[mapId] = std::move(drawn);
}

void QuestMapModel::CompareProgress(const Status& status, bool returnFromResult) {
    const auto *before = FindStatus(CurrentMap->Id), *now = Find(status, CurrentMap->Id);
    if (!before || !now)
        return;
    // With 5 blocks, progress from 2 to 3 sets the flag, but from 4 to 5 does not, as no block is
    // left to move on to. The flag stays set until `ResetProceedBlockFlag`.
    if (before->ClearedOrder < now->ClearedOrder && size_t(now->ClearedOrder) < BlockData.size())
        NeedsProceedBlock = true;
    JustCompletedMap = returnFromResult && !before->IsAllClear() && now->IsAllClear();
}

// Ids are collected first, because `RemoveOlds` erases from the dictionary that this loop walks.
void QuestMapModel::ForgetOldMaps() {
    std::vector<int> old;
    for (const auto& [mapId, block] : _saveData.QuestMapIds)
        if (std::ranges::none_of(QuestMapMasters, [id = mapId](const Map& map) { return map->Id == id; }))
            old.push_back(mapId);
    _saveData.RemoveOlds(old);
}

// Tries the requested tour, the current one, the last one saved on this device and then the best
// one. The request is consumed, so it counts for one call only.
void QuestMapModel::ChooseMap(bool hadMap) {
    const Map requested = std::exchange(_firstSelectMap, nullptr);
    _isRequestedMapShown = requested && (hadMap || IsValidTerm(*requested));
    if (_isRequestedMapShown)
        return ChangeMap(requested);
    if (CurrentMap && (hadMap || IsValidTerm(*CurrentMap)))
        return;
    // A current tour that gets this far has ended, so the saved choice is skipped in favour of the
    // best tour. An unlisted saved tour gives -1 and ends there too.
    const int last = CurrentMap ? -1 : IndexOf(QuestMapMaster::GetOrDefault(_saveData.LastSelectedQuestMapId));
    if (const Map map = last < 0 ? FindBestMap() : QuestMapMasters[size_t(last)])
        ChangeMap(map);
}

// A new tour beats any that is not new, then the higher playable count wins: (true, 1) ranks above
// (false, 5). On a tie the earlier status stays. Without a listed candidate it takes the first
// tour, or null if there is none.
QuestMapModel::Map QuestMapModel::FindBestMap() const {
    const QuestMapStatus* best = nullptr;
    const auto rank = [](const QuestMapStatus& status) { return std::pair(status.IsNew(), status.PlayableCount); };
    for (const auto& status : _status)
        if (IndexOf(QuestMapMaster::GetOrDefault(status.Id)) >= 0 && (!best || rank(status) > rank(*best)))
            best = &status;
    if (best)
        return QuestMapMaster::Get(best->Id);
    return QuestMapMasters.empty() ? nullptr : QuestMapMasters.front();
}

// ---- the shown tour

void QuestMapModel::ChangeMap(Map map) {
    if (CurrentMap && CurrentMap->Id == map->Id)
        return;
    CurrentMap = std::move(map);
    // Only set here; it reaches storage through `SelectBlock`, which `ResetBlockIndex` calls once
    // `UpdateCurrentData` has built the blocks it needs.
    _saveData.LastSelectedQuestMapId = CurrentMap->Id;
    UpdateCurrentData();
    ResetBlockIndex();
}

void QuestMapModel::UpdateCurrentData() {
    const auto* status = FindStatus(CurrentMap->Id);
    CurrentStatus = status ? *status : QuestMapStatus{.Id = CurrentMap->Id};
    const bool drawsSongs = DrawsSongs(*CurrentMap);
    BlockData.clear();
    for (const auto& row : QuestBlockMaster::GetList()) {
        if (row->MapId != CurrentMap->Id)
            continue;
        QuestBlockData block{.Master = row, .Status = GetUnlockStatus(row->Order)};
        // `at` throws if the tour or block has no drawn song, hence the need to call
        // `SetQuestMusicFilterDict` first.
        if (drawsSongs)
            block.FilterChartId = _questMusicFilterDict.at(CurrentMap->Id).at(row->Id);
        BlockData.push_back(std::move(block));
    }
}

// With `ClearedOrder` 2, orders 1 and 2 are cleared, 3 is unlocked and 4 is locked.
QuestBlockUnlockStatus QuestMapModel::GetUnlockStatus(int currentOrder) const {
    const int next = CurrentStatus.ClearedOrder + 1;
    return currentOrder < next    ? QuestBlockUnlockStatus::Cleared
           : currentOrder == next ? QuestBlockUnlockStatus::Unlocked
                                  : QuestBlockUnlockStatus::Locked;
}

void QuestMapModel::ResetBlockIndex() {
    // The number of cleared orders serves as the index of the next block. With 5 blocks, `last` is
    // 4, so a saved choice counts once 4 are cleared. With 5 cleared and no record, the clamp
    // gives 4; with no blocks, it gives 0.
    const int last = int(BlockData.size()) - 1, cleared = CurrentStatus.ClearedOrder;
    const bool isNearEnd = cleared >= last && _saveData.QuestMapIds.contains(CurrentMap->Id);
    // The record may stem from another account on this device.
    SelectBlock(std::clamp(isNearEnd ? _saveData.QuestMapIds[CurrentMap->Id] : cleared, 0, std::max(last, 0)));
}

void QuestMapModel::SelectBlock(int index) {
    SelectedIndex = index;
    if (CurrentMap)
        _saveData.SaveQuestMap(CurrentMap->Id, index);
}

} // namespace Zav
