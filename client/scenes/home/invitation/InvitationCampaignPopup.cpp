/*
 * Runs the invitation popup, where a player gets and shares an own code or enters that of another
 * player. Links come in through OpenAsync, which turns away a missing or expired campaign; the
 * popup then lets its presenter fill one tab, adds the buttons and opens. The entry status from
 * the server decides what the second tab shows and whether a code from a link is submitted. Many
 * tasks are started with Forget and can outlast their caller, so code after a wait relies on
 * tokens or on its own copies.
 */
#include "client/scenes/home/invitation/InvitationCampaignPopup.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/popups/SimplePopup.h"
#include "client/app/sharing/SocialConnectorHelper.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/scenes/home/invitation/InviteeListPopup.h"
#include "client/scenes/missions/MissionTopPresenter.h"
#include "client/ui/controls/Tab.h"
#include "client/ui/controls/ZavInputField.h"
#include "client/ui/friends/ProfileRelationShipView.h"
#include "client/ui/popups/TipsPopUp.h"
#include "engine/core/Text.h"
#include "engine/device/Clipboard.h"
#include "engine/storage/Folders.h"
#include "framework/input/InputBlockController.h"
#include "shared/services/IMissionService.h"
#include "shared/services/IUserService.h"

namespace Zav {
namespace {

using Text = DefinedGameTextType;
using Campaign = UserInviteCampaignMaster::Row;
using InvitationType = InvitationCampaignPopup::InvitationType;

constexpr const char* TipsPathBase = "ondemand/tips/Invitation_{0:00}.jpg";
// ShowTipsAsync looks for this exact path among the pages, so a change to the folder or the
// pattern above has to be repeated here.
constexpr const char* InviteeTipsPath = "ondemand/tips/Invitation_01.jpg";
constexpr const char* ShareImagePath = "ondemand/information/info_Invitation_{0:00}.jpg";
constexpr const char* InviterImagePath = "ondemand/information/info_Inviter_{0:00}.jpg";
constexpr const char* InviteeImagePath = "ondemand/information/info_Invitee_{0:00}.jpg";
constexpr const char* ShareImageSaveFileName = "share_invitation.jpg";

int64_t OwnId() { return Player::Data()->Profile->Id; }

Task<std::string> GetOwnCodeAsync() { return ApiClient::Create<IUserService>().GetUserInviteCodeAsync(OwnId()); }

Task<InviteCodeInputStatus> GetStatusAsync() {
    return ApiClient::Create<IUserService>().GetInviteCodeStatusAsync(OwnId());
}

/// Completes when the popup is open.
Task<> ShowEntryResultAsync(Text message, bool isSuccess) {
    const auto popup = co_await PopupCreator::CreateAsync<SimplePopup>();
    popup->SetTitle(Text::InvitationCodeEnter);
    co_await popup->AddTextAsync(message);
    co_await popup->AddCloseButtonAsync(isSuccess ? "OK" : "Close", isSuccess);
    co_await popup->ShowAsync();
}

/// Opens a running campaign, with the code from a link if there is one.
Task<> OpenAsync(Campaign master, std::optional<std::string> code) {
    // A failed lookup arrives here as null and gets the same notice as an expired campaign. The
    // null test must come first, since the term check dereferences the row.
    if (!master || !IsValidTerm(*master)) {
        co_await InvitationCampaignHelper::OutOfCampaignTermPopupAsync();
        co_return;
    }
    co_await (code ? ShowPopupAsync<InvitationCampaignPopup>(master, *code)
                   : ShowPopupAsync<InvitationCampaignPopup>(master));
}

} // namespace

/// Fills the two tabs. The latest request determines which one is shown.
class InvitationCampaignPresenter : public Component {
  public:
    Task<> ShowAsync(InvitationType type, Campaign master) {
        // Kept for the invitee list, which is opened later by a button that has no campaign of its
        // own.
        _master = master;
        // Taken before the wait, so that a call overtaken by a newer one stops at the check below
        // and does not switch the views back. If the player goes to the second tab and returns at
        // once, a late answer for the second tab changes its contents but not which tab is
        // visible.
        const CancellationToken token = _canceller.Token();
        const bool isInviter = type == InvitationType::Inviter;
        auto filled = isInviter ? ShowInviterAsync(master) : ShowInviteeAsync(master);
        co_await filled;
        token.ThrowIfCanceled();
        _inviterView->SetActive(isInviter);
        _inviteeView->SetActive(!isInviter);
    }

