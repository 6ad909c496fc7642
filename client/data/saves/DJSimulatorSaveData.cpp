#include "client/data/saves/DJSimulatorSaveData.h"

#include "client/data/account/PerLogin.h"
#include "engine/sound/Mixer.h"

TYPE_NAME(Zav::DJSimulatorSaveData)

namespace Zav {
namespace {

PerLogin<DJSimulatorSaveData> current{&DJSimulatorSaveData::Load};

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

void DJSimulatorSaveData::ApplyVolumes() const {
    for (size_t i = 0; i < std::min(Volumes.size(), VolumeCount); ++i)
        Mixer::Main().SetCategoryVolume(int(i), Volumes[i]);
}

} // namespace Zav
