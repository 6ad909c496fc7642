#include "client/scenes/gacha/GachaTopPresenter.h"

#include "client/api/ActionLog.h"
#include "client/api/ApiClient.h"
#include "client/app/EventRenewal.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/NewDay.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/saves/GachaSaveData.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/gacha/bonuses/GachaBonusCheckPopup.h"
#include "client/scenes/gacha/bonuses/GachaBonusGauge.h"
#include "client/scenes/gacha/bonuses/GachaSelectBonusListPopup.h"
#include "client/scenes/gacha/details/GachaDetailPopup.h"
#include "client/scenes/gacha/details/GachaPickupCardPopup.h"
#include "client/scenes/gacha/draw/GachaDrawData.h"
#include "client/scenes/gacha/draw/GachaDrawHelper.h"
#include "client/scenes/gacha/remaster/RemasterGachaDetailPopup.h"
#include "client/scenes/gacha/remaster/RemasterGachaPickupSelectPresenter.h"
#include "client/scenes/gacha/remaster/RemasterGachaSelectBonusMemberViewPresenter.h"
#include "client/scenes/gacha/results/GachaResultPresenter.h"
#include "client/scenes/gacha/roulette/GachaFixedEffectRoulettePanel.h"
#include "client/scenes/gacha/top/DrawButtons.h"
#include "client/scenes/gacha/top/GachaButton.h"
#include "client/scenes/gacha/top/GachaCarousel.h"
#include "client/scenes/gacha/top/GachaTopAuditionView.h"
#include "client/scenes/gacha/top/GachaTopBackground.h"
#include "client/scenes/gacha/top/GachaTopModel.h"
#include "client/scenes/gacha/top/GachaTopRemasterSelectPickUpView.h"
#include "client/scenes/gacha/top/GachaTopSlidingWindow.h"
#include "client/ui/controls/Marquee.h"
#include "client/ui/effects/CanvasHider.h"
#include "client/ui/modules/BackButtonModule.h"
#include "client/ui/modules/MenuButtonModule.h"
#include "client/ui/modules/StatusHeaderBillingModule.h"
#include "client/ui/navigation/NavigationGadgetData.h"
#include "client/ui/popups/RecordPopups.h"
#include "client/ui/rewards/RewardIcon.h"
#include "engine/core/Log.h"
#include "engine/ui/layout/AspectRatioFitter.h"
#include "framework/assetmanagement/RevisionManager.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/RewardMaster.h"
#include "shared/services/IGachaService.h"

using namespace Zav;

COMPONENT(Zav::GachaTopPresenter)

HREF_TARGET(Scene, "GachaTop", [](const HrefValue& value) {
    if (const auto gachaId = value.Number(1))
        GachaSaveData::Load().UpdateFirstGachaId(*gachaId);
    return GachaTopPresenter::LoadAsync({});
})

