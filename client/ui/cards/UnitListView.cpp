/*
 * Drives a strip of unit toggles whose position in the list is the unit's image index. Initialize
 * hides units without cards and ties the selection to the objects in `_activeObjects`; Select then
 * changes the toggles and the scroll position. For the badges, the characters of a unit are looked
 * up by image index, and their rewards and new stories are combined.
 */
#include "client/ui/cards/UnitListView.h"

#include "client/api/DateTimeHelper.h"
#include "client/data/player/Player.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/UnitMaster.h"

COMPONENT(Zav::UnitListView)

namespace Zav {
namespace {

// Goes by each character's latest unit, so a character belongs to exactly one index.
std::vector<CharacterMaster::Row> GetCharacters(int imageIndex) {
    std::vector<CharacterMaster::Row> characters;
    for (const auto& character : CharacterMaster::GetList())
        if (character->LatestUnit()->ImageIndex() == imageIndex)
            characters.push_back(character);
    return characters;
}

} // namespace

bool HasNewStory(const CharacterMaster& character) {
    constexpr int AnyEventPoint = std::numeric_limits<int>::max();
    // The time is read once, so that both episode lists are judged at the same moment.
    const DateTime now = DateTimeHelper::Now();
    const UserResponse& player = *Player::Data();
    return HasNewEpisode(CharacterEpisodeMaster::GetList(character.IdHistories, now), player, AnyEventPoint, now) ||
           HasNewEpisode(CardMaster::GetEpisodes(character.IdHistories, now), player, AnyEventPoint, now);
}

void UnitListView::Initialize() {
    const DateTime now = DateTimeHelper::Now();
    for (size_t i = 0; i < _unitToggles.size(); ++i)
        _unitToggles[i]->gameObject().SetActive(std::ranges::any_of(
            GetCharacters(int(i)), [now](const CharacterMaster::Row& character) { return character->HasCard(now); }));
    // The subscription is tied to this component's lifetime. A second call would add a second one.
    OnUnitSelectChanged()
        .Subscribe([this](int chosen) {
            // Shows the object at the chosen index and hides all others.
            for (int i = 0; const auto& object : _activeObjects)
                object->SetActive(i++ == chosen);
        })
        .AddTo(*this);
}

void UnitListView::Select(int imageIndex) {
    // The cast turns a negative index into a huge number, so this one comparison rejects both -1
    // and an index past the end.
    if (size_t(imageIndex) >= _unitToggles.size())
        return;
    ResetToggles(_unitToggles, imageIndex);
    // Maps the index to the range from 0 to 1: with six toggles, index 2 scrolls to 2 / 5 = 0.4. A
    // single toggle is left out because it would divide by zero.
    if (_scrollView && _unitToggles.size() > 1)
        _scrollView->SetNormalizedX(float(imageIndex) / float(_unitToggles.size() - 1));
}

void UnitListView::SetBadges(const MissionCounts& unrewardedMissionDict) {
    for (int i = 0; i < int(_newBadges.size()); ++i)
        UpdateNumberBadge(i, unrewardedMissionDict);
}

void UnitListView::UpdateNumberBadge(int imageIndex, const MissionCounts& unrewardedMissionDict) {
    // Both badge lists are indexed below, so the shorter one sets the limit.
    if (size_t(imageIndex) >= std::min(_newBadges.size(), _numberBadges.size()))
        return;
    const int count = GetUnrewardedMissionCount(unrewardedMissionDict, imageIndex);
    _numberBadges[size_t(imageIndex)]->SetUp(count);
    // The number takes precedence: the dot appears only when there is nothing to collect. The
    // count is tested first, which also saves the search for stories.
    _newBadges[size_t(imageIndex)]->SetActive(
        count < 1 &&
        std::ranges::any_of(GetCharacters(imageIndex), [](auto& character) { return HasNewStory(*character); }));
}

// Adds up the unit's characters: one with 2 rewards and another with 1 give 3.
int UnitListView::GetUnrewardedMissionCount(const MissionCounts& unrewardedMissionDict, int imageIndex) {
    int count = 0;
    for (const auto& character : GetCharacters(imageIndex))
        count += Zarodor::Extensions::GetOrDefault(unrewardedMissionDict, character->Id);
    return count;
}

} // namespace Zav
