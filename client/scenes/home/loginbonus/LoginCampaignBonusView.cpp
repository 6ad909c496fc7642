/*
 * Draws one login campaign board: the background, an optional foreground, the period, the reward
 * cells and the stamps. UpdateAsync clears the previous cells and stamps, places new copies of the
 * prototypes at the positions from the master data, lifts the black cover if it is still there and
 * then plays the last stamp. Initialize must run first, because it sets up the cover and hides the
 * board until UpdateAsync shows it. The number of available items serves as the current day, which
 * selects both the block of days and the image.
 */
#include "client/scenes/home/loginbonus/LoginCampaignBonusView.h"

#include "client/api/DateTimeHelper.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/data/GameText.h"
#include "engine/ui/GraphicTweens.h"
#include "framework/extensions/CollectionExtensions.h"
#include "framework/extensions/PlaybackExtensions.h"
#include "shared/masters/RewardMaster.h"

COMPONENT(Zav::LoginCampaignBonusMultipleRewardListCell)
COMPONENT(Zav::LoginCampaignBonusMultipleRewardList)
COMPONENT(Zav::LoginCampaignBonusRewardCell)
COMPONENT(Zav::LoginCampaignBonusView)

namespace Zav {
namespace {

using View = LoginCampaignBonusView;

constexpr float UncoverSeconds = 0.25f;

/// Returns the items of the block that contains a day. An item's day is its position in the list.
View::Items GetBlock(const LoginBonusMaster& bonus, const View::Items& items, int day) {
    const int block = bonus.GetIndexOfStepUpDay(day);
    View::Items result;
    // Position 0 stands for day 1, hence the i + 1. Block -1 turns the filter off and returns all
    // items.
    for (size_t i = 0; i < items.size(); ++i)
        if (block == -1 || bonus.GetIndexOfStepUpDay(int(i) + 1) == block)
            result.push_back(items[i]);
    return result;
}

template <class T> T& Place(const T& prototype, Transform& area, const LoginBonusItemMaster& item) {
    T& copy = Copy(prototype, &area);
    copy.gameObject().rect().SetAnchoredPosition(View::ToPosition(item.GetPositions()));
    copy.gameObject().SetActive(true);
    return copy;
}

} // namespace

// Adds cells without removing earlier ones, so it needs a fresh copy of the prototype, as Place
// makes for each item.
void LoginCampaignBonusMultipleRewardList::SetData(const LoginBonusItemMaster& itemMaster) {
    const auto rewards = itemMaster.Rewards();
    for (size_t i = 0; i < std::min(rewards.size(), AndMoreBorder); ++i) {
        auto& cell = Clone(rewards[i]->Category == RewardCategory::Honor ? *_honorIconBase : *_iconBase);
        cell.gameObject().SetActive(true);
        cell.SetData(ToReward(*rewards[i]));
    }
    _andMoreObject->SetActive(rewards.size() > AndMoreBorder);
    _andMoreObject->transform().SetAsLastSibling();
}

void LoginCampaignBonusRewardCell::SetData(const LoginBonusItemMaster& itemMaster) {
    _dayText->SetText(Format(DefinedGameTextType::TargetDay, itemMaster.Sequence));
    _dayText->SetColor(_textColor.at(itemMaster.IsHot ? 1 : 0));
    _hotObject->SetActive(itemMaster.IsHot);

    const auto rewards = itemMaster.Rewards();
    const auto show = [this](const Ptr<RewardIcon>& icon, const RewardMaster::Row& row) {
        icon->SetIconAsync(ToReward(*row), false, DestroyToken()).Forget();
    };
    // With no rewards all three layouts are hidden, and the call for the list below then adds no
    // cells.
    _singleReward->gameObject().SetActive(rewards.size() == 1);
    _doubleRewardParent->SetActive(rewards.size() == 2);
    _multipleRewardList->gameObject().SetActive(rewards.size() > 2);
    if (rewards.size() == 1)
        show(_singleReward, rewards.front());
    else if (rewards.size() == 2)
        Zarodor::Extensions::ZipExecute(_doubleRewards, rewards, show);
    else
        _multipleRewardList->SetData(itemMaster);
}

std::string View::GetBackgroundFileName(const LoginBonusMaster& master, int currentDay) {
    if (!master.BackgroundImage.empty())
        return master.BackgroundImage;
    // Id 12 without shift days gives loginBonus_0012.jpg; with shift days and a step-up date of 8
    // it gives loginBonus_0012_8.jpg.
    return master.StepUpShiftDays.empty()
               ? Format("loginBonus_{0:0000}.jpg", master.Id)
               : Format("loginBonus_{0:0000}_{1}.jpg", master.Id, master.GetStepUpDate(currentDay));
}

std::vector<std::string> View::GetLoginBonusResourcesPath(const LoginBonusMaster& bonusMaster, int currentDay) {
    // The background has to stay first and the foreground second: ShowBackgroundAsync assigns the
    // paths to the images by position and takes a second path as the sign of a foreground.
    std::vector paths{FileDirectory + GetBackgroundFileName(bonusMaster, currentDay)};
    if (!bonusMaster.ForegroundImage.empty())
        paths.push_back(FileDirectory + bonusMaster.ForegroundImage);
    return paths;
}

std::string View::GetPeriodText(DateTime start, DateTime end) {
    // A start up to the year 2000 and an end after 2099 count as open and are left blank. An end
    // in 9999 differs in year from a start in 2024, so that start is printed with its year.
    const bool hasStart = start.Year() > 2000, hasEnd = end.Year() <= 2099;
    if (!hasStart && !hasEnd)
        return {};
    const auto show = [format = start.Year() == end.Year() ? "MM/dd HH:mm" : "yy/MM/dd HH:mm"](DateTime date) {
        return DateTimeHelper::ToStringJP(date.AddSeconds(0.5), format); // rounds to the nearest second
    };
    return Format(DefinedGameTextType::CommonRange, hasStart ? show(start) : "", hasEnd ? show(end) : "");
}

Vector2 View::ToPosition(const std::vector<int>& coordinates, size_t pairIndex) {
    // For {10, 20, 30, 40}, pair 1 starts at index 2 and gives (30, 40); pair 2 would need index 5
    // and gives the zero vector.
    const size_t x = 2 * pairIndex;
    return x + 1 < coordinates.size() ? Vector2{float(coordinates[x]), float(coordinates[x + 1])} : Vector2{};
}

void View::Initialize() {
    _blackCover->gameObject().SetActive(true);
    _blackCover->SetAlpha(1);
    _period->gameObject().SetActive(false);
    _foreground->gameObject().SetActive(false);
    Board().SetActive(false); // while the screen fades in, it would show through the cover
}

Task<> View::ShowBackgroundAsync(const LoginBonusMaster& bonusMaster, int currentDay, const EventMaster* eventMaster) {
    const CancellationToken token = _backgroundLoadCanceller.Token();
    const auto paths = GetLoginBonusResourcesPath(bonusMaster, currentDay);
    _foreground->gameObject().SetActive(paths.size() > 1);
    // The loads are not awaited, so the returned task is complete while the textures may still be
    // on their way.
    Zarodor::Extensions::ZipExecute(std::array{_background, _foreground}, paths, [&](auto& image, auto& path) {
        BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *image, token).Forget();
    });
    ShowPeriod(bonusMaster, currentDay, eventMaster);
    return Done();
}

