#pragma once
#include "engine/core/Fields.h"
#include "framework/Namespace.h"

#include <string>
#include <string_view>

namespace Zarodor::Serializers {

/// Serializes any record to bytes and back.
class ISerializer {
  public:
    virtual ~ISerializer() = default;

    template <class T> std::string Serialize(const T& data) const { return Serialize(TypeOf<T>(), &data); }
    template <class T> T Deserialize(std::string_view data) const {
        T record{};
        Deserialize(data, TypeOf<T>(), &record);
        return record;
    }

    virtual std::string Serialize(const Type& type, const void* data) const = 0;
    /// Reads into a new record; missing fields keep their defaults.
    virtual void Deserialize(std::string_view data, const Type& type, void* record) const = 0;
};

} // namespace Zarodor::Serializers
