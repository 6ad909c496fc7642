/*
 * Shows the player's presents on three tabs and collects them singly or all at once. ShowAsync
 * loads the presents into the view model and connects the controls; after that ShowPresents
 * redraws the selected tab from the model. Both ways of collecting end in ClaimPresents, which
 * asks the server, updates the inventory and the model, and then shows the rewards. When the
 * server reports a new delivery, the popup closes and the player is taken to home instead.
 */
#include "client/ui/presents/PresentListPopUp.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/api/RpcException.h"
#include "client/app/popups/Popup.h"
#include "client/app/popups/PopupRoot.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/home/HomePresenter.h"
#include "client/ui/controls/Tab.h"
#include "client/ui/lists/ScrollPositionMemory.h"
#include "client/ui/lists/SelectableList.h"
#include "client/ui/rewards/ConvertedRewardsPopup.h"
#include "client/ui/rewards/RewardIcon.h"
#include "client/ui/rewards/RewardListPopup.h"
#include "engine/core/Log.h"
#include "framework/assetmanagement/KeyNotFoundException.h"
#include "shared/services/IPresentService.h"

namespace Zav {
namespace {

using Text = DefinedGameTextType;
using TabType = PresentListViewModel::Type;

// Indexed by the tab type, so the order must follow the enum.
constexpr Text NoPresentTexts[] = {Text::NoReceivablePresents, Text::NoReceivedPresentsSinceLastWeek,
                                   Text::NoDeliveryPresents};

std::string ToShortDate(DateTime date) { return DateTimeHelper::ToStringJP(date, "MM/dd HH:mm"); }

/// Whether the tables still have the reward's row: a present may be older than they are.
bool IsKnown(const Present& present) {
    // The lookup of the name throws when the row is missing. Catching it for each present drops
    // only that one and keeps the rest of the list usable.
    try {
        present.Reward.Name();
        return true;
    } catch (const Zarodor::KeyNotFoundException& error) {
        Log::Warning(Format("skipped the present {0}: {1}", present.Id, error.what()));
        return false;
    }
}

/// Returns to home, which grants new deliveries. A server may refuse to collect presents until then.
Task<> FetchDeliveryAsync() {
    co_await Popup(Text::DeliveryConfirmTitle)
        .ShowApiErrorPopupAsync(int(ApiStatusCode::NewDeliveryArrived), Text::ToHome);
    PopupRoot::DestroyAllPopups(); // the menu may be open below the presents
    // When home is already the current scene it is reloaded, so that it starts afresh in this case
    // too.
    if (dynamic_cast<HomePresenter*>(SceneManager::CurrentScene().Get()))
        co_await SceneManager::ReloadActiveSceneAsync();
    else
        co_await SceneManager::LoadSceneAsync<HomePresenter>();
}

} // namespace

class PresentListCell : public SelectableListItemViewBase<Present> {
  public:
    void UpdateData(const Present& data) override {
        const DateTime now = DateTimeHelper::Now();
        // The cast cuts off the fraction: 364.9 days left become 364 and show the date, while 365
        // or more show the text for no date.
        const int daysLeft = int((data.ExpiredAt - now).TotalDays());
        // A scheduled delivery was created in the future. It shares the layout of a received
        // present, with no button, a wider message and a single date, and differs in the title of
        // that date.
        const bool isScheduled = data.CreatedAt > now, isDone = isScheduled || data.ReceivedAt;
        _rewardIcon->SetIconAsync(data.Reward, false, _loadIconCanceller.Token()).Forget();
        _titleText->SetText(data.Reward.NameAndNum());
        _messageText->SetText(data.Message);
        _messageText->gameObject().rect().SetSizeDelta(
            {isDone ? LargeMessageWidth : NormalMessageWidth, _messageText->gameObject().rect().SizeDelta().y});
        _createdText->SetText(ToShortDate(data.CreatedAt));
        _expireText->SetText(daysLeft >= 0 && daysLeft < 365 ? ToShortDate(data.ExpiredAt) : ToText(Text::None));
        _button->gameObject().SetActive(!isDone);
        _dateArea->SetActive(!isDone);
        _receivedDateArea->SetActive(isDone);
        _receivedTitleText->SetText(ToText(isScheduled ? Text::DeliveryDate : Text::AlreadyReceived));
        // A delivery has not been received, so its creation date is shown, which is the day it
        // will arrive.
        _receivedText->SetText(ToShortDate(data.ReceivedAt.value_or(data.CreatedAt)));
    }

    FIELDS(_button, _titleText, _messageText, _rewardIcon, _createdText, _receivedText, _receivedTitleText, _expireText,
           _dateArea, _receivedDateArea)

  private:
    static constexpr float NormalMessageWidth = 848; ///< beside the button
    static constexpr float LargeMessageWidth = 1104;

