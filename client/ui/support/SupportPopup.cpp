#include "client/ui/support/SupportPopup.h"

#include "client/api/ApiClient.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/controls/CategoryCarousel.h"
#include "client/ui/support/ContactPopup.h"
#include "client/ui/support/FAQViews.h"
#include "shared/services/ISupportService.h"

namespace Zav {

class TopicsListCell : public CommonExpandableListCell<Information> {};
class TopicsListManager : public ExpandableVerticalListManager<TopicsListCell, Information> {};

namespace {

std::vector<FAQ> GetMostAccessed(std::vector<FAQ> faqs) {
    constexpr size_t Count = 5;
    std::ranges::stable_sort(faqs, std::greater(), &FAQ::RecentAccessCount);
    faqs.resize(std::min(faqs.size(), Count));
    return faqs;
}

} // namespace

Task<> SupportPopup::ShowAsync(bool withCloseButton, std::optional<float> lineShrinkLength) {
    SetTitle("Support");
    SetShowPopup<ContactPopup>(AddSE(_adviceButton->OnClick()), [](ContactPopup& popup) {
        return popup.ShowAsync(DefinedGameTextType::ContactMailSubject);
    });
    AddSE(_retryButton->OnClick()).Subscribe([this] { LoadAsync().Forget(); });
    co_await FullScreenPopupContentBase::ShowAsync(withCloseButton, lineShrinkLength);
    co_await LoadAsync();
}

Task<> SupportPopup::LoadAsync() {
    using Zarodor::Helpers::EnumHelper;
    SetActiveFromParent(*_retryButton, false);
    SupportData data;
    try {
        data = co_await ApiClient::Create<ISupportService>().GetSupportDataAsync();
    } catch (...) {
        if (_retryButton)
            SetActiveFromParent(*_retryButton, true);
        throw;
    }
    if (!IsAlive())
        co_return;

    _topics->Initialize();
    _topics->SetList(data.Topics);
    _keywordSearch->Initialize(data.FAQs);
    _categorySearch->Initialize(data.FAQs);
    _mostAccessedFAQs->Initialize();
    _mostAccessedFAQs->SetList(GetMostAccessed(data.FAQs));

    std::vector<std::string> names;
    for (SupportCategory category : EnumHelper::GetValues<SupportCategory>())
        names.push_back(EnumHelper::GetName(category));
    _carousel->SetData(std::move(names));
    _carousel->OnSelectedChanged().Subscribe([this](int index) { SwitchView(SupportCategory(index)); });
    _carousel->OnClickedSelectedCell().Subscribe([this](int index) {
        if (SupportCategory(index) == SupportCategory::CategorySearch)
            _categorySearch->ToggleCategoryList(true);
    });
}

void SupportPopup::SwitchView(SupportCategory category) {
    _topics->gameObject().SetActive(category == SupportCategory::Topics);
    _keywordSearch->gameObject().SetActive(category == SupportCategory::KeywordSearch);
    _categorySearch->gameObject().SetActive(category == SupportCategory::CategorySearch);
    _mostAccessedFAQs->gameObject().SetActive(category == SupportCategory::MostAccessedFAQs);
}

} // namespace Zav

COMPONENT(Zav::TopicsListCell)
COMPONENT(Zav::TopicsListManager)
COMPONENT(Zav::SupportPopup)
HREF_TARGET(Popup, "SupportPopup", [](const Zav::HrefValue&) { return Zav::ShowPopupAsync<Zav::SupportPopup>(); })
