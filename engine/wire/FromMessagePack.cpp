/*
 * Fills a C++ value from a MessagePack message, guided by a Type that describes its layout. Read
 * switches on the kind of the type and calls itself for the parts; the elements of a record select
 * its fields by position. Lengths precede their data, so lists, maps and nullables are first
 * counted by Claim against a budget that depends on the size of the message. Run adds the current
 * field to errors, and Refuse adds the byte offset.
 */
#include "engine/core/Format.h"
#include "engine/wire/FieldWalk.h"
#include "engine/wire/MessagePack.h"

namespace engine {
namespace {

template <class T> T& As(void* value) { return *static_cast<T*>(value); }

class Decoder : FieldWalk {
  public:
    // The budget is 64 MiB plus 64 bytes for each byte left to read: a message of 1 MiB may claim
    // 128 MiB.
    explicit Decoder(MessagePackReader& in) : _in(in), _mostClaimed((64 << 20) + 64 * in.BytesLeft()) {}

    void ReadWhole(const Type& type, void* value) {
        Run([&] { Read(type, value); });
    }

  private:
    void Read(const Type& type, void* value) {
        if (_in.ReadNil())
            return Empty(type, value);
        switch (type.kind) {
        case Kind::Bool:
            As<bool>(value) = _in.ReadBool();
            return;
        // Enums are read as plain numbers here; their names play no part.
        case Kind::Int:
        case Kind::Enum:
            return Cast<IntType>(type).WithNumber([&](auto number) {
                number = _in.ReadInteger<decltype(number)>();
                std::memcpy(value, &number, sizeof number);
            });
        case Kind::Float:
            As<float>(value) = float(_in.ReadNumber());
            return;
        case Kind::Double:
            As<double>(value) = _in.ReadNumber();
            return;
        case Kind::Text:
            As<std::string>(value) = _in.ReadText();
            return;
        case Kind::Bytes: {
            std::string_view bytes = _in.ReadBytes();
            As<std::vector<uint8_t>>(value).assign(bytes.begin(), bytes.end());
            return;
        }
        case Kind::Numbers: {
            auto count = size_t(Cast<NumbersType>(type).count);
            // Checked before the first number is written, so a wrong count leaves the value
            // unchanged.
            if (_in.ReadArray() != count)
                Refuse("not made of {0} numbers", count);
            for (size_t i = 0; i < count; ++i)
                static_cast<float*>(value)[i] = float(_in.ReadNumber());
            return;
        }
        case Kind::Ticks:
            return ReadTicks(Cast<TicksType>(type), value);
        case Kind::List:
            return ReadList(Cast<ListType>(type), value);
        case Kind::Map:
            return ReadMap(Cast<MapType>(type), value);
        case Kind::Nullable: {
            auto& nullable = Cast<NullableType>(type);
            Claim(1, nullable.value().size);
            return Read(nullable.value(), nullable.make(value));
        }
        case Kind::Union:
            return ReadUnion(Cast<UnionType>(type), value);
        case Kind::Record:
            return ReadRecord(Cast<RecordType>(type), value);
        case Kind::Property: {
            auto& property = Cast<PropertyType>(type);
            return property.Edit(value, [&](void* copy) { Read(property.value(), copy); });
        }
        case Kind::Reference:
        case Kind::Asset:
        case Kind::Opaque:
            RefuseKind();
        }
    }

    void ReadTicks(const TicksType& type, void* value) {
        // Dates have a form of their own in the message; other ticks are integers.
        type.set(value, type.isDate ? _in.ReadDate().Ticks() : _in.ReadInteger<int64_t>());
    }

    /// Counts the memory that elements need. A message must not claim much more than its own size, neither by a large
    /// length nor by many empty records.
    void Claim(size_t length, size_t size) {
        // The sum is never reduced, so it covers the whole message. A thousand records of 200
        // bytes count as 200,000, even if each takes up a single byte of the message.
        _claimed += length * size;
        if (_claimed > _mostClaimed)
            Refuse("too many elements");
    }

