/*
 * Resolves a named value on a game object to a raw address plus a way of accessing it, then reads
 * and writes it as floats. Find tries the components in turn; FindIn walks the dotted path through
 * the field tables, and Describe picks the way from the field's type. Read and Write switch on
 * that way, so the name is not looked up again. The address points into the component, so both
 * check _component before using it.
 */
#include "engine/animation/AnimatedProperty.h"

#include "engine/core/GameObject.h"
#include "engine/scene/ValueReader.h"

#include <cmath>
#include <cstring>

namespace engine {
namespace {

// Aliases for fields that every UI object has.
constexpr std::pair<std::string_view, std::string_view> aliases[] = {{"size", "sizeDelta"}, {"alpha", "color.a"}};

// Splits off the first part: "color.a" returns "color" and leaves "a". The min keeps a path
// without a dot from being cut beyond its end, so "color" leaves an empty path.
std::string_view CutName(std::string_view& path) {
    std::string_view name = path.substr(0, path.find('.'));
    path.remove_prefix(std::min(name.size() + 1, path.size()));
    return name;
}

float ReadNumber(const Type& type, const void* address) {
    switch (type.kind) {
    case Kind::Bool:
        return *static_cast<const bool*>(address);
    case Kind::Double:
        return float(*static_cast<const double*>(address));
    default:
        return float(Cast<IntType>(type).Get(address));
    }
}

void WriteNumber(const Type& type, void* address, float value) {
    switch (type.kind) {
    case Kind::Bool:
        *static_cast<bool*>(address) = value >= 0.5f;
        break;
    case Kind::Double:
        *static_cast<double*>(address) = value;
        break;
    default:
        // Rounds to the nearest integer, halves upwards: 2.5 becomes 3 and -2.5 becomes -2. A
        // plain cast would turn 2.9 into 2.
        Cast<IntType>(type).Set(address, int64_t(std::floor(value + 0.5f)));
    }
}

} // namespace

AnimatedProperty AnimatedProperty::Find(GameObject& object, std::string_view component, std::string_view name) {
    AnimatedProperty property;
    if (component.empty() && name == "active") {
        property._component = object.transform();
        property._way = Way::Active;
        property._count = 1;
        return property;
    }
    const ComponentClass* wanted = component.empty() ? nullptr : ComponentClass::Find(component);
    // A component name that is not known skips the loop, rather than matching a field on some
    // other component.
    if (wanted || component.empty())
        for (Component* candidate : object.Components())
            if ((!wanted || wanted->cast(*candidate)) && property.FindIn(*candidate, name))
                return property;
    // Tried only after the real fields, so a component's own "alpha" wins over "color.a". No
    // meaning is itself an alias, so the recursion goes one level deep.
    for (auto& [alias, meaning] : aliases)
        if (alias == name)
            return Find(object, component, meaning);
    return {};
}

bool AnimatedProperty::FindIn(Component& component, std::string_view path) {
    Fields fields = component.Class().fields(component);
    const Field* field = ValueReader::FindField(fields.table, CutName(path));
    if (!field)
        return false;
    const Type* type = field->type;
    void* address = fields.MutableValue(*field);
    // Descends through nested records. It stops at the first other type, where what is left of the
    // path can only name a single number.
    while (!path.empty() && type->kind == Kind::Record) {
        Fields inner = Cast<RecordType>(*type).fields(address);
        field = ValueReader::FindField(inner.table, CutName(path));
        if (!field)
            return false;
        type = field->type;
        address = inner.MutableValue(*field);
    }
    _address = address;
    if (path.empty()) {
        if (!Describe(*type))
            return false;
        // Describe has chosen Floats for this vector. Place replaces it so that Read and Write use
        // the transform's own position methods instead of the stored floats.
        if (auto* transform = dynamic_cast<Transform*>(&component);
            transform && transform->IsRect() && type->id == typeid(Vector3) && field->name == "_position")
            _way = Way::Place;
    } else { // one component of a vector, colour or rectangle
        if (type->kind != Kind::Numbers || type->id == typeid(Quaternion))
            return false;
        auto& numbers = Cast<NumbersType>(*type);
        int index = 0;
        while (index < numbers.count && numbers.names[size_t(index)] != path)
            ++index;
        if (index == numbers.count)
            return false;
        // The address of the one float is enough here: Floats with a count of 1 does not consult
        // _type.
        _address = static_cast<float*>(address) + index;
        _way = Way::Floats;
        _count = 1;
    }
    // Set last, because it decides whether the property counts as found. A failed attempt may
    // leave other members changed, but they mean nothing while this is empty.
    _component = component;
    return true;
}

bool AnimatedProperty::Describe(const Type& type) {
    _type = &type;
    _count = 1;
    switch (type.kind) {
    case Kind::Float:
        _way = Way::Floats;
        return true;
    case Kind::Numbers:
        _way = type.id == typeid(Quaternion) ? Way::Angles : Way::Floats;
        // A quaternion is exposed as three Euler angles, not as its four numbers.
        _count = _way == Way::Angles ? 3 : uint8_t(Cast<NumbersType>(type).count);
        return true;
    case Kind::Bool:
    case Kind::Int:
    case Kind::Enum:
    case Kind::Double:
        _way = Way::Number;
        return true;
    case Kind::Property: {
        // A separate object receives the inner description, so _type here stays the property's own
        // type, which Read and Write need for get and set.
        AnimatedProperty value;
        const Type& inner = Cast<PropertyType>(type).value();
        if (!value.Describe(inner) || (value._way != Way::Floats && value._way != Way::Number))
            return false;
        _way = Way::Property;
        _count = value._count;
        return true;
    }
    case Kind::Asset:
        _way = Way::Asset;
        _count = 0;
        return true;
    default:
        return false;
    }
}

void AnimatedProperty::Read(float* values) const {
    // The array then keeps whatever the caller had put there.
    if (!_component)
        return;
    switch (_way) {
    case Way::Floats:
        std::copy_n(static_cast<const float*>(_address), _count, values);
        break;
    case Way::Angles: {
        Vector3 angles = static_cast<const Quaternion*>(_address)->ToEuler();
        std::memcpy(values, &angles, sizeof angles);
        break;
    }
    case Way::Place: {
        Vector3 position = static_cast<Transform&>(*_component).LocalPosition();
        std::memcpy(values, &position, sizeof position);
        break;
    }
    case Way::Active:
        *values = _component->gameObject().IsActive();
        break;
    case Way::Number:
        *values = ReadNumber(*_type, _address);
        break;
    case Way::Property: {
        auto& property = Cast<PropertyType>(*_type);
        const Type& type = property.value();
        const void* value = property.get(_address);
        if (type.kind == Kind::Float || type.kind == Kind::Numbers)
            std::copy_n(static_cast<const float*>(value), _count, values);
        else
            *values = ReadNumber(type, value);
        break;
    }
    case Way::Asset:
        break;
    }
}

// A change notification may run any code, and may even destroy the list that holds this property, so nothing may follow
// that call.
void AnimatedProperty::Write(const float* values) {
    Component* component = _component.Get();
    if (!component)
        return;
    switch (_way) {
    case Way::Floats:
        if (std::equal(values, values + _count, static_cast<const float*>(_address)))
            return;
        std::copy_n(values, _count, static_cast<float*>(_address));
        return component->FieldsChanged();
    case Way::Angles: {
        auto& rotation = *static_cast<Quaternion*>(_address);
        Quaternion turned = Quaternion::FromEuler({values[0], values[1], values[2]});
        if (turned == rotation)
            return;
        rotation = turned;
        return component->FieldsChanged();
    }
    case Way::Place:
        return static_cast<Transform*>(component)->SetLocalPosition({values[0], values[1], values[2]});
    case Way::Active: {
        bool isActive = *values >= 0.5f;
        if (component->gameObject().IsActive() != isActive)
            component->gameObject().SetActive(isActive);
        return;
    }
    case Way::Number: {
        float before = ReadNumber(*_type, _address);
        WriteNumber(*_type, _address, *values);
        // Compared after conversion: writing 2.3 to an integer that holds 2 stores 2 again and
        // notifies nobody.
        if (ReadNumber(*_type, _address) != before)
            component->FieldsChanged();
        return;
    }
    case Way::Property: {
        auto& property = Cast<PropertyType>(*_type);
        const Type& type = property.value();
        // Room for four floats, aligned so that a double or a 64-bit integer fits as well. The new
        // value is built in this copy and reaches the property only through its setter.
        alignas(double) char value[sizeof(float) * MostNumbers];
        std::memcpy(value, property.get(_address), type.size);
        if (type.kind == Kind::Float || type.kind == Kind::Numbers)
            std::memcpy(value, values, type.size);
        else
            WriteNumber(type, value, *values);
        return property.set(_address, value);
    }
    case Way::Asset:
        return;
    }
}

void AnimatedProperty::Write(const std::shared_ptr<Asset>& asset) {
    Component* component = _component.Get();
    if (!component || _way != Way::Asset)
        return;
    auto& type = Cast<AssetType>(*_type);
    // The component is notified only if the asset differs and set reports success.
    if (type.get(_address) == asset.get() || !type.set(_address, asset))
        return;
    component->FieldsChanged();
}

} // namespace engine
