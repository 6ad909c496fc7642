/*
 * Builds the screen on which the player picks a live mode, connects its buttons to the screens
 * they open, and shows the state of the current event. Setup hides the animated parts and binds
 * the buttons, then waits for the server's list of uncleared quest categories before it fills in
 * the badges, the bubble and the event's panel. Once the screen has opened, the hidden parts are
 * revealed in turn. The event's row is read once and handed on, so the medley button and the panel
 * work with the same event. The bubble runs a detached loop of its own that stops through a
 * cancellation token.
 */
#include "client/live/modes/LiveModeSelectPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/DateTimeHelper.h"
#include "client/app/EventRenewal.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/popups/SimplePopup.h"
#include "client/app/screens/NewDay.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/options/AssistOption.h"
#include "client/data/player/Player.h"
#include "client/data/saves/EventRaveSaveData.h"
#include "client/data/saves/NewEntrySaveData.h"
#include "client/live/modes/LiveModeSelectPopup.h"
#include "client/scenes/challenges/quest/QuestMapPresenter.h"
#include "client/scenes/challenges/tower/TowerSelectPresenter.h"
#include "client/scenes/djsimulator/DJSimulatorDeckSelectPresenter.h"
#include "client/scenes/events/EventTopPresenter.h"
#include "client/scenes/events/rave/map/EventRaveMapPresenter.h"
#include "client/scenes/grades/GradeSelectPresenter.h"
#include "client/scenes/multi/rooms/MultiRoomSelectPresenter.h"
#include "client/scenes/musicselect/SingleMusicSelectPresenter.h"
#include "client/scenes/sugoroku/deck/SugorokuMapSelectPresenter.h"
#include "client/ui/characters/CharacterModule.h"
#include "client/ui/controls/NewBadgeIcon.h"
#include "client/ui/events/rave/EventRaveButtons.h"
#include "client/ui/modules/FooterMenuModule.h"
#include "engine/ui/GraphicTweens.h"
#include "shared/masters/EventMaster.h"
#include "shared/masters/QuestMapMaster.h"
#include "shared/masters/TowerMaster.h"
#include "shared/services/IQuestService.h"

COMPONENT(Zav::QuestCategoryBadgesView)
COMPONENT(Zav::LiveModeSelectPresenter)

