#include "client/scenes/sugoroku/live/SugorokuDeckSelectPresenter.h"

#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/MusicPreview.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/options/AssistOption.h"
#include "client/data/player/Player.h"
#include "client/live/flow/LiveExit.h"
#include "client/live/flow/LiveStart.h"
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

    co_await _preLiveModule->InitializeAsync({.UseVoltage = false}, _startInfo);
    _preLiveModule->StartButton().OnClick().Subscribe([this] { StartAsync().Forget(); }).AddTo(*this);
    UpdateStartButton();
    co_await StandardSceneBase::InitializeAsync();
}

Task<> SugorokuDeckSelectPresenter::FinishOpenAsync() {
    PlayPreviewAsync(_startInfo->Charts.front()->Master->Music(), DestroyToken()).Forget();
    return StandardSceneBase::FinishOpenAsync();
}

// ---- the deck

void SugorokuDeckSelectPresenter::ShowCards() {
    auto settings = CardIcon::Settings::NoDetail;
    settings.ShowParameter = false;
    const int openCount = Player::GetMaxDeckCardNum();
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
    if (const int counted = Info().GetTotalDeckPower(); counted < power.Total) {
        _deckPowerView->SetArrangeTotalData(power, counted);
        _gaugeView->SetArrangeTotalData(power, counted);
        return;
    }
    OrderedMap<int, int> clubItems;
    const auto free = GetSugorokuDeckPower(*Player::Data(), Info().AllCards, clubItems);
    _deckPowerView->SetRestrictData(power, power.Total < free.Total, power.Parameters != free.Parameters);
    _gaugeView->SetData(power);
}

Task<> SugorokuDeckSelectPresenter::ShowHandicapsAsync() {
    if (Info().IsStrongEnemy())
        co_return co_await ShowPopupAsync<SugorokuVSLiveHandicapConfirmPopup>(Info().LiveData.Handicaps);
    Info().LiveData.Handicaps = co_await ShowPopupAsync<SugorokuVSLiveHandicapSelectPopup>(Info().LiveData.Handicaps);
    Info().CalculateDeckParameter();
    SetDeckData();
    UpdateStartButton();
}

// ---- the start

void SugorokuDeckSelectPresenter::UpdateStartButton() {
    _preLiveModule->StartButton().SetInteractable(!_isStarting && Info().CanStart());
    _handicapButton->SetInteractable(!_isStarting);
}

Task<> SugorokuDeckSelectPresenter::StartAsync() {
    if (!Info().CanStart() || std::exchange(_isStarting, true))
        co_return;
    UpdateStartButton();
    const Disposing end = Disposable([this] {
        _isStarting = false;
        if (IsAlive() && _preLiveModule)
            UpdateStartButton();
    });
    if (!IsValidTerm(*_startInfo->Charts.front()->Master->Music())) {
        co_await Popup().ShowOkPopupAsync(Text::CannotPlayMusicInvalidTerm);
        co_return co_await LiveExit::GoBackAsync(_startInfo);
    }
    if (!co_await _preLiveModule->ShowPreLiveOptionAsync())
        co_return;
    _startInfo->AssistStatus = AssistOption::Current().StatusCode();
    _startInfo->IsSimpleMode = AssistOption::Current().IsSimpleMode;
    co_await LiveStart::OpenAsync<SugorokuLivePresenter>(Ptr<IModule>(this, *this), _startInfo);
}

} // namespace Zav
