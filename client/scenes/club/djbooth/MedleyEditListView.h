#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "framework/list/ListManager.h"
#include "shared/outgame/DJBooth.h"

namespace Zav {

class MedleyIconGrid;
class Swapper;
class ZavInputField;

struct MedleyEditListContext {
    /// Whether the popup was opened to save songs in a set list, which disables everything else.
    bool IsSavePopup = false;
    bool IsSwapMode = false;
    std::optional<int> SelectedSetlistId; ///< the first set list of a swap
    int OpenMedlaysCount = 0;             ///< the number of public set lists
};

/// A set list of the player's club, with its buttons.
class MedleyEditListCell
    : public Zarodor::List::ListItemViewBase<DJBoothMedley, std::shared_ptr<MedleyEditListContext>> {
  public:
    void UpdateData(const DJBoothMedley& medley) override;
    void UpdateSwapModeView();

    const Event<>& OnPushEditButton() const;
    const Event<>& OnPushOpenButton() const;
    const Event<>& OnPushSaveButton() const;
    const Event<>& OnPushPlayButton() const;
    const Event<>& OnPushSwapCoverButton() const;
    const Stream<std::string>& OnEditMedleyName() const;

    void Awake() override;

    int SetlistId = 0;

    FIELDS(_medleyName, _medleyIcon, _shareButton, _editButton, _openButton, _openButtonText, _saveButton, _playButton,
           _swapCellCoverButton, _selectedFrameObject)

  private:
    void UpdateButtons(const DJBoothMedley& medley);

    Ptr<ZavInputField> _medleyName;
    Ptr<MedleyIconGrid> _medleyIcon;
    Ptr<Button> _shareButton, _editButton, _openButton, _saveButton, _playButton;
    Ptr<Label> _openButtonText;
    Ptr<Button> _swapCellCoverButton; ///< covers the cell while the player swaps set lists
    Ptr<GameObject> _selectedFrameObject;
    DJBoothMedley _medley;
};

/// The set lists of the player's club. Its streams publish the index of the set list.
class MedleyEditListView : public Zarodor::List::VerticalGridListManager<MedleyEditListCell, DJBoothMedley,
                                                                         std::shared_ptr<MedleyEditListContext>> {
  public:
    using Base = Zarodor::List::VerticalGridListManager<MedleyEditListCell, DJBoothMedley,
                                                        std::shared_ptr<MedleyEditListContext>>;

    /// Call once.
    void UpdateView(std::vector<DJBoothMedley> medleys, int scrollIndex, bool isSavePopup);
    /// Updates the cells after a change. The number of set lists must be the same.
    void Refresh(std::vector<DJBoothMedley> medleys);
    void SetOpenMedleyCount(int count);

    const Stream<int>& OnClickEdit() const { return _onClickEdit; }
    const Stream<int>& OnClickOpen() const { return _onClickOpen; }
    const Stream<int>& OnClickSave() const { return _onClickSave; }
    const Stream<int>& OnClickPlay() const { return _onClickPlay; }
    /// Publishes the new title and the index.
    const Stream<std::pair<std::string, int>>& OnEditMedleyName() const { return _onEditMedleyName; }

    /// Swaps two set lists, in the data too. If it fails, the first one stays selected.
    std::function<Task<>(int first, int second)> OnSwap;

    void Update() override;

    MORE_FIELDS(Base, _swapper)

  protected:
    void ListenTo(MedleyEditListCell& cell) override;

  private:
    void SelectForSwap(const MedleyEditListCell& cell);
    Task<> SwapAsync(int first, int second);

    Ptr<Swapper> _swapper;
    std::shared_ptr<MedleyEditListContext> _context;
    Subject<int> _onClickEdit, _onClickOpen, _onClickSave, _onClickPlay;
    Subject<std::pair<std::string, int>> _onEditMedleyName;
};

} // namespace Zav
