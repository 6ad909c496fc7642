#include "client/live/stage/cutin/CutinModel.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/player/Player.h"
#include "engine/core/Random.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/ConditionMaster.h"
#include "shared/masters/Term.h"

namespace Zav {

CutinModel::CutinModel(const LiveCutinManagerBase::Cards& cards) {
    for (const auto& card : cards) {
        _cardIds.push_back(card->Id);
        _characterIds.push_back(card->Master()->Character()->CharacterId());
    }
}

std::vector<LiveCutinMaster::Row> CutinModel::FindTalks(LiveVoiceType type) const {
    const auto isHere = [this](int id) { return id == 0 || std::ranges::count(_characterIds, id) > 0; };
    std::vector<LiveCutinMaster::Row> rows;
    for (const auto& row : LiveCutinMaster::GetList())
        if (row->VoiceType == type && row->Priority() > 0 && std::ranges::all_of(row->CharacterIds(), isHere) &&
            IsValidTerm(*row, DateTimeHelper::Now()) && IsAvailable(*row, *Player::Data()))
            rows.push_back(row);
    return rows;
}

void CutinModel::SetTalks(std::vector<Talk> talks) {
    _talks = {};
    _talks[0] = {{std::make_shared<LiveCutinMaster>(), nullptr}};
    for (Talk& talk : talks)
        _talks[size_t(talk.Master->Priority())].push_back(std::move(talk));
}

std::optional<CutinModel::Speakers> CutinModel::DrawSpeakers(int cardId) const {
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

const CutinModel::Talk& CutinModel::DrawTalk(Speakers& speakers, bool isEnemy) {
    auto rates = LiveCutinConsts::SelectRates;
    size_t next = rates.size();
    while (true) { // terminates, because group 0 always has a match
        const size_t group = isEnemy ? --next : Random::Shared().WeightedIndex(rates);
        Random::Shared().Shuffle(_talks[group]);
        for (const Talk& talk : _talks[group])
            if (IsSatisfy(*talk.Master, speakers))
                return talk;
        rates[group] = 0;
    }
}

bool CutinModel::IsSatisfy(const LiveCutinMaster& master, Speakers& speakers) const {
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

} // namespace Zav
