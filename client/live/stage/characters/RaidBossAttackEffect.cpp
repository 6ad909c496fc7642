#include "client/live/stage/characters/RaidBossAttackEffect.h"

#include "client/live/stage/characters/RaidBossCharacter.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"

COMPONENT(Zav::RaidBossAttackEffect)

namespace Zav {

void RaidBossAttackEffect::Play() {
    const auto blurred = [](float value, float blur) { return value + Random::Shared().Float(-blur, blur); };
    _controlPoint.y = blurred(_defaultEndPosition.y, _controlPointBlur);
    _endPosition.x = blurred(_defaultEndPosition.x, _endPositionBlur);
    _endPosition.y = blurred(_defaultEndPosition.y, _endPositionBlur);
    _beginTime = Time::Now();
    isHit = false;
    transform().SetLocalPosition(_beginPosition);
    gameObject().SetActive(true);
    bulletAnimation->Play("bullet_move");
}

void RaidBossAttackEffect::Update() {
    const float way = float(Time::Now() - _beginTime) / AnimationSeconds;
    if (way < 1) {
        const float eased = way * (2 - way);
        transform().SetLocalPosition(
            Lerp(Lerp(_beginPosition, _controlPoint, eased), Lerp(_controlPoint, _endPosition, eased), eased));
    } else if (!std::exchange(isHit, true)) {
        bulletAnimation->Play("bullet_hit");
        _target->PlayDamage();
    } else if (!bulletAnimation->IsPlaying()) {
        gameObject().SetActive(false);
    }
}

} // namespace Zav
