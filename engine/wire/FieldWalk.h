#pragma once
#include "engine/core/Fields.h"
#include "engine/wire/WireError.h"

#include <string>

namespace engine {

/// The traversal state shared by all readers and writers: the depth and the current field, for error messages.
class FieldWalk {
  protected:
    /// Runs the whole traversal.
    template <class F> void Run(F walk) {
        try {
            walk();
        } catch (const WireError& error) {
            throw WireError(DescribeField() + error.what());
        }
    }
    /// Descends into a list, map or record. After an exception the current field is still the one that threw.
    template <class F> void Inside(F walk) {
        if (++_depth > MaxWireDepth)
            throw WireError("nested too deep");
        auto [record, field] = std::pair(_record, _field);
        walk();
        _record = record;
        _field = field;
        --_depth;
    }
    void SetField(const Type& record, const Field& field) {
        if (field.name.empty())
            return; // a pair or tuple: the enclosing field is more informative
        _record = &record;
        _field = &field;
    }
    [[noreturn]] static void RefuseKind() { throw WireError("is of a type that cannot be written or read"); }

    /// Whether the record is a pair or a tuple: its fields have no names.
    static bool IsTuple(const Fields& fields) { return fields.size() && fields.begin()->name.empty(); }

    /// Applies a null from the data: numbers and records keep their values, and nullable types become empty.
    static void Empty(const Type& type, void* value);
    static constexpr int None = -1; ///< the tag of a union without a value

  private:
    /// "Zarodor.Config.Network ", or nothing outside of records.
    std::string DescribeField() const;

    int _depth = 0;
    const Type* _record = nullptr;
    const Field* _field = nullptr;
};

} // namespace engine
