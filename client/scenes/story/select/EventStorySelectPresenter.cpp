#include "client/scenes/story/select/EventStorySelectPresenter.h"

#include "client/api/ApiClient.h"
#include "client/api/RpcException.h"
#include "client/api/filters/CommonFilter.h"
#include "client/app/ZavDebugStarter.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/saves/EventPointSaveData.h"
#include "client/scenes/story/select/ChapterSelectPresenter.h"
#include "client/scenes/story/select/MainStoryTopPresenter.h"
#include "client/scenes/story/select/Stories.h"
#include "client/ui/characters/EpisodeCharacterPopup.h"
#include "client/ui/controls/ReviewStar.h"
#include "client/ui/lists/SelectableList.h"
#include "client/ui/sortfilter/CharacterFilterPopup.h"
#include "client/ui/sortfilter/EventStoryFilter.h"
#include "client/ui/sortfilter/SortFilterButtonView.h"
#include "engine/core/Log.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/services/IEpisodeService.h"

namespace Zav {
namespace {

using TextType = DefinedGameTextType;

GameText GetTitle(EventEpisodeType type) {
    using enum EventEpisodeType;
    if (int(type) == GetValue(CommonValueType::MainStoryTopEspiodeType))
        return TextType::MainStorySelect;
    switch (type) {
    case QvFes1:
    case QvFes2:
    case QvFes4:
        return TextType::QvFesStorySelect;
    case QvFes3:
        return TextType::Chapter3StoryPrologue;
    case QvFes3Nova:
        return TextType::Chapter3StorySideNova;
    case QvFes3Origin:
        return TextType::Chapter3StorySideOrigin;
    case QvFes3Finale:
        return TextType::Chapter3StoryFinale;
    case QvFes5:
        return TextType::UnitStorySelect;
    case Another1:
        return TextType::AnotherStoryRudid;
    case Another2:
        return TextType::AnotherStoryRivodizez;
    case RAVERU1:
        return TextType::RAVERUStorySelect;
    default:
        return TextType::EventStorySelect;
    }
}

} // namespace

/// A story in a list. Until its release it shows the date and cannot be opened.
class StoryItemViewBase : public SelectableListItemViewBase<EventStorySelectModel> {
  public:
    void Awake() override { AddSE(_button->OnClick()); }

    MORE_FIELDS(SelectableListItemViewBase, _unlockDateText, _newBadge)

  protected:
    void ShowRelease(const EventMaster& event, const std::string& datePrefix, bool hasNew) {
        const bool isReleased = Stories::IsReleased(event);
        _button->SetInteractable(isReleased);
        _newBadge->SetActive(isReleased && hasNew);
        _unlockDateText->transform().Parent()->gameObject().SetActive(!isReleased);
        _unlockDateText->SetText(datePrefix +
                                 Format("{0:" + ToText(TextType::StoryUnlockDateFormat) + "}", event.StoryUnlockDate));
    }

    Ptr<Label> _unlockDateText; ///< shown with its parent
    Ptr<GameObject> _newBadge;
};

// ---- stories of one type

class EventStorySelectItemView : public StoryItemViewBase {
  public:
    void UpdateData(const EventStorySelectModel& model) override {
        _master = model.EventMaster;
        BindAsync(TextureCache::Instance().GetOrLoadAsync(_master->GetBannerPath()), *_banner, _canceller.Token())
            .Forget();
        const bool hasBegun = _master->StartDate <= DateTimeHelper::Now(); // otherwise its next round is still to come
        const std::string start = Format("{0:yyyy/MM/dd}", _master->StartDate);
        _termText->SetText(hasBegun ? Format(TextType::CommonRange, start, "") : "");
        ShowRelease(*_master, ToText(TextType::EngStoryUnlockDateFormatHeader),
                    Stories::HasNew(_master->GetEpisodes()));
        _reviewStar->Render(model.EpisodeAverageRating);
        _commentValueText->SetText(Format("({0})", model.CommentCount));
    }

