#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"
#include "shared/masters/NavigationCardMasters.h"

#include <map>

namespace Zav {

/// The chat lines that the player has heard on one game day.
class Live2DCharacterChatSaveData : public Zarodor::SaveData::SaveData<Live2DCharacterChatSaveData> {
  public:
    /// Returns a copy, loaded anew.
    static Live2DCharacterChatSaveData Instance() { return Load(); }

    /// On a new day, the lines of the previous day still count as heard until `SaveTalk` is called.
    bool IsNewTalkToday(const Live2DUIChatMaster& chatMaster) const;
    void SaveTalk(int characterId, int chatMasterId);
    void RemoveAll() { _playedTalkTodayDictionary.clear(); }

    void OnBeforeSerialize() const;
    void OnAfterDeserialize();

    FIELDS(_chatCharacterIds, _chatIdsTotalLength, _chatIdValues, _chatLastUpdatedDate)

  private:
    std::map<int, std::vector<int>> _playedTalkTodayDictionary; ///< line ids by character

    // The serialized dictionary: its keys, the length of each list, and the concatenated lists.
    mutable std::vector<int> _chatCharacterIds, _chatIdsTotalLength, _chatIdValues;
    std::string _chatLastUpdatedDate;
};

} // namespace Zav
