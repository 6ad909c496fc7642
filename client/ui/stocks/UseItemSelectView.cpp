#include "client/ui/stocks/UseItemSelectView.h"

#include "client/app/sound/SoundExtensions.h"

COMPONENT(Zav::UseItemView)
COMPONENT(Zav::UseItemSelectView)

namespace Zav {

void UseItemView::Awake() {
    AddSE(*_spinner);
    BindSpinnerInput(_spinner, _inputField, 0);
}

void UseItemView::Initialize(const UseItemModel& model) {
    _icon->SetIconAsync(model.Master->Id, true, DestroyToken()).Forget();
    _itemName->SetText(model.Master->Name);
    UpdateView(model);
}

void UseItemView::UpdateView(const UseItemModel& model) {
    _spinner->SetIntValue(model.UsingNum); // before its bound, which would change it
    _spinner->SetMax(float(model.MaxUsableNum));
    _inputField->SetInteractable(model.MaxUsableNum > 0);
    _icon->SetNumText(model.OwnedNum);
}

Stream<int> UseItemView::OnValueChanged() const {
    return _spinner->OnValueChanged().Select([spinner = _spinner](float) { return spinner->IntValue(); });
}

void UseItemSelectView::Show(std::shared_ptr<UseItemSelectModel> model) {
    for (auto& binding : std::exchange(_bindings, {}))
        binding.Dispose();
    Clear();
    for (size_t i = 0; i < model->ItemModels().size(); ++i) {
        const Ptr<UseItemView> row = GetCell();
        row->gameObject().SetActive(true);
        row->Initialize(model->ItemModels()[i]);
        _bindings.push_back(row->OnValueChanged().Subscribe([model, i](int num) { model->SetUsingNum(i, num); }));
        _bindings.push_back(
            model->OnRecalculated().Subscribe([model, i, row] { row->UpdateView(model->ItemModels()[i]); }));
    }
    for (auto& binding : _bindings)
        binding.AddTo(*this);
}

} // namespace Zav
