/*
 * Plays a sound and an optional voice whenever the object is enabled, so SetData has to come
 * before that; without an image it stays silent.
 */
#include "client/scenes/gacha/performance/stages/GachaIntroCollaborate.h"

#include "client/app/sound/SoundPlayer.h"

COMPONENT(Zav::GachaIntroCollaborate)

namespace Zav {

void GachaIntroCollaborate::SetData(std::shared_ptr<Texture> texture, std::string voiceName) {
    _image->SetTexture(std::move(texture));
    _voiceName = std::move(voiceName);
}

void GachaIntroCollaborate::SoundPlay() {
    if (!_image->Texture())
        return;
    SoundPlayer::SE().Play(OutgameSE::se_Gacha_NewEffect);
    if (_voiceName.empty())
        return;
    // Held in a member so that the player outlives this call.
    _voicePlayer = std::make_unique<Zarodor::Sound::VoicePlayer>(Format("voice/ondemand/gacha_fx/{0}", _voiceName), 0);
    _voicePlayer->Play(_voiceName);
}

} // namespace Zav
