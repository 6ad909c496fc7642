/*
 * Turns slide notes into an effect and its strength at a song time. `Update` moves a cursor over
 * the sorted points, then interpolates between the last one passed and the next.
 */
#include "client/app/sound/AutoEffectManager.h"

#include "engine/core/Math.h"

#include <algorithm>

namespace Zav {

void AutoEffectManager::AddNoteData(std::span<const std::shared_ptr<NoteData>> records) {
    for (auto& record : records)
        _points.push_back({record->Time, record->EffectType, record->EffectParameter, record->NextId == 0});
    std::ranges::stable_sort(_points, {}, &Point::time);
}

void AutoEffectManager::Update(float time) {
    _isChanged = false;
    // Starting over lets the loop below rebuild the effect from the first point.
    if (_next > 0 && time < _points[_next - 1].time) // the song was rewound
        _next = 0, _effectType = 0;
    for (; _next < _points.size() && _points[_next].time <= time; ++_next) {
        const Point& point = _points[_next];
        _isChanged = true;
        if (point.isLast)
            _effectType = 0;
        else if (point.effectType > 0)
            _effectType = point.effectType;
    }
    if (_effectType == 0 || _next == _points.size())
        return;
    // An active effect implies that a point was passed, so `_next` is at least 1. Parameters 0.2
    // at 10 s and 0.6 at 12 s give 0.4 at 11 s.
    const Point &from = _points[_next - 1], &to = _points[_next];
    const float way = to.time > from.time ? (time - from.time) / (to.time - from.time) : 1;
    _effectParameter = Lerp(from.effectParameter, to.effectParameter, way);
}

} // namespace Zav
