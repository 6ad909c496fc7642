/*
 * Builds a popup from contents and buttons that the server supplies. The overloads form a chain:
 * the one with an ID requests the data, the next sets the title, and the last renders the contents
 * and adds the buttons. Links in the text and on buttons both end in `Follow`, which announces a
 * change of scene before it executes the command. The registration at the end lets links open such
 * a popup by ID.
 */
#include "client/ui/popups/GenericPopup.h"

#include "client/api/ApiClient.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/ZavModuleBase.h"
#include "client/ui/information/InformationContentsView.h"
#include "engine/core/Text.h"
#include "shared/services/IHomeService.h"

COMPONENT(Zav::GenericPopup)

namespace Zav {
namespace {

// True only when the link names the event screen and that screen is the current one. A current
// scene of another kind makes the cast give null, and the button stays.
bool LeadsToCurrentEventScreen(const PopupButtonData& button) {
    const auto* screen = dynamic_cast<ZavModuleBase*>(SceneManager::CurrentScene().Get());
    return Contains(button.CustomHref, "scene:EventTop") && screen && screen->SceneName() == "EventTop";
}

Task<> ShowByIdAsync(int64_t id, GenericPopupDataCategory category) {
    co_await ShowPopupAsync<GenericPopup>(id, category);
}

} // namespace

Task<> GenericPopup::ShowAsync(int64_t id, GenericPopupDataCategory category) {
    GenericPopupData data = co_await ApiClient::Create<IHomeService>().GetGenericPopupDataAsync2(id, category);
    co_await ShowAsync(std::move(data));
}

Task<> GenericPopup::ShowAsync(GenericPopupData data) {
    SetTitle(data.Title);
    return ShowAsync(std::move(data.Contents), std::move(data.Buttons));
}

Task<> GenericPopup::ShowAsync(std::vector<InformationContent> contents, std::vector<PopupButtonData> buttons) {
    // Not awaited, so the popup can open before its contents are rendered.
    _content->RenderAsync(std::move(contents)).Forget();
    _content->OnClickLinkAsCustomHref().Subscribe([this](const CustomHrefCommand& command) {
        // A link in the text is no close button, so the popup has to be hidden here before another
        // screen opens.
        if (command.HrefType() == CustomHrefType::Scene)
            HideAsync().Forget();
        Follow(command);
    });
    std::erase_if(buttons, LeadsToCurrentEventScreen);
    // Must follow the removal: if the only button led to the event screen that is already open,
    // the popup still gets a way to close.
    if (buttons.empty())
        buttons.push_back({"Close"});
    for (const PopupButtonData& button : buttons) {
        const auto element = co_await AddCloseButtonAsync(button.Text, button.IsPrimary);
        // The command is captured by value because clicks come after this coroutine and its
        // `buttons` have ended.
        element->Button().OnClick().Subscribe(
            [this, command = CustomHrefCommand::Create(button.CustomHref)] { Follow(command); });
    }
    co_await ShowAsync();
}

void GenericPopup::Follow(const CustomHrefCommand& command) {
    if (command.HrefType() == CustomHrefType::Scene)
        _loadSceneSubject.Publish();
    command.Execute();
}

} // namespace Zav

// Link format: "popup:GenericPopup,ID" or "popup:GenericPopup,ID,CATEGORY"
HREF_TARGET(Popup, "GenericPopup", [](const Zav::HrefValue& value) {
    // A link without an ID opens ID 1, and one without a category uses category 0:
    // "popup:GenericPopup,12" asks for ID 12 in category 0.
    return Zav::ShowByIdAsync(value.Number(1).value_or(0),
                              Shared::GenericPopupDataCategory(value.Number(2).value_or(0)));
})
