#include "client/scenes/club/djbooth/MedleyEditListView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/club/share/SharePopups.h"
#include "client/ui/controls/ZavInputField.h"
#include "client/ui/lists/Swapper.h"
#include "client/ui/music/MedleyIconGrid.h"

COMPONENT(Zav::MedleyEditListCell)
COMPONENT(Zav::MedleyEditListView)

namespace Zav {

// ---- one set list

void MedleyEditListCell::Awake() {
    for (const auto& button : {_editButton, _openButton, _saveButton, _playButton, _swapCellCoverButton})
        AddSE(button->OnClick());
    AddSE(_shareButton->OnClick()).Subscribe([this] { SetlistSharePopup::OpenAsync(_medley).Forget(); });
}

void MedleyEditListCell::UpdateData(const DJBoothMedley& medley) {
    _medley = medley;
    SetlistId = medley.SetlistId;
    _medleyName->SetText(medley.Title);
    _medleyIcon->SetData(medley.GetMusics(), true, false);
    _openButtonText->SetText(ToText(medley.IsActive ? DefinedGameTextType::IsPublic : DefinedGameTextType::MakePublic));
    UpdateButtons(medley);
    UpdateSwapModeView();
}

void MedleyEditListCell::UpdateButtons(const DJBoothMedley& medley) {
    const MedleyEditListContext& context = *Context();
    const bool isFree = !context.IsSwapMode, isEditable = isFree && !context.IsSavePopup;
    const bool isValid = medley.IsValidMedley(DateTimeHelper::Now());
    const bool canSave = context.IsSavePopup && !medley.IsActive;
    _medleyName->SetInteractable(isFree);
    _shareButton->SetInteractable(isEditable && isValid && medley.IsActive);
    _editButton->SetInteractable(isEditable);
    // At least one set list must stay public.
    _openButton->SetInteractable(isEditable && isValid && (!medley.IsActive || context.OpenMedlaysCount >= 2));
    _playButton->SetInteractable(isEditable && isValid);
    _saveButton->SetInteractable(isFree && canSave);
    _openButton->gameObject().SetActive(!canSave);
    _saveButton->gameObject().SetActive(canSave);
}

void MedleyEditListCell::UpdateSwapModeView() {
    _selectedFrameObject->SetActive(Context()->IsSwapMode && Context()->SelectedSetlistId == SetlistId);
    _swapCellCoverButton->gameObject().SetActive(Context()->IsSwapMode);
}

const Event<>& MedleyEditListCell::OnPushEditButton() const { return _editButton->OnClick(); }
const Event<>& MedleyEditListCell::OnPushOpenButton() const { return _openButton->OnClick(); }
const Event<>& MedleyEditListCell::OnPushSaveButton() const { return _saveButton->OnClick(); }
const Event<>& MedleyEditListCell::OnPushPlayButton() const { return _playButton->OnClick(); }
const Event<>& MedleyEditListCell::OnPushSwapCoverButton() const { return _swapCellCoverButton->OnClick(); }
const Stream<std::string>& MedleyEditListCell::OnEditMedleyName() const { return _medleyName->OnEndEdit(); }

// ---- the list

void MedleyEditListView::UpdateView(std::vector<DJBoothMedley> medleys, int scrollIndex, bool isSavePopup) {
    _swapper->Initialize();
    _context = std::make_shared<MedleyEditListContext>(
        MedleyEditListContext{.IsSavePopup = isSavePopup,
                              .OpenMedlaysCount = int(std::ranges::count(medleys, true, &DJBoothMedley::IsActive))});
    Initialize(_context);
    SetList(std::move(medleys));
    if (scrollIndex > 0 && scrollIndex < DataList().Count())
        ScrollTo(scrollIndex, {.Mode = Zarodor::List::ScrollSnapMode::TopLeft});
}

void MedleyEditListView::ListenTo(MedleyEditListCell& cell) {
    const auto forward = [&](const Event<>& event, const Subject<int>& subject) {
        event.Subscribe([&cell, &subject] { subject.Publish(cell.ID()); });
    };
    forward(cell.OnPushEditButton(), _onClickEdit);
    forward(cell.OnPushOpenButton(), _onClickOpen);
    forward(cell.OnPushSaveButton(), _onClickSave);
    forward(cell.OnPushPlayButton(), _onClickPlay);
    cell.OnEditMedleyName()
        .Subscribe([this, &cell](const std::string& title) { _onEditMedleyName.Publish({title, cell.ID()}); })
        .AddTo(cell);
    cell.OnPushSwapCoverButton().Subscribe([this, &cell] { SelectForSwap(cell); });
}

void MedleyEditListView::SelectForSwap(const MedleyEditListCell& cell) {
    if (!_swapper->IsActive())
        return;
    auto& selected = _context->SelectedSetlistId;
    if (!selected)
        selected = cell.SetlistId;
    else if (selected == cell.SetlistId)
        selected.reset();
    UpdateViews();
    _swapper
        ->SelectSwapTargetAsync(cell.ID(), cell.gameObject().rect(),
                                [this](int first, int second) { return SwapAsync(first, second); })
        .Forget();
}

Task<> MedleyEditListView::SwapAsync(int first, int second) {
    co_await OnSwap(first, second);
    _context->SelectedSetlistId.reset();
    UpdateViews();
}

void MedleyEditListView::Refresh(std::vector<DJBoothMedley> medleys) {
    *DataList() = std::move(medleys);
    UpdateViews();
}

void MedleyEditListView::SetOpenMedleyCount(int count) {
    _context->OpenMedlaysCount = count;
    UpdateViews();
}

void MedleyEditListView::Update() {
    if (!_context || _context->IsSwapMode == _swapper->IsActive())
        return;
    _context->IsSwapMode = _swapper->IsActive();
    _context->SelectedSetlistId.reset();
    UpdateViews();
}

} // namespace Zav
