/*
 * Writes a value of a runtime-described type as JSON. WriteJson makes an Encoder for one call, and
 * Write picks the output by type.kind, recursing through lists, maps, unions and records until it
 * reaches plain values. Output goes straight to the caller's JsonWriter in the order of the walk,
 * so a begin call, the contents and the end call must stay in that order. Contents of lists and
 * objects run through Inside of the base FieldWalk, which the MessagePack encoder shares.
 */
#include "engine/wire/FieldWalk.h"
#include "engine/wire/Json.h"

#include <cstring>

namespace engine {
namespace {

// The cast is unchecked: type.kind must describe the object behind the pointer exactly, for
// example Kind::Text a std::string.
template <class T> const T& As(const void* value) { return *static_cast<const T*>(value); }

class Encoder : FieldWalk {
  public:
    explicit Encoder(JsonWriter& out) : _out(out) {}

    void WriteWhole(const Type& type, const void* value) {
        Run([&] { Write(type, value); });
    }

  private:
    void Write(const Type& type, const void* value) {
        switch (type.kind) {
        case Kind::Bool:
            return _out.WriteBool(As<bool>(value));
        case Kind::Int:
        case Kind::Enum:
            // Only the type of the lambda's parameter matters, since memcpy replaces its value.
            // Copying the bytes also lets an enum be read as a number without accessing it through
            // a pointer to another type.
            return Cast<IntType>(type).WithNumber([&](auto number) {
                std::memcpy(&number, value, sizeof number);
                _out.WriteInteger(number);
            });
        case Kind::Float:
            return _out.WriteNumber(As<float>(value));
        case Kind::Double:
            return _out.WriteNumber(As<double>(value));
        case Kind::Text:
            return _out.WriteText(As<std::string>(value));
        case Kind::Bytes:
            // JSON has no binary type, so bytes become a list of numbers: the bytes 1 and 255 give
            // [1,255].
            return WriteList([&] {
                for (uint8_t byte : As<std::vector<uint8_t>>(value))
                    _out.WriteInteger(byte);
            });
        case Kind::Numbers:
            return WriteNumbers(Cast<NumbersType>(type), static_cast<const float*>(value));
        // Dates are also written as a bare integer here, because isDate is not consulted.
        case Kind::Ticks:
            return _out.WriteInteger(Cast<TicksType>(type).get(value));
        case Kind::List:
            return WriteList([&] {
                const Type& element = Cast<ListType>(type).element();
                Cast<ListType>(type).Each(value, [&](const void* item) { Write(element, item); });
            });
        case Kind::Map:
            return WriteMap(Cast<MapType>(type), value);
        case Kind::Nullable: {
            auto& nullable = Cast<NullableType>(type);
            const void* inner = nullable.get(value);
            // A present value is written without a wrapper, so 5 stays 5 and only the empty state
            // becomes null.
            return inner ? Write(nullable.value(), inner) : _out.WriteNull();
        }
        case Kind::Union:
            return WriteUnion(Cast<UnionType>(type), value);
        case Kind::Record:
            return WriteRecord(Cast<RecordType>(type), value);
        case Kind::Property:
            return Write(Cast<PropertyType>(type).value(), Cast<PropertyType>(type).get(value));
        case Kind::Reference:
        case Kind::Asset:
        case Kind::Opaque:
            RefuseKind();
        }
    }

    template <class F> void WriteList(F writeElements) {
        _out.BeginList();
        Inside(writeElements);
        _out.EndList();
    }
    template <class F> void WriteObject(F writeMembers) {
        _out.BeginObject();
        Inside(writeMembers);
        _out.EndObject();
    }

    // Reads type.count consecutive floats, each paired with the name at the same index. With the
    // names a and b, the floats 1.5 and 2.5 give {"a":1.5,"b":2.5}.
    void WriteNumbers(const NumbersType& type, const float* numbers) {
        WriteObject([&] {
            for (size_t i = 0; i < size_t(type.count); ++i) {
                _out.WriteName(type.names[i]);
                _out.WriteNumber(numbers[i]);
            }
        });
    }

    // Names in a JSON object must be strings, so only text keys give an object. Other keys give a
    // list of pairs: 1 mapped to true becomes [[1,true]].
    void WriteMap(const MapType& type, const void* map) {
        const Type &keyType = type.key(), &valueType = type.value();
        if (keyType.kind == Kind::Text)
            return WriteObject([&] {
                type.Each(map, [&](const void* key, const void* value) {
                    _out.WriteName(As<std::string>(key));
                    Write(valueType, value);
                });
            });
        WriteList([&] {
            type.Each(map, [&](const void* key, const void* value) {
                WriteList([&] {
                    Write(keyType, key);
                    Write(valueType, value);
                });
            });
        });
    }

    void WriteUnion(const UnionType& type, const void* value) {
        // A negative tag means that no choice is held, so it must be checked before get. Otherwise
        // the tag goes first to identify the type of what follows: tag 2 with the text "a" gives
        // [2,"a"].
        int tag = type.tag(value);
        if (tag < 0)
            return _out.WriteNull();
        auto choice = type.get(value);
        WriteList([&] {
            _out.WriteInteger(tag);
            Write(*choice.type, choice.value);
        });
    }

    void WriteRecord(const RecordType& type, const void* record) {
        // The hook must run before the fields are fetched, so that whatever it updates in the
        // record still reaches the output.
        if (type.beforeWriting)
            type.beforeWriting(record);
        Fields fields = type.fields(record);
        auto writeFields = [&] {
            for (const Field& field : fields) {
                SetField(type, field);
                // A JSON list cannot contain names, so the fields of a tuple must have empty ones.
                if (!field.name.empty())
                    _out.WriteName(field.name);
                Write(*field.type, fields.Value(field));
            }
        };
        IsTuple(fields) ? WriteList(writeFields) : WriteObject(writeFields);
    }

    // Borrowed from the caller, and must outlive the encoder.
    JsonWriter& _out;
};

} // namespace

void WriteJson(JsonWriter& text, const Type& type, const void* value) { Encoder(text).WriteWhole(type, value); }

} // namespace engine
