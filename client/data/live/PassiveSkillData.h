#pragma once
#include "client/Namespace.h"

#include <memory>
#include <string>
#include <vector>

namespace Shared {
struct Card;
}

namespace Zav {

/// The cards of a deck, each with whether it is in a support slot, where few passive skills are active.
using PassiveSkillCards = std::vector<std::pair<std::shared_ptr<Card>, bool>>;

/// Whether the card's passive skill counts in a slot of that kind.
bool IsPassiveSkillActive(const Card& card, bool isSupport);
/// The value of a card's passive skill, raised if the deck has the character that it favours.
float GetPassiveSkillValue(const Card& card, const PassiveSkillCards& deck);

/// The combined effects of a deck's passive skills during a live. Without cards they change nothing.
class PassiveSkillData {
  public:
    using Cards = PassiveSkillCards;

    PassiveSkillData() = default;
    /// Of each skill type only the best one counts.
    explicit PassiveSkillData(const Cards& cards);

    float FeverMultiplier = 1;
    float FeverGaugeMultiplier = 1; ///< for notes that fill the gauge
    bool HasFeverSupport = false;   ///< the player's own gauge suffices for a fever

    float ScoreMultiplier = 1;
    float AddScoreMultiplier = 0; ///< added while the HP is high
    float AssistMultiplier = 1;   ///< for assisted notes
    float ManualMultiplier = 1;   ///< for manually played notes
    float ComboBonusMultiplier = 0;
    float AddComboBonusMultiplier = 0; ///< added above a combo of ...
    float ComboMinForAddComboBonus = 0;

    float DamageMultiplier = 1;
    int TapCountForHeal = 0; ///< the number of perfect notes per healing; 0 for never
    float RecoveryValue = 0;
    float SkillDurationMultiplier = 1;

    std::string Text; ///< one line per skill type
};

} // namespace Zav
