#pragma once
#include "client/app/screens/FadeModuleBase.h"
#include "shared/masters/LoginBonusMaster.h"
#include "shared/outgame/Home.h"

namespace Shared {
struct EventMaster;
struct MissionGroupMaster;
} // namespace Shared

namespace Zav {

class LoginCampaignBonusView;

/// Shows the boards of the login campaigns, one after another. A campaign may be followed by a refill bonus, which a
/// mission group unlocks and which may have a refill bonus of its own.
class LoginCampaignBonusPresenter : public FadeModuleBase {
  public:
    static constexpr float TapToNextFadeDuration = 0.2f;

    /// The player's current day, by the id of a `LoginBonusMaster` row.
    using Sequences = OrderedMap<int, int>;

    /// A board, with the number of days that the player has received.
    struct LoginBonusData {
        LoginBonusData(LoginBonusMaster::Row bonusMaster, int eventId, int sequence);

        LoginBonusMaster::Row BonusMaster;
        int EventId = 0; ///< the running event to which the rewards belong, or 0
        int Sequence = 0;
        std::vector<LoginBonusItemMaster::Row> AllItemMasters, AvailableItemMasters;
    };

    /// Opens the running campaigns again, from the menu.
    static Task<> ShowLoginCampaignAsync();

    /// Sorts by id, but puts a refill bonus after its campaign. Ids without a row are skipped.
    static std::vector<LoginBonusData> Arrange(const Sequences& bonuses);
    /// Whether the campaign has a refill bonus that has not ended.
    static bool IsValidAgainLoginBonus(const LoginBonusMaster& x);

    using FadeModuleBase::InitializeAsync;
    Task<> InitializeAsync(int id);
    /// Completes after the last board. With `isShowOnly` no day is stamped and no reward is received.
    Task<> ShowAsync(Sequences bonuses, bool isShowOnly);

    FIELDS(own(_view), _skipButton, _tapToNextCanvasGroup, _nextButton, _againButton, _backButton)

  private:
    Task<> FetchAsync(std::vector<LoginBonusData> campaigns);
    Task<> ShowCampaignAsync(LoginBonusData data, bool isShowOnly);
    Task<> DrawAsync(LoginBonusData data, bool isSkipAnimation);
    Task<> WaitForTapAsync();
    void UpdateChainButtons();
    Task<> ShowAgainBonusAsync();
    Task<> GoBackAsync();
    bool IsCompleted(const MissionGroupMaster& group) const;

    Ptr<LoginCampaignBonusView> _view;
    Ptr<CanvasGroup> _tapToNextCanvasGroup;
    Ptr<Button> _skipButton, _nextButton, _againButton, _backButton;

    OrderedMap<int, bool> _completedGroups;
    OrderedMap<int, LoginBonusProgress> _progresses;
    std::vector<LoginBonusData> _chain; ///< the campaign, then its unlocked refill bonuses
    CancellationSource _skip;
};

} // namespace Zav
