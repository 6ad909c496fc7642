/*
 * Lets the player try costumes on a character and store one as the worn costume. _currentClothId
 * is what is shown, _initCharaClothId what is worn, and 0 in either means the default. A choice
 * changes only the first and redraws the character behind a curtain; confirming sends it to the
 * server and then copies it to the second. Both layouts, landscape and portrait, are wired up
 * once, but UpdateView fills the list and the small figure of the current one only, so it must run
 * after a rotation or a change of either id.
 */
#include "client/scenes/characters/clothes/CharacterClothSelectPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/AndroidBackKey.h"
#include "client/app/ScreenUtility.h"
#include "client/app/extensions/CanvasScalerExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/scenes/characters/CharacterAbstractView.h"
#include "client/scenes/characters/clothes/ClothSelectView.h"
#include "client/ui/characters/UnitLive2DSelectSceneBase.h"
#include "client/ui/effects/CanvasHider.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/adv/settings/ADVTable.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/input/InputBlockController.h"
#include "shared/masters/ClothMaster.h"
#include "shared/services/ICharacterService.h"

namespace Zav {
namespace {

using Text = DefinedGameTextType;
using Zarodor::ADV::ADVTable;
using Zarodor::Input::InputBlockController;
using Device = engine::ScreenOrientation;

} // namespace

std::vector<Zarodor::Scene::ModuleField> CharacterClothSelectPresenter::GetModuleFields() {
    return JoinModuleFields({_characterModule}, CharacterSceneBase::GetModuleFields());
}

Task<> CharacterClothSelectPresenter::InitializeInternalAsync() {
    // CloseAsync of an older instance reads this to learn whether another one has taken over, so
    // it is set before the first await.
    _newest = *this;
    _titleHeaderModule->UpdateData(Text::Character, Text::ClothChange);
    _characterAbstractView->SetData(*Character());
    _backgroundView->SetData(*Character());
    UpdateScreenView();
    _menuButtonModule->Disable();
    _menuButtonModule->DisableHome();
    _statusHeaderModule->DisableButtons();

    const int characterId = Character()->CharacterId();
    for (const auto& card : Player::Data()->MainDeckMainCards())
        if (const auto master = card->Master(); master && master->Character()->CharacterId() == characterId) {
            _defaultCard = master;
            break;
        }
    if (!_defaultCard)
        _defaultCard = CardMaster::GetLatestUnitDefaultCard(*Character(), DateTimeHelper::Now());
    _initCharaClothId = Zarodor::Extensions::GetOrDefault(Player::Data()->CharacterClothes, characterId);
    co_await ADVTable::LoadAllAsync();
    // The requested costume is taken out of the context, so it is used once. With 30 requested and
    // 12 worn, the screen starts on 30; the next time, without a request, on 12.
    _currentClothId = std::exchange(_context->ViewClothId, std::nullopt).value_or(_initCharaClothId);
    // ConnectButtons needs _currentClothId for the name in each view, and sets the list context
    // before UpdateView fills a list.
    ConnectButtons();
    UpdateView();
}

void CharacterClothSelectPresenter::ConnectButtons() {
    AddSE(_portraitBackButton->OnClick()).Subscribe([this] { RotateAsync().Forget(); });
    _backButtonModule->OnClickInScene().Subscribe([this] { BackAsync().Forget(); }).AddTo(*this);
    // Switching the character keeps the orientation, as the next instance of this screen goes on
    // with it.
    AddSE(_characterSelectButton->OnClick()).Subscribe([this] {
        _context->ShowCharacterSelectPopup([this] { return ConfirmLoadSceneAsync(false); });
    });
    for (const auto& button : _showUIButtons)
        AddSE(button->OnClick()).Subscribe([this] { SwitchUIAsync(true).Forget(); });

    // Both layouts share one context, so a costume marked as seen in one is seen in the other as
    // well.
    const auto context = std::make_shared<CharacterClothSelectListContext>();
    context->LoadSceneConfirmer = [this] { return ConfirmLoadSceneAsync(true); };
    context->SaveData = ClothSaveData::Load();
    for (const auto& toggle : _displayOwnClothCheckBoxes) {
        toggle->SetOnSilently(context->SaveData.GetDontHaveDisplayedSetting());
        AddSE(toggle->OnChanged()).Subscribe([this, context](bool isOn) {
            // UpdateView reads the check box of the current layout only, so the two are kept equal
            // for the time after a rotation.
            for (const auto& other : _displayOwnClothCheckBoxes)
                other->SetOnSilently(isOn);
            UpdateView();
            context->SaveData.SaveDontHaveDisplayedSetting(isOn);
        });
    }
    for (const auto& view : _clothSelectViews) {
        view->ListManager().Initialize(context);
        ConnectView(*view);
    }
}

void CharacterClothSelectPresenter::ConnectView(ClothSelectView& view) {
    view.SetActiveAnimationObject(false);
    view.SetClothName(GetClothName());
    view.OnRotationScreen().Subscribe([this] { RotateAsync().Forget(); });
    view.OnHideUIButton().Subscribe([this] { SwitchUIAsync(false).Forget(); });
    view.OnClothConfirm().Subscribe([this] { ConfirmClothAsync().Forget(); });
    const Ptr<ClothSelectView> layout = view;
    view.OnDefaultClothButton().Subscribe([this, layout] {
        // The exchange sets the shown costume at once and yields the former one, so tapping what
        // is already shown starts no animation.
        if (std::exchange(_currentClothId, 0) != 0)
            OnPushClothCellAsync(layout, std::nullopt).Forget();
    });
    AddSE(view.ListManager().OnSelected()).Subscribe([this, layout](const CharacterClothSelectData& item) {
        if (std::exchange(_currentClothId, item.ClothId()) != item.ClothId())
            OnPushClothCellAsync(layout, item).Forget();
    });
}

Task<> CharacterClothSelectPresenter::OpenAsync() {
    const auto showCharacter = [this](Held) -> Task<> {
        co_await ShowCharacterAsync();
        co_await _characterModule->HideMessageWindowAsync();
    };
    // Created before the base class opens the scene and awaited after it, so opening completes
    // only when the character is shown too.
    Task<> character = Hold(showCharacter);
    co_await CharacterSceneBase::OpenAsync();
    co_await std::move(character);
}

Task<> CharacterClothSelectPresenter::CloseAsync() {
    // A link or an error may open another screen at any time, so this restores the headers and the character that the
    // screens share.
    if (_isInterfaceHidden)
        CanvasHider::Toggle(GetCommonCanvasGroups(), true);
    // A newer instance for another character keeps the orientation.
    const bool isForAnotherCharacter = _newest && _newest.Get() != this;
    // When a newer instance has taken over, the camera, the orientation and the headers are left
    // to it.
    if (!isForAnotherCharacter) {
        _characterModule->ResetCamera();
        if (IsPortrait()) {
            TurnToLandscape();
            Orientation::Set(Device::Automatic);
            SwitchCommonUI(true);
            _characterModule->RescaleCharacterSize();
        }
    }
    return CharacterSceneBase::CloseAsync();
}

void CharacterClothSelectPresenter::Update() {
    // Gestures wait for the module and for the table that InitializeInternalAsync loads.
    if (!_characterModule || ADVTable::CharacterFacePosition().empty())
        return;
    _characterModule->SwipeMove();
    _characterModule->PinchScaleCharacter();
}

// ---- the list

bool CharacterClothSelectPresenter::IsOwnedOrDefault() const {
    return _currentClothId == 0 || CharacterClothSelectData::IsOwned(_currentClothId);
}

std::string CharacterClothSelectPresenter::GetClothName() const {
    if (_currentClothId == 0)
        return ToText(Text::CardDefaultCloth);
    if (const auto card = CardMaster::GetOrDefault(_currentClothId))
        return card->CardName;
    const auto cloth = ClothMaster::GetOrDefault(_currentClothId);
    return cloth ? cloth->ClothName : "";
}

std::vector<CharacterClothSelectData> CharacterClothSelectPresenter::GetListedClothes() const {
    const auto isListed = [this](const auto& row) {
        return IsValidTerm(*row) && row->Character()->CharacterId() == Character()->CharacterId();
    };
    std::vector<CharacterClothSelectData> clothes;
    for (const auto& card : CardMaster::GetList())
        if (card->ClothCardId == 0 && isListed(card))
            clothes.emplace_back(_currentClothId, card, nullptr);
    for (const auto& cloth : ClothMaster::GetList())
        if (isListed(cloth))
            clothes.emplace_back(_currentClothId, nullptr, cloth);
    // Only Locked entries are dropped. LockedTryOn stays, so a costume that is not owned remains
    // in the list while it is shown. This relies on the status having been computed above with the
    // current _currentClothId.
    if (!_displayOwnClothCheckBoxes.at(Layout())->IsOn())
        std::erase_if(clothes, [](auto& item) { return item.Status == CharacterClothSelectStatus::Locked; });
    return clothes;
}

void CharacterClothSelectPresenter::UpdateView() {
    for (const auto& view : _clothSelectViews) {
        view->SetHideUIButtonActive(IsOwnedOrDefault());
        view->UpdateDefaultClothButtonView(_initCharaClothId, _currentClothId);
    }
    const ClothSelectView& view = *_clothSelectViews.at(Layout());
    _clothSelectViews[Layout()]->LoadSDCharacterByClothID(_currentClothId, *_defaultCard);
    // Passing the current position back keeps the list from jumping when a tap rebuilds it.
    view.ListManager().SetList(GetListedClothes(), view.ListManager().GetContentPosition());
    // ConfirmLoadSceneAsync reads this state as the sign of an unsaved choice. With 12 worn,
    // showing 30 enables the buttons if it is owned; 12 itself, or a costume that is not owned,
    // disables them.
    for (const auto& button : _clothConfirmButtons)
        button->SetInteractable(_initCharaClothId != _currentClothId && IsOwnedOrDefault());
}

Task<> CharacterClothSelectPresenter::ConfirmClothAsync() {
    // A second tap during the request finds the flag set and returns; the guard below clears it on
    // each way out, also after an exception.
    if (std::exchange(_isConfirming, true))
        co_return;
    const Disposing end = Disposable([this] { _isConfirming = false; });
    // Copied before the request, because another costume may be chosen while it runs.
    const int characterId = Character()->CharacterId(), clothId = _currentClothId;
    co_await ApiClient::Create<ICharacterService>().ChangeClothesAsync(characterId, clothId);
    // Reached only if the request succeeded, since an exception leaves the method above. The
    // default is stored as a missing entry, which GetOrDefault later reads as 0.
    if (clothId != 0)
        Player::Edit().CharacterClothes[characterId] = clothId;
    else
        Player::Edit().CharacterClothes.erase(characterId);
    _initCharaClothId = clothId;
    UpdateView();
}

// ---- leaving

Task<bool> CharacterClothSelectPresenter::ConfirmLoadSceneAsync(bool resetUI) {
    // UpdateView gives the buttons of both layouts the same state, so the first stands for both. A
    // costume that is not owned leaves them disabled and is dropped without a question.
    if (_clothConfirmButtons.at(0)->IsInteractable() &&
        !co_await Popup::ForDeletion().ShowOkCancelPopupAsync(Text::ClothChangeCautionPopup))
        co_return false;
    if (resetUI) {
        _characterModule->ResetCamera();
        if (IsPortrait()) {
            co_await RotateScreenAsync();
            UpdateScreenView();
            UpdateView(); // so that the view is correct if the next screen fails to open
            _characterModule->RescaleCharacterSize();
            _characterModule->MoveAsync(Live2DUIPosition::Center).Forget();
        }
    }
    co_return true;
}

Task<> CharacterClothSelectPresenter::BackAsync() {
    SoundPlayer::SE().Play(_initCharaClothId == _currentClothId ? OutgameSE::PrevButton : OutgameSE::OK);
    if (co_await ConfirmLoadSceneAsync(true))
        BackButtonModule::CheckAndBack();
}

// ---- the character

Task<> CharacterClothSelectPresenter::ShowCharacterAsync() {
    const int clothId = _currentClothId == 0 ? _defaultCard->GetClothCardId() : _currentClothId;
    co_await _characterModule->ShowAsync(CharacterModule::Appearance{Character(), clothId},
                                         Live2DUIChatCategory::MenuCommon,
                                         IsPortrait() ? Live2DUIPosition::MiddleLeft : Live2DUIPosition::Center);
    _characterModule->RescaleCharacterSize();
}

Task<> CharacterClothSelectPresenter::OnPushClothCellAsync(Ptr<ClothSelectView> view,
                                                           std::optional<CharacterClothSelectData> data) {
    UpdateView();
    const std::string name = _currentClothId == 0 ? ToText(Text::CardDefaultCloth) : data ? data->Name() : "";
    for (const auto& layout : _clothSelectViews)
        layout->SetClothName(name);
    co_await CurtainAnimationAsync(view);
}

Task<> CharacterClothSelectPresenter::CurtainAnimationAsync(Ptr<ClothSelectView> view) {
    // Held until the coroutine ends, so no other costume can be tapped during the animation.
    const auto block = InputBlockController::BlockWithUsing();
    const Disposing hideCurtain = Disposable([view] {
        if (view)
            view->SetActiveAnimationObject(false);
    });
    view->SetActiveAnimationObject(true);
    co_await view->PlayCurtainAnimationAsync(false);
    // The costume changes between closing and opening, so the player does not see the swap.
    co_await ShowCharacterAsync();
    co_await view->PlayCurtainAnimationAsync(true);
}

// ---- orientation and interface

bool CharacterClothSelectPresenter::IsPortrait() {
    return ScreenUtility::GetOrientation() == Zav::ScreenOrientation::Portrait;
}

Task<> CharacterClothSelectPresenter::RotateAsync() {
    const auto block = InputBlockController::BlockWithUsing();
    const CancellationToken destroyed = DestroyToken();
    co_await _characterModule->HideAsync();
    co_await While(&SceneManager::IsLoading, destroyed); // the next screen must not turn
    co_await RotateScreenAsync();
    UpdateScreenView();
    UpdateView();
    co_await ShowCharacterAsync();
}

// Returns to the landscape side remembered by RotateScreenAsync, LandscapeLeft if there is none,
// and bars both portrait directions from automatic rotation. The callers then set Automatic, which
// leaves the device only the two landscape sides to turn between.
void CharacterClothSelectPresenter::TurnToLandscape() {
    Orientation::Set(*_cacheOrientation);
    for (Device orientation : {Device::LandscapeLeft, Device::LandscapeRight})
        Orientation::AllowAutomatic(orientation, true);
    for (Device orientation : {Device::Portrait, Device::PortraitUpsideDown})
        Orientation::AllowAutomatic(orientation, false);
}

Task<> CharacterClothSelectPresenter::RotateScreenAsync() {
    if (IsPortrait()) {
        TurnToLandscape();
        co_await While(IsPortrait);
        Orientation::Set(Device::Automatic);
    } else {
        // Must be read before the next line, or TurnToLandscape would later return to portrait.
        _cacheOrientation = Orientation::Current();
        Orientation::Set(Device::Portrait);
        co_await Until(IsPortrait);
    }
}

void CharacterClothSelectPresenter::UpdateScreenView() {
    const bool isPortrait = IsPortrait();
    SwapScreenResolution(*_canvasScaler);
    _portraitView->SetActive(isPortrait);
    _portraitBackButton->gameObject().SetActive(isPortrait);
    _landScapeView->SetActive(!isPortrait);
    // SwitchCommonUI hides the usual back button in portrait, so the Android back key is tied to
    // this one.
    if (isPortrait)
        AndroidBackKey::RegisterClickCallbackWhileShown(_portraitBackButton);
    SwitchCommonUI(!isPortrait);
    _backgroundModule->Rescale();
}

void CharacterClothSelectPresenter::SwitchCommonUI(bool isShow) {
    _backButtonModule->ToggleShowUIs(isShow);
    _titleHeaderModule->ToggleShowUIs(isShow);
    _statusHeaderModule->ToggleShowUIs(isShow);
    _menuButtonModule->ToggleShowUIs(isShow);
}

// SwitchUIAsync and CloseAsync both use this list, so whatever is hidden is also what closing
// restores.
std::vector<Ptr<CanvasGroup>> CharacterClothSelectPresenter::GetCommonCanvasGroups() const {
    const auto groupOf = [](const Component& module) { return module.GetComponent<CanvasGroup>(); };
    return {_safeAreaCanvasGroup,         groupOf(*_statusHeaderModule), groupOf(*_menuButtonModule),
            groupOf(*_titleHeaderModule), groupOf(*_backButtonModule),   _noSafeArea};
}

Task<> CharacterClothSelectPresenter::SwitchUIAsync(bool isShow) {
    constexpr float FadeSeconds = 0.5f, SecondsUntilHidden = 2;
    const Ptr<CanvasGroup> button = _showUIButtons.at(Layout())->GetComponent<CanvasGroup>();
    // Asking for a token cancels the one before, which ends the delay of an earlier hide when the
    // interface is shown again.
    const CancellationToken token = _showButtonCanceller.Token();
    _isInterfaceHidden = !isShow;
    {
        // The block covers the transition only; it ends with this scope, before the two-second
        // wait, so a tap can bring the interface back meanwhile.
        const auto block = InputBlockController::BlockWithUsing();
        _characterModule->MoveAsync(Live2DUIPosition::Center).Forget();
        CanvasHider::Toggle(GetCommonCanvasGroups(), isShow);
        if (isShow && IsPortrait())
            co_await _characterModule->MoveAsync(Live2DUIPosition::MiddleLeft);
        co_await FadeTo(*button, isShow ? 0 : 1, FadeSeconds).Wait();
        // While the interface is hidden, the button catches taps; once it is shown, they must
        // reach the controls again.
        button->SetBlocksHits(!isShow);
    }
    if (isShow)
        co_return;
    // The Android back key brings the interface back instead of leaving. The second function turns
    // true once that has happened or the button is gone.
    AndroidBackKey::RegisterCallback(
        [this] {
            SwitchUIAsync(true).Forget();
            return true;
        },
        [button] { return !button || !button->BlocksHits(); });
    // The button fades in for 0.5 seconds, stays for 2 and then fades out over another 0.5, unless
    // the interface returns first.
    try {
        co_await Delay(SecondsUntilHidden, token);
    } catch (const OperationCanceled&) {
        co_return; // the interface has been shown again
    }
    FadeTo(*button, 0, FadeSeconds); // the transparent button still receives taps
}

// ---- opening the screen directly, for development

class CharacterClothSelectDebugStarter : public CharacterDebugStarterBase<CharacterClothSelectPresenter> {};

} // namespace Zav

COMPONENT(Zav::CharacterClothSelectPresenter)
COMPONENT(Zav::CharacterClothSelectDebugStarter)
