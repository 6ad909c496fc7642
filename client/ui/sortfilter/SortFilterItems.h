#pragma once
#include "client/Namespace.h"
#include "engine/core/Collation.h"
#include "engine/core/DateTime.h"
#include "framework/helpers/EnumHelper.h"

namespace Zav {

/// A value used for sorting. Numbers, enumerations, dates, texts and optionals of these convert to it. Texts are
/// compared in reading order, and an empty optional comes first.
class SortKey {
  public:
    SortKey() = default;
    template <class T>
    requires(std::is_integral_v<T> || std::is_enum_v<T>)
    SortKey(T value) : _value(int64_t(value)) {}
    SortKey(double value) : _value(value) {}
    SortKey(DateTime value) : _value(int64_t(value.Ticks())) {}
    SortKey(const std::string& value) : _value(CollationKey(value)) {}
    template <class T> SortKey(const std::optional<T>& value) : SortKey(value ? SortKey(*value) : SortKey()) {}

    bool operator<(const SortKey& other) const { return _value < other._value; }

  private:
    std::variant<std::monostate, int64_t, double, std::string> _value;
};

/// A way to sort a list: by a key in the setting's direction, or by a sort function that also determines the direction.
template <class T> struct SortItem {
    using KeyFunction = std::function<SortKey(const T&)>;
    using SortFunction = std::function<std::vector<T>(std::vector<T>)>;

    SortItem(std::string name, std::string displayName, KeyFunction sortParameterGetter)
        : Name(std::move(name)), DisplayName(std::move(displayName)),
          SortParameterGetter(std::move(sortParameterGetter)) {}
    SortItem(std::string name, std::string displayName, SortFunction sorter)
        : Name(std::move(name)), DisplayName(std::move(displayName)), Sorter(std::move(sorter)) {}

    /// `function` returns a key or sorts a list. Its parameter needs a concrete type, which distinguishes the two.
    template <NamedEnum TEnum, class F> static SortItem CreateItem(TEnum type, F function) {
        return SortItem(ToText(type), Zarodor::Helpers::EnumHelper::GetName(type), std::move(function));
    }
    /// Returns one item per value of the enumeration; `getFunction(value)` returns its key function or sort function.
    template <NamedEnum TEnum, class F> static std::vector<SortItem> CreateItems(F getFunction) {
        std::vector<SortItem> items;
        for (TEnum type : Zarodor::Helpers::EnumHelper::GetValues<TEnum>())
            items.push_back(CreateItem(type, getFunction(type)));
        return items;
    }

    std::string Name; ///< the identifier of the enumeration value
    std::string DisplayName;
    KeyFunction SortParameterGetter;
    SortFunction Sorter;
};

/// A choice within a filter group.
template <class T> struct FilterItem {
    std::string Name;
    std::function<bool(const T&)> IsMatch;
    T ItemData{};
};

template <class T> using FilterGroup = std::vector<FilterItem<T>>;

} // namespace Zav
