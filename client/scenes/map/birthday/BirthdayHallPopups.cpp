/*
 * Shows the popups of a birthday hall: the comments at the public flower stand, the sharing of a
 * personal stand as a picture, and the players who cleared the tower. Both flower popups edit
 * through one path: EditFlowerCommentAsync opens the editor, DecideCommentAsync sends the text,
 * and a handler updates the popup behind it once the server has accepted. The two player lists
 * drop entries without a profile before anything else, since the sorting needs the profile to
 * recognise the player's own entry.
 */
#include "client/scenes/map/birthday/BirthdayHallPopups.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/sharing/SocialConnectorHelper.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/scenes/challenges/tower/TowerSelectPresenter.h"
#include "client/scenes/map/birthday/BirthdayHallHelper.h"
#include "client/ui/controls/ZavInputField.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/Screen.h"
#include "engine/storage/Folders.h"
#include "shared/masters/TowerMaster.h"

COMPONENT(Zav::CommentInputPopup)
COMPONENT(Zav::BirthdayHallPublicFlowerListCellView)
COMPONENT(Zav::BirthdayHallPublicFlowerListView)
COMPONENT(Zav::BirthdayHallPublicFlowerPopup)
COMPONENT(Zav::BirthdayHallPrivateFlowerShareView)
COMPONENT(Zav::BirthdayHallPrivateFlowerSharePopup)
COMPONENT(Zav::BirthdayHallTowerClearListCellView)
COMPONENT(Zav::BirthdayHallTowerClearPopup)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

constexpr auto CommentLength = CommonValueType::BirthdayFlowerCommentMaxLength;

bool IsOwn(const UserProfile& profile) { return profile.Id == Player::Data()->Profile->Id; }

/// If the server refuses the comment, the editor stays open with its text.
Task<> DecideCommentAsync(Ptr<CommentInputPopup> editor, int flowerId, std::string current, std::string edited,
                          CommentHandler onStored) {
    // An unchanged text needs no request and simply closes the editor.
    if (edited != current) {
        if (!co_await BirthdayHallHelper::EditCommentAsync(flowerId, edited, GetValue(CommentLength)))
            co_return editor->ActivateInputField();
        // Called before the editor hides, so the view behind it already has the new text when it
        // becomes visible.
        onStored(edited);
    }
    co_await editor->HideAsync();
}

Task<> EditFlowerCommentAsync(int flowerId, std::string current, CommentHandler onStored) {
    const auto editor = co_await PopupCreator::CreateAsync<CommentInputPopup>();
    // The lambda runs at each confirmation and compares with the text from the opening. After a
    // refusal, typing the old text again therefore counts as no change and closes the editor.
    co_await editor->ShowAsync(
        current, Text::BirthdayCommentLengthLimit, CommentLength,
        [=](const std::string& edited) { DecideCommentAsync(editor, flowerId, current, edited, onStored).Forget(); });
}

Task<> BindPictureAsync(const std::string& path, RawImage& image) {
    // The image's own token ties the load to its lifetime, so a popup closed early does not leave
    // a load running for it.
    return BindAsync(TextureCache::Instance().GetOrLoadAsync(path), image, image.DestroyToken());
}

} // namespace

Task<> CommentInputPopup::ShowAsync(std::string currentComment, DefinedGameTextType commonLengthText,
                                    CommonValueType maxLength, CommentHandler onDecide) {
    _inputField->SetCommonMaxLengthType(maxLength);
    _inputField->SetText(currentComment);
    SetTitle(Text::EditComment);
    // The field's limit and this warning come from the same value type, so they cannot differ.
    _inputWarning->SetText(Format(commonLengthText, GetValue(maxLength)));
    co_await AddCancelButtonAsync();
    const auto confirm = co_await AddBottomButtonAsync(true);
    confirm->SetText(GameText(Text::Confirm));
    // Confirming does not close the popup. That is left to the handler, which may need to keep it
    // open.
    AddSE(confirm->Button().OnClick()).Subscribe([this, onDecide] { onDecide(_inputField->Text()); });
    co_await ShowAsync();
    // Makes the task last until the editor is closed, not just until it is visible.
    co_await WaitHideAsync();
}

void CommentInputPopup::ActivateInputField() { _inputField->ActivateInputField(); }

// ---- the public stand

