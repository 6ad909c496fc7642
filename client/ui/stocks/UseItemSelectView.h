#pragma once
#include "client/ui/controls/LoopText.h"
#include "client/ui/controls/NotFoundMessage.h"
#include "client/ui/controls/SpinnerInput.h"
#include "client/ui/lists/ReusableList.h"
#include "client/ui/stocks/StockIcon.h"
#include "client/ui/stocks/UseItemSelectModel.h"
#include "framework/AutoCancellationTokenSource.h"

namespace Zav {

/// The row of an item, in which the player selects or enters the number to use.
class UseItemView : public Component {
  public:
    void Initialize(const UseItemModel& model);
    void UpdateView(const UseItemModel& model);
    /// Highlights the row until it is initialized again.
    void ShowEmphasisFrame() { _emphasisImage->SetActive(true); }
    /// Publishes the selected number at once and after each change.
    Stream<int> OnValueChanged() const;

    void Awake() override;

    FIELDS(_icon, _itemName, _inputField, _spinner, _emphasisImage)

  private:
    Ptr<StockIcon> _icon;
    Ptr<LoopText> _itemName;
    Ptr<InputField> _inputField;
    Ptr<Zarodor::UI::Spinner> _spinner;
    Ptr<GameObject> _emphasisImage;
    Zarodor::AutoCancellationTokenSource _itemNameLoopTextCanceller{*this};
};

class UseItemSelectView : public ReusableList<UseItemView> {
  public:
    static constexpr std::string_view TemplatePath = "ui/stocks/UseItemSelectView";

    /// Shows a row for each item, or the message for an empty list. Rows and model are kept synchronized until the next
    /// call.
    void Show(std::shared_ptr<UseItemSelectModel> model);

    /// Shows one more row, for owners that connect the rows themselves.
    UseItemView& CreateUseItemView();
    void ShowNotFoundMessage() { _notFoundMessage->gameObject().SetActive(true); }
    /// Shows the message; an empty one hides it.
    void SetNotFoundMessage(const std::string& message);

    MORE_FIELDS(ReusableList<UseItemView>, _notFoundMessage)

  private:
    Ptr<NotFoundMessage> _notFoundMessage;
    std::vector<Disposable> _bindings;
};

} // namespace Zav
