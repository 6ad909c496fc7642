/*
 * Fills the list of a unit's characters with their counts of uncollected mission rewards and
 * collects those rewards. The counts are fetched first, kept in _missionBadges and in the
 * context's UnrewardedMissionDict, and read again for each character view. Collecting for one
 * character and collecting for the whole unit share the _isReceiving flag, so one blocks the
 * other. Both call the mission service, then clear the badges and fetch the counts again.
 */
#include "client/scenes/characters/CharacterSelectPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/popups/FailedCalls.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/characters/chapters/DigRankRewardPopup.h"
#include "client/scenes/characters/chapters/MultiDigRankRewardsPopup.h"
#include "client/scenes/characters/views/CharacterNameView.h"
#include "client/ui/popups/WaitingProcessPopup.h"
#include "engine/core/Finally.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/services/IMissionService.h"

namespace Zav {

using Zarodor::Extensions::GetOrDefault;

// The header declares this instantiation extern, so it has to be defined here, where
// CharacterNameView is a complete type.
template class UnitLive2DSelectSceneBase<CharacterNameView>;

Task<UnitListView::MissionCounts> CharacterSelectPresenter::LoadBadgesAsync() {
    co_return co_await ApiClient::Create<IMissionService>().GetCharacterMissionNotRewardBadgesAsync();
}

int CharacterSelectPresenter::CountOf(const CharacterMaster& character) const {
    return GetOrDefault(_missionBadges, character.CharacterId());
}

Task<> CharacterSelectPresenter::InitializeAsync(std::shared_ptr<Context> context) {
    _context = context;
    // Loaded before the base class initializes at the end of this method, so that the overrides
    // which read the counts through CountOf find them in place.
    _missionBadges = co_await LoadBadgesAsync();
    _titleHeaderModule->UpdateData(DefinedGameTextType::Unit, DefinedGameTextType::CharacterList);
    context->UnrewardedMissionDict = _missionBadges;

    _backgroundView->OnClickReceiveAllMissionRewardButton()
        .Subscribe([this] {
            SoundPlayer::SE().Play(OutgameSE::OK);
            ExecuteAllMissionRewardReceiveAsync().Forget();
        })
        .AddTo(*this);
    for (const auto& panel : _infoViews) {
        // A cast to a reference throws std::bad_cast if a panel has another type, so a wrong panel
        // fails here and not at the first tap.
        const Ptr<CharacterNameView> view(&dynamic_cast<CharacterNameView&>(*panel));
        AddSE(view->OnClickCharaDetail())
            .Subscribe(
                [this](const CharacterMaster::Row& character) { LoadCharacterTopSceneAsync(character).Forget(); })
            .AddTo(*this);
        // The filter sits inside AddSE, so a tap on a character without rewards gives no sound and
        // sends no request. CountOf runs at each tap and therefore sees refreshed counts.
        AddSE(view->OnClickReceiveMissionReward().Where(
                  [this](const CharacterMaster::Row& character) { return CountOf(*character) > 0; }))
            .Subscribe([this, view](const CharacterMaster::Row& character) { SetInfoViews(view, character).Forget(); })
            .AddTo(*this);
    }
    co_await UnitLive2DSelectSceneBase::InitializeAsync(context);
}

Task<> CharacterSelectPresenter::SetCharacterInformationViewAsync(CharacterNameView& infoView,
                                                                  CharacterMaster::Row master) {
    // The count is read before the row is moved away in the next statement.
    infoView.SetCharacterMissionBadge(CountOf(*master));
    return infoView.SetDataAsync(std::move(master), FadeTime);
}

void CharacterSelectPresenter::SetBackgroundView(const UnitMaster& unit, int unrewardedMissionCount) {
    _backgroundView->SetData(unit);
    _backgroundView->SetInteractable(unrewardedMissionCount > 0);
}

// ---- one character

Task<> CharacterSelectPresenter::ReceiveRewardPerCharacterAsync(CharacterMaster::Row master) {
    const int id = master->CharacterId();
    const auto response = co_await ApiClient::Create<IMissionService>().ReceiveAllCharacterMissionRewardAsync(id);
    co_await DigRankRewardPopup::AdoptAsync(id, response.Inventory);
}

Task<> CharacterSelectPresenter::SetInfoViews(Ptr<CharacterNameView> view, CharacterMaster::Row master) {
    // exchange returns the previous value: the first tap sees false and goes on, while a tap
    // during the waits below sees true and leaves.
    if (std::exchange(_isReceiving, true))
        co_return;
    // Clears the flag on every way out, including an exception from the service. Otherwise no
    // further reward could be collected on this screen.
    const Disposing end = Disposable([this] { _isReceiving = false; });
    co_await ReceiveRewardPerCharacterAsync(master);
    view->SetCharacterMissionBadge(0);
    // Passes 0 instead of FadeTime and is not awaited, so the reload of the counts starts without
    // delay.
    view->SetDataAsync(master, 0).Forget();
    _missionBadges = _context->UnrewardedMissionDict = co_await LoadBadgesAsync();
    // This badge belongs to the unit of the character, while the button below depends on the unit
    // at the context's ImageIndex. After the waits these need not be the same unit.
    _unitListView->UpdateNumberBadge(master->LatestUnit()->ImageIndex(), _missionBadges);
    _backgroundView->SetInteractable(UnitListView::GetUnrewardedMissionCount(_missionBadges, _context->ImageIndex) > 0);
}

// ---- the whole unit

Task<std::optional<CharacterMissionRewardResponse>>
CharacterSelectPresenter::ReceiveAllCharacterMissionRewardPerUnitAsync(int unitId) {
    const auto waiting = co_await PopupCreator::CreateAsync<WaitingProcessPopup>();
    co_await waiting->ShowAsync();
    // A coroutine lambda keeps its captures in the lambda object, not in the coroutine frame, so
    // the object must outlive the request. That is why it goes through Hold below.
    const auto receive = [=](Held) -> Task<CharacterMissionRewardResponse> {
        // Hides the waiting popup after success and after failure, before the error reaches
        // OrShowErrorAsync. The popup is tested because it may be gone by then.
        co_return co_await Finally(
            ApiClient::Create<IMissionService>().ReceiveAllCharacterMissionRewardPerUnitAsync(unitId),
            [waiting] { return waiting ? waiting->HideAsync() : Done(); });
    };
    co_return co_await OrShowErrorAsync(engine::Hold(receive));
}

Task<> CharacterSelectPresenter::ExecuteAllMissionRewardReceiveAsync() {
    if (std::exchange(_isReceiving, true))
        co_return;
    const Disposing end = Disposable([this] { _isReceiving = false; });
    // Unit and members are read before the first wait, so the request, the rank popup and the
    // refreshed views all refer to the same unit.
    const auto unit = GetUnit(_context->ImageIndex);
    const auto members = GetMembers(*unit);
    const auto response = co_await ReceiveAllCharacterMissionRewardPerUnitAsync(unit->Id);
    if (!response)
        co_return;
    // Done before the rank popups, so the inventory is up to date whatever happens while they are
    // shown.
    Player::UpdateInventory(response->Inventory);
    co_await TryAsync(this, [=] { return ShowRisenRanksAsync(members, *response); });
    UpdateDetailsView(members).Forget();
    _backgroundView->SetInteractable(false);
}

Task<> CharacterSelectPresenter::ShowRisenRanksAsync(std::vector<CharacterMaster::Row> members,
                                                     CharacterMissionRewardResponse response) {
    std::vector<MultiDigRankRewardsListCellModel> risen;
    for (const auto& member : members) {
        const int id = member->CharacterId();
        // A character missing from both maps gets equal values and is left out. Ranks 3 before and
        // 5 after are listed, 5 and 5 are not.
        const int before = GetOrDefault(response.BeforeDigRanks, id), after = GetOrDefault(response.AfterDigRanks, id);
        if (after > before)
            risen.emplace_back(CharacterMaster::GetOrDefault(id), before, after);
    }
    // A single risen character gets their own popup with the number of ranks gained, for example 5
    // - 3 = 2. Any other number goes to the list popup, an empty list included.
    if (risen.size() == 1) {
        const auto popup = co_await PopupCreator::CreateAsync<DigRankRewardPopup>();
        const auto& only = risen.front();
        co_await popup->ShowAsync(only.Character->Id, only.AfterDigRank - only.BeforeDigRank);
    } else {
        co_await ShowPopupAsync<MultiDigRankRewardsPopup>(std::move(risen));
    }
}

Task<> CharacterSelectPresenter::UpdateDetailsView(std::vector<CharacterMaster::Row> characterMasters) {
    // Member i is shown in view i, so both must have the same order. The smaller size is the
    // limit: 5 members and 4 views update 4 views.
    for (size_t i = 0; i < std::min(characterMasters.size(), _infoViews.size()); ++i) {
        auto& view = dynamic_cast<CharacterNameView&>(*_infoViews[i]);
        view.SetCharacterMissionBadge(0);
        view.SetDataAsync(characterMasters[i], 0).Forget();
    }
    _missionBadges = _context->UnrewardedMissionDict = co_await LoadBadgesAsync();
    // The members belong to one unit, so the first one is enough to find its badge. Calling front
    // on an empty list would be undefined.
    if (!characterMasters.empty())
        _unitListView->UpdateNumberBadge(characterMasters.front()->LatestUnit()->ImageIndex(), _missionBadges);
}

// ---- opening the screen directly, for development

class CharacterSelectDebugStarter : public ZavDebugStarter<CharacterSelectPresenter> {
  protected:
    Task<> InitializeAsync(CharacterSelectPresenter& screen) override { return screen.InitializeAsync(_context); }

  private:
    std::shared_ptr<UnitModelsSceneBase::Context> _context = std::make_shared<UnitModelsSceneBase::Context>();
};

} // namespace Zav

COMPONENT(Zav::CharacterSelectPresenter)
COMPONENT(Zav::CharacterSelectDebugStarter)

HREF_TARGET(Scene, "CharacterSelect",
            [](const Zav::HrefValue&) { return Zav::UnitModelsSceneBase::LoadAsync<Zav::CharacterSelectPresenter>(); })