void BirthdayHallPublicFlowerListCellView::UpdateData(const PublicBirthdayFlowerProfile& data) {
    _userName->SetText(data.Profile->Nickname);
    _comment->SetText(data.Comment);
}

Task<> BirthdayHallPublicFlowerPopup::ShowAsync(int flowerId, std::vector<PublicBirthdayFlowerProfile> profiles) {
    std::erase_if(profiles, [](auto& entry) { return !entry.Profile; });
    // Sorts pairs of "own" and "friend" in descending order: the player, then friends, then the
    // others, each group in its given order. Another player, friend B, the player and friend D
    // become the player, B, D and the other player.
    std::ranges::stable_sort(profiles, std::greater(),
                             [](auto& entry) { return std::pair(IsOwn(*entry.Profile), entry.IsFriend); });
    // After the sort, an own entry can only be in front, so one look is enough. It has to happen
    // before the list is moved away.
    const bool hasOwn = !profiles.empty() && IsOwn(*profiles.front().Profile);
    _profiles = std::move(profiles);

    SetTitle(Text::PublicBirthdayFlower);
    co_await AddCloseButtonAsync();
    const auto edit = co_await AddBottomButtonAsync(true);
    edit->SetText(GameText(Text::EditComment));
    edit->Button().SetInteractable(hasOwn);
    AddSE(edit->Button().OnClick()).Subscribe([this, flowerId] { EditOwnComment(flowerId); });
    _list->Initialize();
    _list->SetList(_profiles);
    co_await ShowAsync();
}

void BirthdayHallPublicFlowerPopup::EditOwnComment(int flowerId) {
    // Index 0 is the player's own entry. This holds because the edit button can be pushed only if
    // such an entry was found.
    EditFlowerCommentAsync(flowerId, _profiles[0].Comment, [self = Ptr(this)](const std::string& comment) {
        self->_profiles[0].Comment = comment;
        self->_list->UpdateViews();
    }).Forget();
}

// ---- personal stands

Task<Ptr<BirthdayHallPrivateFlowerShareView>>
BirthdayHallPrivateFlowerShareView::RenderAsync(std::string comment, std::string userName,
                                                CharacterMaster::Row character, std::shared_ptr<Texture> screenTexture,
                                                std::string imageFile) {
    constexpr int Width = 1280, Height = 720;
    const auto source = co_await Template::LoadAsync<BirthdayHallPrivateFlowerShareView>(
        "scenes/map/parts/BirthdayHallPrivateFlowerShareView");
    const Ptr<BirthdayHallPrivateFlowerShareView> view = source->Instantiate<BirthdayHallPrivateFlowerShareView>();
    // The view has its own camera that draws into this texture, so the picture has a fixed size
    // whatever the device's screen is.
    view->_camera->SetTarget(std::make_shared<RenderTexture>(Width, Height, "flower share"));
    view->RenderComment(std::move(comment));
    view->_userName->SetText(std::move(userName));
    // Must come before the next line, which moves the texture away.
    view->_ratioFitter->SetAspectRatio(screenTexture->Size().x / screenTexture->Size().y);
    view->_sceneImage->SetTexture(std::move(screenTexture));
    view->_copyrightObject->GetComponent<Label>()->SetText(GameText(Text::Copyright));
    // Without a file name in the table, the character's id supplies it: 7 gives
    // private_flower_share_007.
    if (imageFile.empty())
        imageFile = Format("private_flower_share_{0:000}", character->CharacterId());
    // Awaited, because the picture would otherwise be taken without the card.
    co_await BindPictureAsync(MapBirthdayHallMaster::GetPrivateBirthdayFlowerShareImagePath(imageFile),
                              *view->_cardImage);
    // Gives the camera a frame to draw the completed view before the caller uses its picture.
    co_await NextFrame();
    co_return view;
}

