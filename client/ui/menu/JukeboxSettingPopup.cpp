/*
 * Shows a row for each place in PlaceNames with its current song, and opens the selection of songs
 * from a row's button. When the selection closes, the callback given to Init redraws that one row
 * and restarts the music of the current screen, as the player may have listened to other songs or
 * changed this one.
 */
#include "client/ui/menu/JukeboxSettingPopup.h"

#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/menu/JukeboxMusicSelectPopup.h"

COMPONENT(Zav::JukeboxSettingListItem)
COMPONENT(Zav::JukeboxSettingPopup)

namespace Zav {

namespace {

// Each entry makes a row. The map is sorted by the enum's values, so these decide the order of the
// rows, not the order written here.
const std::map<JukeboxPlaceType, DefinedGameTextType> PlaceNames{
    {JukeboxPlaceType::Home, DefinedGameTextType::Home},
    {JukeboxPlaceType::Club, DefinedGameTextType::Club},
    {JukeboxPlaceType::Profile, DefinedGameTextType::Profile},
    {JukeboxPlaceType::ExchangeShop, DefinedGameTextType::ExchangeShop},
    {JukeboxPlaceType::Mission, DefinedGameTextType::ZERava},
    {JukeboxPlaceType::Unit, DefinedGameTextType::Unit},
    {JukeboxPlaceType::Story, DefinedGameTextType::Story},
};

} // namespace

void JukeboxSettingListItem::Init(JukeboxPlaceType place, std::function<void()> refreshAction) {
    _place = place;
    _placeName->SetText(PlaceNames.contains(place) ? ToText(PlaceNames.at(place)) : "");
    RefreshMusicSetting();
    SetShowPopup<JukeboxMusicSelectPopup>(AddSE(_changeButton->OnClick()), [=](JukeboxMusicSelectPopup& popup) {
        // Both members must be set before ShowAsync, which builds its list for CurrentPlace.
        popup.OnHide = refreshAction;
        popup.CurrentPlace = place;
        return popup.ShowAsync();
    });
}

void JukeboxSettingListItem::RefreshMusicSetting() {
    // Before Init there is no place whose song could be looked up.
    if (_place == JukeboxPlaceType::None)
        return;
    PlayMarquee(*_musicName, GetJukeboxChoice(_place)->MusicName, _musicNameLoopTextCanceller.Token());
}

Task<> JukeboxSettingPopup::ShowAsync() {
    SetTitle(DefinedGameTextType::JukeboxBgmChange);
    for (const auto& [place, name] : PlaceNames) {
        auto& item = Copy(*_listItem, _listContent.Get());
        _placeItemDic[place] = item;
        item.gameObject().SetActive(true);
        // The selection may close after this popup is gone, so the row is refreshed just if the
        // popup still exists. The music is restored in both cases, which is why RefreshBGM is
        // static.
        item.Init(place, [self = Ptr<JukeboxSettingPopup>(this), place] {
            if (self)
                self->RefreshList(place);
            RefreshBGM();
        });
    }
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
}

void JukeboxSettingPopup::RefreshList(JukeboxPlaceType place) {
    if (_placeItemDic.contains(place))
        _placeItemDic[place]->RefreshMusicSetting();
}

void JukeboxSettingPopup::RefreshBGM() {
    // Screens without a jukebox place keep their music.
    if (*SoundPlayer::CurrentJukeboxPlace != JukeboxPlaceType::None)
        SoundPlayer::BGM().Play(GetJukeboxChoice(*SoundPlayer::CurrentJukeboxPlace)->MusicFilePath(), 0, 0, 0);
}

} // namespace Zav
