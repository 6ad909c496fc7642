/*
 * Downloads a character's voice sheet before building the player that uses it; calling the
 * constructor directly skips the download, so the sheet must then be present already.
 */
#include "client/app/sound/CharacterVoicePlayer.h"

#include "framework/assetmanagement/RevisionManager.h"

namespace Zav {

Task<std::shared_ptr<CharacterVoicePlayer>> CharacterVoicePlayer::CreateAsync(int characterId) {
    co_await Zarodor::AssetManagement::RevisionManager::Instance().DownloadAsync(
        Format("plain/voice/ondemand/character/{0}.acb", characterId));
    co_return std::make_shared<CharacterVoicePlayer>(characterId);
}

CharacterVoicePlayer::CharacterVoicePlayer(int characterId)
    : _player(Format("voice/ondemand/character/{0}", characterId), 0) {}

} // namespace Zav
