#pragma once
#include "client/ui/popups/FullScreenPopupContentBase.h"
#include "shared/masters/HelpMasters.h"

namespace Zav {

class CategoryCarousel;
class HelpListManager;
class ZavInputField;

/// The game's help: a page of entries for each category, a keyword search, and a last page for contacting support.
class HelpPopup : public FullScreenPopupContentBase {
  public:
    /// `selectContact` opens the contact page. `isRefresh` rebuilds the pages of a popup that is already open.
    Task<> ShowAsync(bool selectContact = false, bool isRefresh = false);
    /// Ends any search, shows the entry's page and expands the entry.
    void JumpToSpecificHelp(const HelpMaster::Row& master);
    /// Only shows the entries whose title or text contains the key; an empty key shows all. Does nothing on the contact
    /// page.
    void SearchHelp(const std::string& searchKey);
    /// Publishes the text of the keyword field at each click on the search button.
    Stream<std::string> OnSearchKeyword() const;

    FIELDS(_carousel, _helpList, _contactObject, _contactButton, _recoveryRequestButton, _keywordField,
           _keywordSearchButton)

  private:
    struct Page {
        std::string name;
        std::vector<HelpMaster::Row> entries; ///< empty only for the contact page
    };

    Task<> ShowAsync(bool withCloseButton, std::optional<float> lineShrinkLength) override;
    void BuildPages();
    void ShowPage(size_t index);
    Task<> OpenSupportAsync();

    Ptr<CategoryCarousel> _carousel;
    Ptr<HelpListManager> _helpList;
    Ptr<GameObject> _contactObject;
    Ptr<Button> _contactButton, _recoveryRequestButton;
    Ptr<ZavInputField> _keywordField;
    Ptr<Button> _keywordSearchButton; ///< its parent is the search bar

    std::string _searchText;
    std::vector<Page> _pages;
    bool _canSearch = false;
    Disposable _carouselSubscription;
};

} // namespace Zav
