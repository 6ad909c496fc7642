/*
 * Fills and runs the popups that tell the player about songs received as gifts. The popup for one
 * song shows either the sender's profile and stamp or, without a profile, the unit as the sender.
 * The popup for several songs passes the ids to a list, whose cells load their own jacket and
 * texts. Both wait until they are closed, so a caller can show them one after another.
 */
#include "client/scenes/shops/music/MusicPresentInfoPopup.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/music/MusicDetailViews.h"
#include "client/ui/profile/ProfileView.h"
#include "framework/extensions/StringExtensions.h"
#include "shared/masters/HonorMaster.h"
#include "shared/masters/UnitMaster.h"
#include "shared/player/MusicShopConsts.h"

COMPONENT(Zav::MusicPresentInfoPopup)
COMPONENT(Zav::MusicPresentInfoCell)
COMPONENT(Zav::MusicsPresentInfoListView)
COMPONENT(Zav::MusicsPresentInfoPopup)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

/// Shows the logo of the song's unit, or the game's logo for a guest unit. Returns whether it is a normal unit.
bool ShowLogo(const MusicMaster& music, UnitLogo& unitLogo, GameObject& zanvoLogo) {
    // A song without a unit is treated like one of a guest unit and gets the game's logo.
    const auto unit = music.Unit();
    const bool isNormal = unit && unit->IsNormalUnit();
    unitLogo.gameObject().SetActive(isNormal);
    zanvoLogo.SetActive(!isNormal);
    if (isNormal)
        unitLogo.Show(*unit);
    return isNormal;
}

} // namespace

// ---- one song

Task<> MusicPresentInfoPopup::ShowAsync(int musicId, std::shared_ptr<UserProfile> profile, int stampId) {
    const auto music = MusicMaster::Get(musicId);
    // Not awaited, so a slow image does not delay the popup. The token ties the load to the
    // popup's lifetime.
    BindAsync(TextureCache::Instance().GetOrLoadAsync(music->GetTexturePath(DateTimeHelper::Now())), *_musicJacket,
              DestroyToken())
        .Forget();
    _musicName->SetText(music->Name);
    _unitName->SetText(music->UnitName());
    _authors->SetText(music->GetAuthors("\n"));
    _purchaseBonusButton->SetData(music);

    _user->SetActive(profile != nullptr);
    _official->SetActive(!profile);
    // Shared with the click handler, and readable after the popup is destroyed, because it is not
    // a member.
    const auto isLeaving = std::make_shared<bool>(false);
    if (profile) {
        SetTitle(Format(Text::MusicPresentReceivedFrom, Zarodor::Extensions::UnableRichText(profile->Nickname)));
        ShowSender(*profile, stampId);
        // The flag is set before the popup hides, so that it is already true when the wait below
        // ends.
        _profileView->OnLoadUserProfileClick().Subscribe([this, isLeaving] {
            *isLeaving = true;
            HideAsync().Forget();
        });
    } else
        SetTitle(Format(Text::MusicPresentReceivedFrom, ShowUnit(*music)));

    co_await AddOKButtonAsync();
    co_await ShowAsync();
    // The popup may have been destroyed while it opened; its members must not be touched then. The
    // marquees of the song and the unit start only once it is open.
    if (IsAlive()) {
        PlayMarquee(*_musicName, music->Name, DestroyToken());
        PlayMarquee(*_unitName, music->UnitName(), DestroyToken());
        co_await WaitHideAsync();
    }
    // Tells the caller that the player has left for the profile, so that it does not go on as
    // after a normal close.
    if (*isLeaving)
        throw OperationCanceled();
}

void MusicPresentInfoPopup::ShowSender(const UserProfile& profile, int stampId) {
    _profileView->SetData(profile);
    const auto stamp = StampMaster::GetOrDefault(stampId);
    _stampButton->gameObject().SetActive(stamp != nullptr);
    // An id without a stamp, such as 0 if none has that id, leaves the button hidden and without a
    // handler.
    if (!stamp)
        return;
    _stampButton->OnClick().Subscribe([stamp] { SoundPlayer::PlayStamp(*stamp); });
    BindAsync(TextureCache::Instance().GetOrLoadAsync(stamp->GetTexturePath()), *_stampImage, DestroyToken()).Forget();
}

std::string MusicPresentInfoPopup::ShowUnit(const MusicMaster& music) {
    const bool isNormal = ShowLogo(music, *_unitLogo, *_zanvoLogo);
    // A guest unit is not named as the sender; the common nickname of all members takes its place,
    // in the title as well.
    const std::string name = isNormal ? music.UnitName() : MusicShopConsts::AllPresentNickname();
    PlayMarquee(*_unitNameOfficial, name, DestroyToken());
    return name;
}

// ---- many songs

void MusicPresentInfoCell::UpdateData(const int& musicId) {
    const auto music = MusicMaster::Get(musicId);
    // One token serves the jacket and all marquees, so that they are cancelled together.
    const CancellationToken token = _canceller.Token();
    BindAsync(TextureCache::Instance().GetOrLoadAsync(music->GetTexturePath(DateTimeHelper::Now())), *_musicJacket,
              token)
        .Forget();
    PlayMarquee(*_musicName, music->Name, token);
    PlayMarquee(*_unitName, music->UnitName(), token);
    // A missing name gives an empty line instead of a role with nothing after it.
    const auto showAuthor = [&](LoopText& text, Text role, const std::string& name) {
        PlayMarquee(text, name.empty() ? "" : Format(role, name), token);
    };
    showAuthor(*_authorsWords, Text::MusicLyrist, music->Lyrist);
    showAuthor(*_authorsMusic, Text::MusicComposer, music->Composer);
    showAuthor(*_authorsArrange, Text::MusicArranger, music->Arranger);
    ShowLogo(*music, *_unitLogo, *_zanvoLogo);
}

Task<> MusicsPresentInfoPopup::ShowAsync(std::vector<int> musicIds) {
    SetTitle(Text::MusicPresentReceived);
    // The cells use `MusicMaster::Get` and dereference the result, so unknown ids are dropped
    // first: 1, 2, 3 without a song 2 becomes 1, 3.
    std::erase_if(musicIds, [](int id) { return !MusicMaster::GetOrDefault(id); });
    // The list is set up before it receives its items.
    _listView->Initialize();
    _listView->SetList(std::move(musicIds));
    co_await AddOKButtonAsync();
    co_await ShowAsync();
    co_await WaitHideAsync();
}

} // namespace Zav
