/*
 * Shows one seat of the song roulette: the player, the song they asked for, and the animations of
 * the draw. SetMusicData has to come before the reveal and SetDisableCell, which read the song and
 * the random flag it stores. A song left to chance is announced as such until an event of the
 * reveal animation puts its name in place.
 */
#include "client/scenes/multi/songs/MultiMusicRouletteCell.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/AnimationExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/live/stage/views/MultiLiveConsts.h"
#include "client/ui/cards/CardIcon.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/profile/HonorIcon.h"
#include "shared/DefinedGameTextType.h"

COMPONENT(Zav::MultiMusicRouletteCell)

namespace Zav {

void MultiMusicRouletteCell::Awake() {
    _revailEventReceiver->OnTrigger().Subscribe([this] {
        if (_music)
            ShowMusicName(_music->Name);
    });
}

void MultiMusicRouletteCell::SetUserData(int index, const RoomUser& userInfo) {
    for (const auto& image : _coloredImages)
        image->SetColor(MultiLiveConsts::PlayerTextColor.at(size_t(index)));
    _icon->SetDataAsync(userInfo.Card, CardIcon::Settings::NoDetail, DestroyToken()).Forget();
    _name->SetText(userInfo.Name);
    _name->gameObject().SetActive(true);
    for (size_t i = 0; i < _honorIcons.size(); ++i) {
        // Every icon is set, so none keeps an earlier honor. With 3 icons and honors {5, 0}, the
        // first shows 5 and the other two are hidden.
        const int id = i < userInfo.Honors.size() ? userInfo.Honors[i] : 0;
        _honorIcons[i]->gameObject().SetActive(id != 0);
        if (id)
            _honorIcons[i]->Setup(id);
    }
}

void MultiMusicRouletteCell::SetMusicData(int musicId, bool isRandom) {
    _musicId = musicId;
    _music = MusicMaster::GetOrDefault(musicId);
    _isRandom = isRandom;
    ShowMusicName(isRandom ? ToText(DefinedGameTextType::Omakase) : _music ? _music->Name : "");
    _jacketImage->gameObject().SetActive(!isRandom);
    _randomObject->SetActive(isRandom);
    // The jacket is loaded for a random song too, but into the image meant for that case, since
    // the ordinary one is inactive then.
    if (_music)
        BindAsync(TextureCache::Instance().GetOrLoadAsync(_music->GetTexturePath(DateTimeHelper::Now())),
                  isRandom ? *_randomJakectImage : *_jacketImage, _jacketCanceller.Token())
            .Forget();
}

void MultiMusicRouletteCell::ShowMusicName(const std::string& name) {
    PlayMarquee(*_musicNameText, name, _musicNameLoopTextCanceller.Token());
}

// Only a song that the player chose and that exists in the master data leaves the cell enabled.
void MultiMusicRouletteCell::SetDisableCell() { _disablePanel->SetActive(_isRandom || !_music); }

Task<> MultiMusicRouletteCell::PlayRevealAnimationAsync() {
    // Without a song there is nothing to reveal, so a caller that awaits this cell goes on at
    // once.
    if (!_music)
        co_return;
    _revailAnimation->Play();
    co_await _revailAnimation->WaitUntilStopped(DestroyToken());
}

Task<> MultiMusicRouletteCell::PlayDecideAnimationAsync() {
    constexpr int Blinks = 5;
    constexpr float SecondsPerBlink = 0.2f;
    for (int i = 0; i < Blinks; ++i) {
        co_await Delay(SecondsPerBlink, DestroyToken());
        _cursor->SetActive(!_cursor->IsActive());
    }
    // Five toggles, 0.2 seconds apart, leave the cursor in the opposite of its first state. This
    // hides it whichever state that was.
    _cursor->SetActive(false);
}

} // namespace Zav