namespace Zav {
namespace {

using Zarodor::Extensions::GetOrDefault;
using enum DefinedGameTextType;

bool HasBonusStock(const GachaMaster& gacha) {
    return std::ranges::any_of(
        gacha.GetDraws(), [](auto& draw) { return !draw->BonusStockIds.empty() && !draw->BonusStockAmounts.empty(); });
}

/// A gacha without any draws left is not listed, so it would count as new forever.
void MarkUnlistedAsSeen(const GachaTopModel& model) {
    auto seen = GachaSaveData::Load();
    for (const auto& gacha : GachaSaveData::GetValidAndVisibleGachaMasters())
        if (std::ranges::count(model.GachaMasters(), gacha->Id, &GachaMaster::Id) == 0)
            seen.CheckedGachaIDs.insert(gacha->Id);
    seen.Save();
}

} // namespace

std::vector<Zarodor::Scene::ModuleField> GachaTopPresenter::GetModuleFields() {
    return {_backButtonModule, _statusHeaderModule, _menuButtonModule};
}

GachaMaster::Row GachaTopPresenter::Selected() const { return _model ? _model->SelectedGachaMaster.Value() : nullptr; }

// ---- opening

Task<> GachaTopPresenter::LoadAsync(Context context) {
    return OpenScreenAsync<GachaTopPresenter>(std::make_shared<Context>(context));
}

Task<> GachaTopPresenter::InitializeAsync(std::shared_ptr<Context> context) {
    NavigationGadgetData::Instance().SetTransitionStatus(true);
    const Disposing transition{Disposable([] { NavigationGadgetData::Instance().SetTransitionStatus(false); })};
    ReloadOnNewDay(*this);
    RenewWithTermsOf<GachaMaster>(*this);
    _status = std::make_shared<GachaStatus>(co_await ApiClient::Create<IGachaService>().GetStatusAsync());
    GachaDrawHelper::MarkOffersAsCurrent();
    GachaSaveData::UpdateEndDate(_status->OverrideEndDate);
    _model = std::make_shared<GachaTopModel>(_status, context->ForceSelectLastCheckedGachaIndex);
    context->ForceSelectLastCheckedGachaIndex = true;
    MarkUnlistedAsSeen(*_model);

    const bool isEmpty = _model->GachaMasters().empty();
    _emptyMessage->SetActive(isEmpty);
    _interactableUiCanvasGroup->gameObject().SetActive(!isEmpty);
    if (isEmpty)
        co_return;
    _carousel->SetCheckedIds(GachaSaveData::Load().CheckedGachaIDs);
    // Looping would repeat a single gacha, such as the tutorial's.
    _carousel->SetLoops(_model->GachaMasters().size() > 1);
    _carousel->SetData(_model->GachaMasters());
    _carousel->Jump(_model->SelectedGachaIndex());
    _carousel->OnSelectedChanged().Subscribe([this](int index) { _model->SetSelectedGachaIndex(index); }).AddTo(*this);
    BindButtons();
    BindModel();
    co_await _fesGachaPanel->InitializeAsync();
    _fesGachaPanel->InitializeConfirmation();
    _isBackgroundDue = false; // the next line shows it
    co_await _background->SetCharacterImageAsync(_model);
}

void GachaTopPresenter::BindButtons() {
    AddSE(_infoButton->OnClick()).Subscribe([this] { ShowDetailAsync().Forget(); });
    SetShowPopup<GachaPickupCardPopup>(AddSE(_pickupCardsButton->OnClick()), [this](GachaPickupCardPopup& popup) {
        return popup.ShowAsync(_model->PickupCards());
    });
    for (const auto& button : {_illustChangeButton, _illustChangeCoverButton})
        AddSE(button->OnClick()).Subscribe([this] { ShowNextIllust(); });
    AddSE(_costumeButton->OnClick()).Subscribe([this] { ToggleCostume(); });
    AddSE(_campaignButton->OnClick()).Subscribe([this] {
        Hold([gacha = Selected()](Held) -> Task<> {
            co_await (co_await CreateCampaignPopupAsync(gacha))->ShowAsync();
        }).Forget();
    });
    AddSE(_bonusStockCheckButton->OnClick()).Subscribe([this] { ShowBonusesAsync().Forget(); });
    SetLoadScene<RemasterGachaSelectBonusMemberViewPresenter>(
        AddSE(_remasterGachaSelectBonusButton->OnClick()),
        // Going back runs this again, when the top is gone.
        [self = Ptr<GachaTopPresenter>(this), gacha = std::make_shared<GachaMaster::Row>()](auto& screen) {
            if (const auto selected = self ? self->Selected() : nullptr)
                *gacha = selected;
            return screen.InitializeAsync(*gacha);
        });
    _auditionView->OnClickResult()
        .Subscribe([this](const GachaDrawMaster::Row& draw) { ShowAuditionResultAsync(draw).Forget(); })
        .AddTo(*this);
    _remasterSelectView->OnClickSelectMember()
        .Subscribe([](const GachaTopRemasterSelectPickUpView::Selection& selection) {
            OpenScreenAsync<RemasterGachaPickupSelectPresenter>(selection.first->Gacha(),
                                                                std::make_shared<std::vector<int>>(selection.second))
                .Forget();
        })
        .AddTo(*this);
    AddSE(_backButtonModule->OnClickInScene(), OutgameSE::PrevButton)
        .Subscribe([this] {
            _cardFitter->SetEnabled(false);
            BackButtonModule::CheckAndBack();
        })
        .AddTo(*this);
}

void GachaTopPresenter::BindModel() {
    _model->IsLive2DMode.Subscribe([this] { _isBackgroundDue = true; }).AddTo(*this);
    _model->ShowCard.Subscribe([this] { _isBackgroundDue = true; }).AddTo(*this);
    _model->SelectedGachaMaster
        .Subscribe([this](const GachaMaster::Row& master) { UpdateGachaViewAsync(master).Forget(); })
        .AddTo(*this);
}

// ---- the selected gacha

Task<> GachaTopPresenter::UpdateGachaViewAsync(GachaMaster::Row master) {
    const int id = master->Id;
    const auto draws = master->GetDraws();
    UpdateSaveData(*master);
    _carousel->SetCheckedIds(GachaSaveData::Load().CheckedGachaIDs);
    UpdateButtonState();

    const auto summary = master->Summary();
    PlayMarquee(*_summary, summary ? master->ConvertGachaWording(summary->Text) : "",
                _summaryLoopTextCanceller.Token());
    _term->SetText(GachaSaveData::GetEndDateString(*master));
    _background->SetBehindImageAsync(_model).Forget();
    RenderDrawButtons(*master);

    const int fesGauge = GetOrDefault(_status->FesGachaGaugeAmounts, id);
    _fesRouletteConfirmButton->gameObject().SetActive(master->Type == GachaType::FesRoulette);
    _fesRouletteConfirmButton->OnClick().Clear();
    AddSE(_fesRouletteConfirmButton->OnClick()).Subscribe([this, master, fesGauge] {
        _fesGachaPanel->ShowConfirmation(master, fesGauge);
    });
    _remasterGachaSelectBonusButton->gameObject().SetActive(master->IsRemasterGacha());
    const auto draw = draws.empty() ? nullptr : draws[0];
    _auditionView->Render(draw, GetOrDefault(_status->AuditionCounts, id));
    _remasterSelectView->Render(draw, GetOrDefault(_status->RemasterGachaStatus, id));
    RenderExtraBonus(*master);
    std::set<int> stockIds;
    for (const auto& row : draws)
        stockIds.insert(row->StockId);
    _statusHeaderModule->RenderRequiredStockItems(stockIds);
    PlayAutoChangeIllust();
    // The only await in this function, so that an older gacha never overwrites a newer one.
    co_await _slidingWindow->UpdateDataAsync(master, _status);
}

void GachaTopPresenter::UpdateSaveData(const GachaMaster& gacha) {
    auto seen = GachaSaveData::Load();
    seen.CheckedGachaIDs.insert(gacha.Id);
    seen.LastCheckGachaId = gacha.Id;
    seen.Save();
}

void GachaTopPresenter::RenderDrawButtons(const GachaMaster& gacha) {
    DestroyChildren(*_container);
    const auto rouletteIds = GetOrDefault(_status->RouletteIds, gacha.Id);
    const auto trigger =
        FesGachaBuffTriggerMaster::GetNextTrigger(gacha, GetOrDefault(_status->FesGachaGaugeAmounts, gacha.Id));
    for (const DrawButton& data : GetDrawButtons(gacha, *_status)) {
        GachaButton& button = Copy(*(data.IsMain ? _mainGachaButtonBase : _gachaButtonBase), _container.Get());
        button.gameObject().SetActive(true);
        button.SetData(*data.Draw, data.DrewCount, data.Step);
        button.Button()->SetInteractable(data.IsEnabled);
        AddSE(button.Button()->OnClick()).Subscribe([draw = data.Draw, rouletteIds, trigger] {
            GachaDrawHelper::ConfirmAndExecuteAsync(draw, rouletteIds, trigger, false).Forget();
        });
    }
}

void GachaTopPresenter::RenderExtraBonus(const GachaMaster& gacha) {
    const auto group = FindExtraBonusGroup(gacha);
    SetActiveFromParent(*_bonusStockCheckButton, group || HasBonusStock(gacha));
    const int count = group ? GetOrDefault(_status->ExtraBonusCounts, group->Id) : 0;
    GachaExtraBonusDetailMaster::Row next;
    for (const auto& detail : GachaExtraBonusDetailMaster::GetList())
        if (group && detail->GroupId == group->Id && detail->IsHot && detail->NeededCount > count &&
            (!next || detail->NeededCount < next->NeededCount))
            next = detail;
    const auto reward = next && !next->RewardIds.empty() ? RewardMaster::GetOrDefault(next->RewardIds[0]) : nullptr;
    SetActiveFromParent(*_extraBonusIcon, reward != nullptr);
    if (!reward)
        return;
    _extraBonusIcon->SetIconAsync(ToReward(*reward)).Forget();
    _extraBonusRequiredCountText->SetText(Format(RemainingTimes, next->NeededCount - count));
}

void GachaTopPresenter::UpdateButtonState() {
    const GachaTopModel& model = *_model;
    const auto gacha = model.SelectedGachaMaster.Value();
    const bool isVisible = !model.HasSpecificBG() || model.IsLive2DMode.Value();
    _illustChangeButton->gameObject().SetActive(isVisible);
    _illustChangeCoverButton->gameObject().SetActive(isVisible && !_isUiHidden);

    const auto cards = model.PickupCards();
    const bool isValid = !cards.empty() && gacha->Type != GachaType::Guaranteed;
    const bool hasNext =
        isValid && (cards.size() > 1 || Card::CreatePerfectCard(cards[0]->Id)->HasMultipleIllustType(false));
    _pickupCardsButton->SetInteractable(isValid);
    _costumeButton->SetInteractable(isValid);
    _illustChangeButton->SetInteractable(hasNext);
    _illustChangeCoverButton->SetInteractable(hasNext);

    const std::string banner = Format("ondemand/gacha/campaign/banner_{0}.png", gacha->Id);
    const bool hasCampaign = Zarodor::AssetManagement::RevisionManager::Instance().ServerItems().contains(banner);
    _campaignButton->gameObject().SetActive(hasCampaign);
    const CancellationToken token = _campaignBannerCanceller.Token();
    if (hasCampaign)
        Hold([image = _campaignButton->GetComponent<Image>(), banner, token](Held) -> Task<> {
            co_await BindAsync(TextureCache::Instance().GetOrLoadAsync(banner), *image, token);
            if (image && !token.IsCanceled())
                image->SetNativeSize();
        }).Forget();
}

// ---- the featured card in the background

void GachaTopPresenter::ShowNextIllust() {
    _model->ShowCard.ForceValue(_model->GetPickupNextIllustOrCard(_model->IsLive2DMode.Value()));
    if (!_model->IsLive2DMode.Value() && !_model->HasSpecificBG())
        PlayAutoChangeIllust();
}

void GachaTopPresenter::ToggleCostume() {
    _nextIllustTime.reset();
    _model->IsLive2DMode.SetValue(!_model->IsLive2DMode.Value());
    if (!_model->IsLive2DMode.Value() && !_model->HasSpecificBG())
        PlayAutoChangeIllust();
}

void GachaTopPresenter::PlayAutoChangeIllust() {
    _nextIllustTime.reset();
    if (_model->HasPickupCard() && _illustChangeButton->IsInteractable())
        _nextIllustTime = Time::Now() + AutoChangeIllustSeconds;
}

void GachaTopPresenter::Update() {
    if (_nextIllustTime && Time::Now() >= *_nextIllustTime) {
        *_nextIllustTime += AutoChangeIllustSeconds;
        _model->ShowCard.ForceValue(_model->GetPickupNextIllustOrCard(_model->IsLive2DMode.Value()));
    }
    if (_isOpen && !_isUpdatingBackground && std::exchange(_isBackgroundDue, false))
        UpdateBackgroundAsync().Forget();
}

/// Runs one update at a time. Changes during an update are applied by the next one.
Task<> GachaTopPresenter::UpdateBackgroundAsync() {
    _isUpdatingBackground = true;
    const Disposing end{Disposable([this] { _isUpdatingBackground = false; })};
    UpdateButtonState();
    co_await _background->SetCharacterImageAsync(_model);
}

// ---- state of the buttons

Task<> GachaTopPresenter::ShowDetailAsync() {
    const auto gacha = Selected();
    const auto status = _status;
    const auto rates = co_await ApiClient::Create<IGachaService>().DetailRateAsync(gacha->Id, false);
    if (gacha->IsRemasterGacha()) {
        co_return co_await ShowPopupAsync<RemasterGachaDetailPopup>(
            gacha, rates.RateTabs, GetOrDefault(status->RemasterGachaStatus, gacha->Id));
    }
    co_await ShowPopupAsync<GachaDetailPopup>(gacha, rates.RateTabs, status);
}

Task<> GachaTopPresenter::ShowBonusesAsync() {
    const auto gacha = Selected();
    const auto group = FindExtraBonusGroup(*gacha);
    const int count = group ? GetOrDefault(_status->ExtraBonusCounts, group->Id) : 0;
    const bool hasStock = HasBonusStock(*gacha);
    if (group && hasStock)
        co_await ShowPopupAsync<GachaBonusCheckPopup>(gacha, count);
    else if (group)
        co_await ShowPopupAsync<GachaExtraBonusCheckPopup>(gacha, count);
    else if (hasStock)
        co_await ShowPopupAsync<GachaDrawBonusStockCheckPopup>(gacha);
}

Task<> GachaTopPresenter::ShowAuditionResultAsync(GachaDrawMaster::Row draw) {
    GachaResponse response;
    response.AuditionCards = co_await ApiClient::Create<IGachaService>().GetAuditionCardsAsync(draw->Id);
    const auto data = std::make_shared<GachaDrawData>(std::move(response), draw, true, 1);
    co_await OpenScreenAsync<GachaResultPresenter>(data);
}

// ---- after the screen has opened

Task<> GachaTopPresenter::FinishOpenAsync() {
    co_await FadeModuleBase::FinishOpenAsync();
    if (!Selected())
        co_return;
    _isOpen = true;
    co_await TryAsync(*this, [this] { return ShowSelectMaxValueNoticesAsync(); });
    co_await TryAsync(*this, [this] { return OfferSelectBonusesAsync(); });
    co_await TryAsync(*this, [this] { return ExplainAuditionsAsync(); });
    if (TutorialManager::IsTutorialInProgress())
        ContinueTutorial();
    if (_isStatusOld)
        co_await TryAsync(*this, [this] { return RefreshStatusAsync(); });
    _statusHeaderModule->ActivateHideButton();
    GetCanvasesToHide();
    AddSE(_statusHeaderModule->OnHideButtonClick()).Subscribe([this] { HideUiAsync().Forget(); }).AddTo(*this);
}

Task<> GachaTopPresenter::ShowSelectMaxValueNoticesAsync() {
    using enum GachaSelectMaxValueUpdateReason;
    const int reasons = int(_model->SelectMaxValueUpdateReason());
    for (const auto& [reason, text] : {std::pair(Mileage, GachaSelectMaxValueUpdatedByMileageRankUpdateMessage),
                                       std::pair(TermEnd, GachaSelectMaxValueUpdatedByCampaignTermEndMessage),
                                       std::pair(TermStart, GachaSelectMaxValueUpdatedByCampaignTermStartMessage)})
        if (reasons & int(reason))
            co_await Popup().ShowOkPopupAsync(text);
}

Task<> GachaTopPresenter::OfferSelectBonusesAsync() {
    const auto bonuses = _model->SelectBonusDict(); // a copy, because the model changes during the loop
    for (const auto& [gachaId, bonus] : bonuses) {
        const auto gacha = GachaMaster::GetOrDefault(gachaId);
        if (!gacha || bonus.DrawCount < bonus.CurrentMaxValue)
            continue;
        const int exchanges = GetOrDefault(_model->SelectBonusExchangeCountDict(), gachaId);
        const auto next = (co_await ShowPopupAsync<GachaSelectBonusListPopup>(exchanges, bonus, gacha)).first;
        if (!IsAlive()) // the popup may open the details of a card
            co_return;
        _model->UpdateSelectBonus(gachaId, next);
        _isStatusOld = true;
        if (Selected()->Id == gachaId)
            _selectableCardBonusGauge->Render(next.CurrentMaxValue, next.DrawCount);
    }
}

Task<> GachaTopPresenter::ExplainAuditionsAsync() {
    const auto& gachas = _model->GachaMasters();
    const auto audition = std::ranges::find_if(gachas, [](auto& gacha) { return gacha->IsAuditionGacha(); });
    return GachaTopAuditionView::ShowDescriptionPopupAsync(audition == gachas.end() ? nullptr : *audition);
}

void GachaTopPresenter::ContinueTutorial() {
    if (TutorialManager::IsTutorialV2())
        TutorialActionId::SendTutorialActionAsync(TutorialActionType::PlayTutorialGachaV2, 10).Forget();
    _auditionView->ShowTutorialNavigator();
}

Task<> GachaTopPresenter::RefreshStatusAsync() {
    *_status = co_await ApiClient::Create<IGachaService>().GetStatusAsync();
    co_await UpdateGachaViewAsync(Selected());
}

// ---- hiding the controls

void GachaTopPresenter::GetCanvasesToHide() {
    _canvasesToHide = {_interactableUiCanvasGroup, _statusHeaderModule->GetComponent<CanvasGroup>(),
                       _menuButtonModule->GetComponent<CanvasGroup>(), _backButtonModule->GetComponent<CanvasGroup>()};
}

Task<> GachaTopPresenter::HideUiAsync() {
    if (std::exchange(_isUiHidden, true))
        co_return;
    _interactableUiCanvasGroup->SetBlocksHits(false);
    _illustChangeCoverButton->gameObject().SetActive(false);
    _background->SetFullScreen(true);
    co_await CanvasHider::HideAsync(_canvasesToHide);
    _background->SetFullScreen(false);
    _isUiHidden = false;
    _interactableUiCanvasGroup->SetBlocksHits(true);
    _illustChangeCoverButton->gameObject().SetActive(!_model->HasSpecificBG() || _model->IsLive2DMode.Value());
}

/// Opens the screen with the gacha shown last.
class GachaTopDebugStarter : public ZavDebugStarter<GachaTopPresenter> {
  protected:
    Task<> InitializeAsync(GachaTopPresenter& screen) override {
        return screen.InitializeAsync(GachaTopPresenter::Context());
    }
};

} // namespace Zav

COMPONENT(Zav::GachaTopDebugStarter)
