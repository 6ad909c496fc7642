/*
 * Runs the result screen of a gacha: it shows the drawn cards, then a chain of bonus popups, and
 * lets the player draw again, decide, share or go back. InitializeAsync chooses the draw data,
 * connects one of two footers and fills the carousel. FinishOpenAsync then plays the reveal, and
 * the callback at its end starts the popups. The steps share _gachaDrawData, whose IsFirstView,
 * IsDecided and CanCashBack flags select what is shown and asked.
 */
#include "client/scenes/gacha/results/GachaResultPresenter.h"

#include "client/api/ActionLog.h"
#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/PopupButtonElements.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/popups/SimplePopup.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sharing/SocialConnectorHelper.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/account/PerLogin.h"
#include "client/data/player/Player.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/gacha/GachaTopPresenter.h"
#include "client/scenes/gacha/bonuses/GachaSelectBonusListPopup.h"
#include "client/scenes/gacha/draw/GachaDrawData.h"
#include "client/scenes/gacha/draw/GachaDrawHelper.h"
#include "client/scenes/gacha/results/AuditionGachaResultListPopUp.h"
#include "client/scenes/gacha/results/GachaResultFooters.h"
#include "client/scenes/gacha/results/GachaResultInfoCarousel.h"
#include "client/scenes/gacha/roulette/GachaRandomBonusPanel.h"
#include "client/scenes/gacha/roulette/GachaRoulettePanel.h"
#include "client/ui/modules/BackButtonModule.h"
#include "client/ui/modules/BackgroundModule.h"
#include "client/ui/modules/MenuButtonModule.h"
#include "client/ui/modules/StatusHeaderBillingModule.h"
#include "client/ui/modules/TitleHeaderModule.h"
#include "client/ui/popups/RecordPopups.h"
#include "client/ui/rewards/ConvertedRewardsPopup.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "client/ui/stocks/StockElements.h"
#include "shared/masters/CampaignMasters.h"
#include "shared/masters/FesGachaMasters.h"
#include "shared/masters/RewardMaster.h"
#include "shared/services/IGachaService.h"

COMPONENT(Zav::GachaResultPresenter)

