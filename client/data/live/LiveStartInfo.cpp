/*
 * Answers questions about a live from its start parameters and builds the request that starts it.
 * What differs between modes, such as cards, power, rules and the title of a medley, is left to
 * the LiveMode that LiveMode::Of finds for the object. The rest is derived here from the charts
 * and the player's data. SetDJBoothData fills in what belongs to a medley from a club, and
 * GetMusicInfo, Club and GoToOthersDjBoothOndemand read it later.
 */
#include "client/data/live/LiveStartInfo.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/live/LiveMode.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/live/VadozaderUtility.h"
#include "client/data/music/SongListGenerator.h"
#include "client/data/player/Player.h"
#include "client/data/saves/SlotAutoSaveData.h"
#include "client/live/modes/LiveModeSelectPresenter.h"
#include "client/scenes/club/ClubPresenter.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/DefinedGameTextType.h"
#include "shared/live/LiveConsts.h"
#include "shared/live/LiveModes.h"
#include "shared/masters/EventMedleySetlistMaster.h"
#include "shared/masters/QuestBlockMaster.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/player/Deck.h"
#include "shared/player/UserClubResponse.h"

namespace Zav {
namespace {

using Zarodor::Extensions::GetOrDefault;

// Draws up to MedleyMusicCount songs from those that are no lessons, are valid for the middle
// section and can be shown to the player now. If none qualifies, the result is empty.
std::vector<std::shared_ptr<ChartModel>> DrawMedley() {
    std::vector<MusicMaster::Row> songs;
    for (const auto& music : MusicMaster::GetList())
        if (!music->IsLesson() && music->IsValid(ChartSectionType::Middle) &&
            music->CanShow(*Player::Data(), DateTimeHelper::Now()))
            songs.push_back(music);
    std::vector<MusicMaster::Row> drawn;
    for (int i = 0; i < LiveConsts::MedleyMusicCount && !songs.empty(); ++i)
        drawn.push_back(Zarodor::Extensions::RandomOrDefault(songs));
    std::vector<std::shared_ptr<ChartModel>> charts;
    for (const auto& music : SongListGenerator::Generate(std::move(drawn)))
        charts.push_back(ChartModel::Create(ChartMaster::Get(music->Id, ChartDifficulty::Expert)));
    return charts;
}

} // namespace

std::shared_ptr<LiveStartInfo> LiveStartInfo::CreateMock(bool isMedley, bool isGrowth, bool isRave, bool isSugoroku) {
    constexpr int SampleChart = 1100014;
    auto info = std::make_shared<LiveStartInfo>();
    info->DeckId = 1;
    info->IsRehearsal = true;
    info->IsActiveSlotBonusTime = SlotAutoSaveData::Load().IsBonusTime();
    info->PlayType = isRave ? SinglePlayType::Recording : SinglePlayType::Normal;
    if (isGrowth)
        info->GrowthInfo = LiveStartGrowthInfo::CreateMock();
    if (isSugoroku)
        info->SugorokuInfo = LiveStartSugorokuInfo::CreateMock();
    info->Charts = isMedley ? DrawMedley() : std::vector{ChartModel::Create(ChartMaster::Get(SampleChart))};
    return info;
}

std::vector<int> LiveStartInfo::ChartIds() const {
    std::vector<int> ids;
    for (auto& chart : Charts)
        ids.push_back(chart->Master->Id);
    return ids;
}

const LiveMode& LiveStartInfo::Mode() const { return LiveMode::Of(*this); }

int LiveStartInfo::EventAggregationId() const { return Mode().GetEventAggregationId(*this); }

LiveStartRequest LiveStartInfo::ToRequest() const {
    return {.ChartIds = ChartIds(),
            .VoltageUseCount = VoltageUseCount,
            .DeckId = DeckId,
            .BoostUseCount = BoostUseCount,
            .EventAggregationId = EventAggregationId(),
            .DJBoothData = DJBoothData,
            .AssistStatus = AssistStatus,
            .VadozaderData = VadozaderStartData{VadozaderUtility::IsVadozaderAvailableLive(*this),
                                                VadozaderUtility::IsConsumePaidPlayCount()}};
}

// The count is checked first, so an empty list gives false and index 0 is never out of range. A
// medley is no lesson even if it contains one.
bool LiveStartInfo::IsLesson() const {
    return Charts.size() == 1 && (Charts[0]->Master->Music()->IsLesson() || Charts[0]->Master->IsVanticLesson());
}

bool LiveStartInfo::IsVanticSingle() const {
    return Charts.size() == 1 && Charts.front()->Master->Difficulty == ChartDifficulty::Vantic;
}

// The check for a quest comes first because QuestBlockMaster is null in other lives. A deck id of
// 0 means that the quest leaves the cards to the player.
bool LiveStartInfo::HasQuestDeck() const { return IsQuest() && QuestBlockMaster->DeckId != 0; }
bool LiveStartInfo::IsSpecialRaidBoss() const { return IsRaid() && RaidBossMaster->IsSpecial(); }

bool LiveStartInfo::IsAvailableLaneRandomize() const {
    // In multiplayer, only a private room may shuffle.
    if (IsLesson() || (IsMulti && !IsPrivateRoom))
        return false;
    if (SetlistMaster || RecordMiniChampionship || !Mode().GetRules(*this).AllowsLaneShuffle)
        return false;
    // A single chart passes, and so does a medley without a club owner. In a medley from a club
    // only the owner may shuffle: the player with id 7 passes in the club of 7, but not in that of
    // 8.
    return !IsMedley() || !DJBoothOwnerProfile || DJBoothOwnerProfile->Id == Player::Data()->Profile->Id;
}

std::shared_ptr<Shared::Club> LiveStartInfo::Club() const {
    // A club from SetDJBoothData comes before the one of the mode. Only without both is the
    // player's club copied, anew for each call.
    const auto own = _djBoothClub ? _djBoothClub : Mode().GetClub(*this);
    return own ? own : std::make_shared<Shared::Club>(Player::Data()->GetClub());
}

const IParameterBonusMaster* LiveStartInfo::ParameterBonusMaster() const { return Mode().GetParameterBonus(*this); }

int LiveStartInfo::GetTargetScore() const {
    std::vector<ChartMaster::Row> masters;
    for (auto& chart : Charts)
        masters.push_back(chart->Master);
    return LiveCalculator::GetTargetScore(GetPlayedCharts(masters));
}

// Not const, because ClubEffectItemIds receives the club items that were counted.
int LiveStartInfo::GetDeckPower() { return Mode().GetDeckPower(*this); }

std::vector<std::pair<std::shared_ptr<Card>, bool>> LiveStartInfo::GetActivePassiveSkillCards(int deckId) const {
    return Mode().GetPassiveSkillCards(*this, deckId);
}

std::shared_ptr<PassiveSkillData> LiveStartInfo::GetPassiveSkillData() const {
    return std::make_shared<PassiveSkillData>(GetActivePassiveSkillCards());
}

// The reference points into the player's data, so it must not be kept beyond the life of the deck
// there.
const Deck& LiveStartInfo::GetOwnDeck(int deckId) const {
    const int id = deckId ? deckId : DeckId;
    const auto deck = GetOrDefault(Player::Data()->UserDecks, id);
    if (!deck)
        throw Error("the player has no deck " + std::to_string(id));
    return *deck;
}

std::vector<std::shared_ptr<Card>> LiveStartInfo::GetOwnDeckCards() const {
    std::vector<std::shared_ptr<Card>> cards;
    // Ids without a card in the player's collection are skipped, so the result can be shorter than
    // the deck.
    for (int id : GetOwnDeck().MainCardIds())
        if (auto card = GetOrDefault(Player::Data()->Cards(), id))
            cards.push_back(std::move(card));
    return cards;
}

std::vector<int> LiveStartInfo::GetPlayMainCardIds() const {
    std::vector<int> ids;
    // Each entry is dereferenced, so the mode must not return null cards.
    for (const auto& card : Mode().GetCards(*this))
        ids.push_back(card->Id);
    return ids;
}

// The first case that applies wins: set list, club, single song, other medley. A medley from a
// club therefore shows its own title, or an empty one without DJBoothData, and the owner's
// nickname as the subtitle.
std::pair<std::string, std::string> LiveStartInfo::GetMusicInfo() const {
    if (SetlistMaster)
        return {SetlistMaster->Name, ""};
    if (DJBoothOwnerProfile)
        return {DJBoothData ? DJBoothData->Title : "", DJBoothOwnerProfile->Nickname};
    // A live without charts does not count as a medley either, so Charts must be filled before
    // this point.
    if (!IsMedley()) {
        auto music = Charts.front()->Master->Music();
        if (Mode().GetRules(*this).UsesOverwriteData)
            music = music->GetOverwriteData(DateTimeHelper::Now());
        return {music->Name, music->GetAuthors(ToText(DefinedGameTextType::SlashSymbol))};
    }
    return {Mode().GetMedleyTitle(*this), ""};
}

LiveStartInfo& LiveStartInfo::SetDJBoothData(const UserClubResponse& model, std::string setTitle,
                                             bool isSharedSetList) {
    DJBoothData = DJBoothLiveData{model.Profile->Id, std::move(setTitle)};
    DJBoothOwnerProfile = model.Profile;
    _djBoothClub = std::make_shared<Shared::Club>(model.Club);
    ClubCards.clear();
    // These cards carry only an id; their other members keep the default values and say nothing
    // about the owner's real cards.
    for (int id : model.MainDeck->MainCardIds()) {
        ClubCards.push_back(std::make_shared<Card>());
        ClubCards.back()->Id = id;
    }
    WayBack = ClubPresenter::WayBack();
    IsSharedSetList = isSharedSetList;
    IsActiveSlotBonusTime = SlotAutoSaveData::Load().IsBonusTime();
    return *this;
}

Task<bool> LiveStartInfo::GoToOthersDjBoothOndemand() const {
    if (!IsDirectOtherMedley)
        return Done(false);
    if (SceneManager::ExistsInStack<LiveModeSelectPresenter>())
        SceneManager::DropSceneStack(
            [](const ComponentClass& type) { return &type == &ClassOf<LiveModeSelectPresenter>(); });
    else // the player followed a link; the way back must not lead to what the live has left
        SceneManager::ClearBackSceneStack();
    // The owner's id is copied into the closure, so that loading does not depend on this object.
    // Without DJBoothData, value() throws, so IsDirectOtherMedley may only be set together with
    // it.
    return Hold([ownerId = DJBoothData.value().UserIdx](Held) -> Task<bool> {
        co_await ClubPresenter::LoadAsync(ownerId);
        co_return true;
    });
}

// Holding exactly the amount is enough: a cost of 3 is met by 3 items.
bool HasResource(const LiveStartStockInfo& cost) {
    return Player::GetStockNum(cost.StockMaster->Id, true) >= cost.UseAmount;
}

} // namespace Zav
