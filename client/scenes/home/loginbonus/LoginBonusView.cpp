/*
 * Draws the login bonus strips and plays their animations. InitializeAsync gives each bonus to the
 * cell for its type and prepares one icon per reward received just now. UpdateAsync then stamps
 * the strips, and UpdateGetRewardAsync reveals the reward icons and the buttons that
 * OnNextClickAsync waits for. Both animation steps still reach their final state when their token
 * is cancelled, so the caller can run them in sequence without handling a skip.
 */
#include "client/scenes/home/loginbonus/LoginBonusView.h"

#include "client/app/AndroidBackKey.h"
#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/CardTextures.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/ui/characters/CharacterModule.h"
#include "framework/extensions/PlaybackExtensions.h"
#include "shared/masters/RewardMaster.h"

COMPONENT(Zav::LoginBonusIcon)
COMPONENT(Zav::LoginBonusCell)
COMPONENT(Zav::LoginBonusRewardGetIcon)
COMPONENT(Zav::LoginBonusView)

namespace Zav {
namespace {

constexpr int CharacterSortOrder = 94;            // above this screen, below popups
constexpr auto PassBonusType = LoginBonusType(2); // the types for the mileage ranks follow this one, in order

auto Wait(int milliseconds, CancellationToken token) { return Delay(milliseconds / 1000.0, std::move(token)); }

} // namespace

void LoginBonusIcon::UpdateIcon(const std::optional<Reward>& reward, bool isLock, bool isStamp) {
    _rewardIcon->gameObject().SetActive(reward.has_value());
    if (reward)
        _rewardIcon->SetIconAsync(*reward).Forget();
    _coverIcon->SetActive(isLock);
    _lockIcon->SetActive(isLock);
    _stampIcon->gameObject().SetActive(isStamp);
}

void LoginBonusIcon::PlayStamp() {
    _stampIcon->gameObject().SetActive(true);
    _stampIcon->Play();
    _stampIcon->Rewind();
}

void LoginBonusIcon::Skip() {
    _stampIcon->gameObject().SetActive(true);
    // The qualification is needed: inside this class a plain Skip finds the member function, which
    // takes no argument.
    Zarodor::Extensions::Skip(*_stampIcon);
}

std::optional<Reward> LoginBonusCell::GetReward(const Items& itemMasters, int sequence) {
    // minmax requires a non-empty range, so this test has to come first.
    if (itemMasters.empty())
        return {};
    const auto [first, last] = std::ranges::minmax(itemMasters, {}, &LoginBonusItemMaster::Sequence);
    const int64_t days = int64_t(last->Sequence) - first->Sequence + 1;
    // Wraps the sequence into the range from the first to the last day; adding days before the
    // second remainder handles negative differences. With days 1 to 7, sequence 8 gives 1 + (7 % 7
    // + 7) % 7 = 1, and sequence 0 gives 1 + (-1 + 7) % 7 = 7. The 64-bit type keeps the sums from
    // overflowing.
    const int64_t day = first->Sequence + ((int64_t(sequence) - first->Sequence) % days + days) % days;
    const auto item = std::ranges::find(itemMasters, day, &LoginBonusItemMaster::Sequence);
    if (item == itemMasters.end() || (*item)->Rewards().empty())
        return {};
    return ToReward(*(*item)->Rewards().front());
}

void LoginBonusCell::Initialize(const Items& itemMasters, const LoginBonus& loginBonus) {
    gameObject().SetActive(true);
    const bool isLock = loginBonus.IsLock();
    _needAnimate = loginBonus.isGetNow();
    // An open strip starts at today, a locked one at the day after BeforeSequence. With
    // BeforeSequence 3, a locked strip asks for days 4 to 7.
    int sequence = isLock ? loginBonus.BeforeSequence + 1 : loginBonus.TodaySequence;
    // Only today's icon can start out stamped, and only if its reward is not new; a new one gets
    // its stamp from PlayStamp or Skip.
    for (const auto& icon : {_todayIcon, _nextIcon, _thirdIcon, _fourthIcon})
        icon->UpdateIcon(GetReward(itemMasters, sequence++), isLock, icon == _todayIcon && !isLock && !_needAnimate);
    _itemPaddingLeftSide->SetActive(isLock);
    _itemRightSide->SetActive(!isLock);
}

void LoginBonusCell::PlayStamp() {
    if (_needAnimate)
        _todayIcon->PlayStamp();
}

void LoginBonusCell::Skip() {
    if (_needAnimate)
        _todayIcon->Skip();
}

void LoginBonusRewardGetIcon::SetData(const Reward& reward) {
    gameObject().SetActive(true);
    _rewardIcon->SetIconAsync(reward).Forget();
}

Task<> LoginBonusView::InitializeAsync(LoginBonuses bonuses) {
    for (const auto& [id, bonus] : bonuses)
        if (const auto master = LoginBonusMaster::GetOrDefault(id))
            AddBonus(*master, bonus);
    AddSE(_nextButton->OnClick());
    AndroidBackKey::RegisterClickCallback(_nextButton);
    AddSE(_fullScreenNextButton->OnClick());

    std::vector<Task<>> pictures;
    if (!bonuses.empty()) {
        // The first bonus in the map decides the background, even if it has no master row. Id 7
        // gives loginBonus_0007.jpg.
        const std::string path = Format("ondemand/loginBonus/loginBonus_{0:0000}.jpg", bonuses.begin()->first);
        pictures.push_back(BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *_background));
    }
    // AddBonus activates the mileage cell, so this test has to come after the loop above.
    if (const auto card = Player::GetProfileDisplayCard(); card && _mileageBonusCell->gameObject().IsActive())
        pictures.push_back(BindAsync(LoadSDImageAsync(*card, Card::SDPose::Normal), *_mileageCharacterImage));
    return WhenAll(std::move(pictures));
}

