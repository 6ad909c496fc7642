#include "client/ui/club/ClubItemDetailPopUp.h"

#include "client/api/ApiClient.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/tutorial/PopupTutorialButton.h"
#include "client/data/player/Player.h"
#include "client/ui/club/ClubItemBuyPopup.h"
#include "client/ui/club/ClubItemView.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/scene/SceneManager.h"
#include "shared/services/IClubService.h"

COMPONENT(Zav::ClubItemDetailPopUp)

namespace Zav {
namespace {

using Zarodor::Extensions::GetOrDefault;
using Zarodor::Input::InputBlockController;
using Zarodor::Scene::SceneManager;

/// Returns a copy of the player's club with the item on every spot where it fits.
std::shared_ptr<Club> MakeDemoClub(const std::shared_ptr<ClubItem>& item) {
    const auto club = std::make_shared<Club>();
    club->FormationId = Player::Data()->ClubFormationId;
    for (const auto& spot : ClubItemSpotMaster::GetList())
        if (spot->CanSet(*item->Master()->Spot()))
            club->Items[spot->Id] = item;
    return club;
}

/// Replaces the material of the screens that show the live.
void ReplaceLivePictures(const ClubBackgroundModule& room, const std::shared_ptr<Material>& material) {
    for (const auto& screen : room.GetComponentsInChildren<MeshRenderer>(true))
        if (screen->GetMaterial() && std::dynamic_pointer_cast<RenderTexture>(screen->GetMaterial()->MainTexture()))
            screen->SetMaterial(material);
}

} // namespace

Task<> ClubItemDetailPopUp::OpenAsync(std::shared_ptr<ClubItem> item, bool showNextLevelData,
                                      std::function<void()> onUpdate, bool isClubCustomize) {
    co_await ShowPopupAsync<ClubItemDetailPopUp>(item, showNextLevelData, onUpdate, isClubCustomize);
}

bool ClubItemDetailPopUp::IsOwn() const { return GetOrDefault(Player::Data()->ClubItems(), _item->Id) == _item; }

int ClubItemDetailPopUp::MaxReachableEffectIndex() const {
    return ClubItem::GetMaxEffectIndex(_item->Master()->MaxLevel());
}

Task<> ClubItemDetailPopUp::ShowAsync(std::shared_ptr<ClubItem> item, bool showNextLevelData,
                                      std::function<void()> onUpdate, bool isClubCustomize) {
    _item = std::move(item);
    _showNextLevelData = showNextLevelData;
    _onUpdate = onUpdate ? std::move(onUpdate) : [] {};
    _isClubCustomize = isClubCustomize;
    co_await UpdateDataAsync();
    BindButtons();

    const auto close = co_await AddBottomTutorialButtonAsync();
    MakeCloseButton(*close, DefinedGameTextType::Close, false);
    JoinTutorial(*close, TutorialButtonType::ClubBoost_Close, *this);
    const auto master = _item->Master();
    const bool isForSale = IsOwn() || _item->Level == 0;
    if (!_showNextLevelData && isForSale && master->GetDetail(_item->Level + 1)) {
        const auto upgrade = co_await AddBottomTutorialButtonAsync(true);
        upgrade->SetText(ToText(DefinedGameTextType::Upgrade));
        AddSE(upgrade->Button().OnClick()).Subscribe([this] { UpgradeAsync().Forget(); });
        JoinTutorial(*upgrade, TutorialButtonType::ClubBoost_Set, *this);
        _upgradeButton = upgrade;
    }
    _level->SetActive(_isClubCustomize);
    _maxLevelWarningText->SetActive(!_isClubCustomize && _item->Level > 1);
    _category->SetText(master->Category()->Name);
    co_await ShowAsync();
}

Task<> ClubItemDetailPopUp::UpdateDataAsync() {
    SetTitle(_item->Master()->Name);
    if (MaxReachableEffectIndex() >= 1) {
        _specialLockedIcon->SetActive(_item->MaxEffectIndex() < 1);
        _specialButton->SetInteractable(_item->MaxEffectIndex() > 0);
        RenderSpecialButtons();
    }
    return _itemView->SetDataAsync(_item, {.ShowNextLevelData = _showNextLevelData, .PlayAnimation = true});
}

void ClubItemDetailPopUp::BindButtons() {
    const bool hasEffects = MaxReachableEffectIndex() >= 1;
    _specialButton->gameObject().SetActive(hasEffects);
    if (!hasEffects) {
        _specialButtonOn->gameObject().SetActive(false);
        _specialLockedIcon->SetActive(false);
    }
    for (const auto& button : {_specialButton, _specialButtonOn})
        AddSE(button->OnClick()).Subscribe([this] { SwitchEffectAsync().Forget(); });

    _favoriteOnButton->gameObject().SetActive(IsOwn());
    _favoriteOffButton->gameObject().SetActive(IsOwn() && _item->IsFavorite);
    for (const auto& button : {_favoriteOnButton, _favoriteOffButton})
        AddSE(button->OnClick()).Subscribe([this] { SwitchFavoriteAsync().Forget(); });
    AddSE(_demoButton->OnClick()).Subscribe([this] { ShowLiveDemoAsync(_item).Forget(); });
}

void ClubItemDetailPopUp::RenderSpecialButtons() {
    _specialButtonOn->gameObject().SetActive(_item->EffectIndex > 0);
    if (_item->EffectIndex == 0 || MaxReachableEffectIndex() <= 1)
        return;
    const std::string index = std::to_string(_item->EffectIndex);
    _specialIconText->SetText(index);
    _specialButtonOnText->SetText(ToText(DefinedGameTextType::SpecialEffect) + index);
}

// ---- changes

Task<> ClubItemDetailPopUp::SwitchEffectAsync() {
    if (std::exchange(_isChanging, true))
        co_return;
    const Disposing end = Disposable([this] { _isChanging = false; });
    const int next = (_item->EffectIndex + 1) % (_item->MaxEffectIndex() + 1);
    if (_isClubCustomize && IsOwn())
        co_await ApiClient::Create<IClubService>().SetEffectTypeAsync(_item->Id, next);
    _item->EffectIndex = next;
    RenderSpecialButtons();
    _onUpdate();
}

Task<> ClubItemDetailPopUp::SwitchFavoriteAsync() {
    if (std::exchange(_isChanging, true))
        co_return;
    const Disposing end = Disposable([this] { _isChanging = false; });
    const bool isFavorite = !_item->IsFavorite;
    co_await ApiClient::Create<IClubService>().SetItemFavoriteAsync(_item->Id, isFavorite);
    _item->IsFavorite = isFavorite;
    _favoriteOffButton->gameObject().SetActive(isFavorite);
    _onUpdate();
}

Task<> ClubItemDetailPopUp::UpgradeAsync() {
    if (std::exchange(_isChanging, true))
        co_return;
    const Disposing end = Disposable([this] { _isChanging = false; });
    if (!co_await ClubItemBuyPopup::StartAsync(_item))
        co_return;
    _item = Player::Data()->ClubItems().at(_item->Id);
    _onUpdate();
    _upgradeButton->gameObject().SetActive(_item->HasNextLevel());
    co_await UpdateDataAsync();
}

// ---- the demo

Task<> ClubItemDetailPopUp::ShowLiveDemoAsync(std::shared_ptr<ClubItem> item) {
    auto block = InputBlockController::BlockWithUsing();
    const Ptr<ClubBackgroundModule> demo = co_await SceneManager::LoadModuleAsync<ClubBackgroundModule>(nullptr, false);
    const Disposing endDemo = Disposable([demo] {
        if (!demo)
            return;
        demo->gameObject().SetActive(false); // before the club is visible again
        SceneManager::UnloadModuleAsync(demo).Forget();
    });
    co_await demo->SetAsync({}, MakeDemoClub(item));
    if (item->Master()->SpotId != ClubItemSpotMaster::MonitorId)
        ReplaceLivePictures(*demo, _monitorEmptyMaterial);

    const Ptr<ClubBackgroundModule> room = co_await ClubBackgroundModule::GetInstanceAsync();
    const auto before = room->SetActiveTemp({false, false, false});
    const Disposing showRoom = Disposable([room, before] {
        if (!room)
            return;
        room->SetActiveTemp(before);
        for (const auto& character : room->Characters())
            character->PlayIdle();
    });
    // Not in the popup, whose units are scaled by the canvas.
    Camera& camera = Copy(*_demoCameraBase, &demo->transform());
    camera.gameObject().SetActive(true);
    block.Dispose();
    co_await demo->CheckClubAsync(camera.transform());
}

} // namespace Zav
