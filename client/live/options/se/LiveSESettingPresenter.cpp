/*
 * Runs the screen on which a sound preset is edited and packs are bought. The views report input
 * to the presenter, which changes the model, and the model's streams refresh the views; a pack
 * selection thus ends in ShowPack and a sound selection in both the content and the slot views. A
 * pack that is not owned brings up the purchase view in place of the slots. Slot edits stay local
 * until SaveAsync sends the whole preset and makes it the active one.
 */
#include "client/live/options/se/LiveSESettingPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/options/Option.h"
#include "client/data/player/Player.h"
#include "client/live/options/NotesDesignPreview.h"
#include "client/live/options/se/LiveSEPackViews.h"
#include "client/ui/sortfilter/SortFilterButtonView.h"
#include "client/ui/stocks/ConsumeStockPopup.h"
#include "shared/services/ILiveSEService.h"

COMPONENT(Zav::LiveSESettingPresenter)
COMPONENT(Zav::LiveSESettingDebugStarter)

namespace Zav {
namespace {

/// The music's volume while sounds are tried, relative to the player's setting.
constexpr float QuietRate = 0.2f;

// The player's sounds are replaced last, so a call that throws leaves them as they were.
Task<> SaveAndActivateAsync(LiveSE preset) {
    co_await ApiClient::Create<ILiveSEService>().SetPresetAsync(preset);
    if (!preset.IsActive)
        co_await ApiClient::Create<ILiveSEService>().SetAsync(preset.PresetId);
    Player::Edit().LiveSEs = preset.LiveSEIds;
}

Task<> BuyAsync(int packId) {
    Player::UpdateInventory(co_await ApiClient::Create<ILiveSEService>().BuyAsync(packId));
    // Inserting the id does no harm if the update has already brought it.
    Player::Edit().Inventory.LiveSEPacks.insert(packId);
}

// Opens the screen on the preset marked active, and throws when there is none.
Task<> OpenActivePresetAsync(Ptr<LiveSESettingPresenter> scene) {
    const auto presets = co_await FetchLiveSEPresetsAsync();
    const auto active = std::ranges::find_if(presets, &LiveSE::IsActive);
    if (active == presets.end())
        throw Error("the player has no sound preset");
    co_await scene->InitializeAsync(*active, LiveSEPackSaveData::LoadShared());
}

} // namespace

Task<> LiveSESettingDebugStarter::InitializeAsync(LiveSESettingPresenter& scene) {
    return OpenActivePresetAsync(scene);
}

Task<> LiveSESettingPresenter::InitializeAsync(LiveSE preset, std::shared_ptr<LiveSEPackSaveData> saveData) {
    _saveData = std::move(saveData);
    _titleHeaderModule->UpdateData(DefinedGameTextType::Club, DefinedGameTextType::LiveSESetting);
    _model = std::make_shared<LiveSESettingModel>(Player::Data()->Inventory.LiveSEPacks, std::move(preset), _saveData);
    _notePreview->UpdateNotesAsync(DestroyToken()).Forget();

    BindPackList();
    BindSlots();
    _purchaseView->OnPurchase().Subscribe([this](const Pack& pack) { PurchaseLiveSEPack(pack).Forget(); });
    // Publishes the first selection, so the subscriptions above must be in place to show it.
    UpdatePackList();
    // The list starts with two columns, so one toggle gives the stored single column. Calling it
    // directly, past the button, saves nothing.
    if (_saveData->PackListColumnCount == 1)
        _sePackListView->ChangeColumnCount();
    return Done();
}

void LiveSESettingPresenter::BindPackList() {
    _sePackListView->Initialize(_saveData);
    AddSE(_sePackListView->OnSelected(), OutgameSE::Select).Subscribe([this](const Pack& pack) {
        // Cleared first, so that no sound of the previous pack stays selected under the new one.
        _model->SelectedSE.SetValue(nullptr);
        _model->SelectedPack.SetValue(pack);
    });
    _model->SelectedPack.Changed().Subscribe([this](const Pack& pack) { ShowPack(pack); });
    _model->PackListModel->OnUpdateSetting().Subscribe([this] { UpdatePackList(); }).AddTo(*this);
    AddSE(_sortFilterButtonView->OnClickSortDirectionButton()).Subscribe([this] {
        _model->PackListModel->ToggleSortDirection();
    });
    AddSE(_sortFilterButtonView->OnClickSortTypeButton()).Subscribe([this] { ShowSortFilterAsync().Forget(); });
}

void LiveSESettingPresenter::BindSlots() {
    _packContentView->Initialize();
    _packContentView->OnSelected().Subscribe(
        [this](const LiveSEMaster::Row& sound) { _model->SelectedSE.SetValue(sound); });
    // Both views follow the model, so clearing the sound anywhere removes the mark and updates the
    // slots.
    _model->SelectedSE.Changed().Subscribe([this](const LiveSEMaster::Row& sound) {
        _packContentView->Select(sound);
        _favoriteView->List().RenderSettable(sound);
    });

    _favoriteView->Initialize(_model->CurrentPreset());
    _favoriteView->List().SetData(_model->FavoriteSEs());
    _favoriteView->List().OnSelect().Subscribe([this](const LiveSEModel& cell) { AssignSelectedSE(cell.Slot); });
    // Only the slot that changed is drawn again.
    _model->OnReplaceFavoriteSE().Subscribe(
        [this](int index) { _favoriteView->List().SetData(_model->FavoriteSEs()[size_t(index)], index); });
    _favoriteView->OnRecommend().Subscribe([this] { RecommendAsync().Forget(); });
    _favoriteView->OnSave().Subscribe([this] { SaveAsync().Forget(); });
}

Task<> LiveSESettingPresenter::OpenAsync() {
    FadeVolume(1, QuietRate);
    return DisableTransitionSceneBase::OpenAsync();
}

Task<> LiveSESettingPresenter::CloseAsync() {
    FadeVolume(QuietRate, 1);
    return DisableTransitionSceneBase::CloseAsync();
}

// Scales the player's own volume without changing the option: with a setting of 0.5, opening the
// screen goes from 0.5 to 0.1 and closing it goes back.
void LiveSESettingPresenter::FadeVolume(float fromRate, float toRate) {
    constexpr float Seconds = 0.5f;
    constexpr auto Category = int(SoundVolumeCategory::SystemBgm);
    const float volume = Option::Current().Volumes[Category];
    Tween::Between<float>(fromRate, toRate, Seconds, [volume](float rate) {
        Mixer::Main().SetCategoryVolume(Category, volume * rate);
    }).SetEase(Ease::Linear);
}

// False until InitializeAsync has made the model. A new name in the input field counts even when
// no sound differs.
bool LiveSESettingPresenter::IsChanged() const {
    return _model && (_favoriteView->PresetName() != _model->CurrentPreset().Name || _model->HasChangeFavoriteSE());
}

// ---- packs

void LiveSESettingPresenter::UpdatePackList() {
    const LiveSEPackListModel& packs = *_model->PackListModel;
    const SortFilterSetting& setting = packs.CurrentSetting();
    _sePackListView->SetList(packs.CurrentFilteredData());
    _sortFilterButtonView->SetButtonTexts(LiveSEPackSortType(setting.SortType()), setting.SortDirection(),
                                          packs.IsFilterEnable());
    const Pack selected = _model->SelectedPack.Value();
    // Keeps the selected pack if it is still listed, else takes the first; null when the filter
    // leaves nothing.
    const Pack pack = packs.FindOrFirst(selected ? selected->Id() : 0);
    if (pack != selected)
        _model->SelectedSE.SetValue(nullptr);
    // Forces the value, because the new list must be shown with its selection even when the pack
    // is the same.
    _model->SelectSEPack(pack);
}

void LiveSESettingPresenter::ShowPack(const Pack& pack) {
    // Sorting or filtering publishes the same pack again; this check keeps that from marking it as
    // read anew.
    if (pack && (pack->IsNew || pack->Id() != _saveData->SelectedPackId)) {
        pack->MarkAsRead();
        _saveData->SelectedPackId = pack->Id();
        _saveData->MarkAsRead({pack->Id()});
    }
    _sePackListView->Select(pack);
    _packContentView->SetList(_model->SelectedContents());
    UpdateSettingViews(pack);
}

void LiveSESettingPresenter::UpdateSettingViews(const Pack& packModel) {
    // With no pack selected the slots stay visible, as there is nothing to buy.
    const bool notOwned = packModel && !packModel->IsOwned;
    _purchaseView->gameObject().SetActive(notOwned);
    if (notOwned)
        _purchaseView->SetData(packModel);
    _favoriteView->gameObject().SetActive(!notOwned);
    _favoriteView->List().RenderSettable(_model->SelectedSE.Value());
    _favoriteView->SetInteractableSaveButton(!notOwned);
    // Without a pack the contents are empty and the button stays off, which lets RecommendAsync
    // dereference the pack.
    _favoriteView->SetInteractableRecommendButton(
        !notOwned && std::ranges::any_of(_model->SelectedContents(), &LiveSEMaster::IsPreset));
    // Also shows the flags that ShowPack or a purchase has changed in the pack models.
    _sePackListView->UpdateViews();
}

Task<> LiveSESettingPresenter::ShowSortFilterAsync() {
    const auto popup = co_await PopupCreator::CreateAsync<LiveSEPackSortFilterPopup>();
    co_await popup->EditAsync(_model->PackListModel);
}

Task<bool> LiveSESettingPresenter::ConfirmPurchaseAsync(Pack pack) {
    if (!pack->CanPurchase(false)) { // its sale has ended since the screen was opened
        co_await Popup().ShowApiErrorPopupAsync(int(ApiStatusCode::TermsNotValid));
        UpdateSettingViews(pack);
        co_return false;
    }
    const auto purchase = pack->Master->PurchaseMaster();
    const auto stock = StockMaster::Get(purchase->RequiredStockId);
    const int amount = purchase->RequiredAmount;
    // The sale was checked above, so what can fail here is the player's stock.
    if (!pack->CanPurchase(true)) {
        co_await ShortageStockPopup::ShowAsync(stock, amount);
        co_return false;
    }
    const bool isDiamond = std::ranges::count(StockMaster::DiamondIds, stock->Id) > 0;
    // Diamonds are named with their amount: 300 of a stock called X reads "300X", any other stock
    // just "X".
    const std::string item = (isDiamond ? std::to_string(amount) : "") + stock->Name;
    const ConsumeStockPopupModel question{
        .Text = Format(DefinedGameTextType::ConsumItemsToPurchaseLiveSEPackConfirm, item, pack->Master->Name),
        .StockMaster = stock,
        .ConsumeNum = amount};
    co_return (co_await ShowPopupAsync<ConsumeStockPopup>(question, DefinedGameTextType::Cancel,
                                                          DefinedGameTextType::Purchase))
        .first;
}

Task<> LiveSESettingPresenter::PurchaseLiveSEPack(Pack pack) {
    if (!co_await ConfirmPurchaseAsync(pack))
        co_return;
    if (co_await TryLiveSECallAsync(BuyAsync(pack->Id()))) {
        // BuyAsync has already changed the inventory. The model must follow before
        // UpdateSettingViews reads its owned flag.
        pack->UpdateOwnedFlag();
        co_await Popup(DefinedGameTextType::PurchaseComplete)
            .ShowOkPopupAsync(Format(DefinedGameTextType::LiveSEPackPurchased, pack->Master->Name));
    }
    UpdateSettingViews(pack); // also if the sale has ended during the question
}

// ---- the preset

void LiveSESettingPresenter::AssignSelectedSE(LiveSECategory slot) {
    // Keeps the sound, since the selection is cleared below before the sound is last used.
    const LiveSEMaster::Row sound = _model->SelectedSE.Value();
    // A slot that refuses the sound leaves it selected, so another slot can be tried.
    if (!sound || !_model->SetFavoriteSE(slot, *sound))
        return;
    _model->SelectedSE.SetValue(nullptr);
    SoundPlayer::SE().Play(OutgameSE::OK);
    if (!sound->IsLongLoop()) // a click on a looping sound does not play it, so there is nothing to skip
        _evaluationView->Pause();
}

Task<> LiveSESettingPresenter::RecommendAsync() {
    // Fetched before the question, so the pack that is named is also the one applied.
    const Pack pack = _model->SelectedPack.Value();
    if (co_await Popup().ShowOkCancelPopupAsync(
            Format(DefinedGameTextType::LiveSEPackRecommendConfirm, pack->Master->Name)))
        _model->SetRecommendSEs(*pack);
}

Task<> LiveSESettingPresenter::SaveAsync() {
    LiveSE preset = _model->CurrentPreset();
    preset.Name = _favoriteView->PresetName();
    // Rebuilt from the edited slots; a slot without a sound gets no entry, so an old id cannot
    // linger.
    preset.LiveSEIds.clear();
    for (const LiveSEModel& slot : _model->FavoriteSEs())
        if (slot.Master)
            preset.LiveSEIds[slot.Slot] = slot.Id();
    if (!co_await TryLiveSECallAsync(SaveAndActivateAsync(preset))) {
        // Only the name goes back; the edited slots remain for another try.
        _favoriteView->ResetName();
        co_return;
    }
    // Makes IsChanged false before the screen is left.
    _model->UpdatePreset(std::move(preset));
    BackButtonModule::CheckAndBack();
}

} // namespace Zav
