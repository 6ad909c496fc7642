/*
 * Shows the player's sound presets and carries out what the cells ask for. The popup fetches the
 * presets, wraps each in a shared model and gives these to the list view, which merges the streams
 * of its cells into one stream per action. Renaming and resetting both go through SavePresetAsync,
 * which changes a model only after the server has accepted the edit. The player's current sounds
 * are kept in step with the preset that is active.
 */
#include "client/live/options/se/LiveSEPresetListPopup.h"

#include "client/api/ApiClient.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/data/saves/LiveSEPackSaveData.h"
#include "client/live/options/se/LiveSEPresetListView.h"
#include "client/live/options/se/LiveSESettingPresenter.h"
#include "framework/extensions/StringExtensions.h"
#include "shared/services/ILiveSEService.h"

COMPONENT(Zav::LiveSEPresetListCell)
COMPONENT(Zav::LiveSEPresetListView)
COMPONENT(Zav::LiveSEPresetListPopup)

namespace Zav {

void LiveSEPresetListCell::UpdateData(const LiveSEPreset& model) {
    _model = model;
    ResetPresetName();
    // Cells beyond the preset's sounds are hidden: with 8 cells and 6 sounds, indexes 6 and 7 are
    // switched off.
    for (size_t i = 0; i < _contents.size(); ++i) {
        _contents[i]->gameObject().SetActive(i < model->SEModels.size());
        if (i < model->SEModels.size())
            _contents[i]->SetData(model->SEModels[i]);
    }
    const bool isActive = model->Preset.IsActive;
    _editButton->SetInteractable(ZavPopupContentBase::MayLeaveScreen());
    _applyButton->SetInteractable(!isActive);
    _applyText->SetText(
        ToText(isActive ? DefinedGameTextType::LiveSEPresetApplied : DefinedGameTextType::LiveSEPresetApply));
}

Stream<LiveSEPreset> LiveSEPresetListCell::OnClick(const Button& button) const {
    // The model is read at the click, so the stream follows the preset the cell shows by then.
    return AddSE(button.OnClick().Select([this](Unit) { return _model; }));
}

Stream<std::pair<std::string, LiveSEPreset>> LiveSEPresetListCell::OnEditPresetName() const {
    return _presetName->OnEndEdit().Select([this](const std::string& name) { return std::pair(name, _model); });
}

void LiveSEPresetListView::UpdateView(std::vector<LiveSEPreset> models) {
    Initialize();
    SetList(std::move(models));
    // The relays come after SetList, which supplies the cells. Each call adds new ones, so a cell
    // that stayed through a second call would publish twice.
    const auto relay = []<class T>(const Stream<T>& from, const Subject<T>& to) {
        from.Subscribe([&to](const T& value) { to.Publish(value); });
    };
    for (const auto& cell : Views()) {
        relay(cell->OnClickEditButton(), _onClickEdit);
        relay(cell->OnClickResetButton(), _onClickReset);
        relay(cell->OnClickApplyButton(), _onClickApply);
        relay(cell->OnEditPresetName(), _onEditPresetName);
    }
}

void LiveSEPresetListView::ResetPresetNames() {
    for (const auto& cell : Views())
        cell->ResetPresetName();
}

// ---- the popup

Task<> LiveSEPresetListPopup::ShowAsync() {
    SetTitle(DefinedGameTextType::LiveSEPresetList);
    for (LiveSE& preset : co_await FetchLiveSEPresetsAsync())
        _presetModels.push_back(std::make_shared<LiveSEPresetModel>(std::move(preset)));
    const bool hasOldPacks = Player::ValidateAvailableLivSEs(Player::Edit().LiveSEs);
    // An id without a master is dropped along with those whose term is over.
    std::erase_if(Player::Edit().Inventory.LiveSEPacks, [](int id) {
        const auto pack = LiveSEPackMaster::GetOrDefault(id);
        return !pack || !IsValidTerm(*pack);
    });

    Listen();
    _listView->UpdateView(_presetModels);
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
    if (hasOldPacks)
        co_await Popup().ShowOkPopupAsync(DefinedGameTextType::LiveSEPackEndAvailableTime);
}

void LiveSEPresetListPopup::Listen() {
    _listView->OnClickReset().Subscribe([this](const Model& model) { ResetAsync(model).Forget(); });
    _listView->OnClickApply().Subscribe([this](const Model& model) { ApplyAsync(model).Forget(); });
    _listView->OnClickEdit().Subscribe([this](const Model& model) { Edit(model); });
    _listView->OnEditPresetName().Subscribe([this](const std::pair<std::string, Model>& edit) {
        const auto& [name, model] = edit;
        // Works on a copy, so the model keeps the old name if saving fails.
        LiveSE edited = model->Preset;
        // Ending the edit without a new name sends nothing.
        if (std::exchange(edited.Name, name) != name)
            SavePresetAsync(model, std::move(edited)).Forget();
    });
}

Task<bool> LiveSEPresetListPopup::SavePresetAsync(Model model, LiveSE edited) {
    const bool isSaved = co_await TryLiveSECallAsync(ApiClient::Create<ILiveSEService>().SetPresetAsync(edited));
    if (isSaved) {
        // The defaults are added after the call, so the server has received the ids without them.
        LiveSE::AddDefaultSEToEmptyLiveSEs(edited.LiveSEIds);
        // The preset may have been applied while the call ran, so the model's flag counts and not
        // the copy's.
        edited.IsActive = model->Preset.IsActive;
        if (edited.IsActive) // the server uses it at once
            Player::Edit().LiveSEs = edited.LiveSEIds;
        model->UpdatePreset(std::move(edited));
    }
    // The view is checked because it may be gone after the wait. A failure puts the stored names
    // back into the input fields.
    if (_listView && isSaved)
        _listView->UpdateViews();
    else if (_listView)
        _listView->ResetPresetNames();
    co_return isSaved;
}

Task<> LiveSEPresetListPopup::ResetAsync(Model model) {
    if (!co_await Popup::ForDeletion().ShowOkCancelPopupAsync(Format(
            DefinedGameTextType::LiveSEPresetResetConfirm, Zarodor::Extensions::UnableRichText(model->Preset.Name))))
        co_return;
    LiveSE emptied = model->Preset;
    emptied.LiveSEIds.clear();
    // The flag is read after the save, and an active preset is then applied again with its new
    // sounds.
    if (co_await SavePresetAsync(model, std::move(emptied)) && model->Preset.IsActive)
        co_await ApplyAsync(model);
}

Task<> LiveSEPresetListPopup::ApplyAsync(Model model) {
    if (!co_await TryLiveSECallAsync(ApiClient::Create<ILiveSEService>().SetAsync(model->Preset.PresetId)))
        co_return;
    Player::Edit().LiveSEs = model->Preset.LiveSEIds;
    // Exactly the applied preset keeps the flag, so the others get their apply button back.
    for (const Model& each : _presetModels)
        each->Preset.IsActive = each == model;
    if (_listView)
        _listView->UpdateViews();
}

void LiveSEPresetListPopup::Edit(const Model& model) {
    // Captures the shared model and not the popup, which is being hidden while the scene loads.
    Zarodor::Scene::SceneManager::LoadSceneAsync<LiveSESettingPresenter>([model](LiveSESettingPresenter& screen) {
        return screen.InitializeAsync(model->Preset, LiveSEPackSaveData::LoadShared());
    }).Forget();
    HideAsync().Forget();
}

} // namespace Zav
