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
    /// Called with the resulting options.
    std::function<void(const Option&)> OnApplyOption, OnDiscardOption;

    Task<> ShowAsync() override { return ShowAsync(-1); }
    /// If a panel cannot be initialized, the popup is destroyed.
    Task<> ShowAsync(int firstSightTab);

    /// Reloads both records, and restores the volumes and display settings that the panels previewed.
    virtual void Discard();
    /// Writes the controls of all panels into the records.
    virtual void Apply();
    /// Ends the editing and stores the play options, possibly after a question. May outlive the popup.
    Task<> StoreAsync();
    /// Whether a record has changed since the popup opened.
    bool IsChangeSettingValue() const;

    /// Discards the edits of a popup that the game closes, as when a link opens another screen.
    void OnDestroy() override;

    MORE_FIELDS(ZavPopupContentBase, _tab, _tabNames, _tabContents, _panels, _scrollContent, _scrollRect)

  protected:
    std::vector<Ptr<OptionPanelBase>> _panels;

  private:
    Task<> Setup(int initTab = -1);
    Task<> AddButtonsAsync();
    void EndEditing();
    void DropEdits() const;

    Ptr<Tab> _tab;
    std::vector<std::string> _tabNames;
    std::vector<Ptr<GameObject>> _tabContents;
    Ptr<RectTransform> _scrollContent;
    Ptr<ScrollView> _scrollRect;
    std::string _initOption, _initAssistOption; ///< JSON
    bool _isEditing = false;
};

} // namespace Zav
