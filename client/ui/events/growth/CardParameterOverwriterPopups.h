#pragma once
#include "client/app/popups/ZavPopupContentBase.h"
#include "client/ui/cards/EventGrowthMemberParametersView.h"
#include "engine/ui/controls/Toggle.h"
#include "shared/player/CardOverwriteParameter.h"

// Popups about the SD cards that members of a growth run leave behind. Each belongs to one card.

namespace Zav {

class StockIcon;

/// An SD card with the parameters and the skill that are on it.
class CardParameterOverwriterCell : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/events/growth/SDCard";

    Task<> SetData(int id, CardOverwriteParameter parameter);

    FIELDS(_stockIcon, _parametersView)

  private:
    Ptr<StockIcon> _stockIcon;
    Ptr<EventGrowthMemberParametersView> _parametersView;
};

/// Announces an SD card that was earned.
class CardParameterOverwriterPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Completes when the popup is open.
    Task<> ShowAsync(int id, CardOverwriteParameter parameter);

    MORE_FIELDS(ZavPopupContentBase, _confirmText, _cell)

  private:
    Ptr<Label> _confirmText;
    Ptr<CardParameterOverwriterCell> _cell;
};

/// Asks whether to keep an SD card in place of another one.
class CardParameterOverwriterSelectConfirmPopup : public ZavPopupContentBase {
  public:
    using ZavPopupContentBase::ShowAsync;
    /// Returns whether the player agreed.
    Task<bool> ShowAsync(int id, CardOverwriteParameter parameter);

    MORE_FIELDS(ZavPopupContentBase, _confirmText, _cell)

  private:
    Ptr<Label> _confirmText;
    Ptr<CardParameterOverwriterCell> _cell;
};

/// Lets the player choose between the SD card that they held and the one that was earned for the same card.
class CardParameterOverwriterSelectPopup : public ZavPopupContentBase {
  public:
    using Choices = OrderedMap<int, CardOverwriteParametersDiff>; ///< by card

    /// Asks for each open choice, one after the other, and removes those that are settled. Does nothing without any.
    static Task<> TryToShowCardParameterOverwriterSelectPopupAsync(int eventId, std::shared_ptr<Choices> unfixedCards);

    using ZavPopupContentBase::ShowAsync;
    /// The popup stays until a choice is saved. Returns false if the event has ended before.
    Task<bool> ShowAsync(int id, int eventId, CardOverwriteParametersDiff diff);

    MORE_FIELDS(ZavPopupContentBase, many(2, _toggleGroup), many(2, _overwriterCells), _selectText)

  private:
    Task<> SaveAsync(int id, int eventId, CardOverwriteParametersDiff diff, std::shared_ptr<bool> isSaved);

    // The held one, and the new one.
    std::vector<Ptr<Toggle>> _toggleGroup;
    std::vector<Ptr<CardParameterOverwriterCell>> _overwriterCells;
    Ptr<Label> _selectText;
    bool _isSaving = false;
};

} // namespace Zav
