#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/sortfilter/SortFilterView.h"

namespace Zav {

/// A popup with a sort and filter panel of type `T`. Most screens only need `EditAsync`.
template <class T, class TFilter, class TSort, class TModel> class SortFilterPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;

    /// Completes when the popup is open. Does not change the model.
    virtual Task<> ShowAsync(std::shared_ptr<const SortFilterModel<TModel>> model) {
        SetTitle(PopupTitle());
        _viewBase->Show(*model);
        co_await AddCloseButtonAsync();
        co_await ZavPopupContentBase::ShowAsync();
    }

    /// Opens the popup, and applies all changes to the model, including those of the default button.
    Task<> EditAsync(std::shared_ptr<SortFilterModel<TModel>> model) {
        OnUpdateSetting()
            .Subscribe([model](const SortFilterSetting& setting) { model->UpdateSetting(setting); })
            .AddTo(*this);
        OnClickResetButton().Subscribe([this, model] {
            model->ResetAll();
            SetValue(model->CurrentSetting());
        });
        return ShowAsync(std::move(model));
    }

    Stream<SortFilterSetting> OnUpdateSetting() const { return _viewBase->OnUpdateSetting(); }
    const Event<>& OnClickResetButton() const { return _viewBase->OnClickDefaultButton(); }
    void SetValue(const SortFilterSetting& currentSetting) { _viewBase->SetValue(currentSetting); }

    MORE_FIELDS(ZavPopupContentBase, own(_viewBase))

  protected:
    virtual GameText PopupTitle() const { return DefinedGameTextType::SortFilter; }

    Ptr<T> _viewBase;
};

} // namespace Zav