void LoginBonusView::AddBonus(const LoginBonusMaster& master, const LoginBonus& bonus) {
    const auto items = master.GetItems();
    if (master.Type == LoginBonusType::Common)
        _loginBonusCell->Initialize(items, bonus);
    else if (master.Type == PassBonusType)
        _passBonusCell->Initialize(items, bonus);
    else {
        // Takes every type other than the two above. The rank is the distance from PassBonusType,
        // whose value is 2, so type 4 gives rank 2.
        _mileageBonusCell->Initialize(items, bonus);
        _mileageRankIcon->SetRank(MileageRank(int(master.Type) - int(PassBonusType)));
    }
    const auto today = std::ranges::find(items, bonus.TodaySequence, &LoginBonusItemMaster::Sequence);
    if (bonus.isGetNow() && today != items.end())
        for (const auto& reward : (*today)->Rewards()) // the strip shows only the first one
            _rewardGetIcons.emplace_back(Clone(*_rewardGetIconBase))->SetData(ToReward(*reward));
}

Task<> LoginBonusView::UpdateAsync(Ptr<CharacterModule> module, CancellationToken cancellationToken) {
    module->SetSortOrder(CharacterSortOrder);
    // The task that ShowLoginBonusAsync yields is left running, so the stamps do not wait for it.
    co_await module->MoveAsync(Live2DUIPosition::Left);
    (co_await module->ShowLoginBonusAsync()).Forget();
    const std::array cells{_loginBonusCell, _passBonusCell, _mileageBonusCell};
    try {
        // Two strips with new rewards take 1000 + 320 + 320 + 320 = 1960 ms, including the pause
        // after the last stamp.
        co_await Wait(FirstStampIntervalMillSeconds, cancellationToken);
        for (const auto& cell : cells)
            if (cell->NeedAnimate()) {
                co_await Wait(StampIntervalMillSeconds, cancellationToken);
                cell->PlayStamp();
            }
        co_await Wait(StampIntervalMillSeconds, cancellationToken);
    } catch (const OperationCanceled&) {
        for (const auto& cell : cells)
            cell->Skip();
    }
}

Task<> LoginBonusView::UpdateGetRewardAsync(CancellationToken cancellationToken) {
    SetRewardsActive(true);
    for (const auto& icon : _rewardGetIcons) {
        icon->PlayAnimation();
        try {
            co_await Wait(GetRewardMillSeconds, cancellationToken);
        } catch (const OperationCanceled&) { // after a skip, the remaining ones start without delay
        }
    }
    SetNextActive(true);
}

Task<> LoginBonusView::OnNextClickAsync() {
    // DestroyToken ends the wait if the view is destroyed before either button is tapped.
    co_await Merge(Stream<>(_nextButton->OnClick()), Stream<>(_fullScreenNextButton->OnClick())).First(DestroyToken());
}

void LoginBonusView::SetNextActive(bool isActive) {
    _nextButton->gameObject().SetActive(isActive);
    _fullScreenNextButton->gameObject().SetActive(isActive);
}

} // namespace Zav
