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
    bool IsSavePopup = false; ///< a set list is being stored, so nothing else can be done
    bool IsSwapMode = false;
    std::optional<int> SelectedSetlistId; ///< the first one of a swap
    int OpenMedlaysCount = 0;             ///< how many are public
};

/// A set list of the player's club, with what can be done with it.
class MedleyEditListCell
    : public Zarodor::List::ListItemViewBase<DJBoothMedley, std::shared_ptr<MedleyEditListContext>> {
  public:
    void UpdateData(const DJBoothMedley& medley) override;
    void UpdateSwapModeView();

    // Each call adds a sound to the button.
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
    Ptr<Button> _swapCellCoverButton; ///< lies over the cell while set lists are swapped
    Ptr<GameObject> _selectedFrameObject;
    DJBoothMedley _medley;
};

/// The set lists of the player's club. Its streams carry the position of the set list that is meant.
class MedleyEditListView : public Zarodor::List::VerticalGridListManager<MedleyEditListCell, DJBoothMedley,
                                                                         std::shared_ptr<MedleyEditListContext>> {
  public:
    using Base = Zarodor::List::VerticalGridListManager<MedleyEditListCell, DJBoothMedley,
                                                        std::shared_ptr<MedleyEditListContext>>;

    /// Once.
    void UpdateView(std::vector<DJBoothMedley> medleys, int scrollIndex, bool isSavePopup);
    /// Shows them after a change. There are as many as before.
    void Refresh(std::vector<DJBoothMedley> medleys);
    void SetOpenMedleyCount(int count);

    const Stream<int>& OnClickEdit() const { return _onClickEdit; }
    const Stream<int>& OnClickOpen() const { return _onClickOpen; }
    const Stream<int>& OnClickSave() const { return _onClickSave; }
    const Stream<int>& OnClickPlay() const { return _onClickPlay; }
    /// With the new title.
    const Stream<std::pair<std::string, int>>& OnEditMedleyName() const { return _onEditMedleyName; }

    /// Swaps the set lists at two positions, in the data too. A failure keeps the first one marked.
    std::function<Task<>(int first, int second)> OnSwap;

    void Update() override;

    MORE_FIELDS(Base, _swapper)

  private:
    void Listen(MedleyEditListCell& cell);
    void SelectForSwap(const MedleyEditListCell& cell);
    Task<> SwapAsync(int first, int second);

    Ptr<Swapper> _swapper;
    std::shared_ptr<MedleyEditListContext> _context;
    Subject<int> _onClickEdit, _onClickOpen, _onClickSave, _onClickPlay;
    Subject<std::pair<std::string, int>> _onEditMedleyName;
};

} // namespace Zav
