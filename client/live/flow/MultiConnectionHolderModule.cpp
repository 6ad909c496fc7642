#include "client/live/flow/MultiConnectionHolderModule.h"

COMPONENT(Zav::MultiConnectionHolderModule)

namespace Zav {

int MultiConnectionHolderModule::GetUserIndex(int64_t userId) const {
    const auto user = std::ranges::find(Users, userId, &RoomUser::Id);
    return user == Users.end() ? -1 : int(user - Users.begin());
}

} // namespace Zav
