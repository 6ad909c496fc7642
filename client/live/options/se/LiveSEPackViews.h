/*
 * Declares the list views for sound packs and the view that sells one. The grids pair a list
 * manager with a cell class: the manager hands data to the cell, and the cell keeps a copy of the
 * handle for later clicks and comparisons. A pack's selection is a flag in its shared model,
 * whereas the selected sound is held by the content view.
 */
#pragma once
#include "client/live/options/se/LiveSESettingModel.h"
#include "client/live/options/se/LiveSESlotViews.h"
#include "client/ui/lists/SelectableList.h"
#include "client/ui/sortfilter/SortFilterPopup.h"
#include "client/ui/stocks/ExchangeItemRequiredView.h"

namespace Zav {

// Carries no data; it only fills the context parameter of the list templates.
struct LiveSEPackViewContext {};

/// A sound pack in the list. A long press opens its details.
class LiveSEPackCell : public SelectableListItemViewBase<LiveSEPack, LiveSEPackViewContext> {
  public:
    using Base = SelectableListItemViewBase<LiveSEPack, LiveSEPackViewContext>;

    void UpdateData(const LiveSEPack& data) override;
    const LiveSEPack& Model() const { return _model; }

    void Awake() override;

    MORE_FIELDS(Base, _jacketImage, _select, _notOwned, _purchaseLimitText, _availableLimitText, _newIcon)

  private:
    Ptr<RawImage> _jacketImage;
    Ptr<GameObject> _select, _notOwned, _newIcon;
    Ptr<Label> _purchaseLimitText, _availableLimitText;
    // Null until the first UpdateData; the long press reads it.
    LiveSEPack _model;
};

/// The list of sound packs, in one or two columns.
class LiveSEPackListView : public SelectableVerticalGridListManager<LiveSEPackCell, LiveSEPack, LiveSEPackViewContext> {
  public:
    using Base = SelectableVerticalGridListManager<LiveSEPackCell, LiveSEPack, LiveSEPackViewContext>;

    // Stores the column count at each press of the button, but does not apply a stored one; the
    // caller does that with ChangeColumnCount.
    void Initialize(std::shared_ptr<LiveSEPackSaveData> saveData);
    /// Selects the pack. Call `UpdateViews` to show it.
    void Select(const LiveSEPack& model);
    // Toggles between one and two columns without saving the choice.
    void ChangeColumnCount();
    bool IsOneLine() const { return _isOneLine; }

    MORE_FIELDS(Base, _changeColumnCountButton, _changeColumnCountButtonImage, _columnCountSprites)

  private:
    Ptr<Button> _changeColumnCountButton;
    Ptr<Image> _changeColumnCountButtonImage;
    // Read with `at(1)` and `at(2)`, so it needs three entries, of which the first is not used.
    std::vector<std::shared_ptr<Sprite>> _columnCountSprites; ///< by column count
    // The padding as it was at Initialize; only its x is read back.
    Vector2 _defaultPadding;
    bool _isOneLine = false;
};

class LiveSEPackSortFilterView : public SortFilterViewBase<LiveSEPackFilterType, LiveSEPackSortType, LiveSEPack> {};

class LiveSEPackSortFilterPopup
    : public SortFilterPopup<LiveSEPackSortFilterView, LiveSEPackFilterType, LiveSEPackSortType, LiveSEPack> {
  protected:
    GameText PopupTitle() const override { return DefinedGameTextType::LiveSEPackSortFilter; }
};

// Shows one sound through its button. The mark is set from outside, by the content view.
class LiveSEPackContentCell : public SelectableListItemViewBase<LiveSEMaster::Row> {
  public:
    void UpdateData(const LiveSEMaster::Row& data) override;
    void Select(bool isSelect) { _select->SetActive(isSelect); }
    const LiveSEMaster::Row& Master() const { return _master; }

    MORE_FIELDS(SelectableListItemViewBase<LiveSEMaster::Row>, own(_seButton), _select)

  private:
    Ptr<LiveSEButton> _seButton;
    Ptr<GameObject> _select;
    LiveSEMaster::Row _master;
};

/// The sounds of the selected pack.
class LiveSEPackContentView : public SelectableVerticalGridListManager<LiveSEPackContentCell, LiveSEMaster::Row> {
  public:
    /// Null clears the selection.
    void Select(LiveSEMaster::Row master);

  protected:
    void UpdateData(LiveSEPackContentCell& view, int dataId) override;

  private:
    // Compared with each cell's sound, so the mark follows the sound and not the cell.
    LiveSEMaster::Row _selected;
};

/// Offers a pack that the player does not own.
class LiveSEPurchaseView : public Component {
  public:
    void SetData(LiveSEPack model);
    // Emits the pack set last at the time of the click.
    Stream<LiveSEPack> OnPurchase() const;

    FIELDS(_jacketImage, _purchaseButton, _packNameText, _summaryText, _limitText, _requireStockView)

  private:
    Ptr<RawImage> _jacketImage;
    Ptr<Button> _purchaseButton;
    Ptr<Label> _packNameText, _summaryText, _limitText;
    Ptr<ExchangeItemRequiredView> _requireStockView;
    LiveSEPack _model;
};

} // namespace Zav
