#pragma once
#include "client/data/saves/ProcessMissionSaveData.h"

namespace Zav {

/// The assist settings. There is one shared record, so edits are visible to all readers.
struct AssistOption : ProcessMissionSaveData<AssistOption> {
    bool Tap = false;
    bool Scratch = false;
    bool Slider = false;
    bool DisableSoflan = false; ///< notes scroll at constant speed
    bool IsSimpleMode = false;
    bool IsFullAuto = false;
    bool DisableJudge = false; ///< assisted notes pass without being played; never stored

    static AssistOption& Current();
    /// Discards unsaved changes.
    static void Discard();

    // The effective assists. Simple mode overrides the single assists, and automatic play overrides all.

    bool TapViaMode() const { return IsFullAuto || (Tap && !IsSimpleMode); }
    bool ScratchViaMode() const { return IsFullAuto || (Scratch && !IsSimpleMode); }
    bool SliderViaMode() const { return IsFullAuto || (Slider && !IsSimpleMode); }
    bool DisableSoflanViaMode() const { return IsSimpleMode || (!IsFullAuto && DisableSoflan); }
    bool IsAnyOn() const;

    /// The assist settings, as the number that the server uses.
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
