#pragma once
#include "engine/core/Fields.h"
#include "engine/wire/MessagePackReader.h"
#include "engine/wire/MessagePackWriter.h"

#include <string>
#include <string_view>

// Any type that can stand in FIELDS as MessagePack. A record is an array by the positions of its fields, with nil in
// the gaps. Older and newer programs understand each other: missing fields keep their values, unknown ones are skipped.

namespace engine {

void WriteMessagePack(MessagePackWriter& message, const Type& type, const void* value);
void ReadMessagePack(MessagePackReader& message, const Type& type, void* value);
/// The same for a value that is the whole message.
void ReadMessagePack(std::string_view message, const Type& type, void* value);

template <class T> std::string ToMessagePack(const T& value) {
    MessagePackWriter message;
    WriteMessagePack(message, TypeOf<T>(), &value);
    return message.Take();
}

/// Raises a `WireError` that names type, field and byte when the message does not fit.
template <class T> T FromMessagePack(std::string_view message) {
    T value{};
    ReadMessagePack(message, TypeOf<T>(), &value);
    return value;
}

/// Reads over a record: fields that the message lacks keep their values. After an error it is half read.
template <class T> void ReadMessagePack(std::string_view message, T& into) {
    ReadMessagePack(message, TypeOf<T>(), &into);
}

// One value among others in a message made by hand.
template <class T> void WriteMessagePack(MessagePackWriter& message, const T& value) {
    WriteMessagePack(message, TypeOf<T>(), &value);
}
template <class T> void ReadMessagePack(MessagePackReader& message, T& into) {
    ReadMessagePack(message, TypeOf<T>(), &into);
}

} // namespace engine
