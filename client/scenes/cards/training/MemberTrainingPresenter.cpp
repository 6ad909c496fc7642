/*
 * Lists the player's cards by kind of training and opens the screen that belongs to the chosen
 * kind. The carousel supplies a type, and the table `Growths` turns it into a filter for the list
 * and a function that opens a card. Before the player leaves for a card, the tab, the toggle and
 * the scroll position are saved outside the presenter, and the next `InitializeAsync` restores
 * them. The first tutorial skips this and selects its own tab.
 */
#include "client/scenes/cards/training/MemberTrainingPresenter.h"

#include "client/app/ZavDebugStarter.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/tutorial/BeginnerMissionNavigationDisplayManager.h"
#include "client/app/tutorial/TutorialNavigator.h"
#include "client/data/player/BeginnersCurrentInfo.h"
#include "client/data/player/OwnedCards.h"
#include "client/data/tutorial/FirstTutorial.h"
#include "client/scenes/cards/CardDetailPresenter.h"
#include "client/scenes/cards/stack/CardStackPresenter.h"
#include "client/scenes/cards/training/MemberTrainingViews.h"
#include "client/scenes/cards/upgrade/CardUpgradePresenter.h"
#include "client/scenes/cards/upgrade/LimitBreakPresenter.h"
#include "client/scenes/cards/upgrade/SkillUpgradePresenter.h"
#include "client/scenes/home/HomePresenter.h"

namespace Zav {

class MemberTrainingDebugStarter : public ZavDebugStarter<MemberTrainingPresenter> {};

} // namespace Zav

COMPONENT(Zav::MemberTrainingPresenter)
COMPONENT(Zav::MemberTrainingDebugStarter)

HREF_TARGET(Scene, "MemberTraining", [](const Zav::HrefValue&) {
    // A link should start at the default tab, so the saved state is cleared before the new screen
    // can read it.
    Zav::MemberTrainingPresenter::InitTempData();
    return Zav::SceneManager::LoadSceneAsync<Zav::MemberTrainingPresenter>();
})

