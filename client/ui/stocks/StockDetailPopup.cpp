/*
 * Shows the name, icon and description of a stock or similar reward, with an optional held amount
 * and shortcut buttons. Each public show method first calls `Describe`, then starts the icon, then
 * calls `ShowHeld` if the kind has a count, and ends in `OpenAsync`. That method adds the buttons,
 * shows the popup and finally checks whether a beginner mission deserves a button too. Icons load
 * in the background, so they do not delay the opening.
 */
#include "client/ui/stocks/StockDetailPopup.h"

#include "client/app/ColorPreset.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/extensions/NumberExtensions.h"
#include "client/app/links/CustomHrefCommand.h"
#include "client/app/popups/ShowPopup.h"
#include "client/app/screens/OpenScreen.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/tutorial/TutorialNavigator.h"
#include "client/data/player/BeginnersCurrentInfo.h"
#include "client/data/player/Player.h"
#include "client/scenes/cards/CardDetailPresenter.h"
#include "client/scenes/shops/ExchangeShopListPresenter.h"
#include "client/ui/cards/CardDetailPopup.h"
#include "client/ui/rewards/RandomStockListPopup.h"
#include "framework/extensions/CollectionExtensions.h"
#include "shared/masters/BirthdayMasters.h"
#include "shared/masters/CardMaster.h"
#include "shared/masters/ClothMaster.h"
#include "shared/masters/MissionMasters.h"

#include <regex>

COMPONENT(Zav::StockDetailPopup)

