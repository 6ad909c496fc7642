#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"

namespace Zav {

/// Shows plain digits, without thousands separators.
void SetInt(Label& text, int number, bool addPlusFlug = false);
/// Shows the number without its fraction.
void SetInt(Label& text, float number);

struct RaiseOptions {
    int beforeNumber = 0;
    float duration = 0.3f; ///< seconds; 0 shows the number at once and silently
    int digit = 0;         ///< the minimum number of digits
    std::string prefix, postfix;
    bool playSe = true;
    bool isGrouped = false; ///< with thousands separators
};
/// Counts up or down to a number. Cancellation jumps to the end.
Task<> PlayRaiseDurationTimeAsync(Label& text, int number, RaiseOptions options = {}, CancellationToken token = {});

/// Types the text: one more character after each interval, up to `count` or to the last one.
Task<> PlaySimpleShowWithIntervalTimeAsync(Label& text, float interval, std::optional<int> count = {},
                                           CancellationToken token = {});
Task<> PlaySimpleShowWithTotalTimeAsync(Label& text, float totalTime, std::optional<int> count = {},
                                        CancellationToken token = {});

} // namespace Zav
