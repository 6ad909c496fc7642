#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/sortfilter/CharacterFilterListView.h"

namespace Zav {

/// Lets the player select the characters that a list shows. The model only changes when OK is pressed.
class CharacterFilterPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;

    /// Completes when the popup is open. `isShowOther` adds a toggle for items without a character.
    Task<> ShowAsync(std::shared_ptr<SortFilterModel<CharacterMaster::Row>> model, bool isShowOther = false);
    void InitializeOthersToggle(bool toggleValue);
    /// Publishes the state of that toggle, after OK has saved the selection.
    const Stream<bool>& OnSaveOther() const { return _onSaveOther; }

    MORE_FIELDS(ZavPopupContentBase, _view, _allCheckToggle, _otherCheckToggle, _allCheckText)

  private:
    void ShowAllCheck();
    void SelectAll(bool isOn);

    Ptr<CharacterFilterListView> _view;
    Ptr<GeneralToggleNotify> _allCheckToggle, _otherCheckToggle;
    Ptr<Label> _allCheckText;
    std::shared_ptr<CharacterFilterListViewContext> _context;
    Subject<bool> _onSaveOther;
};

} // namespace Zav
