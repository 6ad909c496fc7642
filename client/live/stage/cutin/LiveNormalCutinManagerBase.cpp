#include "client/live/stage/cutin/LiveNormalCutinManagerBase.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/player/Player.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/ConditionMaster.h"
#include "shared/masters/Term.h"

COMPONENT(Zav::LiveNormalCutinManagerBase)

namespace Zav {

Task<> LiveNormalCutinManagerBase::InitializeAsync(Cards cards, std::vector<int>, std::vector<int> playMainCardIds) {
    for (const auto& card : cards) {
        _cardIds.push_back(card->Id);
        _characterIds.push_back(card->Master()->Character()->CharacterId());
    }
    auto isHere = [this](int id) { return id == 0 || std::ranges::count(_characterIds, id) > 0; };
    std::vector<LiveCutinMaster::Row> rows;
    std::vector<Task<std::shared_ptr<const CueSheet>>> loads;
    for (const auto& row : LiveCutinMaster::GetList())
        if (row->VoiceType == LiveVoiceType::CutInPair && row->Priority() > 0 &&
            std::ranges::all_of(row->CharacterIds(), isHere) && IsValidTerm(*row, DateTimeHelper::Now()) &&
            IsAvailable(*row, *Player::Data())) {
            rows.push_back(row);
            loads.push_back(LoadAcbAsync(Format("chat_{0:00000000}", row->Id)));
        }
    const auto sheets = co_await WhenAll(std::move(loads));
    _talks[0] = {{std::make_shared<LiveCutinMaster>(), nullptr}};
    for (size_t i = 0; i < rows.size(); ++i)
        _talks[size_t(rows[i]->Priority())].push_back({rows[i], sheets[i]});
    co_await LoadGeneralAsync(_characterIds, std::move(playMainCardIds));
}

// ---- choosing speakers and lines

void LiveNormalCutinManagerBase::Play(int cardId, bool) {
    auto speakers = DrawSpeakers(cardId);
    if (!speakers)
        return;
    const Talk& talk = DrawTalk(*speakers);
    const std::array members = {speakers->First, speakers->Second, speakers->Owner.value_or(0)};
    const size_t count = MostTurns - speakers->Offset();

    std::array<Turn, MostTurns> turns;
    double time = Time::Now();
    for (size_t i = 0; i < count; ++i) {
        auto turn = MakeTurn(talk, members[i], i + speakers->Offset());
        if (!turn)
            return;
        turns[i] = std::move(*turn);
        turns[i].PlayTime = time;
        time += turns[i].Seconds;
    }
    _turns = std::move(turns);
    _turnCount = count;
    _nextTurn = 0;
    _hideTime = time;
    _hideCompleteTime = time + LiveCutinConsts::FinishAnimationSeconds;
}

std::optional<LiveNormalCutinManagerBase::Speakers> LiveNormalCutinManagerBase::DrawSpeakers(int cardId) const {
    std::optional<size_t> owner;
    if (const auto found = std::ranges::find(_cardIds, cardId); found != _cardIds.end())
        owner = size_t(found - _cardIds.begin());
    if (_cardIds.size() < (owner ? 3 : 2))
        return {};
    auto drawAnother = [&](std::optional<size_t> taken) {
        while (true)
            if (const auto member = size_t(Random::Shared().Int(0, int(_cardIds.size())));
                member != owner && member != taken)
                return member;
    };
    const size_t first = drawAnother({});
    return Speakers{first, drawAnother(first), owner};
}

const LiveNormalCutinManagerBase::Talk& LiveNormalCutinManagerBase::DrawTalk(Speakers& speakers) {
    auto rates = LiveCutinConsts::SelectRates;
    while (true) { // terminates, because group 0 always has a match
        const size_t group = Random::Shared().WeightedIndex(rates);
        Random::Shared().Shuffle(_talks[group]);
        for (const Talk& talk : _talks[group])
            if (IsSatisfy(*talk.Master, speakers))
                return talk;
        rates[group] = 0;
    }
}

bool LiveNormalCutinManagerBase::IsSatisfy(const LiveCutinMaster& master, Speakers& speakers) const {
    const std::array<int, 3> parts = master.CharacterIds();
    auto takes = [&](size_t member, size_t slot) { return parts[slot] == 0 || parts[slot] == _characterIds[member]; };
    if (speakers.Owner ? !takes(*speakers.Owner, 2) : parts[0] != 0)
        return false;
    const size_t slot = speakers.Offset();
    if (takes(speakers.Second, slot) && parts[slot + 1] == _characterIds[speakers.First]) {
        std::swap(speakers.First, speakers.Second);
        return true;
    }
    return takes(speakers.First, slot) && takes(speakers.Second, slot + 1);
}

std::optional<LiveNormalCutinManagerBase::Turn> LiveNormalCutinManagerBase::MakeTurn(const Talk& talk, size_t member,
                                                                                     size_t slot) const {
    Turn turn{.Member = member};
    if (talk.Master->CharacterIds()[slot] > 0) {
        turn.Acb = talk.Acb;
        turn.Line = {int(slot), talk.Master->GetMotion(int(slot))};
    } else if (const auto general = _generalAcbDic.find(_characterIds[member]); general != _generalAcbDic.end()) {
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
    _nextTurn = _turnCount;
    _hideCompleteTime = 0;
    _acbPlayer.Stop();
    if (std::exchange(_hideTime, std::nullopt))
        PlayHideAnimation();
}

} // namespace Zav
