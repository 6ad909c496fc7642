#pragma once
#include "engine/core/Fields.h"
#include "engine/wire/JsonReader.h"
#include "engine/wire/JsonWriter.h"

#include <string>
#include <string_view>

// Any type that can stand in FIELDS as JSON. A record is an object of its fields by name, enumerations are numbers
// (names are read too), dates are ticks, a map is an object when its keys are texts and otherwise a list of pairs.

namespace engine {

void WriteJson(JsonWriter& text, const Type& type, const void* value);
void ReadJson(JsonReader& text, const Type& type, void* value);
/// The same for a value that is the whole text.
void ReadJson(std::string_view text, const Type& type, void* value);

template <class T> std::string ToJson(const T& value) {
    JsonWriter text;
    WriteJson(text, TypeOf<T>(), &value);
    return text.Take();
}

/// Raises a `WireError` that names type, field, line and column when the text does not fit.
template <class T> T FromJson(std::string_view text) {
    T value{};
    ReadJson(text, TypeOf<T>(), &value);
    return value;
}

/// Overwrites exactly the members that the text names, also in records inside records. After an error it is half read.
template <class T> void ReadJson(std::string_view text, T& into) { ReadJson(text, TypeOf<T>(), &into); }

} // namespace engine