    void Start() override {
        SetShowPopup<EpisodeCharacterPopup>(
            AddSE(_showEpisodeCharacterButton->OnClick()),
            [this](EpisodeCharacterPopup& popup) { return popup.ShowAsync(Stories::GetCharacters(*_master)); });
        AddSE(_toCommentViewButton->OnClick()).Subscribe([this] { OpenReviews(); });
    }

    MORE_FIELDS(StoryItemViewBase, _banner, _termText, _showEpisodeCharacterButton, _reviewStar, _commentValueText,
                _toCommentViewButton)

  private:
    static EventEpisodes GetEpisodes(const EventMaster::Row& event) {
        return GetEventEpisodes(Stories::ToChapters(event->GetEpisodes()), Stories::GetPoints(*event), event);
    }

    static std::vector<Episode> GetReadable(const EventMaster::Row& event) {
        std::vector<Episode> readable;
        if (Stories::IsReleased(*event))
            for (const ChapterSelectableEpisode& episode : GetEpisodes(event).All)
                if (episode.Status != EpisodeStatus::Locked)
                    readable.push_back(episode.ToEpisode());
        return readable;
    }

    void OpenReviews() const {
        if (const auto first = Stories::GetRow(*GetEpisodes(_master).Display.at(0).Master))
            Stories::OpenReviews(first, [event = _master] { return Done(GetReadable(event)); });
    }

    Ptr<RawImage> _banner;
    Ptr<Label> _termText, _commentValueText;
    Ptr<Button> _showEpisodeCharacterButton, _toCommentViewButton;
    Ptr<ReviewStar> _reviewStar;
    EventMaster::Row _master;
    Zarodor::AutoCancellationTokenSource _canceller{*this};
};

class EventStorySelectListView
    : public SelectableVerticalGridListManager<EventStorySelectItemView, EventStorySelectModel> {};

Task<> EventStorySelectPresenter::InitializeAsync(EventEpisodeType type) {
    _type = type;
    SetHeader(GetTitle(type));
    const auto events = Stories::GetEvents(type);
    CommentInfos infos;
    try {
        if (!events.empty())
            infos = co_await FetchCommentInfoAsync(type);
    } catch (const RpcException& error) {
        Log::Warning(std::string("the stories are listed without ratings: ") + error.what());
    }
    std::vector<EventStorySelectModel> models;
    for (const auto& event : events) {
        const auto info = Zarodor::Extensions::GetOrDefault(infos, event->Id);
        models.push_back({event, info.AverageRating, info.CommentCount});
    }

    if (_pastMainStoryButton) {
        SetLoadScene<MainStoryTopPresenter>(AddSE(_pastMainStoryButton->OnClick()));
        _pastMainStoryButton->gameObject().SetActive(false);
    }
    _characterFilter = std::make_shared<CharacterFilterModel>();
    _storyFilter = std::make_shared<EventStoryFilterModel>(std::move(models));
    BindFilters();
    _listView->Initialize();
    _listView->OnSelected().Subscribe(
        [](const EventStorySelectModel& story) { ChapterSelectPresenter::LoadEventAsync(story.EventMaster).Forget(); });
    Refresh((*_scrollPositions)[type]);
}

Task<> EventStorySelectPresenter::CloseAsync() {
    co_await StorySceneBase::CloseAsync();
    (*_scrollPositions)[_type] = _listView->GetContentPosition();
}

Task<EventStorySelectPresenter::CommentInfos> EventStorySelectPresenter::FetchCommentInfoAsync(EventEpisodeType type) {
    const auto trailers = std::make_shared<RpcHeaders>();
    auto infos = co_await ApiClient::Create<IEpisodeService>(trailers).GetCommentInfoAsync(
        {.Category = EpisodeCommentCategory::EventEpisode, .SubCategory = int(type)});
    if (const auto points = CommonFilter::TryParseInt(*trailers, EventMaster::EventScoreTrailerKey))
        EventPointSaveData::Load().UpdatePoint(*points);
    co_return infos;
}

void EventStorySelectPresenter::BindFilters() {
    _characterFilter->OnUpdateSetting().Subscribe([this] { Refresh(); }).AddTo(*this);
    AddSE(_characterFilterButton->OnClickSortDirectionButton()).Subscribe([this] {
        _characterFilter->ToggleSortDirection();
    });
    SetShowPopup<CharacterFilterPopup>(
        AddSE(_characterFilterButton->OnClickSortTypeButton()),
        [model = _characterFilter](auto& popup) { return popup.ShowAsync(model, false); });

    _storyFilter->OnUpdateSetting().Subscribe([this] { Refresh(); }).AddTo(*this);
    SetShowPopup<EventStoryFilterPopup>(AddSE(_storyFilterButton->OnClickSortTypeButton()),
                                        [model = _storyFilter](auto& popup) { return popup.EditAsync(model); });
}

void EventStorySelectPresenter::Refresh(float scrollPosition) {
    const SortDirection direction = _characterFilter->CurrentSetting().SortDirection();
    _characterFilterButton->SetButtonTexts(ToText(TextType::CharacterFilter), direction,
                                           _characterFilter->IsFilterEnable());
    _storyFilterButton->SetButtonTexts(ToText(TextType::OtherFilter), _storyFilter->CurrentSetting().SortDirection(),
                                       _storyFilter->IsFilterEnable());

    const std::vector<int> chosen = CharacterFilterSaveData::LoadShared()->GetFilteredCharacterIds();
    auto stories = _storyFilter->CurrentFilteredData();
    std::erase_if(stories, [&](const EventStorySelectModel& story) {
        const std::vector<int>& cast = story.EventMaster->EpisodeCharacters;
        return !cast.empty() && std::ranges::find_first_of(cast, chosen) == cast.end();
    });
    if (direction == SortDirection::Descending)
        std::ranges::reverse(stories);
    _listView->SetList(std::move(stories), scrollPosition);
}

// ---- side stories

class AnotherStorySelectItemView : public StoryItemViewBase {
  public:
    void UpdateData(const EventStorySelectModel& model) override {
        const EventEpisodeType type = model.EventMaster->EpisodeType;
        const std::string path = Format("ondemand/event/Another/thumbnail_{0}.png", int(type));
        BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *_thumbnail).Forget();
        ShowRelease(*model.EventMaster, "", Stories::HasNew(type));
    }

