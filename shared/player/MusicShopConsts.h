#pragma once

namespace Shared {

struct MusicShopConsts {
    static constexpr int MaxWishlistCount = 4;
};

} // namespace Shared
