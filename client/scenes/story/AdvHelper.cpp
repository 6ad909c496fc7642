/*
 * Text helpers for stories: one recognises the paths of voice files, the other reads a position
 * from a text.
 */
#include "client/scenes/story/AdvHelper.h"

#include "framework/adv/ADVDebugLog.h"
#include "framework/adv/settings/ADVFolderPath.h"

#include <charconv>

namespace Zav {

using namespace Zarodor::ADV;

bool AdvHelper::IsVoiceResource(const std::string& resourcePath) {
    const size_t slash = resourcePath.rfind('/');
    // The whole folder part must match, so a file in a subfolder does not count.
    return slash != std::string::npos && resourcePath.substr(0, slash) == "plain/" + ADVFolderPath::VoiceFolderPath;
}

Vector2 AdvHelper::StringToVector2(const std::string& str) {
    std::vector<float> numbers;
    // Skips whatever stands between the numbers: "x=-1.5, y=20" gives -1.5 and 20.
    for (size_t at = 0; numbers.size() < 2 && (at = str.find_first_of("0123456789", at)) != std::string::npos;) {
        // A minus directly before the first digit is the sign, so "3-4" gives 3 and -4.
        const bool isNegative = at > 0 && str[at - 1] == '-';
        float number = 0;
        at = size_t(std::from_chars(&str[at], str.data() + str.size(), number, std::chars_format::fixed).ptr -
                    str.data());
        numbers.push_back(isNegative ? -number : number);
    }
    if (numbers.size() == 2)
        return {numbers[0], numbers[1]};
    ADVDebugLog::LogError("位置XYの指定が不正です。(" + str + ")");
    return {};
}

} // namespace Zav
