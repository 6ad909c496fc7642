#pragma once
#include "client/data/options/SoundOutputDeviceType.h"
#include "client/data/saves/ProcessMissionSaveData.h"
#include "shared/SoundVolumeCategory.h"
#include "shared/live/Enums.h"

namespace Zav {

ENUM(EvaluationType, Unified, Separated)
ENUM(ComboViewType, Center, EachLane, None)
ENUM(EvaluationViewType, EachLane, Center, None)
/// When slides affect the music.
ENUM(SoundEffectType, On, NonRhythmicOnly, Off)
ENUM(JustPerfectViewType, On, SEOff, Off)
ENUM(MusicSelectType, Legacy, Tab)
ENUM(LiveBackgroundFixedDisplayMode, Club, MemberIllust, MusicJacket)

/// The play, display and sound options. There is one shared record, so edits are visible to all readers, even during a
/// live.
struct Option : ProcessMissionSaveData<Option> {
    static constexpr std::array<float, 4> Resolutions = {1, 0.8f, 0.6f, 0.4f};
    static constexpr std::array<int, 3> FrameRate = {60, 30, 120};
    static constexpr std::array<float, 3> DefaultLiveBackgroundBrightnesses = {1, 0.7f, 0.7f};
    static constexpr float DefaultLaneAlpha = 0.65f;
    static constexpr float DefaultLaneLineAlpha = 0.9f;
    static constexpr float DefaultNoteSpeed = 2;
    static constexpr float DefaultNoteSize = 1.5f;
    static constexpr float DefaultPreBackColor = 0.8f;
    static constexpr float DefaultAutoColor = 0.5f;
    static constexpr float DefaultVolume = 0.7f;
    static constexpr int LatencyAlertThreshold = 30; ///< milliseconds

    int Version = 1;
    int Preset = 0; ///< the preset that was applied last
    float LaneViewRate = 1;
    float LaneSize = 1;
    int LaneLift = 0;
    float LaneAlpha = DefaultLaneAlpha;
    float LaneLineAlpha = DefaultLaneLineAlpha;
    float NoteSpeed = DefaultNoteSpeed;
    float NoteSize = DefaultNoteSize;
    float LongLineAlpha = 1;
    float PreBackColor = DefaultPreBackColor; ///< the brightness of notes that wait for a scroll stop to end
    float AutoColor = DefaultAutoColor;       ///< the brightness of assisted notes
    int Latency = 0;                          ///< the delay of the sound in milliseconds
    int TapTiming = 0;                        ///< milliseconds by which notes are drawn further up the lane
    Zav::EvaluationType EvaluationType = EvaluationType::Unified;
    bool EnableNearestLaneEvaluation = false;
    float EvaluationRange = 1;
    float EvaluationHeight = 0;
    int ScratchSensitivity = 0;
    float MvBrightness = 1;
    bool Mirror = false;
    bool LaneRandomize = false;
    bool ShowBarLine = true;
    bool ShowDoubleLine = true;
    bool ShowSkillWindow = true;
    bool ShowSkillLine = true;
    int DoubleLineColorIndex = 0;
    int DoubleLineSizeIndex = 0;
    int LiveBackgroundFixedDisplayIndex = 0; ///< a `LiveBackgroundFixedDisplayMode`
    std::array<float, 3> LiveBackgroundBrightnesses = DefaultLiveBackgroundBrightnesses;
    bool ShowSkillCutin = true;
    bool ShowComboCutin = true;
    bool ShowTapEffect = true;
    bool ShowClubEffect = true;
    bool ShowClubMotion = true;
    bool ShowFeverEffect = true;
    bool Shaking = true;
    int ResolutionIndex = 0;
    int InGamePressLiveOptionButtonTypeIndex = 0; ///< 0: a click pauses; otherwise the button must be held
    int CharacterDisplayInLiveIndex = 1;
    int CharacterDisplayInResultIndex = 0;
    bool RestrictionVerticalScratch = false;
    int NotesDesignType = 0;
    int TapEffectType = 0;
    int SliderLineType = 0;
    int SliderArrowType = 0;
    Zav::ComboViewType ComboViewType = ComboViewType::Center;
    Evaluation DecorateComboRevertTrigger = Evaluation::Bad;
    Zav::EvaluationViewType EvaluationViewType = EvaluationViewType::Center;
    std::array<float, 9> Volumes = {DefaultVolume, DefaultVolume, DefaultVolume, DefaultVolume, DefaultVolume,
                                    DefaultVolume, DefaultVolume, DefaultVolume, DefaultVolume};
    Zav::SoundEffectType SoundEffectType = SoundEffectType::NonRhythmicOnly;
    bool IsStereo = true;
    /// Judgements worse than this are marked as early or late.
    Evaluation ShowFastSlowBorder = Evaluation::JustPerfect;
    Evaluation ShowEvaluationBorder = Evaluation::JustPerfect;
    Zav::JustPerfectViewType JustPerfectViewType = JustPerfectViewType::On;
    bool ShowTechnicalScore = false;
    int OutGameFrameRateIndex = 0;
    int OutGameResolutionIndex = 0;
    int InGameFrameRateIndex = 0;
    Zav::MusicSelectType MusicSelectType = MusicSelectType::Legacy;
    bool IsShowOnlyFairUseMusic = false;
    bool IsSkipPreLiveOption = false;
    bool ShowEvalutionCount = false;
    int BluetoothLatency = 0;
    int BluetoothTapTimingOffset = 0;
    float BluetoothLiveSoundEffectVolume = DefaultVolume;
    bool BluetoothIsStereo = true;
    Zav::SoundEffectType BluetoothSliderSoundEffectType = SoundEffectType::On;
    /// `Auto` guesses the type from the device's name.
    SoundOutputDeviceType OutputDevice = SoundOutputDeviceType::Auto;
    // Legacy fields, read only by the migration.
    bool _isEstimated = false;
    bool ShowFastSlow = true;
    bool PlayJustPerfectSe = true;

