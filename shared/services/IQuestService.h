#pragma once
#include "shared/live/LiveFinish.h"
#include "shared/live/LiveModes.h"
#include "shared/live/LiveResult.h"
#include "shared/protocol/Method.h"

namespace Shared {

struct IQuestService : Interface {
    static constexpr std::string_view Name = "IQuestService";

    METHOD(GetStatusAsync, std::vector<QuestMapStatus>())
    METHOD(GetTourRandomMusicAsync, RandomMusicQuestResponse())
    METHOD(GetUnclearedCategoriesAsync, UnclearedQuestCategoryResponse())
    /// Returns the new amounts of the stocks that paid for it.
    COMMAND(RecoveryAsync, OrderedMap<int, int>(int questMapId))
    /// Returns the id of the play.
    COMMAND(StartAsync, int64_t(int blockId, bool afterRecovery, int chartId))
    COMMAND(FinishAsync, LiveResult(LiveFinishRequest request, int chartId, int deckId))
};

} // namespace Shared