Task<> BirthdayHallPrivateFlowerSharePopup::ShowAsync(MapBirthdayFlowerMaster::Row flowerMaster, std::string comment,
                                                      std::shared_ptr<Texture> screenTexture,
                                                      CommentHandler onSuccess) {
    _comment = std::move(comment);
    SetTitle(Text::CommentShare);
    const auto character = flowerMaster->Character();
    _shareView = co_await BirthdayHallPrivateFlowerShareView::RenderAsync(
        _comment, Player::Data()->Profile->Nickname, character, screenTexture, flowerMaster->BirthdayCardImageFileName);
    // ShareAsync saves this same picture, so a comment changed by RenderComment appears in the
    // preview as well as in the shared image.
    _preview->SetTexture(_shareView->Picture());

    const CommentHandler adopt = [self = Ptr(this), onSuccess](const std::string& stored) {
        // The handler is optional; an empty std::function would throw when called.
        if (onSuccess)
            onSuccess(stored);
        self->_comment = stored;
        self->_shareView->RenderComment(stored);
    };
    // The comment is read at the push, not when the handler is connected, so a second edit starts
    // from the text stored by the first.
    AddSE(_commentButton->OnClick()).Subscribe([this, adopt, id = flowerMaster->Id] {
        EditFlowerCommentAsync(id, _comment, adopt).Forget();
    });
    AddSE(_shareButton->OnClick()).Subscribe([this, character] { ShareAsync(character).Forget(); });
    AddSE(_closePopupButton->OnClick(), OutgameSE::Cancel).Subscribe([this] { HideAsync().Forget(); });
    SetTitleActive(false);
    co_await ShowAsync(false);
    // This popup uses a close button of its own instead of AddCloseButtonAsync, so the back key is
    // connected to it here.
    AndroidBackKey::RegisterClickCallback(_closePopupButton);
}

Task<> BirthdayHallPrivateFlowerSharePopup::ShareAsync(CharacterMaster::Row character) {
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    // The name is fixed, so each share uses the same file instead of adding another one.
    const auto file = Folders::PersistentData() / "birthdayhallprivateflowershare.png";
    {
        const Ptr<GameObject> copyright = _shareView->CopyrightObject();
        copyright->SetActive(true);
        const Disposing hide = Disposable([copyright] {
            if (copyright)
                copyright->SetActive(false);
        });
        // The notice has to be laid out first and then drawn by the camera; saving earlier could
        // give a picture without it.
        co_await AfterLayout(DestroyToken());
        co_await NextFrame(DestroyToken());
        co_await SaveFile(*_shareView->Picture(), file);
    }
    SocialConnectorHelper::ShareWithScreenshotAsync(Text::BirthdayhallPrivateFlowerShareComment, {}, file,
                                                    {character->FirstName, Player::Data()->Profile->Nickname,
                                                     character->FullName, std::to_string(DateTimeHelper::Now().Year())})
        .Forget();
    HideAsync().Forget();
}

void BirthdayHallPrivateFlowerSharePopup::OnDestroy() {
    // RenderAsync creates the view apart from the popup, so it has to be destroyed separately. It
    // is still null if the popup closes before the view is ready.
    if (_shareView)
        _shareView->gameObject().Destroy();
}

// ---- the tower board

Task<> BirthdayHallTowerClearPopup::ShowAsync(CharacterMaster::Row character, int towerId,
                                              std::vector<BirthdayTowerUserInfo> towerInfos) {
    std::erase_if(towerInfos, [](auto& entry) { return !entry.Profile; });
    // Moves the player's own entry to the front and leaves the others in their given order.
    std::ranges::stable_partition(towerInfos, [](auto& entry) { return IsOwn(*entry.Profile); });
    // Decided after the removal above, so a list with nothing but missing profiles counts as empty
    // and gets the other panel and the birthday title.
    _defaultPanel->SetActive(!towerInfos.empty());
    _noUserPanel->SetActive(towerInfos.empty());
    SetTitle(towerInfos.empty() ? GameText(Format(Text::HappyBirthday, character->FullName))
                                : GameText(Text::TowerClearUser));

    co_await AddCloseButtonAsync();
    // An unknown tower, or one outside its term, adds no button to enter it; the list can still be
    // read.
    if (const auto tower = TowerMaster::GetOrDefault(towerId); tower && IsValidTerm(*tower)) {
        const auto enter = co_await AddCloseButtonAsync(Text::Tower, true);
        enter->Button().OnClick().Subscribe([tower] { TowerSelectPresenter::LoadTowerAsync(tower).Forget(); });
    }
    for (const auto& entry : towerInfos) {
        auto& cell = Copy(*_cell, _cell->transform().Parent());
        cell.SetData(entry);
        cell.gameObject().SetActive(true);
    }
    // Not awaited, so the popup opens without waiting for the board images.
    for (const auto& board : _characterBoards)
        BindPictureAsync(MapBirthdayHallMaster::GetTowerBoardImagePath(character->CharacterId()), *board).Forget();
    co_await ShowAsync();
}

} // namespace Zav
