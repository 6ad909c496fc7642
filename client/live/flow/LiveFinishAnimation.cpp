/*
 * Stages the end of a live: the club's characters pose, sounds and a voice play, the camera moves,
 * and then the template named after the finish type appears. Two configured waits pace this, one
 * before the template and one after it. `PlayAsync` completes once the second wait and the voice
 * are both over.
 */
#include "client/live/flow/LiveFinishAnimation.h"

#include "client/app/sound/SoundPlayer.h"
#include "client/data/live/LiveStartInfo.h"
#include "client/live/score/LiveModel.h"
#include "client/live/stage/cutin/CutinManagerSwitcher.h"
#include "client/ui/modules/ClubBackgroundModule.h"
#include "engine/core/Tween.h"
#include "engine/scene/Template.h"

COMPONENT(Zav::LiveFinishAnimation)

namespace Zav {
namespace {

// The sound for a cleared raid is the value directly after `Clear`.
constexpr auto ClearRaidSE = OutgameSE(int(OutgameSE::Clear) + 1);

OutgameSE GetSound(LiveFinishAnimation::Type type) {
    using enum LiveFinishAnimation::Type;
    switch (type) {
    case Clear:
    case LiveFinish:
        return OutgameSE::Clear;
    case ClearRaid:
        return ClearRaidSE;
    case MissionSuccess:
        return OutgameSE::MissionSuccess;
    case Dead:
        return OutgameSE::Dead;
    // These two have no case of their own and take the sound returned at the end.
    case DeadRaid:
    case MissionFailed:
        break;
    }
    return OutgameSE::MissionFailed;
}

} // namespace

void LiveFinishAnimation::PlaySounds(Type type, ScoreRank scoreRank) const {
    SoundPlayer::SE().Play(GetSound(type));
    // `LiveFinish` shares the sound of `Clear` but gets no cheer. For the others the rank picks an
    // offset: with 2, the sound two values after `Crowd2` plays.
    if (type == Type::Clear || type == Type::ClearRaid || type == Type::MissionSuccess)
        SoundPlayer::SE().Play(OutgameSE(int(OutgameSE::Crowd2) + _seOffsets[size_t(scoreRank)]));
}

Task<> LiveFinishAnimation::PlayAsync(std::shared_ptr<const LiveStartInfo> startInfo,
                                      std::shared_ptr<const LiveModel> model, Type type) {
    // Ends the waits below if this component is destroyed in the meantime.
    const CancellationToken token = DestroyToken();
    const auto club = co_await ClubBackgroundModule::GetInstanceAsync();
    club->ApplyFormation(startInfo->Club()->FormationId, float(_waitMilliseconds[0]) * 0.001f);
    club->ToggleEffectAll(&ClubItemObject::IsAlwaysAnimate);
    club->ResetScreenFramePosition();
    // Relies on the order of the enum: every type before `Dead` gets the good pose.
    for (const Ptr<ClubCharacter>& character : club->Characters())
        character->PlayFinish(type < Type::Dead ? Card::SDPose::Good : Card::SDPose::Bad);
    PlaySounds(type, model->ScoreRank());
    const Playback voice = _cutinManager->Current()->PlayFullComboVoice(model->ClearRank()).Playback;
    for (const Ptr<GameObject>& object : _hideObjects)
        if (object)
            object->SetActive(false);
    if (_camera) {
        constexpr float Seconds = 1, Rise = 1.5f, Nearer = 0.7f;
        const Vector3 from = _camera->LocalPosition();
        // From y 2 and z -10, the camera goes to y 3.5 and z -7, and to x 0. The move isn't
        // awaited, so it runs during the wait below.
        LocalMoveTo(*_camera, {0, from.y + Rise, from.z * Nearer}, Seconds);
    }
    co_await Delay(_waitMilliseconds[0] * 0.001, token);
    const auto animation = co_await AssetStore::BuiltIn()->LoadAsync<Template>("live/finish/" + ToText(type));
    animation->Instantiate(&*_container);
    co_await Delay(_waitMilliseconds[1] * 0.001, token);
    // Holds completion back only if the voice outlasts the wait before.
    co_await voice.End(token);
}

} // namespace Zav
