#include "client/ui/profile/RatingRankIcon.h"

#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"

COMPONENT(Zav::RatingRankIcon)

namespace Zav {

Task<> RatingRankIcon::SetIconAsync(int ratingRank) {
    const std::string path = Format("ondemand/rating/Rank_icon_{0}.png", ratingRank);
    return BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *_image);
}

} // namespace Zav
