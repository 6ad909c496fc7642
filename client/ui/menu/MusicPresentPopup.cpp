/*
 * Shows the songs the player has received, with the sender, message and stamp of each. The popup
 * loads the history from the server, removes songs unknown to the master data, sorts the rest by
 * date in descending order and passes it to the list, whose cells display it through UpdateData.
 * Selecting an entry closes the popup.
 */
#include "client/ui/menu/MusicPresentPopup.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/profile/ProfileView.h"
#include "shared/masters/HonorMaster.h"
#include "shared/masters/MusicMaster.h"
#include "shared/services/IMusicService.h"

COMPONENT(Zav::MusicPresentCell)
COMPONENT(Zav::MusicPresentListView)
COMPONENT(Zav::MusicPresentPopup)

namespace Zav {

void MusicPresentCell::UpdateData(const MusicPresent& data) {
    // One token covers the images and both marquees of this cell.
    const CancellationToken token = _canceller.Token();
    const auto bind = [&](Graphic& image, const std::string& path) {
        BindAsync(TextureCache::Instance().GetOrLoadAsync(path), image, token).Forget();
    };

    const auto music = MusicMaster::Get(data.MusicId);
    bind(*_jacket, music->GetTexturePath(DateTimeHelper::Now()));
    PlayMarquee(*_musicName, music->Name, token);
    PlayMarquee(*_message, data.Message, token);
    _dateBody->SetText(data.ReceivedDateTime ? Format("{0:MM/dd HH:mm}", *data.ReceivedDateTime) : "");

    // A present without a sender's profile gets the admin view instead.
    _adminPresentView->SetActive(!data.SentUserProfile);
    _userPresentView->SetActive(data.SentUserProfile != nullptr);
    if (data.SentUserProfile)
        _profileView->SetData(*data.SentUserProfile);

    // An id of 0 or less means no stamp, and an id without a master row is treated the same way.
    const auto stamp = data.StampId > 0 ? StampMaster::GetOrDefault(data.StampId) : nullptr;
    _stamp->gameObject().SetActive(stamp != nullptr);
    // A cell can be filled more than once. Without clearing, a tap would also play the stamps of
    // earlier entries.
    _stampButton->OnClick().Clear();
    if (stamp) {
        bind(*_stamp, stamp->GetTexturePath());
        _stampButton->OnClick().Subscribe([stamp] { SoundPlayer::PlayStamp(*stamp); });
    }
}

void MusicPresentCell::Awake() { AddSE(_button->OnClick()); }

Task<> MusicPresentPopup::ShowAsync() {
    SetTitle(DefinedGameTextType::MusicReceivingHistory);
    std::vector<MusicPresent> presents = co_await ApiClient::Create<IMusicService>().GetMusicPresentInfoAsync();
    // Must happen before the list is filled, because the cells dereference the song's row without
    // a test.
    std::erase_if(presents, [](const MusicPresent& present) { return !MusicMaster::GetOrDefault(present.MusicId); });
    std::ranges::stable_sort(presents, std::greater(), &MusicPresent::ReceivedDateTime);

    _view->Initialize();
    _view->OnSelected().Subscribe([this] { HideAsync().Forget(); });
    _view->SetList(std::move(presents));
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
}

} // namespace Zav