namespace Zav {
namespace {

// One subject for the whole program, so subscribers need no reference to a particular popup.
Subject<> onBeforeCardDetail;

Task<> ShowOutcomesAsync(StockMaster::Row stock) { co_await ShowPopupAsync<RandomStockListPopup>(stock); }

// An owned card opens its detail screen. For a card the player does not own, a perfect copy is
// created and shown in a popup, without leaving the current screen.
Task<> OpenCardAsync(int cardId) {
    const auto card = Zarodor::Extensions::GetOrDefault(Player::Data()->Cards(), cardId);
    if (!card) {
        co_return co_await ShowPopupAsync<CardDetailPopup>(Card::CreatePerfectCard(cardId));
    }
    // Published before the screen is opened, so that subscribers can react while the current one
    // is still there. The popup for cards that are not owned does not trigger it.
    onBeforeCardDetail.Publish();
    co_await OpenScreenAsync<CardDetailPresenter>(card);
}

// Removes each match of the pattern. An invalid pattern leaves the text as it is, so a bad table
// entry cannot stop the popup from opening.
std::string RemoveMatches(const std::string& text, const std::string& pattern) {
    try {
        return std::regex_replace(text, std::regex(pattern), "");
    } catch (const std::regex_error&) { // the pattern comes from the text table, and may be invalid
        return text;
    }
}

} // namespace

std::string GetSummaryWithExpiry(const StockMaster& master) {
    constexpr int LastYearThatExpires = 2099;
    // An end in 2099 is still displayed; from 2100 on, the stock counts as permanent and its
    // summary stays unchanged.
    if (master.EndDate.Year() > LastYearThatExpires)
        return master.Summary;
    // An expiry already written in the summary is cut out first, so that the generated line does
    // not repeat it.
    return RemoveMatches(master.Summary, ToText(DefinedGameTextType::ExpireAtDetectRegex)) + "\n" +
           Format(DefinedGameTextType::ExpireAt, Format("{0:yyyy/MM/dd HH:mm}", master.EndDate));
}

// The mission must have a command, as it is dereferenced here without a test;
// `CheckAndAddBeginnerMissionButtonAsync` makes sure of that before calling.
std::string GetBeginnerMissionLink(const MissionDetailMaster& mission) {
    const std::string command = mission.CommandMaster()->Command;
    // The second condition value is the song. With the command "SingleMusicSelect", the values 5
    // and 1001 and a difficulty printed as 2, the link is "SingleMusicSelect,1001,2". With fewer
    // than two values, the general form below is used.
    if (command.find("SingleMusicSelect") != std::string::npos && mission.ConditionValues.size() > 1)
        return command + Format(",{0},{1}", mission.ConditionValues[1], mission.RelatedMusicDifficulty);
    return mission.CommandArgument.empty() ? command : command + "," + mission.CommandArgument;
}

const Stream<Unit>& StockDetailPopup::OnBeforeCardDetail() { return onBeforeCardDetail; }

Task<> StockDetailPopup::ShowAsync(StockMaster::Row master, Mission beginnerMission) {
    Describe(master->Name, GetSummaryWithExpiry(*master));
    _icon->SetIconAsync(master->Id, false).Forget();
    // Returns before `ShowHeld`, so random stocks show no held amount. Their shortcut opens
    // another popup and not a screen, which is why `MayLeaveScreen` is not asked.
    if (master->Category == StockCategory::Random)
        return OpenAsync(beginnerMission, Shortcut{ToText(DefinedGameTextType::ContentConfirm),
                                                   [master] { ShowOutcomesAsync(master).Forget(); }});

    const int held = Player::GetStockNum(master->Id);
    ShowHeld(ToCommaString(held));
    // Reaching the maximum exactly already counts as full, and colours both the number and its
    // label.
    if (held >= master->MaxAmount) {
        _currentNum->SetColor(ColorPreset::MaxAmount);
        _currentNumLabel->SetColor(ColorPreset::MaxAmount);
    }
    // The shop replaces the current screen, so the button is left out where the player may not
    // leave it.
    if (master->Category == StockCategory::Exchange && MayLeaveScreen())
        return OpenAsync(beginnerMission, Shortcut{ToText(DefinedGameTextType::ToExchangeShop),
                                                   [] { ExchangeShopListPresenter::LoadAsync().Forget(); }});
    return OpenAsync(beginnerMission);
}

Task<> StockDetailPopup::ShowAsync(GachaRouletteMaster::Row master, int totalSteps, Mission beginnerMission) {
    Describe(master->GetName(), master->GetDescription(totalSteps));
    _icon->SetIconAsync(master, totalSteps, false).Forget();
    return OpenAsync(beginnerMission);
}

Task<> StockDetailPopup::ShowAsync(MapBirthdayFlowerMaster::Row master, Mission beginnerMission) {
    Describe(master->GetName(), master->GetDescription());
    _icon->SetIconAsync(master->Id, false, RewardCategory::BirthdayFlower).Forget();
    return OpenAsync(beginnerMission);
}

Task<> StockDetailPopup::ShowCardStackAsync(CardMaster::Row master, Mission beginnerMission) {
    Describe(master->GetCardStackItemName(),
             Format(DefinedGameTextType::CardStackItemDescription, master->CardName, master->Character()->FullName));
    _icon->SetIconAsync(master->Id, false, RewardCategory::DuplicateCard).Forget();
    // A card without an entry among the duplicates shows 0.
    ShowHeld(std::to_string(Zarodor::Extensions::GetOrDefault(Player::Data()->DuplicateCards(), master->Id)));
    // The shortcut can lead to the card's screen, so it is subject to the same condition as the
    // one to the exchange shop.
    if (!MayLeaveScreen())
        return OpenAsync(beginnerMission);
    return OpenAsync(beginnerMission, Shortcut{ToText(DefinedGameTextType::MemberDetail),
                                               [id = master->Id] { OpenCardAsync(id).Forget(); }});
}

// Like SD cards, birthday flowers and roulette entries, clothes have neither a count nor a
// shortcut, so the amount hidden by `Describe` stays hidden.
Task<> StockDetailPopup::ShowClothAsync(ClothMaster::Row master, Mission beginnerMission) {
    Describe(master->GetClothAndCharacterName(), master->ClothDescription);
    _icon->SetIconAsync(master->Id, false, RewardCategory::Cloth).Forget();
    return OpenAsync(beginnerMission);
}

Task<> StockDetailPopup::ShowSDCardAsync(CardMaster::Row master, Mission beginnerMission) {
    Describe(master->CardParameterOverwriterName(), Format(DefinedGameTextType::CardParameterOverwriterDescription,
                                                           master->CardName, master->Character()->FullName));
    _icon->SetIconAsync(master->Id, false, RewardCategory::CardParameterOverwriter).Forget();
    return OpenAsync(beginnerMission);
}

// Adds a button that leads to the mission's task, but only if it is the player's next one. A null
// mission, or one without a usable command, ends this early.
Task<> StockDetailPopup::CheckAndAddBeginnerMissionButtonAsync(Mission beginnerMission) {
    const auto command = beginnerMission ? beginnerMission->CommandMaster() : nullptr;
    if (!command || command->Id == 0)
        co_return;
    const bool isNext = co_await Player::TutorialMissionInfo().IsNextMissionAsync(beginnerMission->Id);
    // The popup may have been closed during the wait for the mission's state, and its members must
    // not be used after that.
    if (!isNext || !IsAlive())
        co_return;
    const auto follow = [this, link = CustomHrefCommand::Create(GetBeginnerMissionLink(*beginnerMission))] {
        link.Execute();
        // A link to another scene also hides the popup, which would otherwise stay on top. Other
        // links leave it open.
        if (link.HrefType() == CustomHrefType::Scene)
            HideAsync().Forget();
    };
    const Ptr<Button> button = co_await AddShortcutAsync({command->Title, follow});
    // Needs the finished button, so it has to follow the wait for `AddShortcutAsync`.
    TutorialNavigator::ShowForPopup(transform(), button, 10, false);
}

void StockDetailPopup::Describe(std::string title, std::string summary) {
    SetTitle(std::move(title));
    _summary->SetText(std::move(summary));
    // Hides the held amount by default. `ShowHeld` turns it on again, so it must be called after
    // this method.
    SetActiveFromParent(*_currentNum, false);
}

void StockDetailPopup::ShowHeld(std::string amount) {
    SetActiveFromParent(*_currentNum, true);
    _currentNum->SetText(std::move(amount));
}

// The close button and the shortcut are in place before the popup is shown. The mission button
// follows afterwards, so that waiting for the player's progress does not hold up the popup.
Task<> StockDetailPopup::OpenAsync(Mission beginnerMission, std::optional<Shortcut> shortcut) {
    co_await AddCloseButtonAsync();
    if (shortcut)
        co_await AddShortcutAsync(*shortcut);
    co_await ShowAsync();
    co_await CheckAndAddBeginnerMissionButtonAsync(beginnerMission);
}

// Returns the button for `CheckAndAddBeginnerMissionButtonAsync`, which passes it to the tutorial;
// `OpenAsync` ignores it.
Task<Ptr<Button>> StockDetailPopup::AddShortcutAsync(Shortcut shortcut) {
    const auto element = co_await AddBottomButtonAsync(true);
    element->SetText(shortcut.text);
    AddSE(element->Button().OnClick()).Subscribe(shortcut.action);
    co_return element->Button();
}

} // namespace Zav
