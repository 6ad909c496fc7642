#include "client/app/screens/BGMAttribute.h"

#include "client/app/sound/SoundPlayer.h"

namespace Zav {

std::string BGMAttribute::FilePath() const {
    if (_place != JukeboxPlaceType::None)
        return std::string(SoundPlayer::BGMPrefix) + SoundPlayer::DefaultBGMFileName;
    return SoundPlayer::BGMPrefix + _fileName;
}

} // namespace Zav
