/*
 * Fills the screen from the start info of a story's live, then wires its buttons. The deck on show
 * is the live's own, while the start info carries the player's main deck. The full auto toggle
 * mirrors the saved assist option: the player's changes go through `SetFullAuto`, whereas updates
 * from the option are set silently and save nothing.
 */
#include "client/scenes/story/live/ADVLiveDeckSelectPresenter.h"

#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/options/AssistOption.h"
#include "client/data/player/Player.h"
#include "client/live/options/OptionPopup.h"
#include "client/live/prelive/deckselect/ChartInfoView.h"
#include "client/scenes/story/live/ADVLivePresenter.h"
#include "client/ui/decks/ChampionshipDeckSelector.h"

COMPONENT(Zav::ADVLiveDeckSelectPresenter)

namespace Zav {
namespace {

/// Unlike the other options of such a live, this one is saved.
void SetFullAuto(bool isOn) {
    AssistOption& assist = AssistOption::Current();
    assist.IsFullAuto = isOn;
    // Cleared whichever way the toggle moves, so switching full auto off does not bring the
    // earlier assists back.
    assist.Tap = assist.Scratch = assist.Slider = assist.DisableSoflan = false;
    assist.SaveAndProcessMissionAsync().Forget();
}

} // namespace

Task<> ADVLiveDeckSelectPresenter::InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo) {
    // The start info must already hold its live and that live's master, as neither is checked
    // here.
    const ADVLiveMaster& live = *startInfo->ADVLiveInfo->Master;
    _titleHeaderModule->UpdateData(DefinedGameTextType::FreeLive, DefinedGameTextType::UnitSelect);

    std::vector<int> deckIds;
    for (const auto& [id, deck] : Player::Data()->UserDecks)
        deckIds.push_back(id);
    _deckSelector->Initialize(std::move(deckIds));
    // The name comes from the deck's entry 1, and stays empty if there is none.
    const auto leader = ADVLiveDeckMaster::GetOrDefault({live.DeckId, 1});
    _deckSelector->ShowDeck(live.GetCards(), leader ? leader->Name : "");
    startInfo->DeckId = Player::Data()->MainDeckId; // the server requires one of the player's decks
    _chartInfoView->SetData(startInfo);

    AddSE(_optionButton->OnClick()).Subscribe([this] { ShowOptionsAsync().Forget(); });
    AddSE(_startButton->OnClick()).Subscribe([this, startInfo] {
        ADVLivePresenter::StartAsync(startInfo, Ptr<IModule>(this, *this)).Forget();
    });

    _autoCover->SetActive(live.IsAuto);
    // Takes the saved option before the listener is attached, so opening the screen leaves the
    // other assists alone.
    _autoToggle->SetOnSilently(AssistOption::Current().IsFullAuto);
    // A live with `IsAuto` locks the toggle, and the extra button below gets no handler, so it
    // cannot get round the lock.
    _autoToggle->SetInteractable(!live.IsAuto);
    AddSE(_autoToggle->OnChanged()).Subscribe(SetFullAuto);
    // Flips the toggle with a notification, so that `SetFullAuto` runs as it does for a direct
    // press.
    if (_autoButton && !live.IsAuto)
        _autoButton->OnClick().Subscribe([this] { _autoToggle->SetOn(!_autoToggle->IsOn()); });
    return Done();
}

Task<> ADVLiveDeckSelectPresenter::ShowOptionsAsync() {
    // The popup may change full auto too, so the toggle reads the option again afterwards, if it
    // still exists.
    co_await ShowPopupAndWaitAsync<OptionPopup>();
    // Without a notification, whose listener would switch off the assists that the player has just chosen.
    if (_autoToggle)
        _autoToggle->SetOnSilently(AssistOption::Current().IsFullAuto);
}

} // namespace Zav
