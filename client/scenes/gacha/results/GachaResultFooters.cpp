/*
 * Decides which actions the player has after a draw and sets up the footer's buttons accordingly.
 * Both footers first run the base Initialize, which handles the detail button, and then use
 * CanDrawNext for their own buttons: the normal footer for drawing again, the audition footer for
 * choosing between the next draw and the final decision. The footers don't act on taps themselves
 * but expose them as events, except for the detail popup. Sounds are attached in Awake, so that
 * Initialize does not add them again.
 */
#include "client/scenes/gacha/results/GachaResultFooters.h"

#include "client/api/ApiClient.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/gacha/details/GachaDetailPopup.h"
#include "client/scenes/gacha/draw/GachaDrawData.h"
#include "client/scenes/gacha/remaster/RemasterGachaDetailPopup.h"
#include "client/ui/stocks/StockIcon.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/services/IGachaService.h"

COMPONENT(Zav::GachaResultFooterBaseView)
COMPONENT(Zav::GachaResultOneMoreButtonView)
COMPONENT(Zav::GachaResultFooterNormalView)
COMPONENT(Zav::GachaResultFooterAuditionView)

namespace Zav {

using Text = DefinedGameTextType;
using Zarodor::Extensions::GetOrDefault;

void GachaResultFooterBaseView::Initialize(const GachaDrawData& gachaDrawData) {
    const auto& master = gachaDrawData.Master;
    const bool canDrawNext = CanDrawNext(gachaDrawData.Response.LimitCount, master->DrawLimit, gachaDrawData);
    _gachaDetailButton->gameObject().SetActive(canDrawNext);
    // Not awaited, so the footer appears at once and the detail button gets its popup when the
    // requests are done.
    InitializeDetailPopupDataAsync(master, canDrawNext).Forget();
}

// With a limit of 3, a count of 2 allows another draw and a count of 3 does not. A count of 0
// passes whatever the limit is. A limit of 0 passes for other gachas, but an audition with a count
// of 1 and a limit of 0 is over.
bool GachaResultFooterBaseView::CanDrawNext(int limitCount, int drawLimit, const GachaDrawData& drawData) {
    const auto gacha = drawData.Master->Gacha();
    if (gacha->IsRemasterGacha()) {
        const auto& bonus = drawData.Response.SelectBonusCount;
        // Once the draws reach the current maximum, the bonus has to be chosen before drawing on:
        // 30 of 30 blocks the draw, 29 of 30 does not. Without a bonus status nothing is due.
        const bool mustChooseBonus =
            gacha->SelectBonusMaxValue > 0 && bonus && bonus->DrawCount >= bonus->CurrentMaxValue;
        if (drawData.IsHitPickupMember || mustChooseBonus)
            return false;
    }
    // For an audition a limit of 0 does not mean "unlimited", because it must end with a decision.
    const bool isUnlimited = drawLimit == 0 && !gacha->IsAuditionGacha();
    return (limitCount == 0 || limitCount < drawLimit || isUnlimited) && !TutorialManager::IsTutorialInProgress();
}

Task<> GachaResultFooterBaseView::InitializeDetailPopupDataAsync(GachaDrawMaster::Row drawMaster, bool canDrawNext) {
    // Taken before the first wait, because the view may be destroyed while a request runs. It is
    // checked before the button is touched again.
    const CancellationToken destroyed = DestroyToken();
    const auto gacha = drawMaster->Gacha();
    const auto service = ApiClient::Create<IGachaService>();
    // Shared, so that the click handler can keep the status after this coroutine has ended.
    const auto status = std::make_shared<const GachaStatus>(co_await service.GetStatusAsync());
    if (!canDrawNext)
        co_return;
    const auto tabs = (co_await service.DetailRateAsync(gacha->Id, false)).RateTabs;
    destroyed.ThrowIfCanceled();
    // Removes the handler of an earlier call, which would open a second popup. It must come before
    // AddSE, or it would remove the new sound too.
    _gachaDetailButton->OnClick().Clear();
    const auto& onClick = AddSE(_gachaDetailButton->OnClick());
    if (gacha->IsRemasterGacha())
        SetShowPopup<RemasterGachaDetailPopup>(onClick, [=](RemasterGachaDetailPopup& popup) {
            return popup.ShowAsync(gacha, tabs, GetOrDefault(status->RemasterGachaStatus, gacha->Id));
        });
    else
        SetShowPopup<GachaDetailPopup>(onClick,
                                       [=](GachaDetailPopup& popup) { return popup.ShowAsync(gacha, tabs, status); });
}

void GachaResultFooterBaseView::Awake() { AddSE(_okButton->OnClick()); }

const Event<>& GachaResultFooterBaseView::OnOkButtonClick() const { return _okButton->OnClick(); }

void GachaResultOneMoreButtonView::Render(const GachaDrawMaster& master) {
    const auto stock = master.Stock();
    BindFramelessIconAsync(*stock, *_consumeItemIcon).Forget();
    // Without a consume amount the plain number is enough: a stock amount of 10 gives "10".
    // Otherwise both numbers go into the range text.
    _consumeAmountText->SetText(stock->ConsumeAmount < 1
                                    ? std::to_string(master.StockAmount)
                                    : Format(Text::CommonRange, master.StockAmount, stock->ConsumeAmount));
}

void GachaResultFooterNormalView::Initialize(const GachaDrawData& gachaDrawData) {
    GachaResultFooterBaseView::Initialize(gachaDrawData);
    // The names refer to the members of the draw data, so the response is not copied.
    const auto& [response, master] = std::tie(gachaDrawData.Response, gachaDrawData.Master);
    const auto gacha = master->Gacha();
    const bool isRerollable = gacha->IsRerollableGacha(), isTutorial = TutorialManager::IsTutorialInProgress();
    // In the tutorial an undecided rerollable draw can be rerolled but not decided here, so the OK
    // button is shown instead.
    const bool canDecide = isRerollable && !isTutorial && !gachaDrawData.IsDecided;
    _rerollGachaButton->gameObject().SetActive(isRerollable && !gachaDrawData.IsDecided);
    _rerollGachaDecideButton->gameObject().SetActive(canDecide);
    // The opposite of the decide button, so exactly one of the two is active.
    _okButton->gameObject().SetActive(!canDecide);
    _rerollGachaStockView->gameObject().SetActive(canDecide);
    if (canDecide)
        _rerollGachaStockView->SetData(*master, false);

    // A rerollable gacha offers no further draw, whatever its limit says.
    const bool canDrawNext = !isRerollable && CanDrawNext(response.LimitCount, master->DrawLimit, gachaDrawData);
    _oneMoreButton->gameObject().SetActive(canDrawNext);
    if (canDrawNext)
        _oneMoreButton->Render(*master);
    // A gacha without a select bonus passes a default status, because the gauges take a value and
    // not an optional.
    _gachaGauges->Render(*gacha, response.BonusCount, response.SelectBonusCount.value_or(GachaSelectBonusStatus()),
                         response.RandomBonusCount, response.FesGachaGaugeAmount);
}

void GachaResultFooterNormalView::Awake() {
    GachaResultFooterBaseView::Awake();
    AddSE(_oneMoreButton->OnClickButton());
    AddSE(_rerollGachaButton->OnClick());
    AddSE(_rerollGachaDecideButton->OnClick());
}

const Event<>& GachaResultFooterNormalView::OnOneMoreButtonClick() const { return _oneMoreButton->OnClickButton(); }
const Event<>& GachaResultFooterNormalView::OnRerollButtonClick() const { return _rerollGachaButton->OnClick(); }
const Event<>& GachaResultFooterNormalView::OnRerollDecideButton() const { return _rerollGachaDecideButton->OnClick(); }

void GachaResultFooterAuditionView::Initialize(const GachaDrawData& gachaDrawData) {
    GachaResultFooterBaseView::Initialize(gachaDrawData);
    const auto& master = gachaDrawData.Master;
    // An audition is measured by the results collected so far, not by the response's limit count.
    const int count = int(gachaDrawData.Response.AuditionCards.size());
    const bool canNext = CanDrawNext(count, master->DrawLimit, gachaDrawData);
    _okButtonStockView->SetData(*master, !canNext);
    _textNotice->SetText(
        ToText(canNext ? Text::AuditionGachaLetsRecruitCandidates : Text::AuditionGachaLetsDecideResult));
    // With 2 results and a limit of 5, the text announces draw 3 of 5. With 5 results it asks for
    // the selection.
    _textOkButton->SetText(canNext ? ToText(Text::AuditionGachaNextDraw) +
                                         Format(Text::AuditionGachaNextDrawCount, count + 1, master->DrawLimit)
                                   : ToText(Text::AuditionGachaSelect));

    _okButton->gameObject().SetActive(!gachaDrawData.IsDecided);
    _textNotice->gameObject().SetActive(!gachaDrawData.IsDecided);
    // A decided audition skips the lookup, so it hides the reset button just like a draw without a
    // reset row.
    const auto reset = gachaDrawData.IsDecided ? nullptr : AuditionGachaResetMaster::GetOrDefault(master->Id);
    _resetButton->gameObject().SetActive(reset != nullptr);
    if (!reset)
        return;
    // A reset becomes available only when no further draw is possible.
    _resetButton->SetInteractable(!canNext);
    _resetRequiredView->Render({reset->StockId, reset->StockAmount});
}

void GachaResultFooterAuditionView::Awake() {
    // The base attaches the sound of the OK button, so an override has to call it.
    GachaResultFooterBaseView::Awake();
    AddSE(_gachaResultList->OnClick());
    AddSE(_resetButton->OnClick());
}

const Event<>& GachaResultFooterAuditionView::OnGachaResultList() const { return _gachaResultList->OnClick(); }
const Event<>& GachaResultFooterAuditionView::OnGachaReset() const { return _resetButton->OnClick(); }

} // namespace Zav
