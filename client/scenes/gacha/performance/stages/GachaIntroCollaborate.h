#pragma once
#include "client/Namespace.h"
#include "engine/ui/RawImage.h"
#include "framework/sound/SingleAcbPlayer.h"

namespace Zav {

/// Announces the collaboration event of a draw with an image, a sound and a voice.
class GachaIntroCollaborate : public Component {
  public:
    /// The voice is optional.
    void SetData(std::shared_ptr<Texture> texture, std::string voiceName);

    void SoundPlay();
    void OnEnable() override { SoundPlay(); }

    FIELDS(_image)

  private:
    Ptr<RawImage> _image;
    std::string _voiceName;
    std::unique_ptr<Zarodor::Sound::VoicePlayer> _voicePlayer;
};

} // namespace Zav
