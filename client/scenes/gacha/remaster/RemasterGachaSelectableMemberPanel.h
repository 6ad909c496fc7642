#pragma once
#include "client/Namespace.h"
#include "engine/core/Component.h"
#include "shared/outgame/Gacha.h"

namespace Zav {

class GachaMemberListManager;

/// Lists the cards of a draw table without their odds.
class RemasterGachaSelectableMemberPanel : public Component {
  public:
    static constexpr std::string_view TemplatePath = "scenes/gacha/remaster/MemberPanel";

    /// A card that is in several sections is listed in each of them.
    void Initialize(const std::vector<GachaSingleCardRatesSection>& sections);

    FIELDS(_manager)

  private:
    Ptr<GachaMemberListManager> _manager;
};

} // namespace Zav
