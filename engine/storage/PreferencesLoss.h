#pragma once
#include <string_view>

namespace engine {

/// This preference exists after the file and its copy were both found damaged, so that the game can tell lost data
/// from a first start. The game deletes it once the player knows.
inline constexpr std::string_view PreferencesLostKey = "preferences lost";

} // namespace engine
