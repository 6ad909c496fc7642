/*
 * Runs the choice screen and the screen of an alternative ending. A caller opens the choice screen
 * with ShowAsync, which sets the layout, and then adds buttons with Create. A tap closes the
 * screen through ResetButtons before the caller's callback runs. Opening either screen sets
 * IsMenuButtonsActive to false, and Start uses it to tell whether a screen is already up.
 */
#include "framework/adv/choices/ADVSelectManager.h"

#include "engine/ui/GraphicTweens.h"
#include "framework/adv/ADVInstanceManager.h"
#include "framework/adv/choices/ADVViewAltEndWindow.h"
#include "framework/adv/choices/ADVViewSelectButton.h"
#include "framework/adv/settings/ADVPlayParams.h"
#include "framework/sound/SoundExtensions.h"

namespace Zarodor::ADV {

namespace {

constexpr float CoverFadeTime = 0.5f;
constexpr float SelectCoverAlpha = 0.5f;

void PlayOkSound() { Extensions::SoundExtensions::SE().Play(Sound::OutgameSEZav::OK); }

} // namespace

void ADVSelectManager::Start() {
    if (IsMenuButtonsActive.Value()) { // a script can reach its first choice before this runs
        HideCover();
        _altEndButton->gameObject().SetActive(false);
    }
    _altEndButton->OnClick().Subscribe([this] { EndStoryAsync().Forget(); }).AddTo(*this);
}

Task<> ADVSelectManager::ShowAsync(bool isVerticalLayout, bool isAlternativeEnd) {
    _isVerticalLayout = isVerticalLayout;
    _verticalSelectionParent->gameObject().SetActive(isVerticalLayout);
    _gridSelectionParent->gameObject().SetActive(!isVerticalLayout);
    _altWarningMessage->SetActive(isAlternativeEnd);
    IsMenuButtonsActive.SetValue(false);
    _selectCover->gameObject().SetActive(true);
    // The handle is kept so that HideCover can stop the fade. Otherwise a tap within the first 0.5
    // seconds would leave it changing the alpha of a hidden cover.
    _coverFade = FadeTo(*_selectCover, SelectCoverAlpha, CoverFadeTime);
    return Done();
}

void ADVSelectManager::Create(std::string selectText, bool isPreviouslySelected, std::function<void()> onSelect,
                              bool isAlternativeEnd) {
    // The parent follows _isVerticalLayout, so ShowAsync has to run first, or the layout of the
    // previous choice is used.
    auto& button = Copy(isAlternativeEnd ? *_altSelectButtonPrefab : *_selectButtonPrefab,
                        (_isVerticalLayout ? _verticalSelectionParent : _gridSelectionParent).Get());
    _selectButtons.push_back(button);
    button.Initialize(std::move(selectText), isPreviouslySelected, [this, onSelect = std::move(onSelect)] {
        // Closing comes first because onSelect may lead to the next choice, whose buttons a later
        // reset would destroy.
        ResetButtons();
        PlayOkSound();
        onSelect();
    });
}

void ADVSelectManager::ResetButtons() {
    _verticalSelectionParent->gameObject().SetActive(false);
    _gridSelectionParent->gameObject().SetActive(false);
    _altWarningMessage->SetActive(false);
    IsMenuButtonsActive.SetValue(true);
    HideCover();
    for (const auto& button : std::exchange(_selectButtons, {}))
        button->gameObject().Destroy();
}

void ADVSelectManager::HideCover() {
    _coverFade.Stop();
    _selectCover->gameObject().SetActive(false);
    _selectCover->SetAlpha(0);
}

Task<> ADVSelectManager::ShowAltEndTitleAsync(std::string endTitle) {
    _altEndCover->gameObject().SetActive(true);
    FadeTo(*_altEndCover, 1, CoverFadeTime);
    IsMenuButtonsActive.SetValue(false);
    // While skipping, the cover stays and the menu remains inactive, but neither the title nor the
    // button appears.
    if (ADVPlayParams::Instance().ViewSpeed() <= 0)
        co_return;

    _altEndWindow->ShowAsync(std::move(endTitle)).Forget();
    _altEndButton->gameObject().SetActive(true);
    // Nothing sets this Completion, so the wait can end only by cancellation and the script does
    // not move past the ending.
    co_await Completion<>().Wait(DestroyToken());
}

Task<> ADVSelectManager::EndStoryAsync() {
    PlayOkSound();
    // Set before DestroyAsync, so that code running during the teardown already sees it.
    ADVPlayParams::Instance().IsAlternativeEndSelected = true;
    _altEndButton->gameObject().SetActive(false);
    if (const auto story = ADVInstanceManager::Current())
        co_await story->DestroyAsync();
}

} // namespace Zarodor::ADV

COMPONENT(Zarodor::ADV::ADVSelectManager)
COMPONENT(Zarodor::ADV::ADVViewAltEndWindow)
COMPONENT(Zarodor::ADV::ADVViewSelectButton)
