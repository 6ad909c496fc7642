#pragma once
#include "client/live/score/IEvaluated.h"
#include "client/live/stage/characters/RaidBossCharacter.h"
#include "shared/live/NoteData.h"

#include <deque>

namespace Zav {

class ClubCharacter;
class LiveMainPresenter;
class SoundManager;

/// Makes the club's characters dance and react to the player, and shows a live's opponents.
class LiveCharacterManager : public Component, public IEvaluated {
  public:
    /// The first character is the DJ. Call it when they are in their final positions.
    void SetCharacters(std::vector<Ptr<ClubCharacter>> characters);
    /// The remaining times at which the characters move to the music.
    const std::deque<float>& RhythmTimes() const { return _rhythmTimes; }
    void SetRhythmTimes(std::deque<float> times);
    /// Resets all characters to their initial state.
    void Reset();

    /// Call once per frame.
    void CommonProcessForUpdate();
    void OnEvaluated(Note& note, Evaluation evaluation) override;
    /// Call when a skill has healed.
    void OnRecover();

    // Opponents:

    Task<> BeginRaidAsync(const RaidBossMaster& master, std::span<const int> deckCardIds, bool isSkipAnimation);
    Task<> BeginRaidAsync(const SugorokuEnemyMaster& master, bool isSkipAnimation);
    Task<> BeginGrowthVSAsync(const LiveStartGrowthInfo& info);
    void OnScoreRankChanged(ScoreRank rank);
    /// Does nothing without an opponent.
    void EndRaid();

    void OnDestroy() override;

    FIELDS(_raidBossSupport, _raidBossDamage, link(_presenter), link(_soundManager))

  private:
    /// How long before the beat a movement begins.
    static constexpr float RhythmDelaySeconds = 1.f / 12;
    static constexpr float BossDamageIntervalSeconds = 0.1f;

    struct LongPose {
        const NoteData* Next; ///< the awaited node; only compared, never dereferenced
        Ptr<ClubCharacter> Character;
    };

    void React(const Note& note, bool isHit);
    Ptr<ClubCharacter> TakeFreeCharacter();
    void ContinueLong(const NoteData& node, bool isHit);
    void Spin(bool toRight);
    void Attack();

    Ptr<RaidBossCharacter> _raidBossSupport, _raidBossDamage;
    Ptr<LiveMainPresenter> _presenter;
    Ptr<SoundManager> _soundManager;

    Ptr<ClubCharacter> _djCharacter;
    std::vector<Ptr<ClubCharacter>> _characters;         ///< from left to right
    std::vector<Ptr<ClubCharacter>> _freeCharacterQueue; ///< the next character to react comes first; without the DJ
    std::vector<LongPose> _longCharacters;
    std::deque<float> _rhythmTimes;
    bool _isFinished = false; ///< the last rhythm time has passed
    int _lastDoubleLineId = 0;

    Ptr<RaidBossCharacter> _raidBoss; ///< the current opponent, if any
    bool _isRaid = false;
    float _prevShootTime = 0;
};

} // namespace Zav
