#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "shared/masters/RaidRewardMasters.h"
#include "shared/player/Club.h"

namespace Zav {

/// The stored thumbnail of a club layout; null when there is no readable one.
Task<std::shared_ptr<Texture>> LoadThumbnailAsync(const ClubDeck& deck);

/// The temporary file for sharing a flier.
std::filesystem::path FlierShareFilePath();

/// Replaces an image if the event overrides it.
Task<> OverwriteResourceImageAsync(std::span<const EventRaidResourceOverwriteMaster::Row> rows, Image& image,
                                   RaidResourceType type);

} // namespace Zav
