#pragma once
#include "shared/masters/MasterBase.h"
#include "shared/player/Enums.h"

namespace Shared {

struct CardMaster;
struct CharacterMaster;

/// A navigation card's notification about something outside the game.
struct NavigationCardNotifyMaster : MasterBase<int, NavigationCardNotifyMaster> {
    int Id = 0;
    int CardId = 0;
    std::vector<PushNotificationType> Categories;
    std::string Text;
    std::string IconImagePath;
    DateTime StartDate;
    DateTime EndDate;

    RowOf<CardMaster> Card() const;

    FIELDS(Id, CardId, Categories, Text, IconImagePath, StartDate, EndDate)
};

ENUM(NavigationCardVoiceCategory, Talk, Time, Weekday, Idle, TimeSignal, Present, Mission, EventPoint, Voltage,
     EventRankingAbove, EventRankingBetween, EventRankingBelow, EventRankingFixed, BirthdaySelf)
/// The priority when several have something to say.
int GetOrder(NavigationCardVoiceCategory category);

/// A voice line of a card on the home screen.
struct NavigationCardVoiceMaster : MasterBase<int, NavigationCardVoiceMaster> {
    int Id = 0;
    int CardId = 0;
    std::vector<NavigationCardVoiceCategory> Categories;
    int Value1 = 0;
    int Value2 = 0;
    int VoiceId = 0;
    int UnlockStackCount = 0;
    DateTime StartDate;
    DateTime EndDate;

    RowOf<CardMaster> Card() const;
    using MasterBase::GetList;
    static std::vector<Row> GetList(const CardMaster& card);
    std::string CueName() const { return Format("nv_chat_{0:D6}", VoiceId); }

    FIELDS(Id, CardId, Categories, Value1, Value2, VoiceId, UnlockStackCount, StartDate, EndDate)
};

ENUM(Live2DUIChatCategory, MenuCommon, LoginBonus, Mission, BoxGacha, BoxGachaDraw, BoxGachaJackpot, Training,
     BoxGachaReset, LiveResultFailed, LiveResultClear, LiveResultFullComboClear, LiveResultPerfectFullComboClear)

/// The chat lines of characters on screens.
struct Live2DUIChatMaster : MasterBase<int, Live2DUIChatMaster> {
    int Id = 0;
    std::vector<Live2DUIChatCategory> Categories;
    int CharacterId = 0;
    int ClothId = 0; ///< the only costume that it is said in, or 0
    std::string Message;
    std::string Motion; ///< names, with commas between them
    DateTime StartDate;
    DateTime EndDate;

    RowOf<CharacterMaster> Character() const;
    bool IsEndless() const { return EndDate.Year() > 2099; }
    std::string CueName() const { return Format("vo_uichat_{0:D6}_{1:D3}", Id, CharacterId); }

    FIELDS(Id, Categories, CharacterId, ClothId, Message, Motion, StartDate, EndDate)
};

/// A background that players can choose for a character.
struct Live2DCustomBackgroundMaster : MasterBase<int, Live2DCustomBackgroundMaster> {
    int Id = 0;
    std::string Name;
    DateTime StartDate;
    DateTime EndDate;

    int MasterId() const { return Id; }
    const std::string& MasterName() const { return Name; }
    std::string GetThumbnailPath() const {
        return Format("ondemand/live2d_custom/background/thumbnail_{0:D5}.jpg", Id);
    }
    static std::string GetCardBackgroundPath(int backgroundId) {
        return Format("ondemand/live2d_custom/background/cardsize_{0:D5}.jpg", backgroundId);
    }

    FIELDS(Id, Name, StartDate, EndDate)
};

} // namespace Shared
