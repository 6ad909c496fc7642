#include "client/live/stage/characters/LiveCharacterManager.h"

#include "client/data/live/ModeInfos.h"
#include "client/data/options/Option.h"
#include "client/live/flow/LiveMainPresenter.h"
#include "client/live/notes/Note.h"
#include "client/live/play/SoundManager.h"
#include "client/ui/modules/ClubCharacter.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/RaidBossMaster.h"

COMPONENT(Zav::LiveCharacterManager)

namespace Zav {
namespace {

bool IsRoomChosen() { return Option::Current().LiveBackgroundFixedDisplayIndex <= 0; }

} // namespace

void LiveCharacterManager::SetCharacters(std::vector<Ptr<ClubCharacter>> characters) {
    _djCharacter = characters.at(0);
    _freeCharacterQueue.assign(characters.begin() + 1, characters.end());
    _longCharacters.clear();
    _longCharacters.reserve(characters.size());
    _characters = std::move(characters);
    std::ranges::stable_sort(_characters, {}, [](const auto& one) { return one->transform().LocalPosition().x; });
}

void LiveCharacterManager::SetRhythmTimes(std::deque<float> times) {
    _rhythmTimes = std::move(times);
    _isFinished = false;
}

void LiveCharacterManager::Reset() {
    for (const Ptr<ClubCharacter>& character : _characters) {
        character->ChangePose(Card::SDPose::Normal);
        character->PlayIdle();
    }
    for (const LongPose& pose : _longCharacters)
        _freeCharacterQueue.push_back(pose.Character);
    _longCharacters.clear();
    _lastDoubleLineId = 0;
    _prevShootTime = 0;
}

void LiveCharacterManager::OnDestroy() {
    for (const Ptr<ClubCharacter>& character : _characters)
        if (character)
            character->StopLoopAnimations();
}

// ---- reactions to the music

void LiveCharacterManager::CommonProcessForUpdate() {
    if (_isFinished || _presenter->IsMovieMode() || _soundManager->MeasureIndexAndPosition() == 0)
        return;
    for (const Ptr<ClubCharacter>& character : _characters)
        character->SetAnimationTime(_soundManager->MeasurePosition());
    if (_rhythmTimes.empty() || _rhythmTimes.front() >= _soundManager->Time() + RhythmDelaySeconds)
        return;
    _rhythmTimes.pop_front();
    _isFinished = _rhythmTimes.empty();
    for (const Ptr<ClubCharacter>& character : _characters) {
        character->PlayRhythm();
        if (_isFinished)
            character->FadeOutGood();
    }
}

// ---- reactions to the player

void LiveCharacterManager::OnEvaluated(Note& note, Evaluation evaluation) {
    if (_characters.empty() || _presenter->IsMovieMode())
        return;
    const LiveModel& model = *_presenter->LiveModel;
    const bool isHit = IsComboContinuable(evaluation);
    const bool isGood =
        !note.IsAssisted() && model.Combo() == model.EffectTriggerComboCount && !model.IsDanger() && !_isFinished;
    for (const Ptr<ClubCharacter>& character : _characters)
        if (!isHit)
            character->StopGood(model.IsDanger() ? Card::SDPose::Bad : Card::SDPose::Normal);
        else if (isGood)
            character->PlayGood();
    React(note, isHit);
    if (isHit)
        Attack();
}

void LiveCharacterManager::React(const Note& note, bool isHit) {
    using enum NoteType;
    const NoteData& data = *note.Data;
    if (data.Type == StopEnd)
        return _djCharacter->StopLong(isHit);
    if (data.Type == LongMiddle || data.Type == LongEnd)
        return ContinueLong(data, isHit);
    if (!isHit)
        return;

    switch (data.Type) {
    case Tap1:
    case Tap2: // only one character jumps for simultaneous notes
        if (note.DoubleLineId != 0 && note.DoubleLineId != _lastDoubleLineId)
            if (const auto character = TakeFreeCharacter()) {
                _lastDoubleLineId = note.DoubleLineId;
                character->PlayTap();
                _freeCharacterQueue.push_back(character);
            }
        break;
    case ScratchLeft:
    case ScratchRight:
        _djCharacter->PlayScratch();
        break;
    case StopStart:
        _djCharacter->PlayLong();
        break;
    case LongStart:
        if (const auto character = note.Next ? TakeFreeCharacter() : nullptr) {
            character->PlayLong();
            _longCharacters.push_back({note.Next->Data.get(), character});
        }
        break;
    case Slide:
        if (data.Direction != 0)
            Spin(data.Direction > 0);
        break;
    default:
        break;
    }
}

Ptr<ClubCharacter> LiveCharacterManager::TakeFreeCharacter() {
    return _freeCharacterQueue.empty() ? nullptr : Zarodor::Extensions::Dequeue(_freeCharacterQueue);
}

/// A character holds its pose until the last node of the long note, or until the note breaks.
void LiveCharacterManager::ContinueLong(const NoteData& node, bool isHit) {
    const auto pose = std::ranges::find(_longCharacters, &node, &LongPose::Next);
    if (pose == _longCharacters.end())
        return;
    if (isHit && node.Next()) {
        pose->Next = node.Next();
        return;
    }
    pose->Character->StopLong(isHit);
    _freeCharacterQueue.push_back(pose->Character);
    _longCharacters.erase(pose);
}

/// The characters spin one after another across the stage.
void LiveCharacterManager::Spin(bool toRight) {
    constexpr float SecondsApart = 0.05f;
    const size_t count = _characters.size();
    for (size_t i = 0; i < count; ++i)
        _characters[i]->PlayFlick(SecondsApart * float(toRight ? i : count - 1 - i));
}

void LiveCharacterManager::OnRecover() {
    if (_characters.empty() || _presenter->IsMovieMode() || _presenter->LiveModel->IsDanger() ||
        _characters.front()->CurrentPose() != Card::SDPose::Bad)
        return;
    for (const Ptr<ClubCharacter>& character : _characters)
        character->ChangePose(Card::SDPose::Normal);
}

// ---- opponents

Task<> LiveCharacterManager::BeginRaidAsync(const RaidBossMaster& master, std::span<const int> deckCardIds,
                                            bool isSkipAnimation) {
    _isRaid = true;
    _raidBoss = master.IsIncreaseHpMode() ? _raidBossSupport : _raidBossDamage;
    return _raidBoss->ShowAsync(master, deckCardIds, isSkipAnimation);
}

Task<> LiveCharacterManager::BeginRaidAsync(const SugorokuEnemyMaster& master, bool isSkipAnimation) {
    _raidBoss = _raidBossDamage;
    return _raidBoss->ShowAsync(master, isSkipAnimation);
}

Task<> LiveCharacterManager::BeginGrowthVSAsync(const LiveStartGrowthInfo& info) {
    const auto enemy = info.BattleEnemyMaster();
    if (!enemy)
        return Done();
    _raidBoss = enemy->EnemyType == GrowthEnemyType::Normal ? _raidBossSupport : _raidBossDamage;
    return _raidBoss->ShowAsync(info);
}

void LiveCharacterManager::Attack() {
    if (!_raidBoss || !IsRoomChosen() || _soundManager->Time() < _prevShootTime + BossDamageIntervalSeconds)
        return;
    _prevShootTime = _soundManager->Time();
    _raidBoss->Attack();
}

void LiveCharacterManager::OnScoreRankChanged(ScoreRank rank) {
    if (_isRaid && IsRoomChosen())
        _raidBoss->OnScoreRankChanged(rank);
}

void LiveCharacterManager::EndRaid() {
    if (_raidBoss)
        _raidBoss->Hide();
}

} // namespace Zav
