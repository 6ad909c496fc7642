#include "client/data/saves/DJSimulatorSaveData.h"

#include "client/api/ApiClient.h"
#include "client/api/filters/ErrorHandlingFilter.h"
#include "client/data/account/PerLogin.h"
#include "client/data/player/Player.h"
#include "client/data/player/PlayerStamina.h"
#include "engine/core/Log.h"
#include "engine/sound/Mixer.h"
#include "shared/masters/ChartMaster.h"
#include "shared/services/ILiveService.h"

TYPE_NAME(Zav::DJSimulatorSaveData)

namespace Zav {
namespace {

PerLogin<DJSimulatorSaveData> current{&DJSimulatorSaveData::Load};

/// A set counts as a clear of each of its songs, which the server does not answer.
void CountClears(const std::vector<int>& musicIds) {
    auto& records = Player::Edit().ChartClearInfos;
    for (const int musicId : std::set(musicIds.begin(), musicIds.end())) {
        const auto chart = ChartMaster::Get(musicId, ChartDifficulty::Easy);
        if (!chart)
            continue;
        auto& record = records[chart->Id];
        record = std::make_shared<ClearInfo>(record ? *record : ClearInfo());
        ++record->ClearCount;
    }
}

} // namespace

DJSimulatorSaveData& DJSimulatorSaveData::Current() { return *current; }

void DJSimulatorSaveData::AddMusicId(int musicId) {
    _playMusicIds.push_back(musicId);
    Save();
}

void DJSimulatorSaveData::Reset() {
    PlayId = 0;
    IsRehearsal = false;
    _playMusicIds.clear();
    Save();
}

Task<> DJSimulatorSaveData::ReportAsync() {
    const std::vector<int> songs = Current()._playMusicIds;
    try {
        co_await ApiClient::Create<ILiveService>().SaveDJSimulatorMusicAsync(Current().PlayId, songs);
        CountClears(songs);
    } catch (const RpcException& error) {
        if (ErrorHandlingFilter::Shows(error.StatusCode()))
            throw;
        Log::Warning(error.what()); // the server does not know the play any more, so there is nothing to lose
    }
    Current().Reset();
    co_await RefreshStaminaAsync(); // also the stocks: a song's first clear is rewarded in any case
}

void DJSimulatorSaveData::ApplyVolumes() const {
    for (size_t i = 0; i < std::min(Volumes.size(), VolumeCount); ++i)
        Mixer::Main().SetCategoryVolume(int(i), Volumes[i]);
}

} // namespace Zav
