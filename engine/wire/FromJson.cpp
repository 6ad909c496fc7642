/*
 * Fills a C++ value from JSON, guided by a Type that describes its layout. ReadJson makes a
 * Decoder, whose Read switches on the kind of the type and calls itself for elements, fields and
 * bodies. Unknown members and surplus elements are skipped, and record fields that the text lacks
 * keep their values. The value is changed in place, so after an error it holds what was read until
 * then.
 */
#include "engine/wire/FieldWalk.h"
#include "engine/wire/Json.h"

#include <algorithm>
#include <cstring>

namespace engine {
namespace {

using Form = JsonReader::Form;

template <class T> T& As(void* value) { return *static_cast<T*>(value); }

class Decoder : FieldWalk {
  public:
    explicit Decoder(JsonReader& in) : _in(in) {}

    void ReadWhole(const Type& type, void* value) {
        Run([&] { Read(type, value); });
    }

  private:
    void Read(const Type& type, void* value) {
        // Nulls are handled before the switch for all kinds alike. A null record therefore keeps
        // its fields, and its afterReading does not run.
        if (_in.ReadNull())
            return Empty(type, value);
        switch (type.kind) {
        case Kind::Bool:
            As<bool>(value) = _in.ReadBool();
            return;
        case Kind::Enum:
            // An enum that has names accepts one of them as text. A number, or an enum without
            // names, goes on to the integer case.
            if (auto& names = Cast<EnumType>(type).names; names && _in.Next() == Form::Text)
                return ReadEnumName(Cast<EnumType>(type), value);
            [[fallthrough]];
        case Kind::Int:
            // The type of the number decides both how it is read and how many bytes are copied
            // into the value.
            return Cast<IntType>(type).WithNumber([&](auto number) {
                number = _in.ReadInteger<decltype(number)>();
                std::memcpy(value, &number, sizeof number);
            });
        case Kind::Float:
            As<float>(value) = _in.ReadNumber<float>();
            return;
        case Kind::Double:
            As<double>(value) = _in.ReadNumber<double>();
            return;
        case Kind::Text:
            As<std::string>(value) = _in.ReadText();
            return;
        case Kind::Bytes: {
            auto& bytes = As<std::vector<uint8_t>>(value);
            bytes.clear();
            for (_in.BeginList(); _in.NextElement();)
                bytes.push_back(_in.ReadInteger<uint8_t>());
            return;
        }
        case Kind::Numbers:
            return ReadNumbers(Cast<NumbersType>(type), static_cast<float*>(value));
        case Kind::Ticks:
            return Cast<TicksType>(type).set(value, _in.ReadInteger<int64_t>());
        case Kind::List:
            return Inside([&] { ReadList(Cast<ListType>(type), value); });
        case Kind::Map:
            return Inside([&] { ReadMap(Cast<MapType>(type), value); });
        case Kind::Nullable: {
            auto& nullable = Cast<NullableType>(type);
            const void* present = nullable.get(value);
            // A value that is already there is read into, so a record keeps the fields that the
            // text omits. Only an empty nullable gets a new one.
            return Read(nullable.value(), present ? const_cast<void*>(present) : nullable.make(value));
        }
        case Kind::Union:
            return Inside([&] { ReadUnion(Cast<UnionType>(type), value); });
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

    void ReadEnumName(const EnumType& type, void* value) {
        std::string name = _in.ReadText();
        auto* member = type.names().Find(name);
        if (!member)
            throw WireError("has no value \"" + name + "\"");
        type.Set(value, member->value);
    }

    void ReadNumbers(const NumbersType& type, float* numbers) {
        std::string name;
        for (_in.BeginObject(); _in.NextMember(name);) {
            // Only the first `count` names are searched. With a count of 2, a third name is
            // skipped like an unknown one; numbers that the text does not name keep their values.
            auto which = std::find(type.names.begin(), type.names.begin() + type.count, name);
            if (which != type.names.begin() + type.count)
                numbers[which - type.names.begin()] = _in.ReadNumber<float>();
            else
                _in.Skip();
        }
    }

    void ReadList(const ListType& type, void* list) {
        const Type& element = type.element();
        if (type.isFixed)
            return ReadFixed(type, list);
        type.clear(list);
        for (_in.BeginList(); _in.NextElement();)
            type.Add(list, [&](void* value) { Read(element, value); });
    }

    void ReadFixed(const ListType& type, void* list) {
        const Type& element = type.element();
        // Here resize serves to get the address of the first element; the length is asked for
        // separately and bounds the writes.
        auto* place = static_cast<char*>(type.resize(list, 0));
        auto* end = place + type.length(list) * element.size;
        // A fixed list of 3 skips two elements when given 5, and keeps its third when given 2.
        for (_in.BeginList(); _in.NextElement();)
            if (place != end) {
                Read(element, place);
                place += element.size;
            } else
                _in.Skip();
    }

    void ReadMap(const MapType& type, void* map) {
        const Type &keyType = type.key(), &valueType = type.value();
        type.clear(map);
        // Text keys are the member names of an object. Other keys cannot be, so such a map is a
        // list of pairs, as in [[1, true], [2, false]].
        if (keyType.kind == Kind::Text) {
            std::string name;
            for (_in.BeginObject(); _in.NextMember(name);)
                type.Add(
                    map, [&](void* key) { As<std::string>(key) = name; }, [&](void* value) { Read(valueType, value); });
            return;
        }
        for (_in.BeginList(); _in.NextElement();) {
            _in.BeginList();
            type.Add(map, [&](void* key) { ReadNext(keyType, key); }, [&](void* value) { ReadNext(valueType, value); });
            EndPair();
        }
    }

    void ReadUnion(const UnionType& type, void* value) {
        _in.BeginList();
        // Needs this initial value because a null tag leaves the integer as it is.
        int tag = None;
        ReadNext(TypeOf<int>(), &tag);
        // A tag without a matching alternative gives no type. The union is then left without a
        // value, and EndPair skips the body.
        if (auto choice = type.choose(value, tag); choice.type)
            ReadNext(*choice.type, choice.value);
        else
            type.choose(value, None);
        EndPair();
    }

    // The two elements of a pair

    void ReadNext(const Type& type, void* value) {
        if (!_in.NextElement())
            throw WireError("lacks half of a pair");
        Read(type, value);
    }
    void EndPair() {
        // Reads up to the end of the list, so that surplus elements, like the 3 in [1, 2, 3], are
        // not mistaken for what follows the pair.
        while (_in.NextElement())
            _in.Skip();
    }

    void ReadRecord(const RecordType& type, void* record) {
        Fields fields = type.fields(record);
        Inside([&] { IsTuple(fields) ? ReadTuple(fields) : ReadMembers(type, fields); });
        // Runs when all fields have been read. Inside has restored the enclosing field by then, so
        // a WireError thrown here is reported with that one.
        if (type.afterReading)
            type.afterReading(record);
    }

    void ReadMembers(const RecordType& type, const Fields& fields) {
        std::string name;
        for (_in.BeginObject(); _in.NextMember(name);)
            if (const Field* field = fields.table.Find(name)) {
                // Must precede the reading, so that an error names this field. Members may come in
                // any order, and a number given twice ends up as the later one.
                SetField(type, *field);
                Read(*field->type, fields.MutableValue(*field));
            } else
                _in.Skip();
    }

    void ReadTuple(const Fields& fields) {
        auto field = fields.begin();
        // Elements are matched by position alone; if there are too few, the remaining fields keep
        // their values.
        for (_in.BeginList(); _in.NextElement();)
            if (field != fields.end()) {
                Read(*field->type, fields.MutableValue(*field));
                ++field;
            } else
                _in.Skip();
    }

    JsonReader& _in;
};

} // namespace

void ReadJson(JsonReader& text, const Type& type, void* value) { Decoder(text).ReadWhole(type, value); }

void ReadJson(std::string_view text, const Type& type, void* value) {
    JsonReader reader(text);
    ReadJson(reader, type, value);
    // Checks the end of the text, which the overload above leaves to its caller. Run is over by
    // now, so an error from here gets no field name.
    reader.ReadEnd();
}

} // namespace engine
