#pragma once
#include "shared/DefinedGameTextType.h"

namespace Shared {

struct MusicShopConsts {
    static constexpr int MaxWishlistCount = 4;

    /// The name shown as the giver or receiver of a song that everybody gets.
    static std::string AllPresentNickname() { return ToText(DefinedGameTextType::AllPresentNickname); }
};

} // namespace Shared
