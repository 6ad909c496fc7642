/*
 * Finds a room member's position in `Users` by searching for the id, so the local player gives 0.
 */
#include "client/live/flow/MultiConnectionHolderModule.h"

#include "framework/extensions/CollectionExtensions.h"

COMPONENT(Zav::MultiConnectionHolderModule)

namespace Zav {

int MultiConnectionHolderModule::GetUserIndex(int64_t userId) const {
    return Zarodor::Extensions::FirstIndexOf(Users, [=](const RoomUser& user) { return user.Id == userId; });
}

} // namespace Zav
