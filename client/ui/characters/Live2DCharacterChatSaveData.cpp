/*
 * Remembers which chat lines each character has spoken on the current game day. Lookups use a map,
 * while the saved form is three flat lists that are rebuilt before saving and unpacked after
 * loading. `SaveTalk` clears the old day's lines before it adds one.
 */
#include "client/ui/characters/Live2DCharacterChatSaveData.h"

#include "client/data/saves/GameDay.h"

TYPE_NAME(Zav::Live2DCharacterChatSaveData)

namespace Zav {

bool Live2DCharacterChatSaveData::IsNewTalkToday(const Live2DUIChatMaster& chatMaster) const {
    const auto heard = _playedTalkTodayDictionary.find(chatMaster.CharacterId);
    return heard == _playedTalkTodayDictionary.end() || std::ranges::count(heard->second, chatMaster.Id) == 0;
}

void Live2DCharacterChatSaveData::SaveTalk(int characterId, int chatMasterId) {
    const std::string today = GetGameDay();
    // An empty date means that nothing has been saved yet.
    if (!_chatLastUpdatedDate.empty() && _chatLastUpdatedDate != today)
        RemoveAll();
    std::vector<int>& heard = _playedTalkTodayDictionary[characterId];
    if (std::ranges::count(heard, chatMasterId) > 0)
        return;
    heard.push_back(chatMasterId);
    _chatLastUpdatedDate = today;
    Save();
}

void Live2DCharacterChatSaveData::OnBeforeSerialize() const {
    _chatCharacterIds = _chatIdsTotalLength = _chatIdValues = {};
    for (const auto& [characterId, ids] : _playedTalkTodayDictionary) {
        // {3: [10, 11], 5: [20]} is stored as keys 3, 5, lengths 2, 1 and values 10, 11, 20.
        _chatCharacterIds.push_back(characterId);
        _chatIdsTotalLength.push_back(int(ids.size()));
        _chatIdValues.insert(_chatIdValues.end(), ids.begin(), ids.end());
    }
}

void Live2DCharacterChatSaveData::OnAfterDeserialize() {
    RemoveAll();
    auto next = _chatIdValues.begin();
    for (size_t i = 0; i < std::min(_chatCharacterIds.size(), _chatIdsTotalLength.size()); ++i) {
        // The clamp keeps a negative or too large length within the remaining values.
        const auto end = next + std::clamp<ptrdiff_t>(_chatIdsTotalLength[i], 0, _chatIdValues.end() - next);
        _playedTalkTodayDictionary[_chatCharacterIds[i]].assign(std::exchange(next, end), end);
    }
}

} // namespace Zav
