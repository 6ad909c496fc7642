/*
 * Lets the player choose how a character is displayed in a scene: the display mode, the background
 * and whether the choice also applies to others. EditAsync loads the stored configuration and
 * opens the popup. The controls change only the local choice, which is published when the apply
 * button is clicked and then sent by the subscriber in EditAsync. Cancelling therefore discards
 * the changes.
 */
#include "client/ui/profile/Live2DCustomConfigPopup.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/popups/FailedCalls.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/controls/Tab.h"
#include "client/ui/profile/ProfileHelper.h"
#include "shared/masters/NavigationCardMasters.h"
#include "shared/masters/Term.h"
#include "shared/services/IUserService.h"

COMPONENT(Zav::Live2DCustomConfigListCell)
COMPONENT(Zav::Live2DCustomConfigListView)
COMPONENT(Zav::Live2DCustomConfigPopup)

namespace Zav {
namespace {

constexpr float ContentWidth = 992;

// Adapts a background row to the interface that the list cells use, so that the cells need not
// know the table.
class CustomBackground : public ILive2DCustomConfigMaster {
  public:
    explicit CustomBackground(Live2DCustomBackgroundMaster::Row row) : _row(std::move(row)) {}
    int MasterId() const override { return _row->MasterId(); }
    std::string MasterName() const override { return _row->MasterName(); }
    Task<std::shared_ptr<Texture>> LoadThumbnailAsync() const override {
        return TextureCache::Instance().GetOrLoadAsync(_row->GetThumbnailPath());
    }

  private:
    Live2DCustomBackgroundMaster::Row _row;
};

} // namespace

void Live2DCustomConfigListCell::UpdateData(const Live2DCustomConfigListModel& model) {
    // Passed to both the marquee and the thumbnail, which run on after this function returns.
    const CancellationToken token = _canceller.Token();
    _selectedObj->SetActive(model.IsSelected);
    _button->SetInteractable(model.IsInteractable);
    PlayMarquee(*_nameText, model.Master->MasterName(), token);
    BindAsync(model.Master->LoadThumbnailAsync(), *_thumbnail, token).Forget();
}

// Clears the mark on all other entries, so at most the entries with this id are selected. An id
// that is not in the list leaves none selected.
void Live2DCustomConfigListView::Select(int masterId) {
    for (auto& model : DataList())
        model.IsSelected = model.Master->MasterId() == masterId;
    UpdateViews();
}

void Live2DCustomConfigListView::SetInteractable(bool value) {
    for (auto& model : DataList())
        model.IsInteractable = value;
    UpdateViews();
}

// Only backgrounds within their term are offered, and other types give an empty list. If the
// stored background has run out, no entry is marked, but the choice keeps its id until another one
// is picked.
Live2DCustomConfigPopup::Models Live2DCustomConfigPopup::GetModels(ConfigType type, const UserDisplayLive2D& config) {
    Models models;
    if (type == ConfigType::Background)
        for (const auto& row : Live2DCustomBackgroundMaster::GetList())
            if (IsValidTerm(*row, DateTimeHelper::Now()))
                models.push_back({std::make_shared<CustomBackground>(row), type, row->Id == config.BackgroundId});
    return models;
}

void Live2DCustomConfigPopup::UpdateTemporaryConfig(const Live2DCustomConfigListModel& model) {
    _choice.Display.BackgroundId = model.Master->MasterId();
}

Task<> Live2DCustomConfigPopup::ShowAsync(CharacterDisplayMode displayMode, UserDisplayLive2D config,
                                          ConfigType /*firstTab*/, CharacterDisplayScene scene) {
    // Holds the complete state from the start, so applying without a change publishes the stored
    // values again.
    _choice = {displayMode, config, Player::Data()->ApplyOwnCharacterDisplayModeToOthers};
    SetTitle(Format(DefinedGameTextType::Live2DConfigTitle, Zarodor::Helpers::EnumHelper::GetName(scene)));
    SetContentWidth(ContentWidth); // before the list calculates its number of columns
    _configTab->Create({ToText(DefinedGameTextType::Live2DConfigBackground)});
    _view->Initialize();
    _view->SetList(GetModels(ConfigType::Background, config));
    AddSE(_view->OnSelected()).Subscribe([this](const Live2DCustomConfigListModel& model) {
        // Moves the mark in the list; the call after it records the background in the choice.
        _view->Select(model.Master->MasterId());
        UpdateTemporaryConfig(model);
    });
    BindDisplayToggles();
    BindApplyToOthersToggle(scene);

    co_await AddCancelButtonAsync();
    const auto apply = co_await AddCloseButtonAsync(DefinedGameTextType::Apply, true);
    // Publishes the choice as it is at the moment of the click, with the changes from all
    // controls.
    apply->Button().OnClick().Subscribe([this] { _onApply.Publish(_choice); });
    co_await ShowAsync();
}

Task<> Live2DCustomConfigPopup::EditAsync(CharacterDisplayScene scene) {
    const auto stored =
        co_await OrShowErrorAsync(ApiClient::Create<IUserService>().GetCharacterDisplayConfigAsync(scene));
    // Loading failed and the error has been shown. Opening the popup now would offer defaults in
    // place of the player's settings.
    if (!stored)
        co_return;
    co_await WithPopupAsync<Live2DCustomConfigPopup>([&](Live2DCustomConfigPopup& popup) {
        // Subscribed before the popup is shown, so that no click on apply is missed. The request
        // is not awaited and does not hold up the popup.
        popup.OnApply().Subscribe([scene](const Choice& choice) {
            ProfileHelper::ChangeCharacterDisplayAsync(scene, choice.Mode, choice.Display, choice.AppliesToOthers)
                .Forget();
        });
        const auto& [mode, display] = *stored;
        // A player without a stored display starts from a default one.
        return popup.ShowAsync(mode, display.value_or(UserDisplayLive2D()), ConfigType::Background, scene);
    });
}

// The toggles must be in the order of the enum, since the index is cast to the mode. The stored
// mode is set silently before subscribing. Backgrounds can be picked only in the Live2D mode;
// changing to another mode disables the entries but keeps the chosen background.
void Live2DCustomConfigPopup::BindDisplayToggles() {
    ResetTogglesWithoutNotify(_displayToggles, int(_choice.Mode));
    OnSelectChanged(_displayToggles).Subscribe([this](int index) {
        _choice.Mode = CharacterDisplayMode(index);
        _view->SetInteractable(_choice.Mode == CharacterDisplayMode::Live2D);
    });
}

void Live2DCustomConfigPopup::BindApplyToOthersToggle(CharacterDisplayScene scene) {
    // Offered for multi lives only. In other scenes the toggle is hidden, and the value from the
    // player's data is published unchanged.
    _applyToOthersToggle->gameObject().SetActive(scene == CharacterDisplayScene::MultiLive);
    _applyToOthersToggle->SetOnSilently(_choice.AppliesToOthers);
    AddSE(_applyToOthersToggle->OnChanged(), OutgameSE::Select).Subscribe([this](bool isOn) {
        _choice.AppliesToOthers = isOn;
    });
}

} // namespace Zav
