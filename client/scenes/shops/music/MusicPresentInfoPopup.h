#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/lists/SelectableList.h"
#include "engine/ui/RawImage.h"
#include "framework/AutoCancellationTokenSource.h"
#include "shared/player/UserProfile.h"

// Popups on home for songs that the player has received as gifts. The songs are already in the player's record.

namespace Zav {

class LoopText;
class MusicPurchaseBonusButton;
class ProfileView;
class UnitLogo;

/// For one song from another user or from the game.
class MusicPresentInfoPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup has closed; throws `OperationCanceled` when the player opens the sender's profile.
    /// `profile` is null for a song from the game. `stampId` may be 0.
    Task<> ShowAsync(int musicId, std::shared_ptr<UserProfile> profile, int stampId);

    MORE_FIELDS(ZavPopupContentBase, _musicJacket, _musicName, _unitName, _authors, _purchaseBonusButton, _user,
                _profileView, _stampImage, _stampButton, _official, _unitNameOfficial, _unitLogo, _zanvoLogo)

  private:
    void ShowSender(const UserProfile& profile, int stampId);
    /// Shows the song's unit as the sender, or all members for a guest's song. Returns the sender's name.
    std::string ShowUnit(const MusicMaster& music);

    Ptr<RawImage> _musicJacket, _stampImage;
    Ptr<LoopText> _musicName, _unitName, _unitNameOfficial;
    Ptr<Label> _authors;
    Ptr<MusicPurchaseBonusButton> _purchaseBonusButton;
    Ptr<GameObject> _user, _official, _zanvoLogo;
    Ptr<ProfileView> _profileView;
    Ptr<Button> _stampButton;
    Ptr<UnitLogo> _unitLogo;
};

class MusicPresentInfoCell : public SelectableListItemViewBase<int> {
  public:
    void UpdateData(const int& musicId) override;

    MORE_FIELDS(SelectableListItemViewBase<int>, _musicJacket, _musicName, _unitName, _authorsWords, _authorsMusic,
                _authorsArrange, _unitLogo, _zanvoLogo)

  private:
    Ptr<RawImage> _musicJacket;
    Ptr<LoopText> _musicName, _unitName, _authorsWords, _authorsMusic, _authorsArrange;
    Ptr<UnitLogo> _unitLogo;
    Ptr<GameObject> _zanvoLogo;
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

class MusicsPresentInfoListView : public SelectableVerticalGridListManager<MusicPresentInfoCell, int> {};

/// For several songs that the game has given at once.
class MusicsPresentInfoPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup has closed.
    Task<> ShowAsync(std::vector<int> musicIds);

    MORE_FIELDS(ZavPopupContentBase, _listView)

  private:
    Ptr<MusicsPresentInfoListView> _listView;
};

} // namespace Zav
