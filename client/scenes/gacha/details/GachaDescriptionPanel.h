#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "shared/masters/GachaMaster.h"

namespace Zav {

/// Shows the description of a gacha and its remaining time.
class GachaDescriptionPanel : public Component {
  public:
    void Initialize(const GachaMaster& data);
    /// `pickedCards` are the featured cards that the player has chosen, for gachas with a choice.
    void Initialize(const GachaMaster& master, const std::vector<int>& pickedCards, int gachaExplanationWordId,
                    int gachaNotesWordId);

    FIELDS(_description, _period, _note)

  private:
    Ptr<Label> _description, _period, _note;
};

} // namespace Zav
