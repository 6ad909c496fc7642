#include "client/scenes/gacha/draw/GachaDrawHelper.h"

#include "client/api/ActionLog.h"
#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/links/DeepLinkManager.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/data/reports/EventTracker.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/gacha/GachaTopPresenter.h"
#include "client/scenes/gacha/draw/GachaDrawData.h"
#include "client/scenes/gacha/performance/GachaAnimationPresenter.h"
#include "client/scenes/gacha/results/GachaResultPresenter.h"
#include "client/scenes/gacha/results/GachaResultSelectedCardsPopup.h"
#include "client/scenes/missions/BeginnersMissionPresenter.h"
#include "client/scenes/title/tutorial/TutorialFlows.h"
#include "client/ui/rewards/ConvertedRewardsPopup.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "client/ui/stocks/ConsumeStockPopup.h"
#include "engine/core/Disposable.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/AssetStore.h"
#include "framework/input/InputBlockController.h"
#include "framework/popup/PopupContentBase.h"
#include "shared/services/IGachaService.h"

#include <numeric>

namespace Zav {
namespace {

using enum DefinedGameTextType;
using DrawType = GachaDrawHelper::DrawType;

PerApplication<bool> isRunning;
PerLogin<DateTime> offerDay; ///< the day of the game to which the offered draws and their prices belong

/// Ensures that only one flow runs at a time, so that nothing is paid twice. Converts to false if another flow is
/// running.
class Turn {
  public:
    Turn() : _isMine(!std::exchange(*isRunning, true)) {}
    Turn(const Turn&) = delete;
    Turn& operator=(const Turn&) = delete;
    ~Turn() { End(); }
    void End() {
        if (std::exchange(_isMine, false))
            isRunning = false;
    }
    explicit operator bool() const { return _isMine; }

