/*
 * Fills the panel that describes an event: its picture, its phase, the player's points and ranks,
 * and a way to related stories. `SetDataAsync` drives the rest and can run again on the same view,
 * so each step also resets what an earlier call left behind. The ranking button doubles as state:
 * `ShowPhase` disables it while points are counted, and `SetRank` reads it to hide the rank. The
 * limited ranking is hidden on every fill, and a later call of `ShowLimitedRank` brings it back.
 */
#include "client/scenes/events/EventInfoView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/Term.h"
#include "client/scenes/events/EventInfoEpisodeGroupView.h"
#include "client/scenes/events/ranking/EventRankingPresenter.h"
#include "client/scenes/events/rewards/EventRewardsPresenter.h"
#include "client/scenes/story/select/EventStorySelectPresenter.h"
#include "client/ui/popups/TipsPopUp.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/extensions/TransformExtensions.h"
#include "shared/masters/CardDisplayMaster.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/EventAggregationBaseMaster.h"
#include "shared/masters/EventOverwriteMaster.h"
#include "shared/masters/RaidBossMaster.h"
#include "shared/masters/RarityMaster.h"

COMPONENT(Zav::EventInfoView)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

constexpr int BossMembersEventId = 40; // this event shows the members that its present boss favours

/// Null when no member of the present boss has such a card.
std::shared_ptr<Card> PickBossMember(const EventMaster& event) {
    const auto boss =
        RaidBossMaster::FirstOrDefault([&](auto& row) { return row->EventId == event.Id && IsValidTerm(*row); });
    // On null the caller keeps the card it already had.
    if (!boss || boss->SpecificBonusCharacterIds.empty())
        return nullptr;
    // The rarity filter belongs with the `LimitBreak` illustration that is requested below; change
    // the two together.
    const auto cards = CardMaster::Where([&](auto& card) {
                           return card->Rarity()->HasOnlyUpgradedIllust() &&
                                  card->Character()->IsAnyOf(boss->SpecificBonusCharacterIds);
                       }).ToList();
    // Drawn anew on each call, so filling the view again may show a different member.
    const auto chosen = Zarodor::Extensions::RandomOrDefault(cards);
    return chosen ? std::make_shared<Card>(Card{.Id = chosen->Id, .IllustType = CardIllustType::LimitBreak}) : nullptr;
}

/// The aggregation of the latest ranking that lasts for less than the event; null when there is none.
EventAggregationBaseMaster::Row FindLimitedAggregation(const EventMaster& event) {
    EventAggregationBaseMaster::Row last;
    // No dates are compared with each other: the last matching row in table order wins. With rows
    // that started on the 1st and the 3rd, listed in that order, the 4th gives the second. The end
    // is not checked, so a ranking that is over stays until the next one starts.
    for (const auto& row : EventAggregationBaseMaster::GetList())
        if (row->EventId == event.Id &&
            (row->AggregationType == EventAggregationType::DailyAddPoint ||
             row->AggregationType == EventAggregationType::CommonAddPoint ||
             row->AggregationType == EventAggregationType::RaveShiftPoint) &&
            row->StartDate() <= DateTimeHelper::Now())
            last = row;
    return last;
}

} // namespace

Task<> EventInfoView::SetDataAsync(EventMaster::Row master, int points, std::optional<int> ranking,
                                   std::shared_ptr<Card> displayCard) {
    const DateTime now = DateTimeHelper::Now();
    if (!displayCard)
        displayCard = CardDisplayMaster::GetRandom(master->Id).first;
    // For this event a boss member replaces even a card that the caller passed.
    if (master->Id == BossMembersEventId)
        if (auto member = PickBossMember(*master))
            displayCard = std::move(member);
    ShowCharacter(*master, std::move(displayCard));
    // Has to come before `SetRank`, which reads the state that this gives to the ranking button.
    // In the other order a refilled view would show the rank by the rules of the previous phase.
    ShowPhase(*master);
    // Groups the digits: 1234567 becomes "1,234,567", and 0 stays "0".
    _points->SetText(Format("{0:#,##0}", points));
    SetRank(*_ranking, ranking);
    // Hides the label together with the parent around it, so that a refill leaves no old rank.
    // `ShowLimitedRank` must therefore be called after this method, not before.
    if (_limitedRanking)
        _limitedRanking->transform().Parent()->gameObject().SetActive(false);
    if (_sideEpisodeView) {
        // `Initialize` comes first because `ShowPastStories` may replace the listener that it puts
        // on the button.
        _sideEpisodeView->Initialize();
        ShowStories(*master);
    }
    // Only the logo is awaited; the character's picture may still be loading when this completes.
    co_await BindAsync(TextureCache::Instance().GetOrLoadAsync(master->GetTitleLogoPath(now)), *_titleLogo,
                       DestroyToken());
}

void EventInfoView::ShowCharacter(const EventMaster& event, std::shared_ptr<Card> card) {
    // An overwrite valid at this moment takes precedence over the card. Event 12 with the data "a"
    // loads "ondemand/event/event_12/a.png". With neither an overwrite nor a card the image is
    // hidden.
    const auto other = EventOverwriteMaster::GetOverwriteMasterOrDefault(event.Id, EventOverwriteType::CharacterImage,
                                                                         DateTimeHelper::Now());
    _character->gameObject().SetActive(other || card);
    if (other)
        BindAsync(TextureCache::Instance().GetOrLoadAsync(
                      Format("ondemand/event/event_{0}/{1}.png", event.Id, other->OverwriteData)),
                  *_character, DestroyToken(), true)
            .Forget();
    else if (card)
        BindAsync(LoadTransparentImageAsync(*card), *_character, DestroyToken(), true).Forget();
}

