/*
 * Writes a value of a runtime-described type as MessagePack. WriteMessagePack makes an Encoder for
 * one call, and Write picks the output by type.kind, recursing into nested values. Lists and maps
 * have no end mark in this format: a count goes first, and exactly that many elements must follow,
 * or a reader takes later values for missing ones. Records are arrays ordered by field position,
 * without names, so the positions are part of the format.
 */
#include "engine/wire/FieldWalk.h"
#include "engine/wire/MessagePack.h"

namespace engine {
namespace {

template <class T> const T& As(const void* value) { return *static_cast<const T*>(value); }

class Encoder : FieldWalk {
  public:
    explicit Encoder(MessagePackWriter& out) : _out(out) {}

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
            return Cast<IntType>(type).WithNumber([&](auto number) {
                // The parameter only supplies the integer type. Its value is overwritten with the
                // bytes of the field, which may be an enum.
                std::memcpy(&number, value, sizeof number);
                _out.WriteInteger(number);
            });
        case Kind::Float:
            return _out.WriteNumber(As<float>(value));
        case Kind::Double:
            return _out.WriteNumber(As<double>(value));
        case Kind::Text:
            return _out.WriteText(As<std::string>(value));
        case Kind::Bytes: {
            auto& bytes = As<std::vector<uint8_t>>(value);
            // The view refers to the vector's own storage without a copy. An empty vector may have
            // a null data pointer, which is valid with size 0.
            return _out.WriteBytes({reinterpret_cast<const char*>(bytes.data()), bytes.size()});
        }
        case Kind::Numbers: {
            auto count = size_t(Cast<NumbersType>(type).count);
            // The floats are identified by index alone, so their order must not change.
            _out.WriteArray(count);
            for (size_t i = 0; i < count; ++i)
                _out.WriteNumber(static_cast<const float*>(value)[i]);
            return;
        }
        case Kind::Ticks:
            return WriteTicks(Cast<TicksType>(type), value);
        case Kind::List:
            return WriteList(Cast<ListType>(type), value);
        case Kind::Map:
            return WriteMap(Cast<MapType>(type), value);
        case Kind::Nullable: {
            auto& nullable = Cast<NullableType>(type);
            const void* inner = nullable.get(value);
            return inner ? Write(nullable.value(), inner) : _out.WriteNil();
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

    void WriteTicks(const TicksType& type, const void* value) {
        // Dates get the timestamp form, which needs UTC ticks. Other tick values stay plain
        // integers.
        type.isDate ? _out.WriteDate(DateTime(type.get(value))) : _out.WriteInteger(type.get(value));
    }

    void WriteList(const ListType& type, const void* list) {
        const Type& element = type.element();
        // The length is written before the walk, so Each must visit exactly that many elements.
        _out.WriteArray(type.length(list));
        Inside([&] { type.Each(list, [&](const void* value) { Write(element, value); }); });
    }

    void WriteMap(const MapType& type, const void* map) {
        const Type &keyType = type.key(), &valueType = type.value();
        // The count is of entries, not values: 3 entries are followed by six values, each key
        // directly before its value.
        _out.WriteMap(type.length(map));
        Inside([&] {
            type.Each(map, [&](const void* key, const void* value) {
                Write(keyType, key);
                Write(valueType, value);
            });
        });
    }

    void WriteUnion(const UnionType& type, const void* value) {
        int tag = type.tag(value);
        // No choice is held, so nil replaces the whole pair and get is not called.
        if (tag < 0)
            return _out.WriteNil();
        auto choice = type.get(value);
        // Tag 2 gives the bytes 0x92 and 0x02, followed by the encoded choice.
        _out.WriteArray(2);
        _out.WriteInteger(tag);
        Inside([&] { Write(*choice.type, choice.value); });
    }

    void WriteRecord(const RecordType& type, const void* record) {
        // Runs before the fields are fetched, so that changes made by the hook are written too.
        if (type.beforeWriting)
            type.beforeWriting(record);
        Fields fields = type.fields(record);
        // The size includes unused positions, which are null entries. Fields at positions 0 and 2
        // give an array of 3 with nil in the middle; leaving the gap out would shift the later
        // field and make the count wrong.
        _out.WriteArray(fields.table.byPosition.size());
        Inside([&] {
            for (const Field* field : fields.table.byPosition)
                if (field) {
                    SetField(type, *field);
                    Write(*field->type, fields.Value(*field));
                } else
                    _out.WriteNil();
        });
    }

    // Borrowed from the caller, and must outlive the encoder.
    MessagePackWriter& _out;
};

} // namespace

void WriteMessagePack(MessagePackWriter& message, const Type& type, const void* value) {
    Encoder(message).WriteWhole(type, value);
}

} // namespace engine
