#pragma once
#include "client/Namespace.h"

#include <memory>
#include <string>
#include <vector>

namespace Shared {
struct Card;
}

namespace Zav {

/// Each card of a deck with whether it stands in a support slot: few passive skills work from there.
using PassiveSkillCards = std::vector<std::pair<std::shared_ptr<Card>, bool>>;

/// Whether the card's passive skill counts in a slot of that kind.
bool IsPassiveSkillActive(const Card& card, bool isSupport);
/// The value of a card's passive skill, raised if the deck has the character that it favours.
float GetPassiveSkillValue(const Card& card, const PassiveSkillCards& deck);

/// What the passive skills of a deck change during the whole live. Without cards they change nothing.
class PassiveSkillData {
  public:
    using Cards = PassiveSkillCards;

    PassiveSkillData() = default;
    /// Of each kind only the best one counts.
    explicit PassiveSkillData(const Cards& cards);

    float FeverMultiplier = 1;
    float FeverGaugeMultiplier = 1; ///< of the notes that fill the gauge
    bool HasFeverSupport = false;   ///< the player's own gauge is enough

    float ScoreMultiplier = 1;
    float AddScoreMultiplier = 0; ///< on top of that while the HP is high
    float AssistMultiplier = 1;   ///< for assisted notes
    float ManualMultiplier = 1;   ///< for manually played notes
    float ComboBonusMultiplier = 0;
    float AddComboBonusMultiplier = 0; ///< on top of that above a combo of ...
    float ComboMinForAddComboBonus = 0;

    float DamageMultiplier = 1;
    int TapCountForHeal = 0; ///< every so many perfect notes heal; 0 for never
    float RecoveryValue = 0;
    float SkillDurationMultiplier = 1;

    std::string Text; ///< a line for each kind
};

} // namespace Zav
