#pragma once
#include "client/live/score/IEvaluated.h"
#include "client/live/stage/characters/RaidBossCharacter.h"
#include "shared/live/NoteData.h"

#include <deque>

namespace Zav {

class ClubCharacter;
class LiveMainPresenter;
class SoundManager;

/// Makes the club's characters dance and react to the player, and brings on a live's opponents.
class LiveCharacterManager : public Component, public IEvaluated {
  public:
    /// The DJ is the first. They stand where they will stay.
    void SetCharacters(std::vector<Ptr<ClubCharacter>> characters);
    /// Replaces the times at which they move to the music.
    void SetRhythmTimes(std::deque<float> times);
    /// Everybody stands as at the beginning.
    void Reset();

    /// Once a frame.
    void CommonProcessForUpdate();
    void OnEvaluated(Note& note, Evaluation evaluation) override;
    /// A skill has healed.
    void OnRecover();

    // Opponents

    Task<> BeginRaidAsync(const RaidBossMaster& master, std::span<const int> deckCardIds, bool isSkipAnimation);
    Task<> BeginRaidAsync(const SugorokuEnemyMaster& master, bool isSkipAnimation);
    Task<> BeginGrowthVSAsync(const LiveStartGrowthInfo& info);
    void OnScoreRankChanged(ScoreRank rank);
    /// Does nothing without one.
    void EndRaid();

    void OnDestroy() override;

    FIELDS(_raidBossSupport, _raidBossDamage, link(_presenter), link(_soundManager))

  private:
    /// They begin a movement so long before its beat.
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
    std::vector<Ptr<ClubCharacter>> _freeCharacterQueue; ///< whose turn it is; never the DJ's
    std::vector<LongPose> _longCharacters;
    std::deque<float> _rhythmTimes;
    bool _isFinished = false; ///< the last of those times is over
    int _lastDoubleLineId = 0;

    Ptr<RaidBossCharacter> _raidBoss; ///< the one in use
    bool _isRaid = false;
    float _prevShootTime = 0;
};

} // namespace Zav
