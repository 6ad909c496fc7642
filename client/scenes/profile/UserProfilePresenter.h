/*
 * Declares the screen that displays a player's profile and lets the owner edit it. InitializeAsync
 * loads _detail and prepares everything, and OpenAsync then shows the character chosen there. Most
 * members read the profile through Profile(), so they depend on that load. The display state is
 * kept apart from _detail, which lets the screen switch between card and character without saving.
 */
#pragma once
#include "client/ui/characters/CharacterModule.h"
#include "client/ui/screens/StandardSceneBase.h"
#include "shared/player/UserDetailProfile.h"

namespace Zav {

class ClearCountView;
class FriendButtonBase;
class Live2DCustomConfigPopup;
class MusicWishListView;
class ProfileDeckView;
class ProfileHighScoreView;
class ProfileView;
class ZavInputField;
// A scoped enum declared without its values has int as its underlying type and can already be
// passed by value. The full definition must keep that type.
enum class FriendButtonType;

/// The profile of any player. The player's own one can be edited.
class UserProfilePresenter : public StandardSceneBase, public CharacterModule::HideMessageWindowAttribute {
  public:
    MODULES(StandardSceneBase, _live2dModule)

    using StandardSceneBase::InitializeAsync;
    /// 0 opens the player's own profile.
    Task<> InitializeAsync(int64_t userId);
    Task<> OpenAsync() override;

    static Task<> LoadAsync(int64_t userId);

    bool IsShowingMyOwnProfile() const { return _isShowingMyOwnProfile; }

    /// Switches between the animated character and the card, without saving the choice.
    Task<> UpdateDisplayCharacterAsync(CharacterDisplayMode mode);

    DECLARE_FIELDS

  protected:
    std::optional<BGMAttribute> Music() const override { return BGMAttribute(JukeboxPlaceType::Profile); }
    BackgroundModule::Mode BackgroundMode() const override;
    std::string BackgroundTexturePath() const override;

  private:
    // Dereferences _detail without a check, so it may be called only after LoadDetailAsync has
    // finished.
    const UserProfile& Profile() const { return *_detail->Profile; }
    bool IsHidden(ProfileAccessType section) const;

    // Called by `InitializeAsync`:
    Task<> LoadDetailAsync(int64_t userId);
    void ChooseCharacter();
    Task<> ShowRecordsAsync();
    Task<> ChooseMusicAsync();
    void ShowTitle() const;
    void BindProfileButtons();
    void BindTextInputs();
    void BindScreenButtons();
    void BindCharacterButtons();
    void BindRelationButtons();
    void BindPages();

    Task<> EditNicknameAsync(std::string text);
    Task<> EditCommentAsync(std::string text);
    Task<> ShowCardImageAsync(bool isShown);
    Task<> ShowCharacterAsync(bool isShown);
    Task<> ShowCharacterConfigAsync();
    /// Saves the choice on the server, then applies it.
    Task<> RequestChangeCharacterDisplayAsync(CharacterDisplayMode nextDisplayMode, UserDisplayLive2D data);
    Task<> ExecuteFriendButtonAsync(int64_t userId, FriendButtonType type);
    Task<> BlockAsync();
    Task<> UnblockAsync();
    void ShowBlockButtons();

    Ptr<CharacterModule> _live2dModule;
    Ptr<RawImage> _characterImage;
    Ptr<FriendButtonBase> _friendButtonBase;
    Ptr<ProfileView> _profileView;
    Ptr<ProfileDeckView> _deckView;
    Ptr<ClearCountView> _clearCountView;
    Ptr<ProfileHighScoreView> _highScoreView;
    Ptr<ZavInputField> _nameInput, _commentInput;
    Ptr<Label> _rankText;
    Ptr<MusicWishListView> _wishListView;
    Ptr<Label> _musicShopButtonText;
    // The position in this vector is the page number used by _pageIndex.
    std::vector<Ptr<GameObject>> _pages;
    Ptr<Button> _musicShopButton, _clubButton, _changeHonorButton, _rankDetailButton, _profileOptionButton,
        _idCopyButton, _prevArrow, _nextArrow, _changeCharacterButton, _live2dConfigButton, _shareButton,
        _backgroundToggleButton, _blockButton, _unblockButton;
    std::vector<Ptr<GameObject>> _showInOwnProfileObjects, _showInOthersProfileObjects;

    bool _isShowingMyOwnProfile = false;
    std::shared_ptr<UserDetailProfile> _detail;
    // Background and clothes of the character; replaced after a change has been accepted by the
    // server.
    UserDisplayLive2D _live2dData;
    std::shared_ptr<Card> _profileCard; ///< null for a player without cards
    // What is on display now, which can differ from the saved mode after
    // UpdateDisplayCharacterAsync.
    CharacterDisplayMode _displayMode = CharacterDisplayMode::Live2D;
    ReactiveProperty<int> _pageIndex;
    // Kept so that a new switch can stop a fade that is still running.
    Tween _imageFade;
};

} // namespace Zav
