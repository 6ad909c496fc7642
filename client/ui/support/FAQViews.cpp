#include "client/ui/support/FAQViews.h"

#include "client/api/ApiClient.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/sortfilter/SortFilterButtonView.h"
#include "client/ui/sortfilter/SortFilterPopup.h"
#include "client/ui/support/ContactPopup.h"
#include "engine/app/ScopedState.h"
#include "engine/core/Text.h"
#include "shared/services/ISupportService.h"

TYPE_NAME(Zav::FAQListSaveData)

namespace Zav {

class FAQListSortPopupView : public SortFilterViewBase<FakeEnum, FAQSortType, FAQ> {};

class FAQListSortPopup : public SortFilterPopup<FAQListSortPopupView, FakeEnum, FAQSortType, FAQ> {
  protected:
    GameText PopupTitle() const override { return DefinedGameTextType::FAQSort; }
};

namespace {

PerApplication<std::set<int>> countedFAQs;

std::string TitleOf(const FAQGroup& group) {
    return Format(DefinedGameTextType::FAQCountOfCategory, group.first, int(group.second.size()));
}

SortKey GetSortKey(const FAQ& faq, FAQSortType type) {
    if (type == FAQSortType::UpdateDate)
        return faq.UpdateDate;
    return int64_t(faq.RecentAccessCount) + (type == FAQSortType::Importance && faq.IsImportant ? 1 : 0);
}

} // namespace

FAQListModel::FAQListModel(std::vector<FAQ> faqs) {
    auto sorts = SortItem<FAQ>::CreateItems<FAQSortType>(
        [](FAQSortType type) { return [type](const FAQ& faq) { return GetSortKey(faq, type); }; });
    Initialize(std::move(faqs), FAQListSaveData::LoadShared(), std::move(sorts), {});
}

void FAQListCell::Start() {
    CommonExpandableListCell::Start();
    SetShowPopup<ContactPopup>(
        AddSE(_contactButton->OnClick()),
        [subject = _data ? _data->Category : std::string()](ContactPopup& popup) { return popup.ShowAsync(subject); });
}

Task<> FAQListCell::SetExpandDataAsync() {
    if (_data) {
        _id->SetText(Format(DefinedGameTextType::FAQNumber, _data->Id));
        _updateDate->SetText(Format("{0:yyyy/MM/dd HH:mm}", _data->UpdateDate));
        _category->SetText(_data->Category);
        _questionTitle->SetText(_data->QuestionTitle);
        _question->SetText(_data->Question);
        _answerTitle->SetText(_data->AnswerTitle);
        _answer->SetText(_data->Answer);
    }
    return Done();
}

void FAQListManager::SetList(const std::vector<FAQ>& entries) {
    ExpandableVerticalListManager::SetList(entries);
    for (const auto& cell : _itemViews)
        cell->OnToggle().Subscribe([id = cell->FAQId()](bool isOn) {
            if (isOn && id >= 0 && countedFAQs->insert(id).second)
                ApiClient::Create<ISupportService>().CountFAQAccessAsync(id).Forget();
        });
}

void FAQKeywordSearchView::Initialize(std::vector<FAQ> faqs) {
    _listManager->Initialize();
    _listManager->SetList({});
    _keywordInput->OnChanged().Subscribe([this, faqs = std::move(faqs)](const std::string& keyword) {
        std::vector<FAQ> found;
        std::ranges::copy_if(faqs, std::back_inserter(found), [&](const FAQ& faq) {
            return !keyword.empty() && ContainsIgnoringCase(faq.Title(), keyword);
        });
        _listManager->SetList(found);
    });
}

void FAQCategoryListCell::UpdateData(const FAQGroup& group) { _title->SetText(TitleOf(group)); }

void FAQCategorySearchResultView::Initialize() {
    _listManager->Initialize();
    // The view is hidden until it has a model.
    AddSE(_sortFilterButtonView->OnClickSortDirectionButton()).Subscribe([this] { _model->ToggleSortDirection(); });
    SetShowPopup<FAQListSortPopup>(
        AddSE(_sortFilterButtonView->OnClickSortTypeButton()),
        [self = Ptr(this)](FAQListSortPopup& popup) { return popup.EditAsync(self->_model); });
}

void FAQCategorySearchResultView::SetData(const FAQGroup& group) {
    _title->SetText(TitleOf(group));
    _model = std::make_shared<FAQListModel>(group.second);
    _model->OnUpdateSetting().Subscribe([this] { UpdateList(); }).AddTo(*this);
    UpdateList();
}

void FAQCategorySearchResultView::UpdateList() {
    _listManager->SetList(_model->CurrentFilteredData());
    const SortFilterSetting& setting = _model->CurrentSetting();
    _sortFilterButtonView->SetButtonTexts(FAQSortType(setting.SortType()), setting.SortDirection(), false);
}

void FAQCategorySearchView::Initialize(const std::vector<FAQ>& faqs) {
    _resultView->Initialize();
    OrderedMap<std::string, std::vector<FAQ>> groups;
    for (const FAQ& faq : faqs)
        groups[faq.Category].push_back(faq);
    _listManager->Initialize();
    _listManager->SetList(std::vector<FAQGroup>(groups.begin(), groups.end()));
    AddSE(_listManager->OnSelected()).Subscribe([this](const FAQGroup& group) {
        ToggleCategoryList(false);
        _resultView->SetData(group);
    });
}

void FAQCategorySearchView::ToggleCategoryList(bool showCategory) {
    _listManager->gameObject().SetActive(showCategory);
    _resultView->gameObject().SetActive(!showCategory);
}

} // namespace Zav

COMPONENT(Zav::FAQListSortPopupView)
COMPONENT(Zav::FAQListSortPopup)
COMPONENT(Zav::FAQListCell)
COMPONENT(Zav::FAQListManager)
COMPONENT(Zav::FAQKeywordSearchView)
COMPONENT(Zav::FAQCategoryListCell)
COMPONENT(Zav::FAQCategoryListManager)
COMPONENT(Zav::FAQCategorySearchResultView)
COMPONENT(Zav::FAQCategorySearchView)
