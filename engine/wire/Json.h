#pragma once
#include "engine/core/Fields.h"
#include "engine/wire/JsonReader.h"
#include "engine/wire/JsonWriter.h"

#include <string>
#include <string_view>

// JSON serialization for any type allowed in FIELDS. A record is an object keyed by field name, enumerations are
// numbers (names are also read), dates are ticks, and a map is an object if its keys are strings and otherwise a list
// of pairs.

namespace engine {

void WriteJson(JsonWriter& text, const Type& type, const void* value);
void ReadJson(JsonReader& text, const Type& type, void* value);
/// Reads a value that makes up the whole text.
void ReadJson(std::string_view text, const Type& type, void* value);

template <class T> std::string ToJson(const T& value) {
    JsonWriter text;
    WriteJson(text, TypeOf<T>(), &value);
    return text.Take();
}

/// Throws a `WireError` that names type, field, line and column when the text does not match.
template <class T> T FromJson(std::string_view text) {
    T value{};
    ReadJson(text, TypeOf<T>(), &value);
    return value;
}

/// Overwrites only the members present in the text, including in nested records. After an error the value is partly
/// updated.
template <class T> void ReadJson(std::string_view text, T& into) { ReadJson(text, TypeOf<T>(), &into); }

} // namespace engine
