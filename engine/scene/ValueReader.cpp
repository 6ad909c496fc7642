/*
 * Converts parsed text values into typed memory. Read chooses by the kind of the type and calls
 * itself through the list, map, record, union and other readers for nested values, while small
 * helpers parse the single words and look up design tokens where a literal does not fit.
 * References, assets, dates and placeholders go through virtual methods that a derived reader can
 * replace. A mismatch throws, and parts of a list or record written before it stay written.
 */
#include "engine/scene/ValueReader.h"

#include "engine/core/ComponentClass.h"
#include "engine/scene/Look.h"

#include <charconv>
#include <cmath>

namespace engine {
namespace {

using Form = TextValue::Form;

// Marked as not returning, so that readers may end with it instead of a return value.
[[noreturn]] void ThrowExpected(const std::string& what, const TextValue& value) {
    throw Error(what + " is expected instead of " + value.ToText());
}

// The whole text must be a number: "12px", an empty text and a number out of range all fail. On
// failure the number may still have been written, as 12 in the first case, so callers use it only
// after true. The base counts for integers alone.
template <class T> bool ParseNumber(std::string_view text, T& number, int base = 10) {
    const char* end = text.data() + text.size();
    std::from_chars_result result{};
    if constexpr (std::is_integral_v<T>)
        result = std::from_chars(text.data(), end, number, base);
    else
        result = std::from_chars(text.data(), end, number);
    return result.ec == std::errc() && result.ptr == end;
}

// Quoted texts are not looked up, so quoting a word keeps it from being taken for a token.
const TextValue* FindToken(const TextValue& value) {
    return value.form == Form::Word && value.text != "." && value.text != ".." ? Look::Find(value.text) : nullptr;
}

// Literals come before tokens. The check for finite numbers is needed because from_chars also
// accepts "inf" and "nan". A token may name another token, and the chain is followed.
double ReadNumber(const TextValue& value) {
    double number = 0;
    if (value.form == Form::Word && ParseNumber(value.text, number) && std::isfinite(number))
        return number;
    // Reached only when the text is no literal, so this negates tokens: with gap = 12, "-gap" is
    // read as -(12). An error then names the word without its minus.
    if (value.form == Form::Word && value.text.starts_with('-'))
        return -ReadNumber({Form::Word, value.line, value.text.substr(1)});
    if (const TextValue* token = FindToken(value))
        return ReadNumber(*token);
    ThrowExpected("a number", value);
}

// A fraction such as "2.5" fails, since parsing stops at the point. Unlike in ReadNumber, a minus
// in front of a token is not understood.
int64_t ReadInteger(const TextValue& value) {
    int64_t number = 0;
    if (value.form == Form::Word && ParseNumber(value.text, number))
        return number;
    if (const TextValue* token = FindToken(value))
        return ReadInteger(*token);
    ThrowExpected("a whole number", value);
}

Color ReadColor(const TextValue& value) {
    if (value.text.starts_with('#')) {
        uint32_t bytes = 0;
        // The digits are counted first because the parser would also accept a shorter number.
        size_t digits = value.text.size() - 1;
        if ((digits != 6 && digits != 8) || !ParseNumber(std::string_view(value.text).substr(1), bytes, 16))
            ThrowExpected("a colour like #RRGGBB or #RRGGBBAA", value);
        // Six digits get an opaque alpha: #FFC857 becomes 0xFFC857FF, that is 255, 200, 87, 255.
        if (digits == 6)
            bytes = bytes << 8 | 0xff;
        return Color::FromBytes(int(bytes >> 24), int(bytes >> 16 & 0xff), int(bytes >> 8 & 0xff), int(bytes & 0xff));
    }
    if (value.form == Form::Word) {
        // A name is tried with "color." in front first, so the short form wins over a token of the
        // plain name.
        const TextValue* token = Look::Find("color." + value.text);
        if (!token)
            token = Look::Find(value.text);
        // The token must hold the digits itself; a colour token that names another token is
        // refused, which also limits the recursion to one step.
        if (token && token->text.starts_with('#'))
            return ReadColor(*token);
    }
    ThrowExpected("a colour", value);
}

// Names go before numbers. A number is taken without checking that the enum has a member of that
// value.
int64_t ReadEnum(const TextValue& value, const EnumType& type) {
    if (type.names && value.form == Form::Word)
        if (const auto* member = type.names().Find(value.text))
            return member->value;
    if (int64_t number = 0; value.form == Form::Word && ParseNumber(value.text, number))
        return number;
    ThrowExpected(type.names ? "a value of " + std::string(type.names().Type()) : "a number", value);
}

} // namespace

// The target must point to a live object of exactly this type, as the casts below are not checked
// against it.
void ValueReader::Read(const TextValue& value, const Type& type, void* target) {
    switch (type.kind) {
    case Kind::Bool:
        if (value.form != Form::Word || (value.text != "true" && value.text != "false"))
            ThrowExpected("true or false", value);
        *static_cast<bool*>(target) = value.text == "true";
        break;
    case Kind::Int:
    case Kind::Enum: {
        auto& integer = Cast<IntType>(type);
        int64_t number = type.kind == Kind::Enum ? ReadEnum(value, Cast<EnumType>(type)) : ReadInteger(value);
        // Refuses instead of cutting off: 300 for a one-byte field reports that 8 bits are
        // expected.
        if (!integer.Fits(number))
            ThrowExpected("a number that fits " + std::to_string(type.size * 8) + " bits", value);
        integer.Set(target, number);
        break;
    }
    case Kind::Float:
        *static_cast<float*>(target) = float(ReadNumber(value));
        break;
    case Kind::Double:
        *static_cast<double*>(target) = ReadNumber(value);
        break;
    case Kind::Text:
    case Kind::Bytes: {
        // Numbers and `none` are words too, so a text field takes them literally.
        if (value.form != Form::Word && value.form != Form::Quoted)
            ThrowExpected("a text", value);
        std::string text = FillIn(value.text);
        if (type.kind == Kind::Text)
            *static_cast<std::string*>(target) = std::move(text);
        else
            static_cast<std::vector<uint8_t>*>(target)->assign(text.begin(), text.end());
        break;
    }
    case Kind::Ticks: {
        auto& ticks = Cast<TicksType>(type);
        // A duration is written in seconds, and may be a token; a date goes through FindDate.
        if (!ticks.isDate)
            ticks.set(target, TimeSpan::FromSeconds(ReadNumber(value)).Ticks());
        else if (auto date = FindDate(value.text))
            ticks.set(target, date->Ticks());
        else
            ThrowExpected("a date like \"2026-02-01 8:05\"", value);
        break;
    }
    case Kind::Numbers:
        ReadNumbers(value, Cast<NumbersType>(type), static_cast<float*>(target));
        break;
    case Kind::List:
        ReadList(value, Cast<ListType>(type), target);
        break;
    case Kind::Map:
        ReadMap(value, Cast<MapType>(type), target);
        break;
    case Kind::Nullable: {
        auto& nullable = Cast<NullableType>(type);
        // Only the unquoted word resets the field. A nullable text that should read "none" has to
        // be quoted.
        if (value.IsNone())
            nullable.reset(target);
        else
            Read(value, nullable.value(), nullable.make(target));
        break;
    }
    case Kind::Union:
        ReadUnion(value, Cast<UnionType>(type), target);
        break;
    case Kind::Record:
        ReadRecord(value, Cast<RecordType>(type), target);
        break;
    case Kind::Property: { // set directly, because a new object has no subscribers yet
        auto& property = Cast<PropertyType>(type);
        Read(value, property.value(), const_cast<void*>(property.get(target)));
        break;
    }
    case Kind::Reference:
        ReadReference(value, Cast<ReferenceType>(type), target);
        break;
    case Kind::Asset:
        ReadAsset(value, Cast<AssetType>(type), target);
        break;
    default:
        throw Error("a field of this type cannot be set in a file");
    }
}

void ValueReader::ReadNumbers(const TextValue& value, const NumbersType& type, float* numbers) {
    // A colour that is not a list goes to ReadColor alone, so a token holding a list of numbers
    // does not work for it.
    if (type.id == typeid(Color) && value.form != Form::List) {
        *reinterpret_cast<Color*>(numbers) = ReadColor(value);
        return;
    }
    if (value.form != Form::List) {
        if (const TextValue* token = FindToken(value); token && token->form == Form::List)
            return ReadNumbers(*token, type, numbers);
        if (type.id == typeid(Rect))
            ThrowExpected("[x, y, width, height]", value);
        // A single number applies to all components, or is the rotation about z.
        float number = float(ReadNumber(value));
        // So `rotation=90` turns by 90 about z, while a scale of 2 becomes 2 in each component.
        if (type.id == typeid(Quaternion))
            *reinterpret_cast<Quaternion*>(numbers) = Quaternion::FromEuler({0, 0, number});
        else
            std::fill_n(numbers, type.count, number);
        return;
    }
    bool isRotation = type.id == typeid(Quaternion); // rotations are written as angles
    int count = isRotation ? 3 : type.count;
    // The last number of a colour or a Vector3, its alpha or z, may be left out.
    int least = type.id == typeid(Color) || type.id == typeid(Vector3) ? count - 1 : count;
    if (int(value.items.size()) > count || int(value.items.size()) < least)
        ThrowExpected("a list of " + std::to_string(count) + " numbers", value);
    // Starting from the present numbers lets an omitted last one keep its value: [1, 2] on (0, 0,
    // 5) gives (1, 2, 5). The target is written only after all numbers were read, so a faulty one
    // leaves it unchanged. The buffer limits a type to four numbers.
    float read[4] = {};
    std::copy_n(numbers, type.count, read);
    for (size_t i = 0; i < value.items.size(); ++i)
        read[i] = float(ReadNumber(value.items[i].value));
    if (isRotation)
        *reinterpret_cast<Quaternion*>(numbers) = Quaternion::FromEuler({read[0], read[1], read[2]});
    else
        std::copy_n(read, type.count, numbers);
}

// A word may stand for a list through a token. What happens to old elements depends on the type: a
// fixed list keeps those beyond the given items, any other list is replaced as a whole.
void ValueReader::ReadList(const TextValue& value, const ListType& type, void* target) {
    if (value.form != Form::List) {
        if (const TextValue* token = FindToken(value); token && token->form == Form::List)
            return ReadList(*token, type, target);
        ThrowExpected("a list", value);
    }
    const Type& elementType = type.element();
    if (type.isFixed) {
        if (value.items.size() > type.length(target))
            ThrowExpected("a list of at most " + std::to_string(type.length(target)), value);
        // The elements lie one after another, so the pointer advances by the element's size. The
        // length check above keeps it inside the list.
        auto* element = static_cast<char*>(type.resize(target, 0));
        for (const TextEntry& item : value.items) {
            Read(item.value, elementType, element);
            element += elementType.size;
        }
        return;
    }
    type.clear(target);
    for (const TextEntry& item : value.items)
        type.Add(target, [&](void* element) { Read(item.value, elementType, element); });
}

void ValueReader::ReadMap(const TextValue& value, const MapType& type, void* target) {
    if (value.form != Form::Record)
        ThrowExpected("{name: value, ...}", value);
    // The map is replaced, not merged, even when an earlier text has filled it.
    type.clear(target);
    for (const TextEntry& entry : value.items)
        type.Add(
            target, [&](void* key) { Read({Form::Word, entry.value.line, entry.name}, type.key(), key); },
            [&](void* element) { Read(entry.value, type.value(), element); });
}

// Accepts three ways of writing. A record sets the fields it names, a list sets them in the
// table's order, and a single value sets either all fields or the first. Fields that are not
// mentioned keep their values.
void ValueReader::ReadRecord(const TextValue& value, const RecordType& type, void* target) {
    Fields fields = type.fields(target);
    if (value.form == Form::Record)
        return ReadFields(value.items, fields);
    if (value.form != Form::List) {
        if (const TextValue* token = FindToken(value); token && token->form == Form::List)
            return ReadRecord(*token, type, target);
        // Must come first: with no fields, the test for floats would hold trivially, and there
        // would be no first field to take.
        if (fields.size() == 0)
            ThrowExpected("{name: value, ...}", value);
        auto isFloat = [](const Field& field) { return field.type->kind == Kind::Float; };
        // One number sets all fields, such as the padding of a panel.
        if (std::all_of(fields.begin(), fields.end(), isFloat)) {
            // `padding = 8` thus sets each side to 8. The value is read by ReadNumber, so a token
            // works as well.
            for (const Field& field : fields)
                *static_cast<float*>(fields.MutableValue(field)) = float(ReadNumber(value));
            return;
        }
        const Field& first = fields.table.fields.front(); // a single value sets the first field
        return Read(value, *first.type, fields.MutableValue(first));
    }
    if (value.items.size() > fields.size())
        ThrowExpected("a list of at most " + std::to_string(fields.size()), value);
    // A shorter list leaves the remaining fields as they are.
    for (size_t i = 0; i < value.items.size(); ++i) {
        const Field& field = fields.table.fields[i];
        Read(value.items[i].value, *field.type, fields.MutableValue(field));
    }
}

// The kind is chosen by number: {2: 5} selects kind 2 and reads 5 as that kind's type. The count
// is tested before the first item is touched.
void ValueReader::ReadUnion(const TextValue& value, const UnionType& type, void* target) {
    int tag = 0;
    if (value.form != Form::Record || value.items.size() != 1 || !ParseNumber(value.items[0].name, tag))
        ThrowExpected("{number of the kind: value}", value);
    auto choice = type.choose(target, tag);
    if (!choice.type)
        throw Error("there is no kind " + value.items[0].name);
    Read(value.items[0].value, *choice.type, choice.value);
}

void ValueReader::ReadReference(const TextValue& value, const ReferenceType& type, void* target) {
    if (value.form != Form::Word && value.form != Form::Quoted)
        ThrowExpected("the path of an object", value);
    // An unquoted `none` clears the reference without a search; in quotes it is the path of an
    // object with that name.
    Object* object = value.IsNone() ? nullptr : FindObject(value.text, type);
    if (!type.set(target, object))
        throw Error("\"" + value.text + "\" is no " + std::string(type.target->ShortName()));
}

void ValueReader::ReadAsset(const TextValue& value, const AssetType& type, void* target) {
    if (value.form != Form::Word && value.form != Form::Quoted)
        ThrowExpected("the path of an asset", value);
    // As with objects, `none` bypasses the search, so it also works in a reader that has no
    // assets.
    if (!type.set(target, value.IsNone() ? nullptr : FindAsset(value.text, type)))
        throw Error("\"" + value.text + "\" is an asset of another type");
}

// The exact name wins; otherwise "speed" finds "_speed".
const Field* ValueReader::FindField(const FieldTable& table, std::string_view name) {
    const Field* field = table.Find(name);
    return field ? field : table.Find("_" + std::string(name));
}

// The first faulty entry ends the reading, and entries before it remain applied. A name given
// twice takes the later value.
void ValueReader::ReadFields(const std::vector<TextEntry>& entries, const Fields& fields) {
    for (const TextEntry& entry : entries) {
        try {
            const Field* field = FindField(fields.table, entry.name);
            if (!field)
                throw Error("there is no such field");
            Read(entry.value, *field->type, fields.MutableValue(*field));
        } catch (const Error& error) {
            // Each level puts its name in front, so an error in a nested record reads like
            // "padding: top: a number is expected instead of big".
            throw Error(entry.name + ": " + error.what());
        }
    }
}

// Reached when a plain ValueReader meets a path, as for the entries of an object that TreeBuilder
// reads.
Object* ValueReader::FindObject(const std::string& path, const ReferenceType&) {
    throw Error("there are no objects here to refer to: " + path);
}

// Throws instead of returning null, because ReadAsset would pass null on as an empty reference.
std::shared_ptr<Asset> ValueReader::FindAsset(const std::string& path, const AssetType&) {
    throw Error("no assets can be referred to here: " + path);
}

} // namespace engine
