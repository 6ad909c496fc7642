/*
 * Asks which main member learns a skill and previews that skill on the selected member. The two
 * public `ShowAsync` overloads fill the cells, add their buttons and wait until the popup is
 * hidden; they differ in the source of the skill and in the result of declining. A button runs its
 * follow-up dialog through `DecideAsync`, and the popup closes with a result only if that dialog
 * returns true. Otherwise the player is back at the same choice, with the same member selected.
 */
#include "client/scenes/sugoroku/hand/SugorokuExchangeSkillPopUp.h"

#include "client/api/ApiClient.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/data/player/CardExtension.h"
#include "client/scenes/sugoroku/hand/SugorokuItemListPopup.h"
#include "client/scenes/sugoroku/hand/SugorokuSkillConfirmPopups.h"
#include "client/ui/cards/CardOverwriteComparator.h"
#include "shared/services/ISugorokuService.h"

COMPONENT(Zav::SugorokuSkillView)
COMPONENT(Zav::SugorokuMemberSkillSelectCell)
COMPONENT(Zav::SugorokuExchangeSkillPopUp)

namespace Zav {

using Text = DefinedGameTextType;

void SugorokuSkillView::SetSkillData(const SkillParameter& skill) {
    const auto types = skill.GetSkillTypes();
    const auto names = skill.GetSkillNames();
    for (size_t i = 0; i < _skills.size(); ++i) {
        // The number of lines is fixed, so those beyond the skill's effects are hidden. Types and
        // names are matched by index.
        _skills[i].SetActive(i < types.size());
        if (i < types.size())
            _skills[i].SetData(skill.GetSkillName(types[i]), skill.GetSugorokuSkillValueText(names.at(i)),
                               _skillIcons.at(GetSkillIconIndex(types[i])));
    }
}

void SugorokuMemberSkillSelectCell::SetData(CardPtr card) {
    _card = std::move(card);
    _cursorObject->SetActive(false);
    _cardIcon->SetDataAsync(_card, CardIcon::Settings::NoDetail).Forget();
    _skillView->SetSkillData(SkillParameter(*_card, {}, GetOverwriteSkillId(*_card)));
}

Stream<std::shared_ptr<Card>> SugorokuMemberSkillSelectCell::OnClick() const {
    // A click on the icon or on the frame counts alike. The card is read at the click, so it is
    // the one that the cell shows then.
    return Merge<Unit>(_cardIcon->OnClick(), _frameButton->OnClick())
        .Select([cell = Ptr<const SugorokuMemberSkillSelectCell>(*this)](Unit) { return cell->_card; });
}

// ---- members

void SugorokuExchangeSkillPopUp::ShowMembers(const SugorokuCards& mainCards,
                                             std::function<RowOf<SkillMaster>(int cardId)> getSkill) {
    SetTitle(Text::SugorokuExchangeSkillPopUpTitle);
    _getSkill = std::move(getSkill);
    auto cards = SugorokuHelper::GetOwnCards(mainCards);
    // Gaps in the deck are removed, so the members fill the cells from the front. With 3 members
    // and 5 cells, the last two are hidden.
    std::erase(cards, nullptr);
    for (size_t i = 0; i < _cells.size(); ++i) {
        _cells[i]->gameObject().SetActive(i < cards.size());
        if (i >= cards.size())
            continue;
        _cells[i]->SetData(cards[i]);
        AddSE(_cells[i]->OnClick(), OutgameSE::Select)
            .Subscribe([this](const CardPtr& card) { Select(card); })
            .AddTo(*this);
    }
    // One member is selected from the start, so the buttons have a card to work with before the
    // first click. At least one own card is needed.
    Select(cards.at(0));
}

void SugorokuExchangeSkillPopUp::Select(CardPtr card) {
    _selectedCard = std::move(card);
    for (const auto& cell : _cells)
        cell->SelectCell(_selectedCard);
    // A copy, so that the level for the preview doesn't change the player's own card. The new
    // skill is shown at level 1, whatever level the present one has.
    Card learner = *_selectedCard;
    learner.SkillLevel.Value = 1;
    const auto skill = _getSkill(learner.Id);
    // There may be no skill for this member; then the preview is hidden.
    _skillView->gameObject().SetActive(skill != nullptr);
    if (skill)
        _skillView->SetSkillData(SkillParameter(learner, {}, skill->Id));
}

// ---- decisions

Task<bool> SugorokuExchangeSkillPopUp::ShowAsync(SugorokuExchangeSkillInfo info) {
    ShowMembers(info.MainCards, [live = info.LiveData](int cardId) { return live.GetDropSkillMaster(cardId); });
    // Declining a skill that was won is a decision, so it returns true. False is left for closing
    // the popup without one.
    co_await AddDeclineAsync(true);
    co_await AddDecisionAsync(
        Text::KeepSkill,
        [=, this] {
            return Hold([=, this](Held) -> Task<bool> {
                // The memories are fetched at each press, so the choice rests on their present
                // state.
                const auto memories = co_await ApiClient::Create<ISugorokuService>().GetSugorokuSkillMemoryInfosAsync();
                co_return co_await SugorokuItemListPopup::ShowAsync(memories, info, _selectedCard);
            });
        },
        false, OutgameSE::OK);
    // `_selectedCard` is read through `this` when the button is pressed, so it is the member
    // selected then, not the one selected now.
    co_await AddDecisionAsync(
        Text::Next, [=, this] { return ShowPopupAsync<SugorokuExchangeSkillConfirmPopUp>(info, _selectedCard); }, true,
        OutgameSE::OK);
    co_return co_await WaitForDecisionAsync();
}

Task<bool> SugorokuExchangeSkillPopUp::ShowAsync(SugorokuExchangeMemorySkillInfo info) {
    ShowMembers(info.MainCards, [memory = info.MemoryInfo](int cardId) {
        return SugorokuLogic::GetSkillMaster(cardId, memory.SkillTypeId, memory.SkillNumId);
    });
    // Here declining returns false, because no member has learned the skill. The item list relies
    // on this to stay open.
    co_await AddDeclineAsync(false);
    co_await AddDecisionAsync(
        Text::Next, [=, this] { return ShowPopupAsync<SugorokuExchangeSkillConfirmPopUp>(info, _selectedCard); }, true,
        OutgameSE::OK);
    co_return co_await WaitForDecisionAsync();
}

Task<> SugorokuExchangeSkillPopUp::AddDeclineAsync(bool result) {
    return AddDecisionAsync(
        Text::SugorokuNotExchangeSkill,
        [] { return WithPopupAsync<SugorokuExchangeSkillCancelPopUp>([](auto& popup) { return popup.AskAsync(); }); },
        false, OutgameSE::Cancel, result);
}

Task<> SugorokuExchangeSkillPopUp::AddDecisionAsync(GameText label, Decide decide, bool isPrimary, OutgameSE sound,
                                                    bool result) {
    const auto button = co_await AddBottomButtonAsync(isPrimary);
    button->SetText(label);
    AddSE(button->Button().OnClick(), sound).Subscribe([=, this] { DecideAsync(decide, result).Forget(); });
}

Task<> SugorokuExchangeSkillPopUp::DecideAsync(Decide decide, bool result) {
    // A second press on this or another button is ignored while a dialog is open.
    if (std::exchange(_isDeciding, true))
        co_return;
    // Frees the buttons again on each way out, also when `decide` throws.
    const Disposing end = Disposable([this] { _isDeciding = false; });
    if (!co_await decide())
        co_return;
    // Must be set before hiding, because `WaitForDecisionAsync` reads it as soon as the popup is
    // hidden.
    _result = result;
    co_await HideAsync();
}

Task<bool> SugorokuExchangeSkillPopUp::WaitForDecisionAsync() {
    // This returns once the popup is shown; the wait for the player is the next step. If the popup
    // is closed by other means, `_result` is still false.
    co_await ZavPopupContentBase::ShowAsync();
    co_await WaitHideAsync();
    co_return _result;
}

} // namespace Zav
