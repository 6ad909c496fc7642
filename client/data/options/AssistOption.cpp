/*
 * Shares one assist record per login and packs its switches into a single status number and back.
 */
#include "client/data/options/AssistOption.h"

#include "client/data/account/PerLogin.h"

TYPE_NAME(Zav::AssistOption)

namespace Zav {
namespace {

PerLogin<AssistOption> current{&AssistOption::Load};

} // namespace

AssistOption& AssistOption::Current() { return *current; }

void AssistOption::Discard() { current.Reset(); }

bool AssistOption::IsAnyOn() const {
    return TapViaMode() || ScratchViaMode() || Slider || IsSimpleMode || DisableSoflan;
}

// The modes take precedence over the single assists. Otherwise each assist is one bit: Tap with
// Slider gives 8 + 2 = 10. Simple mode shares 1 with DisableSoflan alone.
int AssistOption::StatusCode() const {
    if (IsFullAuto)
        return IsSimpleMode ? 15 : 14;
    if (IsSimpleMode)
        return 1;
    return Tap * 8 + Scratch * 4 + Slider * 2 + DisableSoflan;
}

void AssistOption::SetStatusCode(int value) {
    Tap = value & 8;
    Scratch = value & 4;
    Slider = value & 2;
    DisableSoflan = value & 1;
}

void AssistOption::SetOffAll() {
    SetStatusCode(0);
    IsSimpleMode = IsFullAuto = false;
}

} // namespace Zav
