/*
 * Connects the card list, the slots and the buttons of a screen to the models. Taps go to the
 * favourites model, whose streams then redraw the slots and decide what can be tapped next.
 * Opening a card's details puts the scroll position, the options and the home model into a
 * per-login record, which Initialize takes back when the screen is built again. LoadAsync clears
 * that record and the remembered slots, so such a visit starts from the profile. Saving sends both
 * models in turn before the screen goes back.
 */
#include "client/scenes/profile/favorites/FavoriteCardSelectPresenter.h"

#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/OwnedCards.h"
#include "client/data/player/Player.h"
#include "client/data/saves/HomeBackgroundSaveData.h"
#include "client/scenes/profile/favorites/FavoriteCardSelectConfigPopup.h"
#include "client/ui/cards/CardListView.h"
#include "client/ui/profile/Live2DCustomConfigPopup.h"
#include "client/ui/profile/ProfileHelper.h"

namespace Zav {
namespace {

/// What the player left for the details of a card. `Player` keeps the slots.
struct Interrupted {
    float scrollPosition = 0;
    // Empty unless the screen was left for a card's details, in which case it replaces the options
    // read from the profile.
    std::optional<FavoriteCardConfig> config;
    std::shared_ptr<HomeScreenDisplayConfigModel> homeModel;
};
PerLogin<Interrupted> interrupted;

Task<> SaveHomeCharacterAsync(Live2DCustomConfigPopup::Choice choice) {
    // If the change was not made, neither the profile nor the save data is touched.
    if (!co_await ProfileHelper::ChangeCharacterDisplayAsync(CharacterDisplayScene::Home, choice.Mode, choice.Display,
                                                             /*applyToOthers*/ false))
        co_return;
    Player::Edit().Profile->HomeScreenDisplayConfig.Live2dBackgroundId = choice.Display.BackgroundId;
    HomeBackgroundSaveData record = HomeBackgroundSaveData::Load();
    // Only the card mode is recorded as Card; every other mode becomes Live2D.
    record.Mode = choice.Mode == CharacterDisplayMode::Card ? HomeBackgroundMode::Card : HomeBackgroundMode::Live2D;
    record.Save();
}

} // namespace

// Starts the screen through Initialize alone, so the resets in LoadAsync do not run here.
class FavoriteCardSelectDebugStarter : public ZavDebugStarter<FavoriteCardSelectPresenter> {
  protected:
    Task<> InitializeAsync(FavoriteCardSelectPresenter& scene) override { return scene.Initialize(); }
};

FavoriteCardSelectPresenter::~FavoriteCardSelectPresenter() = default;

Task<> FavoriteCardSelectPresenter::LoadAsync() {
    // Both resets must come before the scene is loaded, because Initialize and the model's
    // constructor read what was kept.
    Player::ResetFavoriteSettingCards();
    interrupted.Reset();
    return SceneManager::LoadSceneAsync<FavoriteCardSelectPresenter>(
        [](FavoriteCardSelectPresenter& screen) { return screen.Initialize(); });
}

Task<> FavoriteCardSelectPresenter::Initialize() {
    _titleHeaderModule->UpdateData("Favorite Members", "Home Settings");
    _model = std::make_shared<FavoriteCardSelectModel>();
    // Taking the state out leaves an empty record, so it is restored only once.
    const Interrupted last = std::exchange(*interrupted, {});
    _model->Context->ScrollPosition = last.scrollPosition;
    _model->Config = last.config.value_or(_model->Config);
    // A kept home model is the same object as before, with its unsaved edits. The options, in
    // contrast, were copied by value.
    _homeModel = last.homeModel ? last.homeModel : std::make_shared<HomeScreenDisplayConfigModel>();
    _model->Context->IconSettings.OnBeforeOpenCardDetail = [this](const CardPtr&) {
        interrupted = {_listView->GetContentPosition(), _model->Config, _homeModel};
    };
    _listView->Initialize(GetOwnedCards(), _model->Context);
    AddSE(_listView->OnSelected()).Subscribe([this](const CardPtr& card) { _model->SelectCard(card); }).AddTo(*this);
    // The models must be in place by now, since the handler for the settings popup captures both
    // pointers by value.
    BindButtons();
    BindSlots();
    return DisableTransitionSceneBase::InitializeAsync();
}

void FavoriteCardSelectPresenter::BindButtons() {
    for (size_t slot = 0; slot < _favoriteIcons.size(); ++slot)
        AddSE(_favoriteIcons[slot]->OnClick()).Subscribe([this, slot] { _model->SelectIndex(int(slot)); });
    AddSE(_uiIcon->OnClick()).Subscribe([this] { _model->SelectUiFrame(); });
    AddSE(_removeButton->OnClick()).Subscribe([this] { _model->RemoveSelectedCard(); });
    SetShowPopup<FavoriteCardSelectConfigPopup>(
        AddSE(_configButton->OnClick()),
        [model = _model, homeModel = _homeModel](FavoriteCardSelectConfigPopup& popup) {
            return popup.ShowAsync(model, homeModel);
        });
    AddSE(_backgroundConfigButton->OnClick()).Subscribe([this] { ShowBackgroundConfigAsync().Forget(); });
    AddSE(_decideButton->OnClick()).Subscribe([this] { SaveAsync().Forget(); });
}

void FavoriteCardSelectPresenter::BindSlots() {
    const CardIcon::Settings& settings = _model->Context->IconSettings;
    _model->OnUpdate()
        .Subscribe([this, settings](const FavoriteCardSelectModel::Favorites& favorites) {
            // The number of icons comes from the scene and the number of slots from the model, so
            // only the part they share is drawn.
            for (size_t slot = 0; slot < std::min(_favoriteIcons.size(), favorites.Cards.size()); ++slot) {
                _favoriteIcons[slot]->SetDataAsync(favorites.Cards[slot], settings).Forget();
                // Without a selection the optional is empty and equals no index, so every icon
                // loses its mark.
                _favoriteIcons[slot]->SetSelectedNotationActive(favorites.SelectIndex == int(slot));
            }
        })
        .AddTo(*this);
    // Published last, when the rest of the state is up to date.
    _model->OnUiCardUpdate()
        .Subscribe([this, settings](const FavoriteCardSelectModel::UiSlot& ui) {
            _uiIcon->SetDataAsync(ui.Card, settings).Forget();
            _uiIcon->SetSelectedNotationActive(ui.IsSelecting);
            _removeButton->SetInteractable(_model->IsRemovable());
            _listView->UpdateViews();
            UpdateInteractable();
        })
        .AddTo(*this);
    // Changing the options moves no card, so it is enough to refresh the lock and the icons that
    // can be tapped.
    _model->OnEnableNavigationCardChange().Subscribe([this] { UpdateInteractable(); }).AddTo(*this);
}

void FavoriteCardSelectPresenter::UpdateInteractable() {
    _uiFunctionLock->SetActive(!_model->Config.EnableNavigationCard);
    _uiIcon->SetInteractable(_model->UiIconInteractable());
    for (const auto& icon : _favoriteIcons)
        icon->SetInteractable(_model->FarvoriteIconInteractable());
}

bool FavoriteCardSelectPresenter::IsChanged() const { return _model->IsChanged() || _homeModel->IsChanged(); }
void FavoriteCardSelectPresenter::ForgetChanges() { Player::ResetFavoriteSettingCards(); }

Task<> FavoriteCardSelectPresenter::ShowBackgroundConfigAsync() {
    // The mode is read from the save data but the background from the profile, the same two places
    // that SaveHomeCharacterAsync writes to.
    const bool isCard = HomeBackgroundSaveData::Load().Mode == HomeBackgroundMode::Card;
    const UserDisplayLive2D display{.BackgroundId =
                                        Player::Data()->Profile->HomeScreenDisplayConfig.Live2dBackgroundId};
    const auto popup = co_await PopupCreator::CreateAsync<Live2DCustomConfigPopup>();
    popup->OnApply().Subscribe(
        [](const Live2DCustomConfigPopup::Choice& choice) { SaveHomeCharacterAsync(choice).Forget(); });
    co_await popup->ShowAsync(isCard ? CharacterDisplayMode::Card : CharacterDisplayMode::Live2D, display,
                              Live2DCustomConfigPopup::ConfigType::Background, CharacterDisplayScene::Home);
}

Task<> FavoriteCardSelectPresenter::SaveAsync() {
    // A second tap is ignored while a save is running.
    if (std::exchange(_isSaving, true))
        co_return;
    // Clears the flag however the coroutine ends, so the player can try again after an error.
    const Disposing end{Disposable([this] { _isSaving = false; })};
    // If this throws, the home settings are not sent, the remembered slots are kept and the screen
    // stays open.
    co_await _model->SaveAsync();
    co_await _homeModel->SaveAsync();
    ForgetChanges();
    RenderNavigationUI();
    BackButtonModule::CheckAndBack();
}

} // namespace Zav

COMPONENT(Zav::FavoriteCardSelectPresenter)
COMPONENT(Zav::FavoriteCardSelectDebugStarter)
