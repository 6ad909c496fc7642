#pragma once
#include "client/data/saves/ProcessMissionSaveData.h"

namespace Zav {

/// What the game plays for the player. One record is shared by all: those who edit it change what the others read.
struct AssistOption : ProcessMissionSaveData<AssistOption> {
    bool Tap = false;
    bool Scratch = false;
    bool Slider = false;
    bool DisableSoflan = false; ///< notes scroll at one speed
    bool IsSimpleMode = false;
    bool IsFullAuto = false;
    bool DisableJudge = false; ///< assisted notes pass without being played; never stored

    static AssistOption& Current();
    /// Forgets what was not saved.
    static void Discard();

    // What is in force. The simple mode takes the place of single assists, and automatic play that of all.

    bool TapViaMode() const { return IsFullAuto || (Tap && !IsSimpleMode); }
    bool ScratchViaMode() const { return IsFullAuto || (Scratch && !IsSimpleMode); }
    bool SliderViaMode() const { return IsFullAuto || (Slider && !IsSimpleMode); }
    bool DisableSoflanViaMode() const { return IsSimpleMode || (!IsFullAuto && DisableSoflan); }
    bool IsAnyOn() const;

    /// The settings as the server knows them.
    int StatusCode() const;
    /// Sets the four single assists.
    void SetStatusCode(int value);
    void SetOffAll();

    template <class F> static void VisitMissionFields(F marked) {
        marked(MissionTarget::Assist, &AssistOption::Tap, &AssistOption::Scratch, &AssistOption::Slider,
               &AssistOption::DisableSoflan);
    }

    FIELDS(Tap, Scratch, Slider, DisableSoflan, IsSimpleMode, IsFullAuto)
};

} // namespace Zav
