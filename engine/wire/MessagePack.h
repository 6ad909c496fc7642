#pragma once
#include "engine/core/Fields.h"
#include "engine/wire/MessagePackReader.h"
#include "engine/wire/MessagePackWriter.h"

#include <string>
#include <string_view>

// MessagePack serialization for any type allowed in FIELDS. A record is an array indexed by field position, with nil in
// the gaps. Versions interoperate: missing fields keep their values and unknown ones are skipped.

namespace engine {

void WriteMessagePack(MessagePackWriter& message, const Type& type, const void* value);
void ReadMessagePack(MessagePackReader& message, const Type& type, void* value);
/// Reads a value that makes up the whole message.
void ReadMessagePack(std::string_view message, const Type& type, void* value);

template <class T> std::string ToMessagePack(const T& value) {
    MessagePackWriter message;
    WriteMessagePack(message, TypeOf<T>(), &value);
    return message.Take();
}

/// Throws a `WireError` that names type, field and byte offset when the message does not match.
template <class T> T FromMessagePack(std::string_view message) {
    T value{};
    ReadMessagePack(message, TypeOf<T>(), &value);
    return value;
}

/// Reads into an existing record; fields missing from the message keep their values. After an error it is partly
/// updated.
template <class T> void ReadMessagePack(std::string_view message, T& into) {
    ReadMessagePack(message, TypeOf<T>(), &into);
}

// Writes one value of a hand-built message.
template <class T> void WriteMessagePack(MessagePackWriter& message, const T& value) {
    WriteMessagePack(message, TypeOf<T>(), &value);
}
template <class T> void ReadMessagePack(MessagePackReader& message, T& into) {
    ReadMessagePack(message, TypeOf<T>(), &into);
}

} // namespace engine
