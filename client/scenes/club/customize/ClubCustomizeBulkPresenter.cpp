/*
 * Lets the player rearrange the club in a working copy and saves the result in one go.
 * InitializeAsync remembers the items of the copy, and each tap on a list item then toggles it in
 * that copy. Both ways out compare the copy with the remembered items: the decide button saves
 * only a real change, and the back button asks before dropping one.
 */
#include "client/scenes/club/customize/ClubCustomizeBulkPresenter.h"

#include "client/app/ZavDebugStarter.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/club/customize/ClubDeckHelper.h"
#include "client/scenes/club/customize/ClubItemListViews.h"
#include "client/scenes/club/customize/LookAtSpot.h"
#include "framework/input/InputBlockController.h"

COMPONENT(Zav::ClubCustomizeBulkPresenter)

namespace Zav {

Task<> ClubCustomizeBulkPresenter::InitializeAsync() {
    co_await ClubCustomizePresenterBase::InitializeAsync(_itemList);
    // The edit copy already lacks expired items, so an item that had expired before does not count
    // as a change. This has to be read before the player can place anything.
    _originalItemIds = _model->EditCopy().ItemIds;
    _statusHeaderModule->DisableButtons();
    _menuButtonModule->Disable();
    _menuButtonModule->DisableHome();
    _backButtonModule->OnClickInScene().Subscribe([this] { LeaveAsync().Forget(); }).AddTo(*this);
    _itemList->OnSelected()
        .Subscribe([this](const std::shared_ptr<ClubItem>& item) { PlaceAsync(item).Forget(); })
        .AddTo(*this);
    AddSE(_decideButton->OnClick()).Subscribe([this] { DecideAsync().Forget(); });
    co_await ClubCustomizePresenterBase::InitializeAsync();
}

void ClubCustomizeBulkPresenter::Render() {
    ClubCustomizePresenterBase::Render();
    LookAtSpot(*_clubCamera, *_ground, *_model->SelectedSpot.Value());
}

bool ClubCustomizeBulkPresenter::IsChanged() const {
    // Compares the contents regardless of insertion order: {1: 10, 2: 20} equals {2: 20, 1: 10},
    // so taking an item off and putting it back is no change.
    const auto sort = [](const OrderedMap<int, int>& items) { return std::map<int, int>(items.begin(), items.end()); };
    return sort(_originalItemIds) != sort(_model->CurrentDeck().ItemIds);
}

Task<> ClubCustomizeBulkPresenter::PlaceAsync(std::shared_ptr<ClubItem> item) {
    const bool isPlaced = Toggle(_model->EditCopy(), *item);
    // The cells compare their item with the edited deck, so they must be refreshed after the
    // toggle to move the frame.
    _itemList->UpdateViews();
    return ShowItemAsync(item, isPlaced);
}

Task<> ClubCustomizeBulkPresenter::DecideAsync() {
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing(); // a second tap would go back twice
    if (IsChanged()) {
        // A copy, so that the saved layout and the thumbnail match across the two awaits.
        const ClubDeck deck = _model->CurrentDeck();
        co_await ClubDeckHelper::SaveAsync(deck);
        co_await TakeThumbnailAsync(deck);
    }
    BackButtonModule::CheckAndBack();
}

Task<> ClubCustomizeBulkPresenter::LeaveAsync() {
    const bool isChanged = IsChanged();
    SoundPlayer::SE().Play(isChanged ? OutgameSE::OK : OutgameSE::Cancel);
    // Without changes the question is skipped and the screen closes at once. With changes,
    // declining keeps the screen open and the edits intact.
    if (!isChanged ||
        co_await Popup::ForDeletion().ShowOkCancelPopupAsync(DefinedGameTextType::ReturnWithoutSavingChangesConfirm))
        BackButtonModule::CheckAndBack();
}

class ClubCustomizeBulkDebugStarter : public ZavDebugStarter<ClubCustomizeBulkPresenter> {};

} // namespace Zav

COMPONENT(Zav::ClubCustomizeBulkDebugStarter)
