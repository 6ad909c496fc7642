#include "client/ui/support/HelpPopup.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/controls/CategoryCarousel.h"
#include "client/ui/controls/ZavInputField.h"
#include "client/ui/information/CommonExpandableListCell.h"
#include "client/ui/support/ContactPopup.h"
#include "client/ui/support/SupportPopup.h"
#include "engine/core/Text.h"

namespace Zav {

class HelpListCell : public CommonExpandableListCell<HelpMaster::Row> {};

class HelpListManager : public ExpandableVerticalListManager<HelpListCell, HelpMaster::Row> {
  public:
    static constexpr int DelayMillisecond = 100;

    /// Waits for the layout of new cells, then expands one.
    Task<> ExpandCellAsync(size_t index) {
        co_await Delay(DelayMillisecond / 1000.0, DestroyToken());
        if (index < _itemViews.size())
            _itemViews[index]->Toggle().SetOn(true);
    }
};

Task<> HelpPopup::ShowAsync(bool withCloseButton, std::optional<float> lineShrinkLength) {
    return FullScreenPopupContentBase::ShowAsync(withCloseButton, lineShrinkLength);
}

Task<> HelpPopup::ShowAsync(bool selectContact, bool isRefresh) {
    SetTitle(DefinedGameTextType::Help);
    if (!isRefresh) {
        co_await ShowAsync(true, std::nullopt);
        _helpList->Initialize();
        AddSE(_contactButton->OnClick()).Subscribe([this] { OpenSupportAsync().Forget(); });
        SetShowPopup<RecoveryRequestPopup>(AddSE(_recoveryRequestButton->OnClick()));
        AddSE(OnSearchKeyword()).Subscribe([this](const std::string& key) { SearchHelp(key); });
    }

    _carouselSubscription.Dispose();
    BuildPages();
    std::vector<std::string> names;
    for (const Page& page : _pages)
        names.push_back(page.name);
    _carousel->SetData(std::move(names));
    if (_pages.empty())
        co_return _helpList->SetList({});
    _carousel->Jump(selectContact && !isRefresh ? int(_pages.size()) - 1 : 0);
    _carouselSubscription = _carousel->OnSelectedChanged().Subscribe([this](int index) { ShowPage(size_t(index)); });
}

void HelpPopup::BuildPages() {
    OrderedMap<std::string, std::vector<HelpMaster::Row>> categories;
    for (const auto& help : HelpMaster::GetList()) {
        auto& entries = categories[help->Category()->Name];
        if (_searchText.empty() || ContainsIgnoringCase(help->Title, _searchText) ||
            ContainsIgnoringCase(help->Content, _searchText))
            entries.push_back(help);
    }
    _pages.clear();
    for (const auto& [name, entries] : categories)
        if (!entries.empty())
            _pages.push_back({name, entries});
    if (_searchText.empty())
        _pages.push_back({ToText(DefinedGameTextType::ContactMailTitle), {}});
}

void HelpPopup::ShowPage(size_t index) {
    if (index >= _pages.size())
        return;
    const bool isHelp = !_pages[index].entries.empty();
    _canSearch = isHelp;
    _helpList->gameObject().SetActive(isHelp);
    SetActiveFromParent(*_keywordSearchButton, isHelp);
    _contactObject->SetActive(!isHelp);
    if (isHelp)
        _helpList->SetList(_pages[index].entries);
}

Stream<std::string> HelpPopup::OnSearchKeyword() const {
    return _keywordSearchButton->OnClick().Select([field = _keywordField](Unit) { return field->Text(); });
}

void HelpPopup::SearchHelp(const std::string& searchKey) {
    const std::string key = ToHalfWidth(searchKey);
    if (!_canSearch || key == _searchText)
        return;
    _searchText = key;
    _keywordField->SetText(key);
    ShowAsync(false, true).Forget();
}

void HelpPopup::JumpToSpecificHelp(const HelpMaster::Row& master) {
    SearchHelp("");
    for (size_t page = 0; page < _pages.size(); ++page) {
        const auto& entries = _pages[page].entries;
        const auto entry = std::ranges::find(entries, master->Id, &HelpMaster::Id);
        if (entry == entries.end())
            continue;
        _carousel->Jump(int(page));
        return _helpList->ExpandCellAsync(size_t(entry - entries.begin())).Forget();
    }
}

Task<> HelpPopup::OpenSupportAsync() {
    co_await HideAsync();
    co_await ShowPopupAsync<SupportPopup>();
}

} // namespace Zav

COMPONENT(Zav::HelpListCell)
COMPONENT(Zav::HelpListManager)
COMPONENT(Zav::HelpPopup)
HREF_TARGET(Popup, "HelpPopup", [](const Zav::HrefValue&) { return Zav::ShowPopupAsync<Zav::HelpPopup>(); })
