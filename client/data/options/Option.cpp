/*
 * Applies the player's options to the mixer and turns stored choices into usable values. One
 * record is shared per login, and Discard drops it so that the next access loads it again. Stored
 * indexes may no longer fit the available choices, so the getters fall back to the first entry.
 */
#include "client/data/options/Option.h"

#include "client/data/account/PerLogin.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/SoundDevice.h"
#include "shared/masters/CommonValueMaster.h"

TYPE_NAME(Zav::Option)

namespace Zav {
namespace {

// The saved index is a position in this list, so reordering it would change the colour that
// players have chosen.
constexpr std::array<Color, 5> DoubleLineColors = {{{1, 1, 1}, {0, 1, 0}, {0, 1, 1}, {1, 1, 0}, {1, 0, 1}}};
constexpr std::array<float, 3> DoubleLineSizes = {1, 2, 3};

PerLogin<Option> current{&Option::Load};

template <class List> auto GetOrFirst(const List& list, int index) {
    // The sign is checked before the cast, which would turn -1 into a huge index.
    return list[index >= 0 && size_t(index) < list.size() ? size_t(index) : 0];
}

// The count comes from master data. With a count of 4, designs 0 to 3 are kept, and 4 or -1
// becomes 0.
int Clamp(int design, CommonValueType count) { return design >= 0 && design < GetValue(count) ? design : 0; }

} // namespace

Option& Option::Current() { return *current; }

void Option::Discard() { current.Reset(); }

bool Option::IsWirelessOutput() const {
    // An explicit choice decides alone; only Auto asks the connected device.
    if (OutputDevice != SoundOutputDeviceType::Auto)
        return OutputDevice == SoundOutputDeviceType::BluetoothDevice;
    const SoundOutput& output = SoundDevice::Output().Value();
    return output.isConnected && output.isWireless;
}

void Option::ApplyVolumes() const {
    // The position in Volumes is also the mixer's category number.
    for (size_t i = 0; i < Volumes.size(); ++i)
        Mixer::Main().SetCategoryVolume(int(i), Volumes[i]);
}

void Option::ApplyTapSoundVolume(bool isBluetoothConnected) const {
    constexpr auto category = size_t(SoundVolumeCategory::InGameSoundEffect);
    // ApplyVolumes overwrites this category with the ordinary volume, so call this method after it
    // when Bluetooth is connected.
    Mixer::Main().SetCategoryVolume(int(category),
                                    isBluetoothConnected ? BluetoothLiveSoundEffectVolume : Volumes[category]);
}

int Option::NotesDesignTypeClamped() const { return Clamp(NotesDesignType, CommonValueType::LiveNoteDesignCount); }
int Option::TapEffectTypeClamped() const { return Clamp(TapEffectType, CommonValueType::LiveTapEffectCount); }
int Option::SliderLineTypeClamped() const { return Clamp(SliderLineType, CommonValueType::LiveSliderLineCount); }
int Option::SliderArrowTypeClamped() const { return Clamp(SliderArrowType, CommonValueType::LiveSliderArrowCount); }

Evaluation Option::ModifyEvaluation(Evaluation evaluation, Zav::JustPerfectViewType offType) const {
    // Only JustPerfect is ever changed: it is lowered to Perfect once the setting reaches offType,
    // which relies on the order of the enum's values.
    return evaluation == Evaluation::JustPerfect && JustPerfectViewType >= offType ? Evaluation::Perfect : evaluation;
}

Color Option::GetDoubleLineColor() const { return GetOrFirst(DoubleLineColors, DoubleLineColorIndex); }
float Option::GetDoubleLineSize() const { return GetOrFirst(DoubleLineSizes, DoubleLineSizeIndex); }

} // namespace Zav
