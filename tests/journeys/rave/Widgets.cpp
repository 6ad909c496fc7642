/*
 * Fills a scene of rave widgets with live data from the services, and opens two rave popups on
 * their own. The component first fetches the event and club data and prepares the shared helpers,
 * and only then touches the widgets, which partly read from those helpers. It finds the widgets by
 * type among its children, so the scene's layout and order matter.
 */
#include "client/api/ApiClient.h"
#include "client/app/popups/ShowPopup.h"
#include "client/data/player/Player.h"
#include "client/scenes/events/rave/deck/RaveDeckView.h"
#include "client/scenes/events/rave/top/EventRaveTierCheckPopup.h"
#include "client/ui/decks/EventRaveRecordingBonusCheckPopup.h"
#include "client/ui/events/rave/EventRaveClubHelper.h"
#include "client/ui/events/rave/RaveDeckHelper.h"
#include "client/ui/events/rave/RaveTrendViews.h"
#include "client/ui/events/rave/RaveWidgets.h"
#include "shared/services/IEventRaveService.h"
#include "shared/services/IEventService.h"
#include "tests/journeys/runner/Preview.h"

namespace Zav {

/// Fills the widgets of Widgets.scene with the player's third club. Needs an open rave.
class SampleRaveWidgets : public Component {
  public:
    // Start cannot wait, so the loading runs on by itself and the widgets fill in once the answers
    // are there.
    void Start() override { ShowAsync().Forget(); }

  private:
    Task<> ShowAsync() {
        constexpr int Event = 7, Club = 9;
        const auto info = co_await ApiClient::Create<IEventService>().GetInfoAsync(Event);
        // The helper is set up from the event's data before any deck is shown. std::get throws if
        // the event carries data of another kind.
        RaveDeckHelper::Initialize(std::get<EventRaveData>(info.EventData));
        // The shift running now. Its id is used without a check in both calls below, which is why
        // a rave has to be open.
        const auto shift = EventRaveClubHelper::NowShiftMaster();
        const auto club = co_await ApiClient::Create<IEventRaveService>().GetShiftInfoAsync(Event, shift->Id, Club);
        // Must be finished before the opponent's gauge is set further down, as that reads
        // TargetData().
        co_await EventRaveClubHelper::UpdateTargetAsync(Event, shift->Id, Club);

        // Numbers the icons in the order they are found: the first gets tier 1, the second tier 2,
        // and so on.
        for (int tier = 1; auto& icon : GetComponentsInChildren<RaveTierIcon>())
            icon->SetData(tier++);
        auto& music = *GetComponentInChildren<RaveTrendMusicView>();
        auto& members = *GetComponentInChildren<RaveTrendMemberView>();
        music.ShowTrend(club.CurrentMusicTrends);
        members.ShowTrend(club.CurrentMemberTrendIds);
        const auto hint = GetComponentInChildren<RaveTrendTextHint>(true);
        // One handler serves both trend views. It holds the hint and its parent by value, because
        // taps come after this function has ended. The cast is to a reference, so it throws if the
        // parent is not a RectTransform.
        const auto explain =
            [hint, parent = Ptr<RectTransform>(dynamic_cast<RectTransform&>(*hint->transform().Parent()))](
                const RaveTrendTap& tap) { hint->ShowText(parent, tap.HintTarget, tap.TrendText, tap.HintText, 480); };
        music.OnTapIcon().Subscribe(explain);
        members.OnTapIcon().Subscribe(explain);

        // The scene must hold at least three of these views. The first two show decks 0 and 1 of
        // the club, and the third is shown locked.
        const auto decks = GetComponentsInChildren<RavePlayerDeckView>();
        for (int i = 0; i < 2; ++i) {
            decks[size_t(i)]->Initialize(i);
            decks[size_t(i)]->ShowDeck({}, CardIcon::Settings::Default, Club);
        }
        decks[2]->ShowLock("The Mostly Grand");
        // Only views on an object named Opponent get a gauge, so the name in the scene matters.
        // The value is the first deck power of the second target, and at() throws if either is
        // absent.
        for (auto& view : GetComponentsInChildren<RaveDeckView>())
            if (view->gameObject().Name() == "Opponent")
                view->SetScoreGauge(EventRaveClubHelper::TargetData().at(1).DeckPower.at(0));
        GetComponentInChildren<RaveLoungeSD>(true)->SetCharacterIconData(Player::GetProfileDisplayCard(), "Ilka Fenn",
                                                                         Card::SDPose::Good, true);
    }
};

PREVIEW(RecordingBonus) {
    co_await ShowPopupAsync<EventRaveRecordingBonusCheckPopup>(EventRaveRecordingBonusCardMaster::GetList().ToList());
}

// Shows the tier check for a made-up club state and waits for the popup, unlike RecordingBonus,
// which calls the plain ShowPopupAsync.
PREVIEW(RavePromotion) {
    co_await ShowPopupAndWaitAsync<EventRaveTierCheckPopup>(RaveTierPopupData{
        .AudienceCount = 4'100, .ClubId = 10, .TierType = RAVEClubTierType::Resident, .ChallengerRank = 12});
}

} // namespace Zav

COMPONENT(Zav::SampleRaveWidgets)
