#include "engine/core/ComponentClass.h"

#include "engine/core/ComponentClasses.h"

#include <deque>
#include <map>
#include <string>

namespace engine {
namespace {

struct Registry {
    std::deque<std::string> names;
    std::map<std::string_view, const ComponentClass*> byName;
    std::multimap<std::string_view, const ComponentClass*> byShortName;
};
Registry& GetRegistry() { // classes register before main
    static Registry registry;
    return registry;
}

} // namespace

const ComponentClass* ComponentClass::Find(std::string_view name) {
    auto& registry = GetRegistry();
    if (auto found = registry.byName.find(name); found != registry.byName.end())
        return found->second;
    auto [first, end] = registry.byShortName.equal_range(name);
    return first != end && std::next(first) == end ? first->second : nullptr;
}

std::vector<const ComponentClass*> AllComponentClasses() {
    std::vector<const ComponentClass*> classes;
    for (const auto& [name, type] : GetRegistry().byName)
        classes.push_back(type);
    return classes;
}

void ComponentClass::Register(std::string_view fullName) {
    name = fullName;
    GetRegistry().byName.emplace(name, this);
    GetRegistry().byShortName.emplace(ShortName(), this);
}

namespace detail {

void RegisterName(std::string_view& slot, std::string_view qualified) {
    if (!slot.empty())
        return;
    std::string& name = GetRegistry().names.emplace_back();
    for (size_t i = 0; i < qualified.size(); ++i)
        if (qualified.substr(i).starts_with("::")) {
            if (i > 0)
                name += '.';
            ++i;
        } else
            name += qualified[i];
    slot = name;
}

void ThrowUnnamed(const std::type_info& type) {
    throw Error(std::string("a type whose name is needed is not registered with COMPONENT or TYPE_NAME: ") +
                type.name());
}

} // namespace detail
} // namespace engine
