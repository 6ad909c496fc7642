#pragma once
#include "client/app/extensions/ToggleExtensions.h"
#include "client/app/popups/ZavPopupContentBase.h"

namespace Zav {

class DeckRecommender;

/// Asks what matters to the player, and proposes a deck. It saves nothing.
class DeckRecommendPopup : public ZavPopupContentBase {
  public:
    Task<> ShowAsync() override;
    /// The proposed card ids, the main ones first, once the player accepts.
    const Stream<std::vector<int>>& OnDecide() const { return _onDecide; }

    MORE_FIELDS(ZavPopupContentBase, _eventBonusOrderText, _priorityToggles, _unitToggles, _attributeToggles,
                _parameterToggles)

  private:
    Task<Ptr<TutorialButtonElement>> AddOKTutorialButtonAsync();
    void Recommend() const;

    Ptr<Label> _eventBonusOrderText;
    Toggles _priorityToggles;  ///< by `DeckRecommender::SortOrder`
    Toggles _unitToggles;      ///< each object is named after its unit's id
    Toggles _attributeToggles; ///< by attribute id, with gaps
    Toggles _parameterToggles; ///< by `CardParameterType`, with gaps; the first stands for the total
    std::shared_ptr<const DeckRecommender> _recommender;
    Subject<std::vector<int>> _onDecide;
};

} // namespace Zav
