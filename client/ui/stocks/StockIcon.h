#pragma once
#include "client/Namespace.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "shared/masters/StockMaster.h"

namespace Zav {

/// Shows the picture of a stock without its frame, as soon as that is there.
Task<> BindFramelessIconAsync(const StockMaster& stock, Graphic& image);

/// The tile of a stock, with a count in its corner. It knows no other kinds of rewards yet.
class StockIcon : public Component {
  public:
    Task<> SetIconAsync(int id, bool holdShowDetail = true, CancellationToken token = {});

    /// Without a colour it keeps the one that it has.
    void SetNumText(int num, std::optional<Color> textColor = {});
    void HideNumText();

    const Event<>& OnClick() const { return _button->OnClick(); }

    FIELDS(_iconImage, _itemNum, own(_button))

  private:
    Ptr<Image> _iconImage;
    Ptr<Label> _itemNum; ///< its parent is the whole badge
    Ptr<Button> _button;
};

} // namespace Zav
