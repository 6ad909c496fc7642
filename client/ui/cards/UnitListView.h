#pragma once
#include "client/app/extensions/ToggleExtensions.h"
#include "client/ui/controls/NumberBadge.h"
#include "engine/core/OrderedMap.h"
#include "engine/ui/scroll/ScrollView.h"
#include "shared/masters/CharacterMaster.h"

namespace Zav {

/// Whether a story of the character, or of one of their cards, waits for the player.
bool HasNewStory(const CharacterMaster& character);

/// The strip in which a unit is chosen, with a badge for what waits in each. Every list is indexed by the unit's image
/// index; 0 stands for all characters outside of the regular units.
class UnitListView : public Component {
  public:
    static constexpr std::string_view MadeFrom = "ui/cards/UnitList";
    /// Rewards that wait, by character.
    using MissionCounts = OrderedMap<int, int>;

    /// Once. Hides the units without cards.
    void Initialize();
    /// Chooses a unit, notifies, and scrolls to it.
    void Select(int imageIndex);
    /// The chosen unit at once, then each change.
    Stream<int> OnUnitSelectChanged() const { return OnSelectChanged(_unitToggles, false); }

    void SetBadges(const MissionCounts& unrewardedMissionDict = {});
    /// Shows the number of waiting rewards, or else a dot when one of the unit's characters has a new story.
    void UpdateNumberBadge(int imageIndex, const MissionCounts& unrewardedMissionDict = {});
    static int GetUnrewardedMissionCount(const MissionCounts& unrewardedMissionDict, int imageIndex);

    FIELDS(_unitToggles, _newBadges, _activeObjects, _numberBadges, optional(_scrollView))

  private:
    Toggles _unitToggles;
    std::vector<Ptr<GameObject>> _newBadges, _activeObjects;
    std::vector<Ptr<NumberBadge>> _numberBadges;
    Ptr<ScrollView> _scrollView; ///< only for a strip that is wider than its window
};

} // namespace Zav
