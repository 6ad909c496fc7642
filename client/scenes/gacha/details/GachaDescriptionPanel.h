#pragma once
#include "client/Namespace.h"
#include "engine/ui/Label.h"
#include "shared/masters/GachaMaster.h"

namespace Zav {

/// Describes a gacha, and tells how long it is open.
class GachaDescriptionPanel : public Component {
  public:
    void Initialize(const GachaMaster& data);
    /// For a gacha whose featured cards the player has chosen.
    void Initialize(const GachaMaster& master, const std::vector<int>& pickedCards, int gachaExplanationWordId,
                    int gachaNotesWordId);

    FIELDS(_description, _period, _note)

  private:
    Ptr<Label> _description, _period, _note;
};

} // namespace Zav
