#pragma once
#include "client/app/sound/SoundPlayer.h"

namespace Zav {

/// Sounds of the sheet "OutgameSE" for moments of events: `SoundPlayer::SE().Play(EventSE::SlotLever)`.
struct EventSE {
    static constexpr OutgameSE BingoFull{401};
    static constexpr OutgameSE SlotLever{402};
    static constexpr OutgameSE SlotSpin{403}; ///< repeats
    static constexpr OutgameSE Medal{406};
    static constexpr OutgameSE Vote{412};
    static constexpr OutgameSE VoteLead{413};
};

} // namespace Zav
