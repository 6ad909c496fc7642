/*
 * Shows one long text that the caller passes in or that is loaded from a document. A given text is
 * set through `Fill` before the popup opens, while a document is written into the label by
 * `ShowDocumentAsync`, independently of the opening. The variant with two buttons also waits for
 * the player's answer.
 */
#include "client/ui/popups/LongTextPopup.h"

#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/links/TextLinkNotifier.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/ZavAssetLoader.h"

COMPONENT(Zav::LongTextPopup)

namespace Zav {

Task<> ShowDocumentAsync(Ptr<Label> label, std::string name) {
    const std::string path = "ondemand/documents/" + name + ".txt";
    try {
        auto document = co_await ZavAssetLoader::LoadAsync<std::string>(path);
        if (!document)
            throw Error("there is no document " + path);
        // The popup can be closed during the load, which destroys the label.
        if (label)
            label->SetText(std::move(*document));
    } catch (...) {
        if (label)
            label->SetText("This document could not be loaded.");
        // The message is only for the player; the caller still has to learn of the failure.
        throw;
    }
}

void LongTextPopup::SetFileTrigger(const Event<>& trigger, GameText title, std::string contentPath) {
    // Title and path are captured by value, since the handler runs at each later click, long after
    // the arguments are gone.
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
    auto loading = ShowDocumentAsync(_text, std::move(contentPath));
    _linkNotifier->OnClickLinkAsCustomHref().Subscribe([](const CustomHrefCommand& command) { command.Execute(); });
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
    // Awaited last, so a slow load does not delay the opening, and a failed one throws when the
    // popup is already there to show the message.
    co_await loading;
}

Task<bool> LongTextPopup::ShowOkCancelAsync(GameText title, std::string content, GameText okText, GameText closeText) {
    Fill(std::move(title), std::move(content));
    co_await AddCloseButtonAsync(closeText);
    const auto ok = co_await AddCloseButtonAsync(okText, true);
    // Only the primary button counts as an answer, so closing the popup in another way gives an
    // empty result and thus false.
    co_return (co_await AskAsync({ok->Button()})).has_value();
}

} // namespace Zav
