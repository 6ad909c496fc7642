/*
 * Turns the text of an enumeration's declaration into a table of values, names and display names.
 * The constructor cuts the list item by item and appends each member at once, because ParseValue
 * looks up earlier members in the same table while reading later ones. Names remain views into the
 * declaration text, so that text must outlive the table.
 */
#include "engine/core/Enum.h"

#include "engine/core/DeclarationText.h"
#include "engine/core/Error.h"

#include <algorithm>
#include <charconv>

namespace engine {
namespace {

// Tries a member name, then a number, then a shift, whose two sides are read by the same rules.
int64_t ParseTerm(std::string_view term, const EnumNames& names) {
    if (auto* member = names.Find(term))
        return member->value;
    bool negative = term.starts_with('-');
    std::string_view digits = Trimmed(term.substr(negative));
    int base = digits.starts_with("0x") ? 16 : 10;
    if (base == 16)
        digits.remove_prefix(2);
    // Integer suffixes are valid in C++ but from_chars would stop at them.
    while (digits.ends_with('u') || digits.ends_with('U') || digits.ends_with('L'))
        digits.remove_suffix(1);
    uint64_t value = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, base);
    // The whole term must be consumed. For "1 << 4" reading stops after the 1, and the term goes
    // on to the shift, giving 16.
    if (error == std::errc() && end == digits.data() + digits.size())
        return negative ? -int64_t(value) : int64_t(value);
    // 1 << 4
    if (auto shift = term.find("<<"); shift != term.npos)
        return ParseTerm(Trimmed(term.substr(0, shift)), names) << ParseTerm(Trimmed(term.substr(shift + 2)), names);
    throw Error("enumeration " + std::string(names.Type()) + ": the value " + std::string(term) + " cannot be read");
}

int64_t ParseValue(std::string_view text, const EnumNames& names) {
    int64_t value = 0;
    while (!text.empty()) {
        auto end = std::min(text.find('|'), text.size());
        value |= ParseTerm(Trimmed(text.substr(0, end)), names);
        // The last term has no separator after it, so the cut is limited to the remaining size.
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return value;
}

/// The text of a string literal. The only escapes are line breaks, quotes and backslashes.
std::string ReadLiteral(std::string_view item) {
    std::string text;
    for (size_t i = item.find('"') + 1, end = item.rfind('"'); i < end; ++i)
        if (item[i] != '\\')
            text += item[i];
        else
            text += item[++i] == 'n' ? '\n' : item[i];
    return text;
}

} // namespace

EnumNames::EnumNames(std::string_view type, std::string_view list) : _type(type) {
    // As in C++, a member without a value is one more than the previous: "Apple, Pear = 4, Plum"
    // gives 0, 4 and 5.
    int64_t next = 0;
    while (!list.empty()) {
        std::string_view item = CutItem(list);
        if (item.empty())
            continue; // a comma at the end
        std::optional<std::string> displayName;
        // The display name is removed before looking for an equals sign, since its text may
        // contain one.
        if (auto named = item.find("NAMED("); named != item.npos) {
            displayName = ReadLiteral(item.substr(named));
            item = Trimmed(item.substr(0, named));
        }
        auto equals = item.find('=');
        std::string_view name = Trimmed(item.substr(0, equals));
        if (equals != item.npos)
            next = ParseValue(Trimmed(item.substr(equals + 1)), *this);
        _members.push_back({next++, name, displayName.value_or(std::string(name))});
    }
}

const EnumNames::Member* EnumNames::Find(int64_t value) const {
    // Most enumerations count up from 0.
    if (value >= 0 && size_t(value) < _members.size() && _members[size_t(value)].value == value)
        return &_members[size_t(value)];
    // Negative values and enumerations with gaps end up here. With values 0, 4 and 5, looking for
    // 4 is past the end of the index check.
    auto found = std::find_if(_members.begin(), _members.end(), [&](auto& member) { return member.value == value; });
    return found == _members.end() ? nullptr : &*found;
}

const EnumNames::Member* EnumNames::Find(std::string_view name) const {
    auto found = std::find_if(_members.begin(), _members.end(), [&](auto& member) { return member.name == name; });
    return found == _members.end() ? nullptr : &*found;
}

} // namespace engine
