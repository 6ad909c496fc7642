/*
 * Builds the layout of the town: which characters stand on which spot of which map, and which
 * objects decorate it. The constructor first finds the open maps, then places events on them one
 * by one, chooses the starting map from the placed characters, adds passers-by and objects, and
 * finally notes when the layout becomes outdated. The random choices are made while building, so
 * the layout stays the same for the life of the model. The methods that read it filter the stored
 * records by map.
 */
#include "client/data/map/MapModel.h"

#include "client/data/Term.h"
#include "client/data/account/PerLogin.h"
#include "client/data/player/Player.h"
#include "engine/core/Random.h"
#include "engine/scene/AssetStore.h"
#include "engine/scene/Template.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/masters/ClothMaster.h"
#include "shared/masters/ConditionMaster.h"
#include "shared/masters/EpisodeMaster.h"

namespace Zav {
namespace {

constexpr int BirthdayCafeMapId = 61;
// Limits the characters that events place on a map; passers-by come on top.
constexpr int MaxCharactersOnMap = 6;
constexpr float StartAxisYOffset = 280;

PerLogin<MapModel> instance;

template <class Row> bool IsUnlockedNow(const Row& row) {
    return IsValidTerm(row) && IsAvailable(row, *Player::Data());
}

bool IsRead(const MapEventMaster& event) {
    return Player::GetOrCreateEpisode(EpisodeCategory::Map, event.Id).Status == EpisodeStatus::ReadCompleted;
}

std::vector<MapMaster::Row> GetMapMasters(bool isBirthday) {
    const auto open = MapMaster::Where([&](auto& map) {
                          // On a birthday the café's map is open even if its own term or
                          // conditions would keep it closed.
                          return IsUnlockedNow(*map) || (isBirthday && map->Id == BirthdayCafeMapId);
                      }).ToList();
    auto shown = open;
    // Hiding is judged by the full list of open maps, so a hidden map still hides others: if 1
    // hides 2 and 2 hides 3, only 1 is shown.
    std::erase_if(shown, [&](auto& map) { return std::ranges::count(open, map->Id, &MapMaster::HideMapId) > 0; });
    return shown;
}

/// Birthdays come first, then unread stories; larger groups are slightly preferred.
float CalcEventRate(const MapEventMaster& event) {
    const bool isRead = IsRead(event);
    // The fixed 15 lies between birthdays, which get at least 100, and ordinary unread events,
    // which with three characters get 5.6 to 6.6. Once read, a special event is rated like an
    // ordinary one.
    if (event.EventType == MapEventType::Special && !isRead)
        return 15;
    // The random part is worth up to five extra characters. It shuffles events of the same kind,
    // but cannot lift a read event over an unread one of the same type and size.
    return (event.EventType == MapEventType::Birthday ? 100.f : 0.f) + (isRead ? 0.f : 5.f) +
           0.2f * float(event.CharacterIds.size()) + Random::Shared().Float(0, 1);
}

/// Returns the event of a map episode whose conditions are met; null for any other episode.
MapEventMaster::Row GetUnlockedEvent(const EpisodeMaster& episode) {
    return episode.Category == EpisodeCategory::Map && IsAvailable(episode, *Player::Data())
               ? MapEventMaster::GetOrDefault(episode.Id)
               : nullptr;
}

bool IsBirthdayEpisode(const EpisodeMaster& episode) {
    const auto event = GetUnlockedEvent(episode);
    return event && event->EventType == MapEventType::Birthday;
}

bool IsBirthday() {
    // The state of the maps is not asked here, because the list of open maps depends on this
    // answer.
    return EpisodeMaster::Any([](auto& episode) { return IsValidTerm(*episode) && IsBirthdayEpisode(*episode); });
}

/// The priority of a character as the starting view of the town. The highest one wins.
std::pair<float, int> GetStartPriority(const MapCharacterData& character, bool hasSpecialEvent) {
    const float chance = Random::Shared().Float(0, 1);
    const MapEventMaster& event = *character.Event;
    // Without a special event in town, all unread characters tie at 100 and the one placed first
    // wins. If there are none, chance decides among values from 1 to 2.
    if (!hasSpecialEvent)
        return {character.IsNew() ? 100 : 1 + chance, 0};
    // Unread special events tie at 150, and the negated id then lets the lowest event id win. Read
    // ones still beat ordinary events with 101 to 102.
    if (event.EventType == MapEventType::Special)
        return {character.IsNew() ? 150 : 101 + chance, -event.Id};
    // An unread birthday beats even special events. Other unread stories get no advantage while a
    // special event is in town.
    return {event.EventType == MapEventType::Birthday && character.IsNew() ? 1000 : 1 + chance, 0};
}

int ValueAt(const std::vector<int>& values, int index) {
    // The lists of an event may be shorter than its group, and a missing entry reads as 0. The
    // index must not be negative.
    return index < std::ssize(values) ? values[size_t(index)] : 0;
}

} // namespace

// ---- records

MapCharacterData::MapCharacterData(RowOf<CharacterMaster> chara, MapEventMaster::Row mapEvent,
                                   const MapSpotMaster& spot, int index, bool isNew)
    : Master(std::move(chara)), Event(std::move(mapEvent)), SpotId(spot.SpotId), _isNew(isNew) {
    // The summer look needs a running season that lists this very character.
    const bool isSummer = SummerClothMaster::Any(
        [this](auto& season) { return IsValidTerm(*season) && Master->IsAnyOf(season->CharacterIds); });
    MapId = spot.MapId;
    // Throws if the spot has too few positions, so the caller must choose a large enough spot, as
    // Place does.
    Position = spot.Positions().at(size_t(index));
    CharacterScale = spot.Map()->CharacterScale;
    MotionId = ValueAt(Event->Motions, index);
    SkinId = ValueAt(isSummer ? Event->SummerSkins : Event->Skins, index);
    IsOpposite = ValueAt(Event->Directions, index) == 1;
}

MapCharacterData::MapCharacterData(MapMobMaster::Row mobMaster)
    : Master(CharacterMaster::GetOrDefault(mobMaster->CharacterId)), MobMaster(std::move(mobMaster)) {
    // Unlike for the characters of events, any running season counts here, whichever characters it
    // lists.
    const bool isSummer = SummerClothMaster::Any([](auto& season) { return IsValidTerm(*season); });
    MapId = MobMaster->MapId;
    Position = MobMaster->Position();
    CharacterScale = MobMaster->Map()->CharacterScale;
    MotionId = MobMaster->Motion;
    SkinId = isSummer ? MobMaster->SummerSkin : MobMaster->Skin;
    IsOpposite = MobMaster->Direction == 1;
    // A row whose character is unknown becomes a Mob, and only then gets random parts. Its Master
    // stays null.
    CharacterType = Master ? MapCharacterType::Fixed : MapCharacterType::Mob;
    if (!Master)
        Parts = MobMaster->GetRandomParts();
}

MapStaticObjectData::MapStaticObjectData(MapObjectMaster::Row master) : Master(std::move(master)) {
    // The row must have a spot, which is why CreateObjectDataArray leaves out rows without one.
    MapId = Master->Spot()->MapId;
    Position = Master->Spot()->Position();
}

std::shared_ptr<const Template> MapStaticObjectData::LoadObjectBase() const {
    return AssetStore::BuiltIn()->Load<Template>(
        Format("scenes/map/parts/Map{0}Object", ToText(Master->Spot()->ObjectType)));
}

AreaMapSymbolData::AreaMapSymbolData(MapMaster::Row master, MapCharacters characters)
    : Master(std::move(master)), Characters(std::move(characters)) {
    MapId = Master->Id;
    Position = Master->Position();
}

// ---- building the layout

MapModel& MapModel::Instance() { return *instance; }

void MapModel::DeleteInstance() { instance.Reset(); }

MapModel::MapModel() {
    CreateMasterCache();
    CreateCharacterDataArray();
    CreateObjectDataArray();
    SetNextUpdateDate();
}

void MapModel::CreateMasterCache() {
    _isBirthDay = IsBirthday();
    _mapMasters = GetMapMasters(_isBirthDay);
}

void MapModel::CreateCharacterDataArray() {
    std::vector<MapEventMaster::Row> events;
    // An event with map 0 is not bound to a map, and Place looks for a spot on any open one. An
    // event bound to a closed map is dropped here.
    for (const auto& episode : EpisodeMaster::GetList())
        if (const auto event = GetUnlockedEvent(*episode); event && IsValidTerm(*episode) &&
                                                           episode->IsPopTermValidMapEpisode(DateTimeHelper::Now()) &&
                                                           (event->MapId == 0 || IsOpen(event->MapId)))
            events.push_back(event);

    auto freeSpots = MapSpotMaster::Where([](auto& spot) { return IsValidTerm(*spot); }).ToList();
    // Each round tries the event with the highest rate and removes it whether or not it found a
    // place, so the loop ends. The rates are drawn anew each round.
    while (!events.empty()) {
        std::vector<float> rates;
        for (const auto& event : events)
            rates.push_back(CalcEventRate(*event));
        const auto next = events.begin() + (std::ranges::max_element(rates) - rates.begin());
        Place(*next, freeSpots);
        // This must come before the filter below, which would invalidate the iterator.
        events.erase(next);
        // A character appears only once in town, so events that share one with a placed event drop
        // out.
        std::erase_if(events, [&](auto& event) { return !IsFree(*event); });
    }
    const int startMapId = ChooseStartMap();
    CreateMobData();
    ChangeMapId(startMapId);
}

/// Whether none of the event's characters has been placed already.
bool MapModel::IsFree(const MapEventMaster& event) const {
    return std::ranges::none_of(event.Characters(), [&](const auto& character) {
        // The comparison uses CharacterId() and not the row, so two rows with the same id exclude
        // each other.
        return std::ranges::any_of(_characterDataArray, [&](const auto& placed) {
            return placed->Master->CharacterId() == character->CharacterId();
        });
    });
}

/// Places all characters of the event, or none.
void MapModel::Place(const MapEventMaster::Row& event, std::vector<MapSpotMaster::Row>& freeSpots) {
    const auto characters = event->Characters();
    auto spots = freeSpots;
    std::erase_if(spots, [&](auto& spot) {
        // A bound event accepts only spots of its own map, a free one the spots of all open maps.
        // Either way each character needs a position.
        return (event->MapId ? spot->MapId != event->MapId : !IsOpen(spot->MapId)) ||
               spot->Positions().size() < characters.size();
    });
    if (spots.empty())
        return;
    const auto spot = Zarodor::Extensions::RandomOrDefault(spots);
    std::erase(freeSpots, spot);
    // With four characters on the map a pair still fits, while a group of three would make seven
    // and is not placed.
    if (GetNormalCharacterData(spot->MapId).size() + characters.size() > MaxCharactersOnMap)
        return;
    // The last character carries the unread mark for the whole group. If the event has been read,
    // nobody gets it.
    for (size_t i = 0; i < characters.size(); ++i)
        _characterDataArray.push_back(std::make_shared<MapCharacterData>(
            characters[i], event, *spot, int(i), i + 1 == characters.size() && !IsRead(*event)));
}

/// Runs before the passers-by are added, so every character has an event.
int MapModel::ChooseStartMap() const {
    if (NeedsForceBirthdayMap())
        return BirthdayCafeMapId;
    // A forced default map takes precedence over whatever the characters would suggest, but not
    // over an unread birthday in the café.
    if (const auto forced = std::ranges::find_if(_mapMasters, &MapMaster::ForceDefaultMap); forced != _mapMasters.end())
        return (*forced)->Id;
    // Without characters the first shown map is used, or 0 if no map is open.
    if (_characterDataArray.empty())
        return _mapMasters.empty() ? 0 : _mapMasters.front()->Id;

    const bool hasSpecialEvent = std::ranges::any_of(
        _characterDataArray, [](auto& character) { return character->Event->EventType == MapEventType::Special; });
    // The priorities contain a random part, so each is drawn once and stored. Drawing during the
    // comparison would give the same character different values.
    std::vector<std::pair<float, int>> priorities;
    for (const auto& character : _characterDataArray)
        priorities.push_back(GetStartPriority(*character, hasSpecialEvent));
    return _characterDataArray[size_t(std::ranges::max_element(priorities) - priorities.begin())]->MapId;
}

void MapModel::CreateMobData() {
    // Passers-by bring their own positions and therefore use up no spot. They are added after the
    // events, so they cannot take places from them.
    for (const auto& mob : MapMobMaster::GetList())
        if (IsValidTerm(*mob) && IsOpen(mob->MapId))
            _characterDataArray.push_back(std::make_shared<MapCharacterData>(mob));
}

void MapModel::CreateObjectDataArray() {
    OrderedMap<int, std::vector<MapObjectMaster::Row>> rowsBySpot;
    for (const auto& row : MapObjectMaster::GetList())
        if (IsValidTerm(*row) && MapObjectSpotMaster::GetOrDefault(row->SpotId))
            rowsBySpot[row->SpotId].push_back(row);
    // Each spot shows one object, drawn by weight: of weights 30 and 10, the first is three times
    // as likely. Negative weights count as 0, and if no weight is positive the first row is taken.
    // Every spot in the map has at least one row, which the search for the maximum needs.
    for (const auto& [spotId, rows] : rowsBySpot) {
        std::vector<int> weights;
        for (const auto& row : rows)
            weights.push_back(std::max(row->RandomWeight, 0));
        const size_t winner = std::ranges::max(weights) > 0 ? Random::Shared().WeightedIndex(weights) : 0;
        _objectDataArray.push_back(std::make_shared<MapStaticObjectData>(rows[winner]));
    }
}

void MapModel::SetNextUpdateDate() {
    const auto check = [this](const auto& rows) {
        // Both ends matter, since a start can add something and an end can remove it. The rows are
        // not filtered by term, because those yet to begin count too.
        for (const auto& row : rows) {
            CheckDate(row->StartDate);
            CheckDate(row->EndDate);
        }
    };
    check(MapObjectMaster::GetList());
    check(MapMaster::GetList());
    // Of the episodes only birthdays count; the start of another story does not make the layout
    // outdated. IsBirthdayEpisode ignores the term, so coming birthdays are included.
    check(EpisodeMaster::Where([](auto& episode) { return IsBirthdayEpisode(*episode); }).ToList());
    check(MapMobMaster::GetList());
}

void MapModel::CheckDate(DateTime date) {
    // Keeps the earliest date that is still ahead: at noon, the dates 10:00, 18:00 and 15:00 leave
    // 15:00.
    if (date > DateTimeHelper::Now() && (!_nextUpdateDate || date < *_nextUpdateDate))
        _nextUpdateDate = date;
}

// ---- reading the layout

void MapModel::ChangeMapId(int id) {
    CurrentMapId = id;
    // If the map has no such characters, or their spot is not found, StartAxis keeps its previous
    // value.
    const auto characters = GetNormalCharacterData();
    if (characters.empty())
        return;
    // The view starts at an unread character if there is one, otherwise at the first character.
    const auto unread = std::ranges::find_if(characters, &MapCharacterData::IsNew);
    const auto spot = MapSpotMaster::GetOrDefault({id, (unread != characters.end() ? *unread : characters[0])->SpotId});
    if (!spot)
        return;
    const auto positions = spot->Positions();
    Vector2 sum;
    for (const Vector2 position : positions)
        sum += position;
    // Centres on the mean of all the spot's positions, then shifts it along y: (100, 0) and (300,
    // 0) give (200, 280).
    StartAxis = sum / float(positions.size()) + Vector2(0, StartAxisYOffset);
}

// Only one character per event is marked as new.
int MapModel::NewCount() const { return int(std::ranges::count_if(_characterDataArray, &MapCharacterData::IsNew)); }

bool MapModel::NeedsForceBirthdayMap() const {
    return std::ranges::any_of(GetNormalCharacterData(BirthdayCafeMapId), &MapCharacterData::IsNew);
}

// Without a date ahead when the model was built, the layout never becomes outdated.
bool MapModel::NeedsUpdateMap() const { return _nextUpdateDate && *_nextUpdateDate < DateTimeHelper::Now(); }

bool MapModel::IsOpen(int mapId) const { return std::ranges::count(_mapMasters, mapId, &MapMaster::Id) > 0; }

MapCharacters MapModel::GetAllCharacterData() const {
    // The filter works on a copy of the list, so the model keeps the characters of the other maps.
    auto characters = _characterDataArray;
    std::erase_if(characters, [this](auto& it) { return it->MapId != CurrentMapId; });
    return characters;
}

MapCharacters MapModel::GetNormalCharacterData(int mapId) const {
    auto characters = _characterDataArray;
    std::erase_if(characters, [mapId](auto& it) { return it->MapId != mapId || !it->IsNormalCharacter(); });
    return characters;
}

std::vector<std::shared_ptr<IMapObjectData>> MapModel::GetObjectData() const {
    auto objects = _objectDataArray;
    std::erase_if(objects, [this](auto& it) { return it->MapId != CurrentMapId; });
    return objects;
}

void MapModel::SetReadInSpot(int spotId) {
    // The filtered list shares its records with the model, so the change also shows in NewCount
    // and in the symbols.
    for (const auto& character : GetNormalCharacterData())
        if (character->SpotId == spotId)
            character->SetRead();
}

std::vector<std::shared_ptr<AreaMapSymbolData>> MapModel::GetSymbolData() const {
    std::vector<std::shared_ptr<AreaMapSymbolData>> symbols;
    // Every shown map gets a symbol, even one without characters.
    for (const auto& map : _mapMasters)
        symbols.push_back(std::make_shared<AreaMapSymbolData>(map, GetNormalCharacterData(map->Id)));
    return symbols;
}

} // namespace Zav
