/*
 * Builds the profile screen for the player or for somebody else and handles the actions on it.
 * InitializeAsync first settles whose profile it is, then loads _detail, from which the views,
 * titles and button states are filled, and binds the buttons last. The character is described by
 * _displayMode, _live2dData and _profileCard, which ChooseCharacter sets and OpenAsync puts on
 * display. Later changes to it go through the server before the screen follows. Handlers that
 * resume after a wait check the destroy token before touching the screen again, since it may have
 * been closed meanwhile.
 */
#include "client/scenes/profile/UserProfilePresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/Popup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sharing/SocialConnectorHelper.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/club/ClubPresenter.h"
#include "client/scenes/home/honors/HonorPresenter.h"
#include "client/scenes/profile/ProfileConfigPopup.h"
#include "client/scenes/profile/favorites/FavoriteCardSelectPresenter.h"
#include "client/scenes/profile/records/RankDetails.h"
#include "client/scenes/profile/records/RatedSongs.h"
#include "client/scenes/profile/records/RecordViews.h"
#include "client/scenes/shops/MusicShopPresenter.h"
#include "client/ui/controls/ZavInputField.h"
#include "client/ui/friends/Blocks.h"
#include "client/ui/friends/FriendButton.h"
#include "client/ui/profile/Live2DCustomConfigPopup.h"
#include "client/ui/profile/ProfileHelper.h"
#include "client/ui/profile/ProfileView.h"
#include "engine/device/Clipboard.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/JukeboxMaster.h"
#include "shared/services/IFriendService.h"
#include "shared/services/IJukeboxService.h"
#include "shared/services/ILiveService.h"
#include "shared/services/IMusicService.h"

