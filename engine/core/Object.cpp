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
size_t count;

} // namespace

uint32_t* Object::generations;

Object::Object() {
    if (!freeSlots.empty()) {
        _slot = freeSlots.back();
        freeSlots.pop_back();
    } else {
        if (slotCount >= slotCapacity) {
            slotCapacity = std::max(1024u, slotCapacity * 2);
            void* larger = std::realloc(generations, slotCapacity * sizeof(uint32_t));
            if (!larger)
                throw std::bad_alloc();
            generations = static_cast<uint32_t*>(larger);
        }
        _slot = slotCount++;
        generations[_slot] = 1;
    }
    _generation = generations[_slot];
    ++count;
}

Object::~Object() {
    if (IsAlive())
        ++generations[_slot];
    freeSlots.push_back(_slot);
    --count;
}

void Object::Destroy() {
    if (_destroying || !IsAlive())
        return;
    _destroying = true;
    OnDestroying();
    ++generations[_slot];
    destroyed.push_back(this);
}

void Object::FreeDestroyed() {
    // A destructor may end coroutines, which unpins or even destroys others: repeat until nothing is left to free.
    for (;;) {
        auto firstFree = std::partition(destroyed.begin(), destroyed.end(), [](Object* object) { return object->_pins; });
        if (firstFree == destroyed.end())
            return;
        std::vector<Object*> free(firstFree, destroyed.end());
        destroyed.erase(firstFree, destroyed.end());
        for (Object* object : free)
            delete object;
    }
}

size_t Object::Count() { return count; }

} // namespace engine
