#include "client/scenes/club/guestbook/GuestBookReportPopups.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/ui/controls/ZavInputField.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/masters/CommonValueMaster.h"

COMPONENT(Zav::GuestBookReportPopup)
COMPONENT(Zav::GuestBookOtherReportPopup)

namespace Zav {

using Category = DJBoothCommentReportCategory;
using Zarodor::Helpers::EnumHelper;

Task<std::pair<Category, bool>> GuestBookReportPopup::AskAsync() {
    SetTitle(DefinedGameTextType::CommentReport);
    const auto cancel = co_await AddCancelButtonAsync();
    const auto send = co_await AddCloseButtonAsync(DefinedGameTextType::Send, true);
    MarkAsCommitting(*send);
    send->Button().SetInteractable(false);

    const auto chosen = std::make_shared<Category>(); // shared, because it is needed after the popup is destroyed
    for (const Category category : EnumHelper::GetValues<Category>()) {
        Toggle& toggle = Copy(*_toggle, _togglesParent.Get());
        toggle.gameObject().SetActive(true);
        toggle.SetGroup(_toggleGroup);
        toggle.GetComponentInChildren<Label>(true)->SetText(EnumHelper::GetName(category));
        AddSE(toggle.OnChanged()).Subscribe([=, this](bool isOn) {
            if (!isOn)
                return;
            *chosen = category;
            _toggleGroup->SetAllowsNone(false);
            send->Button().SetInteractable(true);
        });
    }
    _toggle->gameObject().Destroy();
    const auto answer = co_await ZavPopupContentBase::AskAsync({cancel->Button(), send->Button()});
    co_return std::pair(*chosen, answer == 1);
}

Task<std::pair<std::string, bool>> GuestBookOtherReportPopup::AskAsync() {
    SetTitle(DefinedGameTextType::CommentReport);
    _inputField->SetCommonMaxLengthType(CommonValueType::DJBoothCommentMaxLength);
    _description->SetText(
        Format(DefinedGameTextType::ReasonOfReport, GetValue(CommonValueType::DJBoothCommentMaxLength)));
    const auto cancel = co_await AddCancelButtonAsync();
    const auto send = co_await AddCloseButtonAsync(DefinedGameTextType::Send, true);
    MarkAsCommitting(*send);
    const auto reason = std::make_shared<std::string>(); // shared, because it is needed after the popup is destroyed
    EveryChange(*this, [this] { return _inputField->Text(); }).Subscribe([=](const std::string& text) {
        *reason = text;
        send->Button().SetInteractable(!text.empty());
    });
    const auto answer = co_await ZavPopupContentBase::AskAsync({cancel->Button(), send->Button()});
    co_return std::pair(*reason, answer == 1);
}

} // namespace Zav
