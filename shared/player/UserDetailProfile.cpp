/*
 * Lists the serialized fields of `UserDetailProfile`, its two private maps among them.
 */
#include "shared/player/UserDetailProfile.h"

namespace Shared {

DEFINE_FIELDS(UserDetailProfile, Profile, MainDeck, _cards, ChartClearInfos, FriendStatus, MusicWishlists,
              ProfileDisables, _parameterLevels, ChartHighScoreRatings)

} // namespace Shared
