#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "shared/masters/RaidRewardMasters.h"
#include "shared/player/Club.h"

namespace Zav {

/// What this device has kept of a club's layout; null when it has nothing that can be read.
Task<std::shared_ptr<Texture>> LoadThumbnailAsync(const ClubDeck& deck);

/// Where a flier is put to be shared.
std::filesystem::path FlierShareFilePath();

/// Shows what an event has in place of the usual picture, if anything.
Task<> OverwriteResourceImageAsync(std::span<const EventRaidResourceOverwriteMaster::Row> rows, Image& image,
                                   RaidResourceType type);

} // namespace Zav
