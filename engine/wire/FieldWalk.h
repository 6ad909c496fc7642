#pragma once
#include "engine/core/Fields.h"
#include "engine/wire/WireError.h"

#include <string>

namespace engine {

/// What writing and reading have in common in every format: the walk knows how deep it stands and in which field, so
/// that an error can name it.
class FieldWalk {
  protected:
    /// The whole walk.
    template <class F> void Run(F walk) {
        try {
            walk();
        } catch (const WireError& error) {
            throw WireError(Place() + error.what());
        }
    }
    /// What lies inside a list, a map or a record. After an error the walk still stands in the field that raised it.
    template <class F> void Inside(F walk) {
        if (++_depth > MaxWireDepth)
            throw WireError("nested too deep");
        auto [record, field] = std::pair(_record, _field);
        walk();
        _record = record;
        _field = field;
        --_depth;
    }
    void StandAt(const Type& record, const Field& field) {
        if (field.name.empty())
            return; // a pair or a tuple: the field that it stands in tells more
        _record = &record;
        _field = &field;
    }
    [[noreturn]] static void RefuseKind() { throw WireError("is of a type that cannot be written or read"); }

    /// Whether the record is a pair or a tuple: its fields have no names.
    static bool IsTuple(const Fields& fields) { return fields.size() && fields.begin()->name.empty(); }

    /// What a null in the data does: it leaves numbers and records as they are, and means "none" wherever the type
    /// knows that.
    static void Empty(const Type& type, void* value);
    static constexpr int None = -1; ///< the tag of a union without a value

  private:
    /// "Zarodor.Config.Network ", or nothing outside of records.
    std::string Place() const;

    int _depth = 0;
    const Type* _record = nullptr;
    const Field* _field = nullptr;
};

} // namespace engine
