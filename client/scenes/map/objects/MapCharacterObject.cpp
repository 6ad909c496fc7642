/*
 * Brings characters and passers-by on the map to life. Creation sets up the common parts and then
 * takes one of two paths: characters load a skeleton by id and skin and may announce an event,
 * while passers-by are assembled from parts and may get a link balloon and a path to walk.
 * `Update` moves only objects that have a path, which is set after the skeleton has loaded.
 * Opacity has two sources, explicit fades and the ends of an open path, and `_baseAlpha` decides
 * between them.
 */
#include "client/scenes/map/objects/MapCharacterObject.h"

#include "client/app/links/CustomHrefCommand.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "engine/core/Random.h"
#include "engine/model/Skeleton.h"
#include "engine/ui/GraphicTweens.h"
#include "engine/ui/RawImage.h"
#include "framework/assetmanagement/loaders/EncryptedFileAssetLoader.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/EpisodeMaster.h"

COMPONENT(Zav::BaloonPanel)
COMPONENT(Zav::MapMobBalloon)
COMPONENT(Zav::MapCharacterObject)

namespace Zav {
namespace {

// By motion id.
using MotionTable = std::array<const char*, 8>;
constexpr MotionTable MotionNames{"00_stay",   "06_talk_A", "06_talk_A", "06_talk_A",
                                  "06_talk_A", "06_talk_A", "06_talk_A", "07_talk_B"};
constexpr MotionTable MobMotionNames{"mob_stay_01", "mob_walk_01", "mob_talk_01", "mob_talk_01",
                                     "mob_talk_01", "mob_talk_01", "mob_talk_01", "mob_listen_01"};

/// Passers-by fade in and out within this distance from the ends of an open path.
constexpr float ThresholdDistance = 100;
/// Passers-by look at the point of their path that is this fraction ahead.
constexpr float LookAhead = 0.1f;

// The cast turns a negative id into a huge number, so one comparison rejects both -1 and 8.
const char* GetMotionName(const MotionTable& names, int motionId) {
    if (size_t(motionId) >= names.size())
        throw Error(Format("characters in the town have no motion {0}", motionId));
    return names[size_t(motionId)];
}

auto CreateLoader(std::string folder) {
    return std::make_shared<Zarodor::AssetManagement::DownloadInterceptEncryptedPersistentFileAssetLoader>(
        std::move(folder));
}

} // namespace

void BaloonPanel::SetColor(Color color) {
    _baloonImage->SetColor(color);
    _triangleImage->SetColor(color);
}

// One round is a random pause of 0 to 3 seconds, 0.5 fading in, 5 at full opacity, 0.5 fading out
// and 7 hidden, so 13 to 16 seconds in all. The loop has no exit of its own and relies on the
// token to end it.
Task<> BaloonPanel::StartFadeAsync() {
    constexpr float DurationSeconds = 6, IntervalSeconds = 7, RandomSeconds = 3, FadeSeconds = 0.5f;
    const CancellationToken destroyed = DestroyToken();
    _canvas->SetAlpha(0);
    SetActive(true);
    for (;;) {
        // Drawn anew in each round, so that balloons that started together drift apart.
        co_await Delay(Random::Shared().Float(0, RandomSeconds), destroyed);
        co_await FadeTo(*_canvas, 1, FadeSeconds).Wait(destroyed);
        co_await Delay(DurationSeconds - 2 * FadeSeconds, destroyed);
        co_await FadeTo(*_canvas, 0, FadeSeconds).Wait(destroyed);
        co_await Delay(IntervalSeconds, destroyed);
    }
}

Task<> MapMobBalloon::SetBalloonAsync(MapMobBalloonMaster::Row balloonMaster) {
    gameObject().SetActive(true);
    RectTransform& rect = gameObject().rect();
    rect.SetSize(balloonMaster->Size());
    // The offset is added to the current position, so a second call on the same balloon would move
    // it further.
    rect.SetAnchoredPosition(rect.AnchoredPosition() + balloonMaster->OffsetPosition());
    AddSE(GetComponent<Button>()->OnClick()).Subscribe([balloonMaster] {
        CustomHrefCommand::Execute(balloonMaster->BalloonHref);
    });
    return BindAsync(TextureCache::Instance().GetOrLoadAsync(balloonMaster->BalloonImageFullPath()),
                     *GetComponent<RawImage>(), DestroyToken());
}

Task<> MapCharacterObject::CreateAsync() {
    gameObject().SetName(Data->MobMaster ? Format("Mob{0}", Data->MobMaster->Id)
                                         : Format("Character{0}", Data->Master->CharacterId()));
    // Other characters must not intercept taps for somebody behind them.
    _button->gameObject().SetActive(Data->IsNormalCharacter());
    // The balloon stays hidden unless `ShowEvent` starts its fading, which activates it again.
    _baloonPanel->SetActive(false);
    UpdateNewBadge();
    SetMirrored(Data->IsOpposite);
    return Data->CharacterType == MapCharacterType::Mob ? InitializeMobAsync() : InitializeCharacterAsync();
}

Task<> MapCharacterObject::InitializeCharacterAsync() {
    // The id is padded to three digits and the skin to four: id 7 with skin 12 loads
    // "spine_chara_0070012".
    co_await _spineController->InitializeAsync(
        CreateLoader("ondemand/spine/"), Format("spine_chara_{0:000}{1:0000}", Data->Master->Id, Data->SkinId), {}, 1);
    _spineController->SetAnimation(GetMotionName(MotionNames, Data->MotionId), 0, true);
    try {
        _spineController->SetSkin(Data->IsOpposite ? "reverse" : "normal");
    } catch (const UnknownNameError&) { // only asymmetric characters have both skins
    }
    if (Data->IsNormalCharacter())
        ShowEvent();
}

// Only the first character of an event gets the title and the balloon, so that a group does not
// repeat them. The badge is set for every character that comes here.
void MapCharacterObject::ShowEvent() {
    const MapEventMaster& event = *Data->Event;
    if (event.CharacterIds.front() == Data->Master->Id) {
        if (const auto episode = EpisodeMaster::GetOrDefault({EpisodeCategory::Map, event.Id}))
            _eventText->SetText(episode->Title);
        // Not awaited, because it runs as long as the balloon exists and creation would never
        // finish.
        _baloonPanel->StartFadeAsync().Forget();
    }
    _newBadgeImage->SetSprite(_newBadgeSprites.at(event.EventType == MapEventType::Special ? 1 : 0));
}

Task<> MapCharacterObject::InitializeMobAsync() {
    const auto mob = Data->MobMaster;
    // Checked before `front()`, which is undefined for an empty vector.
    if (Data->Parts.empty())
        throw Error(Format("passer-by {0} has no skeleton", mob->Id));
    // The first entry names the skeleton; the others are the parts to put on it and may be none.
    const std::string skeleton = Data->Parts.front();
    const std::vector parts(Data->Parts.begin() + 1, Data->Parts.end());
    co_await _spineController->InitializeWithPartsAsync(CreateLoader("ondemand/spine_mob/"), skeleton, "00", {}, 1,
                                                        parts);
    _spineController->SetAnimation(GetMotionName(MobMotionNames, Data->MotionId), 0, true);
    if (const auto balloon = mob->BalloonMaster())
        co_await _transitBalloon->SetBalloonAsync(balloon);
    // A positive duration is also needed by `Update`, which divides by it.
    if (mob->MovingPattern != MobMovingPattern::Fixed && mob->MovingDuration > 0)
        StartWalking();
}

/// Starts at a random point of the path, so that each visit looks different.
void MapCharacterObject::StartWalking() {
    const MapMobMaster& mob = *Data->MobMaster;
    _path.emplace(mob.WayPoints(), mob.MovingPattern == MobMovingPattern::Loop);
    // With a duration of 20 the longest head start is 3 * 6 = 18 seconds. A delay of 2 and a draw
    // of -10 then give 8 walked seconds, so the walk begins at 0.4 of the path; a draw of 0 gives
    // -2, a wait of two seconds. Durations below 3 allow no head start.
    const int longestHeadStart = 3 * Truncate(mob.MovingDuration / 3);
    _walkedSeconds = -(mob.DelaySeconds + float(Random::Shared().Int(-longestHeadStart, 0)));
}

void MapCharacterObject::Update() {
    // The clock advances inside the condition, and only if there is a path. While it is negative
    // the object stays where it was placed.
    if (!_path || (_walkedSeconds += Time::Delta()) < 0)
        return;
    // The walk repeats without end: 25 seconds of a 20-second path give 0.25. On an open path this
    // jumps from the end back to the start, which the fading below hides.
    const float progress = float(std::fmod(_walkedSeconds / Data->MobMaster->MovingDuration, 1));
    const Vector2 position = _path->At(progress);
    _rect->SetLocalPosition({position.x, position.y, 0});
    // Characters are drawn facing left. Only the character itself is mirrored, so that its balloon stays readable.
    if (const float heading = _path->At(progress + LookAhead).x - position.x; heading != 0)
        SetMirrored(heading > 0);
    // At 25 units from the nearer end the alpha is 0.25, and from 100 units on it is 1.
    if (!_path->IsClosed() && _baseAlpha >= 1)
        SetAlpha(Clamp01(_path->DistanceToEnds(position) / ThresholdDistance));
}

void MapCharacterObject::SetMirrored(bool isMirrored) { _spineRect->SetLocalScale({isMirrored ? -1.f : 1.f, 1, 1}); }

void MapCharacterObject::SetAlpha(float alpha) {
    for (const auto& group : _canvasGroups)
        group->SetAlpha(alpha);
    _skeleton->SetAlpha(alpha);
}

Task<> MapCharacterObject::FadeAsync(float startValue, float endValue, float duration) {
    // Storing each step in `_baseAlpha` keeps `Update` from overwriting a running fade. Fading at
    // the ends of the path resumes only once a fade has reached 1.
    const auto apply = [this](float alpha) { SetAlpha(_baseAlpha = alpha); };
    gameObject().SetActive(true);
    // Applied at once, so that the newly activated object does not flash up with its previous
    // alpha.
    apply(startValue);
    return Tween::Between<float>(startValue, endValue, duration, apply).TieTo(*this).Wait();
}

void MapCharacterObject::PlayEffect() {
    constexpr float Seconds = 1;
    _particle->gameObject().SetActive(true);
    // Alpha and scale are reset first, because the last run left them at 0 and 1.5. Both tweens
    // then run side by side for a second, and nobody waits for them.
    _particle->SetAlpha(1);
    _particle->transform().SetLocalScale({0.5f, 0.5f, 1});
    ScaleTo(_particle->transform(), 1.5f, Seconds).SetEase(Ease::OutCubic);
    FadeTo(*_particle, 0, Seconds).SetEase(Ease::InQuad);
}

} // namespace Zav
