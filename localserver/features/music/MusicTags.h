#pragma once
#include "localserver/game/Player.h"

namespace LocalServer {

/// The tags that players have given to songs. All players share them.
struct MusicTags {
    static constexpr std::string_view Key = "MusicTags";

    OrderedMap<int, std::vector<std::string>> edited; ///< by song; replaces its starting tags

    /// A song that nobody has edited has a few tags that are derived from its row.
    std::vector<std::string> Of(int musicId) const;

    FIELDS(edited)
};

} // namespace LocalServer
