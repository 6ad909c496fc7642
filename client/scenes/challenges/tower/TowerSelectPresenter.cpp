/*
 * Lists the open towers by category and opens the floors of the one selected. InitializeAsync
 * joins the tower master with the server's progress and with CheckTowerCondition's result, then
 * gives the entries to the carousel. The carousel emits a page of towers, the list view shows it,
 * and a cell draws its progress, period and admission icons. Links and other screens come in
 * through LoadAsync or LoadTowerAsync.
 */
#include "client/scenes/challenges/tower/TowerSelectPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/EventRenewal.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/Player.h"
#include "client/data/saves/NewEntrySaveData.h"
#include "client/scenes/challenges/tower/TowerStageSelectPresenter.h"
#include "client/scenes/challenges/tower/TowerTerm.h"
#include "client/ui/cards/CharacterFace.h"
#include "client/ui/controls/CategoryCarousel.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CharacterMaster.h"
#include "shared/services/ITowerService.h"

namespace Zav {

class TowerSelectDebugStarter : public ZavDebugStarter<TowerSelectPresenter> {
    Task<> InitializeAsync(TowerSelectPresenter& screen) override { return screen.InitializeAsync(_context); }

    // The context belongs to the starter, so the selected category outlasts a single
    // initialization of the screen.
    const std::shared_ptr<ShopCategoryCarouselContext> _context = std::make_shared<ShopCategoryCarouselContext>();
};

} // namespace Zav

COMPONENT(Zav::TowerSelectListCell)
COMPONENT(Zav::TowerSelectListView)
COMPONENT(Zav::TowerSelectPresenter)
COMPONENT(Zav::TowerSelectDebugStarter)

// The link's value may contain a category.
HREF_TARGET(Scene, "TowerSelect",
            [](const Zav::HrefValue& value) { return Zav::TowerSelectPresenter::LoadAsync(value.Text(1)); })

