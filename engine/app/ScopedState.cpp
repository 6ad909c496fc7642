#include "engine/app/ScopedState.h"

#include <algorithm>
#include <vector>

namespace engine {
namespace {

struct Entry {
    const StateScope* scope;
    void* state;
    void (*reset)(void*);
};

constinit std::vector<Entry> entries; ///< in the order in which their values were made

/// One at a time, because a destructor may use other state and so add entries.
template <class F> void ResetWhere(F matches) {
    for (;;) {
        const auto newest = std::find_if(entries.rbegin(), entries.rend(), matches);
        if (newest == entries.rend())
            return;
        const Entry entry = *newest;
        entries.erase(std::next(newest).base());
        entry.reset(entry.state);
    }
}

} // namespace

void StateScope::Add(void* state, void (*reset)(void*)) const { entries.push_back({this, state, reset}); }

void StateScope::End() const {
    ResetWhere([this](const Entry& entry) { return entry.scope == this; });
}

void StateScope::EndAll() {
    ResetWhere([](const Entry&) { return true; });
}

} // namespace engine
