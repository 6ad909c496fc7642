#pragma once
#include "client/Namespace.h"
#include "engine/core/RectTransform.h"
#include "shared/outgame/Gacha.h"

namespace Zav {

class GachaMemberCell;
class GachaMemberListManager;

/// Lists the cards of a draw table without their odds.
class RemasterGachaSelectableMemberPanel : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/gacha/remaster/MemberPanel";

    /// A card that is in several sections is listed in each of them.
    void Initialize(const std::vector<GachaSingleCardRatesSection>& sections);

    FIELDS(_memberPanelBase, _memberCellBase, _manager)

  private:
    Ptr<RectTransform> _memberPanelBase;
    Ptr<GachaMemberCell> _memberCellBase;
    Ptr<GachaMemberListManager> _manager;
};

} // namespace Zav