namespace Zav {

// ---- a tower

void TowerSelectListCell::UpdateData(const TowerSelectListData& data) {
    const int id = data.Master->Id;
    // ClearedOrder is compared with the number of floors, which works as long as a tower's orders
    // run from 1 without gaps. With 30 floors and order 12 the cell shows 12/30, and the
    // completion text appears at 30/30.
    const int floors = int(TowerStageMaster::Where([id](auto& floor) { return floor->TowerId == id; }).ToList().size());
    _status->SetText(Format("{0}/{1}", data.ClearedOrder, floors));
    _completeText->gameObject().SetActive(data.ClearedOrder == floors);
    // One token covers the banner and the faces, so the image loads of an update can be cancelled
    // together.
    SetAdmissionIcons(data, _loadImageCanceller.Token());
    _lockedSeal->SetActive(!data.CanEnter);
    _button->SetInteractable(data.CanEnter);
}

void TowerSelectListCell::SetAdmissionIcons(const TowerSelectListData& data, CancellationToken cancelToken) {
    const TowerMaster& tower = *data.Master;
    // The icons below are copies added on each update; without this, those of the previous tower
    // would remain beside the new ones.
    DestroyChildren(*_iconContainer);
    BindAsync(TextureCache::Instance().GetOrLoadAsync(tower.GetBannerPath()), *_banner, cancelToken).Forget();
    ShowTowerTerm(*_period, tower);
    for (int id : tower.AvailableAttributeIds) {
        // Attribute ids start at 1 and sprites at 0, so id 1 takes sprite 0. With five sprites,
        // ids 0 and 6 are skipped instead of reading outside the vector.
        if (id < 1 || size_t(id) > _attributeSprites.size())
            continue;
        Image& icon = Copy(*_attributeIconPrefab, _iconContainer.Get());
        icon.SetSprite(_attributeSprites[size_t(id - 1)]);
        icon.gameObject().SetActive(true);
    }
    ShowCharacters(data, cancelToken);
    _noCondition->SetActive(tower.AvailableAttributeIds.empty() && tower.AvailableCharacterIds.empty());
}

void TowerSelectListCell::ShowCharacters(const TowerSelectListData& data, const CancellationToken& cancelToken) {
    constexpr float Grey = 0.5f;
    const auto isSatisfied = [&](int id) { return std::ranges::count(data.SatisfiedConditions, id) > 0; };
    std::set<int> shown; // a character may have several rows
    for (int id : data.Master->AvailableCharacterIds) {
        const auto character = CharacterMaster::GetOrDefault(id);
        // Rows of the same character share their IdHistories. If the tower lists 3 and 103 and
        // both have the history 3 and 103, the first draws a face and stores both ids, and the
        // second is skipped. Unknown ids are skipped too.
        if (!character || std::ranges::any_of(character->IdHistories, [&](int old) { return shown.contains(old); }))
            continue;
        RawImage& icon = Copy(*_characterIconPrefab, _iconContainer.Get());
        icon.gameObject().SetActive(true);
        // Any id of the history may satisfy the condition, since the row drawn here need not be
        // the one that matched the player's cards.
        icon.SetColor(std::ranges::any_of(character->IdHistories, isSatisfied) ? Color::White
                                                                               : Color(Grey, Grey, Grey));
        BindCharacterFaceAsync(character->CharacterId(), icon, cancelToken).Forget();
        shown.insert(character->IdHistories.begin(), character->IdHistories.end());
    }
}

// ---- the screen

Task<> TowerSelectPresenter::LoadAsync(std::string category) {
    const auto context = std::make_shared<ShopCategoryCarouselContext>();
    // Without a category the context keeps its initial state, which leaves the choice to the
    // carousel.
    if (!category.empty())
        context->Category = std::move(category);
    return OpenScreenAsync<TowerSelectPresenter>(context);
}

Task<> TowerSelectPresenter::LoadTowerAsync(TowerMaster::Row tower) {
    if (!tower)
        return LoadAsync();
    // The term is not checked here; TowerStageSelectPresenter::InitializeAsync does that and
    // handles a closed tower.
    return OpenScreenAsync<TowerStageSelectPresenter>(tower);
}

std::pair<bool, std::vector<int>> TowerSelectPresenter::CheckTowerCondition(const TowerMaster& towerMaster) {
    // A tower that names no characters needs no search through the player's cards.
    if (towerMaster.AvailableCharacterIds.empty())
        return {true, {}};
    bool canEnter = false;
    std::set<int> characters;
    for (const auto& [id, card] : Player::Data()->Inventory.Cards) {
        // The two results are gathered independently. Entry needs at least one card that
        // IsAvailable accepts, while a satisfied character needs just some card of that character.
        // A face can therefore be white although the tower is locked.
        canEnter |= towerMaster.IsAvailable(*card->Master());
        characters.insert(card->Master()->Character()->CharacterId());
    }
    std::vector<int> satisfied;
    // The order of the tower's own list is kept, and required characters without a card are left
    // out.
    for (int id : towerMaster.AvailableCharacterIds)
        if (characters.contains(id))
            satisfied.push_back(id);
    return {canEnter, satisfied};
}

Task<> TowerSelectPresenter::InitializeAsync(std::shared_ptr<ShopCategoryCarouselContext> context) {
    RenewWithTermsOf<TowerMaster>(*this);
    const auto cleared = co_await ApiClient::Create<ITowerService>().GetStatusAsync();
    std::vector<ShopCategoryCarousel::Entry<TowerSelectListData>> towers;
    for (const auto& tower : TowerMaster::GetList())
        if (IsValidTerm(*tower)) {
            auto [canEnter, satisfied] = CheckTowerCondition(*tower);
            // A tower missing from the server's answer counts as having no cleared floor.
            towers.push_back({tower->Id,
                              tower->Category,
                              {tower, Zarodor::Extensions::GetOrDefault(cleared, tower->Id), canEnter, satisfied}});
        }
    // The list is made ready before the carousel is given its data, because the carousel's handler
    // writes pages into it.
    _listView->Initialize();
    AddSE(_listView->OnSelected()).Subscribe([](const TowerSelectListData& data) {
        LoadTowerAsync(data.Master).Forget();
    });
    // The handler uses this screen, so AddTo ties the subscription to the screen's lifetime.
    _carousel
        ->SetDataAndOnDataSelected(
            std::move(towers), std::make_shared<TowerSelectSaveData>(TowerSelectSaveData::Load()), std::move(context))
        .Subscribe([this](const std::vector<TowerSelectListData>& page) { _listView->SetList(page); })
        .AddTo(*this);
    // The shared header changes last, so that a failed load leaves the previous screen as it was.
    _titleHeaderModule->UpdateData(DefinedGameTextType::Tower, DefinedGameTextType::FloorSelect);
    co_await StandardSceneBase::InitializeAsync();
}

} // namespace Zav
