#pragma once
#include "client/ui/controls/SpinnerInput.h"
#include "client/ui/lists/ReusableList.h"
#include "client/ui/stocks/StockIcon.h"
#include "client/ui/stocks/UseItemSelectModel.h"

namespace Zav {

/// The row of one kind of item, where the player chooses how many to use.
class UseItemView : public Component {
  public:
    void Initialize(const UseItemModel& model);
    void UpdateView(const UseItemModel& model);
    /// The chosen number, now and after each change.
    Stream<int> OnValueChanged() const;

    void Awake() override;

    FIELDS(_icon, _itemName, _inputField, _spinner)

  private:
    Ptr<StockIcon> _icon;
    Ptr<Label> _itemName;
    Ptr<InputField> _inputField;
    Ptr<Zarodor::UI::Spinner> _spinner;
};

class UseItemSelectView : public ReusableList<UseItemView> {
  public:
    /// A row for each item. Rows and model follow each other until it is given another one.
    void Show(std::shared_ptr<UseItemSelectModel> model);

  private:
    std::vector<Disposable> _bindings;
};

} // namespace Zav
