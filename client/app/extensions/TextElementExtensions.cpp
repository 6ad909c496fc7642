/*
 * Writes numbers and text into labels, at once or animated. The counting animation sends every
 * intermediate value through one formatting lambda and finishes with the exact target. Typing
 * reveals characters one by one; the variant with a total time converts it to an interval and
 * hands over to the other.
 */
#include "client/app/extensions/TextElementExtensions.h"

#include "client/app/extensions/NumberExtensions.h"
#include "client/app/sound/CountingSound.h"
#include "framework/extensions/PlaybackExtensions.h"

#include <charconv>
#include <numbers>

namespace Zav {

void SetInt(Label& text, int number, bool addPlusFlug) {
    // A 32-bit int needs at most 11 characters, a sign and ten digits. No terminator is written;
    // the string ends at the pointer that `to_chars` returns.
    char digits[16];
    char* begin = digits;
    if (addPlusFlug && number >= 0)
        *begin++ = '+';
    text.SetText(std::string(digits, std::to_chars(begin, std::end(digits), number).ptr));
}

void SetInt(Label& text, float number) { SetInt(text, Truncate(number)); }

Task<> PlayRaiseDurationTimeAsync(Label& text, int number, RaiseOptions options, CancellationToken token) {
    Ptr<Label> label = text;
    auto show = [label, options, scale = text.transform().LocalScale()](int value, float progress) {
        if (!label)
            return;
        // Widened first, because the absolute value of the smallest int does not fit into an int.
        const int64_t magnitude = std::abs(int64_t(value));
        std::string digits = options.isGrouped ? ToCommaString(magnitude) : std::to_string(magnitude);
        // Pads with zeros on the left. Separators count towards the length but the minus sign does
        // not: 1,234 with `digit` 6 becomes 01,234.
        digits.insert(0, size_t(std::max(0, options.digit - int(digits.size()))), '0');
        label->SetText(options.prefix + (value < 0 ? "-" : "") + digits + options.postfix);
        // The label swells to 1.2 times its original scale at half the progress, then shrinks
        // back.
        label->transform().SetLocalScale(scale * (1 + 0.2f * std::sin(std::numbers::pi_v<float> * progress)));
    };
    const Disposing sound(options.playSe && options.duration > 0 ? PlayCountingSound() : Disposable());
    co_await Zarodor::Helpers::UniTaskHelper::SetIntervalAsync(
        options.duration,
        [show, from = double(options.beforeNumber), to = double(number)](float progress) {
            show(Truncate(from + (to - from) * progress), progress);
        },
        token);
    // Sets the exact number and the original scale, whatever progress was shown last.
    show(number, 0);
}

Task<> PlaySimpleShowWithIntervalTimeAsync(Label& text, float interval, std::optional<int> count,
                                           CancellationToken token) {
    Ptr<Label> label = text;
    const int last = count.value_or(text.CharacterCount());
    label->SetVisibleCharacters(0);
    for (int visible = 1; visible <= last; ++visible) {
        co_await Delay(interval, token);
        label->SetVisibleCharacters(visible);
    }
}

Task<> PlaySimpleShowWithTotalTimeAsync(Label& text, float totalTime, std::optional<int> count,
                                        CancellationToken token) {
    const int last = count.value_or(text.CharacterCount());
    // An empty text returns at once, which avoids dividing by zero. Otherwise 2 seconds for 10
    // characters give an interval of 0.2.
    return last == 0 ? Done()
                     : PlaySimpleShowWithIntervalTimeAsync(text, totalTime / float(last), last, std::move(token));
}

} // namespace Zav
