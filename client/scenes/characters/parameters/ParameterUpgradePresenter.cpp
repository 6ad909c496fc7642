/*
 * Lets the player spend items to raise one of three parameters of a character. Choosing a tab
 * records the starting level and resets the item selection, and UpdateView turns a total of
 * experience into the level, gauge and texts shown. Confirming sends the used items to the server,
 * stores the answer in the local player data, plays an animation and opens the screen anew. The
 * selected index links the tabs, frames, levels and animations, so all of them must keep the same
 * order.
 */
#include "client/scenes/characters/parameters/ParameterUpgradePresenter.h"

#include "client/api/ApiClient.h"
#include "client/app/extensions/NumberExtensions.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/screens/TryAsync.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/Player.h"
#include "client/scenes/characters/chapters/CharacterRankCheckPresenter.h"
#include "client/scenes/characters/chapters/CharacterRankDetailPopUp.h"
#include "client/scenes/characters/views/CharacterRankView.h"
#include "client/ui/controls/Gauge.h"
#include "client/ui/controls/Tab.h"
#include "framework/extensions/PlaybackExtensions.h"
#include "shared/masters/ParameterLevelMaster.h"
#include "shared/services/ICharacterService.h"

COMPONENT(Zav::ParameterUpgradePresenter)

namespace Zav {

using Text = DefinedGameTextType;

namespace {

// A level without a master row is shown as a dash.
std::string GetEffectText(int level) {
    const auto row = ParameterLevelMaster::GetOrDefault(level);
    return row ? row->EffectValueText() : "-";
}

} // namespace

Task<> ParameterUpgradePresenter::InitializeAsync(std::shared_ptr<CharacterSceneContext> context, int index) {
    _context = std::move(context);
    _titleHeaderModule->UpdateData(_context->Character->FullName, Text::ParameterUpgrade);
    // Sets _limitLevel, which CreateModel and UpdateView read, so it has to come before
    // Initialize.
    ShowLimit();
    const ParameterLevels levels = Levels();
    // Stops at the shorter of the two lists, so a missing label or level is not accessed.
    for (size_t i = 0; i < std::min(levels.size(), _parameterTexts.size()); ++i)
        _parameterTexts[i]->SetText(GetEffectText(levels[i].Value));
    Initialize();

    using Zarodor::Helpers::EnumHelper;
    const auto tabs = _tab->Create(index, {EnumHelper::GetName(CardParameterType::Param0),
                                           EnumHelper::GetName(CardParameterType::Param1),
                                           EnumHelper::GetName(CardParameterType::Param2)});
    // ChangeIndex uses _selectModel and is therefore connected only after Initialize.
    OnSelectChanged(tabs).Subscribe([this](int chosen) { ChangeIndex(chosen); }).AddTo(*this);
    BindButtons();
    return _rankView->RenderAsync(_context->Character);
}

Task<> ParameterUpgradePresenter::FinishOpenAsync() {
    _context->OnLoad();
    return UpgradePresenterBase::FinishOpenAsync();
}

ParameterLevels ParameterUpgradePresenter::Levels() const {
    return Player::Data()->GetParameterLevels(_context->Character->CharacterId());
}

void ParameterUpgradePresenter::ShowLimit() {
    const int characterId = _context->Character->CharacterId();
    const int rank = Player::GetCharacterRank(characterId);
    _limitLevel = Player::GetLimitParameterLevel(characterId);
    // Takes the first match, so this is the nearest higher rank only if the rows are in rising
    // order of the rank they need.
    const auto next = ParameterLevelMaster::FirstOrDefault([=](auto& row) { return row->NeedsCharacterRank > rank; });
    if (next) {
        // Several rows can need the same rank, and the text names the largest effect among them.
        // At rank 3, if the next rows need rank 5 and have effects 1.5 and 2, it shows 5 and 2.
        float most = 0;
        for (const auto& row : ParameterLevelMaster::GetList())
            if (row->NeedsCharacterRank == next->NeedsCharacterRank)
                most = std::max(most, row->EffectValue);
        _limitText->SetText(Format(Text::ParameterUpgradeNext, next->NeedsCharacterRank, most));
    } else
        _limitText->SetText(_limitLevel ? Format(Text::ParameterUpgradeLimit, _limitLevel->EffectValue) : "-");
}

void ParameterUpgradePresenter::BindButtons() {
    AddSE(_characterSelectButton->OnClick()).Subscribe([this] { _context->ShowCharacterSelectPopup(); });
    // The closure holds its own shared pointer to the context, so it does not depend on this
    // screen's member when the next screen is set up.
    SetLoadScene<CharacterRankCheckPresenter>(AddSE(_characterRankButton->OnClick()),
                                              [context = _context](CharacterRankCheckPresenter& screen) {
                                                  screen.HideUpgradeButton();
                                                  return screen.InitializeAsync(context);
                                              });
    SetShowPopup<CharacterRankDetailPopUp>(AddSE(_characterRankRewardButton->OnClick()),
                                           [context = _context](CharacterRankDetailPopUp& popup) {
                                               return popup.ShowAsync(context->Character->IdHistories);
                                           });
}

// ---- the choice

bool ParameterUpgradePresenter::CanUseItem(const StockMaster& stockMaster) const {
    // A BuffCharacterId of 0 means that the item suits every character; otherwise it has to match
    // the current one.
    return stockMaster.Category == StockCategory::ParameterLevelUp &&
           (stockMaster.BuffCharacterId == 0 || _context->Character->IsAnyOf({&stockMaster.BuffCharacterId, 1}));
}

std::shared_ptr<UseItemSelectModel> ParameterUpgradePresenter::CreateModel(const OrderedMap<int, int>& items) {
    // The total experience of the limit level is the upper bound. Without a limit row it is 0.
    return std::make_shared<StandardUseItemSelectModel>(0, _limitLevel ? _limitLevel->TotalExp : 0, items);
}

void ParameterUpgradePresenter::ChangeIndex(int index) {
    // The checked access throws if the index has no level, before any member is changed.
    const Level level = Levels().at(size_t(index));
    _diffModel.emplace(level, &ParameterLevelMaster::LevelToExp);
    _beforeText->SetText(GetEffectText(level.Value));
    _index = index;
    // Reset comes after _diffModel and _index are set, so an update of the view that it triggers
    // compares with the newly chosen parameter.
    _selectModel->Reset(level.Exp);
    for (int i = 0; const auto& frame : _selectedFrames)
        frame->SetActive(i++ == index);
}

void ParameterUpgradePresenter::UpdateView(int currentValue) {
    // Before the first ChangeIndex there is no starting level to compare with.
    if (!_diffModel)
        return;
    // The last row whose total is reached wins, which relies on rising totals. With totals 0, 100
    // and 300 for levels 1 to 3, a value of 100 or 150 gives level 2.
    int level = 1;
    for (const auto& row : ParameterLevelMaster::GetList())
        if (row->TotalExp <= currentValue)
            level = row->Level;
    _diffModel->UpdateLevel({level, currentValue});
    const ExpGaugeModel& after = _diffModel->After;
    // A missing limit row counts as being at the limit: the gauge is full, the remaining
    // experience is 0 and the limit text appears.
    const bool isAtLimit = !_limitLevel || level >= _limitLevel->Level;
    // The button needs a gain over the starting experience, so an empty selection cannot be
    // confirmed.
    _confirmButton->SetInteractable(_diffModel->GetExp() > 0);
    _gauge->SetFillAmount(isAtLimit ? 1 : after.Progress);
    _nextLevelRemainingText->SetText(ToCommaString(isAtLimit ? 0 : after.ExpToNextLevel));
    _afterText->SetText(GetEffectText(level));
    _afterText->gameObject().SetActive(_diffModel->IsLevelUp());
    _limitText->gameObject().SetActive(isAtLimit);
    RenderNavigationUI();
}

// ---- the upgrade

Task<> ParameterUpgradePresenter::ExecuteAsync() {
    if (!co_await Popup().ShowOkCancelPopupAsync(Format(Text::ConsumeItemsToUpgradeConfirm, ToText(Text::LevelUp))))
        co_return;
    const auto response = co_await ApiClient::Create<ICharacterService>().UpgradeParameterAsync(
        _context->Character->CharacterId(), _index, _selectModel->GetUsedStocks());
    // Reached only after the server has answered; a request that throws leaves the local levels
    // and stocks as they were.
    MarkAsSpent();
    Level& level = Player::Edit().GetParameterLevels(_context->Character->CharacterId()).at(size_t(_index));
    // Stores the new level and keeps the old number in one step. If the level was 4 and the answer
    // is still 4 with more experience, PlayAsync gets false.
    const int levelBefore = std::exchange(level, response.Level).Value;
    Player::UpdateStocks(response.Stocks);
    // The player data is already up to date here, so the result does not depend on the animation
    // finishing.
    co_await TryAsync(*this, [=, this] { return PlayAsync(response.Level.Value != levelBefore); });
    // The new screen gets the same context and index, and reads its levels and limit from the
    // updated data.
    co_await OpenScreenAsync<ParameterUpgradePresenter>(_context, _index);
}

Task<> ParameterUpgradePresenter::PlayAsync(bool isLevelUp) {
    // Held until the coroutine ends, so input stays blocked for the whole animation.
    const auto block = Zarodor::Input::InputBlockController::BlockWithUsing();
    SoundPlayer::SE().Play(isLevelUp ? OutgameSE::CardOverDriveParameterUp : OutgameSE::CardOverDrive);
    // A level-up has one animation per parameter, while a gain without a level-up shares a single
    // one.
    const Ptr<TimelineDirector> animation = isLevelUp ? _animations.at(size_t(_index)) : _animationNoLevelUp;
    animation->gameObject().SetActive(true);
    // The token ends the wait if the screen is destroyed during the animation.
    co_await Zarodor::Extensions::PlayAndWaitFinishedAsync(*animation, DestroyToken());
}

} // namespace Zav
