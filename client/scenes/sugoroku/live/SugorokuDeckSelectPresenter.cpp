/*
 * Prepares the deck screen of a board live, lets the player set handicaps, and opens the live. The
 * screen's methods work on one `LiveStartInfo`, reached through `Info()`, so a change of the
 * handicaps there counts for the power shown, the start condition and the live alike.
 * `InitializeAsync` must store it before anything else runs. After new handicaps the power is
 * calculated first, then the views and buttons follow.
 */
#include "client/scenes/sugoroku/live/SugorokuDeckSelectPresenter.h"

#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/player/Player.h"
#include "client/live/prelive/PreLiveModule.h"
#include "client/live/prelive/deckselect/ChartInfoView.h"
#include "client/scenes/sugoroku/live/SugorokuLivePresenter.h"
#include "client/scenes/sugoroku/live/SugorokuVSLiveHandicapPopups.h"
#include "client/ui/club/ClubItemListPopUp.h"
#include "client/ui/decks/DeckPowerGauge.h"
#include "client/ui/decks/DeckPowerView.h"
#include "client/ui/decks/DeckViewBase.h"
#include "client/ui/decks/PassiveSkillListPopUp.h"
#include "shared/events/SugorokuDeckPower.h"

COMPONENT(Zav::SugorokuDeckSelectPresenter)

namespace Zav {

using Text = DefinedGameTextType;

// Gives a changeable reference even from const methods, and needs both `_startInfo` and its
// `SugorokuInfo` to be set.
LiveStartSugorokuInfo& SugorokuDeckSelectPresenter::Info() const { return *_startInfo->SugorokuInfo; }

Task<> SugorokuDeckSelectPresenter::InitializeAsync(std::shared_ptr<LiveStartInfo> startInfo) {
    _startInfo = std::move(startInfo);
    _titleHeaderModule->UpdateData(
        Text::Sugoroku,
        Format(Text::SugorokuLiveDeckSelect, SugorokuBlockInfoMaster::Get(Info().BlockMaster->BlockType)->BlockName));
    _chartInfoView->SetData(_startInfo);
    _gaugeView->SetScales(DeckPowerGauge::FullPower, DeckPowerGauge::GetScoreRankScales());
    ShowCards();
    SetDeckData();

    _handicapButton->gameObject().SetActive(Info().IsVSLive);
    _handicapButtonText->SetText(ToText(Info().IsStrongEnemy() ? Text::ChallengeConditions : Text::HandicapConfirm));
    AddSE(_handicapButton->OnClick()).Subscribe([this] { ShowHandicapsAsync().Forget(); });
    AddSE(_clubDetailButton->OnClick()).Subscribe([this] {
        ClubItemListPopUp::ShowEffectItemsAsync(Text::ClubEffectConfirm, Info().ClubItems).Forget();
    });
    AddSE(_passiveSkillListButton->OnClick()).Subscribe([this] {
        PassiveSkillListPopUp::ShowAsync(Text::PassiveSkillConfirm, _startInfo->GetActivePassiveSkillCards()).Forget();
    });

    // The shared panel is listened to only after the module has been initialized with the start
    // info.
    co_await _preLiveModule->InitializeAsync({.UseVoltage = false}, _startInfo);
    ListenToPanel();
    co_await StandardSceneBase::InitializeAsync();
}

// ---- the deck

void SugorokuDeckSelectPresenter::ShowCards() {
    auto settings = CardIcon::Settings::NoDetail;
    settings.ShowParameter = false;
    const int openCount = Player::GetMaxDeckCardNum();
    // Slots without a card get null. With 6 open slots out of 8, slots 6 and 7 show the lock and
    // explain themselves when touched.
    for (int slot = 0; slot < int(_cardIcons.size()); ++slot) {
        CardIcon& icon = *_cardIcons[size_t(slot)];
        const auto& cards = Info().AllCards;
        icon.SetDataAsync(size_t(slot) < cards.size() ? cards[size_t(slot)] : nullptr, settings).Forget();
        _emptyIcons.at(size_t(slot))->SetSprite(slot < openCount ? _emptySprite : _lockedSprite);
        if (slot >= openCount)
            AddSE(icon.OnClick()).Subscribe([slot] { DeckViewBase::ExplainLockedSlot(slot); });
    }
}

/// Marks what the handicaps have lowered.
void SugorokuDeckSelectPresenter::SetDeckData() {
    const DeckParameterDetail& power = Info().Parameters;
    // Two cases are told apart. If the counted total is below the deck's own, say 8000 against
    // 10000, both views get the lower number as well. Otherwise the power is compared with that of
    // the same cards calculated without handicaps, which tells whether the total or the parameters
    // were reduced.
    if (const int counted = Info().GetTotalDeckPower(); counted < power.Total) {
        _deckPowerView->SetArrangeTotalData(power, counted);
        _gaugeView->SetArrangeTotalData(power, counted);
        return;
    }
    // Needed only for the call; the result is not used.
    OrderedMap<int, int> clubItems;
    const auto free = GetSugorokuDeckPower(*Player::Data(), Info().AllCards, clubItems);
    _deckPowerView->SetRestrictData(power, power.Total < free.Total, power.Parameters != free.Parameters);
    _gaugeView->SetData(power);
}

Task<> SugorokuDeckSelectPresenter::ShowHandicapsAsync() {
    // The handicaps of a strong enemy are fixed: they are shown, and nothing has to be
    // recalculated.
    if (Info().IsStrongEnemy())
        co_return co_await ShowPopupAsync<SugorokuVSLiveHandicapConfirmPopup>(Info().LiveData.Handicaps);
    Info().LiveData.Handicaps = co_await ShowPopupAsync<SugorokuVSLiveHandicapSelectPopup>(Info().LiveData.Handicaps);
    // Must come before the next two calls, which read the calculated power.
    Info().CalculateDeckParameter();
    SetDeckData();
    UpdateButtons();
}

// ---- the start

bool SugorokuDeckSelectPresenter::GetCanStartLiveFlag(const LiveStartSugorokuInfo& sugorokuInfo) {
    // Judges by the counted total, the one that handicaps may have lowered, not by
    // `Parameters.Total`.
    return CanSugorokuDeckPlay(sugorokuInfo.AllCards, sugorokuInfo.GetTotalDeckPower(),
                               sugorokuInfo.LiveData.Handicaps);
}

bool SugorokuDeckSelectPresenter::CanStart() const { return GetCanStartLiveFlag(Info()); }

void SugorokuDeckSelectPresenter::UpdateButtons() {
    DeckSelectSceneBase::UpdateButtons();
    // Locked during the start, so that the handicaps cannot change once the deck has been
    // accepted.
    _handicapButton->SetInteractable(!IsStarting());
}

Task<> SugorokuDeckSelectPresenter::StartAsync() {
    // The options open only if the term check passes; a false from either ends the start.
    if (!co_await CheckTermAsync() || !co_await _preLiveModule->ShowPreLiveOptionAsync())
        co_return;
    // Read after the options have closed, so that the player's last choice goes into the live.
    _startInfo->SoundOutputDeviceType = _preLiveModule->SelectedSoundOutputDevice();
    co_await OpenLiveAsync<SugorokuLivePresenter>();
}

} // namespace Zav
