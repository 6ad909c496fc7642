#pragma once
#include "localserver/game/Player.h"
#include "shared/outgame/DJBooth.h"

namespace LocalServer {

/// The set lists of a player's club, in the order in which they are shown.
struct DJBooth {
    static constexpr std::string_view Key = "DJBooth";

    std::vector<DJBoothMedley> medleys = MakeBlankMedleys();

    FIELDS(medleys)

    static std::vector<DJBoothMedley> MakeBlankMedleys();
};

/// The set lists of any player.
std::vector<DJBoothMedley> GetMedleys(Player& player, int64_t userId);

} // namespace LocalServer
