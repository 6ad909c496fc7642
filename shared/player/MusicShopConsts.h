#pragma once
#include "shared/DefinedGameTextType.h"

namespace Shared {

struct MusicShopConsts {
    static constexpr int MaxWishlistCount = 4;

    /// Stands for the giver or receiver of a song that goes to everybody.
    static std::string AllPresentNickname() { return ToText(DefinedGameTextType::AllPresentNickname); }
};

} // namespace Shared
