/*
 * Plays the win or lose animation after a growth battle, either against an ordinary opponent or
 * against one with its own name picture. The textures are loaded first; then the base class
 * activates the object, plays the clips that the subclass names in its outcome, leaves the last
 * picture up for a while and finally fades out. One cancelation source is shared by the clips and
 * that last wait, so a skip affects both. During the clips, animation events can play sounds and
 * change the poses of the characters.
 */
#include "client/live/results/growth/EventGrowthBattleResults.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/extensions/Skippable.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/saves/EventGrowthSaveData.h"
#include "engine/animation/AnimationEvent.h"
#include "engine/ui/GraphicTweens.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::EventGrowthNormalBattleResult)
COMPONENT(Zav::EventGrowthBattleResult)
COMPONENT(Zav::GrowthLiveResultAnimationEvent)
ANIMATION_EVENT(Zav::GrowthLiveResultAnimationEvent, PlaySE)
ANIMATION_EVENT(Zav::GrowthLiveResultAnimationEvent, ChangePlayerSDPose)

namespace Zav {
namespace {

Task<> LoadAsync(std::string path, RawImage& image) {
    // The load is bound to the image's own destroy token, not to that of the result component.
    return BindAsync(TextureCache::Instance().GetOrLoadAsync(std::move(path)), image, image.DestroyToken());
}

} // namespace

// ---- what both have in common

Task<> EventGrowthBattleResultBase::LoadEnemyAsync(GrowthBattleEnemyMaster::Row enemy) {
    // One id is drawn for all states, so that the pictures before the battle, after a defeat and
    // after a victory belong together.
    const int randomId = EventGrowthSaveData::Load().GetRandomEnemyImageId(enemy->EnemyType, enemy->Sequence);
    std::vector<Task<>> loads;
    for (size_t status = 0; status < _enemyImage.size(); ++status)
        loads.push_back(
            LoadAsync(enemy->GetEnemyTexturePath(randomId, GrowthBattleEnemyMaster::EnemyClearStatus(status)),
                      *_enemyImage[status]));
    return WhenAll(std::move(loads));
}

// Meant for a single run: the skip source is not renewed, so after a skip a second call would
// start out skipped, and it would subscribe to the button again.
Task<> EventGrowthBattleResultBase::PlayAnimationAndWaitAsync(bool isCleared) {
    constexpr int LastLookMilliseconds = 5000;
    gameObject().SetActive(true);
    _tapToNext->SetActive(false);
    AddSE(_skipButton->OnClick()).Subscribe([this] { _skip.Cancel(); });
    _skipButton->gameObject().SetActive(true);
    AndroidBackKey::RegisterClickCallbackWhileShown(_skipButton);
    co_await PlayClipsAsync(GetOutcome(isCleared));
    _tapToNext->SetActive(true);
    // This uses the same token as the clips. A tap during the clips therefore also cuts this wait
    // short, while a tap made only now ends just the wait.
    co_await DelayOrSkipAsync(LastLookMilliseconds, _skip.Token());
    _tapToNext->SetActive(false);
    _skipButton->gameObject().SetActive(false);
}

Task<> EventGrowthBattleResultBase::PlayClipsAsync(Outcome outcome) {
    auto sound = SoundPlayer::SE().Play(outcome.Sound);
    const CancellationToken skip = _skip.Token();
    try {
        for (const std::string& clip : outcome.Clips) {
            _animation->Play(clip);
            co_await _animation->WaitUntilStopped(skip);
        }
    } catch (const OperationCanceled&) {
    }
    // The catch above does not tell a skip from the destruction of the component. This line does,
    // and keeps the code below from using a destroyed animation.
    DestroyToken().ThrowIfCanceled();
    if (!skip.IsCanceled())
        co_return;
    // After a skip the clips run again from the first, each brought straight to its end. A win
    // passes through all four clips and rests on "Result_03SuccessStay", whichever clip was
    // playing at the tap.
    sound.Stop();
    for (const std::string& clip : outcome.Clips) { // what one clip has changed, the next one need not repeat
        _animation->Play(clip);
        FastForwardAndStop(*_animation);
    }
}

Task<> EventGrowthBattleResultBase::FadeOutAndWaitAsync() {
    constexpr float FadeSeconds = 0.5f;
    // The object is switched off only after the fade, or it would vanish at once.
    co_await FadeTo(*_canvas, 0, FadeSeconds).Wait();
    gameObject().SetActive(false);
}

// ---- an ordinary opponent

void GrowthLiveResultAnimationEvent::PlaySE(OutgameSE se) { SoundPlayer::SE().Play(se); }

void GrowthLiveResultAnimationEvent::ChangePlayerSDPose(Card::SDPose pose) {
    for (const auto& character : _playerCharacters)
        character->ChangePose(pose);
}

Task<> EventGrowthNormalBattleResult::LoadTextureAsync(int battleId, std::vector<std::shared_ptr<Card>> mainCards) {
    // The event receiver needs the characters before a clip asks for a pose, so they are handed
    // over before the loading starts.
    _animationEvent->SetSDCharacters(_playerCharacters);
    std::vector<Task<>> loads;
    // The shorter list sets the limit: with three cards and four characters, the fourth character
    // is not loaded. The cards used here must not be null.
    for (size_t i = 0; i < std::min(mainCards.size(), _playerCharacters.size()); ++i)
        loads.push_back(
            _playerCharacters[i]->LoadAsync(mainCards[i]->Master()->GetClothCardId({}), Card::SDPose::Normal));
    for (size_t i = 0; i < _backgrounds.size(); ++i)
        loads.push_back(
            LoadAsync(Format("ondemand/event/growth_enemy/growth_normal_result_bg_{0}.png", i), *_backgrounds[i]));
    loads.push_back(LoadEnemyAsync(GrowthBattleEnemyMaster::Get(battleId)));
    return WhenAll(std::move(loads));
}

// Both outcomes share the first two clips and part ways at the third. The names must match clips
// of the attached animation.
EventGrowthBattleResultBase::Outcome EventGrowthNormalBattleResult::GetOutcome(bool isCleared) const {
    if (isCleared)
        return {{"Result_01Start", "Result_02Judge", "Result_03Success", "Result_03SuccessStay"},
                OutgameSE::GrowthNormalResultWin};
    return {{"Result_01Start", "Result_02Judge", "Result_04Failed", "Result_04FailedStay"},
            OutgameSE::GrowthNormalResultLose};
}

// ---- one with a name

Task<> EventGrowthBattleResult::LoadTextureAsync(int battleId, std::vector<std::shared_ptr<Card>>) {
    // The member cards are not needed here, as this variant shows just the opponent and its name.
    const auto enemy = GrowthBattleEnemyMaster::Get(battleId);
    return WhenAll(LoadEnemyAsync(enemy), LoadAsync(enemy->GetEnemyNameTexturePath(), *_nameImage));
}

EventGrowthBattleResultBase::Outcome EventGrowthBattleResult::GetOutcome(bool isCleared) const {
    if (isCleared)
        return {{"BattleResult_win"}, OutgameSE::GrowthCollaboResultWin};
    return {{"BattleResult_lose"}, OutgameSE::GrowthCollaboResultLose};
}

} // namespace Zav
