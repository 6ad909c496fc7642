#include "client/data/live/LiveStartInfo.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/live/ModeInfos.h"
#include "client/data/live/PassiveSkillData.h"
#include "client/data/live/VadozaderUtility.h"
#include "client/data/music/SongListGenerator.h"
#include "client/data/player/Player.h"
#include "client/data/saves/SlotAutoSaveData.h"
#include "client/live/modes/LiveModeSelectPresenter.h"
#include "client/scenes/club/ClubPresenter.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/DefinedGameTextType.h"
#include "shared/live/LiveModes.h"
#include "shared/masters/ChampionshipSetlistMaster.h"
#include "shared/masters/EventMedleySetlistMaster.h"
#include "shared/masters/GradeMusicListMaster.h"
#include "shared/masters/QuestBlockMaster.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/Term.h"
#include "shared/player/Deck.h"
#include "shared/player/UserClubResponse.h"

namespace Zav {
namespace {

using Cards = std::vector<std::shared_ptr<Card>>;

std::vector<int> GetIds(const Cards& cards, size_t count = SIZE_MAX) {
    std::vector<int> ids;
    for (size_t i = 0; i < std::min(count, cards.size()); ++i)
        ids.push_back(cards[i]->Id);
    return ids;
}

Deck& GetPlayerDeck(int deckId) {
    const auto& decks = Player::Data()->UserDecks;
    const auto found = decks.find(deckId);
    if (found == decks.end() || !found->second)
        throw Error("the player has no deck " + std::to_string(deckId));
    return *found->second;
}

std::shared_ptr<Card> FindPlayerCard(int id) { return Zarodor::Extensions::GetOrDefault(Player::Data()->Cards(), id); }

std::vector<std::shared_ptr<ChartModel>> DrawMedley() {
    constexpr int SongCount = 4;
    std::vector<MusicMaster::Row> songs;
    for (const auto& music : MusicMaster::GetList())
        if (!music->IsLesson() && music->IsValid(ChartSectionType::Middle) &&
            music->CanShow(*Player::Data(), DateTimeHelper::Now()))
            songs.push_back(music);
    std::vector<MusicMaster::Row> drawn;
    for (int i = 0; i < SongCount && !songs.empty(); ++i)
        drawn.push_back(Zarodor::Extensions::RandomOrDefault(songs));
    std::vector<std::shared_ptr<ChartModel>> charts;
    for (const auto& music : SongListGenerator::Generate(std::move(drawn)))
        charts.push_back(ChartModel::Create(ChartMaster::Get(music->Id, ChartDifficulty::Expert)));
    return charts;
}

/// Creates a deck with all cards of the player, newest first.
template <class T> std::shared_ptr<T> MakeModeDeck() {
    auto deck = std::make_shared<T>();
    for (auto& [id, card] : Player::Data()->Cards())
        deck->AllCards.push_back(card);
    std::ranges::sort(deck->AllCards, std::greater(), &Card::Id);
    return deck;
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
        info->GrowthInfo = MakeModeDeck<LiveStartGrowthInfo>();
    if (isSugoroku)
        info->SugorokuInfo = MakeModeDeck<LiveStartSugorokuInfo>();
    info->Charts = isMedley ? DrawMedley() : std::vector{ChartModel::Create(ChartMaster::Get(SampleChart))};
    return info;
}

std::vector<int> LiveStartInfo::ChartIds() const {
    std::vector<int> ids;
    for (auto& chart : Charts)
        ids.push_back(chart->Master->Id);
    return ids;
}

int LiveStartInfo::EventAggregationId() const {
    if (SetlistMaster)
        return SetlistMaster->AggregationId;
    if (RaidBossMaster)
        return RaidBossMaster->Id;
    const auto enemy = GrowthInfo ? GrowthInfo->BattleEnemyMaster() : nullptr;
    return enemy ? enemy->AggregationId : 0;
}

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

bool LiveStartInfo::IsLesson() const {
    return Charts.size() == 1 && (Charts[0]->Master->Music()->IsLesson() || Charts[0]->Master->IsVanticLesson());
}

bool LiveStartInfo::HasQuestDeck() const { return IsQuest() && QuestBlockMaster->DeckId != 0; }
bool LiveStartInfo::IsSpecialRaidBoss() const { return IsRaid() && RaidBossMaster->IsSpecial(); }

bool LiveStartInfo::IsAvailableLaneRandomize() const {
    if (IsLesson() || (IsMulti && !IsPrivateRoom))
        return false;
    if (SetlistMaster || IsQuest() || IsTower() || IsChampionship() || IsGrade() || IsGrowth() || IsADVLive() ||
        IsSugoroku() || RecordMiniChampionship)
        return false;
    return !IsMedley() || !DJBoothOwnerProfile || DJBoothOwnerProfile->Id == Player::Data()->Profile->Id;
}

const std::shared_ptr<Shared::Club>& LiveStartInfo::Club() const {
    if (!_club && QuestBlockMaster)
        _club = QuestBlockMaster->GetClub();
    if (!_club && ADVLiveInfo && ADVLiveInfo->Master)
        _club = ADVLiveInfo->Master->GetClub();
    if (!_club && RaidBossMaster)
        _club = RaidBossMaster->GetClub();
    if (!_club && SugorokuInfo)
        _club = SugorokuInfo->GetForceDisplayClub();
    if (!_club)
        _club = std::make_shared<Shared::Club>(Player::Data()->GetClub());
    return _club;
}

const IParameterBonusMaster* LiveStartInfo::ParameterBonusMaster() const {
    if (RaidBossMaster)
        return RaidBossMaster.get();
    return SetlistMaster.get();
}

int LiveStartInfo::GetTargetScore() const {
    std::vector<ChartMaster::Row> masters;
    for (auto& chart : Charts)
        masters.push_back(chart->Master);
    return LiveCalculator::GetTargetScore(GetPlayedCharts(masters));
}

int LiveStartInfo::GetDeckPower() {
    if (HasQuestDeck())
        return QuestBlockMaster->DeckPower;
    if (TowerInfo)
        return TowerInfo->Parameters.Total;
    if (RaidAllStarInfo)
        return RaidAllStarInfo->Parameters.Total;
    if (GrowthInfo)
        return GrowthInfo->Parameters.Total;
    if (ADVLiveInfo)
        return ADVLiveInfo->Master->DeckPower;
    if (SugorokuInfo)
        return SugorokuInfo->GetTotalDeckPower();

    const UserResponse& player = *Player::Data();
    const Deck& deck = GetPlayerDeck(DeckId);
    ClubEffectItemIds = deck.GetClubEffectItemIds(player);
    const auto clubItems = deck.GetClubEffectItems(player);
    EventMaster::Row event;
    if (const auto aggregation = EventAggregationBaseMaster::GetOrDefault(EventAggregationId()))
        event = aggregation->Event();
    else if (LiveType == LiveType::SingleBattle)
        for (const auto& row : EventMaster::GetList())
            if (row->Type == EventType::Bingo && IsValidTerm(*row, DateTimeHelper::Now()))
                event = row;
    return event ? deck.GetParameterDetail(player, *event, ParameterBonusMaster(), clubItems).Total
                 : deck.GetParameterDetail(player, nullptr, ParameterBonusMaster(), clubItems).Total;
}

std::vector<std::pair<std::shared_ptr<Card>, bool>> LiveStartInfo::GetActivePassiveSkillCards(int deckId) const {
    std::vector<std::pair<std::shared_ptr<Card>, bool>> active;
    if (IsQuest() || IsGrade() || IsADVLive() || IsChampionship())
        return active;
    const ModeDeck* teamDeck = TowerInfo         ? static_cast<const ModeDeck*>(TowerInfo.get())
                               : RaidAllStarInfo ? static_cast<const ModeDeck*>(RaidAllStarInfo.get())
                                                 : GrowthInfo.get();
    if (teamDeck) { // the deck has no support slots
        for (auto& card : teamDeck->ValidCards())
            active.emplace_back(card, false);
        return active;
    }
    std::vector<int> ids;
    if (SugorokuInfo) {
        if (SugorokuInfo->HasHandicap(SugorokuHandicapType::RestrictPassive))
            return active;
        ids = GetIds(SugorokuInfo->ValidCards());
    } else
        ids = GetPlayerDeck(deckId ? deckId : DeckId).CardIds;
    for (size_t slot = 0; slot < ids.size(); ++slot)
        if (auto card = FindPlayerCard(ids[slot]))
            active.emplace_back(std::move(card), slot >= Deck::MainCardInDeckCount);
    return active;
}

std::shared_ptr<PassiveSkillData> LiveStartInfo::GetPassiveSkillData() const {
    return std::make_shared<PassiveSkillData>(GetActivePassiveSkillCards());
}

Cards LiveStartInfo::GetOwnDeckCards() const {
    Cards cards;
    for (int id : GetPlayerDeck(DeckId).MainCardIds())
        if (auto card = FindPlayerCard(id))
            cards.push_back(std::move(card));
    return cards;
}

std::vector<int> LiveStartInfo::GetPlayMainCardIds() const {
    constexpr size_t MainCount = Deck::MainCardInDeckCount;
    if (TowerInfo)
        return GetIds(TowerInfo->ValidCards());
    if (RaidAllStarInfo)
        return GetIds(RaidAllStarInfo->ValidCards());
    if (GrowthInfo)
        return GetIds(GrowthInfo->ValidCards());
    if (SugorokuInfo)
        return GetIds(SugorokuInfo->MainCards());
    if (ADVLiveInfo)
        return GetIds(ADVLiveInfo->Master->GetCards(), MainCount);
    if (HasQuestDeck())
        return GetIds(QuestBlockMaster->GetCards(), MainCount);
    return GetPlayerDeck(DeckId).MainCardIds();
}

std::pair<std::string, std::string> LiveStartInfo::GetMusicInfo() const {
    if (SetlistMaster)
        return {SetlistMaster->Name, ""};
    if (DJBoothOwnerProfile)
        return {DJBoothData ? DJBoothData->Title : "", DJBoothOwnerProfile->Nickname};
    if (!IsMedley()) {
        auto music = Charts.front()->Master->Music();
        if (IsChampionship())
            music = music->GetOverwriteData(DateTimeHelper::Now());
        return {music->Name, music->GetAuthors(ToText(DefinedGameTextType::SlashSymbol))};
    }
    if (const auto setlist = ChampionshipInfo ? ChampionshipInfo->Master() : nullptr)
        return {setlist->Name, ""};
    if (GradeMaster && !GradeMaster->Name.empty())
        return {GradeMaster->Name, ""};
    return {ToText(DefinedGameTextType::MedleyLive), ""};
}

LiveStartInfo& LiveStartInfo::SetDJBoothData(const UserClubResponse& model, std::string setTitle,
                                             bool isSharedSetList) {
    DJBoothData = DJBoothLiveData{model.Profile->Id, std::move(setTitle)};
    DJBoothOwnerProfile = model.Profile;
    _club = std::make_shared<Shared::Club>(model.Club);
    ClubCards.clear();
    for (int id : model.MainDeck->MainCardIds()) {
        ClubCards.push_back(std::make_shared<Card>());
        ClubCards.back()->Id = id;
    }
    BackSceneType = &ClassOf<ClubPresenter>();
    IsSharedSetList = isSharedSetList;
    IsActiveSlotBonusTime = SlotAutoSaveData::Load().IsBonusTime();
    return *this;
}

bool LiveStartInfo::GoToOthersDjBoothOndemand() const {
    if (!IsDirectOtherMedley)
        return false;
    if (SceneManager::ExistsInStack<LiveModeSelectPresenter>())
        SceneManager::DropSceneStack(
            [](const ComponentClass& type) { return &type == &ClassOf<LiveModeSelectPresenter>(); });
    ClubPresenter::LoadAsync(DJBoothData.value().UserIdx).Forget();
    return true;
}

bool HasResource(const LiveStartStockInfo& cost) {
    return Player::GetStockNum(cost.StockMaster->Id, true) >= cost.UseAmount;
}

} // namespace Zav
