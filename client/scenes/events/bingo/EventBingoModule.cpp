#include "client/scenes/events/bingo/EventBingoModule.h"

#include "client/api/ApiClient.h"
#include "client/app/EndedEvent.h"
#include "client/app/EventTermFilter.h"
#include "client/app/extensions/Skippable.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/events/EventCommonButtonsView.h"
#include "client/scenes/multi/rooms/MultiRoomSelectPresenter.h"
#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"
#include "client/ui/controls/LoopText.h"
#include "client/ui/events/bingo/BingoCardPanel.h"
#include "client/ui/events/bingo/BingoRewards.h"
#include "engine/core/Log.h"
#include "engine/ui/GraphicTweens.h"
#include "shared/services/IEventBingoService.h"

COMPONENT(Zav::EventBingoModule)

EVENT_PANEL(EventBingoData, EventBingoModule)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

} // namespace

Task<> EventBingoModule::InitializeAsync(std::shared_ptr<EventBingoData> data, EventPanelContext context) {
    _event = context.Event;
    _data = std::move(data);
    _existSpecialBingo = EventBingo::ExistBingoCard(BingoCardType::Special);
    BindLives();
    TermFilter(AddSE(_bingoCardButton->OnClick()), _event).Subscribe([this] { OpenCardAsync().Forget(); });
    context.Buttons->AddButton(*_bingoCardButton);

    const BingoModel* model = _data->BingoData.CurrentBingoModel();
    if (!model)
        throw Error("the player has no bingo card");
    ShowCompleteReward(*model);
    _autoNextCardTypeParent->SetActive(_existSpecialBingo);
    RenderView(*model);
    BindNextCardType();
    if (!HasSpecialCard()) {
        try {
            co_await RequestAutoNextCardTypeAsync(BingoCardType::Normal);
        } catch (const RpcException& error) { // the server falls back to a regular card by itself
            if (error.Is(ApiStatusCode::TermsNotValid))
                throw;
            Log::Warning(Format("the type of the next bingo card is not stored: {0}", error.what()));
        }
    }
}

void EventBingoModule::BindLives() {
    PointAggregateTermFilter(AddSE(_freeLiveButton->OnClick()), _event).Subscribe([] {
        SingleMusicSelectPresenter::LoadFreeLiveAsync().Forget();
    });
    PointAggregateTermFilter(AddSE(_battleLiveButton->OnClick()), _event).Subscribe([] {
        SceneManager::LoadSceneAsync<MultiRoomSelectPresenter>().Forget();
    });
}

// ---- the card

Task<> EventBingoModule::OpenCardAsync() {
    if (std::exchange(_isOpeningCard, true))
        co_return;
    const Disposing end = Disposable([this] { _isOpeningCard = false; });
    const auto panel = co_await FullScreenPopupCreator::CreateAsync<BingoCardPanel>();
    panel->OnNextCard().Subscribe([this](const BingoModel& model) { RenderView(model); }).AddTo(*this);
    co_await panel->ShowAsync(_event);
}

void EventBingoModule::RenderView(const BingoModel& model) {
    _textCurrentCardNum->SetText(std::to_string(model.CardNumber));
    ShowNextCardType();
}

// ---- the announcement

void EventBingoModule::ShowCompleteReward(const BingoModel& model) {
    const auto reward = FindCompleteReward(*EventBingo::GetBingoCardMaster(model.CardNumber, model.CardType));
    _canvasRewardText->gameObject().SetActive(!_existSpecialBingo && reward);
    if (reward)
        _completeRewardText->SetText(Format(Text::BingoCompleteRewardNotice, reward->Name()));
}

Task<> EventBingoModule::ShowAsync() {
    if (_canvasRewardText->gameObject().IsActive())
        PlayNoticeTextAnimationAsync().Forget();
    return EventModuleBase::ShowAsync();
}

Task<> EventBingoModule::PlayNoticeTextAnimationAsync() {
    constexpr float FadeSeconds = 0.2f;
    const CancellationToken destroyed = DestroyToken();
    const CancellationSource read;
    _buttonBalloonPanel->OnClick().Subscribe([read] { read.Cancel(); });
    co_await ReadNoticeAsync(read.Token());
    destroyed.ThrowIfCanceled();
    co_await FadeTo(*_canvasRewardText, 0, FadeSeconds).Wait(destroyed);
    _canvasRewardText->gameObject().SetActive(false);
}

Task<> EventBingoModule::ReadNoticeAsync(CancellationToken token) {
    const CancellationToken destroyed = DestroyToken();
    co_await DelayOrSkipAsync(1'500, token);
    destroyed.ThrowIfCanceled();
    try {
        if (!token.IsCanceled())
            co_await _completeRewardText->PlayAsync(token, 1);
    } catch (const OperationCanceled&) {
        destroyed.ThrowIfCanceled();
    }
    co_await DelayOrSkipAsync(2'000, token);
}

// ---- the next card

void EventBingoModule::BindNextCardType() {
    AddSE(_autoNextCardInfoButton->OnClick()).Subscribe([] {
        Popup().ShowOkPopupAsync(Text::AutoNextBingoCardInfo).Forget();
    });
    for (size_t i = 0; i < _autoNextCardToggles.size(); ++i)
        _autoNextCardToggles[i]->OnChanged().Subscribe([this, type = BingoCardType(i)](bool isOn) {
            if (!isOn || _data->AutoNextCardType == type)
                return;
            SoundPlayer::SE().Play(OutgameSE::OK);
            RequestAutoNextCardTypeAsync(type).Forget();
        });
    Player::OnChange().Subscribe([this] { ShowSpecialCard(); }).AddTo(*this);
}

bool EventBingoModule::ShowSpecialCard() {
    const bool canBeSpecial = _existSpecialBingo && HasSpecialCard();
    _specialBingoIcon->gameObject().SetActive(canBeSpecial);
    _autoNextCardToggles.at(size_t(BingoCardType::Special))->SetInteractable(canBeSpecial);
    return canBeSpecial;
}

void EventBingoModule::ShowNextCardType() {
    ResetTogglesWithoutNotify(_autoNextCardToggles, ShowSpecialCard() ? int(_data->AutoNextCardType) : 0);
}

Task<> EventBingoModule::RequestAutoNextCardTypeAsync(BingoCardType cardType) {
    const CancellationToken destroyed = DestroyToken();
    try {
        co_await OrLeaveEventAsync(
            ApiClient::Create<IEventBingoService>().SetAutoNextBingoCardTypeAsync(_event->Id, cardType));
    } catch (const RpcException&) {
        destroyed.ThrowIfCanceled();
        ShowNextCardType();
        throw;
    }
    _data->AutoNextCardType = cardType;
}

} // namespace Zav
