/*
 * Draws the tag cells and runs the search window beside a song list. Tags are fetched from the
 * server, shown as clones of `_tagBase`, and published when pressed. The highlight comes back from
 * the host through the stream given to `Initialize`, so a press alone changes no colour.
 */
#include "client/scenes/musicselect/MusicSearchWindow.h"

#include "client/api/ApiClient.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/controls/ZavInputField.h"
#include "engine/ui/layout/Layout.h"
#include "shared/DefinedGameTextType.h"
#include "shared/services/IMusicTagService.h"

COMPONENT(Zav::MusicSelectTagCell)
COMPONENT(Zav::MusicSearchWindow)
COMPONENT(Zav::MusicSortFilterWindow)

namespace Zav {

void MusicSelectTagCell::Render(const std::string& tag, bool isEditMode, const std::string& selectedTag) {
    _isEmptyTag = tag.empty();
    _button->SetInteractable(!_isEmptyTag || isEditMode);
    _editIcon->SetActive(isEditMode);
    // An empty slot is never highlighted. Without this check, each one would match while no tag is
    // selected.
    _text->SetColor(!_isEmptyTag && tag == selectedTag ? _selectedColor : _defaultColor);
    _text->SetText(_isEmptyTag ? ToText(DefinedGameTextType::Unregistered) : tag);
}

// The text of an empty slot is only the "unregistered" label, which must not be published as a
// tag.
Stream<std::string> MusicSelectTagCell::OnHoldTagButton() const {
    return _button->OnHold().Where([this](Unit) { return !_isEmptyTag; }).Select([this](Unit) { return Text(); });
}

void MusicSearchWindow::Initialize(const Stream<std::string>& selectedTag) {
    selectedTag
        .Subscribe([this](const std::string& tag) {
            _selectedTag = tag;
            RenderTagView();
        })
        .AddTo(*this);
    AddSE(_tagSearchButton->OnClick()).Subscribe([this] { SearchTagAsync().Forget(); });
    _resetButton->OnClick().Subscribe([this] { Reset(); });
}

Stream<std::string> MusicSearchWindow::OnSearchKeyword() const {
    return _keywordSearchButton->OnClick().Select([this](Unit) { return _keywordField->Text(); });
}

void MusicSearchWindow::SetKeyword(const std::string& keyword) { _keywordField->SetText(keyword); }

void MusicSearchWindow::RenderTagView() {
    // Passes a copy, because `Render` writes to the label that `Text()` refers to.
    for (const auto& cell : _tagViews)
        cell->Render(std::string(cell->Text()), false, _selectedTag);
}

void MusicSearchWindow::Toggle() {
    // True only at the first call, so reopening the window keeps the cells.
    if (std::exchange(_isFirst, false))
        SearchTagAsync().Forget();
    SlidingWindow::Toggle();
}

void MusicSearchWindow::Reset() {
    _keywordField->SetText("");
    _tagField->SetText("");
    // Both fields are already empty, so this lists the tags for an empty word.
    SearchTagAsync().Forget();
    _onSelectTag.Publish("");
}

Task<> MusicSearchWindow::SearchTagAsync() {
    const CancellationToken token = _searchCanceller.Token();
    for (const auto& cell : std::exchange(_tagViews, {}))
        cell->gameObject().Destroy();
    const auto tags = co_await ApiClient::Create<IMusicTagService>().SearchTagAsync(_tagField->Text());
    // A newer search may have started during the wait. Throwing here keeps an old answer from
    // adding its cells to the newer ones.
    token.ThrowIfCanceled();
    for (const std::string& tag : tags) {
        MusicSelectTagCell& cell = *_tagViews.emplace_back(Clone(*_tagBase));
        cell.Render(tag, false, _selectedTag);
        // `tag` is captured by value, because `tags` ends with this coroutine.
        cell.OnClick().Subscribe([this, tag] { _onSelectTag.Publish(tag); });
        cell.gameObject().SetActive(true);
    }
    _tagNotFoundMessage->SetActive(tags.empty());
}

void MusicSortFilterWindow::SetLayout() { Layout::Rebuild(*_windowRect); }

} // namespace Zav
