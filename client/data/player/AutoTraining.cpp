/*
 * Talks to the server about automatic training and keeps the latest status for the rest of the
 * client. A repository call runs one of the internal coroutines, which asks the card service, lets
 * the processor build a model and hands it to `Announce`, so the cache and the subscribers change
 * together. Finishing a training also writes the upgraded cards into the player's data. The
 * completion timer is separate: it neither reads nor changes the cached status, and its caller
 * supplies the end time.
 */
#include "client/data/player/AutoTraining.h"

#include "client/api/ApiClient.h"
#include "client/api/ApiView.h"
#include "client/api/RpcException.h"
#include "client/data/GameText.h"
#include "client/data/player/Player.h"
#include "framework/AutoCancellationTokenSource.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/input/InputBlockController.h"
#include "shared/masters/CardAffectionRewardMaster.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/services/ICardService.h"

TYPE_NAME(Zav::AutoTrainingSaveData)

namespace Zav {
namespace {

using Zarodor::Extensions::GetOrDefault;

struct TimerState {
    ~TimerState() { canceller.Cancel(); } // the next account must not be notified about this account's training

    // `SetTimerAsync` does nothing else to end an earlier wait, so replacing it rests on asking
    // this source for a new token.
    Zarodor::AutoCancellationTokenSource canceller;
};

// The status and the timer belong to one login, while the two streams last as long as the
// application, so subscriptions outlive a change of account.
PerLogin<AutoTrainingStatusPtr> cachedStatus;
PerLogin<TimerState> timer;
PerApplication<Subject<AutoTrainingStatusPtr>> onStatusChanged;
PerApplication<Subject<>> onComplete;

// The cache is set before publishing, so a subscriber that reads the cached status already finds
// the new one.
AutoTrainingStatusPtr Announce(AutoTrainingStatusPtr status) {
    cachedStatus = status;
    onStatusChanged->Publish(status);
    return status;
}

/// Returns the result of a request, or nothing after showing its failure.
template <class T> Task<T> CatchRpcException(Task<T> request) {
    // C++ forbids `co_await` inside a catch handler, so the code is carried out of it and the
    // dialog is shown afterwards. Exceptions of other types pass through to the caller.
    int statusCode = 0;
    try {
        co_return co_await request;
    } catch (const RpcException& error) {
        statusCode = error.StatusCode();
    }
    // Whoever started the request is still suspended here and cannot lift its own input block, yet
    // the dialog needs the player's input.
    Zarodor::Input::InputBlockController::ForceRelease();
    co_await ApiView::Current().ShowErrorAsync(statusCode, GameText(DefinedGameTextType::ReturnToTitle));
    ApiView::Current().ReturnToTitle();
    // The caller resumes even though the game is returning to the title, so it must cope with a
    // null status or an empty result.
    co_return T();
}

// A failed request throws before `Announce`, which leaves the previous status in the cache.
Task<AutoTrainingStatusPtr> RequestAutoTrainingStatusAsyncInternal() {
    const auto status = co_await ApiClient::Create<ICardService>().GetAutoTrainingStatusAsync();
    co_return Announce(AutoTrainingRequestProcessor::Instance().RequestAutoTrainingStatus(status));
}

Task<AutoTrainingStatusPtr> RequestStartAutoTrainingInternal(std::vector<int> cardIds) {
    // An id that the player does not own adds a null pointer, so the list keeps the length and
    // order of `cardIds`.
    std::vector<std::shared_ptr<Card>> cards;
    for (int id : cardIds)
        cards.push_back(GetOrDefault(Player::Data()->Cards(), id));
    co_await ApiClient::Create<ICardService>().StartAutoTrainingAsync(cardIds);
    // The server's answer carries no status that is used here; the times come from the client's
    // own calculation at this moment.
    co_return Announce(AutoTrainingRequestProcessor::Instance().RequestStartAutoTraining(std::move(cards)));
}

Task<std::optional<AutoTrainingResultModel>> RequestFinishAutoTrainingInternal() {
    const auto response = co_await ApiClient::Create<ICardService>().FinishAutoTraining();
    // An empty record converts to the idle model. It is cached at once but published only after
    // the next step has updated the player's cards, so subscribers that look at the cards see the
    // new values.
    cachedStatus = AutoTrainingRequestProcessor::Instance().RequestAutoTrainingStatus({});
    auto result = AutoTrainingRequestProcessor::Instance().GetAutoTrainingResultData(response);
    Announce(*cachedStatus);
    co_return result;
}

} // namespace

// Works from the time left: with 24 hours in total and a unit of 1, the limit is 23 hours. A
// training started at 10:00 has 23.5 hours left at 10:30, which gives false, and exactly 23 at
// 11:00, which gives true. After the end the difference is negative, so the result stays true.
bool HasEarnedReward(DateTime trainingCompleteDateTime) {
    return (trainingCompleteDateTime - DateTimeHelper::Now()).TotalHours() <=
           AutoTrainingConst::AutoTrainingCompleteTimeHour - AutoTrainingConst::AutoTrainingTimeUnitHour;
}

// Both states must be of the same card, because the affection table of `before` is used for the
// two of them.
std::pair<ExpDiffModel, ExpDiffModel> GetCardGrowth(const Card& before, const Card& after) {
    const auto rows = before.Master()->GetAffectionRewardMasters();
    const auto affectionOf = [&](const Card& card) {
        return Level{GetLevelFromAffection(rows, card.Affection), card.Affection};
    };
    // The functions outlive this call, so they capture copies. A reference to `before` would show
    // the new values once the caller overwrites the player's card.
    return {{before.Level, after.Level, [before](int level) { return before.LevelToExp(level); }},
            {affectionOf(before), affectionOf(after),
             [rows](int level) { return std::optional(GetAffectionFromLevel(rows, level)); }}};
}

AutoTrainingStatusPtr AutoTrainingRequestProcessor::RequestAutoTrainingStatus(const AutoTrainingStatus& status) const {
    auto model = std::make_shared<AutoTrainingStatusModel>();
    if (status.TrainingCards.empty())
        return model;
    *model = {AutoTrainingState::Running, status.RewardMaxDateTime, status.NextProgressDateTime,
              status.TrainingCards,       status.CurrentEarnExp,    status.CurrentEarnAffection};
    // Completion is derived from the end time when the record is converted; the exact end already
    // counts as complete.
    if (model->IsPassedCompleteDateTime())
        model->AutoTrainingState = AutoTrainingState::Complete;
    return model;
}

AutoTrainingStatusPtr
AutoTrainingRequestProcessor::RequestStartAutoTraining(std::vector<std::shared_ptr<Card>> cards) const {
    if (cards.size() > AutoTrainingConst::MaxCards)
        return nullptr;
    const DateTime now = DateTimeHelper::Now();
    // A training started at 10:00 gets its next reward time at 11:00 and its end at 10:00 the next
    // day. The earned amounts keep their default of 0.
    return std::make_shared<AutoTrainingStatusModel>(AutoTrainingStatusModel{
        AutoTrainingState::Running, now.AddHours(AutoTrainingConst::AutoTrainingCompleteTimeHour),
        now.AddHours(AutoTrainingConst::AutoTrainingTimeUnitHour), std::move(cards)});
}

std::optional<AutoTrainingResultModel>
AutoTrainingRequestProcessor::GetAutoTrainingResultData(const AutoTrainingResult& result) const {
    if (result.UpgradedCards.empty())
        return {};
    AutoTrainingResultModel model{.RewardExp = result.EarnExp, .RewardAffection = result.EarnAffection};
    // Slots follow the order of the server's list. A null entry or a card that the player lacks
    // leaves its slot empty without moving the others.
    Zarodor::Extensions::ZipExecute(model.ResultCardModels, result.UpgradedCards, [](auto& slot, const auto& upgraded) {
        const auto owned = upgraded ? GetOrDefault(Player::Data()->Cards(), upgraded->Id) : nullptr;
        if (!owned)
            return;
        // The growth, the copy of the old card and the previous rank must all be taken before
        // `*owned` is overwritten below, or before and after would be equal.
        auto [exp, affection] = GetCardGrowth(*owned, *upgraded);
        slot = {*owned, *upgraded, Player::GetCharacterRank(owned->Master()->Character()->CharacterId()),
                std::move(exp), std::move(affection)};
        *owned = *upgraded; // in place, because the profile and open screens share the object
    });
    return model;
}

Task<AutoTrainingStatusPtr> AutoTrainingRepository::RequestAutoTrainingStatusAsync(bool isCatchRpcException) {
    auto request = RequestAutoTrainingStatusAsyncInternal();
    return isCatchRpcException ? CatchRpcException(std::move(request)) : std::move(request);
}

Task<AutoTrainingStatusPtr> AutoTrainingRepository::RequestStartAutoTraining(std::vector<int> trainingCardIds) {
    return CatchRpcException(RequestStartAutoTrainingInternal(std::move(trainingCardIds)));
}

Task<std::optional<AutoTrainingResultModel>> AutoTrainingRepository::RequestFinishAutoTraining() {
    return CatchRpcException(RequestFinishAutoTrainingInternal());
}

AutoTrainingStatusPtr AutoTrainingRepository::GetAutoTrainingStatusCache() { return *cachedStatus; }

const Stream<AutoTrainingStatusPtr>& AutoTrainingRepository::OnAutoTrainingStatusChanged() { return *onStatusChanged; }

const Stream<>& AutoTrainingCompletionTimer::OnAutoTrainingComplete() { return *onComplete; }

Task<> AutoTrainingCompletionTimer::SetTimerAsync(DateTime dateTime) {
    try {
        // The frame loop's clock stands still while the device sleeps.
        const double end = Time::RealNow() + (dateTime - DateTimeHelper::Now()).TotalSeconds();
        // Whichever clock gets there first ends the wait. With 90 seconds left at a real time of
        // 500, `end` is 590. For a time already past, the condition holds from the start.
        co_await Until([=] { return Time::RealNow() >= end || DateTimeHelper::Now() >= dateTime; },
                       timer->canceller.Token());
    } catch (const OperationCanceled&) {
        // A cancelled or replaced wait ends silently, so only one that ran its full time is
        // announced.
        co_return;
    }
    onComplete->Publish();
}

void AutoTrainingCompletionTimer::Cancel() { timer->canceller.Cancel(); }

} // namespace Zav
