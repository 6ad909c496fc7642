#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "framework/savedata/SaveData.h"
#include "shared/masters/StockMaster.h"

namespace Zav {

/// How many times the price of a live the player wants to spend of an event's item, whichever that is.
struct EventStockSelectSaveData : Zarodor::SaveData::SaveData<EventStockSelectSaveData> {
    int Multiplier = 1;

    FIELDS(Multiplier)
};

/// One multiple of the price.
class EventStockSelectCell : public Component {
  public:
    void Render(int price, int multiplier);
    /// With the one that is chosen.
    void UpdateView(int multiplier) { _onObject->SetActive(multiplier == _multiplier); }
    /// Its multiplier, for each click.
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

/// Lets the player choose a multiple, also one for which there are too few items now. The choice is saved at once.
class EventStockSelectPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when it is open.
    Task<> ShowAsync(StockMaster::Row stock, int price);

    MORE_FIELDS(ZavPopupContentBase, many(4, _cells), many(1, _images), _beforeNum, _afterNum)

  private:
    void Refresh(int held, int price);

    std::vector<Ptr<EventStockSelectCell>> _cells; ///< each twice the one before
    std::vector<Ptr<RawImage>> _images;
    Ptr<Label> _beforeNum, _afterNum;
};

} // namespace Zav
