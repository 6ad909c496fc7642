/*
 * Shows text documents on tabs that share one scroll view. A click trigger opens the popup, which
 * makes one content object and one tab per document, opens, and then waits for the texts. Contents
 * and tabs are created in the same order, so a tab's index also finds its content.
 */
#include "client/ui/menu/VariousNotationsPopup.h"

#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/links/TextLinkNotifier.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/controls/Tab.h"
#include "client/ui/popups/LongTextPopup.h"
#include "engine/ui/scroll/ScrollView.h"

COMPONENT(Zav::LongTextContent)
COMPONENT(Zav::VariousNotationsPopup)

namespace Zav {

Task<> LongTextContent::SetDataAsync(std::string contentPath) {
    _linkNotifier->OnClickLinkAsCustomHref().Subscribe([](const CustomHrefCommand& command) { command.Execute(); });
    return ShowDocumentAsync(_text, std::move(contentPath));
}

void VariousNotationsPopup::SetFileTrigger(const Event<>& event, std::string title, ContentData contentData) {
    SetShowPopup<VariousNotationsPopup>(AddSE(event), [title, contentData](VariousNotationsPopup& popup) {
        return popup.ShowAsync(title, contentData);
    });
}

Task<> VariousNotationsPopup::ShowAsync(std::string title, ContentData contentData) {
    SetTitle(title);
    std::vector<std::string> captions;
    std::vector<Task<>> loads;
    for (const auto& [caption, document] : contentData) {
        captions.push_back(caption);
        // Copies are placed beside the prefab, under the same parent.
        _contents.emplace_back(Copy(*_contentPrefab, _contentPrefab->transform().Parent()));
        loads.push_back(_contents.back()->SetDataAsync(document));
    }
    OnSelectChanged(_tab->Create(captions)).Subscribe([this](int index) { SelectContent(index); });
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
    // Awaited after opening, so that a slow document doesn't hold up the popup.
    co_await WhenAll(std::move(loads));
}

void VariousNotationsPopup::SelectContent(int index) {
    // Needed before the clamp, whose upper bound would be -1 for an empty list, below its lower
    // bound.
    if (_contents.empty())
        return;
    // With three documents, index 5 selects the last and -1 the first.
    const auto& shown = _contents[size_t(std::clamp(index, 0, int(_contents.size()) - 1))];
    for (const auto& content : _contents)
        content->gameObject().SetActive(content == shown);
    _scrollRect->SetContent(shown->RectTransform());
    _scrollRect->StopMovement(); // the previous document may have been flung
    _scrollRect->SetNormalizedY(1);
}

} // namespace Zav
