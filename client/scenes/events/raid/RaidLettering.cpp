/*
 * Puts an event's own pictures on its buttons: the event's overwrite rows are filtered once, then
 * the pictures for the images that have a row load at the same time.
 */
#include "client/scenes/events/raid/RaidLettering.h"

#include "client/app/textures/RecordTextures.h"

namespace Zav {

Task<> OverwriteLetteringAsync(int eventId, std::vector<std::pair<Ptr<Image>, RaidResourceType>> images) {
    const auto rows =
        EventRaidResourceOverwriteMaster::Where([=](auto& row) { return row->EventId == eventId; }).ToList();
    std::vector<Task<>> loads;
    // An image whose type has no row is left as it was.
    for (const auto& [image, type] : images)
        if (std::ranges::count(rows, type, &EventRaidResourceOverwriteMaster::ResourceType) > 0) {
            image->gameObject().SetActive(true);
            loads.push_back(OverwriteResourceImageAsync(rows, *image, type));
        }
    co_await WhenAll(std::move(loads));
}

} // namespace Zav
