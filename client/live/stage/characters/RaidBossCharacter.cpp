#include "client/live/stage/characters/RaidBossCharacter.h"

#include "client/app/textures/TextureCache.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/saves/EventGrowthSaveData.h"
#include "client/live/stage/StageSprite.h"
#include "shared/masters/RaidBossMaster.h"

COMPONENT(Zav::RaidBossCharacter)

namespace Zav {

using EnemyClearStatus = GrowthBattleEnemyMaster::EnemyClearStatus;

// ---- coming in

Task<> RaidBossCharacter::ShowAsync(const RaidBossMaster& master, std::span<const int> deckCardIds,
                                    bool isSkipAnimation) {
    const int textureId = master.GetRandomTextureId(deckCardIds);
    std::vector<std::string> paths;
    for (ScoreRank rank : ValuesOf<ScoreRank>())
        paths.push_back(master.GetTexturePath(textureId, rank));
    return EnterAsync(std::move(paths), 0, isSkipAnimation);
}

Task<> RaidBossCharacter::ShowAsync(const SugorokuEnemyMaster& master, bool isSkipAnimation) {
    return EnterAsync({master.GetEnemyTexturePath(EnemyClearStatus::BeforeClear)}, master.EnemyUnit()->ImagePositionY,
                      isSkipAnimation);
}

Task<> RaidBossCharacter::ShowAsync(const LiveStartGrowthInfo& info) {
    const auto enemy = info.BattleEnemyMaster();
    const int imageId = EventGrowthSaveData::Load().GetRandomEnemyImageId(enemy->EnemyType, enemy->Sequence);
    return EnterAsync({enemy->GetEnemyTexturePath(imageId, EnemyClearStatus::BeforeClear)}, enemy->ImagePositionY,
                      false);
}

Task<> RaidBossCharacter::EnterAsync(std::vector<std::string> picturePaths, float height, bool isSkipAnimation) {
    const CancellationToken token = DestroyToken();
    std::vector<Task<std::shared_ptr<Sprite>>> loads;
    for (std::string& path : picturePaths)
        loads.push_back(LoadStageSpriteAsync(TextureCache::Instance().GetOrLoadAsync(std::move(path))));
    _sprites = co_await WhenAll(std::move(loads));
    _renderer->SetSprite(_sprites.front());
    _attackEffects.emplace(_attackEffectBase);
    _attackEffects->Fill();
    for (const auto& effect : _attackEffects->Buffers())
        effect->Prepare();

    _layerConfig->Apply(*_animation);
    _animation->Prepare();
    Vector3 position = _animation->transform().LocalPosition();
    position.y += height;
    _animation->transform().SetLocalPosition(position);
    gameObject().SetActive(true);
    if (!isSkipAnimation) {
        Play(_showClip);
        co_await _animation->WaitUntilStopped(token);
    }
    Play(_idleClip);
}

// ---- in the song

void RaidBossCharacter::Play(const std::shared_ptr<Clip>& clip) {
    const Animation::State& state = _animation->GetState(clip);
    state->SetTime(0);
    _animation->Play(state);
}

void RaidBossCharacter::Attack() {
    if (!_isFinished && _attackEffects)
        _attackEffects->Get().Play();
}

void RaidBossCharacter::PlayDamage() {
    if (!_isFinished)
        Play(_damageClip);
}

void RaidBossCharacter::OnScoreRankChanged(ScoreRank rank) {
    if (rank == ScoreRank::D || _isFinished)
        return;
    if (const auto index = size_t(rank); index < _sprites.size() && _sprites[index])
        _renderer->SetSprite(_sprites[index]);
    Play(_changeSpriteClip);
}

void RaidBossCharacter::Hide() {
    _isFinished = true;
    _animation->Stop();
    Play(_hideClip);
}

} // namespace Zav
