/*
 * Picks the mode that governs a live and supplies the default behaviour that modes override. Modes
 * enter a list through `Register`, and `Of` searches it with `Applies`, falling back to a plain
 * `LiveMode`. The defaults take cards and power from the player's deck, report the start and
 * finish to the server, and choose what the results show. While looping is enabled, start and
 * finish go through the loop service and share `AutoLoopLiveStatus`; otherwise they use the live
 * service. A recording also gets rave event data added to its result.
 */
#include "client/data/live/LiveMode.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/api/RpcException.h"
#include "client/data/Term.h"
#include "client/data/options/AutoLoopLiveStatus.h"
#include "client/data/player/Player.h"
#include "client/data/tutorial/TutorialManager.h"
#include "engine/core/Log.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/DefinedGameTextType.h"
#include "shared/events/RaveRules.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/EventMedleySetlistMaster.h"
#include "shared/masters/EventRaveMasters.h"
#include "shared/player/Deck.h"
#include "shared/player/DeckParameterDetail.h"
#include "shared/services/IAutoLoopLiveService.h"
#include "shared/services/IEventService.h"
#include "shared/services/ILiveService.h"

namespace Zav {
namespace {

using Zarodor::Extensions::GetOrDefault;

// The local static is built on first use, so registrations that run while other .cpp files are
// initialized find the list ready, whatever their order.
std::vector<std::shared_ptr<const LiveMode>>& AllModes() {
    static std::vector<std::shared_ptr<const LiveMode>> modes;
    return modes;
}

// ---- the start

Task<AutoLoopLiveStartResponse> StartLoopAsync(LiveStartRequest live) {
    const auto service = ApiClient::Create<IAutoLoopLiveService>();
    const auto& loop = AutoLoopLiveStatus::Instance();
    // Only the first loop sends the whole request and the loop count; later ones send just the
    // charts, the event and the assist status.
    if (!loop.IsFirstLoop())
        co_return co_await service.StartAsync({live.ChartIds, live.EventAggregationId, live.AssistStatus});
    AutoLoopLiveInitialStartRequest first;
    static_cast<LiveStartRequest&>(first) = std::move(live);
    first.LoopNum = loop.SettingLoopCount;
    co_return co_await service.InitialStartAsync(std::move(first));
}

// ---- the finish

Task<LiveResult> FinishRepeatedAsync(LiveMode::Live live, LiveFinishRequest request) {
    auto& loop = AutoLoopLiveStatus::Instance();
    const AutoLoopLiveFinishRequest whole{std::move(request), loop.IsManualFinishRequested};
    // The result is also kept in the loop status, next to a list that gains one slot bonus flag
    // for each finish reported here.
    loop.AutoLoopLiveResult = co_await ApiClient::Create<IAutoLoopLiveService>().FinishAsync(whole);
    loop.SlotBonusTimes.push_back(live->IsActiveSlotBonusTime);
    co_return *loop.AutoLoopLiveResult;
}

/// Whether the live's score, including the card bonus, beats the previous recording.
bool IsNewRecording(const LiveResult& result, int score) {
    std::vector<int> cardIds;
    for (size_t i = 0; i < std::min<size_t>(result.Cards.size(), Deck::MainCardInDeckCount); ++i)
        cardIds.push_back(result.Cards[i]->Id);
    const auto record = result.ClearInfos.empty() ? nullptr : result.ClearInfos.begin()->second;
    // A missing record counts as 0, and a tie is no new recording: with 5000 before, a total of
    // 5000 gives false and 5001 gives true.
    return EventRaveRecordingBonusCardMaster::GetRecordingBonusTotalEffectValue(score, cardIds) >
           (record ? record->EventRaveRecordingLivePrevScore : 0);
}

/// Adds the recording of the running rave event, which the result does not contain. A failed song is not recorded.
Task<LiveResult> AddRecordingAsync(LiveResult result, int score) {
    const auto raves =
        EventMaster::Where([](auto& event) { return event->Type == EventType::Rave && IsValidTerm(*event); }).ToList();
    if (raves.empty() || result.ClearInfos.empty())
        co_return result;
    EventInfo info;
    try {
        info = co_await ApiClient::Create<IEventService>().GetInfoAsync(raves.back()->Id);
    } catch (const RpcException& error) { // the server has already granted the result, so the error is only logged
        Log::Warning(std::string("The result has no recording: ") + error.what());
    }
    if (auto* rave = std::get_if<EventRaveData>(&info.EventData)) {
        // After the last shift, nothing is recorded either.
        rave->UpdateRecordingLive = FindRaveShift(DateTimeHelper::Now()) && IsNewRecording(result, score);
        // `*rave` is moved from here, so its flag has to be set before.
        result.EventData.push_back({.EventId = raves.back()->Id, .EventData = std::move(*rave)});
    }
    co_return result;
}

} // namespace

// The result is constant, and lets `LIVE_MODE` run the registration as the initializer of a static
// variable.
bool LiveMode::Register(std::shared_ptr<const LiveMode> mode) {
    AllModes().push_back(std::move(mode));
    return true;
}

const LiveMode& LiveMode::Of(const LiveStartInfo& live) {
    static const auto ordinary = std::make_shared<const LiveMode>();
    const LiveMode* found = nullptr;
    for (const auto& mode : AllModes())
        if (mode->Applies(live)) {
            // The search goes on after a match so that a second applying mode throws, instead of
            // the registration order deciding silently.
            if (found)
                throw Error("a live has two modes");
            found = mode.get();
        }
    return found ? *found : *ordinary;
}

std::string LiveMode::GetName(const LiveStartInfo& live) const {
    using enum DefinedGameTextType;
    // A medley keeps its own name even when its play type is `Recording`, because it is tested
    // first.
    return ToText(live.IsMedley() ? MedleyLive : live.PlayType == SinglePlayType::Recording ? RecordingLive : FreeLive);
}

std::string LiveMode::GetMedleyTitle(const LiveStartInfo&) const { return ToText(DefinedGameTextType::MedleyLive); }

// ---- the deck

LiveMode::Cards LiveMode::GetCards(const LiveStartInfo& live) const { return live.GetOwnDeckCards(); }

std::shared_ptr<Card> LiveMode::GetLeader(const LiveStartInfo& live) const {
    const UserResponse& player = *Player::Data();
    const auto deck = GetOrDefault(player.UserDecks, live.DeckId);
    // An unknown deck id falls back to the main deck here, whereas `GetClothIds` returns an empty
    // list for it.
    const std::vector<int> ids = (deck ? deck : player.MainDeck())->MainCardIds();
    return ids.empty() ? nullptr : GetOrDefault(player.Cards(), ids.front());
}

std::vector<int> LiveMode::GetClothIds(const LiveStartInfo& live) const {
    const auto deck = GetOrDefault(Player::Data()->UserDecks, live.DeckId);
    return deck ? deck->GetClothCardIds(Player::Data()->CharacterClothes) : std::vector<int>();
}

int LiveMode::GetDeckPower(LiveStartInfo& live) const {
    const UserResponse& player = *Player::Data();
    const Deck& deck = live.GetOwnDeck();
    // `GetClubItems` returns this field by default, so the power has to be computed first for the
    // choice made here to show there.
    live.ClubEffectItemIds = deck.GetClubEffectItemIds(player);
    const auto clubItems = deck.GetClubEffectItems(player);
    const auto event = GetBonusEvent(live);
    return event ? deck.GetParameterDetail(player, *event, live.ParameterBonusMaster(), clubItems).Total
                 : deck.GetParameterDetail(player, nullptr, live.ParameterBonusMaster(), clubItems).Total;
}

EventMaster::Row LiveMode::GetBonusEvent(const LiveStartInfo& live) const {
    const auto aggregation = EventAggregationBaseMaster::GetOrDefault(live.EventAggregationId());
    return aggregation ? aggregation->Event() : nullptr;
}

PassiveSkillCards LiveMode::GetPassiveSkillCards(const LiveStartInfo& live, int deckId) const {
    PassiveSkillCards active;
    const auto& ids = live.GetOwnDeck(deckId).CardIds;
    // Slots without an owned card are skipped but still counted, so the support flag follows the
    // position in the deck. If `MainCardInDeckCount` were 5, slots 0 to 4 would give false and
    // slot 5 true.
    for (size_t slot = 0; slot < ids.size(); ++slot)
        if (auto card = GetOrDefault(Player::Data()->Cards(), ids[slot]))
            active.emplace_back(std::move(card), slot >= Deck::MainCardInDeckCount);
    return active;
}

int LiveMode::GetEventAggregationId(const LiveStartInfo& live) const {
    return live.SetlistMaster ? live.SetlistMaster->AggregationId : 0;
}

const IParameterBonusMaster* LiveMode::GetParameterBonus(const LiveStartInfo& live) const {
    // The pointer does not own the master, so it must not outlive the live's `SetlistMaster`.
    return live.SetlistMaster.get();
}

// ---- before the live

std::optional<Task<>> LiveMode::IntroduceAsync(const LiveStartInfo&, const Ptr<Zarodor::Scene::IModule>&) const {
    return std::nullopt;
}

std::optional<Task<>> LiveMode::LoadScreenAsync(const std::shared_ptr<LiveStartInfo>&) const { return std::nullopt; }

Task<int64_t> LiveMode::StartAsync(Live live) const {
    if (AutoLoopLiveStatus::Instance().IsEnabled) {
        const auto started = co_await StartLoopAsync(live->ToRequest());
        // The loop's response may come without a recovery, and then stocks and stamina stay as
        // they are; the solo response below updates both each time.
        if (const auto& recovery = started.RecoveryVoltage) {
            Player::UpdateStocks(recovery->Stocks);
            Player::UpdateStamina(*recovery);
        }
        co_return started.PlayIdx;
    }
    const auto started = co_await ApiClient::Create<ILiveService>().StartSoloLiveAsync(live->ToRequest());
    Player::UpdateStocks(started.AffectedStocks);
    Player::UpdateStamina(started);
    co_return started.PlayIdx;
}

// ---- after the live

LiveFinishType LiveMode::GetFinishType(const LiveStartInfo&, const ScoreData& score) const {
    return score.Hp < 1 ? LiveFinishType::Dead : LiveFinishType::Clear;
}

bool LiveMode::NeedsHP(const LiveStartInfo& live) const {
    if (TutorialManager::IsTutorialInProgress()) // its song counts in any case
        return false;
    constexpr int Best = std::numeric_limits<int>::max();
    // The probe has the highest score and combo, while `Hp` keeps its default. A mode whose finish
    // type depends on the score alone yields a clear for it, hence false.
    return GetFinishType(live, {.Score = Best, .MaxCombo = Best}) >= LiveFinishType::Dead; // failures come last
}

Task<LiveResult> LiveMode::FinishAsync(Live live, std::shared_ptr<const LiveModel>, LiveFinishRequest request) const {
    // The request is not moved into the call, because a recording still reads its score
    // afterwards.
    LiveResult result =
        co_await (AutoLoopLiveStatus::Instance().IsEnabled ? FinishRepeatedAsync(live, request)
                                                           : ApiClient::Create<ILiveService>().FinishAsync(request));
    if (live->PlayType == SinglePlayType::Recording)
        co_return co_await AddRecordingAsync(std::move(result), request.ScoreData.Score);
    co_return result;
}

OrderedMap<int, std::shared_ptr<ClearInfo>>
LiveMode::ConvertClearInfoToClearInfos(const std::shared_ptr<ClearInfo>& clearInfo, const LiveStartInfo& live) {
    // A record without a clear but with a score, such as `ClearCount` 0 and `Score` 300, is kept;
    // only one with both at 0 counts as none.
    if (!clearInfo || (clearInfo->ClearCount == 0 && clearInfo->Score == 0))
        return {};
    return {{FirstChartId(live), clearInfo}};
}

// ---- the results

int LiveMode::GetHighScore(const LiveStartInfo& live, ScoreViewType type) const {
    // Reads the first chart alone, which must exist and have a `ClearInfo`.
    return live.Charts.front()->ClearInfo->GetScore(type);
}

LiveResultStep LiveMode::GetNextStep(const LiveResult& result) const {
    return result.ModifiedUserLevel ? LiveResultStep::Experience : LiveResultStep::Exits;
}

bool LiveMode::HasExit(LiveResultExit exit, const LiveResultData&) const {
    return exit != LiveResultExit::Return && exit != LiveResultExit::Map;
}

} // namespace Zav
