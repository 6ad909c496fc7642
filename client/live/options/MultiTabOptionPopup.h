#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/data/options/Option.h"
#include "engine/ui/scroll/ScrollView.h"

namespace Zav {

class OptionPanelBase;
class Tab;

/// Base of the popups with tabs of option panels. Apply stores the edits, and Cancel drops them.
class MultiTabOptionPopup : public ZavPopupContentBase {
  public:
    /// Each is called with the resulting options.
    std::function<void(const Option&)> OnApplyOption, OnDiscardOption;

    Task<> ShowAsync() override { return ShowAsync(-1); }
    /// A popup whose panels cannot be initialized is destroyed.
    Task<> ShowAsync(int firstSightTab);

    /// Reloads both records, and restores the volumes and display settings that the panels have changed.
    virtual void Discard();
    /// Has every panel write its controls into the records.
    virtual void Apply();
    /// Ends the editing and stores the play options, perhaps after a question. It outlives the popup.
    Task<> StoreAsync();
    /// Whether a record differs from what it was when the popup opened.
    bool IsChangeSettingValue() const;

    MORE_FIELDS(ZavPopupContentBase, _tab, _tabNames, _tabContents, _panels, _scrollContent, _scrollRect)

  protected:
    std::vector<Ptr<OptionPanelBase>> _panels;

  private:
    Task<> Setup(int initTab = -1);
    Task<> AddButtonsAsync();
    void EndEditing();

    Ptr<Tab> _tab;
    std::vector<std::string> _tabNames;
    std::vector<Ptr<GameObject>> _tabContents;
    Ptr<RectTransform> _scrollContent;
    Ptr<ScrollView> _scrollRect;
    std::string _initOption, _initAssistOption; ///< JSON
};

} // namespace Zav
