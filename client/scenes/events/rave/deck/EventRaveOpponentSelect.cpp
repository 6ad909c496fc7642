/*
 * Holds one selected opponent and derives from it the forecast, the poses of both figures and the
 * request for a battle. A selection stores the model, then `UpdatePredict` compares its scores
 * with those of the player's deck. Picture, poses and confirmation popup read that stored result,
 * so it has to be renewed before them. The flyer display follows the toggle and the player's stock
 * independently of the selection. A battle starts only after the points have been checked and the
 * player has agreed.
 */
#include "client/scenes/events/rave/deck/EventRaveOpponentSelect.h"

#include "client/api/ApiClient.h"
#include "client/app/EndedEvent.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/PlayerStamina.h"
#include "client/data/saves/RaveSaveData.h"
#include "client/scenes/events/rave/battle/RaveBattle.h"
#include "client/scenes/events/rave/deck/RaveBattlerView.h"
#include "client/scenes/events/rave/deck/RaveDeckView.h"
#include "client/scenes/events/rave/deck/RaveOpponentGrid.h"
#include "client/scenes/events/rave/deck/RavePlayConfirmPopup.h"
#include "client/ui/events/rave/RaveDeckHelper.h"
#include "client/ui/stocks/recovery/StaminaRecoveryUseCase.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/input/InputBlockController.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/services/IEventRaveService.h"

COMPONENT(Zav::EventRaveOpponentSelect)

