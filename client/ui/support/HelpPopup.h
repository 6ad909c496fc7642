#pragma once
#include "client/ui/popups/FullScreenPopupContentBase.h"
#include "shared/masters/HelpMasters.h"

namespace Zav {

class CategoryCarousel;
class HelpListManager;
class ZavInputField;

/// The game's help: a page of entries for each category, a keyword search, and a last page that leads to support.
class HelpPopup : public FullScreenPopupContentBase {
  public:
    /// `selectContact` opens it on the inquiry page. `isRefresh` rebuilds the pages of a popup that is already shown.
    Task<> ShowAsync(bool selectContact = false, bool isRefresh = false);
    /// Ends any search, turns to the entry's page and unfolds it.
    void JumpToSpecificHelp(const HelpMaster::Row& master);
    /// Keeps only the entries whose title or text contains the key; an empty key restores all. Does nothing on the
    /// inquiry page.
    void SearchHelp(const std::string& searchKey);
    /// The keyword field's text at each click of the search button.
    Stream<std::string> OnSearchKeyword() const;

    FIELDS(_carousel, _helpList, _contactObject, _contactButton, _recoveryRequestButton, _keywordField,
           _keywordSearchButton)

  private:
    struct Page {
        std::string name;
        std::vector<HelpMaster::Row> entries; ///< empty only for the inquiry page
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
