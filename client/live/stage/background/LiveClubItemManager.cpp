#include "client/live/stage/background/LiveClubItemManager.h"

#include "client/app/sound/SoundManagerBase.h"
#include "client/ui/modules/ClubBackgroundModule.h"

namespace Zav {

LiveClubItemManager::LiveClubItemManager(const ClubBackgroundModule& background, Ptr<SoundManagerBase> soundManager,
                                         std::deque<float> triggers)
    : _soundManager(std::move(soundManager)), _triggers(std::move(triggers)) {
    for (const Ptr<ClubItemObject>& object : background.Objects()) {
        if (object->IsSyncBeat)
            _beatObjects.push_back(object);
        if (object->IsSyncChartTrigger)
            _triggerObjects.push_back(object);
    }
}

void LiveClubItemManager::Reset(std::deque<float> triggers) {
    _triggers = std::move(triggers);
    Toggle(false);
}

void LiveClubItemManager::Toggle(bool isActive) {
    _isActive = isActive;
    for (const Ptr<ClubItemObject>& object : _triggerObjects)
        if (object) // an object may be gone, because the next live replaces the club's items while this one ends
            object->ToggleEffect(isActive);
}

void LiveClubItemManager::Update() {
    const float position = _soundManager->MeasureIndexAndPosition();
    if (position > 0 && position + 1 < float(_soundManager->MeasureTimeList.size()))
        for (const Ptr<ClubItemObject>& object : _beatObjects)
            if (object)
                object->SetTime(position, _soundManager->MeasureLength());
    for (; !_triggers.empty() && _triggers.front() < _soundManager->Time(); _triggers.pop_front())
        Toggle(!_isActive);
}

} // namespace Zav
