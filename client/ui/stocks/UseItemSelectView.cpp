/*
 * Draws the rows for choosing item numbers and keeps them synchronized with a model in both
 * directions. A row's spinner feeds its number to the model, and a recalculation makes the rows
 * take over their number, limit and owned count again. Showing another model first cuts the
 * connections to the previous one.
 */
#include "client/ui/stocks/UseItemSelectView.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/ui/controls/Marquee.h"

COMPONENT(Zav::UseItemView)
COMPONENT(Zav::UseItemSelectView)

namespace Zav {

void UseItemView::Awake() {
    AddSE(*_spinner);
    BindSpinnerInput(_spinner, _inputField, 0);
}

void UseItemView::Initialize(const UseItemModel& model) {
    const CancellationToken token = _itemNameLoopTextCanceller.Token();
    _icon->SetIconAsync(model.Master->Id).Forget();
    PlayMarquee(*_itemName, model.Master->Name, token);
    _emphasisImage->SetActive(false);
    UpdateView(model);
}

void UseItemView::UpdateView(const UseItemModel& model) {
    // Each step may notify the model, so the value must not be clamped to an intermediate maximum.
    const int chosen = model.UsingNum, most = model.MaxUsableNum;
    // With an old maximum of 2 and a new state of 5 out of 8, the maximum goes to 8 before 5 is
    // set. With 8 falling to 3, it stays at 8 until the value is set, and drops to 3 last.
    _spinner->SetMax(std::max(_spinner->Max(), float(most)));
    _spinner->SetIntValue(chosen);
    _spinner->SetMax(float(most));
    _inputField->SetInteractable(most > 0);
    _icon->SetNumText(model.OwnedNum);
}

Stream<int> UseItemView::OnValueChanged() const {
    return _spinner->OnValueChanged().Select([spinner = _spinner](float) { return spinner->IntValue(); });
}

void UseItemSelectView::Show(std::shared_ptr<UseItemSelectModel> model) {
    // Must come before the rows are cleared and used again; otherwise a row's new number would
    // also reach the old model through its old subscription.
    for (auto& binding : std::exchange(_bindings, {}))
        binding.Dispose();
    Clear();
    for (size_t i = 0; i < model->ItemModels().size(); ++i) {
        const Ptr<UseItemView> row = CreateUseItemView();
        row->Initialize(*model->ItemModels()[i]);
        if (model->ItemModels()[i]->IsEmphasized())
            row->ShowEmphasisFrame();
        // The index links the row to its item, so the model's list must keep its order while it is
        // shown. The captured pointer keeps the model alive as long as the subscription.
        _bindings.push_back(row->OnValueChanged().Subscribe([model, i](int num) { model->SetUsingNum(i, num); }));
        _bindings.push_back(
            model->OnRecalculated().Subscribe([model, i, row] { row->UpdateView(*model->ItemModels()[i]); }));
    }
    for (auto& binding : _bindings)
        binding.AddTo(*this);
    _notFoundMessage->gameObject().SetActive(model->ItemModels().empty());
}

UseItemView& UseItemSelectView::CreateUseItemView() {
    UseItemView& row = GetCell();
    row.gameObject().SetActive(true);
    return row;
}

void UseItemSelectView::SetNotFoundMessage(const std::string& message) {
    if (message.empty())
        return _notFoundMessage->gameObject().SetActive(false);
    _notFoundMessage->SetMessage(message);
    ShowNotFoundMessage();
}

} // namespace Zav