    MORE_FIELDS(StoryItemViewBase, _thumbnail)

  private:
    Ptr<RawImage> _thumbnail;
};

class AnotherStorySelectListView
    : public SelectableVerticalGridListManager<AnotherStorySelectItemView, EventStorySelectModel> {};

Task<> AnotherStorySelectPresenter::InitializeAsync() {
    SetHeader(TextType::AnotherStory1Select);
    std::vector<EventStorySelectModel> models;
    for (const auto& event : Stories::GetAnotherStories())
        models.push_back({event});
    _listView->Initialize();
    _listView->OnSelected().Subscribe([](const EventStorySelectModel& story) {
        OpenScreenAsync<EventStorySelectPresenter>(story.EventMaster->EpisodeType).Forget();
    });
    _listView->SetList(std::move(models));
    return StorySceneBase::InitializeAsync();
}

class EventStorySelectDebugStarter : public ZavDebugStarter<EventStorySelectPresenter> {
  protected:
    Task<> InitializeAsync(EventStorySelectPresenter& screen) override {
        return screen.InitializeAsync(EventEpisodeType::Normal);
    }
};

class AnotherStorySelectDebugStarter : public ZavDebugStarter<AnotherStorySelectPresenter> {};

} // namespace Zav

COMPONENT(Zav::EventStorySelectItemView)
COMPONENT(Zav::EventStorySelectListView)
COMPONENT(Zav::EventStorySelectPresenter)
COMPONENT(Zav::EventStorySelectDebugStarter)
COMPONENT(Zav::AnotherStorySelectItemView)
COMPONENT(Zav::AnotherStorySelectListView)
COMPONENT(Zav::AnotherStorySelectPresenter)
COMPONENT(Zav::AnotherStorySelectDebugStarter)

// The link's value may contain the type of stories as a number.
HREF_TARGET(Scene, "EventStorySelect", [](const Zav::HrefValue& value) {
    using namespace Zav;
    return OpenScreenAsync<EventStorySelectPresenter>(EventEpisodeType(value.Number(1).value_or(0)));
})
