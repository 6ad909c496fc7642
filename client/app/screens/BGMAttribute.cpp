/*
 * Finds the music file for a screen: a fixed file if no jukebox place is set, otherwise the
 * player's choice, or a default while there is no player data.
 */
#include "client/app/screens/BGMAttribute.h"

#include "client/app/sound/SoundPlayer.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/JukeboxMaster.h"

namespace Zav {

std::string BGMAttribute::FilePath() const {
    if (_place == JukeboxPlaceType::None)
        return SoundPlayer::BGMPrefix + _fileName;
    if (!Player::Data())
        return std::string(SoundPlayer::BGMPrefix) + SoundPlayer::DefaultBGMFileName;
    const int chosen = Zarodor::Extensions::GetOrDefault(Player::Data()->JukeboxInfos, _place);
    auto music = JukeboxMaster::GetOrDefault(chosen);
    if (!music || !IsValidTerm(*music)) {
        music = JukeboxMaster::GetDefaultMaster(_place);
        // Replaces a stored choice that is no longer valid. When it is 0 nothing is written, so
        // the place keeps following its default.
        if (chosen != 0)
            Player::UpdateJukebox(_place, music->Id);
    }
    return music->MusicFilePath();
}

} // namespace Zav
