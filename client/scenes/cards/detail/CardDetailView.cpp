/*
 * Writes a card's level, parameters and skill into the tab, and turns its small figure to another
 * pose. Level progress and parameters come from the caller already calculated, while rates,
 * parameter levels and the skill are looked up from the card and the player's data. `SetData` has
 * to come before a pose change, which loads the image of the card stored there.
 */
#include "client/scenes/cards/detail/CardDetailView.h"

#include "client/app/OrGoWithout.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/NumberExtensions.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/textures/CardTextures.h"
#include "client/data/player/CardExtension.h"
#include "client/data/player/Player.h"
#include "client/ui/controls/Gauge.h"
#include "framework/extensions/PlaybackExtensions.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ParameterLevelMaster.h"

#include <numeric>

COMPONENT(Zav::CardDetailView)

namespace Zav {

void CardDetailView::SetData(const ExpGaugeModel& exp, const std::array<int, 3>& parameters,
                             std::shared_ptr<Card> card) {
    _card = std::move(card);
    SetInt(*_currentLevel, exp.Level.Value);
    SetInt(*_maxLevel, _card->MaxLevel());
    _expMaxMark->SetActive(exp.IsMaxLevel);
    // At the maximum level the mark takes the place of the remaining experience, so the two
    // conditions are opposites.
    SetActiveFromParent(*_expToNextLevel, !exp.IsMaxLevel);
    _expToNextLevel->SetText(ToCommaString(exp.ExpToNextLevel));
    _expGauge->SetFillAmount(exp.Progress);

    // A card without this update counts as a rate of 0, which also selects the passed parameters
    // for display below.
    const double upRate = _card->SugorokuUpdateParameter ? _card->SugorokuUpdateParameter->UpRateToDouble() : 0;
    // The total is built from the passed parameters even when the single values below come from
    // another source. It is padded to four digits: 100, 200 and 300 give 0600.
    _totalParam->SetText(Format("{0:0000}", std::reduce(parameters.begin(), parameters.end())));
    _totalParamPercent->SetText(Format(DefinedGameTextType::SugorokuTotalValueUpRateFormat, upRate));
    const auto shown = upRate > 0 ? _card->GetParametersWithoutOverwrite(*Player::Data()) : parameters;
    const auto levels = Player::Data()->GetParameterRawLevels(_card->Master()->Character()->CharacterId());
    // Stops at the shorter of the two lists, so a value without a label or a label without a value
    // is skipped.
    for (size_t i = 0; i < std::min(shown.size(), _params.size()); ++i)
        _params[i]->SetText(Format("{0:0000}", shown[i]));
    for (size_t i = 0; i < std::min(levels.size(), _paramPercents.size()); ++i) {
        const auto level = ParameterLevelMaster::GetOrDefault(levels[i]);
        // A level without a master row clears the label, so the text of an earlier card does not
        // stay.
        _paramPercents[i]->SetText(level ? "(" + level->EffectValueText() + ")" : "");
    }
    // The skill view gets a bare pointer, and `_card` is what keeps the object alive behind it.
    _skillView->SetData(_card.get(), GetOverwriteSkillId(*_card));
    SetInt(*_skillLevel, _card->SkillLevel.Value);
}

void CardDetailView::SetUpgradeOrLimitBreak(bool isLimitBreak, bool isMax) {
    _upgradeButton->SetInteractable(!isMax);
    _limitBreakButton->SetInteractable(isLimitBreak);
}

Task<> CardDetailView::ChangeSDPoseAsync(Card::SDPose pose) {
    constexpr float TurnSeconds = 0.1f;
    Transform& figure = _sdCharacter->transform();
    const auto turn = [&figure](float width) {
        const Vector3 scale = figure.LocalScale();
        return ScaleTo(figure, {width, scale.y, scale.z}, TurnSeconds).Wait();
    };
    // Blocks a second click during the turn, which would otherwise start a competing scale
    // animation on the same figure.
    _changeSDCharaPoseButton->SetInteractable(false);
    // Requested before the first half of the turn, so that loading and turning can overlap.
    auto loading = LoadSDImageAsync(*_card, pose);
    co_await turn(0);
    const auto texture = co_await OrGoWithoutAsync(std::move(loading), "a figure's pose"); // the button still works
    // The sprite is exchanged while the figure has a width of 0, so the change itself is not
    // visible.
    _sdCharacter->SetSprite(Zarodor::Extensions::ToSprite(texture));
    co_await turn(1);
    _changeSDCharaPoseButton->SetInteractable(true);
}

} // namespace Zav