    Task<> ShowInviterAsync(Campaign master) {
        // Tied to the life of the component and not to the latest request. If the popup is
        // destroyed while the server answers, the check after the wait throws before any label or
        // image is touched.
        const CancellationToken token = DestroyToken();
        const std::string code = co_await GetOwnCodeAsync();
        token.ThrowIfCanceled();
        _invitationCodeText->SetText(code);
        // The picture loads on its own, so the tab, and with it the opening of the popup, does not
        // wait for it.
        BindAsync(TextureCache::Instance().GetOrLoadAsync(Format(InviterImagePath, master->Id)), *_appealImage)
            .Forget();
    }

    Task<> ShowInviteeAsync(Campaign master) {
        const CancellationToken token = DestroyToken();
        const InviteCodeInputStatus status = co_await GetStatusAsync();
        std::optional<InviteCampaignUserProfile> inviter;
        // Only a player who has already entered a code has an inviter to ask for, so the second
        // request is skipped in the other states.
        if (status == InviteCodeInputStatus::InputFinished)
            inviter = co_await ApiClient::Create<IMissionService>().GetInviterUserAsync(OwnId());
        token.ThrowIfCanceled();
        // The field gives way to the inviter's profile only when there is one. With InputAvailable
        // the field can be edited; with InputUnavailable it stays visible, locked and covered;
        // with InputFinished but no inviter returned it stays visible and locked, without the
        // cover.
        _inputFieldView->SetActive(!inviter);
        _invitationCodeInputField->SetInteractable(status == InviteCodeInputStatus::InputAvailable);
        _inputFieldCoverObject->SetActive(status == InviteCodeInputStatus::InputUnavailable);
        _inviterProfileView->gameObject().SetActive(inviter.has_value());
        if (inviter)
            _inviterProfileView->SetData(*inviter->Profile, inviter->Status);
        BindAsync(TextureCache::Instance().GetOrLoadAsync(Format(InviteeImagePath, master->Id)), *_rewardAppealImage)
            .Forget();
    }

    /// Requests the code from the server, because the tab that shows it may not have been opened.
    static Task<> ShareInvitationCodeAsync(Campaign master) {
        const std::string code = co_await GetOwnCodeAsync();
        co_await InvitationCampaignHelper::ShareInvitationCodeAsync(master, code);
    }

    void SetInvitationCode(const std::string& invitationCode) { _invitationCodeInputField->SetText(invitationCode); }
    const Stream<std::string>& OnEndEdit() const { return _invitationCodeInputField->OnEndEdit(); }
    /// Fires when the player opens another screen.
    const Stream<>& OnClose() const { return _onClose; }

    void Awake() override {
        AddSE(_copyButton->OnClick()).Subscribe([this] {
            Clipboard::SetText(_invitationCodeText->Text());
            Popup().ShowOkPopupAsync(Text::Copied).Forget();
        });
        AddSE(_inviteeListButton->OnClick()).Subscribe([this] { ShowInviteesAsync().Forget(); });
        // Leaving through the inviter's profile or through the invitee list ends in the same
        // stream, on which the popup closes itself.
        _inviterProfileView->OnClose().Subscribe([this] { _onClose.Publish(); });
    }

    FIELDS(_inviterView, _inviteeView, _invitationCodeText, _copyButton, _inviteeListButton, _appealImage,
           _inputFieldView, _inputFieldCoverObject, _inviterProfileView, _invitationCodeInputField, _rewardAppealImage)

  private:
    Task<> ShowInviteesAsync() {
        return WithPopupAsync<InviteeListPopup>([this](InviteeListPopup& list) {
            // The subscription belongs to this component, because its handler uses `this`, while
            // the list is a popup of its own.
            list.OnClose().Subscribe([this] { _onClose.Publish(); }).AddTo(*this);
            return list.ShowAsync(_master);
        });
    }

