#pragma once
#include "client/data/music/MusicViewTypes.h"
#include "framework/savedata/SaveData.h"
#include "shared/live/Enums.h"
#include "shared/player/Enums.h"

namespace Zav {

/// The player's position in the song list.
struct MusicSelectSaveData : Zarodor::SaveData::SaveData<MusicSelectSaveData> {
    std::string SelectedFolderName;
    std::string SelectedMainTabName;
    std::string SelectedSubTabName;
    ChartDifficulty SingleDifficulty = ChartDifficulty::Easy, MedleyDifficulty = ChartDifficulty::Easy;
    Shared::ScoreViewType ScoreViewType = Shared::ScoreViewType::Score;
    Zav::ClearViewType ClearViewType = Zav::ClearViewType::Status;
    Zav::ComboRankViewType ComboRankViewType = Zav::ComboRankViewType::Rank;

    ChartDifficulty GetDifficulty(bool isMedley) const {
        return isMedley ? MedleyDifficulty : std::max(SingleDifficulty, ChartDifficulty::Easy);
    }
    /// Saves the record. Ignores `None`.
    void SetDifficulty(ChartDifficulty difficulty, bool isMedley) {
        if (difficulty == ChartDifficulty::None)
            return;
        (isMedley ? MedleyDifficulty : SingleDifficulty) = difficulty;
        Save();
    }

    FIELDS(SelectedFolderName, SelectedMainTabName, SelectedSubTabName, SingleDifficulty, MedleyDifficulty,
           ScoreViewType, ClearViewType, ComboRankViewType)
};

} // namespace Zav
