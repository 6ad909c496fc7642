#pragma once
#include "shared/live/Enums.h"
#include "shared/player/UserProfile.h"

#include <optional>

namespace Shared {

/// The best results of all plays of a chart. A default record stands for a chart that was never played.
struct ClearInfo {
    int Score = 0;
    int MaxCombo = 0;
    int ClearCount = 0;
    int SoloScore = 0;
    Shared::ClearRank ClearRank = ClearRank::NotClear;
    int TechnicalScore = 0;
    NoteGroup PartialFullCombo{}; ///< the kinds of notes that were never missed
    std::optional<Shared::ScoreRank> ScoreRank;
    std::optional<Shared::ComboRank> ComboRank;
    bool SimpleFullCombo = false; ///< the full combo is one of the simple mode
    int EventRaveRecordingLivePrevScore = 0;

    int GetScore(ScoreViewType type) const { return type == ScoreViewType::Score ? SoloScore : TechnicalScore; }
    Shared::ClearRank GetRankIgnoreAssist() const {
        return ClearRank == ClearRank::AssistFullCombo ? ClearRank::FullCombo : ClearRank;
    }

    // The protocol does not prescribe the field order.
    FIELDS(Score, MaxCombo, ClearCount, SoloScore, ClearRank, TechnicalScore, PartialFullCombo, ScoreRank, ComboRank,
           SimpleFullCombo, EventRaveRecordingLivePrevScore)
};

/// The best results of another player.
struct UserClearInfo {
    std::shared_ptr<UserProfile> Profile;
    std::shared_ptr<Shared::ClearInfo> ClearInfo;
    FriendStatus Status = FriendStatus::None;

    FIELDS(Profile, ClearInfo, Status)
};

} // namespace Shared
