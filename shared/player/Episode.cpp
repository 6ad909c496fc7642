#include "shared/player/Episode.h"

#include "engine/core/Format.h"
#include "shared/masters/EpisodeMaster.h"

namespace Shared {

EpisodeMaster::Row Episode::Master() const { return EpisodeMaster::GetOrDefault({Category, Id}); }
std::string Episode::ScenarioResourceName() const { return Format("sce_{0}{1:000000000}", int(Category), Id); }

} // namespace Shared
