#include "client/scenes/sugoroku/live/SugorokuEnemySelectView.h"

#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/sugoroku/board/SugorokuMapDeckView.h"
#include "client/scenes/sugoroku/live/SugorokuVSLiveHandicapPopups.h"
#include "client/ui/controls/Marquee.h"
#include "shared/events/SugorokuDeckPower.h"

COMPONENT(Zav::SugorokuEnemySelectCell)
COMPONENT(Zav::SugorokuEnemySelectView)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

bool CanChallenge(const SugorokuLive& live) { return live.Handicaps.empty() || live.CanChallenge; }

} // namespace

// ---- an opponent

void SugorokuEnemySelectCell::Awake() {
    AddSE(_selectButton->OnClick()).Subscribe([this] { _onSelect.Publish(_live); });
    AddSE(_handicapInfoButton->OnClick()).Subscribe([this] {
        ShowPopupAsync<SugorokuVSLiveHandicapConfirmPopup>(_live.Handicaps).Forget();
    });
}

Task<> SugorokuEnemySelectCell::SetEnemyDataAsync(SugorokuEnemyMaster::Row enemyMaster, SugorokuLive liveData,
                                                  int playerPower) {
    _live = std::move(liveData);
    _enemyNameText->SetText(enemyMaster->EnemyUnit()->EnemyName);
    _enemyTotalPowerText->SetText(std::to_string(_live.EnemyTotalValue));
    _enemyTotalPowerText->SetColor(_live.EnemyTotalValue > playerPower ? _strongerColor : _usualColor);
    _enemySkillNameText->SetText(_live.DropSkillName());
    PlayMarquee(*_enemySkillDescriptionText, _live.DropSkillDescription(), _loopTextCanceller.Token());
    _selectButton->SetInteractable(CanChallenge(_live));
    _strongEnemyIcon->SetActive(enemyMaster->IsStrongEnemy);
    _handicapInfoButton->gameObject().SetActive(enemyMaster->IsStrongEnemy);
    return BindAsync(TextureCache::Instance().GetOrLoadAsync(
                         enemyMaster->GetEnemyTexturePath(GrowthBattleEnemyMaster::EnemyClearStatus::BeforeClear)),
                     *_enemyImage, DestroyToken());
}

// ---- the choice

void SugorokuEnemySelectView::Awake() { AddSE(_giveUpButton->OnClick()); }

Task<std::optional<SugorokuLive>>
SugorokuEnemySelectView::SelectEnemyAsync(std::vector<SugorokuLive> lives,
                                          std::shared_ptr<SugorokuMapLayoutModel> layoutModel,
                                          std::shared_ptr<SugorokuItemModel> itemModel) {
    constexpr auto MemberChange = SugorokuItemEffectType::ModifyMemberDeck;
    const Disposing hide = Disposable([view = Ptr<SugorokuEnemySelectView>(this)] {
        if (view)
            view->gameObject().SetActive(false);
    });
    gameObject().SetActive(true);
    if (!std::exchange(_isDeckShown, true))
        _deckView->SetDeckData(*layoutModel, false);
    _memberChangeButton->SetInteractable(SugorokuHelper::GetIsUsableItem(*itemModel, MemberChange));
    _memberChangeItemAmountText->SetText(Format(Text::AmountFormat, SugorokuHelper::GetUseItemAmount(MemberChange)));

    layoutModel->UpdateDeckInfo();
    OrderedMap<int, int> clubItems;
    const int power = GetSugorokuDeckPower(*Player::Data(), layoutModel->Cards, clubItems).Total;
    _playerTotalPowerText->SetText(std::to_string(power));
    using Decision = std::optional<SugorokuLive>;
    std::vector<Stream<Decision>> decisions{_giveUpButton->OnClick().Select([](Unit) { return Decision(); })};
    for (size_t i = 0; i < _enemySelectCells.size(); ++i) {
        SugorokuEnemySelectCell& cell = *_enemySelectCells[i];
        const auto enemy = i < lives.size() ? SugorokuEnemyMaster::GetOrDefault(lives[i].EnemyId) : nullptr;
        cell.gameObject().SetActive(enemy != nullptr);
        if (!enemy)
            continue;
        cell.SetEnemyDataAsync(enemy, lives[i], power).Forget();
        decisions.push_back(cell.OnSelect().Select([](const SugorokuLive& live) { return Decision(live); }));
    }
    _giveUpButton->gameObject().SetActive(std::ranges::none_of(lives, CanChallenge));
    co_return co_await Merge(std::move(decisions)).First(DestroyToken());
}

} // namespace Zav
