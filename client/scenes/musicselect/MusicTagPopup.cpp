/*
 * Runs the popups that edit a song's public tags, explain that they are public, and collect
 * reasons for reporting them. Each method sets up its controls and subscriptions before it shows
 * the popup, then waits for it to close. Both report popups get their buttons from
 * PrepareReportAsync and enable the send button once there is something to send. They keep the
 * answer in a field that the handlers fill and the waiting method returns.
 */
#include "client/scenes/musicselect/MusicTagPopup.h"

#include "client/api/ApiClient.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/music/MusicSelectSaveData.h"
#include "framework/helpers/EnumHelper.h"
#include "framework/popup/PopupElements.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/services/IMusicTagService.h"

COMPONENT(Zav::TagEditPopup)
COMPONENT(Zav::TagConfirmationPopup)
COMPONENT(Zav::MusicTagReportPopup)
COMPONENT(Zav::MusicTagReportOtherPopup)

namespace Zav {
namespace {

/// Adds the buttons, and returns the send button, which is disabled. "Cancel" comes first, so that the back key presses
/// it.
Task<Ptr<Button>> PrepareReportAsync(Ptr<ZavPopupContentBase> popup) {
    popup->SetTitle(DefinedGameTextType::MusicTagReport);
    co_await popup->AddCancelButtonAsync();
    Ptr<Button> send = (co_await popup->AddCloseButtonAsync(DefinedGameTextType::Send, true))->Button();
    send->SetInteractable(false);
    co_return send;
}

// The change event belongs to the InputField component on the same object, not to ZavInputField.
const Event<std::string>& OnTextChanged(const ZavInputField& field) {
    return field.GetComponent<InputField>()->OnChanged();
}

} // namespace

Task<std::optional<std::vector<std::string>>> TagEditPopup::ShowAsync(int musicId, std::string tag) {
    SetTitle("Edit Public Tag");
    _inputField->SetText(tag);
    co_await AddCancelButtonAsync();
    auto element = co_await AddBottomButtonAsync(true);
    element->SetText(ToText(DefinedGameTextType::Decide));
    const Ptr<Button> decide = element->Button();
    // Disabled at first because the field starts with the old tag. It becomes available for text
    // that is neither empty nor equal to that tag: with "fun", typing "funny" enables it and going
    // back to "fun" disables it.
    decide->SetInteractable(false);
    OnTextChanged(*_inputField).Subscribe([decide, tag](const std::string& text) {
        decide->SetInteractable(!text.empty() && text != tag);
    });
    AddSE(decide->OnClick()).Subscribe([this, musicId, tag] { SendAsync(musicId, tag).Forget(); });
    co_await ShowAsync();
    co_await WaitHideAsync();
    // Still empty unless SendAsync stored a result, which is how the caller recognizes a cancelled
    // edit.
    co_return _tags;
}

Task<> TagEditPopup::SendAsync(int musicId, std::string oldTag) {
    // Once an edit has succeeded, further presses are ignored while the popup hides.
    if (_tags)
        co_return;
    // If the request throws, `_tags` stays empty and the popup is not hidden, so the player can
    // change the text and send again.
    _tags = co_await ApiClient::Create<IMusicTagService>().EditTagAsync(musicId, oldTag, _inputField->Text());
    co_await HideAsync();
}

Task<> TagConfirmationPopup::ShowAsync() {
    if (MusicTabSaveData::Load().IsSkipTagTips())
        co_return;
    // Each change is saved at once, so the choice does not depend on how the popup is closed.
    _toggle->OnChanged().Subscribe([](bool isOn) { MusicTabSaveData::Load().SaveSkipTagTips(isOn); });
    SetTitle(DefinedGameTextType::Confirm);
    _viewText->SetText(ToText(DefinedGameTextType::TagConfirmation));
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
}

Task<std::pair<MusicTagReportCategory, bool>> MusicTagReportPopup::AskAsync() {
    const Ptr<Button> send = co_await PrepareReportAsync(this);
    // Makes one toggle per category from the template, and activates the copy explicitly so that
    // it shows even if the template is inactive.
    for (const auto category : ValuesOf<MusicTagReportCategory>()) {
        auto& toggle = Copy(*_toggle, _togglesParent.Get());
        toggle.gameObject().SetActive(true);
        toggle.SetGroup(_toggleGroup);
        toggle.GetComponentInChildren<Label>(true)->SetText(Zarodor::Helpers::EnumHelper::GetName(category));
        // Passes on only the change to "on". When the choice moves, the toggle that goes off must
        // not overwrite the category.
        AddSE(toggle.OnChanged().Where(std::identity())).Subscribe([this, send, category] {
            _category = category;
            // From the first choice on, the group may not become empty again, so an enabled send
            // button always has a category behind it.
            _toggleGroup->SetAllowsNone(false);
            send->SetInteractable(true);
        });
    }
    std::vector buttons{send};
    // The result has a value when the send button was pressed. The category is returned either
    // way, so the caller must check the flag before using it.
    const bool isSent = (co_await ZavPopupContentBase::AskAsync(std::move(buttons))).has_value();
    co_return std::pair(_category, isSent);
}

Task<std::pair<std::string, bool>> MusicTagReportOtherPopup::AskAsync() {
    _inputField->SetCommonMaxLengthType(CommonValueType::CommentMaxLength);
    _description->SetText(Format(DefinedGameTextType::ReasonOfReport, GetValue(CommonValueType::CommentMaxLength)));
    const Ptr<Button> send = co_await PrepareReportAsync(this);
    OnTextChanged(*_inputField).Subscribe([this, send](const std::string& text) {
        // Keeps the text up to date while the player types, so it can be returned after the popup
        // has closed.
        _text = text;
        send->SetInteractable(!text.empty());
    });
    std::vector buttons{send};
    const bool isSent = (co_await ZavPopupContentBase::AskAsync(std::move(buttons))).has_value();
    co_return std::pair(_text, isSent);
}

} // namespace Zav
