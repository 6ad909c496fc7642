#include "client/scenes/club/djbooth/MedleyEditListPopup.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/popups/Popup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/tutorial/PopupTutorialButton.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/scenes/club/djbooth/DJBoothMedleyEditPresenter.h"
#include "client/scenes/club/djbooth/MedleyEditListView.h"
#include "client/scenes/medley/MedleyDifficultySelectPresenter.h"
#include "client/ui/popups/RecordPopups.h"
#include "framework/extensions/StringExtensions.h"
#include "framework/scene/SceneManager.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/services/IDJBoothService.h"

COMPONENT(Zav::MedleyEditListPopup)

namespace Zav {
namespace {

IDJBoothService Service() { return ApiClient::Create<IDJBoothService>(); }

} // namespace

Task<> MedleyEditListPopup::ShowAsync(std::shared_ptr<UserClubResponse> model, int scrollIndex,
                                      std::optional<std::vector<int>> saveMedley) {
    _model = std::move(model);
    Listen();
    _medleyEditListView->UpdateView(_model->Medleys, scrollIndex, saveMedley.has_value());
    _saveMedley = std::move(saveMedley).value_or(std::vector<int>());
    const auto close = co_await AddBottomTutorialButtonAsync();
    MakeCloseButton(*close, "Close", false);
    JoinTutorial(*close, TutorialButtonType::ClubSetlist_Close, *this);
    co_await ShowAsync();
}

void MedleyEditListPopup::Listen() {
    _medleyEditListView->OnClickEdit().Subscribe([this](int index) { Edit(index); }).AddTo(*this);
    _medleyEditListView->OnClickPlay().Subscribe([this](int index) { PlayAsync(index).Forget(); }).AddTo(*this);
    _medleyEditListView->OnClickOpen().Subscribe([this](int index) { ToggleOpenAsync(index).Forget(); }).AddTo(*this);
    _medleyEditListView->OnClickSave().Subscribe([this](int index) { SaveAsync(index).Forget(); }).AddTo(*this);
    _medleyEditListView->OnEditMedleyName()
        .Subscribe([this](const std::pair<std::string, int>& edit) { RenameAsync(edit.second, edit.first).Forget(); })
        .AddTo(*this);
    _medleyEditListView->OnSwap = [this](int first, int second) { return SwapAsync(first, second); };
}

void MedleyEditListPopup::Refresh() { _medleyEditListView->Refresh(_model->Medleys); }

Task<bool> MedleyEditListPopup::CheckAsync(int index, DefinedGameTextType action) {
    const Ptr<MedleyEditListPopup> self = *this;
    return CheckOwnedMusicAsync(
        Medley(index), action,
        [self] {
            if (self)
                self->Refresh();
        },
        [self] {
            if (self)
                self->HideAsync().Forget();
        });
}

// ---- other screens

void MedleyEditListPopup::Edit(int index) {
    OpenScreenAsync<DJBoothMedleyEditPresenter>(Medley(index).SetlistId).Forget();
    HideAsync().Forget();
    _onLoadScene.Publish(index);
}

Task<> MedleyEditListPopup::PlayAsync(int index) {
    if (!co_await CheckAsync(index, DefinedGameTextType::Play))
        co_return;
    const auto live = std::make_shared<LiveStartInfo>();
    live->IsEditingMedley = true;
    live->SetDJBoothData(*_model, Medley(index).Title, false);
    MedleyDifficultySelectPresenter::Load(Medley(index).MusicIds, live);
    _onLoadScene.Publish(index);
    co_await HideAsync();
}

// ---- changes

Task<> MedleyEditListPopup::ToggleOpenAsync(int index) {
    if (!co_await CheckAsync(index, DefinedGameTextType::MakePublic))
        co_return;
    std::optional<std::vector<int>> open;
    try {
        open = co_await Service().SetMedleyActiveAndGetListAsync(Medley(index).SetlistId, !Medley(index).IsActive);
    } catch (const RpcException& error) {
        if (error.StatusCode() != int(ApiStatusCode::LimitExceed))
            throw;
    }
    if (!open)
        co_return co_await Popup(Format(DefinedGameTextType::SetlistError, ToText(DefinedGameTextType::SettingNumber)))
            .ShowOkPopupAsync(
                Format(DefinedGameTextType::ExceededSetlistMaxNumber, GetValue(CommonValueType::PublicSetlistMaxCount)),
                DefinedGameTextType::Close);
    for (DJBoothMedley& medley : _model->Medleys)
        medley.IsActive = std::ranges::count(*open, medley.SetlistId) > 0;
    Refresh();
    _medleyEditListView->SetOpenMedleyCount(int(open->size()));
}

Task<> MedleyEditListPopup::SaveAsync(int index) {
    const DJBoothMedley medley = Medley(index);
    const bool isUsed = std::ranges::any_of(medley.MusicIds, [](int id) { return id != 0; });
    if (isUsed && !co_await Popup::ForDeletion().ShowOkCancelPopupAsync(Format(
                      DefinedGameTextType::OverwriteMedleyConfirm, Zarodor::Extensions::UnableRichText(medley.Title))))
        co_return;
    co_await Service().SetMedleyMusicAsync(medley.SetlistId, _saveMedley);
    Medley(index).MusicIds = _saveMedley;
    Refresh();
}

Task<> MedleyEditListPopup::RenameAsync(int index, std::string title) {
    StringInputResponse stored;
    try {
        stored = co_await Service().SetMedleyTitleAsync(Medley(index).SetlistId, title);
    } catch (...) {
        if (IsAlive())
            Refresh();
        throw;
    }
    Medley(index).Title = stored.Text;
    Refresh();
    if (stored.IsExceededLength)
        co_await Popup().ShowOkPopupAsync(DefinedGameTextType::ExcessStringRegistrationText);
}

Task<> MedleyEditListPopup::SwapAsync(int first, int second) {
    co_await Service().SwapSetlistAsync(Medley(first).SetlistId, Medley(second).SetlistId);
    std::swap(Medley(first), Medley(second));
    Refresh();
}

} // namespace Zav
