#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "framework/savedata/SaveData.h"
#include "shared/masters/StockMaster.h"

namespace Zav {

/// The chosen multiple of a live's price in event items. It is shared by all events.
struct EventStockSelectSaveData : Zarodor::SaveData::SaveData<EventStockSelectSaveData> {
    int Multiplier = 1;

    FIELDS(Multiplier)
};

/// A selectable multiple of the price.
class EventStockSelectCell : public Component {
  public:
    void Render(int price, int multiplier);
    /// Highlights the cell if its multiple is the selected one.
    void UpdateView(int multiplier) { _onObject->SetActive(multiplier == _multiplier); }
    /// Publishes the cell's multiplier on each click.
    Stream<int> OnSelect() const {
        return _button->OnClick().Select([this](Unit) { return _multiplier; });
    }

    FIELDS(_useAmount, _multiplierText, own(_button), _onObject)

  private:
    Ptr<Label> _useAmount, _multiplierText;
    Ptr<Button> _button;
    Ptr<GameObject> _onObject;
    int _multiplier = 0;
};

/// Lets the player choose a multiple, even if they currently have too few items for it. The choice is saved at once.
class EventStockSelectPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(StockMaster::Row stock, int price);

    MORE_FIELDS(ZavPopupContentBase, many(4, _cells), many(1, _images), _beforeNum, _afterNum)

  private:
    void Refresh(int held, int price);

    std::vector<Ptr<EventStockSelectCell>> _cells; ///< each multiple is twice the previous one
    std::vector<Ptr<RawImage>> _images;
    Ptr<Label> _beforeNum, _afterNum;
};

} // namespace Zav
