/*
 * Lets the player rearrange the row of favourite stamps and save it. Taps in the row and in the
 * carousel both go to the model, which selects, deselects or exchanges; `Refresh` then copies the
 * model's state to the views. Rows are compared by identity, which is why each empty slot needs an
 * object of its own. Edits stay in the model until `SaveAsync` sends the ids, and the player's
 * data change only after the call has succeeded.
 */
#include "client/scenes/stamps/StampFavoritePresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/popups/FailedCalls.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/sortfilter/CharacterFilterModel.h"
#include "client/ui/sortfilter/CharacterFilterPopup.h"
#include "client/ui/sortfilter/SortFilterButtonView.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/services/IUserService.h"

COMPONENT(Zav::StampFavoritePresenter)

namespace Zav {

using Text = DefinedGameTextType;

// ---- the row of favourites

int StampFavoriteModel::FavoriteStampMaxCount() { return GetValue(CommonValueType::FavoriteStampMaxCount); }

// The row always has the full number of slots. With a maximum of 6 and the saved ids 11 and 12,
// four empty slots follow; ids beyond the maximum are dropped, and an id without a master becomes
// an empty slot.
StampFavoriteModel::StampFavoriteModel() {
    const auto& ids = Player::Data()->FavoriteStamps;
    for (size_t slot = 0; slot < size_t(FavoriteStampMaxCount()); ++slot) {
        const auto stamp = slot < ids.size() ? StampMaster::GetOrDefault(ids[slot]) : nullptr;
        FavoriteStamps.push_back(stamp ? stamp : MakeEmptySlot());
    }
}

std::vector<int> StampFavoriteModel::Ids() const {
    std::vector<int> ids;
    for (const auto& stamp : FavoriteStamps)
        ids.push_back(stamp->Id);
    return ids;
}

bool StampFavoriteModel::HasChangeFavoriteStamp() const {
    auto saved = Player::Data()->FavoriteStamps;
    // Pads with 0, the id of an empty slot, so an empty list equals a row of empty slots.
    saved.resize(FavoriteStamps.size()); // a new player's list is empty
    return Ids() != saved;
}

void StampFavoriteModel::OnSelectStampIcon(const StampMaster::Row& stamp) {
    // The selection is taken away first, so a second tap on the same stamp deselects it, and an
    // exchange ends with nothing selected.
    const auto selected = std::exchange(SelectedStamp, nullptr);
    if (selected == stamp)
        return;
    const bool areBothEmpty = selected && selected->Id == 0 && stamp->Id == 0;
    // The selection just moves on when an exchange would have no effect: between two empty slots,
    // or between two stamps outside the row.
    if (!selected || areBothEmpty || (!IsFavorite(selected) && !IsFavorite(stamp))) {
        SelectedStamp = stamp;
        return;
    }
    // One pass covers both kinds of exchange. In the row A B C, A selected and C tapped gives C B
    // A; A selected and D tapped in the carousel gives D B C.
    for (StampMaster::Row& slot : FavoriteStamps)
        slot = slot == selected ? stamp : slot == stamp ? selected : slot;
}

void StampFavoriteModel::RemoveSelected() {
    std::ranges::replace(FavoriteStamps, SelectedStamp, MakeEmptySlot());
    SelectedStamp = nullptr;
}

// `generate` makes a new object for each slot. With one shared object, an exchange would fill all
// empty slots at once.
void StampFavoriteModel::Clear() { std::ranges::generate(FavoriteStamps, MakeEmptySlot); }

// ---- the screen

Task<> StampFavoritePresenter::InitializeAsync() {
    _titleHeaderModule->UpdateData(Text::FavoriteStamps, Text::Settings);
    // Must exist before the subscriptions below, whose handlers dereference it. Until then
    // `IsChanged` returns false.
    _model.emplace();
    _filter = std::make_shared<CharacterFilterModel>(true);
    _tab->OnSelectChanged(StampTabCategory::Common).Subscribe([this](StampTabCategory category) {
        _model->Category.SetStampCagegory(category);
    });
    _tab->Hide(StampTabCategory::Favorites);
    _model->Category.SelectedCategory().Subscribe([this] { ApplyFilter(); }).AddTo(*this);
    _stampCarousel->OnSelectedChanged().Subscribe([this] { DeselectHidden(); }).AddTo(*this);
    AddSE(_sortTypeButton->OnClickSortTypeButton()).Subscribe([this] { FilterAsync().Forget(); });

    // Both sources share one handler, so that an exchange can begin in either of them.
    for (const Stream<StampMaster::Row>& taps : {_favoriteStamps->OnSelect(), _stampCarousel->OnSetData()})
        AddSE(taps).Subscribe([this](const StampMaster::Row& stamp) { Tap(stamp); }).AddTo(*this);
    AddSE(_okButton->OnClick()).Subscribe([this] { SaveAsync().Forget(); });
    AddSE(_resetButton->OnClick()).Subscribe([this] { ResetAsync().Forget(); });
    _removeButton->OnClick().Subscribe([this] { RemoveFavoriteStamp(); });
    return DisableTransitionSceneBase::InitializeAsync();
}

void StampFavoritePresenter::Tap(const StampMaster::Row& stamp) {
    _model->OnSelectStampIcon(stamp);
    // After an exchange or a deselection nothing is selected, and no stamp is played.
    if (_model->SelectedStamp)
        SoundPlayer::PlayStamp(*_model->SelectedStamp);
    Refresh();
}

void StampFavoritePresenter::ApplyFilter() {
    // Loaded anew on each call, so that a change made in the filter popup takes effect.
    const auto saved = CharacterFilterForStampSaveData::Load();
    _stampCarousel->SetData(
        _model->Category.GetFilterStampsChunked(saved.GetFilteredCharacterIds(), saved.IsOtherSetting));
    UpdateFilterView();
    DeselectHidden();
}

void StampFavoritePresenter::UpdateFilterView() {
    _sortTypeButton->SetButtonTexts(ToText(Text::CharacterFilter), SortDirection::Ascending, _filter->IsFilterEnable());
}

void StampFavoritePresenter::RemoveFavoriteStamp() {
    _model->RemoveSelected();
    Refresh();
}

void StampFavoritePresenter::DeselectHidden() {
    // A stamp selected in the carousel may now be out of sight, and the next tap would exchange
    // something the player cannot see.
    if (!_model->HasFavoriteSelected())
        _model->SelectedStamp = nullptr;
    Refresh();
}

void StampFavoritePresenter::Refresh() {
    _favoriteStamps->SetData(_model->FavoriteStamps);
    _favoriteStamps->Select(_model->SelectedStamp);
    _stampCarousel->SetFavoriteSettingStamps(_model->FavoriteStamps);
    // A selected stamp that is in the row is highlighted there and not in the carousel as well.
    _stampCarousel->SelectData(_model->HasFavoriteSelected() ? nullptr : _model->SelectedStamp);
    ButtonInteractableChange();
}

void StampFavoritePresenter::ButtonInteractableChange() {
    const auto isFilled = [](const StampMaster::Row& stamp) { return stamp->Id > 0; };
    _removeButton->SetInteractable(_model->HasFavoriteSelected() && isFilled(_model->SelectedStamp));
    // A selection blocks the reset, and so does a row that is empty already.
    _resetButton->SetInteractable(!_model->SelectedStamp && std::ranges::any_of(_model->FavoriteStamps, isFilled));
}

Task<> StampFavoritePresenter::FilterAsync() {
    const auto popup = co_await PopupCreator::CreateAsync<CharacterFilterPopup>();
    popup->OnSaveOther().Subscribe(
        [](bool isOn) { CharacterFilterForStampSaveData::Load().SaveOtherToggleSetting(isOn); });
    popup->InitializeOthersToggle(CharacterFilterForStampSaveData::Load().IsOtherSetting);
    co_await popup->ShowAsync(_filter, true);
    const CancellationToken destroyed = DestroyToken();
    co_await popup->WaitHideAsync();
    // The screen may have been destroyed while the popup was open, and its views must not be
    // touched then.
    destroyed.ThrowIfCanceled();
    ApplyFilter();
}

Task<> StampFavoritePresenter::ResetAsync() {
    const CancellationToken destroyed = DestroyToken();
    if (!co_await Popup::ForDeletion(Text::Reset).ShowOkCancelPopupAsync(Text::SetFavoriteStampsConfirm))
        co_return;
    destroyed.ThrowIfCanceled();
    // Changes the model alone; the server learns of it when the player saves.
    _model->Clear();
    Refresh();
}

Task<> StampFavoritePresenter::SaveAsync() {
    // A second tap during the request is ignored.
    if (std::exchange(_isSaving, true))
        co_return;
    // Clears the flag on each way out, including a refusal and an exception.
    const Disposing end = Disposable([this] { _isSaving = false; });
    // Copied before the request, so that the ids stored afterwards are those that were sent, even
    // if the row is edited meanwhile.
    const auto ids = _model->Ids();
    const CancellationToken destroyed = DestroyToken();
    const bool isSaved = co_await OrShowErrorAsync(ApiClient::Create<IUserService>().EditFavoriteStampsAsync(ids));
    destroyed.ThrowIfCanceled();
    if (!isSaved)
        co_return;
    // Stored before going back, because `IsChanged` compares the row with this list and would
    // still report a change.
    Player::Edit().FavoriteStamps = ids;
    BackButtonModule::CheckAndBack();
}

} // namespace Zav
