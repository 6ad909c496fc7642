/*
 * Sets the volume of a player and reloads the cue sheet it holds.
 */
#include "framework/sound/SingleAcbPlayer.h"

namespace Zarodor::Sound {

void SingleAcbPlayerBase::SetVolume(float value) {
    _player.SetVolume(value);
    _player.Apply();
}

void SingleAcbPlayerBase::ReloadAcb(uint64_t encryptKey) {
    // Otherwise GetOrAddAcb would return the registered sheet and ignore the key.
    CueSheets::Remove(_cueSheetName);
    _acb = CriUtility::GetOrAddAcb(_cueSheetName, encryptKey);
}

} // namespace Zarodor::Sound
