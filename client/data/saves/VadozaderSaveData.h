#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

namespace Zav {

/// What this device remembers about the fan activity. Each `Save...` writes the record.
class VadozaderSaveData : public Zarodor::SaveData::SaveData<VadozaderSaveData> {
  public:
    /// The character whom the player supports; 0 until the first choice.
    int SelectedCharacterId() const { return _selectedCharacterId; }
    void SaveSelectedCharacterId(int characterId);

    /// Whether attempts were bought before. The first call records the purchase.
    bool IsFirstPurchaseDone();

    // Popups about attempts can be silenced until the next game day.
    bool IsSkipDisplayToday() const;
    void SaveSkipDisplayDate(bool isSkip);
    bool IsSkipDisplayShortagePlayCountToday() const;
    void SaveSkipDisplayShortagePlayCountDate(bool isSkip);

    /// Whether home has announced today who leads the rankings. This day is a calendar day.
    bool IsTopCharacterRankingsNotifiedToday() const;
    void SaveTopCharacterRankingsNotifiedDate();

    FIELDS(_selectedCharacterId, _isFirstPurchaseDone, _skipDisplayDate, _lastTopCharacterRankingsNotifiedDateString,
           _skipDisplayShortagePlayCountDate)

  private:
    int _selectedCharacterId = 0;
    bool _isFirstPurchaseDone = false;
    std::string _skipDisplayDate; ///< a game day, or empty
    std::string _lastTopCharacterRankingsNotifiedDateString;
    std::string _skipDisplayShortagePlayCountDate;
};

} // namespace Zav