    void ReadList(const ListType& type, void* list) {
        size_t length = _in.ReadArray();
        const Type& element = type.element();
        // Must come before the resize: a few bytes can announce a billion elements, which are
        // refused here before memory is allocated for them.
        Claim(length, element.size);
        // Old elements must not survive the resize, or records among them would keep their values
        // in fields that the message omits.
        if (!type.isFixed)
            type.clear(list);
        Inside([&] {
            // Without resize there is no address of a first element to count from, so the elements
            // are added one by one.
            if (!type.resize) {
                for (size_t i = 0; i < length; ++i)
                    type.Add(list, [&](void* value) { Read(element, value); });
                return;
            }
            auto* first = static_cast<char*>(type.resize(list, length));
            size_t size = type.length(list); // a fixed-size array keeps its length
            // An array fixed at 3 skips two elements of a message that has 5, and keeps its third
            // if there are only 2. Skipping moves the reader past the surplus to whatever follows
            // the list.
            for (size_t i = 0; i < length; ++i)
                i < size ? Read(element, first + i * element.size) : _in.Skip();
        });
    }

    void ReadMap(const MapType& type, void* map) {
        size_t length = _in.ReadMap();
        const Type &keyType = type.key(), &valueType = type.value();
        Claim(length, keyType.size + valueType.size);
        type.clear(map);
        // Comes after the claim, so the length is known to be within the budget.
        type.reserve(map, length);
        Inside([&] {
            for (size_t i = 0; i < length; ++i)
                type.Add(map, [&](void* key) { Read(keyType, key); }, [&](void* value) { Read(valueType, value); });
        });
    }

    void ReadUnion(const UnionType& type, void* value) {
        // The code below consumes exactly one tag and one body; with another length the reader
        // would end up at the wrong place.
        if (_in.ReadArray() != 2)
            Refuse("not made of a tag and a body");
        auto choice = type.choose(value, _in.ReadInteger<int>());
        Inside([&] {
            if (choice.type)
                return Read(*choice.type, choice.value);
            type.choose(value, None); // an alternative that only newer versions know
            _in.Skip();
        });
    }

    void ReadRecord(const RecordType& type, void* record) {
        size_t length = _in.ReadArray();
        Fields fields = type.fields(record);
        auto& byPosition = fields.table.byPosition;
        Inside([&] {
            // Positions without a field are skipped. If only 0 and 2 have fields, a message of
            // four elements skips 1 and 3, and a message of one element leaves the field at 2
            // unchanged.
            for (size_t position = 0; position < length; ++position)
                if (const Field* field = position < byPosition.size() ? byPosition[position] : nullptr) {
                    SetField(type, *field);
                    Read(*field->type, fields.MutableValue(*field));
                } else
                    _in.Skip();
        });
        // Runs even if the array was empty, but not for a nil, which Read handles before it gets
        // here.
        if (type.afterReading)
            type.afterReading(record);
    }

    template <class... Values> [[noreturn]] void Refuse(std::string_view why, const Values&... values) const {
        // Gives a text such as "before byte 12: not made of 3 numbers", in front of which Run puts
        // the field.
        throw WireError(Format("before byte {0}: ", _in.Offset()) + Format(why, values...));
    }

    MessagePackReader& _in;
    size_t _claimed = 0;
    size_t _mostClaimed;
};

} // namespace

void ReadMessagePack(MessagePackReader& message, const Type& type, void* value) {
    Decoder(message).ReadWhole(type, value);
}

void ReadMessagePack(std::string_view message, const Type& type, void* value) {
    MessagePackReader reader(message);
    ReadMessagePack(reader, type, value);
    // Bytes after the value are an error here, while the overload above leaves them to its caller.
    if (!reader.AtEnd())
        reader.Fail("nothing more");
}

} // namespace engine
