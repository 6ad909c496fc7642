#include "client/ui/popups/LongTextPopup.h"

#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/links/TextLinkNotifier.h"
#include "client/app/pictures/ZavAssetLoader.h"
#include "client/app/sound/SoundExtensions.h"

COMPONENT(Zav::LongTextPopup)

namespace Zav {

void LongTextPopup::SetFileTrigger(const Event<>& trigger, GameText title, std::string contentPath) {
    SetShowPopup<LongTextPopup>(AddSE(trigger),
                                [=](LongTextPopup& popup) { return popup.ShowFileAsync(title, contentPath); });
}

void LongTextPopup::Fill(GameText title, std::string content) {
    constexpr float FontSize = 36;
    SetTitle(std::move(title));
    _text->SetText(std::move(content));
    _text->SetSize(FontSize);
}

Task<> LongTextPopup::ShowAsync(GameText title, std::string content) {
    Fill(std::move(title), std::move(content));
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
}

Task<> LongTextPopup::ShowFileAsync(GameText title, std::string contentPath) {
    SetTitle(std::move(title));
    const std::string path = "ondemand/documents/" + contentPath + ".txt";
    auto loading = ZavAssetLoader::LoadAsync<std::string>(path);
    _linkNotifier->OnClickLinkAsCustomHref().Subscribe([](const CustomHrefCommand& command) { command.Execute(); });
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
    try {
        auto document = co_await loading;
        if (!document)
            throw Error("there is no document " + path);
        if (_text)
            _text->SetText(std::move(*document));
    } catch (...) {
        if (_text)
            _text->SetText("This document could not be loaded.");
        throw;
    }
}

Task<bool> LongTextPopup::ShowOkCancelAsync(GameText title, std::string content, GameText okText, GameText closeText) {
    Fill(std::move(title), std::move(content));
    co_await AddCloseButtonAsync(closeText);
    const auto ok = co_await AddCloseButtonAsync(okText, true);
    co_return (co_await AskAsync({ok->Button()})).has_value();
}

} // namespace Zav