namespace Zav {
namespace {

using Text = DefinedGameTextType;

/// The profile card, or else the leader of the main deck.
std::shared_ptr<Card> GetDisplayCard(const UserDetailProfile& detail) {
    // With neither a profile card nor a usable deck this returns the null ProfileCard, so callers
    // must expect null. The check for an empty deck is needed because front() requires at least
    // one id.
    if (detail.Profile->ProfileCard || !detail.MainDeck || detail.MainDeck->CardIds.empty())
        return detail.Profile->ProfileCard;
    return Zarodor::Extensions::GetOrDefault(detail.Cards(), detail.MainDeck->CardIds.front());
}

void SetActive(const std::vector<Ptr<GameObject>>& objects, bool isActive) {
    for (const auto& object : objects)
        object->SetActive(isActive);
}

} // namespace

class UserProfileDebugStarter : public ZavDebugStarter<UserProfilePresenter> {
  protected:
    // The id 0 is replaced by the player's own id in the scene's InitializeAsync.
    Task<> InitializeAsync(UserProfilePresenter& scene) override { return scene.InitializeAsync(0); }
};

DEFINE_FIELDS(UserProfilePresenter, _characterImage, _friendButtonBase, _profileView, _deckView, _clearCountView,
              _highScoreView, _nameInput, _commentInput, _rankText, _wishListView, _musicShopButtonText, _pages,
              _musicShopButton, _clubButton, _changeHonorButton, _rankDetailButton, _profileOptionButton, _idCopyButton,
              _prevArrow, _nextArrow, _changeCharacterButton, _live2dConfigButton, _shareButton,
              _backgroundToggleButton, _blockButton, _unblockButton, _showInOwnProfileObjects,
              _showInOthersProfileObjects)

Task<> UserProfilePresenter::LoadAsync(int64_t userId) { return OpenScreenAsync<UserProfilePresenter>(userId); }

// ---- the profile

Task<> UserProfilePresenter::InitializeAsync(int64_t userId) {
    _live2dModule->HideMessageWindowAsync().Forget(); // a line from the previous screen would hide behind the panels
    const int64_t ownId = Player::Data()->Profile->Id;
    if (userId == 0)
        userId = ownId;
    // Compared after 0 has been replaced, so passing the player's real id opens the own profile
    // too. LoadDetailAsync branches on this flag, so it must be set before that call.
    _isShowingMyOwnProfile = userId == ownId;
    co_await LoadDetailAsync(userId);
    ShowTitle();
    // Needs the loaded _detail, and must run before OpenAsync, which shows the mode, card and
    // clothes chosen here.
    ChooseCharacter();

    _profileView->SetData(Profile());
    SetInt(*_rankText, Profile().Level.Value);
    _deckView->Initialize(false, _detail);
    _deckView->ShowDeck(*_detail, IsHidden(ProfileAccessType::MainUnitPower));
    co_await ShowRecordsAsync();
    SetActive(_showInOwnProfileObjects, _isShowingMyOwnProfile);
    SetActive(_showInOthersProfileObjects, !_isShowingMyOwnProfile);
    // The owner's song is looked up just for visits; on the own profile no override is set here.
    if (!_isShowingMyOwnProfile)
        co_await ChooseMusicAsync();

    BindProfileButtons();
    BindTextInputs();
    BindScreenButtons();
    BindCharacterButtons();
    BindRelationButtons();
    BindPages();
    co_await StandardSceneBase::InitializeAsync();
}

// The own profile is built from the data already held by the client, and just the wish list is
// requested. For another player the whole detail comes from the server in one call. Nothing may
// use Profile() or IsHidden before this has finished, as both dereference _detail.
Task<> UserProfilePresenter::LoadDetailAsync(int64_t userId) {
    if (_isShowingMyOwnProfile) {
        _detail = std::make_shared<UserDetailProfile>(Player::Data()->ToUserDetailProfile());
        _detail->MusicWishlists = co_await ApiClient::Create<IMusicService>().GetMyMusicWishListAsync();
    } else {
        _detail = std::make_shared<UserDetailProfile>(
            co_await ApiClient::Create<IFriendService>().GetUserDetailProfileAsync(userId));
    }
}

void UserProfilePresenter::ShowTitle() const {
    _titleHeaderModule->UpdateData(_isShowingMyOwnProfile ? Text::Profile : Text::ProfileVisit,
                                   Format(Text::ProfileOfUserNickname, Profile().Nickname));
}

// There is no exception for the own profile: whatever ProfileDisables contains is treated as
// hidden there too.
bool UserProfilePresenter::IsHidden(ProfileAccessType section) const {
    return std::ranges::count(_detail->ProfileDisables, section) > 0;
}

// Picks the card, the display mode and the Live2D settings without showing the character yet. The
// clothes depend on whose profile it is: on the own one they are worked out again from the card,
// while on another's the stored ones are kept and the card's own clothes fill in when nothing is
// stored.
void UserProfilePresenter::ChooseCharacter() {
    _profileCard = _isShowingMyOwnProfile ? Player::GetProfileDisplayCard() : GetDisplayCard(*_detail);
    _displayMode = Profile().CharacterDisplayMode;
    const auto& stored = Profile().ProfileLive2D;
    // Without stored settings the background falls back to the cafe, so there is a background id
    // in either case.
    _live2dData = stored.value_or(UserDisplayLive2D{.BackgroundId = UserDisplayLive2D::CafeBackgroundId});
    if (_profileCard && _isShowingMyOwnProfile) {
        // When no profile card has been chosen, the displayed card comes from elsewhere and
        // FavoriteCardConfig is not consulted, so the user's clothes are allowed. With a chosen
        // card its EnableUserCloth setting decides.
        const bool useUserCloth = !Profile().ProfileCard || Profile().FavoriteCardConfig.EnableUserCloth;
        _live2dData.ClothId = FavoriteCardHelper::Candidate{_profileCard, useUserCloth}.ClothCardId();
    } else if (_profileCard && !stored) {
        _live2dData.ClothId = _profileCard->Master()->GetClothCardId();
    }

    // The image starts fully transparent so that ShowCardImageAsync can fade it in. In Live2D mode
    // the object also stays inactive until the card is first asked for.
    _characterImage->SetAlpha(0);
    _characterImage->gameObject().SetActive(_displayMode == CharacterDisplayMode::Card);
    if (_profileCard)
        BindAsync(LoadTransparentImageAsync(*_profileCard), *_characterImage, DestroyToken(),
                  /*transparentLoading*/ true)
            .Forget();
}

// The requests run one after the other, and each view is filled as soon as its data has arrived.
// The clear count view receives the list of disabled sections itself, whereas the high score view
// is told directly whether to hide.
Task<> UserProfilePresenter::ShowRecordsAsync() {
    const auto service = ApiClient::Create<ILiveService>();
    const int rating = co_await service.GetTotalRatingAsync(Profile().Id);
    _clearCountView->SetData(_detail->ChartClearInfos, _detail->ProfileDisables, rating);
    const auto [highScores, top] = co_await service.GetHighScoreData(Profile().Id);
    _highScoreView->SetData(highScores, top, IsHidden(ProfileAccessType::HighscoreRating));
    _wishListView->SetList(_detail->MusicWishlists);
}

/// Plays the song that the profile's owner has chosen.
Task<> UserProfilePresenter::ChooseMusicAsync() {
    const int id =
        co_await ApiClient::Create<IJukeboxService>().GetJukeboxIdAsync(JukeboxPlaceType::Profile, Profile().Id);
    // An id without an entry in the master leaves _overrideBGMFilePath as it was.
    if (const auto music = JukeboxMaster::GetOrDefault(id))
        _overrideBGMFilePath = music->MusicFilePath();
}

// ---- buttons

void UserProfilePresenter::BindProfileButtons() {
    SetShowPopup<UserRankDetailPopUp>(AddSE(_rankDetailButton->OnClick()));
    SetShowPopup<ProfileConfigPopup>(AddSE(_profileOptionButton->OnClick()));
    // The lambda holds its own shared pointer to the detail, so the ratings stay alive without
    // relying on the screen. The songs are worked out when the popup opens, not here.
    SetShowPopup<TopMusicRatingListPopup>(AddSE(_highScoreView->OnSelect()),
                                          [detail = _detail](TopMusicRatingListPopup& popup) {
                                              return popup.ShowAsync(GetRatedSongs(detail->ChartHighScoreRatings));
                                          });
    // For a hidden id the button is disabled and gets no handler, so the id is not captured at
    // all.
    const bool showsId = !IsHidden(ProfileAccessType::PlayerId);
    _idCopyButton->SetInteractable(showsId);
    if (showsId)
        AddSE(_idCopyButton->OnClick()).Subscribe([id = Profile().PlayerId] {
            Clipboard::SetText(id);
            Popup().ShowOkPopupAsync(Text::Copied).Forget();
        });
    AddSE(_shareButton->OnClick()).Subscribe([] {
        SocialConnectorHelper::ShareWithScreenshotAsync(Text::ShareProfile,
                                                        DeepLinkManager::CreateQueryString(DeepLinkTarget::Profile))
            .Forget();
    });
}

void UserProfilePresenter::BindTextInputs() {
    _nameInput->SetText(Profile().Nickname);
    _nameInput->OnEndEdit().Subscribe([this](const std::string& text) { EditNicknameAsync(text).Forget(); });
    _commentInput->SetText(Profile().Comment);
    _commentInput->OnEndEdit().Subscribe([this](const std::string& text) { EditCommentAsync(text).Forget(); });
}

// The text is taken by value because the coroutine outlives the event that supplied the reference.
// Afterwards the header and the field are both refilled from Profile(), so the field shows the
// stored name and not simply what was typed.
Task<> UserProfilePresenter::EditNicknameAsync(std::string text) {
    const CancellationToken token = DestroyToken();
    co_await ProfileHelper::EditNicknameAsync(std::move(text));
    token.ThrowIfCanceled();
    ShowTitle();
    _nameInput->SetText(Profile().Nickname);
}

Task<> UserProfilePresenter::EditCommentAsync(std::string text) {
    const CancellationToken token = DestroyToken();
    co_await ProfileHelper::EditCommentAsync(std::move(text));
    // Throws if the screen was destroyed during the request; the field below must not be touched
    // in that case.
    token.ThrowIfCanceled();
    _commentInput->SetText(Profile().Comment);
}

void UserProfilePresenter::BindScreenButtons() {
    // Copied into the handlers below so that they need neither the screen nor _detail when
    // clicked.
    const int64_t userId = Profile().Id;
    const bool hasShop = !IsHidden(ProfileAccessType::MusicPresent);
    _musicShopButtonText->SetText(ToText(_isShowingMyOwnProfile ? Text::ToMusicShop : Text::MusicPresent));
    _musicShopButton->SetInteractable(hasShop);
    SetLoadScene<MusicShopPresenter>(AddSE(_musicShopButton->OnClick()), [userId](MusicShopPresenter& screen) {
        return screen.InitializeAsync(userId, 0);
    });
    AddSE(_clubButton->OnClick()).Subscribe([userId] { ClubPresenter::LoadAsync(userId).Forget(); });
    SetLoadScene<HonorPresenter>(AddSE(_changeHonorButton->OnClick()));
    AddSE(_changeCharacterButton->OnClick()).Subscribe([] { FavoriteCardSelectPresenter::LoadAsync().Forget(); });
}

// The arrows and the pages both follow _pageIndex. The click handlers do not clamp the index; they
// rely on the subscription disabling the arrow at either end. With three pages, index 0 disables
// the previous arrow and index 2 the next one.
void UserProfilePresenter::BindPages() {
    AddSE(_prevArrow->OnClick(), OutgameSE::Select).Subscribe([this] { _pageIndex.SetValue(_pageIndex.Value() - 1); });
    AddSE(_nextArrow->OnClick(), OutgameSE::Select).Subscribe([this] { _pageIndex.SetValue(_pageIndex.Value() + 1); });
    _pageIndex.Subscribe([this](int index) {
        _prevArrow->SetInteractable(index > 0);
        // The size is cast to int before subtracting, because an unsigned size of 0 would wrap
        // round to a huge number. With no pages the limit is -1 and the arrow stays disabled.
        _nextArrow->SetInteractable(index < int(_pages.size()) - 1);
        for (int page = 0; page < int(_pages.size()); ++page)
            _pages[size_t(page)]->SetActive(page == index);
    });
}

// ---- the character

BackgroundModule::Mode UserProfilePresenter::BackgroundMode() const {
    return _displayMode == CharacterDisplayMode::Live2D ? BackgroundModule::Mode::Texture
                                                        : BackgroundModule::Mode::Basic;
}

std::string UserProfilePresenter::BackgroundTexturePath() const {
    return _displayMode == CharacterDisplayMode::Live2D ? _live2dData.BackgroundTexturePath() : "";
}

Task<> UserProfilePresenter::OpenAsync() {
    // Started without waiting, so opening the screen is not held up by loading the character.
    UpdateDisplayCharacterAsync(_displayMode).Forget();
    return StandardSceneBase::OpenAsync();
}

Task<> UserProfilePresenter::UpdateDisplayCharacterAsync(CharacterDisplayMode mode) {
    // Must come first: BackgroundMode and BackgroundTexturePath read _displayMode while the three
    // tasks below are being created. The card, the character and the background then change
    // together.
    _displayMode = mode;
    return WhenAll(ShowCardImageAsync(mode == CharacterDisplayMode::Card),
                   ShowCharacterAsync(mode == CharacterDisplayMode::Live2D),
                   _backgroundModule->ShowAsync(BackgroundMode(), BackgroundTexturePath()));
}

Task<> UserProfilePresenter::ShowCardImageAsync(bool isShown) {
    if (isShown)
        _characterImage->gameObject().SetActive(true);
    // An unfinished fade is stopped before the alpha is compared, or it would go on pulling
    // against the new one. A switch made at alpha 0.4 therefore fades from 0.4 to the new target,
    // and an image already at its target needs no fade.
    _imageFade.Stop();
    const float alpha = isShown ? 1 : 0;
    if (_characterImage->Alpha() == alpha)
        return Done();
    _imageFade = FadeTo(*_characterImage, alpha, FadeTime);
    return _imageFade.Wait(DestroyToken());
}

Task<> UserProfilePresenter::ShowCharacterAsync(bool isShown) {
    // Without a card there is no character to show, so Live2D mode then displays just the
    // background.
    if (!isShown || !_profileCard)
        co_return co_await _live2dModule->HideAsync();
    const CharacterModule::Appearance character{_profileCard->Master()->Character(), _live2dData.ClothId};
    co_await _live2dModule->ShowAsync(character, Live2DUIChatCategory::MenuCommon, Live2DUIPosition::Left);
    // Showing the character may bring up its message window, which would lie behind the panels, so
    // it is hidden again afterwards.
    co_await _live2dModule->HideMessageWindowAsync();
}

void UserProfilePresenter::BindCharacterButtons() {
    AddSE(_live2dConfigButton->OnClick()).Subscribe([this] { ShowCharacterConfigAsync().Forget(); });
    AddSE(_backgroundToggleButton->OnClick()).Subscribe([this] {
        // Just the mode is switched; the current clothes and background are sent along unchanged.
        // _displayMode is not altered here, so it keeps its value if the change is not accepted.
        const auto next =
            _displayMode == CharacterDisplayMode::Live2D ? CharacterDisplayMode::Card : CharacterDisplayMode::Live2D;
        RequestChangeCharacterDisplayAsync(next, _live2dData).Forget();
    });
}

Task<> UserProfilePresenter::ShowCharacterConfigAsync() {
    const auto popup = co_await PopupCreator::CreateAsync<Live2DCustomConfigPopup>();
    // Subscribed before the popup is shown, so that no choice is missed. AddTo ties the
    // subscription to this screen, which the handler uses.
    popup->OnApply()
        .Subscribe([this](const Live2DCustomConfigPopup::Choice& choice) {
            RequestChangeCharacterDisplayAsync(choice.Mode, choice.Display).Forget();
        })
        .AddTo(*this);
    co_await popup->ShowAsync(_displayMode, _live2dData, Live2DCustomConfigPopup::ConfigType::Background,
                              CharacterDisplayScene::Profile);
}

Task<> UserProfilePresenter::RequestChangeCharacterDisplayAsync(CharacterDisplayMode nextDisplayMode,
                                                                UserDisplayLive2D data) {
    const CancellationToken token = DestroyToken();
    // On failure nothing on the screen or in _live2dData has changed yet, so there is nothing to
    // undo.
    if (!co_await ProfileHelper::ChangeCharacterDisplayAsync(CharacterDisplayScene::Profile, nextDisplayMode, data,
                                                             /*applyToOthers*/ false))
        co_return;
    token.ThrowIfCanceled();
    // Stored before the update, which reads the clothes and the background from _live2dData.
    _live2dData = data;
    // Held until the coroutine ends, so no further tap can start a second switch during the
    // transition.
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    co_await UpdateDisplayCharacterAsync(nextDisplayMode);
}

// ---- friends and blocks

void UserProfilePresenter::BindRelationButtons() {
    _friendButtonBase->UpdateButton(Profile().Id, _detail->FriendStatus);
    _friendButtonBase->OnPressed().Subscribe([this](const std::pair<int64_t, FriendButtonType>& press) {
        ExecuteFriendButtonAsync(press.first, press.second).Forget();
    });
    ShowBlockButtons();
    AddSE(_blockButton->OnClick()).Subscribe([this] { BlockAsync().Forget(); });
    AddSE(_unblockButton->OnClick()).Subscribe([this] { UnblockAsync().Forget(); });
}

// Shows exactly one of the two buttons. Only the communication kind counts, so a player blocked
// just from matchmaking still gets the block button.
void UserProfilePresenter::ShowBlockButtons() {
    const bool isBlocked = Blocks::IsBlocked(Profile().Id, BlockStatus::Communication);
    _blockButton->gameObject().SetActive(!isBlocked);
    _unblockButton->gameObject().SetActive(isBlocked);
}

Task<> UserProfilePresenter::ExecuteFriendButtonAsync(int64_t userId, FriendButtonType type) {
    const CancellationToken token = DestroyToken();
    // A blocked player gets a message instead of the friend action, which is not executed.
    if (Blocks::IsBlocked(userId, BlockStatus::Communication))
        co_return co_await Popup().ShowOkPopupAsync(Text::SendFriendRequestForBlockUser);
    const auto status = co_await FriendButtonExecutor::ExecuteButtonAsync(userId, type);
    // An empty status means there is no new state to show, so the button keeps its present one.
    if (status && !token.IsCanceled())
        _friendButtonBase->UpdateButton(userId, *status);
}

Task<> UserProfilePresenter::BlockAsync() {
    const CancellationToken token = DestroyToken();
    // A false result covers both a cancelled confirmation and a refused request; the buttons then
    // stay as they are.
    if (!co_await Blocks::BlockAsync(Profile().Id, BlockStatus::Communication) || token.IsCanceled())
        co_return;
    ShowBlockButtons();
    _friendButtonBase->UpdateButton(Profile().Id, FriendStatus::None); // blocking ends a friendship
}

Task<> UserProfilePresenter::UnblockAsync() {
    const CancellationToken token = DestroyToken();
    if (!co_await Blocks::UnblockAsync(Profile().Id, BlockStatus::Communication))
        co_return;
    co_await Popup().ShowOkPopupAsync(Text::UnRegisterCommnicationBlock);
    // The token is checked after the last wait, because the screen may close while the message is
    // open. Nothing between the two waits uses the screen.
    if (!token.IsCanceled())
        ShowBlockButtons();
}

} // namespace Zav

// Registration needs the full class names, since these macros stand outside the namespace.
COMPONENT(Zav::UserProfilePresenter)
COMPONENT(Zav::UserProfileDebugStarter)

DEEP_LINK_TARGET(Profile, [](const Zav::DeepLinkData& link) { return Zav::UserProfilePresenter::LoadAsync(link.Id); })
