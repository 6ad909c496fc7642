#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/data/options/LiveSEModels.h"

namespace Zav {

class LoopText;

/// Shows the pack's image as soon as it is loaded. Null shows nothing.
void BindPackImage(const LiveSEPackMaster::Row& pack, Graphic& image);
/// Shows "Up to" and the date; without a date the label's parent is hidden.
void ShowPackLimit(Label& label, std::optional<DateTime> end);

/// The details of a pack of live sounds, with its sale period.
class LiveSEPackDetailPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(LiveSEPackModel model);
    /// Creates and shows the popup for a pack, with the player's ownership state.
    static Task<> ShowAsync(LiveSEPackMaster::Row master);

    MORE_FIELDS(ZavPopupContentBase, _jacketImage, _packName, _categoryName, _summary, _purchaseLimiText,
                _availableLimiText)

  private:
    Ptr<RawImage> _jacketImage;
    Ptr<LoopText> _packName;
    Ptr<Label> _categoryName, _summary, _purchaseLimiText, _availableLimiText;
};

} // namespace Zav
