/*
 * Walks two values of the same type side by side and collects one line of text for each
 * difference. FindDifferences starts a Comparison at an empty path. Compare then chooses by the
 * kind of the type, and records, maps and filled nullables lead back into it with a longer path or
 * the inner type. What is left, and the elements of lists, is turned into text by Describe and
 * compared as such.
 */
#include "tests/journeys/runner/Differences.h"

#include "engine/core/Fields.h"
#include "engine/core/Text.h"
#include "engine/wire/Json.h"

namespace Zav {
namespace {

std::string Describe(const Type& type, const void* value) {
    // An enum without a table of names, or a value that the table lacks, goes on to the JSON
    // below.
    if (type.kind == Kind::Enum)
        if (const auto& names = static_cast<const EnumType&>(type).names)
            if (const auto* member = names().Find(static_cast<const EnumType&>(type).Get(value)))
                return std::string(member->name);
    if (type.kind == Kind::Ticks && static_cast<const TicksType&>(type).isDate)
        return Format("{0:yyyy-MM-dd HH:mm:ss}", *static_cast<const DateTime*>(value));
    JsonWriter text;
    WriteJson(text, type, value);
    return text.Take();
}

/// Whether it is an amount of zero, a first level, or a list of these.
bool IsNothing(const std::string& text) {
    constexpr std::string_view FirstLevel = R"({"Value":1,"Exp":0})";
    // For example, [{"Value":1,"Exp":0},0] becomes [,0], which has no other characters, so it is
    // nothing. 100 contains a 1 and is something. An empty list is nothing too.
    return Replace(text, FirstLevel, "").find_first_not_of("[,]0") == text.npos;
}

class Comparison {
  public:
    void Compare(const std::string& path, const Type& type, const void* here, const void* there) {
        switch (type.kind) {
        case Kind::Record:
            return CompareRecords(path, static_cast<const RecordType&>(type), here, there);
        case Kind::Map:
            return CompareMaps(path, static_cast<const MapType&>(type), here, there);
        case Kind::List:
            return CompareLists(path, static_cast<const ListType&>(type), here, there);
        case Kind::Nullable: {
            const auto& nullable = static_cast<const NullableType&>(type);
            // Only two present values can be compared further down. If either is missing, the
            // nullables themselves are described, so that two missing ones are equal.
            if (const void *ours = nullable.get(here), *theirs = nullable.get(there); ours && theirs)
                return Compare(path, nullable.value(), ours, theirs);
        }
            [[fallthrough]];
        default:
            if (const std::string ours = Describe(type, here), theirs = Describe(type, there); ours != theirs)
                Report(path, ours + ", there " + theirs);
        }
    }

    std::vector<std::string> differences;

  private:
    void CompareRecords(const std::string& path, const RecordType& type, const void* here, const void* there) {
        // Both sides have the same type, so a field found in ours also finds its value in theirs.
        const Fields ours = type.fields(here), theirs = type.fields(there);
        for (const Field& field : ours)
            Compare(path + (path.empty() ? "" : ".") + std::string(field.name), *field.type, ours.Value(field),
                    theirs.Value(field));
    }

    void CompareMaps(const std::string& path, const MapType& type, const void* here, const void* there) {
        using Entries = std::map<std::string, const void*>;
        // Sorting by the text of the key makes the order within the maps irrelevant. The entries
        // only point to the values, so both maps have to stay as they are during the comparison.
        const auto list = [&](const void* map) {
            Entries entries;
            type.Each(map, [&](const void* key, const void* value) { entries[Describe(type.key(), key)] = value; });
            return entries;
        };
        const Entries ours = list(here), theirs = list(there);
        // A stock of 0 here that is not listed there is left out. If both sides list it, Compare
        // sees it instead, and 0 against 5 is reported.
        const auto reportAlone = [&](const Entries& entries, const Entries& others, const char* where) {
            for (const auto& [key, value] : entries)
                if (!others.contains(key))
                    if (const std::string text = Describe(type.value(), value); !IsNothing(text))
                        Report(path + '.' + key, where + text);
        };
        reportAlone(ours, theirs, "only here: ");
        reportAlone(theirs, ours, "only there: ");
        for (const auto& [key, value] : ours)
            if (const auto other = theirs.find(key); other != theirs.end())
                Compare(path + '.' + key, type.value(), value, other->second);
    }

    void CompareLists(const std::string& path, const ListType& type, const void* here, const void* there) {
        const auto list = [&](const void* elements) {
            std::vector<std::string> texts;
            type.Each(elements, [&](const void* element) { texts.push_back(Describe(type.element(), element)); });
            return texts;
        };
        std::vector<std::string> ours = list(here), theirs = list(there);
        if (ours == theirs)
            return;
        // The set differences need sorted ranges, and they respect duplicates: 5, 5, 7 against 5,
        // 7 leaves a single 5 that is only here.
        std::ranges::sort(ours);
        std::ranges::sort(theirs);
        std::vector<std::string> oursOnly, theirsOnly;
        std::ranges::set_difference(ours, theirs, std::back_inserter(oursOnly));
        std::ranges::set_difference(theirs, ours, std::back_inserter(theirsOnly));
        for (const std::string& text : oursOnly)
            Report(path, "only here: " + text);
        for (const std::string& text : theirsOnly)
            Report(path, "only there: " + text);
        // The lists differed before they were sorted, so if they are equal now, only the order was
        // different.
        if (ours == theirs)
            Report(path, "another order");
    }

    void Report(const std::string& path, const std::string& what) { differences.push_back(path + ": " + what); }
};

} // namespace

std::vector<std::string> FindDifferences(const Type& type, const void* here, const void* there) {
    Comparison comparison;
    comparison.Compare("", type, here, there);
    // A member of a local variable is not moved by itself on return, so this saves a copy.
    return std::move(comparison.differences);
}

} // namespace Zav
