#pragma once
#include "localserver/game/Player.h"

namespace LocalServer {

/// The comments on the player's flower stands in the birthday halls.
struct FlowerComments {
    static constexpr std::string_view Key = "FlowerComments";

    std::map<int, std::string> byFlower;

    FIELDS(byFlower)

    /// Refuses a comment that is too long.
    static void Write(Player& player, int flowerId, std::string_view comment);
};

} // namespace LocalServer