namespace Zav {
namespace {

/// The state of the list when the player left it for a card.
struct SavedState {
    std::optional<TrainingType> lastSelectedType;
    bool useQuarterMemory = false;
    float scrollPosition = 0;
};
// Kept at file level, so a later presenter can read what an earlier one saved.
PerLogin<SavedState> saved;

// One row of the table below: which cards a tab lists, and what a click on one opens. Plain
// function pointers suffice because the entries capture nothing.
struct Growth {
    bool (*isPossible)(const Card&);
    void (*open)(const CardPtr&);
    /// The type of the instruction for beginners.
    TutorialButtonType popup = TutorialButtonType::None;
};

// Gives all screens the same signature, so that they fit into the table as function pointers.
template <std::derived_from<ISingleCardPresenter> T> void Open(const CardPtr& card) {
    OpenScreenAsync<T>(card).Forget();
}

/// By `TrainingType`:
const std::array Growths{
    Growth{[](const Card&) { return true; }, Open<CardDetailPresenter>},
    Growth{[](const Card& card) { return card.CanLevelUp(); }, Open<CardUpgradePresenter>,
           TutorialButtonType::Popup_Select_Training_Member},
    Growth{[](const Card& card) { return card.CanSkillLevelUp(); }, Open<SkillUpgradePresenter>,
           TutorialButtonType::Popup_Select_SkillUpgrade_Member},
    Growth{[](const Card& card) { return card.CanLimitBreak(); }, Open<LimitBreakPresenter>,
           TutorialButtonType::Popup_Select_LimitBreak_Member},
    Growth{[](const Card& card) { return card.CanStack(*Player::Data()); }, Open<CardStackPresenter>},
};

// The names follow the order of the enum's values. The carousel is later addressed by `int(type)`,
// so the order has to stay the same.
std::vector<std::string> GetNames() {
    std::vector<std::string> names;
    for (TrainingType type : ValuesOf<TrainingType>())
        names.push_back(Zarodor::Helpers::EnumHelper::GetName(type));
    return names;
}

} // namespace

void MemberTrainingPresenter::InitTempData() { saved.Reset(); }

void MemberTrainingPresenter::SaveBeforeNavigate(TrainingType type) const {
    // The values are assigned by position and must follow the order of the members in
    // `SavedState`.
    saved = {type, _memberTrainingListView->GetCheckedMemory(), _memberTrainingListView->GetContentPosition()};
}

Task<> MemberTrainingPresenter::InitializeAsync() {
    // The list needs its cards before the carousel reports a tab, because `ShowTab` filters this
    // list.
    _memberTrainingListView->Initialize(GetOwnedCards());
    if (HomePresenter::IsShowBeginnersButton())
        co_await Player::TutorialMissionInfo().GetNextUnrewardedMissionIdAsync(); // updates the mission progress

    _titleHeaderModule->UpdateData(DefinedGameTextType::Unit, DefinedGameTextType::TrainingMember);
    _memberTrainingCarousel->SetData(GetNames());
    // `ShowTab` is called from this event alone, so the subscription has to exist before the
    // tutorial or the restoring step selects the first tab.
    _memberTrainingCarousel->OnChangeType().Subscribe([this](TrainingType type) { ShowTab(type); }).AddTo(*this);
    AddSE(_memberTrainingListView->OnSelected())
        .Subscribe([this](const CardPtr& card) {
            if (_memberTrainingCarousel->IsSliding())
                return; // the list is about to change
            const TrainingType type = _memberTrainingCarousel->CurrentSelectedType();
            // Has to come before the card is opened, while the list still has its scroll position.
            SaveBeforeNavigate(type);
            Growths[size_t(type)].open(card);
        })
        .AddTo(*this);
    if (IsInFirstTutorial())
        co_await StartTutorialAsync();
    else
        co_await RestoreAsync();
    co_await SetAllTutorialButtonsLockAsync();
    co_await RenderAllTutorialButtonsAsync();
}

Task<> MemberTrainingPresenter::CloseAsync() {
    // Set only by the first tutorial, so it is empty on an ordinary visit.
    if (_textArrowNavigator)
        _textArrowNavigator->gameObject().Destroy();
    return StandardSceneBase::CloseAsync();
}

CardListContext MemberTrainingPresenter::CreateContext(TrainingType type) const {
    CardListContext context;
    context.SpecificToggle = _memberTrainingListView->GetCheckedMemory();
    // An icon can also lead to the card's details without the selection handler above, so the
    // state is saved on this way too.
    context.IconSettings.OnBeforeOpenCardDetail = [this, type](const CardPtr&) { SaveBeforeNavigate(type); };
    // With the toggle off, a card without a duplicate is left out, even if it could be trained
    // with the common item. The toggle is read when the filter runs, so the filter follows its
    // current value.
    if (type == TrainingType::SpecialTraining)
        context.SpecificFilter = [this](const CardPtr& card) {
            return _memberTrainingListView->GetCheckedMemory() || card->HasDuplicateCard(*Player::Data());
        };
    // The position is used up by the first matching tab. After a saved 350, that tab gets 350 once
    // and 0 on later visits.
    if (saved->lastSelectedType == type)
        context.ScrollPosition = std::exchange(saved->scrollPosition, 0.f);
    return context;
}

void MemberTrainingPresenter::ShowTab(TrainingType type) {
    // The enum value is the index, so the table needs an entry for each type in the same order.
    const Growth& growth = Growths[size_t(type)];
    // The filter may outlive this call. It refers to an element of the constant table and not to a
    // local object, so the reference stays valid.
    _memberTrainingListView->UpdateFilterAndContext([&growth](const CardPtr& card) { return growth.isPossible(*card); },
                                                    CreateContext(type));
    // The member list and the stack entry carry no instruction, so these tabs open without one.
    if (HomePresenter::IsShowBeginnersButton() && growth.popup != TutorialButtonType::None)
        BeginnerMissionNavigationDisplayManager::ShowTutorialPopupAsync(growth.popup).Forget();
}

Task<> MemberTrainingPresenter::RestoreAsync() {
    // A copy, because showing a tab can reset the saved scroll position on the way.
    const SavedState state = *saved;
    // Without a saved tab the member list is shown.
    _memberTrainingCarousel->Jump(int(state.lastSelectedType.value_or(TrainingType::MemberList)));
    if (state.useQuarterMemory)
        _memberTrainingListView->SetCheckedMemory(true);
    co_await NextFrame();
}

Task<> MemberTrainingPresenter::StartTutorialAsync() {
    // The tutorial ignores the saved tab and starts at the level training.
    _memberTrainingCarousel->Select(int(TrainingType::Training), true);
    co_await NextFrame();
    co_await NextFrame();
    // Requested two frames after the tab change, which gives the list time to show its new cells.
    // The result is kept so that `CloseAsync` can destroy it.
    _textArrowNavigator = _memberTrainingListView->ShowTutorialNavigator();
}

} // namespace Zav
