/*
 * Runs the card menu, whose three buttons lead to deck editing, training and the character list,
 * beside a randomly chosen character. InitializeAsync wires the first two buttons and loads the
 * background, OpenAsync loads the character and hides the buttons, and FinishOpenAsync slides them
 * in, sets the small figure and points at the tutorial's button. The order matters: the character
 * list link and the small figure use the character chosen in OpenAsync, and the slide uses the
 * canvas groups collected there.
 */
#include "client/scenes/cards/CardTopPresenter.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/app/tutorial/TutorialNavigator.h"
#include "client/data/tutorial/FirstTutorial.h"
#include "client/scenes/cards/decks/DeckEditPresenter.h"
#include "client/scenes/cards/training/MemberTrainingPresenter.h"
#include "client/scenes/characters/CharacterSelectPresenter.h"
#include "engine/animation/Animation.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/extensions/TransformExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/UnitMaster.h"

namespace Zav {

class CardTopDebugStarter : public ZavDebugStarter<CardTopPresenter> {};

} // namespace Zav

COMPONENT(Zav::CardTopPresenter)
COMPONENT(Zav::CardTopDebugStarter)

HREF_TARGET(Scene, "CardTop",
            [](const Zav::HrefValue&) { return Zav::SceneManager::LoadSceneAsync<Zav::CardTopPresenter>(); })

namespace Zav {

Task<> CardTopPresenter::InitializeAsync() {
    _titleHeaderModule->UpdateData(DefinedGameTextType::Unit, DefinedGameTextType::Select);
    AddSE(_deckEditButton->OnClick()).Subscribe(&DeckEditPresenter::Load);
    AddSE(_memberTrainingButton->OnClick()).Subscribe([] {
        MemberTrainingPresenter::InitTempData(); // before the load, so that returning can restore the list's state
        SceneManager::LoadSceneAsync<MemberTrainingPresenter>().Forget();
    });
    co_await WhenAll(_backgroundModule->ShowAsync(BackgroundMode(), BackgroundTexturePath()),
                     StandardSceneBase::InitializeAsync());
}

Task<> CardTopPresenter::OpenAsync() {
    // If the character fails to load, the menu still works.
    co_await TryAsync(this, [this] { return _characterModule->ShowRandomAsync(Live2DUIPosition::Left); });
    // Has to follow the loading of the character, because the link passes that character's image
    // on to the next screen.
    BindCharacterList();
    // Emptied first so that opening again does not add the same buttons twice. The order of the
    // list below is the order in which they slide in.
    _buttonCanvasGroups.clear();
    for (const auto& button : {_deckEditButton, _memberTrainingButton, _characterListButton}) {
        auto& group = Zarodor::Extensions::GetOrAddComponent<CanvasGroup>(button->gameObject());
        // Transparent before the base class opens the screen, so the buttons are not seen at rest
        // before their slide begins.
        group.SetAlpha(0);
        _buttonCanvasGroups.push_back(&group);
    }
    co_await StandardSceneBase::OpenAsync();
}

void CardTopPresenter::BindCharacterList() {
    const auto context = std::make_shared<CharacterSelectPresenter::Context>();
    // Without a character the context keeps its default image index, and the button still works.
    if (const auto& shown = _characterModule->LoadingCharacter())
        context->ImageIndex = shown->Character->LatestUnit()->ImageIndex();
    SetLoadScene<CharacterSelectPresenter>(
        AddSE(_characterListButton->OnClick()),
        [context](CharacterSelectPresenter& screen) { return screen.InitializeAsync(context); });
}

Task<> CardTopPresenter::FinishOpenAsync() {
    co_await StandardSceneBase::FinishOpenAsync();
    co_await SlideButtonsInAsync();
    co_await SetCharacterIcon(_characterModule->LoadedCharacter());
    PointAtTutorialButton();
}

Task<> CardTopPresenter::SlideButtonsInAsync() {
    constexpr float Distance = 200, Seconds = 0.3f, Interval = 0.05f;
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    _startAnimation->Play();
    for (const auto& group : _buttonCanvasGroups) {
        Transform& button = group->transform();
        // Read before the shift, because it is the place the button must return to. A button at x
        // = 50 jumps to 250 and moves back to 50.
        const float x = button.LocalPosition().x;
        Zarodor::Extensions::AddLocalPositionX(button, Distance);
        LocalMoveToX(button, x, Seconds);
        FadeTo(*group, 1, Seconds);
        co_await Delay(Interval);
    }
}

// Looks for a candidate card that matches both the character and the clothes on display. If none
// does, the figure comes from the character's latest default card as of now, so the clothes may
// then differ. An empty appearance leaves the image as it is.
Task<> CardTopPresenter::SetCharacterIcon(std::optional<CharacterModule::Appearance> character) {
    if (!character)
        return Done();
    const auto candidates = FavoriteCardHelper::GetCandidateCards(false);
    const auto shown = std::ranges::find_if(candidates, [&](const FavoriteCardHelper::Candidate& candidate) {
        return candidate.Card->Master()->CharacterId == character->Character->Id &&
               candidate.ClothCardId() == character->ClothId;
    });
    const auto card = shown != candidates.end()
                          ? shown->Card->Master()
                          : CardMaster::GetLatestUnitDefaultCard(*character->Character, DateTimeHelper::Now());
    return BindAsync(LoadSDImageAsync(Card::SDPose::Normal, card->GetClothCardId()), *_sdCharacterImage);
}

// Only two phases of the first tutorial have a target here: training after FinishAssistOption and
// deck editing after FinishGacha. In any other phase nothing is pointed at.
void CardTopPresenter::PointAtTutorialButton() {
    if (!IsInFirstTutorial())
        return;
    const TutorialPhase phase = Player::Data()->TutorialPhase;
    if (phase == TutorialPhase::FinishAssistOption)
        TutorialNavigator::Show(_memberTrainingButton, "", 10, true, "");
    else if (phase == TutorialPhase::FinishGacha)
        TutorialNavigator::Show(_deckEditButton, "", 10, true, "");
}

} // namespace Zav
