#pragma once
#include "localserver/game/Player.h"
#include "shared/outgame/Presents.h"

namespace LocalServer {

/// The songs that a player was given. Each waits until the player opens home, which announces it.
struct SongGifts {
    static constexpr std::string_view Key = "SongGifts";

    std::vector<MusicPresent> received; ///< without a `ReceivedDateTime` while they wait

    bool IsWaiting(int musicId) const {
        return std::ranges::any_of(received,
                                   [=](auto& gift) { return gift.MusicId == musicId && !gift.ReceivedDateTime; });
    }
    /// Adds a gift, whose id is its position in the list.
    void Add(MusicPresent gift) {
        gift.PresentId = std::ssize(received) + 1;
        received.push_back(std::move(gift));
    }

    FIELDS(received)
};

} // namespace LocalServer