namespace Zav {
namespace {

using Text = DefinedGameTextType;
using Score = EventRaveTurnExpectationScore;

// By `RaveBattlePredict`.
constexpr std::array PlayerSdPoses{Card::SDPose::Good, Card::SDPose::Bad, Card::SDPose::Normal};
// Mirrors the player's poses: for `Win`, index 0, the player gets `Good` and the opponent `Bad`.
// Both arrays must follow the order of the enum, whose value is the index.
constexpr std::array TargetSdPoses{Card::SDPose::Bad, Card::SDPose::Good, Card::SDPose::Normal};

constexpr int FixDeckEvaluationScoreRate = 10; ///< what a clear difference counts

/// How much better the player does in one vote. Nearly equal scores hardly count.
int EvaluationScore(int userScore, int targetScore) {
    // Above this ratio of the lower to the higher score a lead is narrow: 960 against 1000 gives
    // -1, and 900 against 1000 gives -10.
    constexpr float NearlyEqual = 0.95f;
    // Returning early for equal scores also keeps 0 against 0 away from the division below.
    if (userScore == targetScore || targetScore == Score::Hidden)
        return 0;
    const auto [less, more] = std::minmax(userScore, targetScore);
    const int size = float(less) / float(more) > NearlyEqual ? 1 : FixDeckEvaluationScoreRate;
    return userScore > targetScore ? size : -size;
}

int CountFlyers() {
    int count = 0;
    // Flyers are found by category, so amounts of 2 and 3 under two ids count as 5. Ids without a
    // row in the master are skipped.
    for (const auto& [id, amount] : Player::Data()->Stocks())
        if (const auto stock = StockMaster::GetOrDefault(id); stock && stock->Category == StockCategory::RaveBoost)
            count += amount;
    return count;
}

} // namespace

RaveBattlePredict EventRaveOpponentSelect::Predict(const Scores& player, const Scores& opponent, int partyCount) {
    // The mark in the first turn decides the whole forecast, and no scores are compared.
    if (!opponent.empty() && opponent.front().MusicScore == Score::HiddenOpponent)
        return RaveBattlePredict::Lose;
    int wins = 0, balance = 0;
    // Covers only turns that both lists have and the club plays. A negative count becomes 0, since
    // the cast alone would turn it into a huge number.
    for (size_t i = 0; i < std::min({player.size(), opponent.size(), size_t(std::max(partyCount, 0))}); ++i) {
        const int sum = EvaluationScore(player[i].MusicScore, opponent[i].MusicScore) +
                        EvaluationScore(player[i].MemberScore, opponent[i].MemberScore) +
                        EvaluationScore(player[i].PerformanceScore, opponent[i].PerformanceScore);
        // One clear lead takes a turn unless narrow ones work against it: 10, 1 and -1 add up to
        // 10 and win, while 10, -1 and 0 give 9 and leave the turn open.
        if (sum >= FixDeckEvaluationScoreRate)
            ++wins, ++balance;
        else if (sum <= -FixDeckEvaluationScoreRate)
            --balance;
    }
    // A win needs half of the turns and more won than lost. Of 4 turns, 2 won, 1 lost and 1 open
    // give a win. 2 won and 2 lost are a draw, and so is 1 won with 3 open, because 2 is less than
    // 4.
    return wins * 2 >= partyCount && balance >= 1 ? RaveBattlePredict::Win
           : balance < 0                          ? RaveBattlePredict::Lose
                                                  : RaveBattlePredict::Draw;
}

void EventRaveOpponentSelect::Initialize(EventMaster::Row master) {
    _master = std::move(master);
    AddSE(_targetDecisionButton->OnClick()).Subscribe([this] { ConfirmRaveStartAsync().Forget(); });
    // Set silently and before the handler is attached, so that restoring the stored choice does
    // not save it again.
    _useFlyerToggle->SetOnSilently(RaveFlyerSettingSaveData::Load().CheckUse(_master->Id));
    AddSE(_useFlyerToggle->OnChanged()).Subscribe([this](bool isOn) {
        RaveFlyerSettingSaveData::Load().SaveValue(_master->Id, isOn);
        UpdateFlyerData();
    });
    // The stock belongs to the player's data and can change outside this panel. The subscription
    // is tied to the component, which the player's data may outlive.
    Player::OnChange().Subscribe([this] { UpdateFlyerData(); }).AddTo(*this);
}

void EventRaveOpponentSelect::UpdatePlayerData(EventRaveData eventRaveData) {
    _eventRaveData = std::move(eventRaveData);
    _player->UpdatePlayerData(_eventRaveData);
}

void EventRaveOpponentSelect::UpdateOpponentSelectData(
    const std::vector<std::shared_ptr<const RaveOpponentModel>>& modelData) {
    constexpr float CursorSeconds = 0.25f;
    // Null for an empty list. The button is then disabled, which keeps `ConfirmRaveStartAsync`,
    // which needs a selected model, out of reach.
    const auto first = _opponentView->CreateList(modelData);
    _opponentView->OnSelected().Subscribe([this](const auto& cell) { SelectTarget(cell, CursorSeconds); });
    for (GameObject* object : {&_predictImage->gameObject(), &_target->gameObject(), &_targetCursor->gameObject()})
        object->SetActive(bool(first));
    _targetDecisionButton->SetInteractable(bool(first));
    UpdateFlyerData();
    if (first)
        SelectTarget(first, 0);
}

// ---- flyers

void EventRaveOpponentSelect::UpdateFlyerData() {
    const int count = CountFlyers();
    const bool isSelected = _useFlyerToggle->IsOn(), exists = count > 0;
    // With 3 flyers and the toggle on, the labels show 3 and 2. With none and the toggle still on,
    // this is -1, and a fixed text replaces the number.
    const int after = count - int(isSelected);
    _useFlyerToggle->SetInteractable(exists);
    _flyerNotHaveText->SetActive(!exists);
    _flyerHelp->SetActive(exists);
    _flyerNotUse->SetActive(exists && !isSelected);
    _flyerBeforeCountText->SetText(Format(Text::FlyerNumFormat, count));
    _flyerAfterCountText->SetText(after < 0 ? ToText(Text::FlyerMinus) : Format(Text::FlyerNumFormat, after));
    _flyerHelpText->SetText(Format(exists && isSelected ? Text::FlyerOnHelp : Text::FlyerOffHelp,
                                   ToRate(CommonValueType::EventRaveFlyerBonusRate, 1000)));
    // Has to follow `SetInteractable`, which `HasFlyer` reads. A toggle that is still on gives no
    // boost once the stock is empty.
    _opponentView->SetBoost(HasFlyer());
}

// ---- the selected opponent

void EventRaveOpponentSelect::SelectTarget(const Ptr<RaveOpponentGridCell>& cell, float cursorDuration) {
    constexpr float DominatorAlpha = 0.6f;
    // Selecting the same opponent again would only restart the spins and the cursor.
    if (_model && _model->TargetId == cell->Model->TargetId)
        return;
    _model = cell->Model;
    FadeTo(*_effectBgDominator, _model->IsHidden() ? DominatorAlpha : 0, cursorDuration);
    ShowDecks(*_model);
    // Stops a move that may still be running, so that two do not pull at the cursor. As a child of
    // the cell, it then only has to reach the local origin.
    _cursorMove.Stop();
    _targetCursor->SetParent(&cell->transform());
    _cursorMove = LocalMoveTo(*_targetCursor, {}, cursorDuration);

    // Comes before the pose lookups below, which use `_battlePredict` as their index.
    UpdatePredict();
    const CancellationToken spin = _animationCanceller.Token();
    _target->UpdateTargetData(*_model, TargetSdPoses[size_t(_battlePredict)]);
    _player->PlaySpin(PlayerSdPoses[size_t(_battlePredict)], spin);
    _target->PlaySpin(TargetSdPoses[size_t(_battlePredict)], spin);
}

void EventRaveOpponentSelect::ShowDecks(const RaveOpponentModel& model) {
    // The club decides which views are open, the scores only whether an open one gets a value.
    // With 3 parties and 2 scores, view 2 gets none and view 3 is locked.
    const auto partyCount = size_t(std::max(EventRaveClubMaster::Get(model.ClubId)->PartyCount, 0));
    const Scores& scores = model.TurnExpectationScores;
    for (size_t i = 0; i < _targetDeckViews.size(); ++i)
        if (i < partyCount)
            _targetDeckViews[i]->SetScoreGauge(i < scores.size() ? std::optional(scores[i]) : std::nullopt);
        else
            _targetDeckViews[i]->ShowLock(true);
    _targetDeckUnknown->SetActive(model.IsHidden());
}

void EventRaveOpponentSelect::UpdatePredict() {
    // The deck screen also calls this when the shift has no opponents.
    if (!_model)
        return;
    _battlePredict = Predict(RaveDeckHelper::GetExpectationScores(_model->ClubId), _model->TurnExpectationScores,
                             EventRaveClubMaster::Get(_model->ClubId)->PartyCount);
    // The sprites must be in the order of the enum, and `at` throws if one is missing. The native
    // size follows from the sprite, so it is set afterwards.
    _predictImage->SetSprite(_predictSprites.at(size_t(_battlePredict)));
    _predictImage->SetNativeSize();
    UpdatePlayerSDCharacter();
}

void EventRaveOpponentSelect::UpdatePlayerSDCharacter() {
    // The first card of the first party represents the player. For an empty party `ShowFigure`
    // gets null and keeps the current figure.
    const auto party = RaveDeckHelper::GetDeckCardFromDeckIndex(_model->ClubId, 0);
    _player->ShowFigure(party.empty() ? nullptr : party.front(), PlayerSdPoses[size_t(_battlePredict)]);
    _target->ChangePose(TargetSdPoses[size_t(_battlePredict)]);
}

// ---- the battle

Task<> EventRaveOpponentSelect::ConfirmRaveStartAsync() {
    // A second tap during the popup or the request would otherwise start, and pay for, another
    // battle.
    if (std::exchange(_isStarting, true))
        co_return;
    const Disposing end = Disposable([this] { _isStarting = false; });
    // Keeps the opponent of this tap. `_model` may change during the waits below, but request and
    // battle must concern the same one.
    const auto model = _model;
    if (!co_await ConfirmAsync())
        co_return;
    auto result = co_await OrLeaveShiftAsync(ApiClient::Create<IEventRaveService>().PlayRaveAsync(
                                                 {.EventId = model->EventId,
                                                  .ShiftId = model->ShiftId,
                                                  .ClubId = model->ClubId,
                                                  .DeckId = model->ClubId, // a club has one deck
                                                  .TargetId = model->TargetId,
                                                  .StaminaUseCount = RavePointMultiplierSaveData::GetMultiplier(),
                                                  .UseBoostBonus = HasFlyer()}),
                                             _master);
    // The battle is paid. Nothing may come between it and the player, such as the end of the shift.
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    // Both updates read `result`, so they must come before it is moved into the battle data.
    Player::UpdateStamina(result);
    Player::UpdateInventory(result.Inventory);
    const int partyCount = EventRaveClubMaster::Get(model->ClubId)->PartyCount;
    co_await ShowRaveBattleAsync(RaveData::Create(std::move(result), model, partyCount));
}

/// Without enough rave points the player may restore some instead.
Task<bool> EventRaveOpponentSelect::ConfirmAsync() const {
    // Returns false even if the player restores points: with 2 points and a multiplier of 3, the
    // button has to be pressed again afterwards.
    if (PlayerStamina().GetCurrentValue(StaminaCategory::RavePoint) < RavePointMultiplierSaveData::GetMultiplier()) {
        co_await StaminaRecoveryUseCase::ShowStaminaRecoveryPopupAsync(StaminaCategory::RavePoint);
        co_return false;
    }
    const RavePlayConfirmPredictData predictData{_predictSprites.at(size_t(_battlePredict)),
                                                 PlayerSdPoses[size_t(_battlePredict)],
                                                 TargetSdPoses[size_t(_battlePredict)]};
    co_return co_await ShowPopupAsync<RavePlayConfirmPopup>(_model, predictData, _eventRaveData);
}

} // namespace Zav
