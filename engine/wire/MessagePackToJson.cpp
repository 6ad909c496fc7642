/*
 * Turns one MessagePack value into JSON text by walking it recursively, reading from one stream
 * and writing to the other in step. The reader is left behind the value, so a caller can go on
 * with the next one.
 */
#include "engine/wire/MessagePackToJson.h"

#include "engine/core/Format.h"
#include "engine/wire/JsonWriter.h"

namespace engine {
namespace {

using Form = MessagePackReader::Form;

// JSON names must be texts, so the key 7 becomes "7". Other keys are skipped, since the value has
// to be next, and several of them may share the name "?".
std::string ReadName(MessagePackReader& in) {
    if (in.Next() == Form::Text)
        return std::string(in.ReadText());
    if (in.Next() == Form::Integer)
        return std::to_string(in.ReadInteger<int64_t>());
    in.Skip();
    return "?";
}

void WriteExtension(MessagePackReader& in, JsonWriter& out) {
    // ReadDate reads the extension's header itself, so it needs a reader that still stands in
    // front of it.
    MessagePackReader before = in;
    auto [type, bytes] = in.ReadExtension();
    if (type == MessagePackReader::DateExtension)
        out.WriteText(ToString(before.ReadDate(), "o"));
    else
        out.WriteText(Format("extension {0} of {1} bytes", int(type), bytes.size()));
}

void Write(MessagePackReader& in, JsonWriter& out, int depth) {
    // Bounds the recursion. The outermost value has depth 0, so a value inside MaxWireDepth
    // containers is still accepted.
    if (depth > MaxWireDepth)
        in.Fail("less depth");
    switch (in.Next()) {
    case Form::Nil:
        in.ReadNil();
        return out.WriteNull();
    case Form::Bool:
        return out.WriteBool(in.ReadBool());
    case Form::Integer:
        return out.WriteInteger(in.ReadInteger<int64_t>());
    case Form::Number:
        return out.WriteNumber(in.ReadNumber());
    case Form::Text:
        return out.WriteText(in.ReadText());
    case Form::Bytes:
        return out.WriteText(std::to_string(in.ReadBytes().size()) + " bytes");
    case Form::Extension:
        return WriteExtension(in, out);
    case Form::Array:
        out.BeginList();
        for (uint32_t left = in.ReadArray(); left; --left)
            Write(in, out, depth + 1);
        return out.EndList();
    case Form::Map:
        out.BeginObject();
        for (uint32_t left = in.ReadMap(); left; --left) {
            out.WriteName(ReadName(in));
            Write(in, out, depth + 1);
        }
        return out.EndObject();
    }
}

} // namespace

std::string MessagePackToJson(MessagePackReader& message) {
    JsonWriter text;
    Write(message, text, 0);
    return text.Take();
}

} // namespace engine
