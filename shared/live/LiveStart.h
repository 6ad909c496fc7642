/*
 * The data exchanged when a live starts. The request names the charts, the deck and what is to be
 * spent; the response gives the number of the play and staminas by category. `LiveStartRequest`
 * also serves multiplayer rooms, through `SendLiveStartDataAsync`.
 */
#pragma once
#include "shared/player/Stamina.h"

#include <optional>

namespace Shared {

/// The club whose set list is played.
struct DJBoothLiveData {
    int64_t UserIdx = 0;
    std::string Title;

    FIELDS(UserIdx, Title)
};

struct VadozaderStartData {
    bool IsVadozaderValid = false;
    bool IsConsumePaidVadozaderPlay = false;

    FIELDS(IsVadozaderValid, IsConsumePaidVadozaderPlay)
};

struct LiveStartRequest {
    std::vector<int> ChartIds;
    int VoltageUseCount = 0;
    int DeckId = 0;
    int BoostUseCount = 0;
    int EventAggregationId = 0;
    std::optional<DJBoothLiveData> DJBoothData;
    int AssistStatus = 0;
    // Unset is not the same as a value in which both flags are false.
    std::optional<VadozaderStartData> VadozaderData;

    FIELDS(ChartIds, VoltageUseCount, DeckId, BoostUseCount, EventAggregationId, DJBoothData, AssistStatus,
           VadozaderData)
};

struct LiveStartResponse {
    int64_t PlayIdx = 0;
    OrderedMap<int, int> AffectedStocks;
    OrderedMap<StaminaCategory, Stamina> Staminas;

    FIELDS(PlayIdx, AffectedStocks, Staminas)
};

} // namespace Shared
