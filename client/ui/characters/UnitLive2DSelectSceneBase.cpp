/*
 * Shows the characters of one unit as models with a panel each, and exchanges them when another
 * tab is selected. A switch fades out the old models and panels, creates the new models, lets the
 * layout place them once, and only then shows them. Slots, panels and members belong together by
 * index. The context remembers the selected tab, which is also used to restore the models when
 * opening a character's own screen fails.
 */
#include "client/ui/characters/UnitLive2DSelectSceneBase.h"

#include "client/app/extensions/ColorExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/scenes/characters/CharacterTopPresenter.h"
#include "client/ui/cards/CardMarks.h"
#include "client/ui/characters/Live2DCharacter.h"
#include "client/ui/characters/Live2DCharacterController.h"
#include "client/ui/controls/HoldButton.h"
#include "client/ui/controls/InSceneLoading.h"
#include "engine/ui/GraphicTweens.h"
#include "engine/ui/layout/LinearLayoutGroup.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::UnitCharacterInformationViewBase)
COMPONENT(Zav::CharacterBackgroundView)

namespace Zav {

using Zarodor::Input::InputBlockController;

namespace {

constexpr float FadeSeconds = 0.2f;
constexpr int LoadingSortOrder = 100;

} // namespace

Task<> UnitCharacterInformationViewBase::SetDataAsync(CharacterMaster::Row character, float fadeDuration) {
    _name->SetText(character->FullName);
    // Starts from transparent even if the panel was still visible, so that the new name always
    // fades in.
    _canvasGroup->SetAlpha(0);
    return FadeTo(*_canvasGroup, 1, fadeDuration).Wait();
}

Task<> UnitCharacterInformationViewBase::HideAsync(float fadeDuration) {
    return FadeTo(*_canvasGroup, 0, fadeDuration).Wait();
}

void CharacterBackgroundView::SetData(const UnitMaster& unit) {
    constexpr int UnitInSecondColor = 2;
    SetData(unit.Id == UnitInSecondColor ? unit.SubColorCode : unit.MainColorCode, unit);
}

void CharacterBackgroundView::SetData(const CharacterMaster& character) {
    SetData(character.LatestCharacter()->ColorCode, *character.LatestUnit());
}

void CharacterBackgroundView::SetData(const std::string& colorCode, const UnitMaster& unit) {
    // The stored codes have no leading sign, so "FF8800" is parsed as "#FF8800". An unreadable
    // code leaves the images in their old colour, but the logos still change.
    if (const auto color = Color::Parse("#" + colorCode))
        for (const auto& image : _unitBackgrounds)
            image->SetColor(color->WithAlpha(BackgroundAlpha));
    for (const auto& logo : _unitLogos)
        if (logo)
            logo->Show(unit);
}

void CharacterBackgroundView::SetInteractable(bool interactable) {
    if (_receiveAllMissionRewardButton)
        _receiveAllMissionRewardButton->SetInteractable(interactable);
}

// Without a button the stream is empty, so callers can subscribe on any screen.
Stream<> CharacterBackgroundView::OnClickReceiveAllMissionRewardButton() const {
    if (!_receiveAllMissionRewardButton)
        return {};
    return _receiveAllMissionRewardButton->OnClick();
}

UnitMaster::Row UnitModelsSceneBase::GetUnit(int imageIndex) {
    // Several units can share an image index. One counts only if a currently valid card belongs to
    // a character whose latest unit it is, so units without such characters are passed over.
    const auto unit = UnitMaster::FirstOrDefault([imageIndex](auto& row) {
        return row->ImageIndex() == imageIndex && CardMaster::Any([&](auto& card) {
                   return IsValidTerm(*card) && card->Character()->LatestUnit()->Id == row->Id;
               });
    });
    if (!unit)
        throw Error(Format("no unit with cards has the image index {0}", imageIndex));
    return unit;
}

std::vector<CharacterMaster::Row> UnitModelsSceneBase::GetMembers(const UnitMaster& unit) {
    auto members = CharacterMaster::Where([&](auto& row) {
                       return row->UnitId == unit.Id && row->HasCard(DateTimeHelper::Now());
                   }).ToList();
    std::ranges::stable_sort(members, {}, &CharacterMaster::CharacterId);
    return members;
}

// Does not wait for the models: a switch runs on its own once the selection reaches the
// subscription, which ends with the screen.
Task<> UnitModelsSceneBase::InitializeAsync(std::shared_ptr<Context> context) {
    _context = std::move(context);
    _unitListView->Initialize();
    _unitListView->SetBadges(_context->UnrewardedMissionDict);
    _unitListView->Select(_context->ImageIndex);
    AddSE(_unitListView->OnUnitSelectChanged(), OutgameSE::Select, 1)
        .Subscribe([this](int imageIndex) { SwitchUnitAsync(imageIndex).Forget(); })
        .AddTo(*this);
    return Done();
}

Task<> UnitModelsSceneBase::SwitchUnitAsync(int imageIndex) {
    // Stored before anything can fail or wait, so that a later reload uses the new selection.
    _context->ImageIndex = imageIndex;
    // Both guards last until the coroutine ends, even by an exception, so input stays blocked and
    // the loading display stays up through all the steps below.
    const auto block = InputBlockController::BlockWithUsing();
    const auto loading = InSceneLoading::ShowWithUsing(LoadingSortOrder);
    const auto unit = GetUnit(imageIndex);
    if (_backgroundView)
        _backgroundView->SetData(*unit);

    std::vector<Task<>> steps;
    steps.push_back(RemoveModelsAsync());
    for (const auto& view : _infoViews)
        steps.push_back(view->HideAsync(FadeSeconds));
    // The exchange leaves an empty list behind, which the next group of steps fills again.
    co_await WhenAll(std::exchange(steps, {}));

    const auto members = GetMembers(*unit);
    // Six members with five slots and five panels give 5, and the sixth member is left out. With
    // four members the count is 4, and the fifth slot and panel are turned off.
    const size_t count = std::min({members.size(), _characters.size(), _infoViews.size()});
    SetBackgroundView(*unit, UnitListView::GetUnrewardedMissionCount(_context->UnrewardedMissionDict, imageIndex));
    for (size_t i = 0; i < _infoViews.size(); ++i)
        _infoViews[i]->transform().Parent()->gameObject().SetActive(i < count);
    for (size_t i = 0; i < _characters.size(); ++i) {
        _characters[i]->gameObject().SetActive(i < count);
        // Clicks move a model to the front and so change the order of the siblings. Moving each
        // slot to the end in turn restores the order of the list, which the layout needs to put
        // each model above its own panel.
        _characters[i]->transform().SetAsLastSibling();
    }
    for (size_t i = 0; i < count; ++i)
        steps.push_back(CreateModelAsync(_characters[i], members[i]));
    co_await WhenAll(std::exchange(steps, {}));

    // The layout runs only once, because moving a model to the front later would change its order.
    _horizontalLayoutGroup->SetEnabled(true);
    // The layout must have run before it is switched off again, or the slots would keep their old
    // positions.
    co_await AfterLayout(DestroyToken());
    _horizontalLayoutGroup->SetEnabled(false);
    for (size_t i = 0; i < count; ++i)
        steps.push_back(ShowSlotAsync(i, members[i]));
    co_await WhenAll(std::move(steps));
}

Task<> UnitModelsSceneBase::RemoveModelsAsync() {
    std::vector<Task<>> removals;
    for (const auto& slot : _characters)
        removals.push_back(slot->RemoveAsync(FadeSeconds));
    return WhenAll(std::move(removals));
}

Task<> UnitModelsSceneBase::CreateModelAsync(Ptr<Live2DCharacter> slot, CharacterMaster::Row character) {
    const auto card = CardMaster::GetLatestUnitDefaultCard(*character, DateTimeHelper::Now());
    const auto model =
        co_await slot->CreateAsync(character, card ? card->GetClothCardId(Player::Data()->CharacterClothes) : 0);
    // A slot whose model was not created, or whose display has no such button, simply does not
    // react to touches.
    const auto button = model ? model->GetComponentInDisplay<HoldButton>() : nullptr;
    if (!button)
        co_return;
    button->OnClick().Subscribe([slot] {
        // Brings the clicked model in front of its neighbours. This does not move it sideways,
        // since the layout is off by now.
        slot->transform().SetAsLastSibling();
        slot->Talk(Live2DUIChatCategory::MenuCommon);
    });
    button->OnHold().Subscribe([this, character] { LoadCharacterTopSceneAsync(character).Forget(); });
}

Task<> UnitModelsSceneBase::ShowSlotAsync(size_t index, CharacterMaster::Row character) {
    // A slot without a model still gets its panel filled. The model's fade is not awaited, so it
    // runs alongside the panel's, and the returned task covers only the panel.
    if (const auto& model = _characters[index]->Controller()) {
        model->ShowAsync(FadeSeconds).Forget();
        if (const auto motions = model->GetAllMotions(); !motions.empty())
            model->PlayAnimation(Zarodor::Extensions::RandomOrDefault(motions), true);
    }
    return FillPanelAsync(*_infoViews[index], std::move(character));
}

Task<> UnitModelsSceneBase::LoadCharacterTopSceneAsync(CharacterMaster::Row master) {
    const auto block = InputBlockController::BlockWithUsing();
    // Remembered so that the error handler can tell whether the player is still on this screen.
    const auto screen = SceneManager::CurrentScene();
    for (const auto& slot : _characters)
        if (slot->Controller())
            slot->Controller()->StopVoice();
    RemoveModelsAsync().Forget(); // the next screen loads meanwhile
    try {
        co_await CharacterSceneBase::LoadAsync<CharacterTopPresenter>(
            std::make_shared<CharacterSceneContext>(std::move(master)));
    } catch (...) {
        // The models were already being removed, so they are created again, but only if this
        // screen still exists and is current. The error is passed on in either case.
        if (IsAlive() && SceneManager::CurrentScene() == screen)
            SwitchUnitAsync(_context->ImageIndex).Forget(); // this screen stays open, and needs its models again
        throw;
    }
}

} // namespace Zav
