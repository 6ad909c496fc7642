// A set in the DJ simulator. It costs and pays like a live, but it is none: nobody plays its notes.
#include "localserver/features/live/SoloLive.h"
#include "localserver/game/Feature.h"
#include "localserver/game/Refusal.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/DJSimulatorMasters.h"
#include "shared/services/ILiveService.h"

namespace LocalServer {
namespace {

constexpr size_t MostSongs = 1000;

struct DJSet {
    static constexpr std::string_view Key = "DJSet";

    int64_t playIdx = 0;  ///< the number of the latest set
    bool isOpen = false;  ///< until its songs are reported
    bool isHeard = false; ///< a song has begun
    int deckId = 0;
    int voltage = 0; ///< what it cost

    FIELDS(playIdx, isOpen, isHeard, deckId, voltage)
};

/// Returns the voltage of a set in which nothing was played.
void Refund(Player& player, const DJSet& set) { player.ReturnVoltage(set.voltage); }

LiveStartResponse Start(Player& player, int voltageUseCount, int deckId, int setlistId) {
    Require(setlistId == 0 || DJSimulatorSetlistMaster::GetOrDefault(setlistId));
    Require(player.GetDeck(deckId).IsFilledMainCards());
    auto& set = player.State<DJSet>();
    if (set.isOpen && !set.isHeard)
        Refund(player, set);
    player.SpendVoltage(voltageUseCount);
    set = {.playIdx = set.playIdx + 1, .isOpen = true, .deckId = deckId, .voltage = voltageUseCount};
    return {set.playIdx, player.data.Stocks(), player.data.Staminas};
}

DJSet& GetOpen(Player& player, int64_t playIdx) {
    auto& set = player.State<DJSet>();
    Require(set.isOpen && set.playIdx == playIdx, ApiStatusCode::LiveAlreadyEnded);
    return set;
}

/// Sent whenever a song has begun, with the player's actions during the one before.
void Log(Player& player, const DJSimulatorLogRequest& request) { GetOpen(player, request.PlayIdx).isHeard = true; }

/// The records in which a set counts. A song without a chart has none.
std::vector<int> GetEasyCharts(const std::vector<int>& musicIds) {
    Require(musicIds.size() <= MostSongs);
    std::vector<int> charts;
    for (int id : musicIds)
        if (const auto chart = ChartMaster::Get(id, ChartDifficulty::Easy))
            charts.push_back(chart->Id);
    return charts;
}

void Save(Player& player, int64_t playIdx, const std::vector<int>& musicIds) {
    DJSet& set = GetOpen(player, playIdx);
    LiveResult unseen;
    unseen.Inventory = Inventory();
    GiveAchievements(player, CountClears(player, GetEasyCharts(musicIds), unseen), unseen);
    if (musicIds.empty())
        Refund(player, set);
    set.isOpen = false;
}

LiveResult Finish(Player& player, const DJSimulatorFinishRequest& request) {
    DJSet& set = GetOpen(player, request.PlayIdx);
    Require(!request.MusicIds.empty());
    LiveResult result;
    result.Cards = GetMembers(player, set.deckId);
    result.BoostMultiplier = set.voltage;
    const auto before = CountClears(player, GetEasyCharts(request.MusicIds), result);
    GiveGains(player, set.voltage, result);
    GiveAchievements(player, before, result);
    set.isOpen = false;
    result.Staminas = player.data.Staminas;
    return result;
}

} // namespace

FEATURE(DJSet) {
    feature.Answer(&ILiveService::StartDJSimulatorAsync, Start);
    feature.Answer(&ILiveService::LogDJSimulatorPlayAsync, Log);
    feature.Answer(&ILiveService::SaveDJSimulatorMusicAsync, Save);
    feature.Answer(&ILiveService::FinishDJSimulatorAsync, Finish);
}

} // namespace LocalServer