    Ptr<Label> _titleText, _messageText, _createdText, _receivedText, _receivedTitleText, _expireText;
    Ptr<RewardIcon> _rewardIcon;
    Ptr<GameObject> _dateArea, _receivedDateArea;
    Zarodor::AutoCancellationTokenSource _loadIconCanceller{*this};
};

class PresentListView : public SelectableVerticalGridListManager<PresentListCell, Present> {};

std::vector<Present> PresentListViewModel::GetPresentData() const {
    std::vector<Present> presents;
    // Returns before the filter and the sort below, which concern only the two other tabs.
    if (SelectedType == Type::Deliveries) {
        std::ranges::copy_if(_response.Deliveries, std::back_inserter(presents), IsKnown);
        return presents;
    }
    const DateTime now = DateTimeHelper::Now(); // the box may be open when a present expires
    // Expiry only matters for presents that are still to be collected. A received one stays listed
    // after its expiry date.
    for (const auto& [id, present] : _response.Presents)
        if (present.ReceivedAt.has_value() == (SelectedType == Type::ReceivedPresents) && IsKnown(present) &&
            (present.ReceivedAt || now <= present.ExpiredAt))
            presents.push_back(present);
    // Received presents sort by the date of receipt, the others by creation. The stable sort keeps
    // presents with equal dates in the order in which they were read.
    std::ranges::stable_sort(presents, std::greater(),
                             [](const Present& present) { return present.ReceivedAt.value_or(present.CreatedAt); });
    return presents;
}

// Merges by id: presents that the response does not mention keep their state.
void PresentListViewModel::Update(const PresentResponse& response) {
    for (const auto& [id, present] : response.Presents)
        _response.Presents[id] = present;
}

Task<> PresentListPopUp::ShowAsync() {
    SetTitle(Text::Present);
    // The labels must be in the order of the enum, because the tab's index is cast to it below.
    const Toggles tabs = _tab->Create(
        int(FirstTab), {ToText(Text::NotReceived), ToText(Text::AlreadyReceived), ToText(Text::DeliverySchedule)});
    _showTab = ScrollToggleExtensions::Bind(tabs, *_view);
    _receiveAllButton->SetInteractable(false);
    // Created before the popup opens and awaited afterwards, so that loading and opening can
    // overlap.
    auto request = ApiClient::Create<IPresentService>().GetAllPresentsAsync();
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
    PresentResponse response = co_await request;
    // The player may have closed the popup during the request, and nothing below may touch it
    // then.
    if (!IsAlive())
        co_return;

    // Must precede the subscriptions, whose handlers use the model.
    _model.emplace(std::move(response), FirstTab);
    _view->Initialize();
    OnSelectChanged(tabs).Subscribe([this](int index) {
        _model->SelectedType = TabType(index);
        ShowPresents();
    });
    AddSE(_receiveAllButton->OnClick()).Subscribe([this] { ClaimAll(); });
    AddSE(_view->OnSelected()).Subscribe([this](const Present& present) {
        ClaimPresents(Text::ReceiveComplete, {present.Id}).Forget();
    });
}

void PresentListPopUp::ShowPresents() {
    const TabType tab = _model->SelectedType;
    auto presents = _model->GetPresentData();
    _noPresentMessage->SetText(ToText(NoPresentTexts[size_t(tab)]));
    _receiveAllButton->gameObject().SetActive(tab == TabType::Presents);
    _receiveAllButton->SetInteractable(!presents.empty());
    _showTab(std::move(presents), int(tab));
}

// Reads the model again instead of using the displayed list, so presents that expired since it was
// drawn are left out.
void PresentListPopUp::ClaimAll() {
    std::vector<int64_t> ids;
    for (const Present& present : _model->GetPresentData())
        ids.push_back(present.Id);
    ClaimPresents(Text::ReceiveAllComplete, std::move(ids)).Forget();
}

Task<> PresentListPopUp::ClaimPresents(GameText title, std::vector<int64_t> ids) {
    // The exchange sets the flag and returns its old value, so a second press during a request
    // ends here and sends nothing.
    if (std::exchange(_isClaiming, true))
        co_return;
    // The popup may be closed during the awaits below. This pointer is tested before the popup is
    // used again.
    const Ptr<PresentListPopUp> self(this);
    const Disposing end = Disposable([this] { _isClaiming = false; });

    PresentResponse response;
    try {
        response = co_await ApiClient::Create<IPresentService>().ClaimAsync(ids);
    } catch (const RpcException& error) {
        // Other errors go on to the caller after the list has been redrawn.
        if (!error.Is(ApiStatusCode::NewDeliveryArrived)) {
            if (self)
                ShowPresents(); // without those that have expired
            throw;
        }
        if (self)
            HideAsync().Forget();
        // Not awaited: this call ends while the player is still reading the message and being
        // taken to home.
        FetchDeliveryAsync().Forget();
        co_return;
    }

    const auto isRefused = [&](int64_t id) { return std::ranges::count(response.UnobtainablePresents, id) > 0; };
    // If presents 4 and 7 were requested and only 7 is refused, the code goes on, shows the reward
    // of 4 and adds the sentence about refused presents. If both are refused, only the short
    // message appears and neither the inventory nor the list changes.
    if (std::ranges::all_of(ids, isRefused)) {
        co_await Popup().ShowOkPopupAsync(Text::CannotReceivedSinglePresent);
        co_return;
    }
    Player::UpdateInventory(response.Inventory); // first, because the popups may fail or be closed by a link
    if (self) {
        _model->Update(response);
        ShowPresents();
    }

    std::vector<Reward> rewards;
    for (const auto& [id, present] : response.Presents)
        if (!isRefused(id))
            rewards.push_back(present.Reward);
    std::string message = ToText(Text::ReceivedPresents);
    if (!response.UnobtainablePresents.empty())
        message += ToText(Text::CannotReceivedSomePresents);
    co_await RewardListPopup::ShowAsync(title, message, std::move(rewards));
    co_await ConvertedRewardsPopup::ShowAsync(response.Inventory);
}

} // namespace Zav

COMPONENT(Zav::PresentListCell)
COMPONENT(Zav::PresentListView)
COMPONENT(Zav::PresentListPopUp)
