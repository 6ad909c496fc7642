/*
 * Connects the buttons of the story menus with the screens they open and sets their "new" badges.
 * The player goes from the top menu to the choice of a generation, then to its chapters, and from
 * there to the event story list with an `EventEpisodeType`; chapter 3 has a screen of its own in
 * between, and unit stories are opened by season. The badges come from `Stories` and are worked
 * out while a screen is initialized. Button and badge lists are matched by index, so their order
 * in the scene matters.
 */
#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/scenes/characters/EpisodeCharacterSelectPresenter.h"
#include "client/scenes/map/MapPresenter.h"
#include "client/scenes/story/select/EventStorySelectPresenter.h"
#include "client/scenes/story/select/MainStoryTopPresenter.h"
#include "client/scenes/story/select/Stories.h"
#include "client/scenes/story/select/StoryTopPresenter.h"
#include "client/scenes/story/select/UnitStorySelectPresenter.h"
#include "shared/masters/CommonValueMaster.h"

namespace Zav {
namespace {

using TextType = DefinedGameTextType;
using enum EventEpisodeGeneration;

// Decides both which buttons of the first generation open the chapter 3 screen and which stories
// count for their badge.
constexpr std::array Chapter3Parts{EventEpisodeType::QvFes3, EventEpisodeType::QvFes3Nova,
                                   EventEpisodeType::QvFes3Origin, EventEpisodeType::QvFes3Finale};

// The type is copied into the callback, which runs long after this function has returned.
void LeadToStories(const Event<>& click, EventEpisodeType type) {
    SetLoadScene<EventStorySelectPresenter>(
        click, [type](EventStorySelectPresenter& screen) { return screen.InitializeAsync(type); });
}

// Accepts a badge list that is shorter than the button list or has gaps, so a button can do
// without a badge.
void ShowBadge(const std::vector<Ptr<GameObject>>& badges, size_t index, bool isNew) {
    if (index < badges.size() && badges[index])
        badges[index]->SetActive(isNew);
}

// Counts the unit stories of all seasons and the main chapters. Two menus share it, so that their
// badges agree.
bool HasNewInFirstGeneration() {
    return Stories::HasNew(UnitEpisodeMaster::GetList().ToList()) || Stories::HasNew(FirstGenerationMain);
}

} // namespace

// ---- story menu

Task<> StoryTopPresenter::InitializeAsync() {
    SetHeader(DefinedGameTextType::StorySelect);
    // The banner is loaded without holding up the screen. The destroy token goes along because the
    // load can outlast the screen.
    const auto showBanner = [this](const StoryButton& button, const std::string& path) {
        BindAsync(TextureCache::Instance().GetOrLoadAsync(path), button.Image(), DestroyToken()).Forget();
    };

    SetLoadScene<MainStorySelectPresenter>(AddSE(_mainStoryButton.OnClick()));
    // Covers both generations, so it is lit whenever one of the two buttons on the next screen has
    // a badge.
    _mainStoryButton.SetActiveNewBadge(HasNewInFirstGeneration() || Stories::HasNew(SecondGenerationMain));

    LeadToStories(AddSE(_eventStoryButton.OnClick()), EventEpisodeType::Normal);
    _eventStoryButton.SetActiveNewBadge(Stories::HasNew(NormalEvent));
    auto events = Stories::GetEvents(EventEpisodeType::Normal);
    // `GetEvents` also returns repeated stories with `ForceShowBanner`; they must not provide the
    // banner. If the table has two stories of their own and then a forced repeat, the banner is
    // that of the second.
    std::erase_if(events, [](const EventMaster::Row& event) { return !Stories::IsListed(*event); });
    // Without an event there is no banner to load, and `back()` must not be called on the empty
    // list.
    _eventStoryButton.Image().gameObject().SetActive(!events.empty());
    if (!events.empty())
        showBanner(_eventStoryButton, events.back()->GetBannerPath());

    AddSE(_characterStoryButton.OnClick()).Subscribe([] {
        UnitModelsSceneBase::LoadAsync<EpisodeCharacterSelectPresenter>().Forget();
    });
    _characterStoryButton.SetActiveNewBadge(
        Stories::HasNew(CharacterEpisodeMaster::GetValidList(DateTimeHelper::Now())));

    SetLoadScene<AnotherStorySelectPresenter>(AddSE(_anotherStoryButton.OnClick()));
    _anotherStoryButton.SetActiveNewBadge(Stories::HasNew(AnotherStory));
    showBanner(_anotherStoryButton, AnotherBannerPath);

    AddSE(_mapButton->OnClick()).Subscribe([] { MapPresenter::LoadAsync().Forget(); });

    _footerMenuModule->UpdateDataAsync().Forget();
    // The override in this class takes a card and hides the base's name, so the call without
    // arguments has to name the base.
    StandardSceneBase::RenderNavigationUI();
    return StorySceneBase::InitializeAsync();
}

Task<> StoryTopPresenter::OpenAsync() {
    // Not awaited, so the screen opens without waiting for the character.
    _characterModule->ShowRandomAsync(Live2DUIPosition::Left).Forget();
    return StorySceneBase::OpenAsync();
}

Task<> StoryTopPresenter::FinishOpenAsync() {
    // The start animation has to wait until the base has finished opening the screen.
    co_await StorySceneBase::FinishOpenAsync();
    if (_startAnimation)
        _startAnimation->Play();
}

// ---- main story

Task<> MainStorySelectPresenter::InitializeAsync() {
    SetHeader(TextType::MainStorySelect);
    SetLoadScene<MainStoryTopPresenter>(AddSE(_mainStoryButton.OnClick()));
    _mainStoryButton.SetActiveNewBadge(HasNewInFirstGeneration());
    SetLoadScene<SecondGenerationStoryTopPresenter>(AddSE(_secondGenerationStoryButton.OnClick()));
    _secondGenerationStoryButton.SetActiveNewBadge(Stories::HasNew(SecondGenerationMain));
    return StorySceneBase::InitializeAsync();
}

Task<> MainStoryTopPresenter::InitializeAsync() {
    SetHeader(TextType::MainStorySelect);
    // The index is the value of the `EventEpisodeType`. Slot 0 is skipped even if it holds a
    // button.
    for (size_t i = 1; i < _eventStoryButtons.size(); ++i) {
        if (!_eventStoryButtons[i])
            continue;
        const Event<>& click = AddSE(_eventStoryButtons[i]->OnClick());
        auto type = EventEpisodeType(i);
        if (std::ranges::count(Chapter3Parts, type) > 0) {
            SetLoadScene<StoryChapter3TopPresenter>(click);
            // The badge stands for the whole chapter: if only `QvFes3Nova` has something new, the
            // button is marked whichever part its slot belongs to.
            ShowBadge(_eventStoryNewBadges, i,
                      std::ranges::any_of(Chapter3Parts, [](EventEpisodeType part) { return Stories::HasNew(part); }));
            continue;
        }
        if (type == EventEpisodeType::QvFes4) // this button represents the newest chapter
            type = EventEpisodeType(GetValue(CommonValueType::MainStoryTopEspiodeType));
        LeadToStories(click, type);
        // The badge's slot is still `i`, the place of the button in the scene, while `type` may
        // have been replaced above. So the `QvFes4` button shows its own badge, lit by the stories
        // of the configured type.
        ShowBadge(_eventStoryNewBadges, i, Stories::HasNew(type));
    }

    for (size_t i = 0; i < _unitStoryButton.size(); ++i) {
        // The list starts with season 1 at index 0. Every slot needs a button, as there is no null
        // check here.
        const int season = int(i) + 1;
        AddSE(_unitStoryButton[i]->OnClick()).Subscribe([season] {
            UnitStorySelectPresenter::LoadAsync(season).Forget();
        });
        const auto episodes = UnitEpisodeMaster::Where([season](auto& row) { return row->Season == season; }).ToList();
        ShowBadge(_unitStoryNewBadge, i, Stories::HasNew(episodes));
    }
    return Done();
}

Task<> StoryChapter3TopPresenter::InitializeAsync() {
    SetHeader(TextType::MainStorySelect);
    std::vector<Task<>> pictures;
    for (size_t i = 0; i < _chapterButtons.size(); ++i) {
        const Ptr<Button> button = _chapterButtons[i];
        if (!button)
            continue;
        const auto type = EventEpisodeType(i);
        LeadToStories(AddSE(button->OnClick()), type);
        ShowBadge(_newBadges, i, Stories::HasNew(type));
        // Looks at the whole table without checking dates or the player's progress: one event of
        // this type with an episode is enough to unlock the panel.
        const bool exists =
            EventMaster::Any([type](auto& event) { return event->EpisodeType == type && event->HasEpisode(); });
        button->SetInteractable(exists);
        // The list index is also the picture's number, so moving a button to another slot changes
        // its image as well as its story.
        pictures.push_back(BindAsync(LoadChapterImageAsync(int(i), 0, !exists), *button->GetComponent<RawImage>()));
    }
    // All panels have their pictures before the base goes on with the initialization.
    co_await WhenAll(std::move(pictures));
    co_await StorySceneBase::InitializeAsync();
}

// Each number is padded to two digits and the lock becomes 0 or 1: index 12, sub-index 0 and
// locked give "chapter_panel_12_00_01.png".
Task<std::shared_ptr<Texture>> StoryChapter3TopPresenter::LoadChapterImageAsync(int index, int subIndex, bool isLock) {
    return TextureCache::Instance().GetOrLoadAsync(
        Format("ondemand/story/chapter_panel/chapter_panel_{0:D2}_{1:D2}_{2:D2}.png", index, subIndex, int(isLock)));
}

Task<> SecondGenerationStoryTopPresenter::InitializeAsync() {
    SetHeader(TextType::MainStorySelect);
    // Stops at the shorter list, since a button without a type has nothing to open.
    for (size_t i = 0; i < std::min(_eventStoryButtons.size(), _eventEpisodeTypes.size()); ++i) {
        if (!_eventStoryButtons[i])
            continue;
        // Removes earlier handlers, so that a click opens only one screen. It must come before
        // `AddSE`, whose handler it would remove too.
        _eventStoryButtons[i]->OnClick().Clear();
        LeadToStories(AddSE(_eventStoryButtons[i]->OnClick()), _eventEpisodeTypes[i]);
        ShowBadge(_eventStoryNewBadges, i, Stories::HasNew(_eventEpisodeTypes[i]));
    }
    return Done();
}

// These screens need no arguments, so the starters use the base's behaviour unchanged.
class StoryTopDebugStarter : public ZavDebugStarter<StoryTopPresenter> {};
class MainStoryTopDebugStarter : public ZavDebugStarter<MainStoryTopPresenter> {};
class StoryChapter3TopDebugStarter : public ZavDebugStarter<StoryChapter3TopPresenter> {};

} // namespace Zav

COMPONENT(Zav::StoryTopPresenter)
COMPONENT(Zav::MainStorySelectPresenter)
COMPONENT(Zav::MainStoryTopPresenter)
COMPONENT(Zav::StoryChapter3TopPresenter)
COMPONENT(Zav::SecondGenerationStoryTopPresenter)
COMPONENT(Zav::StoryTopDebugStarter)
COMPONENT(Zav::MainStoryTopDebugStarter)
COMPONENT(Zav::StoryChapter3TopDebugStarter)
