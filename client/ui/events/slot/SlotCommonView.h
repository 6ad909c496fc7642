#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/controls/Button.h"
#include "shared/events/EventSlot.h"
#include "shared/masters/EventMaster.h"

namespace Zav {

/// What all screens of a slot event show: what a spin costs, the characters of the best prizes, the way to the machine.
class SlotCommonView : public Component {
  public:
    void Initialize(EventMaster::Row master, std::shared_ptr<EventSlotData> data);

    FIELDS(optional(_requiredStockText), _sdCharaImages, optional(_requiredStockIcon), optional(_slotStartButton))

  private:
    void ShowStock(int stockId);
    void ShowCharacters();

    Ptr<Label> _requiredStockText;
    std::vector<Ptr<RawImage>> _sdCharaImages;
    Ptr<RawImage> _requiredStockIcon;
    Ptr<Button> _slotStartButton;
};

} // namespace Zav