    Ptr<GameObject> _inviterView, _inviteeView, _inputFieldView, _inputFieldCoverObject;
    Ptr<Label> _invitationCodeText;
    Ptr<Button> _copyButton, _inviteeListButton;
    Ptr<RawImage> _appealImage, _rewardAppealImage;
    Ptr<ProfileRelationShipView> _inviterProfileView;
    Ptr<ZavInputField> _invitationCodeInputField;
    Campaign _master;
    Subject<> _onClose;
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

Task<> InvitationCampaignHelper::ShowTipsAsync(bool isOnlyInviteeTips) {
    return TipsPopUp::ShowAsync(Text::Help, TipsPathBase, false, [isOnlyInviteeTips](TipsPopUp::Pages& pages) {
        // The pages are narrowed only if the invitee page is really among them; otherwise the full
        // list stays, so the popup is not left with a page that was not found.
        if (isOnlyInviteeTips && std::ranges::count(pages, InviteeTipsPath) > 0)
            pages = {InviteeTipsPath};
    });
}

Task<> InvitationCampaignHelper::ShareInvitationCodeAsync(Campaign master, std::string code) {
    // Held until the coroutine ends, also when loading, saving or sharing throws.
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing(); // a second tap would write the same file
    const auto picture = co_await TextureCache::Instance().GetOrLoadAsync(Format(ShareImagePath, master->Id));
    std::filesystem::path file; // if empty, a screenshot is shared
    if (picture) {
        file = Folders::PersistentData() / ShareImageSaveFileName;
        // Waits for the file to be complete, since sharing is given only its path. The name is the
        // same for every campaign, so a picture saved earlier is replaced.
        co_await SaveFile(*picture, file);
    }
    std::vector<std::string> arguments{code};
    co_await SocialConnectorHelper::ShareWithScreenshotAsync(
        Text::ShareInvitation, DeepLinkManager::CreateQueryString(DeepLinkTarget::Invite, "", code), file, arguments);
}

// Borrows the popup for entry results, so the notice carries the code entry title even when it was
// a link that failed.
Task<> InvitationCampaignHelper::OutOfCampaignTermPopupAsync() {
    return ShowEntryResultAsync(Text::OutOfCampaignTerm, false);
}

Task<> InvitationCampaignPopup::ShowAsync(Campaign master) {
    co_await InitializeAsync(master, InvitationType::Inviter);
}

Task<> InvitationCampaignPopup::ShowAsync(Campaign master, std::string invitationCode) {
    // Asked before the popup is built, because it decides the first tab. InputUnavailable opens
    // the player's own code; InputFinished opens the entry tab, which then shows the inviter, and
    // the code from the link is dropped; InputAvailable opens the same tab and submits the code.
    const InviteCodeInputStatus status = co_await GetStatusAsync();
    co_await InitializeAsync(master, status == InviteCodeInputStatus::InputUnavailable ? InvitationType::Inviter
                                                                                       : InvitationType::Invitee);
    if (status != InviteCodeInputStatus::InputAvailable)
        co_return;
    _presenter->SetInvitationCode(invitationCode);
    co_await ValidateCodeAsync(invitationCode, master);
}

/// Fills and opens the popup.
Task<> InvitationCampaignPopup::InitializeAsync(Campaign master, InvitationType type) {
    SetTitle(master->CampaignName);
    // Set before the tabs are created, since both the starting tab and the comparison in the
    // handler below depend on it.
    _selectedTabIndex = int(type);
    OnSelectChanged(
        _tab->Create(_selectedTabIndex, {ToText(Text::InvitationCodeGet), ToText(Text::InvitationCodeEnter)}))
        .Subscribe([this, master](int index) {
            // Ignores a report of the tab that is already selected. With 0 stored and 1 reported,
            // the exchange stores 1 and returns 0, so the tab is filled; a second report of 1 gets
            // 1 back and sends no request.
            if (std::exchange(_selectedTabIndex, index) != index)
                _presenter->ShowAsync(InvitationType(index), master).Forget();
        });
    co_await _presenter->ShowAsync(type, master);

    co_await AddCloseButtonAsync();
    const auto share = co_await AddBottomButtonAsync();
    share->SetText(ToText(Text::ShareInvitationCodeButtonDescription));
    // Captures the campaign but not the popup, so sharing can go on after the popup has closed.
    AddSE(share->Button().OnClick()).Subscribe([master] {
        InvitationCampaignPresenter::ShareInvitationCodeAsync(master).Forget();
    });
    const auto missions = co_await AddBottomButtonAsync(true);
    missions->SetText(ToText(Text::Mission));
    AddSE(missions->Button().OnClick()).Subscribe([this] { GoToMissionsAsync().Forget(); });

    AddSE(_tipsButton->OnClick()).Subscribe([] { InvitationCampaignHelper::ShowTipsAsync(false).Forget(); });
    _presenter->OnEndEdit().Subscribe([this, master](const std::string& text) {
        // Input that is blank after trimming is not submitted, so leaving the field untouched
        // causes no request and no error message.
        if (const std::string code = ToHalfWidth(Trim(text)); !code.empty())
            ValidateCodeAsync(code, master).Forget();
    });
    _presenter->OnClose().Subscribe([this] { HideAsync().Forget(); });
    // This is the inherited overload without arguments, which opens the popup. The two overloads
    // of this class would hide it without the using-declaration in the header.
    co_await ShowAsync();
}

// The code is taken by value because callers may forget the task: the string in the edit handler
// is gone as soon as that handler returns, while the coroutine still needs it.
Task<> InvitationCampaignPopup::ValidateCodeAsync(std::string code, Campaign master) {
    // The popup may be closed during the request, so the code after the wait uses this copy and
    // tests it, and touches no member. The result is announced either way.
    const Ptr<InvitationCampaignPresenter> presenter = _presenter;
    bool isAccepted = false;
    try {
        isAccepted = co_await ApiClient::Create<IUserService>().ActivateInviteCodeAsync(code);
    } catch (const RpcException& error) {
        // The campaign can end while the popup is open, and then the server refuses although the
        // check in OpenAsync passed. Other errors go on to the caller.
        if (!error.Is(ApiStatusCode::TermsNotValid))
            throw;
        // Started without waiting, because co_await is not allowed inside a catch block.
        InvitationCampaignHelper::OutOfCampaignTermPopupAsync().Forget();
        co_return;
    }
    // Fills the entry tab again, which now finds the new status and shows the inviter in place of
    // the field. After a refused code the tab is left alone, so the player can correct the text.
    if (isAccepted && presenter)
        presenter->ShowAsync(InvitationType::Invitee, master).Forget();
    co_await ShowEntryResultAsync(isAccepted ? Text::EntryCompleted : Text::InvalidInvitationCode, isAccepted);
}

Task<> InvitationCampaignPopup::GoToMissionsAsync() {
    // co_await binds tighter than ==, so the comparison is with the awaited status. A player who
    // has entered a code is led to the invitee missions, anyone else to those for inviters.
    const bool isInvitee = co_await GetStatusAsync() == InviteCodeInputStatus::InputFinished;
    HideAsync().Forget();
    MissionTopPresenter::Load(isInvitee ? MissionCategory::Invitee : MissionCategory::Inviter);
}

} // namespace Zav

COMPONENT(Zav::InvitationCampaignPresenter)
COMPONENT(Zav::InvitationCampaignPopup)

// Link format: "popup:InvitationCampaignPopup,CAMPAIGN"
HREF_TARGET(Popup, "InvitationCampaignPopup", [](const Zav::HrefValue& value) {
    // A link without a number looks up id 0. If no row is found, OpenAsync shows the notice that
    // the campaign is over.
    return Zav::OpenAsync(Shared::UserInviteCampaignMaster::GetOrDefault(value.Number(1).value_or(0)), std::nullopt);
})

DEEP_LINK_TARGET(Invite, [](const Zav::DeepLinkData& link) {
    // The link carries a code but no campaign, so the first one now running is used. If none is
    // running, the row is null and OpenAsync shows the notice.
    return Zav::OpenAsync(
        Shared::UserInviteCampaignMaster::FirstOrDefault([](auto& row) { return Zav::IsValidTerm(*row); }),
        link.InvitationCode);
})
