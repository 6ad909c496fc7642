#pragma once
#include "client/api/DateTimeHelper.h"
#include "client/data/account/PerLogin.h"
#include "client/data/player/ExpGaugeModel.h"
#include "engine/core/Stream.h"
#include "framework/savedata/SaveData.h"
#include "shared/player/CardResponses.h"

#include <array>

// Automatic training: the main cards of a deck gain experience and affection on the server, once an hour.

namespace Zav {

struct AutoTrainingConst {
    static constexpr int AutoTrainingCompleteTimeHour = 24;
    static constexpr int AutoTrainingTimeUnitHour = 1;
    static constexpr size_t MaxCards = 4;
};

ENUM(AutoTrainingState, Idle, Running, Complete)

/// A snapshot of the training. Its state does not change when the training ends: see `IsOver`.
struct AutoTrainingStatusModel {
    Zav::AutoTrainingState AutoTrainingState = AutoTrainingState::Idle;
    DateTime TrainingCompleteDateTime = DateTime::Max();
    DateTime NextTrainingRewardDateTime = DateTime::Max();
    std::vector<std::shared_ptr<Card>> TrainingCards;
    int CurrentEarnExp = 0;
    int CurrentEarnAffection = 0;

    bool IsAutoTrainingRunning() const { return AutoTrainingState == AutoTrainingState::Running; }
    bool IsAutoTrainingCompleted() const { return AutoTrainingState == AutoTrainingState::Complete; }
    TimeSpan RemainingTime() const { return TrainingCompleteDateTime - DateTimeHelper::Now(); }
    bool IsPassedCompleteDateTime() const { return TrainingCompleteDateTime <= DateTimeHelper::Now(); }
    bool IsOver() const { return IsAutoTrainingCompleted() || IsPassedCompleteDateTime(); }
};

/// Whether a training that ends then has earned anything yet: only whole hours count.
bool HasEarnedReward(DateTime trainingCompleteDateTime);

struct AutoTrainingResultCardModel {
    Card CardBefore, CardAfter;
    int PrevCharacterRank = 0;
    Zav::ExpDiffModel ExpDiffModel, AffectionDiffModel;
};

/// Returns the growth of a card between two states: its level, and its bond.
std::pair<ExpDiffModel, ExpDiffModel> GetCardGrowth(const Card& before, const Card& after);

struct AutoTrainingResultModel {
    int RewardExp = 0;
    int RewardAffection = 0;
    /// A slot is empty when fewer cards were trained, or when the player does not have its card.
    std::array<std::optional<AutoTrainingResultCardModel>, AutoTrainingConst::MaxCards> ResultCardModels;
};

struct AutoTrainingSaveData : Zarodor::SaveData::SaveData<AutoTrainingSaveData> {
    int LastSelectedDeckIndex = 0;

    void SaveLastSelectedDeckIndex(int deckIndex) {
        LastSelectedDeckIndex = deckIndex;
        Save();
    }

    FIELDS(LastSelectedDeckIndex)
};

using AutoTrainingStatusPtr = std::shared_ptr<const AutoTrainingStatusModel>;

/// Converts the server's records to models.
struct AutoTrainingRequestProcessor {
    static AutoTrainingRequestProcessor Instance() { return {}; }

    /// Never null: a record without cards yields the idle model.
    AutoTrainingStatusPtr RequestAutoTrainingStatus(const AutoTrainingStatus& status) const;
    /// The status of a training that starts now; null for too many cards.
    AutoTrainingStatusPtr RequestStartAutoTraining(std::vector<std::shared_ptr<Card>> cards) const;
    /// Also updates the player's cards. Empty for a result without cards.
    std::optional<AutoTrainingResultModel> GetAutoTrainingResultData(const AutoTrainingResult& result) const;
};

/// The cached status and the server calls. A failed call shows its error, returns to the title and yields nothing.
class AutoTrainingRepository {
  public:
    /// Unless `isCatchRpcException` is set, a failure is thrown.
    static Task<AutoTrainingStatusPtr> RequestAutoTrainingStatusAsync(bool isCatchRpcException);
    static Task<AutoTrainingStatusPtr> RequestStartAutoTraining(std::vector<int> trainingCardIds);
    static Task<std::optional<AutoTrainingResultModel>> RequestFinishAutoTraining();

    /// Null before the first request.
    static AutoTrainingStatusPtr GetAutoTrainingStatusCache();
    static const Stream<AutoTrainingStatusPtr>& OnAutoTrainingStatusChanged();
};

/// Announces the end of the training while the game runs.
struct AutoTrainingCompletionTimer {
    static const Stream<>& OnAutoTrainingComplete();

    /// Replaces the running wait.
    static void SetTimer(DateTime dateTime) { SetTimerAsync(dateTime).Forget(); }
    static Task<> SetTimerAsync(DateTime dateTime);
    static void Cancel();
};

} // namespace Zav
