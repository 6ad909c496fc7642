#pragma once
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/controls/Tab.h"
#include "client/ui/lists/ScrollPositionMemory.h"
#include "client/ui/sortfilter/SortFilterButtonView.h"
#include "client/ui/sortfilter/SortFilterPopup.h"

// The common parts of the lists of friends and of blocked players.
namespace Zav {

/// People with a relation to the player. The status of a record determines the tabs on which it is listed.
template <class TRecord> class RelationListModel : public SortFilterModel<TRecord> {
  public:
    using Status = decltype(TRecord::Status);

    const std::vector<TRecord>& AllData() const override { return _records; }
    std::vector<int> HasNotAllFilterIndexes() const override { return {0}; }

    /// Lists the people of a tab.
    void SelectFilterItem(int type) {
        const SortFilterSetting& current = this->CurrentSetting();
        this->UpdateSetting({current.SortType(), current.SortDirection(), {FilterSelection{type}}});
    }
    /// Applies the sort order of a setting, and keeps the tab.
    void UpdateSort(const SortFilterSetting& setting) {
        this->UpdateSetting({setting.SortType(), setting.SortDirection(), this->CurrentSetting().FilterValues()});
    }
    /// Does nothing without a status.
    void UpdateStatus(int64_t userId, std::optional<Status> status) {
        const auto record =
            std::ranges::find_if(_records, [userId](auto& record) { return record.Profile->Id == userId; });
        if (!status || record == _records.end())
            return;
        record->Status = *status;
        this->UpdateSetting(this->CurrentSetting());
    }

  protected:
    /// `date` returns the date of the relation.
    template <class TSort>
    void InitializeRelations(std::vector<TRecord> records, std::shared_ptr<ISortFilterSaveData> saveData,
                             DateTime TRecord::* date, FilterGroup<TRecord> tabs) {
        using Item = SortItem<TRecord>;
        _records = std::move(records);
        std::erase_if(_records, [](auto& record) { return !record.Profile; });
        this->Initialize(
            {}, std::move(saveData),
            {Item::CreateItem(TSort::RegisterDate, [date](const TRecord& record) { return record.*date; }),
             Item::CreateItem(TSort::LastLoginDate, [](const TRecord& record) { return record.Profile->LastLoginAt; }),
             Item::CreateItem(TSort::Level, [](const TRecord& record) { return record.Profile->Level.Value; })},
            {std::move(tabs)});
    }

  private:
    std::vector<TRecord> _records;
};

/// Shows a `RelationListModel`, with one tab for each type of relation, each with its own scroll position.
template <class TCell, class TRecord, class TContext, class TModel, class TSort, class TSortPopup>
class RelationListManager : public Zarodor::List::VerticalGridListManager<TCell, TRecord, TContext> {
    using Grid = Zarodor::List::VerticalGridListManager<TCell, TRecord, TContext>;

  public:
    void LateUpdate() override {
        if (_savedPosition)
            *_savedPosition = this->GetContentPosition();
    }

    MORE_FIELDS(Grid, _tab, _sortFilterButtonView, _emptyMessageText)

  protected:
    /// Call once. Opens the tab of the context, if there is one, where it was left, and stores the selected tab and the
    /// scroll position there.
    template <class TOpenContext> void Show(std::shared_ptr<TModel> model, std::shared_ptr<TOpenContext> openContext) {
        using FilterType = decltype(TOpenContext::FilterType);
        _model = std::move(model);
        const Toggles tabs = _tab->template Create<FilterType>();
        if (openContext) {
            ResetToggles(tabs, int(openContext->FilterType));
            _savedPosition = {openContext, &openContext->ScrollPosition};
        }
        const ScrollPositionMemory memory(tabs, [this] { return this->GetContentPosition(); });
        _model->OnUpdateSetting().Subscribe([this, memory] { Refresh(memory); }).AddTo(*this);
        OnSelectChanged(tabs).Subscribe([this, openContext](int tab) {
            if (openContext)
                openContext->FilterType = FilterType(tab);
            _shownTab = tab;
            _emptyMessageText->SetText(EmptyMessage(tab));
            _model->SelectFilterItem(tab);
        });
        AddSE(_sortFilterButtonView->OnClickSortDirectionButton()).Subscribe([this] { _model->ToggleSortDirection(); });
        AddSE(_sortFilterButtonView->OnClickSortTypeButton()).Subscribe([model = _model] {
            OpenSortPopupAsync(model).Forget();
        });
    }

    int ShownTab() const { return _shownTab; }
    virtual std::string EmptyMessage(int tab) const = 0;
    /// `count` is the number of people on the current tab.
    virtual void ShowCount(int count) = 0;

    std::shared_ptr<TModel> _model;

  private:
    void Refresh(const ScrollPositionMemory& memory) {
        const int previousTab = std::exchange(_listedTab, _shownTab);
        const float position = previousTab == _shownTab            ? this->GetContentPosition()
                               : previousTab < 0 && _savedPosition ? *_savedPosition
                                                                   : memory.GetScrollPosition(_shownTab);
        auto records = _model->CurrentFilteredData();
        ShowCount(int(records.size()));
        this->SetList(std::move(records), position);
        const SortFilterSetting& setting = _model->CurrentSetting();
        _sortFilterButtonView->SetButtonTexts(TSort(setting.SortType()), setting.SortDirection(),
                                              _model->IsFilterEnable());
    }

    static Task<> OpenSortPopupAsync(std::shared_ptr<TModel> model) {
        const Ptr<TSortPopup> popup = co_await PopupCreator::CreateAsync<TSortPopup>();
        popup->OnUpdateSetting()
            .Subscribe([model](const SortFilterSetting& setting) { model->UpdateSort(setting); })
            .AddTo(*popup);
        popup->OnClickResetButton().Subscribe([popup, model] {
            model->UpdateSort(SortFilterSetting());
            popup->SetValue(model->CurrentSetting());
        });
        co_await popup->ShowAsync(model);
    }

    Ptr<Tab> _tab;
    Ptr<SortFilterButtonView> _sortFilterButtonView;
    Ptr<Label> _emptyMessageText;
    int _shownTab = 0, _listedTab = -1;
    std::shared_ptr<float> _savedPosition; ///< in the context of the visits
};

} // namespace Zav