namespace Zav {

using Text = DefinedGameTextType;

/// Keeps the menu and all popups above undecided cards from opening other screens.
class UndecidedGachaResult : public Component, public ZavPopupContentBase::ProhibitMoveSceneFromPopup {};

namespace {

/// The newest preliminary results by draw. The server decides these, whichever result the player looks at.
PerLogin<std::map<int, std::shared_ptr<GachaDrawData>>> newestResults;

// A draw that is decided at once is returned as it is. For the others, a first view replaces the
// stored result and a later view gets the stored one: if a reroll B followed A, opening A again
// shows B.
std::shared_ptr<GachaDrawData> GetNewest(std::shared_ptr<GachaDrawData> draw) {
    if (!draw->Master->Gacha()->IsNotInstantDecideGacha())
        return draw;
    auto& newest = (*newestResults)[draw->Master->Id];
    if (draw->IsFirstView || !newest)
        newest = std::move(draw);
    return newest;
}

// One draw with roulette targets is enough, even if the current draw has none.
bool HasRoulette(const GachaMaster& gacha) {
    return std::ranges::any_of(gacha.GetDraws(), [](auto& draw) { return !draw->RouletteTargetIds.empty(); });
}

// Adds up the limits of the gacha's draws: limits of 1, 1 and 3 make 5 steps.
int CountSteps(const GachaMaster& gacha) {
    int total = 0;
    for (const auto& draw : gacha.GetDraws())
        total += draw->DrawLimit;
    return total;
}

} // namespace

DEFINE_FIELDS(GachaResultPresenter, _infoCarousel, _normalFooter, _auditonFooter, _roulettePanel, _randomBonusPanel,
              _shareButton, _shareCampaignObject, _cashBackItemIcon, _cashBackCampaignText)

std::vector<Zarodor::Scene::ModuleField> GachaResultPresenter::GetModuleFields() {
    return JoinModuleFields(
        {_backgroundModule, _backButtonModule, _titleHeaderModule, _statusHeaderModule, _menuButtonModule},
        FadeModuleBase::GetModuleFields());
}

GachaMaster::Row GachaResultPresenter::Gacha() const { return _gachaDrawData->Master->Gacha(); }
// Counts results, not cards: an entry of AuditionCards is the card list of one result.
int GachaResultPresenter::AuditionCount() const { return int(_gachaDrawData->Response.AuditionCards.size()); }
bool GachaResultPresenter::CanAuditionGoOn() const {
    return GachaResultFooterBaseView::CanDrawNext(AuditionCount(), _gachaDrawData->Master->DrawLimit, *_gachaDrawData);
}

// ---- opening

Task<> GachaResultPresenter::InitializeAsync(std::shared_ptr<GachaDrawData> gachaDrawData) {
    _gachaDrawData = GetNewest(std::move(gachaDrawData));
    const auto gacha = Gacha();
    // Fixed when the screen opens. A later decision changes IsDecided in the draw data but not
    // this flag, so OnBackAsync looks at both.
    _mustDecide = gacha->IsRerollableGacha() && !_gachaDrawData->IsDecided;
    if (_mustDecide)
        PreventLeaving();
    _titleHeaderModule->UpdateData(Text::Gacha, Text::Result);
    AddSE(_backButtonModule->OnClickInScene(), OutgameSE::PrevButton)
        .Subscribe([this] { OnBackAsync().Forget(); })
        .AddTo(*this);
    BindFooter();
    AddSE(_shareButton->OnClick()).Subscribe([this] { ShareAsync().Forget(); });
    ShowCashBackCampaign();
    // The two panels are loaded just for gachas that use them, and before the reveal, because the
    // popups after it spin them. TryAsync lets the screen open even if one fails.
    if (HasRoulette(*gacha))
        co_await TryAsync(*this, [this] { return _roulettePanel->InitializeAsync(); });
    if (gacha->RandomBonusMaxValue != 0)
        co_await TryAsync(*this, [this] { return _randomBonusPanel->InitializeAsync(); });

    const auto results = GetCarouselData();
    co_await _infoCarousel->SetDataAsync(results);
    // A first view starts at the newest result, which is the last. A later view returns to the
    // stored page, clamped to the existing ones: with three results, 5 becomes 2. Without results,
    // last is -1 and there is no jump.
    if (const int last = int(results.size()) - 1; last >= 0)
        _infoCarousel->Jump(_gachaDrawData->IsFirstView ? last : std::clamp(_gachaDrawData->ResultIndex, 0, last));
    _infoCarousel->OnSelectedChanged().Subscribe([this](int index) { OnResultSelected(index); }).AddTo(*this);

    // A draw that is decided later updates the mileage in WhenDecided instead, and a repeated view
    // must not play the gauge again.
    if (!gacha->IsNotInstantDecideGacha() && _gachaDrawData->IsFirstView)
        UpdateMileageAsync(_gachaDrawData->DrawDate, false).Forget();
    _statusHeaderModule->RenderRequiredStockItems({_gachaDrawData->Master->StockId});
    // Comes last, because the carousel data, the jump and the mileage update above depend on
    // IsFirstView.
    _gachaDrawData->UpdateFirstViewFlag();
}

void GachaResultPresenter::PreventLeaving() {
    _menuButtonModule->DisableHome(); // the menu stays, because its gifts may pay for the cards
    // AddTo ties the suspension to this screen, so links work again when it is gone.
    DeepLinkManager::Suspend().AddTo(*this);
    // The component has no code of its own. Its base class is the mark that makes popups stay on
    // this screen.
    gameObject().AddComponent<UndecidedGachaResult>();
}

void GachaResultPresenter::BindFooter() {
    // Just the footer in use is initialized and connected. Code that refreshes the normal footer
    // later has to check for an audition first.
    const bool isAudition = Gacha()->IsAuditionGacha();
    _normalFooter->gameObject().SetActive(!isAudition);
    _auditonFooter->gameObject().SetActive(isAudition);
    if (isAudition) {
        _auditonFooter->Initialize(*_gachaDrawData);
        _auditonFooter->OnOkButtonClick().Subscribe([this] { OnAuditionOk(); });
        _auditonFooter->OnGachaResultList().Subscribe([this] { ShowResultListAsync().Forget(); });
        _auditonFooter->OnGachaReset().Subscribe([this] {
            // The callback holds the draw data itself and not this screen, so the decision is
            // recorded even if the screen has been closed by then.
            GachaDrawHelper::ConfirmAuditionResetAndExecuteAsync(_gachaDrawData->Master, [draw = _gachaDrawData] {
                draw->IsDecided = true;
            }).Forget();
        });
        return;
    }
    _normalFooter->Initialize(*_gachaDrawData);
    _normalFooter->OnOkButtonClick().Subscribe([this] { OnOk(); });
    // Shares its handler with the OK button; OnOk tells the two cases apart by _mustDecide.
    _normalFooter->OnRerollDecideButton().Subscribe([this] { OnOk(); });
    _normalFooter->OnOneMoreButtonClick().Subscribe([this] { DrawOneMore(false); });
    _normalFooter->OnRerollButtonClick().Subscribe([this] { DrawOneMore(true); });
}

void GachaResultPresenter::ShowCashBackCampaign() {
    _shareCampaignObject->SetActive(_gachaDrawData->CanCashBack);
    if (!_gachaDrawData->CanCashBack)
        return;
    const auto stock = StockMaster::Get(_gachaDrawData->Master->ShareCashBackStockId);
    BindFramelessIconAsync(*stock, *_cashBackItemIcon).Forget();
    _cashBackCampaignText->SetText(
        ToText(stock->Category == StockCategory::Diamond ? Text::DiamondGet : Text::ItemGet));
}

std::vector<GachaResultInfoCarouselCellData> GachaResultPresenter::GetCarouselData() {
    const auto& [response, master] = std::tie(_gachaDrawData->Response, _gachaDrawData->Master);
    const bool isFirstView = _gachaDrawData->IsFirstView, isDecided = _gachaDrawData->IsDecided;
    // A first view runs the whole popup chain, which ends with the share offer. A later view goes
    // straight to that offer, so bonuses are not announced twice.
    const auto onShown = [this, isFirstView] { (isFirstView ? ShowPopupsAsync() : ConfirmShareAsync()).Forget(); };
    if (!Gacha()->IsAuditionGacha())
        return {{response, response.DrawCards, master, onShown, isDecided}};
    std::vector<GachaResultInfoCarouselCellData> results;
    // Without a callback, a result is shown complete, with no reveal.
    for (const auto& cards : response.AuditionCards)
        results.push_back({response, cards, master, nullptr, isDecided});
    // Only the newest result is revealed and starts the popups. With three results, the first two
    // pages are complete at once and the third plays.
    if (!results.empty())
        results.back().OnShowCardAnimation = onShown;
    return results;
}

void GachaResultPresenter::OnResultSelected(int index) {
    _sequence = index;
    // Moving to another result cancels the token of the running reveal. The source is empty until
    // FinishOpenAsync creates it.
    if (_animationCancelTokenSource)
        _animationCancelTokenSource->Cancel();
    _gachaDrawData->UpdateResultIndex(index);
    // For the second of three results, index 1 gives "2/3" before the word for result.
    if (Gacha()->IsAuditionGacha())
        _titleHeaderModule->UpdateData(Text::Gacha,
                                       Format("{0}/{1} {2}", index + 1, AuditionCount(), ToText(Text::Result)));
}

Task<> GachaResultPresenter::OpenAsync() {
    return WhenAll(FadeModuleBase::OpenAsync(), _backgroundModule->ShowAsync(BackgroundModule::Mode::Basic));
}

Task<> GachaResultPresenter::FinishOpenAsync() {
    // The guard lasts to the end of this method, so links stay suspended until the reveal is over.
    const Disposing links = DeepLinkManager::Suspend().AddTo(*this);
    if (TutorialManager::IsTutorialInProgress()) {
        constexpr int ResultIsShown = 30;
        _backButtonModule->SetInteractable(true);
        // The report is not awaited, so the reveal doesn't depend on the server's answer.
        if (TutorialManager::IsTutorialV2())
            TutorialActionId::SendTutorialActionAsync(TutorialActionType::PlayTutorialGachaV2, ResultIsShown).Forget();
    }
    co_await FadeModuleBase::FinishOpenAsync();
    // The source is created after the fade, just before its token is needed, and replaces an
    // earlier one.
    _animationCancelTokenSource.emplace();
    co_await _infoCarousel->PlayShowAnimationAsync(_animationCancelTokenSource->Token());
}

// ---- after the first reveal

Task<> GachaResultPresenter::ShowPopupsAsync() {
    // The chain waits on many popups while ChooseSelectBonusAsync changes the stored response. The
    // two steps that read lists from it directly use this copy.
    const GachaResponse response = _gachaDrawData->Response;
    const std::vector<std::function<Task<>()>> steps{
        [=] {
            return RewardListPopup::ShowAsync(Text::PickupMemberDuplicateBonus, "",
                                              response.PickupMemberDuplicateBonuses);
        },
        [this] { return ShowExtraBonusesAsync(); },
        [this] { return ShowDrawBonusStocksAsync(); },
        [this] { return ChooseSelectBonusAsync(); },
        [this] { return ShowRouletteAsync(); },
        [this] { return ShowAuditionLimitAsync(); },
        [this] { return ShowRandomBonusAsync(); },
        [this] { return ShowPickupHitAsync(); },
        [=] { return ConvertedRewardsPopup::ShowAsync(response.ConvertedRewards, false); },
        [this] { return ConfirmShareAsync(); },
    };
    // A step starts when the one before it has finished, so the popups don't overlap. TryAsync
    // keeps a failed step from dropping the rest, including the share offer at the end.
    for (const auto& step : steps)
        co_await TryAsync(*this, step);
}

Task<> GachaResultPresenter::ShowExtraBonusesAsync() {
    std::vector<Reward> rewards;
    // Ids without master data are passed over, and one detail can add several rewards.
    for (int detailId : _gachaDrawData->Response.ReceivedExtraBonusDetailIds)
        if (const auto detail = GachaExtraBonusDetailMaster::GetOrDefault(detailId))
            for (int rewardId : detail->RewardIds)
                if (const auto reward = RewardMaster::GetOrDefault(rewardId))
                    rewards.push_back(ToReward(*reward));
    return RewardListPopup::ShowAsync(Text::GetGachaBonus, "", std::move(rewards));
}

Task<> GachaResultPresenter::ShowDrawBonusStocksAsync() {
    const auto draw = _gachaDrawData->Master;
    // The ids and amounts are read in pairs, so the shorter list decides: three ids with two
    // amounts give two lines.
    const size_t count = std::min(draw->BonusStockIds.size(), draw->BonusStockAmounts.size());
    // A draw without a price shows no bonus stocks.
    if (count == 0 || draw->StockAmount <= 0)
        co_return;
    const int drawCount = _gachaDrawData->DrawCount;
    const auto popup = co_await PopupCreator::CreateAsync<SimplePopup>();
    popup->SetTitle(Text::GetGachaBonus);
    std::string text;
    for (size_t i = 0; i < count; ++i)
        text += Format(Text::GetStockAmount, StockMaster::Get(draw->BonusStockIds[i])->Name,
                       drawCount * draw->BonusStockAmounts[i]) +
                "\n";
    co_await popup->AddTextAsync(text);
    for (size_t i = 0; i < count; ++i) {
        const auto stock = StockMaster::Get(draw->BonusStockIds[i]);
        // The bonus is granted per draw: 2 draws with 5 items each give 10.
        const int amount = drawCount * draw->BonusStockAmounts[i];
        const auto change = co_await popup->AddComponentAsync<ConsumeStockElement>();
        // The element is made for spending, so a gain is passed as a negative amount, and the gain
        // is taken off the held number to get the amount before it. With 120 held and a bonus of
        // 20, it receives -20 and 100.
        change->Render(*stock, -amount, stock->GetStockNumOnConsume(Player::Data()->Inventory) - amount);
    }
    co_await popup->AddCloseButtonAsync();
    co_await popup->ShowAsync();
    // Waiting for the popup to close keeps the next step from opening over it.
    co_await popup->WaitHideAsync();
}

Task<> GachaResultPresenter::ChooseSelectBonusAsync() {
    const auto status = _gachaDrawData->Response.SelectBonusCount;
    const int taken = _gachaDrawData->Response.SelectGachaBonusCounts;
    const auto gacha = Gacha();
    // This check has to stay ahead of the popup, which dereferences the optional status.
    if (!GachaSelectBonusListPopup::IsDue(*gacha, status))
        co_return;
    const auto [left, chosen] = co_await ShowPopupAsync<GachaSelectBonusListPopup>(taken, *status, gacha);
    // The remaining and chosen counts go back into the draw data, because the footer below and
    // later visits read them there.
    _gachaDrawData->Response.SelectBonusCount = left;
    _gachaDrawData->Response.SelectGachaBonusCounts = chosen;
    // The footer was filled before the choice, so it is initialized again with the new counts. An
    // audition doesn't use this footer.
    if (!gacha->IsAuditionGacha())
        _normalFooter->Initialize(*_gachaDrawData);
}

Task<> GachaResultPresenter::ShowRouletteAsync() {
    const auto gacha = Gacha();
    if (!HasRoulette(*gacha))
        co_return;
    std::vector<GachaRouletteMaster::Row> collected;
    // These were collected by earlier draws; DrawOneMore adds the latest hit to the list that it
    // passes on. Unknown ids are left out.
    for (int id : _gachaDrawData->RouletteIds)
        if (const auto roulette = GachaRouletteMaster::GetOrDefault(id))
            collected.push_back(roulette);
    const auto hit = GachaRouletteMaster::GetOrDefault(_gachaDrawData->Response.RouletteId);
    // Nothing spins without a hit. The stock items among the collected roulettes are listed
    // instead.
    if (!hit) {
        std::vector<Reward> presents;
        for (const auto& roulette : collected)
            if (roulette->IsStock())
                presents.push_back({RewardCategory::Stock, roulette->TargetId, roulette->EffectValue});
        co_return co_await RewardListPopup::ShowAsync(Text::GachaRoulettePresent, "", presents);
    }
    const auto draw = _gachaDrawData->Master;
    const int totalSteps = CountSteps(*gacha);
    // The panel first shows the earlier hits, and the new one is given to SpinAsync alone, so the
    // result isn't visible before the spin.
    _roulettePanel->Show(draw, totalSteps, collected);
    co_await _roulettePanel->SpinAsync(draw, totalSteps, hit);
}

Task<> GachaResultPresenter::ShowAuditionLimitAsync() {
    // The message appears when the audition has no further draw. While OK can still draw, this
    // step does nothing.
    if (!Gacha()->IsAuditionGacha() || CanAuditionGoOn())
        return Done();
    return Popup().ShowOkPopupAsync(Text::AuditionGachaReachMaxDrawLimit, "Close");
}

Task<> GachaResultPresenter::ShowRandomBonusAsync() {
    const int hitId = _gachaDrawData->Response.RandomBonusId;
    // The panel was loaded in InitializeAsync for gachas with a random bonus; an id of 0 or less
    // means that there is nothing to spin.
    return hitId > 0 ? _randomBonusPanel->SpinAsync(Gacha()->RandomBonusStockId, hitId) : Done();
}

Task<> GachaResultPresenter::ShowPickupHitAsync() {
    if (!Gacha()->IsRemasterGacha() || !_gachaDrawData->Response.IsHitPickupMember)
        return Done();
    return Popup().ShowOkPopupAsync(Text::HitPickupMember);
}

// ---- sharing

Task<> GachaResultPresenter::ConfirmShareAsync() {
    // The flag is cleared once the refund has been used, so the offer doesn't return on a later
    // view.
    if (!_gachaDrawData->CanCashBack)
        co_return;
    const auto popup = co_await CreateCampaignPopupAsync(Gacha());
    const auto share = co_await popup->CreateComponentToBottomAreaAsync<ShareButtonElement>();
    AddSE(share->Button().OnClick()).Subscribe([this, popup] { ShareInsteadOfAsync(popup).Forget(); }).AddTo(*this);
    co_await popup->ShowAsync();
}

Task<> GachaResultPresenter::ShareInsteadOfAsync(Ptr<SimplePopup> offer) {
    // The offer has to be hidden first, or it would be in the screenshot.
    co_await offer->HideAsync();
    co_await ShareAsync();
}

Task<> GachaResultPresenter::ShareAsync() {
    // A second tap during a share returns here. The guard below clears the flag on each way out,
    // also when an exception ends the share.
    if (std::exchange(_isSharing, true))
        co_return;
    const Disposing end = Disposable([this] { _isSharing = false; });
    if (_gachaDrawData->CanCashBack)
        co_return co_await ShareWithCashBackAsync();
    co_await SocialConnectorHelper::ShareWithScreenshotAsync(Text::ShareGachaResult, "", {},
                                                             {Player::Data()->Profile->Nickname, Gacha()->Name});
}

Task<> GachaResultPresenter::ShareWithCashBackAsync() {
    const auto draw = _gachaDrawData->Master;
    const auto answer =
        co_await ApiClient::Create<IGachaService>().CashBackAndResultAsync(_gachaDrawData->Response.LogId);
    const auto stock = StockMaster::Get(draw->ShareCashBackStockId);
    // The refund as a whole percentage of the price, rounded down: 100 of 300 gives 33. The
    // widening comes before the multiplication so that it can't overflow an int, and a price of 0
    // gives 0 instead of a division by zero.
    const int64_t percentage = draw->StockAmount == 0 ? 0 : int64_t(answer.CashBackAmount) * 100 / draw->StockAmount;
    const std::string marker = stock->Category == StockCategory::Diamond ? ToText(Text::DiamondEmoji) : "";
    // A text of the draw's own takes precedence over the general one.
    const GameText text =
        draw->ShareCashBackText.empty() ? Text::ShareGachaResultCashBack : GameText(draw->ShareCashBackText);
    // The server has already granted the refund, so a failure to share is only reported.
    co_await TryAsync(*this, [=] {
        return SocialConnectorHelper::ShareWithScreenshotAsync(text, "", {},
                                                               {stock->Name, std::to_string(percentage), marker});
    });
    // Cleared after the server call, whether or not the share worked, so the next share takes the
    // plain path. If the call itself throws, the flag stays set and the player can try again.
    _gachaDrawData->UpdateCashBackFlag(false);
    _shareCampaignObject->SetActive(false);
    if (answer.IsSuccess)
        co_await Popup().ShowOkPopupAsync(Format(Text::GachaCashBackResult, stock->Name, answer.CashBackAmount));
}

// ---- continuing

Task<> GachaResultPresenter::OnBackAsync() {
    // Stops a second tap while the question below is open. The guard resets the flag when the
    // method ends, so a player who cancels can go back later.
    if (std::exchange(_isLeaving, true))
        co_return;
    const Disposing end = Disposable([this] { _isLeaving = false; });
    if (_animationCancelTokenSource)
        _animationCancelTokenSource->Cancel();
    // Going back asks for confirmation while a rerollable result is undecided. A draw decided
    // since the screen opened skips the question.
    if (_mustDecide && !_gachaDrawData->IsDecided &&
        !co_await Popup::ForDeletion().ShowOkCancelPopupAsync(Text::GachaResultCancellConfirm, "Cancel", Text::Decide))
        co_return;
    SceneManager::BackToAsync<GachaTopPresenter>([](GachaTopPresenter& screen) {
        return screen.InitializeAsync(GachaTopPresenter::Context());
    }).Forget();
}

// Without a pending decision, OK does the same as the back button.
void GachaResultPresenter::OnOk() {
    if (_mustDecide)
        GachaDrawHelper::ConfirmDecideRerollableGachaAndExecuteAsync(_gachaDrawData->Master, WhenDecided()).Forget();
    else
        OnBackAsync().Forget();
}

void GachaResultPresenter::DrawOneMore(bool isReroll) {
    const GachaResponse& response = _gachaDrawData->Response;
    // Works on a copy, so the current draw data stays unchanged if the player cancels. Collected
    // ids 3 and 5 with a new hit 8 are passed on as 3, 5, 8.
    std::vector<int> rouletteIds = _gachaDrawData->RouletteIds;
    if (response.RouletteId > 0)
        rouletteIds.push_back(response.RouletteId);
    // The trigger is found from the gauge as this draw left it.
    const auto trigger = FesGachaBuffTriggerMaster::GetNextTrigger(*Gacha(), response.FesGachaGaugeAmount);
    GachaDrawHelper::ConfirmAndExecuteAsync(_gachaDrawData->Master, rouletteIds, trigger, isReroll).Forget();
}

void GachaResultPresenter::OnAuditionOk() {
    // While draws remain, OK draws again. After that it accepts the result on the current page,
    // whose index OnResultSelected keeps in _sequence.
    if (CanAuditionGoOn())
        DrawOneMore(false);
    else
        GachaDrawHelper::ConfirmSelectAuditionAndExecuteAsync(_gachaDrawData->Master, _sequence, WhenDecided())
            .Forget();
}

Task<> GachaResultPresenter::ShowResultListAsync() {
    // A copy, because the method waits for the popup and the shared draw data may change
    // meanwhile.
    const GachaDrawData draw = *_gachaDrawData;
    const auto popup = co_await PopupCreator::CreateAsync<AuditionGachaResultListPopUp>();
    popup->OnSelected()
        .Subscribe([this, popup](const AuditionGachaResultListCellData& chosen) {
            popup->HideAsync().Forget();
            _infoCarousel->Select(chosen.Sequence);
        })
        .AddTo(*this);
    co_await popup->ShowAsync(draw.Response, draw.Response.AuditionCards, draw.Master);
}

Task<> GachaResultPresenter::UpdateMileageAsync(DateTime rateDate, bool requestPointUpdate) {
    // Taken before the wait, because the screen may be destroyed during it. The check afterwards
    // has to come before members are used again.
    const CancellationToken destroyed = DestroyToken();
    if (requestPointUpdate)
        co_await _statusHeaderModule->RequestMileagePointUpdateAsync();
    destroyed.ThrowIfCanceled();
    const auto& draw = _gachaDrawData->Master;
    // Only draws paid with a diamond stock move the gauge. The campaign rate is that of rateDate:
    // the draw's date for an instant result, the time of the decision for a later one.
    if (std::ranges::count(StockMaster::DiamondIds, draw->StockId) > 0)
        _statusHeaderModule->PlayGaugeAnimation(GetValue(CampaignCategory::Mileage, rateDate, draw->StockAmount));
}

std::function<void()> GachaResultPresenter::WhenDecided() {
    // The screen may be gone when the decision is complete. The draw data is kept alive by the
    // capture and is marked in either case; the mileage is updated only if the screen still
    // exists.
    return [self = Ptr<GachaResultPresenter>(*this), draw = _gachaDrawData] {
        draw->IsDecided = true;
        if (self)
            self->UpdateMileageAsync(DateTimeHelper::Now(), true).Forget();
    };
}

} // namespace Zav

COMPONENT(Zav::UndecidedGachaResult)