    static Option& Current();
    /// Discards unsaved changes.
    static void Discard();

    /// Saves the current record. If the latency is high enough to make the slider's effects stand out, it first offers
    /// to reduce them.
    static Task<> ValidateAndSaveAsync();
    /// Updates a record stored by an older version. The title calls it once.
    static Task<> MigrateAsync();

    /// Whether the Bluetooth settings apply, by `OutputDevice`.
    bool IsWirelessOutput() const;
    void ApplyVolumes() const;
    /// Wireless outputs have a separate volume for note sounds.
    void ApplyTapSoundVolume(bool isBluetoothConnected) const;
    /// Applies the frame rate and resolution for screens outside lives.
    static void ApplyOutGameDisplaySetting();

    /// Seconds from the far end of the lane to the judgement line.
    float DisplayTime() const { return (13 - NoteSpeed) * 0.5f; }
    float LaneScale() const { return LaneSize + 0.2f; }
    float LanePosition() const { return float(LaneLift) * 0.205f; }
    /// The height on the screen that divides touches on lanes (above) from touches on the slider (below), where the
    /// notes leave that open.
    float TapSlideBorder() const { return float(LaneLift) * 0.007f + 0.196f; }
    /// The width of the lanes on the screen, relative to the default.
    float TapScale() const { return LaneScale() * ((float(LaneLift) * 0.000324f - 0.0179f) * float(LaneLift) + 1); }
    int ScratchParameterIndex() const { return ScratchSensitivity + 2; }

    // Each returns the design number; a design that no longer exists falls back to the first.
    int NotesDesignTypeClamped() const;
    int TapEffectTypeClamped() const;
    int SliderLineTypeClamped() const;
    int SliderArrowTypeClamped() const;

    /// Replaces a just perfect with a perfect when the player's setting is at least `offType`.
    Evaluation ModifyEvaluation(Evaluation evaluation, Zav::JustPerfectViewType offType) const;
    Color GetDoubleLineColor() const;
    float GetDoubleLineSize() const;

    template <class F> static void VisitMissionFields(F marked) {
        marked(MissionTarget::ChangeLiveSettings); // every save counts for this mission
        marked(MissionTarget::ChangeNoteDesign, &Option::NotesDesignType);
    }

    FIELDS(Version, Preset, LaneViewRate, LaneSize, LaneLift, LaneAlpha, LaneLineAlpha, NoteSpeed, NoteSize,
           LongLineAlpha, PreBackColor, AutoColor, Latency, TapTiming, EvaluationType, EnableNearestLaneEvaluation,
           EvaluationRange, EvaluationHeight, ScratchSensitivity, MvBrightness, Mirror, LaneRandomize, ShowBarLine,
           ShowDoubleLine, ShowSkillWindow, ShowSkillLine, DoubleLineColorIndex, DoubleLineSizeIndex,
           LiveBackgroundFixedDisplayIndex, LiveBackgroundBrightnesses, ShowSkillCutin, ShowComboCutin, ShowTapEffect,
           ShowClubEffect, ShowClubMotion, ShowFeverEffect, Shaking, ResolutionIndex,
           InGamePressLiveOptionButtonTypeIndex, CharacterDisplayInLiveIndex, CharacterDisplayInResultIndex,
           RestrictionVerticalScratch, NotesDesignType, TapEffectType, SliderLineType, SliderArrowType, ComboViewType,
           DecorateComboRevertTrigger, EvaluationViewType, Volumes, SoundEffectType, IsStereo, ShowFastSlowBorder,
           ShowEvaluationBorder, JustPerfectViewType, ShowTechnicalScore, OutGameFrameRateIndex, OutGameResolutionIndex,
           InGameFrameRateIndex, MusicSelectType, IsShowOnlyFairUseMusic, IsSkipPreLiveOption, ShowEvalutionCount,
           BluetoothLatency, BluetoothTapTimingOffset, BluetoothLiveSoundEffectVolume, BluetoothIsStereo,
           BluetoothSliderSoundEffectType, OutputDevice, _isEstimated, ShowFastSlow, PlayJustPerfectSe)
};

} // namespace Zav
