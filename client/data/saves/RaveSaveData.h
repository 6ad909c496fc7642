#pragma once
#include "client/Namespace.h"
#include "framework/savedata/SaveData.h"

// The player's small choices on the screens of a rave.

namespace Zav {

/// The club that the player plays for.
class RaveSelectClubSaveData : public Zarodor::SaveData::SaveData<RaveSelectClubSaveData> {
  public:
    /// Loaded on first use and kept.
    static RaveSelectClubSaveData& Current();

    /// The first club if the stored one does not exist, and 0 without any.
    int SelectClubId() const;
    void SaveClub(int value);

    FIELDS(_selectClubId)

  private:
    int _selectClubId = 0;
};

/// Whether the hints of the song list open by themselves. They do in a new event.
class RaveMusicSelectHintSaveData : public Zarodor::SaveData::SaveData<RaveMusicSelectHintSaveData> {
  public:
    /// Loaded on first use and kept.
    static RaveMusicSelectHintSaveData& Current();

    bool CheckShow(int eventId) const;
    void SaveValue(int eventId, bool value);

    FIELDS(_eventId, _eventStartTicks, _isShow)

  private:
    int _eventId = 0;
    int64_t _eventStartTicks = 0; ///< see `GetRoundOf`
    bool _isShow = true;
};

/// Whether the player hands out a flyer before battles. Off in a new event.
class RaveFlyerSettingSaveData : public Zarodor::SaveData::SaveData<RaveFlyerSettingSaveData> {
  public:
    bool CheckUse(int eventId) const;
    void SaveValue(int eventId, bool value);

    FIELDS(_eventId, _eventStartTicks, _isUse)

  private:
    int _eventId = 0;
    int64_t _eventStartTicks = 0; ///< see `GetRoundOf`
    bool _isUse = false;
};

/// Whether the data panel of the club's details is open.
struct RaveClubDetailSaveData : Zarodor::SaveData::SaveData<RaveClubDetailSaveData> {
    bool IsDetailOpen = false;

    FIELDS(IsDetailOpen)
};

/// Whether the player skips the show of a battle, which takes one win.
struct RavePlaySkipSaveData : Zarodor::SaveData::SaveData<RavePlaySkipSaveData> {
    bool IsSkipPlay = false;
    bool CanSkip = false;

    FIELDS(IsSkipPlay, CanSkip)
};

/// How many rave points a battle costs. Nobody can choose that, so it is always one, and nothing is stored.
struct RavePointMultiplierSaveData {
    static int GetMultiplier() { return 1; }
};

} // namespace Zav
