/*
 * Keeps the main navigation buttons and their badges up to date, guides the player to one of them
 * during the tutorial, and creates the campaign buttons. Story and club badges depend on whether
 * their buttons are enabled, so UpdateButton has to run before SetBadge. For campaigns, Create
 * filters the master rows with GetRows and clones itself for each; every clone stays hidden until
 * ShowImageAsync has its texture.
 */
#include "client/ui/menu/HomeAndMenuButtons.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/app/tutorial/TutorialButton.h"
#include "client/app/tutorial/TutorialNavigator.h"
#include "client/data/Term.h"
#include "client/data/player/AutoTraining.h"
#include "client/data/saves/GachaSaveData.h"
#include "client/data/tutorial/TutorialManager.h"
#include "client/scenes/club/ClubPresenter.h"
#include "client/scenes/missions/BeginnersMissionPresenter.h"
#include "client/scenes/story/select/StoryTopPresenter.h"
#include "shared/events/EventStories.h"
#include "shared/masters/ChapterEpisodeMasters.h"
#include "shared/masters/EventMaster.h"

COMPONENT(Zav::HomeAndMenuButtons)
COMPONENT(Zav::CampaignButton)

namespace Zav {
namespace {

// Checks the released event stories, then the character episodes, then the unit episodes, and
// stops at the first group with something new. One `now` serves all three, so a term that ends
// meanwhile cannot split the result.
bool HasNewStory() {
    const DateTime now = DateTimeHelper::Now();
    const auto hasNew = [now](const auto& rows) { return HasNewEpisode(rows, *Player::Data(), INT_MAX, now); };
    return std::ranges::any_of(GetReleasedStories(*Player::Data(), now),
                               [&](auto& event) { return hasNew(event->GetEpisodes()); }) ||
           hasNew(CharacterEpisodeMaster::GetValidList(now)) || hasNew(UnitEpisodeMaster::GetList().ToList());
}

// A value below 1 means no restriction. Otherwise the bit for today must be set: if today's bit is
// 4, flags of 6 match (6 & 4 = 4) and flags of 3 do not (3 & 4 = 0).
bool MatchedDayOfWeek(const CampaignButtonMaster& row) {
    const int today = DateTimeHelper::ConvertDayOfWeekToBits(DateTimeHelper::Now().DayOfWeek());
    return row.DayOfWeekFlags < 1 || (row.DayOfWeekFlags & today);
}

} // namespace

void HomeAndMenuButtons::Awake() {
    // Gacha badges follow each change of the player's data, which may be null at that moment. The
    // story badge, in contrast, changes when the owner calls SetBadge.
    Player::OnChange()
        .Subscribe([this] {
            if (Player::Data())
                SetGachaBadge();
        })
        .AddTo(*this);
}

void HomeAndMenuButtons::UpdateButton(const ComponentClass& currentScene, bool isOtherClub) {
    const auto setInteractable = [](Button& button, bool value) {
        // A tutorial lock wins over the scene: a locked button stays disabled whatever `value`
        // says.
        const auto lock = button.GetComponent<TutorialButton>();
        button.SetInteractable(value && !(lock && lock->IsLocking()));
    };
    setInteractable(*_storyButton, &currentScene != &ClassOf<StoryTopPresenter>());
    setInteractable(*_clubButton, &currentScene != &ClassOf<ClubPresenter>() || isOtherClub);
}

void HomeAndMenuButtons::SetBadge() {
    SetGachaBadge();
    SetClubBadge();
    _storyNewBadge->SetActive(_storyButton->IsInteractable() && HasNewStory());
}

void HomeAndMenuButtons::SetGachaBadge() {
    _gachaNewBadge->SetActive(GachaSaveData::Load().HasNewGacha());
    _gachaFreeIcon->SetActive(Player::HasNotification(NotificationType::FreeGacha));
}

// A finished training hides the hint about visitors, so after this method at most one of the two
// badges is visible. A missing training status counts as not finished.
void HomeAndMenuButtons::SetClubBadge() {
    const auto training = AutoTrainingRepository::GetAutoTrainingStatusCache();
    const bool isDone = training && training->IsOver();
    const bool hasVisitors =
        Player::HasNotification(NotificationType::GuestBook) || Player::HasNotification(NotificationType::Like);
    _clubDoneBadge->SetActive(_clubButton->IsInteractable() && isDone);
    _clubNewBadge->SetActive(_clubButton->IsInteractable() && !isDone && hasVisitors);
}

void HomeAndMenuButtons::SetClubDoneBadgeVisible() {
    _clubDoneBadge->SetActive(_clubButton->IsInteractable());
    _clubNewBadge->SetActive(_clubButton->IsInteractable());
}

// In phases other than these three, the buttons keep their state.
void HomeAndMenuButtons::ShowTutorialNavigator() {
    const TutorialPhase phase = Player::Data()->TutorialPhase;
    if (phase == TutorialPhase::FinishAssistOption || phase == TutorialPhase::FinishGacha)
        PointAt(*_unitButton);
    else if (phase == TutorialPhase::FinishCardUpgrade &&
             *BeginnersMissionPresenter::TutorialProgress == TutorialBeginnersMissionProgress::NextGacha)
        PointAt(*_gachaButton);
}

// Leaves just the target enabled among the four, so `button` must be one of them or all would be
// disabled. A later UpdateButton sets the story and club buttons anew.
void HomeAndMenuButtons::PointAt(Button& button) {
    constexpr float Margin = 10;
    for (const auto& other : {_unitButton, _gachaButton, _clubButton, _storyButton})
        other->SetInteractable(other.Get() == &button);
    TutorialNavigator::Show(button, "", Margin, true, "");
}

std::vector<CampaignButtonMaster::Row> CampaignButton::GetRows(CampaignButtonDisplayLocation location,
                                                               std::optional<int> maxButtons) {
    const auto isShown = [location, now = DateTimeHelper::Now()](const CampaignButtonMaster::Row& row) {
        // Every bit of the requested location must be set in the row. For location 2, a row with 3
        // matches (3 & 2 = 2), while one with 5 does not (5 & 2 = 0).
        return IsValidTerm(*row, now) && (row->DisplayLocation & int(location)) == int(location) &&
               MatchedDayOfWeek(*row);
    };
    auto rows = CampaignButtonMaster::Where(isShown).ToList();
    // Sorts newest first to cut off the oldest rows, then the sort below restores the ascending
    // order. With start days 1 to 5 and a limit of 2, this keeps 5 and 4, and the result is 4, 5.
    // A negative limit gives an empty list.
    if (maxButtons && std::ssize(rows) > *maxButtons) {
        std::ranges::stable_sort(rows, std::greater(), &CampaignButtonMaster::StartDate);
        rows.resize(size_t(std::max(*maxButtons, 0)));
    }
    std::ranges::stable_sort(rows, {}, &CampaignButtonMaster::StartDate);
    return rows;
}

void CampaignButton::Create(CampaignButtonDisplayLocation location, std::optional<int> maxButtons) {
    const auto rows = GetRows(location, maxButtons);
    _parent->SetActive(!rows.empty());
    // Each call adds clones and removes none, so call it once per location.
    for (const auto& row : rows)
        Clone(*this).Initialize(*row);
}

void CampaignButton::Initialize(const CampaignButtonMaster& master) {
    // Hidden before the check of the day, so that a button for another day stays invisible, as
    // does one whose image is still loading.
    gameObject().SetActive(false);
    if (!MatchedDayOfWeek(master))
        return;
    _buttonText->SetText(Format(master.Text, DateTimeHelper::GetRemainString(master.EndDate)));
    // The command is copied into the handler, which therefore does not depend on `master` living
    // on.
    AddSE(_button->OnClick()).Subscribe([command = master.Command] { CustomHrefCommand::Execute(command); });
    ShowImageAsync(Format("ondemand/home/GenericButton/HomeGenericButton_{0}.png",
                          master.ImageFileName.empty() ? std::to_string(master.Id) : master.ImageFileName))
        .Forget();
}

// Takes the path by value because the caller does not wait, and its temporary string is gone
// before the load ends.
Task<> CampaignButton::ShowImageAsync(std::string path) {
    const CancellationToken token = DestroyToken();
    const auto texture = co_await TextureCache::Instance().GetOrLoadAsync(std::move(path));
    // The button may have been destroyed during the load, so the token, taken beforehand, is
    // checked before members are touched. Without a texture the button stays hidden.
    if (!texture || token.IsCanceled())
        co_return;
    _buttonImage->SetTexture(texture);
    _buttonImage->SetNativeSize();
    gameObject().SetActive(true);
}

} // namespace Zav
