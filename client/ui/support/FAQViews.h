#pragma once
#include "client/ui/information/CommonExpandableListCell.h"
#include "client/ui/lists/SelectableList.h"
#include "client/ui/sortfilter/SortFilterModel.h"
#include "engine/ui/controls/InputField.h"

// The tabs of the support popup with frequently asked questions.

namespace Zav {

class SortFilterButtonView;

ENUM(FAQSortType, AccessCount NAMED("Last Accessed"), UpdateDate NAMED("Newest First"),
     Importance NAMED("By Importance"))

struct FAQListSaveData : SortFilterSaveData<FAQListSaveData> {
    FIELDS(SortFilterSetting)
};

/// Sorts the entries of one category. All categories share a stored setting.
class FAQListModel final : public SortFilterModel<FAQ> {
  public:
    explicit FAQListModel(std::vector<FAQ> faqs);
};

class FAQListCell : public CommonExpandableListCell<FAQ> {
  public:
    /// -1 without an entry.
    int FAQId() const { return _data ? _data->Id : -1; }

    void Start() override;

    MORE_FIELDS(CommonExpandableListCell<FAQ>, _id, _updateDate, _category, _questionTitle, _question, _answerTitle,
                _answer, _contactButton)

  protected:
    Task<> SetExpandDataAsync() override;

  private:
    Ptr<Label> _id, _updateDate, _category, _questionTitle, _question, _answerTitle, _answer;
    Ptr<Button> _contactButton;
};

/// Reports to the server which entries are opened, each once per program run.
class FAQListManager : public ExpandableVerticalListManager<FAQListCell, FAQ> {
  public:
    void SetList(const std::vector<FAQ>& entries) override;
};

/// Searches the titles of the questions while the player types.
class FAQKeywordSearchView : public Component {
  public:
    void Initialize(std::vector<FAQ> faqs);

    FIELDS(_keywordInput, _listManager)

  private:
    Ptr<InputField> _keywordInput;
    Ptr<FAQListManager> _listManager;
};

/// A category's name and its entries.
using FAQGroup = std::pair<std::string, std::vector<FAQ>>;

class FAQCategoryListCell : public SelectableListItemViewBase<FAQGroup> {
  public:
    void UpdateData(const FAQGroup& group) override;

    MORE_FIELDS(SelectableListItemViewBase<FAQGroup>, _title)

  private:
    Ptr<Label> _title;
};

class FAQCategoryListManager : public SelectableVerticalGridListManager<FAQCategoryListCell, FAQGroup> {};

/// Shows the entries of one category, which can be sorted.
class FAQCategorySearchResultView : public Component {
  public:
    void Initialize();
    void SetData(const FAQGroup& group);

    FIELDS(_title, _sortFilterButtonView, _listManager)

  private:
    void UpdateList();

    Ptr<Label> _title;
    Ptr<SortFilterButtonView> _sortFilterButtonView;
    Ptr<FAQListManager> _listManager;
    std::shared_ptr<FAQListModel> _model;
};

/// Shows the categories, then the entries of the selected one.
class FAQCategorySearchView : public Component {
  public:
    void Initialize(const std::vector<FAQ>& faqs);
    void ToggleCategoryList(bool showCategory);

    void OnEnable() override { ToggleCategoryList(true); }

    FIELDS(_listManager, _resultView)

  private:
    Ptr<FAQCategoryListManager> _listManager;
    Ptr<FAQCategorySearchResultView> _resultView;
};

} // namespace Zav
