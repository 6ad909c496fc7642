#pragma once
#include "client/app/extensions/ToggleExtensions.h"
#include "client/ui/controls/NumberBadge.h"
#include "engine/core/OrderedMap.h"
#include "engine/ui/scroll/ScrollView.h"
#include "shared/masters/CharacterMaster.h"

namespace Zav {

/// Whether the character, or one of their cards, has an unread story.
bool HasNewStory(const CharacterMaster& character);

/// A strip for selecting a unit, with badges for new content. All lists are indexed by the unit's image index; 0
/// represents all characters outside the regular units.
class UnitListView : public Component {
  public:
    static constexpr std::string_view TemplatePath = "ui/cards/UnitList";
    /// The number of collectable rewards, by character.
    using MissionCounts = OrderedMap<int, int>;

    /// Call once. Hides units without cards.
    void Initialize();
    /// Selects a unit, notifies the listeners, and scrolls to it.
    void Select(int imageIndex);
    /// Publishes the selected unit, then each change.
    Stream<int> OnUnitSelectChanged() const { return OnSelectChanged(_unitToggles, false); }

    void SetBadges(const MissionCounts& unrewardedMissionDict = {});
    /// Shows the number of collectable rewards, or a dot if one of the unit's characters has a new story.
    void UpdateNumberBadge(int imageIndex, const MissionCounts& unrewardedMissionDict = {});
    static int GetUnrewardedMissionCount(const MissionCounts& unrewardedMissionDict, int imageIndex);

    FIELDS(_unitToggles, _newBadges, _activeObjects, _numberBadges, optional(_scrollView))

  private:
    Toggles _unitToggles;
    std::vector<Ptr<GameObject>> _newBadges, _activeObjects;
    std::vector<Ptr<NumberBadge>> _numberBadges;
    Ptr<ScrollView> _scrollView; ///< null if the strip fits its window
};

} // namespace Zav
