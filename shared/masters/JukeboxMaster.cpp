/*
 * Applies MASTER to the jukebox and audio drama tables, and finds the default music of a place by
 * parsing the place numbers of each row until one matches.
 */
#include "shared/masters/JukeboxMaster.h"

#include "engine/core/Text.h"
#include "framework/assetmanagement/MasterTable.h"

#include <charconv>

using namespace Shared;

MASTER(JukeboxMaster)
MASTER(AudioDramaMaster)
MASTER(AudioDramaScriptMaster)

namespace Shared {

std::vector<JukeboxPlaceType> JukeboxMaster::DefaultPlaces() const {
    std::vector<JukeboxPlaceType> places;
    for (const std::string& part : Split(DefaultBGM, ",")) {
        const std::string digits = Trim(part);
        int number = 0;
        auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
        // A part counts only if it is a number to its last character and belongs to the enum; "4x"
        // stops at the x and is skipped, as is an empty part.
        if (error == std::errc() && end == digits.data() + digits.size() && NamesOf(JukeboxPlaceType()).Find(number))
            places.push_back(JukeboxPlaceType(number));
    }
    return places;
}

JukeboxMaster::Row JukeboxMaster::GetDefaultMaster(JukeboxPlaceType place) {
    auto row = FirstOrDefault([=](auto& row) {
        auto places = row->DefaultPlaces();
        return std::ranges::find(places, place) != places.end();
    });
    // Falls back to the first row of the table when no row lists the place.
    return row ? row : First();
}

std::string JukeboxMaster::MusicFilePath() const { return Format("Jukebox_bgm/Jukebox_bgm_{0:0000}", Id); }

} // namespace Shared
