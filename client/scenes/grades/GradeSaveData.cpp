/*
 * Keeps a grade's progress by finding its id in one list and using the same place in the other,
 * which Discover grows with zeros for a new id.
 */
#include "client/scenes/grades/GradeSaveData.h"

using namespace Zav;

TYPE_NAME(GradeSaveData)

namespace Zav {

int GradeSaveData::GetDiscovered(int id) const {
    const auto place = size_t(std::ranges::find(_ids, id) - _ids.begin());
    return place < std::min(_ids.size(), _discovery.size()) ? _discovery[place] : 0;
}

void GradeSaveData::Discover(int id, int index) {
    const auto place = size_t(std::ranges::find(_ids, id) - _ids.begin());
    if (place == _ids.size())
        _ids.push_back(id);
    _discovery.resize(_ids.size());
    _discovery[place] = std::max(_discovery[place], index);
}

} // namespace Zav