  private:
    bool _isMine;
};

bool IsDiamond(const StockMaster& stock) { return std::ranges::count(StockMaster::DiamondIds, stock.Id) > 0; }

int CountHeld(const StockMaster& stock) { return stock.GetStockNumOnConsume(Player::Data()->Inventory); }

void UpdatePlayer(const GachaResponse& answer) {
    CardsById cards;
    for (auto& card : answer.Cards)
        if (card)
            cards[card->Id] = card;
    Player::UpdateCards(cards);
    Player::UpdateStocks(answer.Stocks);
    Player::UpdateDuplicateCards(answer.DuplicateCards);
    Player::UpdateInventory(answer.Inventory);
}

void ReportDraw(const GachaDrawMaster& draw) {
    const int cards = std::accumulate(draw.DrawAmounts.begin(), draw.DrawAmounts.end(), 0);
    if (cards == 1 || cards == 10)
        EventTracker::SendEvent(Format("GACHA_{0}", cards));
}

Task<bool> ConfirmInTutorialAsync(GachaDrawMaster::Row draw, DrawType type) {
    const std::string question = type == DrawType::Reroll ? ToText(GachaResultRerollConfirm)
                                 : type == DrawType::DecideResult
                                     ? ToText(FixedGachaWithoutConsume)
                                     : Format(DrawGachaWithoutConsumes, draw->Gacha()->Name);
    const bool isConfirmed =
        co_await Popup().ShowOkCancelPopupAsync(question, "Cancel", type == DrawType::DecideResult ? Decision : Draw);
    if (isConfirmed && TutorialManager::IsTutorialV2())
        TutorialActionId::SendTutorialActionAsync(TutorialActionType::PlayTutorialGachaV2, 20).Forget();
    co_return isConfirmed;
}

std::string GetQuestion(const GachaDrawMaster& draw, DrawType type, const StockMaster& stock, int amount,
                        const FesGachaBuffTriggerMaster* trigger) {
    if (type == DrawType::Reroll) // costs nothing but the cards that are shown
        return ToText(GachaResultRerollConfirm);
    const auto gacha = draw.Gacha();
    const std::string number = IsDiamond(stock) ? std::to_string(amount) + " " : "";
    if (type == DrawType::DecideResult)
        return Format(ConsumeItemsToFixedGacha, number,
                      StockMaster::GetNextConsumeName(stock.Id, Player::Data()->Inventory)) +
               (gacha->IsRerollableGacha() ? ToText(FixedGachaConfirmWarning) : "");
    if (gacha->Type == GachaType::FesRoulette)
        return Format(ConsumeItemsToDrawFesRouletteGacha, number, stock.Name, gacha->Name,
                      trigger ? trigger->Name : "");
    // Only this text has a space between the number and the name.
    return Replace(Format(ConsumeItemsToDrawGacha, number, stock.Name, gacha->Name), "  ", " ");
}

using Pictures = std::vector<std::shared_ptr<Sprite>>;

/// Loads the largest pictures of the performance as soon as the question is open, while the player reads it. Does
/// nothing once the list has no other owner.
Task<> LoadPicturesAsync(std::weak_ptr<Pictures> pictures) {
    co_await Until([pictures] {
        return pictures.expired() || (!Scenes::FindAll<Zarodor::Popup::PopupContentBase>().empty() &&
                                      !Zarodor::Input::InputBlockController::IsBlocking());
    });
    if (pictures.expired())
        co_return;
    std::vector<Task<std::shared_ptr<Sprite>>> loadings;
    for (const char* name :
         {"pictures/ground_1", "pictures/ground_2", "pictures/ground_3", "pictures/interference", "pictures/rays",
          "pictures/thunder", "stages/pictures/beam", "stages/pictures/compass", "stages/pictures/dial",
          "stages/pictures/disc", "stages/pictures/dots", "stages/pictures/guests", "stages/pictures/lanterns",
          "stages/pictures/ring", "stages/pictures/tidewire", "stages/pictures/water"})
        loadings.push_back(AssetStore::BuiltIn()->LoadAsync<Sprite>(std::string("scenes/gacha/performance/") + name));
    auto loaded = co_await WhenAll(std::move(loadings));
    if (const auto target = pictures.lock())
        *target = std::move(loaded);
}

/// Reloads the gacha screen with a new status. Popups close with their screen, so the player may have left the one on
/// which the flow began, such as for the shop, and stays there.
Task<> ReturnToTopAsync(Ptr<Zarodor::Scene::IModule> from) {
    if (!from || SceneManager::IsLoading())
        return Done();
    return SceneManager::BackToAsync<GachaTopPresenter>(
        [](GachaTopPresenter& screen) { return screen.InitializeAsync(GachaTopPresenter::Context()); });
}

/// Returns whether the offers are still valid. Otherwise the player is told, and returns to the new ones.
Task<bool> CheckOffersAsync() {
    if (*offerDay == DateTime() || *offerDay == GameDayOf(DateTimeHelper::Now()))
        co_return true;
    const auto screen = SceneManager::CurrentScene();
    co_await Popup().ShowOkPopupAsync(ProcessInterruptedDueToDateChanged);
    co_await ReturnToTopAsync(screen);
    co_return false;
}

Task<> ShowDecidedAsync(GachaResponse answer, GachaDrawMaster::Row draw) {
    co_await ShowPopupAsync<GachaResultSelectedCardsPopup>(answer, answer.DrawCards, draw, GachaResultFixed, -1);
    co_await ConvertedRewardsPopup::ShowAsync(answer.ConvertedRewards);
}

Task<> ShowDecidedInTutorialAsync(GachaResponse answer, GachaDrawMaster::Row draw) {
    co_await TutorialManager::UpdateServerPhaseAsync(
        TutorialManager::IsTutorialV1() ? TutorialPhase::FinishGacha : TutorialPhase::FinishGachaVersion2);
    co_await ShowDecidedAsync(std::move(answer), std::move(draw));
}

/// Shows the result of a paid draw in any case: if the animation fails, it opens the result screen directly.
Task<> ShowDrawAsync(std::shared_ptr<GachaDrawData> draw) {
    try {
        co_await OpenScreenAsync<GachaAnimationPresenter>(draw);
        co_return;
    } catch (const OperationCanceled&) {
        throw;
    } catch (const std::exception& error) {
        Log::Error(std::string("a draw is shown without its performance: ") + error.what());
    }
    co_await OpenScreenAsync<GachaResultPresenter>(draw);
}

} // namespace

std::pair<StockMaster::Row, int> GachaDrawHelper::GetStockConsumeData(const GachaDrawMaster& drawMaster,
                                                                      bool doDecideResult) {
    if (!doDecideResult && drawMaster.Gacha()->IsNotInstantDecideGacha())
        return {StockMaster::Get(StockMaster::FreeDiamondId), 0};
    return {drawMaster.Stock(), drawMaster.StockAmount};
}

Task<std::pair<bool, int>> GachaDrawHelper::ConfirmAsync(GachaDrawMaster::Row drawMaster, DrawType drawType,
                                                         FesGachaBuffTriggerMaster::Row fesRouletteTrigger) {
    if (TutorialManager::IsTutorialInProgress())
        co_return std::pair(co_await ConfirmInTutorialAsync(drawMaster, drawType), 0);

    const bool doDecideResult = drawType == DrawType::DecideResult;
    const auto [stock, amount] = GetStockConsumeData(*drawMaster, doDecideResult);
    if (CountHeld(*stock) < amount) {
        co_await ShortageStockPopup::ShowAsync(stock, amount);
        co_return std::pair(false, 0);
    }
    co_return co_await ShowPopupAsync<ConsumeStockPopup>(
        ConsumeStockPopupModel{.Text = GetQuestion(*drawMaster, drawType, *stock, amount, fesRouletteTrigger.get()),
                               .StockMaster = stock,
                               .ConsumeNum = amount,
                               .MaxConsumeNum = stock->ConsumeAmount},
        Cancel, doDecideResult ? Decision : Draw);
}

void GachaDrawHelper::MarkOffersAsCurrent() { offerDay = GameDayOf(DateTimeHelper::Now()); }

Task<> GachaDrawHelper::ConfirmAndExecuteAsync(GachaDrawMaster::Row drawMaster, std::vector<int> rouletteIds,
                                               FesGachaBuffTriggerMaster::Row fesRouletteTrigger, bool isReroll) {
    const Turn turn;
    // A redraw is free each day, and must not leave the undecided cards.
    if (!turn || (!isReroll && !co_await CheckOffersAsync()))
        co_return;
    const auto pictures = std::make_shared<Pictures>(); // until the performance has them
    LoadPicturesAsync(pictures).Forget();
    const auto [isConfirmed, chosen] =
        co_await ConfirmAsync(drawMaster, isReroll ? DrawType::Reroll : DrawType::Normal, fesRouletteTrigger);
    if (!isConfirmed)
        co_return;
    const int count = drawMaster->Stock()->ConsumeAmount < 1 ? 1 : chosen;
    auto answer = co_await ApiClient::Create<IGachaService>().DrawGachaAsync(drawMaster->Id, count);
    const Disposing links = DeepLinkManager::Suspend(); // until the performance does
    UpdatePlayer(answer);
    if (!drawMaster->Gacha()->IsRerollableGacha())
        ReportDraw(*drawMaster);
    const bool isHit = answer.IsHitPickupMember;
    co_await ShowDrawAsync(
        std::make_shared<GachaDrawData>(std::move(answer), drawMaster, isHit, count, std::move(rouletteIds)));
}

Task<> GachaDrawHelper::ConfirmSelectAuditionAndExecuteAsync(GachaDrawMaster::Row drawMaster, int sequence,
                                                             std::function<void()> onExecuted) {
    const Turn turn;
    if (!turn)
        co_return;
    const auto screen = SceneManager::CurrentScene();
    if (!(co_await ConfirmAsync(drawMaster, DrawType::DecideResult, nullptr)).first)
        co_return;
    const auto answer = co_await ApiClient::Create<IGachaService>().SelectAuditionAsync(drawMaster->Id, sequence);
    const Disposing links = DeepLinkManager::Suspend();
    UpdatePlayer(answer);
    if (onExecuted)
        onExecuted();
    co_await ShowPopupAsync<GachaResultSelectedCardsPopup>(answer, answer.DrawCards, drawMaster, AuditionGachaSelect,
                                                           sequence);
    co_await ConvertedRewardsPopup::ShowAsync(answer.ConvertedRewards);
    co_await RewardListPopup::ShowAsync(PickupMemberDuplicateBonus, "", answer.PickupMemberDuplicateBonuses);
    co_await ReturnToTopAsync(screen);
}

Task<> GachaDrawHelper::ConfirmDecideRerollableGachaAndExecuteAsync(GachaDrawMaster::Row drawMaster,
                                                                    std::function<void()> onExecuted) {
    Turn turn;
    if (!turn)
        co_return;
    const auto screen = SceneManager::CurrentScene();
    if (!(co_await ConfirmAsync(drawMaster, DrawType::DecideResult, nullptr)).first)
        co_return;
    const auto answer = co_await ApiClient::Create<IGachaService>().DecideRerollableGachaAsync(drawMaster->Id);
    UpdatePlayer(answer); // first, because any later step may fail
    ReportDraw(*drawMaster);
    if (onExecuted)
        onExecuted();
    if (!TutorialManager::IsTutorialInProgress()) {
        const Disposing links = DeepLinkManager::Suspend();
        co_await ShowDecidedAsync(answer, drawMaster);
        co_return co_await ReturnToTopAsync(screen);
    }
    // The result cannot be decided a second time, so the title must resume the tutorial after an error.
    co_await TutorialFlows::OrReturnToTitleAsync(ShowDecidedInTutorialAsync(answer, drawMaster));
    turn.End(); // released early, because the tutorial continues for a long time
    if (TutorialManager::IsTutorialV1())
        co_return co_await SceneManager::BackToAsync<BeginnersMissionPresenter>();
    TutorialActionId::SendTutorialActionAsync(TutorialActionType::ConfirmTutorialGachaResultV2, drawMaster->Id)
        .Forget();
    co_await TutorialFlows::OrReturnToTitleAsync(TutorialFlows::OpenTutorialLiveV2Async());
}

Task<> GachaDrawHelper::ConfirmAuditionResetAndExecuteAsync(GachaDrawMaster::Row drawMaster,
                                                            std::function<void()> onExecuted) {
    const Turn turn;
    if (!turn)
        co_return;
    const auto price = AuditionGachaResetMaster::GetOrDefault(drawMaster->Id);
    if (!price)
        co_return;
    const auto screen = SceneManager::CurrentScene();
    const auto stock = price->Stock();
    const std::string gacha = drawMaster->Gacha()->Name;
    const std::string cost =
        price->StockAmount < 2 ? stock->Name : Format(AmountAndName, price->StockAmount, stock->Name);
    if (!co_await ConsumeStockPopup::ConfirmAsync({.Text = Format(ConsumeItemsToResetAuditionGacha, cost, gacha),
                                                   .StockMaster = stock,
                                                   .ConsumeNum = price->StockAmount},
                                                  CountHeld(*stock)))
        co_return;
    Player::UpdateInventory(co_await ApiClient::Create<IGachaService>().ResetAuditionAsync(drawMaster->Id));
    if (onExecuted)
        onExecuted();
    co_await Popup().ShowOkPopupAsync(Format(ResetAuditionGacha, gacha));
    co_await ReturnToTopAsync(screen);
}

} // namespace Zav
