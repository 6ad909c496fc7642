/*
 * Builds a tree of values from a JSON text. The form of the next value selects what is stored, and
 * lists and objects recurse for their items, as deep as the reader allows.
 */
#include "engine/wire/JsonValue.h"

#include "engine/wire/JsonReader.h"

namespace engine {
namespace {

using Form = JsonReader::Form;

JsonValue Read(JsonReader& text) {
    switch (text.Next()) {
    case Form::Null:
        text.ReadNull();
        return {};
    case Form::Bool:
        return JsonValue(text.ReadBool());
    case Form::Number:
        return JsonValue(text.ReadNumber<double>());
    case Form::Text:
        return JsonValue(text.ReadText());
    case Form::List: {
        JsonValue::List list;
        for (text.BeginList(); text.NextElement();)
            list.push_back(Read(text));
        return JsonValue(std::move(list));
    }
    case Form::Object:
        break;
    }
    JsonValue::Object object;
    std::string name;
    // Names are not looked up, so a duplicate gives two entries.
    for (text.BeginObject(); text.NextMember(name);)
        object.emplace_back(name, Read(text));
    return JsonValue(std::move(object));
}

} // namespace

JsonValue JsonValue::Parse(std::string_view text) {
    JsonReader reader(text);
    JsonValue value = Read(reader);
    // Read stops behind the first value; without this check "1 2" would parse as 1.
    reader.ReadEnd();
    return value;
}

} // namespace engine
