#include "localserver/features/growth/GrowthRun.h"

namespace LocalServer {

// Every block is a plain one so far.
void ActOnBlock(Player&, const EventMaster&, GrowthRun&, GrowthMoveResult&) {}

} // namespace LocalServer
