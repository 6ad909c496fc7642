/*
 * Fills and opens the popups about the monthly mileage rank, and defines the views they share. The
 * rank popup and the top popup turn a rank or a point total into a `MileageCommonView`, which
 * hands the rank on to its icon, its period text and its reward list. Both also lead to the popup
 * with the login bonuses, which gets a rank to emphasize and a date to look the bonuses up for.
 * Content and buttons are set up first, and the call that opens the popup comes last.
 */
#include "client/ui/profile/MileagePopups.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/UIEventExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/Term.h"
#include "client/data/player/MileageHelper.h"
#include "client/data/player/Player.h"
#include "client/scenes/missions/MissionTopPresenter.h"
#include "client/ui/popups/TipsPopUp.h"
#include "client/ui/profile/MileageViews.h"
#include "client/ui/rewards/RewardIcon.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/masters/LoginBonusMaster.h"
#include "shared/masters/MissionMasters.h"
#include "shared/masters/RewardMaster.h"
#include "shared/outgame/Home.h"

namespace Zav {
namespace {

using Text = DefinedGameTextType;
using Zarodor::Helpers::EnumHelper;

// The path is captured by copy, because the click comes after this call has returned. Its
// placeholder is not filled here but goes to the tips popup as it is.
void BindTips(Button& button, Text title, std::string basePath) {
    AddSE(button.OnClick()).Subscribe([=] { TipsPopUp::ShowAsync(title, basePath).Forget(); });
}

} // namespace

/// The membership card, in the colour of its rank.
class MileageRankCardView : public Component {
  public:
    void SetRank(MileageRank rank) {
        // Ranks beyond the list get its last colour: with three colours, a rank of value 4 uses
        // index 2. The list needs at least one entry.
        _image->SetColor(_cardColors.at(std::min(size_t(rank), _cardColors.size() - 1)));
        _emblem->SetRank(rank);
    }

    FIELDS(own(_image), _cardColors, _emblem)

  private:
    Ptr<Image> _image;
    std::vector<Color> _cardColors; ///< by rank
    Ptr<MileageRankIcon> _emblem;
};

/// Shows the first reward of each day of a rank's login bonus. Render it only once.
class MileageRewardView : public Component {
  public:
    // Clones one icon for each matching item. Nothing here removes earlier clones or restores the
    // placeholder in the text, so a second call would add the icons again.
    void Render(MileageRank rank, DateTime referenceDateTime) {
        bool isEmpty = true;
        for (const auto& item : LoginBonusItemMaster::GetList()) {
            const auto bonus = item->LoginBonus();
            // The term is checked against the given date, not the current time, so that next
            // month's view finds the bonuses valid at the coming update. Items without rewards are
            // skipped because `front()` needs one.
            if (bonus->Type != ToLoginBonusType(rank) || !IsValidTerm(*bonus, referenceDateTime) ||
                item->RewardIds.empty())
                continue;
            RewardIcon& icon = Clone(*_iconBase);
            icon.gameObject().SetActive(true);
            icon.SetIconAsync(ToReward(*item->Rewards().front())).Forget();
            isEmpty = false;
        }
        _notFoundText->SetText(Format(_notFoundText->Text(), EnumHelper::GetName(rank)));
        _notFoundText->gameObject().SetActive(isEmpty);
    }

    FIELDS(copied(_iconBase), _notFoundText)

  private:
    Ptr<RewardIcon> _iconBase;
    Ptr<Label> _notFoundText; ///< its text has a placeholder for the rank
};

/// Shows a rank with its period and its rewards. Every element is optional.
class MileageCommonView : public Component {
  public:
    void Render(MileageRank rank, DateTime referenceDateTime, bool isPeriod) {
        if (_icon)
            _icon->SetRank(rank);
        if (_period) {
            // One update moment ends a period and starts the next. As an end it is shown a second
            // earlier: an update at 00:00 on 1 June reads as 23:59 on 31 May, but as a start it
            // stays 00:00 on 1 June.
            const DateTime date = MileageHelper::GetUpdateDay().AddSeconds(isPeriod ? -1 : 0);
            _period->SetText(ToText(isPeriod ? Text::To : Text::From) + " " +
                             DateTimeHelper::ToStringJP(date, "yyyy/MM/dd HH:mm"));
        }
        if (_reward)
            _reward->Render(rank, referenceDateTime);
    }
    void Emphasize() { _emphasis->SetActive(true); }

    FIELDS(optional(_icon), optional(_period), optional(_reward), _emphasis)

