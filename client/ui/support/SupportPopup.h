#pragma once
#include "client/ui/popups/FullScreenPopupContentBase.h"

namespace Zav {

class CategoryCarousel;
class FAQCategorySearchView;
class FAQKeywordSearchView;
class FAQListManager;
class TopicsListManager;

ENUM(SupportCategory, Topics NAMED("In-Game Notifications"), KeywordSearch NAMED("Search by Keywords"),
     CategorySearch NAMED("Search by Category"), MostAccessedFAQs NAMED("Typical FAQ"))

/// The support's notices and FAQ, with a button for contacting the support.
class SupportPopup : public FullScreenPopupContentBase {
  public:
    /// Opens at once, and completes when the server's data is shown.
    Task<> ShowAsync(bool withCloseButton = true, std::optional<float> lineShrinkLength = {}) override;
    void SwitchView(SupportCategory category);

    FIELDS(_carousel, _topics, _keywordSearch, _categorySearch, _mostAccessedFAQs, _adviceButton, _retryButton)

  private:
    Task<> LoadAsync();

    Ptr<CategoryCarousel> _carousel;
    Ptr<TopicsListManager> _topics;
    Ptr<FAQKeywordSearchView> _keywordSearch;
    Ptr<FAQCategorySearchView> _categorySearch;
    Ptr<FAQListManager> _mostAccessedFAQs;
    Ptr<Button> _adviceButton;
    Ptr<Button> _retryButton; ///< its parent is the whole error message
};

} // namespace Zav
