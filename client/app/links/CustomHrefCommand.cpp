/*
 * Turns the text of a link into a typed command and carries it out. External addresses go to
 * another program; other types are looked up in a registry of openers, which HREF_TARGET fills
 * during static initialization. An opener receives the value split at its commas, and the first
 * part is the name by which it is found.
 */
#include "client/app/links/CustomHrefCommand.h"

#include "client/app/links/LegalPages.h"
#include "client/data/player/Player.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/device/OtherPrograms.h"

#include <charconv>
#include <map>

namespace Zav {
namespace {

constexpr std::pair<std::string_view, CustomHrefType> Types[] = {{"scene", CustomHrefType::Scene},
                                                                 {"external", CustomHrefType::External},
                                                                 {"popup", CustomHrefType::Popup},
                                                                 {"info", CustomHrefType::Information},
                                                                 {"adv", CustomHrefType::Adv}};

using Targets = std::map<std::pair<CustomHrefType, std::string_view>, detail::HrefOpener>;
Targets& AllTargets() {
    // Created on first use, so registrations from other .cpp files work in whatever order their
    // static initializers run.
    static Targets targets;
    return targets;
}

} // namespace

bool detail::RegisterHref(CustomHrefType type, std::string_view name, HrefOpener open) {
    // The key holds only a view of the name, so the name must outlive the registry, as a string
    // literal does. Registering the same type and name again replaces the opener.
    AllTargets()[{type, name}] = open;
    return true;
}

CustomHrefCommand CustomHrefCommand::Create(std::string_view text) {
    CustomHrefCommand command;
    const size_t colon = text.find(':');
    for (auto [name, type] : Types)
        if (colon != text.npos && text.substr(0, colon) == name) {
            command._type = type;
            // Only the first colon separates: "scene:A:B" has the value "A:B".
            command._value = text.substr(colon + 1);
        }
    return command;
}

void CustomHrefCommand::Execute() const {
    if (_type == CustomHrefType::Internal)
        return;
    if (_type == CustomHrefType::External) {
        // Before a profile is loaded, the player's placeholder is replaced by nothing.
        const bool hasPlayer = Player::Data() && Player::Data()->Profile;
        const std::string address = Replace(_value, "[PlayerId]", hasPlayer ? Player::Data()->Profile->PlayerId : "");
        if (!OtherPrograms::Open(Replace(address, "[WebSite]", GetWebSite())))
            Log::Warning("a link is no web address: " + _value);
        return;
    }
    const HrefValue value(_value);
    const Targets& targets = AllTargets();
    auto target = targets.find({_type, value.Name()});
    // A target with the exact name wins; the one registered with an empty name is the fallback for
    // its type.
    if (target == targets.end())
        target = targets.find({_type, ""});
    if (target == targets.end())
        Log::Error("a link has no registered target: " + ToText(_type) + " " + _value);
    else
        target->second(value).Forget();
}

HrefValue::HrefValue(std::string_view text) : _parts(Split(text, ",")) {}

std::optional<int> HrefValue::Number(size_t index) const {
    const std::string text = Trim(Text(index));
    int number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole trimmed part must be a number that fits an int: "12" is accepted, while "12a" and
    // an empty or absent part give no value.
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

} // namespace Zav
