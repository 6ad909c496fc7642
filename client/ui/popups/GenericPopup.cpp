#include "client/ui/popups/GenericPopup.h"

#include "client/app/links/TextLinkNotifier.h"

COMPONENT(Zav::GenericPopup)

namespace Zav {

Task<> GenericPopup::ShowAsync(GenericPopupData data) {
    SetTitle(data.Title);
    for (auto& content : data.Contents)
        co_await AddContentAsync(content);
    for (auto& button : data.Buttons) {
        auto element = co_await AddCloseButtonAsync(button.Text, button.IsPrimary);
        element->Button().OnClick().Subscribe(
            [this, command = CustomHrefCommand::Create(button.CustomHref)] { Follow(command); });
    }
    if (data.Buttons.empty())
        co_await AddCloseButtonAsync();
    co_await SimplePopup::ShowAsync();
}

Task<> GenericPopup::AddContentAsync(InformationContent content) {
    if (content.Type == InformationContentType::Image)
        co_return co_await AddScrollImageAsync(content.Data);
    auto element = co_await AddComponentAsync<Zarodor::Popup::TextElement>();
    element->Text().SetText(content.Data);
    auto& links = element->Text().gameObject().AddComponent<TextLinkNotifier>();
    links.OnClickLinkAsCustomHref().Subscribe([this](const CustomHrefCommand& command) {
        if (command.HrefType() == CustomHrefType::Scene)
            HideAsync().Forget();
        Follow(command);
    });
}

void GenericPopup::Follow(const CustomHrefCommand& command) {
    if (command.HrefType() == CustomHrefType::Scene)
        _onLoadScene.Publish();
    command.Execute();
}

} // namespace Zav