void EventInfoView::ShowPhase(const EventMaster& event) {
    const DateTime now = DateTimeHelper::Now();
    if (_openingPeriodText)
        _openingPeriodText->SetText(event.GetEndDateInfo(false));
    // The three labels are optional, hence the null check for each. Every label that exists is
    // switched on or off, so the one of an earlier phase does not linger.
    for (auto [text, isShown] : {std::pair(_openingPeriodText, event.IsOpeningTerm(now)),
                                 {_aggregationText, event.IsCountingTerm(now)},
                                 {_resultText, event.IsResultTerm(now)}})
        if (text)
            text->gameObject().SetActive(isShown);
    _rankingButton->SetInteractable(!event.IsCountingTerm(now));
}

void EventInfoView::SetRank(Label& text, std::optional<int> rank) const {
    if (!_rankingButton->IsInteractable())
        return text.SetText("??");
    text.SetText(rank ? std::to_string(*rank) : "-");
}

void EventInfoView::ShowLimitedRank(std::optional<int> rank, const std::string& pointName) {
    if (!_limitedRanking)
        return;
    _limitedRanking->transform().Parent()->gameObject().SetActive(true);
    SetRank(*_limitedRanking, rank);
    if (_limitedRankingName)
        _limitedRankingName->SetText(Format(Text::RankingOf, pointName));
}

void EventInfoView::ShowLimitedRank(const EventMaster& event, const AnyEventData& data) {
    const auto aggregation = FindLimitedAggregation(event);
    const auto* base = BaseOf(data);
    // The label stays hidden, as `SetDataAsync` left it, when no such ranking has started or the
    // data has no common base.
    if (!aggregation || !base)
        return;
    // The keys are pairs that start with the aggregation's id. The first entry with that id is
    // taken, whatever the second part is.
    const auto rank =
        std::ranges::find_if(base->Ranks, [&](auto& entry) { return entry.first.first == aggregation->Id; });
    // A rank of 0 means unranked and is shown like a missing entry, as "-".
    const bool isRanked = rank != base->Ranks.end() && rank->second.Rank > 0;
    ShowLimitedRank(isRanked ? std::optional(rank->second.Rank) : std::nullopt, aggregation->GetName());
}

void EventInfoView::ResetButtonEvent() {
    // Without this, binding the buttons again would add a second listener, and one click would act
    // twice.
    for (const auto& button : {_informationButton, _explainButton, _rankingButton, _rewardsButton})
        button->OnClick().Clear();
}

// ---- other stories

void EventInfoView::ShowStories(const EventMaster& event) {
    // These two types list the events of their group inside this view; any other type gets a
    // button that leads to the story selection.
    if (event.EpisodeType == EventEpisodeType::QvFes3Nova)
        ShowSideStories(event.Id, Text::SideNovaList);
    else if (event.EpisodeType == EventEpisodeType::QvFes3Origin)
        ShowSideStories(event.Id, Text::SideOriginList);
    else
        ShowPastStories(event);
}

void EventInfoView::ShowSideStories(int eventId, DefinedGameTextType title) {
    if (_sideEpisodeTitle)
        _sideEpisodeTitle->SetText(ToText(title));
    // The event's own row serves only to find its group. If event 7 is in group 3, the list gets
    // every row of group 3, including that of event 7. An event without a row hides the whole
    // part.
    const auto own = EventGroupMaster::FirstOrDefault([=](auto& row) { return row->EventId == eventId; });
    _sideEpisodeView->gameObject().SetActive(own != nullptr);
    if (own)
        _sideEpisodeView->SetList(
            EventGroupMaster::Where([&](auto& row) { return row->GroupId == own->GroupId; }).ToList());
}

void EventInfoView::ShowPastStories(const EventMaster& event) {
    const EventEpisodeType type = event.EpisodeType;
    const auto isOfType = [type](auto& other) { return other->EpisodeType == type; };
    // The comparison relies on the order of the enum: types before `QvFes4` never get the button.
    // A single unlocked story of the type is not enough, since it may be this event's own.
    const bool hasPast = type >= EventEpisodeType::QvFes4 &&
                         std::ranges::count_if(EventMaster::GetStoryUnlocks(DateTimeHelper::Now()), isOfType) > 1;
    _sideEpisodeView->gameObject().SetActive(hasPast);
    if (!hasPast)
        return;
    if (_sideEpisodeTitle)
        _sideEpisodeTitle->SetText(ToText(event.IsEpisodeGenerationType(EventEpisodeGeneration::AnotherStory)
                                              ? Text::SeePastAnotherStoryList
                                              : Text::SeePastMainStoryList));
    // `Initialize` made this button open and close the list. Here it opens a screen instead, so
    // that listener has to go, as does one from an earlier fill.
    _sideEpisodeView->OnClickEpisodeButton().Clear();
    // Captures just the type by value, so the listener does not depend on the event passed in.
    AddSE(_sideEpisodeView->OnClickEpisodeButton()).Subscribe([type] {
        OpenScreenAsync<EventStorySelectPresenter>(type).Forget();
    });
}

// ---- the buttons

void EventInfoView::OpenRankings(EventMaster::Row event) { EventRankingPresenter::Load(std::move(event), 0); }

void EventInfoView::OpenRewards(EventMaster::Row event) {
    OpenScreenAsync<EventRewardsPresenter>(std::move(event)).Forget();
}

Task<> EventInfoView::ShowHowToPlayAsync(EventMaster::Row event, bool forceRead) {
    return TipsPopUp::ShowAsync(Text::HowToPlay, event->GetTipsPath(), forceRead);
}

} // namespace Zav
