#include "localserver/game/Feature.h"
#include "shared/masters/QuestMapMaster.h"
#include "shared/services/IQuestService.h"

namespace LocalServer {

FEATURE(QuestCategories) {
    // This server keeps no progress on tours yet, so every category that has a bubble is still to be cleared.
    feature.Answer(&IQuestService::GetUnclearedCategoriesAsync, [](Player&) {
        return UnclearedQuestCategoryResponse{
            QuestBubbleTextMaster::Select([](auto& row) { return row->Id; }).ToList()};
    });
}

} // namespace LocalServer