  private:
    Ptr<MileageRankIcon> _icon;
    Ptr<Label> _period;
    Ptr<MileageRewardView> _reward;
    Ptr<GameObject> _emphasis;
};

Task<> MileageRankPopup::ShowCurrentMonthRankAsync(MileageRank rank) {
    SetTitle(Text::MileageRank);
    return RenderAsync(rank, DateTimeHelper::Now(), true);
}

Task<> MileageRankPopup::ShowNextMonthRankAsync(int point) {
    SetTitle(Text::MileageRankUp);
    _message->SetText(ToText(Text::NextMonthMileageRank));
    // The points decide next month's rank, so its bonuses are looked up at the update day, when
    // that rank begins.
    return RenderAsync(MileageMaster::Get(point)->Rank, MileageHelper::GetUpdateDay(), false);
}

Task<> MileageRankPopup::RenderAsync(MileageRank rank, DateTime referenceDateTime, bool isPeriod) {
    _commonView->Render(rank, referenceDateTime, isPeriod);
    // The label's own text serves as the format, and the result replaces it, so the placeholder is
    // gone after one call.
    _headerText->SetText(Format(_headerText->Text(), EnumHelper::GetName(rank)));
    SetShowPopup<MileageRewardConfirmPopup>(AddSE(_rewardConfirmButton->OnClick()),
                                            [=](auto& popup) { return popup.ShowAsync(rank, referenceDateTime); });
    co_await AddCloseButtonAsync();
    const auto toMileage = co_await AddCloseButtonAsync(Text::ToMileage, true);
    SetShowPopup<MileageTopPopup>(toMileage->Button().OnClick());
    co_await ShowAsync();
}

Task<> MileageRewardConfirmPopup::ShowAsync(MileageRank emphasisRank, DateTime referenceDateTime) {
    SetTitle(Text::MileageLoginBonus);
    // Runs from the highest value down, so the row for `Black` is created first. This relies on
    // consecutive values between the two ranks.
    for (int rank = int(MileageRank::Black); rank >= int(MileageRank::Normal); --rank) {
        MileageCommonView& view = Clone(*_viewBase);
        view.gameObject().SetActive(true);
        view.Render(MileageRank(rank), referenceDateTime, true);
        if (MileageRank(rank) == emphasisRank)
            view.Emphasize();
    }
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
}

Task<> MileageTopPopup::ShowAsync() {
    SetTitle(Text::MileageRank);
    // The content below depends on the status, so the popup stays closed until it has arrived.
    const MileageStatus status = co_await MileageHelper::GetMileageStatusAsync();
    _userName->SetText(Player::Data()->Profile->Nickname);
    _cardView->SetRank(status.Rank);
    _point->SetText(std::to_string(status.Point));
    _thisMonth->Render(status.Rank, DateTimeHelper::Now(), true);
    // This month's rank comes from the status, but next month's is derived from the points
    // collected so far, so the two can differ.
    _nextMonth->Render(MileageMaster::Get(status.Point)->Rank, MileageHelper::GetUpdateDay(), false);
    _gauge->SetData(status.Point);
    ShowMonthlyMission(status.Rank);
    BindTips(*_mileageTips, Text::WhatIsMileage, "ondemand/tips/Mileage_{0:00}.jpg");
    BindTips(*_mileageTableTips, Text::WhatIsMileageRank, "ondemand/tips/MileageRankDetail_{0:00}.jpg");
    SetShowPopup<MileageRewardConfirmPopup>(AddSE(_rewardConfirmButton->OnClick()), [rank = status.Rank](auto& popup) {
        return popup.ShowAsync(rank, DateTimeHelper::Now());
    });
    // The image is not awaited, so a slow load does not delay the opening.
    if (const auto card = Player::GetProfileDisplayCard())
        BindAsync(LoadSDImageAsync(*card, Card::SDPose::Normal), *_sdChara).Forget();
    co_await AddCloseButtonAsync();
    co_await ZavPopupContentBase::ShowAsync();
}

void MileageTopPopup::ShowMonthlyMission(MileageRank rank) {
    const bool isOpen = MissionGroupMaster::Any(
        [](auto& group) { return group->Category == MissionCategory::Monthly && IsValidTerm(*group); });
    SetActiveFromParent(*_playableMonthlyMission, isOpen); // the parent contains the button too
    if (!isOpen)
        return;
    // A step below 1 means that this rank can play none of the missions, so the text without a
    // number is used.
    const int step = MissionPanelMaster::GetMaximumPlayableMonthlyMissionStep(rank);
    _playableMonthlyMission->SetText(step < 1 ? ToText(Text::MonthlyMissionNotPlayable)
                                              : Format(Text::MonthlyMissionPlayable, step));
    // The click loads another scene, so the button works only where the player may leave the
    // screen.
    _toMonthlyMissionButton->SetInteractable(MayLeaveScreen());
    AddSE(_toMonthlyMissionButton->OnClick()).Subscribe([this] {
        HideAsync().Forget();
        MissionTopPresenter::Load(MissionCategory::Monthly);
    });
}

} // namespace Zav

COMPONENT(Zav::MileageRankCardView)
COMPONENT(Zav::MileageRewardView)
COMPONENT(Zav::MileageCommonView)
COMPONENT(Zav::MileageRankPopup)
COMPONENT(Zav::MileageRewardConfirmPopup)
COMPONENT(Zav::MileageTopPopup)