namespace Zav {
namespace {

using TextType = DefinedGameTextType;

constexpr int ExpUpEventId = 40;
constexpr int FramesPerReveal = 6;

// Gives an empty string for a category without a row. QuestCategoryBadgesView::Initialize relies
// on this to drop such categories.
std::string GetBubbleText(int category) {
    const auto row = QuestBubbleTextMaster::GetOrDefault(category);
    return row ? row->BubbleText : "";
}

Task<> OpenToursAsync() {
    if (AssistOption::Current().IsSimpleMode) {
        const auto popup = co_await PopupCreator::CreateAsync<SimplePopup>();
        co_await popup->AddTextAsync(TextType::ToursIsManualAttensionText);
        const auto close = co_await popup->AddCloseButtonAsync(TextType::Close);
        // The quest map is loaded only if the popup's answer is true; otherwise the player stays
        // on this screen.
        if (!co_await popup->AskAsync({close->Button()}))
            co_return;
    }
    co_await QuestMapPresenter::LoadAsync();
}

} // namespace

std::vector<Zarodor::Scene::ModuleField> LiveModeSelectPresenter::GetModuleFields() {
    return JoinModuleFields({_characterModule, _footerMenuModule}, StandardSceneBase::GetModuleFields());
}

Task<> LiveModeSelectPresenter::InitializeAsync() {
    // Hidden before the first co_await, so that nothing shows early; FinishOpenAsync turns the
    // targets on again one by one.
    for (const auto& target : _animationTargets)
        target->SetActive(false);
    if (const auto icon = _questNewBadge->GetComponent<NewBadgeIcon>(); icon && DateTimeHelper::IsAprilFool2024())
        icon->ChangeBadgeIcon("Texture/NEW_AprilFools.png");
    // Null when no event is running. The code below has to cope with that, and ShowEventAsync is
    // called only with a row.
    const auto event = EventMaster::GetCurrentOrDefault(DateTimeHelper::Now());
    RenewWithEvent(*this, event);
    RenewWithTermsOf<QuestMapMaster>(*this);
    RenewWithTermsOf<TowerMaster>(*this);
    ReloadOnNewDay(*this); // the tours can be played again
    BindButtons(event);

    const auto uncleared = co_await ApiClient::Create<IQuestService>().GetUnclearedCategoriesAsync();
    _questCategoryBadgesView->Initialize(uncleared.UnclearedCategories);
    // The plain badge and the bubble share the quest button, so the badge waits until the server
    // reports no uncleared category.
    _questNewBadge->SetActive(uncleared.UnclearedCategories.empty() &&
                              Player::HasNotification(NotificationType::Quest));
    _towerNewBadge->SetActive(TowerSelectSaveData::Load().AnyUnchecked());
    _eventNewBadge->SetActive(Player::HasNotification(NotificationType::Event));
    // Without an event, the closed panel takes the last place in the reveal. The event's own panel
    // was deactivated above and is no longer in the list, so it stays hidden.
    if (event)
        co_await ShowEventAsync(event);
    else
        _animationTargets.back() = _eventClose;

    // The shared modules change last, so that a failed load leaves the previous screen as it was.
    _titleHeaderModule->UpdateData(TextType::Live, TextType::LiveSelect);
    // Not awaited, so the footer's update does not delay the opening.
    _footerMenuModule->UpdateDataAsync(true).Forget();
    co_await StandardSceneBase::InitializeAsync();
}

// The event's own button is missing here because its target depends on the row; ShowEventAsync
// binds it.
void LiveModeSelectPresenter::BindButtons(const RowOf<EventMaster>& event) {
    AddSE(_freeLiveButton->OnClick()).Subscribe([] { SingleMusicSelectPresenter::LoadFreeLiveAsync().Forget(); });
    // Captures the row by value: the parameter refers to a local of InitializeAsync, which is gone
    // by the time the button is pressed.
    AddSE(_medleyButton->OnClick()).Subscribe([event] { LiveModeSelectMedleyPopup::OpenAsync(event).Forget(); });
    AddSE(_questButton->OnClick()).Subscribe([] { OpenToursAsync().Forget(); });
    SetLoadScene<MultiRoomSelectPresenter>(AddSE(_multiLiveButton->OnClick()));
    SetLoadScene<GradeSelectPresenter>(AddSE(_danniButton->OnClick()));
    SetLoadScene<SugorokuMapSelectPresenter>(AddSE(_sugorokuButton->OnClick()));
    AddSE(_towerButton->OnClick()).Subscribe([] { TowerSelectPresenter::LoadAsync().Forget(); });
    AddSE(_djTimeButton->OnClick()).Subscribe([] {
        OpenScreenAsync<DJSimulatorDeckSelectPresenter>(nullptr).Forget();
    });
}

// Needs a row that is not null. It is taken by value because the coroutine may be suspended while
// the rave buttons render.
Task<> LiveModeSelectPresenter::ShowEventAsync(EventMaster::Row event) {
    bool isInRaveTutorial = false;
    if (event->Type == EventType::Rave) {
        co_await _eventRaveButtons->RenderAsync(event);
        // Read once, when the screen is built. Other event types keep false and so open the
        // event's top screen, while an unfinished rave tutorial leads to the map.
        isInRaveTutorial = EventRaveSaveData::Load().GetTutorialPhase() != RaveTutorialPhase::Completed;
    }
    AddSE(_eventTopButton->OnClick()).Subscribe([event, isInRaveTutorial] {
        (isInRaveTutorial ? EventRaveMapPresenter::LoadAsync(event) : EventTopPresenter::LoadAsync(event)).Forget();
    });

    // One moment serves all the tests below, so a term that ends meanwhile cannot make the labels
    // contradict each other.
    const DateTime now = DateTimeHelper::Now();
    const auto show = [](Label& label, bool isShown, std::string text) {
        label.SetText(std::move(text));
        label.gameObject().SetActive(isShown);
    };
    const bool isOpen = event->IsOpeningTerm(now);
    show(*_eventOpeningPeriodText, isOpen,
         Format(TextType::EventEndDateInfoShort, Format("{0:MM/dd HH:mm}", event->ReceptionCloseDate)));
    show(*_eventAggregationText, event->IsCountingTerm(now), ToText(TextType::UnderTallying));
    show(*_eventResultText, event->IsResultTerm(now), ToText(TextType::ResultAnnouncement));
    _eventNoticeText->SetText(ToText(TextType::EventPlayAnywhere));
    _eventNoticeObject->SetActive(isOpen && (event->Type == EventType::Poker || event->Type == EventType::Slot));
    _eventExpUpBalloon->SetActive(isOpen && event->Id == ExpUpEventId);
    // Not awaited: a logo that fails to load must not block the screen.
    BindAsync(TextureCache::Instance().GetOrLoadAsync(event->GetTitleLogoPath(now)), *_eventLogo, DestroyToken())
        .Forget();
}

// The character is not awaited, so the screen opens even while it is still loading.
Task<> LiveModeSelectPresenter::OpenAsync() {
    _characterModule->ShowRandomAsync(Live2DUIPosition::MiddleLeft).Forget();
    return StandardSceneBase::OpenAsync();
}

Task<> LiveModeSelectPresenter::FinishOpenAsync() {
    const CancellationToken token = DestroyToken();
    // Waits six frames before each target: the first appears after 6 frames, the second after 12,
    // the third after 18. The token ends the wait if the screen is destroyed in between.
    for (const auto& target : _animationTargets) {
        for (int frame = 0; frame < FramesPerReveal; ++frame)
            co_await NextFrame(token);
        target->SetActive(true);
    }
    co_await SetAllTutorialButtonsLockAsync();
    // A fast player may have left already, and this screen's music would replace the next screen's.
    if (!SceneManager::IsLoading())
        co_await StandardSceneBase::FinishOpenAsync();
}

// ---- the tours' bubble

void QuestCategoryBadgesView::Initialize(std::vector<int> questCategoryTypes) {
    // Filtered before the size is tested. If categories 3 and 5 come in and only 5 has a text, the
    // bubble shows 5 without switching; if neither has one, it is hidden and no loop starts.
    std::erase_if(questCategoryTypes, [](int category) { return GetBubbleText(category).empty(); });
    gameObject().SetActive(!questCategoryTypes.empty());
    if (!questCategoryTypes.empty())
        PlayAutoSwitch(std::move(questCategoryTypes)).Forget();
}

// Runs detached, so it owns its copy of the list. The list must not be empty, since the first text
// is read at index 0.
Task<> QuestCategoryBadgesView::PlayAutoSwitch(std::vector<int> questCategoryTypes) {
    const CancellationToken token = _autoSwitchCanceller.Token();
    // Invisible through the pop delay, although the text is already set.
    _badgeCanvasGroup->SetAlpha(0);
    SetText(0, questCategoryTypes);
    co_await Delay(_popDelay, token);
    co_await FadeEffect(true, token);
    // Index 0 is already on show, so the turns start at 1: three categories go on with 1, 2, 0, 1.
    // A single category never enters the loop and simply stays visible; with more, the token is
    // what ends it.
    for (size_t turn = 1; questCategoryTypes.size() > 1; ++turn) {
        // The two fades count towards the interval: with the defaults, 3 - 2 * 0.5 leaves a wait
        // of 2 seconds, and the fades bring the turn back to 3.
        co_await Delay(_switchInterval - 2 * _fadeDuration, token);
        co_await FadeEffect(false, token);
        SetText(turn % questCategoryTypes.size(), questCategoryTypes);
        co_await FadeEffect(true, token);
    }
}

// The task ends with the fade, which lets the loop change the text while the bubble is fully
// transparent.
Task<> QuestCategoryBadgesView::FadeEffect(bool fadeIn, CancellationToken token) {
    return FadeTo(*_badgeCanvasGroup, fadeIn ? 1 : 0, _fadeDuration).Wait(std::move(token));
}

void QuestCategoryBadgesView::SetText(size_t index, const std::vector<int>& questCategoryTypes) {
    _badgeText->SetText(GetBubbleText(questCategoryTypes.at(index)));
}

} // namespace Zav
