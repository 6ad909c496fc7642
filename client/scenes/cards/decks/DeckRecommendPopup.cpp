/*
 * Collects the player's wishes through groups of toggles and turns them into a recommended deck.
 * ShowAsync creates the recommender, presets the toggles to suit the running event and adds the
 * buttons before the popup appears. The OK button runs Recommend, which translates toggle
 * positions into wishes and publishes the resulting ids to the subscribers.
 */
#include "client/scenes/cards/decks/DeckRecommendPopup.h"

#include "client/app/sound/SoundExtensions.h"
#include "client/app/tutorial/PopupTutorialButton.h"
#include "client/data/player/Player.h"
#include "client/scenes/cards/decks/DeckRecommender.h"

COMPONENT(Zav::DeckRecommendPopup)

namespace Zav {
namespace {

/// Returns 0 if the name is not a number.
int ToNumber(const std::string& name) {
    int number = 0;
    // A failed or overflowing conversion leaves the 0 in place. Parsing stops at the first
    // character that is not a digit, so "12a" gives 12.
    std::from_chars(name.data(), name.data() + name.size(), number);
    return number;
}

} // namespace

Task<> DeckRecommendPopup::ShowAsync() {
    SetTitle(DefinedGameTextType::DeckRecommend);
    const auto recommender = std::make_shared<DeckRecommender>();
    _recommender = recommender;
    _eventBonusOrderText->SetText(ToText(recommender->IsRave() ? DefinedGameTextType::DeckRecommendRecordingBonus
                                                               : DefinedGameTextType::DeckRecommendEventBonus));
    constexpr auto EventBonus = size_t(DeckRecommender::SortOrder::EventBonus);
    _priorityToggles.at(EventBonus)->SetInteractable(recommender->HasCurrentEvent());
    // The event bonus is preselected while an event runs; otherwise the choice falls on index 0,
    // the unit, as the event toggle is disabled.
    ResetToggles(_priorityToggles, recommender->HasCurrentEvent() ? int(EventBonus) : 0);
    ResetToggles(_unitToggles);
    _attributeToggles.at(0)->SetOn(true);
    // Subscribed after the presets, so that setting them plays no sound. Groups with gaps hold
    // null entries, hence the check.
    for (const Toggles* group : {&_priorityToggles, &_unitToggles, &_attributeToggles, &_parameterToggles})
        for (const auto& toggle : *group)
            if (toggle)
                toggle->OnChanged().Subscribe([](bool isOn) {
                    if (isOn) // the toggle that is switched off fires too
                        SoundPlayer::SE().Play(OutgameSE::Select);
                });
    co_await AddCancelButtonAsync();
    co_await AddOKTutorialButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
}

Task<Ptr<TutorialButtonElement>> DeckRecommendPopup::AddOKTutorialButtonAsync() {
    const auto element = co_await AddBottomTutorialButtonAsync(true);
    MakeCloseButton(*element, DefinedGameTextType::OK, true);
    element->Button().OnClick().Subscribe([this] { Recommend(); });
    JoinTutorial(*element, TutorialButtonType::UnitEdit_Recommend_Popup, *this);
    co_return element;
}

void DeckRecommendPopup::Recommend() const {
    using SortOrder = DeckRecommender::SortOrder;
    // A negative index means that no toggle of the group is on. The unit then becomes 0, the
    // priority and the attribute fall back to index 0, and the parameter becomes the total.
    const int unit = GetOnIndex(_unitToggles), parameter = GetOnIndex(_parameterToggles);
    const std::vector<int> ids = _recommender->Recommend(
        {.Priority = SortOrder(std::max(GetOnIndex(_priorityToggles), 0)),
         .UnitId = unit < 0 ? 0 : ToNumber(_unitToggles[size_t(unit)]->Name()),
         .AttributeId = std::max(GetOnIndex(_attributeToggles), 0),
         .Parameter = parameter > 0 ? CardParameterType(parameter) : CardParameterType::TotalValue},
        Player::GetMaxDeckCardNum());
    // Without any cards nothing is published, so a subscriber never replaces a deck with an empty
    // one.
    if (!ids.empty())
        _onDecide.Publish(ids);
}

} // namespace Zav
