#pragma once

namespace Shared {

struct CharacterRankConsts {
    static constexpr int AffectionBorder = 100; ///< the bond from which a card counts for its character's rank
};

} // namespace Shared
