/*
 * Shows what a finished live has brought: a popup for a new player or unit rank, a cut-in for
 * unlocked features and one for a boost. The rank popups fill their own labels first and then hand
 * the two ranks to the shared base, which opens the popup, starts the animations and waits for it
 * to close. The feature cut-in builds its list before anything is shown, and an empty list ends it
 * there.
 */
#include "client/live/results/exp/RankupPopup.h"

#include "client/app/extensions/Skippable.h"
#include "client/app/extensions/TextElementExtensions.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundPlayer.h"
#include "client/data/player/Player.h"
#include "client/ui/cards/CardMarks.h"
#include "shared/masters/CommonValueMaster.h"
#include "shared/masters/TutorialMasters.h"
#include "shared/masters/UnitMaster.h"
#include "shared/masters/UserExpMaster.h"

COMPONENT(Zav::RankupPopupBase)
COMPONENT(Zav::PlayerRankupPopup)
COMPONENT(Zav::UnitRankupPopup)
COMPONENT(Zav::UserRankUpBonusCutin)
COMPONENT(Zav::LiveResultBoostRewardCutIn)

namespace Zav {
namespace {

using Text = DefinedGameTextType;

} // namespace

// The range leaves out the old rank and takes in the new one. Going from 4 to 6 lists rows with
// the values 5 and 6 but not 4, which an earlier rank-up covered. With equal ranks no row can
// match.
std::vector<std::string> GetUnlockedFeatures(const ExpDiffModel& model) {
    const auto [before, after] = model.Levels();
    std::vector<std::string> lines;
    for (const auto& row : TutorialButtonMaster::GetList()) {
        const auto isRecorded = [&](const TutorialButtonRecord& record) {
            return record.Category == RecordedTutorialButtonCategory::Lock && record.Id == row->Id;
        };
        if (row->BlockType == TutorialButtonBlockType::Rank && before < row->Value && row->Value <= after &&
            !row->CutinText.empty() && std::ranges::none_of(Player::Data()->TutorialButtonRecords, isRecorded))
            lines.push_back(Format(Text::RankUpPopupText, row->Value, row->CutinText));
    }
    return lines;
}

std::string GetVoltageRecoveryText(const ExpDiffModel& model) {
    const auto [before, after] = model.Levels();
    return Format(Text::VoltageRecoveryDescription, UserExpMaster::GetRecoveryVoltage(before, after),
                  GetValue(CommonValueType::VoltageMaxAllowCount));
}

// The ranks and the close button are set up before the popup opens, while the animations and the
// sound start after it, so that the player sees them from the beginning.
Task<> RankupPopupBase::ShowAsync(int beforeRank, int afterRank) {
    _popup->HeaderArea().gameObject().SetActive(false);
    SetInt(*_beforeRank, beforeRank);
    SetInt(*_afterRank, afterRank);
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
    _rankupAnimation->Play();
    _afterRankAnimation->Play();
    SoundPlayer::SE().Play(OutgameSE::RankUp);
    co_await WaitHideAsync();
}

// This is no coroutine: the model is read completely before the return, so the caller's reference
// need not outlive the call.
Task<> PlayerRankupPopup::ShowAsync(const ExpDiffModel& model) {
    _description->SetText(GetVoltageRecoveryText(model));
    return ShowAsync(model.Levels().first, model.Levels().second);
}

Task<> UnitRankupPopup::ShowAsync(int unitId, int beforeRank, int afterRank) {
    _unitLogo->Show(unitId);
    _unitName->SetText(UnitMaster::Get(unitId)->Name);
    return ShowAsync(beforeRank, afterRank);
}

Task<> UserRankUpBonusCutin::UserRankUpCutinProcessAsync(ExpDiffModel userExpInfo, CancellationToken token) {
    const auto lines = GetUnlockedFeatures(userExpInfo);
    if (lines.empty())
        co_return;
    // The token is taken before the first wait, because the component may be gone afterwards. The
    // check after the animation then leaves without touching its game object.
    const CancellationToken destroyed = DestroyToken();
    _rankUpCutinText->SetText(ToText(Text::RankUpCutinText));
    SoundPlayer::SE().Play(OutgameSE::ToggleOn);
    co_await PlayOrSkipAsync(_rankUpCutinAnimation, token);
    destroyed.ThrowIfCanceled();
    gameObject().SetActive(false);
    co_await Popup(Text::RankUpUnlockPopupTitle).ShowOkPopupAsync(Join(lines, "\n"));
}

Task<> LiveResultBoostRewardCutIn::ShowAsync(int boostMultiplier, CancellationToken token) {
    if (boostMultiplier < 2)
        co_return;
    SetInt(*_voltageCountText, boostMultiplier);
    SetInt(*_boostMultiplierText, boostMultiplier);
    co_await PlayOrSkipAsync(_boostAnimation, token);
    // Here a destroyed component ends the task normally instead of with a cancelation.
    if (IsAlive())
        gameObject().SetActive(false);
}

} // namespace Zav
