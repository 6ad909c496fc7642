/*
 * Fills two tabs of a card's details: the bond with its gauge and reward list, and the extra
 * training with its steps and current level. The bond tab builds its list by copying a template
 * cell for each reward and then destroys the template, while the training tab writes into existing
 * objects and can be filled again. Both read the card at the time of the call and do not follow
 * its later changes.
 */
#include "client/scenes/cards/detail/CardDetailTabs.h"

#include "client/app/extensions/TextElementExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/cards/detail/CardDetailButtonView.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/stocks/StockIcon.h"
#include "client/ui/stocks/UsingNumberGauge.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::EpisodeButton)
COMPONENT(Zav::CardDetailButtonView)
COMPONENT(Zav::AffectionRewardCellView)
COMPONENT(Zav::CardDetailAffectionView)
COMPONENT(Zav::CardDetailStackView)

namespace Zav {

// ---- the bond

void AffectionRewardCellView::SetData(int cardAffection, const CardAffectionRewardMaster& rewardMaster,
                                      bool isLoopReward) {
    if (isLoopReward) {
        std::string condition = Format(DefinedGameTextType::AffectionRewardCondition, rewardMaster.Affection);
        std::ranges::replace(condition, '\n', ' '); // the text is broken for a narrow place
        _affection->SetText(condition);
    } else
        SetInt(*_affection, rewardMaster.Affection);
    const bool isStock = rewardMaster.Category == RewardCategory::Stock;
    _icon->SetIconAsync(rewardMaster.RewardId, isStock, rewardMaster.Category).Forget();
    // Other categories hide the number explicitly, so that nothing the copied cell displayed
    // before remains.
    if (isStock)
        _icon->SetNumText(rewardMaster.Amount);
    else
        _icon->HideNumText();
    // A loop reward can be earned again, so it is not marked as received. The others count from
    // equality: an affection of 50 already satisfies a reward at 50.
    _received->SetActive(!isLoopReward && cardAffection >= rewardMaster.Affection);
}

void CardDetailAffectionView::SetData(const Card& card) {
    SetInt(*_currentAffection, card.Affection);
    const auto rows = card.Master()->GetAffectionRewardMasters();
    const int level = GetLevelFromAffection(rows, card.Affection);
    const int reached = GetAffectionFromLevel(rows, level);
    // The gauge covers the current level and not the whole bond. If the level starts at 100 and
    // the next at 200, an affection of 130 is shown as 30 of 100.
    _affectionGauge->SetData(card.Affection - reached, GetAffectionFromLevel(rows, level + 1) - reached);
    for (const auto& row : rows) {
        auto& cell = Copy(*_rewardCellBase, _rewardCellContainer.Get());
        // The last row is taken as the loop reward purely by its position, so the order of the
        // masters matters.
        cell.SetData(card.Affection, *row, row == rows.back());
        cell.gameObject().SetActive(true);
    }
    // Must follow the loop, which copies from this cell. It is also the reason why the method can
    // run once only.
    _rewardCellBase->gameObject().Destroy();
}

// ---- extra training

void CardDetailStackView::SetData(const Card& card) {
    const bool hasTraining = card.Master()->MaxStackCount() > 0;
    _enableObject->SetActive(hasTraining);
    _disableObject->SetActive(!hasTraining);
    // Without training the remaining widgets keep their old contents, because the object for such
    // cards is shown instead.
    if (!hasTraining)
        return;
    ShowSteps(_cells, card);
    ShowUnlockedFunctions(_nextTexts, card);
    _character->LoadAsync(card.Master()->GetClothCardId(), Card::SDPose::Normal).Forget();
    _character->transform().SetLocalPosition(GetFigurePosition(_cells, *_character, card));

    PlayMarquee(*_skillName, GetPassiveSkillName(card.Master()->PassiveSkillType()),
                _skillNameLoopTextCanceller.Token());
    SetInt(*_level, card.PassiveSkillLevel());
    _stockIcon->SetIconAsync(card.Id, true, RewardCategory::DuplicateCard).Forget();
    _stockIcon->SetNumText(card.DuplicateCardCount(*Player::Data()));
    _button->SetInteractable(card.CanStack(*Player::Data()));
}

} // namespace Zav
