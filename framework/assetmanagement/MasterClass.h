#pragma once
#include "engine/core/ComponentClass.h"
#include "framework/Namespace.h"

#include <map>

namespace Zarodor::AssetManagement {

/// The row class of a table, for programs that write tables. `MASTER` registers it.
struct MasterClass {
    std::vector<const Type*> key; ///< more than one for a tuple
    const RecordType* row;
    std::shared_ptr<void> (*make)();

    /// All of them, by the names of their tables.
    static const std::map<std::string_view, MasterClass>& All() { return Registered(); }

    template <class Row> static bool Register() {
        Registered()[TypeName<Row>()] = {KeyOf(static_cast<typename Row::Table::key_type*>(nullptr)),
                                         &Cast<RecordType>(TypeOf<Row>()),
                                         []() -> std::shared_ptr<void> { return std::make_shared<Row>(); }};
        return true;
    }

  private:
    template <class Key> static std::vector<const Type*> KeyOf(Key*) { return {&TypeOf<Key>()}; }
    template <class... Parts> static std::vector<const Type*> KeyOf(std::tuple<Parts...>*) {
        return {&TypeOf<Parts>()...};
    }
    static std::map<std::string_view, MasterClass>& Registered() {
        static std::map<std::string_view, MasterClass> classes;
        return classes;
    }
};

} // namespace Zarodor::AssetManagement
