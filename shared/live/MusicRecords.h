#pragma once
#include "engine/core/DateTime.h"
#include "engine/core/Fields.h"
#include "engine/core/OrderedMap.h"
#include "shared/Namespace.h"

// Small records around the choice of songs.

namespace Shared {

/// One of the player's lists of favourite songs.
struct MusicFavoriteDeck {
    static constexpr int MaxDeckCount = 4;

    int DeckId = 0; ///< from 0
    std::string Name;
    std::vector<int> MusicIds;

    FIELDS(DeckId, Name, MusicIds)
};

struct LiveRecommendInfo {
    std::vector<std::string> Tags;
    std::vector<int> PopularMusicIds;
    std::vector<int> LiveHistoryMusicIds; ///< the latest first

    FIELDS(Tags, PopularMusicIds, LiveHistoryMusicIds)
};

/// A song to play next.
struct RecommendMusicInfo {
    int MusicId = 0;
    std::string Reason;
    int ReasonId = 0;

    FIELDS(MusicId, Reason, ReasonId)
};

/// The hidden song that a certain combination of songs reveals.
struct HiddenMusicInfo {
    int Id = 0;
    std::string Message;

    FIELDS(Id, Message)
};

struct UnlockVanticDifficultyResponse {
    OrderedMap<int, int> AffectedStock;
    int UnlockedChartId = 0;
    DateTime ExpirationDateTime;

    FIELDS(AffectedStock, UnlockedChartId, ExpirationDateTime)
};

} // namespace Shared
