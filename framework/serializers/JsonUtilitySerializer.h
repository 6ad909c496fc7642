/*
 * Turns records into JSON text and back by passing a type description and an untyped pointer to
 * the JSON functions; the inherited templates supply both from a typed record.
 */
#pragma once
#include "engine/wire/Json.h"
#include "framework/serializers/ISerializer.h"

namespace Zarodor::Serializers {

/// Records as JSON, by the names of their fields.
class JsonUtilitySerializer final : public ISerializer {
  public:
    using ISerializer::Deserialize;
    using ISerializer::Serialize;

    std::string Serialize(const Type& type, const void* data) const override {
        JsonWriter text;
        WriteJson(text, type, data);
        return text.Take();
    }
    void Deserialize(std::string_view data, const Type& type, void* record) const override {
        ReadJson(data, type, record);
    }
};

} // namespace Zarodor::Serializers
