#include "client/data/map/MapModel.h"

#include "client/data/Term.h"
#include "client/data/account/PerLogin.h"
#include "client/data/player/Player.h"
#include "engine/core/Random.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/ConditionMaster.h"
#include "shared/masters/EpisodeMaster.h"

namespace Zav {
namespace {

constexpr int BirthdayCafeMapId = 61;
constexpr int MaxCharactersOnMap = 6;

PerLogin<MapModel> instance;

template <class Row> bool IsUnlockedNow(const Row& row) {
    return IsValidTerm(row) && IsAvailable(row, *Player::Data());
}

bool IsRead(const MapEventMaster& event) {
    return Player::GetOrCreateEpisode(EpisodeCategory::Map, event.Id).Status == EpisodeStatus::ReadCompleted;
}

std::vector<MapMaster::Row> GetOpenMaps(bool isBirthday) {
    const auto open = MapMaster::Where([&](auto& map) {
                          return IsUnlockedNow(*map) || (isBirthday && map->Id == BirthdayCafeMapId);
                      }).ToList();
    auto shown = open;
    std::erase_if(shown, [&](auto& map) { return std::ranges::count(open, map->Id, &MapMaster::HideMapId) > 0; });
    return shown;
}

/// Birthdays come first, then what is not read, and larger groups a little more often.
float CalcEventRate(const MapEventMaster& event) {
    const bool isRead = IsRead(event);
    if (event.EventType == MapEventType::Special && !isRead)
        return 15;
    return (event.EventType == MapEventType::Birthday ? 100.f : 0.f) + (isRead ? 0.f : 5.f) +
           0.2f * float(event.CharacterIds.size()) + Random::Shared().Float(0, 1);
}

} // namespace

MapModel& MapModel::Instance() { return *instance; }

void MapModel::DeleteInstance() { instance.Reset(); }

MapModel::MapModel() {
    bool isBirthday = false;
    std::vector<MapEventMaster::Row> events;
    for (const auto& episode : EpisodeMaster::GetList()) {
        if (episode->Category != EpisodeCategory::Map || !IsUnlockedNow(*episode))
            continue;
        const auto event = MapEventMaster::GetOrDefault(episode->Id);
        isBirthday |= event && event->EventType == MapEventType::Birthday;
        if (event && episode->IsPopTermValidMapEpisode(DateTimeHelper::Now()))
            events.push_back(event);
    }
    _mapMasters = GetOpenMaps(isBirthday);
    std::erase_if(events, [&](auto& event) { return event->MapId != 0 && !IsOpen(event->MapId); });
    if (!events.empty())
        PlaceCharacters(std::move(events));
}

bool MapModel::HasForceDisplayMap() const {
    return std::ranges::any_of(_mapMasters, &MapMaster::ForceDefaultMap) ||
           std::ranges::any_of(_characterDataArray,
                               [](auto& placed) { return placed.IsNew && placed.Spot->MapId == BirthdayCafeMapId; });
}

bool MapModel::IsOpen(int mapId) const { return std::ranges::count(_mapMasters, mapId, &MapMaster::Id) > 0; }

void MapModel::PlaceCharacters(std::vector<MapEventMaster::Row> events) {
    auto freeSpots = MapSpotMaster::Where([](auto& spot) { return IsValidTerm(*spot); }).ToList();
    while (!events.empty()) {
        std::vector<float> rates;
        for (const auto& event : events)
            rates.push_back(CalcEventRate(*event));
        const auto next = events.begin() + (std::ranges::max_element(rates) - rates.begin());
        Place(*next, freeSpots);
        events.erase(next);
        std::erase_if(events, [&](auto& event) { return !IsFree(*event); });
    }
}

/// Nobody stands in two places.
bool MapModel::IsFree(const MapEventMaster& event) const {
    return std::ranges::none_of(event.Characters(), [&](const auto& character) {
        return std::ranges::any_of(_characterDataArray, [&](const MapCharacterData& placed) {
            return placed.Character->CharacterId() == character->CharacterId();
        });
    });
}

/// All of its characters or none.
void MapModel::Place(const MapEventMaster::Row& event, std::vector<MapSpotMaster::Row>& freeSpots) {
    const auto characters = event->Characters();
    auto spots = freeSpots;
    std::erase_if(spots, [&](auto& spot) {
        return (event->MapId ? spot->MapId != event->MapId : !IsOpen(spot->MapId)) ||
               spot->Positions().size() < characters.size();
    });
    if (spots.empty())
        return;
    const auto spot = spots[size_t(Random::Shared().Int(0, int(spots.size())))];
    std::erase(freeSpots, spot);
    const auto present =
        std::ranges::count(_characterDataArray, spot->MapId, [](auto& placed) { return placed.Spot->MapId; });
    if (present + std::ssize(characters) > MaxCharactersOnMap)
        return;
    for (size_t i = 0; i < characters.size(); ++i)
        _characterDataArray.push_back(
            {characters[i], event, spot, int(i), i + 1 == characters.size() && !IsRead(*event)});
}

} // namespace Zav