void View::ShowPeriod(const LoginBonusMaster& bonusMaster, int currentDay, const EventMaster* eventMaster) {
    // Index -1 selects the first pair, and index 1 the third, which is coordinates 4 and 5. If
    // that pair is missing, the text is hidden below rather than shown at the origin.
    const auto pairIndex = size_t(bonusMaster.GetIndexOfStepUpDay(currentDay) + 1);
    _period->SetText(eventMaster ? GetPeriodText(eventMaster->StartDate, eventMaster->ReceptionCloseDate)
                                 : GetPeriodText(bonusMaster.StartDate, bonusMaster.EndDate));
    _period->SetColor(Color::Parse(bonusMaster.DateColorCode).value_or(Color::White));
    _period->rect().SetAnchoredPosition(ToPosition(bonusMaster.DatePositions, pairIndex));
    _period->gameObject().SetActive(!_period->Text().empty() && bonusMaster.DatePositions.size() > 2 * pairIndex + 1);
}

Task<> View::UpdateAsync(EventMaster::Row eventMaster, LoginBonusMaster::Row bonusMaster, Items allItemMasters,
                         Items availableItemMasters, bool isSkipAnimation, CancellationToken cancellationToken) {
    const int currentDay = int(availableItemMasters.size());
    DestroyData();
    Board().SetActive(true);
    co_await ShowBackgroundAsync(*bonusMaster, currentDay, eventMaster.get());

    // Long campaigns get smaller cells, stamps and period text. The length is read from the last
    // row, so the rows must be in day order.
    const bool isSmall = !bonusMaster->IsDataInImage && !allItemMasters.empty() &&
                         allItemMasters.back()->Sequence >= LongTermBonusBorder;
    const float iconScale = isSmall ? LongTermIconScale : 1, textScale = isSmall ? LongTermDateTimeTextScale : 1;
    _period->transform().SetLocalScale({textScale, textScale, 1});
    if (!bonusMaster->IsDataInImage)
        for (const auto& item : GetBlock(*bonusMaster, allItemMasters, currentDay)) {
            auto& cell = Place(*_rewardBase, *_rewardArea, *item);
            cell.SetScale(iconScale);
            cell.SetData(*item);
        }

    // Once lifted, the cover is inactive and later boards pass this step. CompleteQuietly makes a
    // skip finish the fade without an exception, so the stamps below are still placed.
    if (_blackCover->gameObject().IsActive()) {
        co_await FadeTo(*_blackCover, 0, UncoverSeconds).Wait(cancellationToken, WhenCanceled::CompleteQuietly);
        _blackCover->gameObject().SetActive(false);
    }

    Ptr<Animation> lastStamp;
    for (const auto& item : GetBlock(*bonusMaster, availableItemMasters, currentDay)) {
        lastStamp = Place(*_getStampBase, *_stampArea, *item);
        lastStamp->transform().SetLocalScale({iconScale, iconScale, 1});
    }
    if (isSkipAnimation || !lastStamp)
        co_return;
    lastStamp->Play();
    lastStamp->Rewind();
    try {
        co_await Delay(StampAnimationFinishDuration, cancellationToken);
    } catch (const OperationCanceled&) {
        // The stamp may have been destroyed during the delay, so the pointer is tested again.
        if (lastStamp)
            Zarodor::Extensions::Skip(*lastStamp);
    }
}

Task<bool> View::TryShowNextStepBonus(LoginBonusMaster::Row bonusMaster, int receivedDays) {
    // Compares the step of the last received day with that of the day after, for example days 7
    // and 8. If they are equal, the board stays as it is.
    if (bonusMaster->GetStepUpDate(receivedDays) == bonusMaster->GetStepUpDate(receivedDays + 1))
        co_return false;
    co_await ShowBackgroundAsync(*bonusMaster, receivedDays + 1, nullptr);
    DestroyData();
    co_return true;
}

GameObject& View::Board() const { return _background->transform().Parent()->gameObject(); }

void View::DestroyData() {
    // Clears everything under the two areas, so the prototypes have to be kept elsewhere.
    DestroyChildren(*_stampArea);
    DestroyChildren(*_rewardArea);
}

} // namespace Zav
