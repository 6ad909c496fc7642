#include "engine/core/Object.h"

#include <algorithm>
#include <cstdlib>
#include <vector>

namespace engine {
namespace {

uint32_t slotCount = 1; // slot 0 belongs to empty handles
uint32_t slotCapacity = 0;
std::vector<uint32_t> freeSlots;
std::vector<Object*> destroyed;
std::vector<Object*> spare; // memory for those that are being freed
size_t count;

} // namespace

Object::Slot* Object::slots;

Object::Object() {
    if (!freeSlots.empty()) {
        _slot = freeSlots.back();
        freeSlots.pop_back();
    } else {
        if (slotCount >= slotCapacity) {
            slotCapacity = std::max(1024u, slotCapacity * 2);
            void* larger = std::realloc(slots, slotCapacity * sizeof(Slot));
            if (!larger)
                throw std::bad_alloc();
            slots = static_cast<Slot*>(larger);
            for (auto* list : {&destroyed, &spare}) // so that destroying objects never allocates memory
                list->reserve(slotCapacity);
            freeSlots.reserve(slotCapacity);
        }
        _slot = slotCount++;
        slots[_slot].generation = 1;
    }
    slots[_slot].object = this;
    _generation = slots[_slot].generation;
    ++count;
}

Object::~Object() {
    if (IsAlive())
        ++slots[_slot].generation;
    freeSlots.push_back(_slot);
    --count;
}

void Object::Destroy() {
    if (_destroying || !IsAlive())
        return;
    _destroying = true;
    OnDestroying();
    ++slots[_slot].generation;
    destroyed.push_back(this);
}

void Object::FreeDestroyed() {
    // A destructor may end coroutines, which unpins or even destroys others: repeat until nothing is left to free.
    for (;;) {
        auto firstFree =
            std::partition(destroyed.begin(), destroyed.end(), [](Object* object) { return object->_pins; });
        if (firstFree == destroyed.end())
            return;
        std::vector<Object*> free = std::move(spare);
        free.assign(firstFree, destroyed.end());
        destroyed.erase(firstFree, destroyed.end());
        for (Object* object : free)
            delete object;
        spare = std::move(free);
    }
}

size_t Object::Count() { return count; }

} // namespace engine
