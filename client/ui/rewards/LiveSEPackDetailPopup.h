#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/data/options/LiveSEModels.h"

namespace Zav {

class LoopText;

/// Shows the pack's picture as soon as it is loaded. Null shows nothing.
void BindPackImage(const LiveSEPackMaster::Row& pack, Graphic& image);
/// Shows "Up to" and the date; without a date it hides the label's parent.
void ShowPackLimit(Label& label, std::optional<DateTime> end);

/// A pack of live sounds, with its terms.
class LiveSEPackDetailPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    Task<> ShowAsync(LiveSEPackModel model);
    /// Creates the popup for a pack as the player has it, and shows it.
    static Task<> ShowAsync(LiveSEPackMaster::Row master);

    MORE_FIELDS(ZavPopupContentBase, _jacketImage, _packName, _categoryName, _summary, _purchaseLimiText,
                _availableLimiText)

  private:
    Ptr<RawImage> _jacketImage;
    Ptr<LoopText> _packName;
    Ptr<Label> _categoryName, _summary, _purchaseLimiText, _availableLimiText;
};

} // namespace Zav
