/*
 * Keeps the list of registered component classes and finds them by name. Registration runs during
 * static initialization and only appends to the registry; the sorted index is built from it at the
 * first lookup. Names are stored with dots in place of "::".
 */
#include "engine/core/ComponentClass.h"

#include "engine/core/ComponentClasses.h"

#include <map>
#include <memory_resource>
#include <string>
#include <vector>

namespace engine {
namespace {

// Thousands of classes register before `main`, at every start, so that only stores their names and addresses.
struct Registry {
    // Names are handed out as views. This buffer neither moves nor frees its blocks while the
    // registry lives, so the views stay valid.
    std::pmr::monotonic_buffer_resource names{128 << 10};
    std::vector<const ComponentClass*> classes;
};
Registry& GetRegistry() {
    // Created on first use, because registrations in different .cpp files run in no fixed order.
    static Registry registry;
    return registry;
}

struct Index {
    std::map<std::string_view, const ComponentClass*> byName;
    std::multimap<std::string_view, const ComponentClass*> byShortName;

    Index() {
        for (const ComponentClass* type : GetRegistry().classes) {
            byName.emplace(type->name, type);
            byShortName.emplace(type->ShortName(), type);
        }
    }
};
/// Only for use after `main` has begun, when all classes are known.
const Index& GetIndex() {
    // Built once; a class registered after this would not be found.
    static const Index index;
    return index;
}

} // namespace

const ComponentClass* ComponentClass::Find(std::string_view name) {
    const Index& index = GetIndex();
    if (auto found = index.byName.find(name); found != index.byName.end())
        return found->second;
    // A short name counts only if the range holds exactly one class. With none or several the
    // result is null.
    auto [first, end] = index.byShortName.equal_range(name);
    return first != end && std::next(first) == end ? first->second : nullptr;
}

std::vector<const ComponentClass*> AllComponentClasses() {
    std::vector<const ComponentClass*> classes;
    for (const auto& [name, type] : GetIndex().byName)
        classes.push_back(type);
    return classes;
}

void ComponentClass::Register(std::string_view fullName) {
    name = fullName;
    GetRegistry().classes.push_back(this);
}

namespace detail {

void RegisterName(std::string_view& slot, std::string_view qualified) {
    // The first registration wins, which keeps views of the name valid.
    if (!slot.empty())
        return;
    // The result is never longer than the input, since two colons become at most one dot.
    // "::engine::Component" becomes "engine.Component": at the leading pair `i` is only 1 after
    // the increment, so no dot is written.
    char* const name = static_cast<char*>(GetRegistry().names.allocate(qualified.size(), 1));
    size_t length = 0;
    for (size_t i = 0; i < qualified.size(); ++i)
        if (qualified[i] != ':')
            name[length++] = qualified[i];
        else if (++i > 1) // a pair; names may begin with one
            name[length++] = '.';
    slot = {name, length};
}

void ThrowUnnamed(const std::type_info& type) {
    throw Error(std::string("a type whose name is needed is not registered with COMPONENT or TYPE_NAME: ") +
                type.name());
}

} // namespace detail
} // namespace engine
