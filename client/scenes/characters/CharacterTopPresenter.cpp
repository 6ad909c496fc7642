/*
 * Sets up the main screen of a character and connects its buttons. Initialization waits for the
 * mission counts, fills the views from the shared scene context and binds the buttons last. The
 * handlers that open other screens hold the context and pass it on, so those screens work with the
 * same character. The way back is either the ordinary one or, if both the character list and the
 * card menu are on the scene stack, a newly loaded list above the card menu.
 */
#include "client/scenes/characters/CharacterTopPresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/scenes/cards/CardTopPresenter.h"
#include "client/scenes/characters/CharacterProfilePresenter.h"
#include "client/scenes/characters/CharacterSelectPresenter.h"
#include "client/scenes/characters/CharacterTopView.h"
#include "client/scenes/characters/album/CharacterAlbumPresenter.h"
#include "client/scenes/characters/chapters/CharacterRankCheckPresenter.h"
#include "client/scenes/characters/chapters/CharacterRankDetailPopUp.h"
#include "client/scenes/characters/clothes/CharacterClothSelectPresenter.h"
#include "client/scenes/characters/memories/CharacterMemoryPresenter.h"
#include "client/scenes/characters/missions/CharacterMissionPopup.h"
#include "client/scenes/characters/parameters/ParameterUpgradePresenter.h"
#include "client/scenes/characters/views/CharacterInfoStoryButtonsView.h"
#include "client/ui/controls/NumberBadge.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/services/IMissionService.h"

namespace Zav {
namespace {

// The handler captures the shared pointer by value, so the context stays alive until the target
// screen has received it, even if this screen is already gone.
template <class T> void Lead(const Event<>& click, const std::shared_ptr<CharacterSceneContext>& context) {
    SetLoadScene<T>(click, [context](T& screen) { return screen.InitializeAsync(context); });
}

} // namespace

Task<> CharacterTopPresenter::InitializeInternalAsync() {
    // The only wait comes first. After it everything is filled and bound without interruption, so
    // no button reacts before its data is set.
    const auto badges = co_await ApiClient::Create<IMissionService>().GetCharacterMissionNotRewardBadgesAsync();
    const CharacterMaster::Row character = _context->Character;
    _missionNumberBadge->SetUp(Zarodor::Extensions::GetOrDefault(badges, character->CharacterId()));
    _titleHeaderModule->UpdateData(DefinedGameTextType::Unit, DefinedGameTextType::CharacterTop);
    // Captures the context and not this screen, because BackAsync is static and may still be
    // running when the screen is replaced.
    AddSE(_backButtonModule->OnClickInScene()).Subscribe([context = _context] { BackAsync(context).Forget(); });
    _backgroundView->SetData(*character);
    _view->SetData(*character);
    _storyButtonsView->SetData(_context);
    BindButtons();
}

void CharacterTopPresenter::BindButtons() {
    Lead<CharacterProfilePresenter>(_view->OnProfileClick(), _context);
    // Registered ahead of the handler that loads the album. The album receives the same context
    // and would otherwise start with the tab and position left from an earlier visit.
    _view->OnAlbumClick().Subscribe([context = _context] { // only the way back from a card keeps the place
        context->AlbumTab = 0;
        context->AlbumPosition = 0;
    });
    Lead<CharacterAlbumPresenter>(_view->OnAlbumClick(), _context);
    Lead<CharacterRankCheckPresenter>(_view->OnCharacterRankClick(), _context);
    Lead<CharacterClothSelectPresenter>(_view->OnCostumeClick(), _context);
    Lead<CharacterMemoryPresenter>(_view->OnMemoryClick(), _context);
    // Lead passes nothing but the context. This screen takes a second argument, so it is bound
    // directly.
    SetLoadScene<ParameterUpgradePresenter>(
        _view->OnParameterUpgradeButtonClick(),
        [context = _context](ParameterUpgradePresenter& screen) { return screen.InitializeAsync(context, 0); });

    // The character is read from the context when the popup opens, not when the button is bound.
    SetShowPopup<CharacterRankDetailPopUp>(_view->OnRankRewardClick(),
                                           [context = _context](CharacterRankDetailPopUp& popup) {
                                               return popup.ShowAsync(context->Character->IdHistories);
                                           });
    SetShowPopup<CharacterMissionPopup>(_view->OnCharacterMissionClick(), [this](CharacterMissionPopup& popup) {
        return popup.ShowAsync(_context->Character->CharacterId(),
                               [self = Ptr<CharacterTopPresenter>(this)](int badge) {
                                   if (!self)
                                       return;
                                   self->_view->SetData(*self->_context->Character);
                                   self->_missionNumberBadge->SetUp(badge);
                               });
    });
    AddSE(_characterSelectButton->OnClick()).Subscribe([this] { _context->ShowCharacterSelectPopup(); });
}

Task<> CharacterTopPresenter::OpenAsync() {
    // Not awaited, so the model appears alongside the opening of the scene and does not hold it
    // back.
    _characterModule->ShowAsync(_context->Character->Id, Live2DUIChatCategory::MenuCommon, Live2DUIPosition::Center)
        .Forget();
    return CharacterSceneBase::OpenAsync();
}

Task<> CharacterTopPresenter::BackAsync(std::shared_ptr<CharacterSceneContext> context) {
    // The stack is only rebuilt if both screens are on it. If either is missing, the ordinary way
    // back applies.
    if (!SceneManager::ExistsInStack<CharacterSelectPresenter>() || !SceneManager::ExistsInStack<CardTopPresenter>()) {
        BackButtonModule::CheckAndBack();
        co_return;
    }
    // Component classes are compared by address, that is by identity, so the search ends at the
    // card menu and not at a class derived from it.
    SceneManager::DropSceneStack([](const ComponentClass& type) { return &type == &ClassOf<CardTopPresenter>(); });
    const auto list = std::make_shared<UnitModelsSceneBase::Context>();
    // The new list starts at the unit of this character, whichever unit the earlier list
    // displayed.
    list->ImageIndex = context->Character->LatestUnit()->ImageIndex();
    try {
        co_await UnitModelsSceneBase::LoadAsync<CharacterSelectPresenter>(list);
    } catch (...) {
        // The load failed and this screen stays open, so it must be on the stack again.
        if (dynamic_cast<CharacterTopPresenter*>(SceneManager::CurrentScene().Get()))
            SceneManager::PushSceneLoadStack<CharacterTopPresenter>(
                [context](CharacterTopPresenter& screen) { return screen.InitializeAsync(context); });
        // Passes the failure on once the stack is restored.
        throw;
    }
}

class CharacterTopDebugStarter : public CharacterDebugStarterBase<CharacterTopPresenter> {};

} // namespace Zav

COMPONENT(Zav::CharacterTopPresenter)
COMPONENT(Zav::CharacterTopDebugStarter)
