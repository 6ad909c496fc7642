/*
 * Turns a request into a timed cut-in and runs it. Loading builds a CutinModel for a side from its
 * cards, finds its talks and then loads their cue sheets. Play draws speakers and a talk, gives
 * each turn a voice and a start time, and stores the result only when no voice is missing. Update
 * then starts the turns as their times pass, and finally the hide animation; Reset ends this
 * early.
 */
#include "client/live/stage/cutin/LiveNormalCutinManagerBase.h"

#include "engine/core/Time.h"

COMPONENT(Zav::LiveNormalCutinManagerBase)

namespace Zav {

Task<> LiveNormalCutinManagerBase::InitializeAsync(Cards cards, std::vector<int>, std::vector<int> playMainCardIds) {
    co_await LoadSideAsync(0, std::move(cards), LiveVoiceType::CutInPair);
    co_await LoadGeneralAsync(_sides[0].CharacterIds(), std::move(playMainCardIds));
}

Task<> LiveNormalCutinManagerBase::LoadEnemyVoicesAsync(Cards cards) {
    co_await LoadSideAsync(1, std::move(cards), LiveVoiceType::CutInEnemy);
    _enemyAcbDic = co_await LoadVoicesAsync(_sides[1].CharacterIds(),
                                            [](const LiveCutinMaster& row) { return !MasterHasCardIdCondition(row); });
}

Task<> LiveNormalCutinManagerBase::LoadSideAsync(size_t side, Cards cards, LiveVoiceType talks) {
    _sides[side] = CutinModel(cards);
    std::vector<CutinModel::Talk> found;
    std::vector<Task<std::shared_ptr<const CueSheet>>> loads;
    for (const auto& row : _sides[side].FindTalks(talks)) {
        found.push_back({row, nullptr});
        // Padded to eight digits: id 1234 loads chat_00001234.
        loads.push_back(LoadAcbAsync(Format("chat_{0:00000000}", row->Id)));
    }
    const auto sheets = co_await WhenAll(std::move(loads));
    for (size_t i = 0; i < found.size(); ++i)
        found[i].Acb = sheets[i];
    _sides[side].SetTalks(std::move(found));
}

void LiveNormalCutinManagerBase::Play(int cardId, bool isEnemy) {
    CutinModel& side = _sides[isEnemy];
    auto speakers = side.DrawSpeakers(isEnemy ? NoCard : cardId);
    if (!speakers)
        return;
    const CutinModel::Talk& talk = side.DrawTalk(*speakers, isEnemy);
    const std::array members = {speakers->First, speakers->Second, speakers->Owner.value_or(0)};
    // An offset of 1 leaves two turns, i = 0 and 1, which speak slots 1 and 2 of the talk. The
    // third member, 0 for a missing owner, is then not read.
    const size_t count = MostTurns - speakers->Offset();

    std::array<Turn, MostTurns> turns;
    // Turns follow each other without a gap: voices of 2 and 3 seconds from time 100 start at 100
    // and 102, and _hideCompleteTime becomes 105.33.
    double time = Time::Now();
    for (size_t i = 0; i < count; ++i) {
        auto turn = MakeTurn(talk, side.CharacterIds()[members[i]], i + speakers->Offset(), isEnemy);
        if (!turn)
            return;
        turns[i] = std::move(*turn);
        turns[i].Member = members[i];
        turns[i].PlayTime = time;
        time += turns[i].Seconds;
    }
    _turns = std::move(turns);
    _turnCount = count;
    _nextTurn = 0;
    _isEnemyTurn = isEnemy;
    _hideTime = time;
    _hideCompleteTime = time + LiveCutinConsts::FinishAnimationSeconds;
}

std::optional<LiveNormalCutinManagerBase::Turn>
LiveNormalCutinManagerBase::MakeTurn(const CutinModel::Talk& talk, int characterId, size_t slot, bool isEnemy) const {
    Turn turn;
    const GeneralVoices& voices = isEnemy ? _enemyAcbDic : _generalAcbDic;
    // A positive character id means that the talk has its own line for this slot, with the slot as
    // cue id. Otherwise one of the speaker's general lines is used; a character without any leaves
    // Acb null, and the result is empty.
    if (talk.Master->CharacterIds()[slot] > 0) {
        turn.Acb = talk.Acb;
        turn.Line = {int(slot), talk.Master, int(slot)};
    } else if (const auto general = voices.find(characterId); general != voices.end()) {
        turn.Acb = general->second.Acb;
        turn.Line = PickRandomGeneralCutInPairCue(general->second, slot);
    }
    const Cue* cue = turn.Acb ? turn.Acb->Find(turn.Line.CueId) : nullptr;
    if (!cue || cue->IsEndless())
        return {};
    turn.Seconds = float(cue->Length()) * 0.001f;
    return turn;
}

// ---- timing

void LiveNormalCutinManagerBase::Update() {
    for (; _nextTurn < _turnCount && _turns[_nextTurn].PlayTime < Time::Now(); ++_nextTurn)
        PlayAnimation(_nextTurn);
    if (_hideTime && *_hideTime < Time::Now()) {
        _hideTime.reset();
        PlayHideAnimation();
    }
}

void LiveNormalCutinManagerBase::Reset() {
    // Skips the remaining turns but keeps _turnCount, because PlayHideAnimation still needs the
    // size of Turns() to choose its clip.
    _nextTurn = _turnCount;
    _hideCompleteTime = 0;
    _acbPlayer.Stop();
    if (std::exchange(_hideTime, std::nullopt))
        PlayHideAnimation();
}

} // namespace Zav
