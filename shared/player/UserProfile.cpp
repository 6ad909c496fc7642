/*
 * Lists the serialized fields of `UserProfile` by position and builds the path of a background
 * image, padding its id to five digits: 7 gives `bg_adv_00007.jpg`.
 */
#include "shared/player/UserProfile.h"

#include "engine/core/Format.h"

namespace Shared {

DEFINE_FIELDS(UserProfile, Id, PlayerId, Nickname, Level, Honors, Comment, ProfileCard, HighScoreRating, LastLoginAt,
              MultiHonors, ShowMultiHonorInProfileSetting, FavoriteCards, UiCard, FavoriteCardConfig,
              CharacterDisplayMode, ProfileLive2D, HomeScreenDisplayConfig, MatchingBlockList, CommunicationBlockList)

std::string UserDisplayLive2D::BackgroundTexturePath() const {
    return Format("adv/ondemand/background/bg_adv_{0:D5}.jpg", BackgroundId);
}

} // namespace Shared
