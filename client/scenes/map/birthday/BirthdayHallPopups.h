#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/lists/SelectableList.h"
#include "client/ui/popups/FullScreenPopupContentBase.h"
#include "engine/draw/Camera.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/layout/AspectRatioFitter.h"
#include "shared/masters/BirthdayMasters.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/outgame/Birthday.h"

namespace Zav {

class ZavInputField;

using CommentHandler = std::function<void(const std::string&)>;

class CommentInputPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is closed. "Confirm" only calls `onDecide`; the caller must close the popup.
    Task<> ShowAsync(std::string currentComment, DefinedGameTextType commonLengthText, CommonValueType maxLength,
                     CommentHandler onDecide);
    void ActivateInputField();

    MORE_FIELDS(ZavPopupContentBase, _inputField, _inputWarning)

  private:
    Ptr<ZavInputField> _inputField;
    Ptr<Label> _inputWarning;
};

class BirthdayHallPublicFlowerListCellView : public SelectableListItemViewBase<PublicBirthdayFlowerProfile> {
  public:
    void UpdateData(const PublicBirthdayFlowerProfile& data) override;

    MORE_FIELDS(SelectableListItemViewBase<PublicBirthdayFlowerProfile>, _userName, _comment)

  private:
    Ptr<Label> _userName, _comment;
};

class BirthdayHallPublicFlowerListView
    : public SelectableVerticalGridListManager<BirthdayHallPublicFlowerListCellView, PublicBirthdayFlowerProfile> {};

/// Shows all congratulations: the player's own first, then those of friends.
class BirthdayHallPublicFlowerPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(int flowerId, std::vector<PublicBirthdayFlowerProfile> profiles);

    MORE_FIELDS(ZavPopupContentBase, _list)

  private:
    void EditOwnComment(int flowerId);

    Ptr<BirthdayHallPublicFlowerListView> _list;
    SharedList<PublicBirthdayFlowerProfile> _profiles;
};

/// The image to share. It is outside the screen, and its own camera renders it to a texture.
class BirthdayHallPrivateFlowerShareView : public Component {
  public:
    /// The caller must destroy the view.
    static Task<Ptr<BirthdayHallPrivateFlowerShareView>> RenderAsync(std::string comment, std::string userName,
                                                                     CharacterMaster::Row character,
                                                                     std::shared_ptr<Texture> screenTexture,
                                                                     std::string imageFile);
    void RenderComment(std::string comment) { _comment->SetText(std::move(comment)); }
    GameObject& CopyrightObject() const { return *_copyrightObject; }
    const std::shared_ptr<RenderTexture>& Picture() const { return _camera->Target(); }

    FIELDS(_camera, _comment, _userName, _sceneImage, _cardImage, _ratioFitter, _copyrightObject)

  private:
    Ptr<Camera> _camera;
    Ptr<Label> _comment, _userName;
    Ptr<RawImage> _sceneImage, _cardImage;
    Ptr<AspectRatioFitter> _ratioFitter;
    Ptr<GameObject> _copyrightObject;
};

/// A personal flower stand: its comment on an image of the hall, with a button to share it.
class BirthdayHallPrivateFlowerSharePopup : public FullScreenPopupContentBase {
  public:
    using FullScreenPopupContentBase::ShowAsync;
    /// `onSuccess` receives each comment that the server has stored.
    Task<> ShowAsync(MapBirthdayFlowerMaster::Row flowerMaster, std::string comment,
                     std::shared_ptr<Texture> screenTexture, CommentHandler onSuccess);

    void OnDestroy() override;

    FIELDS(_preview, _shareButton, _commentButton, _closePopupButton)

  private:
    Task<> ShareAsync(CharacterMaster::Row character);

    Ptr<RawImage> _preview;
    Ptr<Button> _shareButton, _commentButton, _closePopupButton;
    Ptr<BirthdayHallPrivateFlowerShareView> _shareView;
    std::string _comment;
};

class BirthdayHallTowerClearListCellView : public Component {
  public:
    void SetData(const BirthdayTowerUserInfo& data) { _userName->SetText(data.Profile->Nickname); }

    FIELDS(_userName)

  private:
    Ptr<Label> _userName;
};

/// Lists the players who have cleared a character's birthday tower.
class BirthdayHallTowerClearPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(CharacterMaster::Row character, int towerId, std::vector<BirthdayTowerUserInfo> towerInfos);

    MORE_FIELDS(ZavPopupContentBase, _defaultPanel, _noUserPanel, copied(_cell), _characterBoards)

  private:
    Ptr<GameObject> _defaultPanel, _noUserPanel;
    Ptr<BirthdayHallTowerClearListCellView> _cell;
    std::vector<Ptr<RawImage>> _characterBoards;
};

} // namespace Zav
