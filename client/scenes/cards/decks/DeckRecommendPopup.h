#pragma once
#include "client/app/extensions/ToggleExtensions.h"
#include "client/app/popups/ZavPopupContentBase.h"

namespace Zav {

class DeckRecommender;

/// Asks for the player's preferences and recommends a deck. Saves nothing.
class DeckRecommendPopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;
    /// Publishes the recommended card ids, main cards first, when the player accepts.
    const Stream<std::vector<int>>& OnDecide() const { return _onDecide; }

    MORE_FIELDS(ZavPopupContentBase, _eventBonusOrderText, _priorityToggles, _unitToggles, _attributeToggles,
                _parameterToggles)

  private:
    Task<Ptr<TutorialButtonElement>> AddOKTutorialButtonAsync();
    void Recommend() const;

    Ptr<Label> _eventBonusOrderText;
    Toggles _priorityToggles;  ///< by `DeckRecommender::SortOrder`
    Toggles _unitToggles;      ///< the name of each object is the unit's id
    Toggles _attributeToggles; ///< by attribute id, with gaps
    Toggles _parameterToggles; ///< by `CardParameterType`, with gaps; the first is the total
    std::shared_ptr<const DeckRecommender> _recommender;
    Subject<std::vector<int>> _onDecide;
};

} // namespace Zav
