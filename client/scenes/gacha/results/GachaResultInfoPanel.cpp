/*
 * Shows the cards of one draw in reused icon cells, adds up the shells from duplicates, and plays
 * the reveal. PrepareGachaResultsAsync comes first: it fills the cells one after another and
 * remembers whether the reveal is skipped. PlayShowAnimationAsync then reads that flag, lets the
 * active cells appear in turn, reports that they are visible, and switches the duplicates to their
 * items.
 */
#include "client/scenes/gacha/results/GachaResultInfoPanel.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/screens/TryAsync.h"
#include "client/data/player/Player.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/input/InputBlockController.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/CardMaster.h"

COMPONENT(Zav::GachaResultInfoPanel)

namespace Zav {

using Text = DefinedGameTextType;
using Zarodor::Extensions::GetOrDefault;

namespace {

// The category is compared too, because a card or another reward may have the same id as the
// stock. An empty list gives 0.
int Sum(const std::vector<Reward>& rewards, int stockId) {
    int sum = 0;
    for (const Reward& reward : rewards)
        if (reward.Category == RewardCategory::Stock && reward.Id == stockId)
            sum += reward.Num;
    return sum;
}

} // namespace

Task<> GachaResultInfoPanel::PrepareGachaResultsAsync(GachaResponse response, std::vector<GachaCard> drawCards,
                                                      GachaDrawMaster::Row drawMaster, bool isRenderImmediately,
                                                      bool canShowCardDetail, CancellationToken cancellationToken) {
    const auto gacha = drawMaster->Gacha();
    // A remaster gacha takes its pickup cards from the response, other gachas from the master
    // data.
    const auto& pickups = gacha->IsRemasterGacha() ? response.RemasterGachaStatus : gacha->PickUpCardIds;
    _isRenderImmediately = isRenderImmediately;
    Clear();
    FitFrame(drawCards.size());
    int shells = 0;
    for (const GachaCard& drawn : drawCards) {
        // A card without master data is left out before it takes a cell.
        if (!CardMaster::GetOrDefault(drawn.CardId))
            continue;
        const Ptr<GachaResultIcon> icon = GetCell();
        icon->gameObject().SetActive(true);
        cancellationToken.ThrowIfCanceled();
        const auto card = std::make_shared<Card>();
        card->Id = drawn.CardId;
        const bool isPickup = std::ranges::count(pickups, drawn.CardId) > 0;
        // A card that fails to load must not hide the others.
        co_await TryAsync(*icon, [=] {
            return icon->PrepareAsync(card, {.ShowParameter = false, .ShowDetailOnHold = false}, drawn.Status, false,
                                      canShowCardDetail, isPickup, cancellationToken);
        });
        // Checked outside TryAsync, so that a cancel during the load ends the whole loop and not
        // just this card.
        cancellationToken.ThrowIfCanceled();
        // Counted even if the icon failed to load. Two duplicates worth 5 and 10 shells give a
        // total of 15.
        if (drawn.Status != GachaCardStatus::NewCard)
            shells += CardMaster::Get(drawn.CardId)->Rarity()->SealAmount;
    }
    ShowShells(*gacha, response, shells);
    // This waits until the last card is loaded, so the cross-fades of the duplicates start
    // together and stay in step.
    if (isRenderImmediately)
        for (const auto& icon : ShownIcons())
            icon->RenderImmediately();
}

void GachaResultInfoPanel::InitializeCell(GachaResultIcon& icon) {
    icon.OnClick().Subscribe([this] { _onClickCard.Publish(); });
}

void GachaResultInfoPanel::ShowShells(const GachaMaster& gacha, const GachaResponse& response, int total) {
    if (!_soundShellAttention)
        return;
    // A draw that is decided later has not paid out its shells yet, so both the wording and the
    // amounts below differ.
    const bool isDecidedLater = gacha.IsNotInstantDecideGacha();
    _soundShellAttention->gameObject().SetActive(total > 0);
    _soundShellAttention->SetText(
        ToText(isDecidedLater ? Text::GachaResultWillGiftSeaShell : Text::GachaResultGiftedSeaShell));
    if (!_soundShellAmountChange)
        return;
    _soundShellAmountChange->gameObject().SetActive(total > 0);
    if (total <= 0)
        return;
    constexpr int Id = StockMaster::SoundShellId;
    const int held = Player::GetSoundShellNum();
    // The player may have spent some since the draw.
    const int after = isDecidedLater ? held + total : GetOrDefault(response.Stocks, Id, held);
    // The bonus shells are not part of the total but are in the final amount, so both are taken
    // off to get the starting amount. With 130 in the response, a total of 20 and a bonus of 10,
    // the view goes from 100 to 130. Before a decision, 100 held and a total of 20 give 100 to
    // 120.
    const int bonus = isDecidedLater ? 0 : Sum(response.PickupMemberDuplicateBonuses, Id);
    _soundShellAmountChange->Render(*StockMaster::Get(Id), after - total - bonus, after);
}

void GachaResultInfoPanel::HideShells() {
    if (_soundShellAttention)
        _soundShellAttention->gameObject().SetActive(false);
    if (_soundShellAmountChange)
        _soundShellAmountChange->gameObject().SetActive(false);
}

void GachaResultInfoPanel::FitFrame(size_t cardCount) {
    constexpr size_t UsualCount = 10;
    constexpr float WiderBy = 300;
    // Stored once, before the first change, so that a later call widens the normal size and not an
    // already widened one.
    if (!_usualSize)
        _usualSize = _frame->SizeDelta();
    // Ten cards keep the usual width; eleven get 300 more.
    _frame->SetSizeDelta(*_usualSize + Vector2{cardCount > UsualCount ? WiderBy : 0, 0});
    const float scale = cardCount == 1 ? _singleCardScale : 1;
    _frame->SetLocalScale({scale, scale, 1});
}

std::vector<Ptr<GachaResultIcon>> GachaResultInfoPanel::ShownIcons() const {
    auto icons = Cells();
    std::erase_if(icons, [](auto& icon) { return !icon->gameObject().IsActive(); });
    return icons;
}

Task<> GachaResultInfoPanel::PlayShowAnimationAsync(std::function<void()> onShowedCards,
                                                    CancellationToken cancellationToken) {
    // RenderImmediately has already shown the final state. The callback is not called in this
    // case.
    if (_isRenderImmediately)
        co_return;
    const CancellationToken destroyed = DestroyToken();
    const auto icons = ShownIcons();
    {
        // Input is blocked just for this scope, about 0.75 seconds for ten cards. These delays
        // follow the panel's destruction and not cancellationToken, so a cancel doesn't leave some
        // cards unrevealed.
        const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
        for (const auto& icon : icons) {
            icon->PlayShowAnimation();
            co_await Delay(0.075, destroyed);
        }
    }
    if (onShowedCards)
        onShowedCards();
    // The end time is fixed when the wait begins. Destruction also ends the wait, which is why the
    // loop below checks for it before it touches an icon.
    const auto wait = [=](double seconds) {
        return Until([=, end = Time::Now() + seconds] { return destroyed.IsCanceled() || Time::Now() >= end; },
                     cancellationToken);
    };
    co_await wait(0.9);
    for (const auto& icon : icons) {
        destroyed.ThrowIfCanceled();
        if (icon->CardStatus == GachaCardStatus::NewCard)
            continue;
        // False picks the clip that ends with the shells alone.
        icon->PlayStockChangeAnimation(icon->CardStatus != GachaCardStatus::DuplicateNone);
        co_await wait(0.05);
    }
    co_await wait(1);
}

void GachaResultInfoPanel::SetResultSequence(int sequence) {
    if (!_resultText)
        return;
    SetActiveFromParent(*_resultText, sequence >= 0);
    // The sequence starts at 0, but the player sees it from 1.
    _resultText->SetText(Format("{0} {1}", ToText(Text::Result), sequence + 1));
}

} // namespace Zav
