/*
 * Lists the turns of a battle with their decks, three vote bands each and a button to the
 * breakdown, followed by the dropped rewards. InitializeData compares `PartyDeckCount` with the
 * slots of the screen and hides those that were not played. Each band compares one pair of scores
 * from RaveScore. Pictures load in the background, so the list does not wait for them.
 */
#include "client/scenes/events/rave/battle/RaveEachSongView.h"

#include "client/app/popups/ShowPopup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/scenes/events/rave/battle/RaveBattle.h"
#include "client/scenes/events/rave/battle/RaveResultViews.h"
#include "client/scenes/events/rave/deck/RaveDeckView.h"
#include "client/ui/rewards/RewardIcon.h"

COMPONENT(Zav::RaveAllResultBangleView)
COMPONENT(Zav::RaveMusicResultPopup)
COMPONENT(Zav::RaveEachSongView)

namespace Zav {

// ---- votes

void RaveAllResultBangleView::Initialize(const RaveScore& raveScore, int clubId) {
    // In the order of BattleResult, whose value is the index. 300 against 200 is a Win, index 2,
    // which for club 4 gives "rave_bangle_win_4.png".
    constexpr std::array Files{"rave_bangle_lose_{0}.png", "rave_bangle_normal_{0}.png", "rave_bangle_win_{0}.png"};
    const auto compare = [](int own, int other) {
        return own > other ? BattleResult::Win : own == other ? BattleResult::Draw : BattleResult::Lose;
    };
    // The order of the votes has to match that of both image lists.
    const std::array results{compare(raveScore.User.MusicScore, raveScore.Npc.MusicScore),
                             compare(raveScore.User.MemberScore, raveScore.Npc.MemberScore),
                             compare(raveScore.User.PlayScore, raveScore.Npc.PlayScore)};
    for (size_t i = 0; i < std::min(_bungleImages.size(), results.size()); ++i) {
        // Only a lost vote uses the dark set; a draw takes the bright one with its own file.
        const auto& images = results[i] == BattleResult::Lose ? _darkBungleImages : _bungleImages;
        const std::string path = "ondemand/event/rave_bangle_icon/" + Format(Files[size_t(results[i])], clubId);
        OrLeaveEmptyAsync(ShowAsync(images.at(i), path)).Forget();
    }
}

Task<> RaveAllResultBangleView::ShowAsync(Ptr<Image> image, std::string path) {
    co_await BindAsync(TextureCache::Instance().GetOrLoadAsync(path), *image, DestroyToken());
    // Switched on only after the texture is bound, so a failed load does not bring up a band
    // without its picture.
    image->gameObject().SetActive(true);
}

// ---- a turn

Task<> RaveMusicResultPopup::ShowAsync(std::shared_ptr<const RaveData> data, int musicCount) {
    SetTitle(Format("Track {0}", musicCount + 1));
    _breakdown->Show(*data, musicCount);
    co_await AddCloseButtonAsync();
    // The overload without arguments comes from the base class, and the using declaration in the
    // header keeps it visible beside the one above.
    co_await ShowAsync();
}

// ---- all turns

void RaveEachSongView::InitializeData(std::shared_ptr<const RaveData> raveData) {
    for (int i = 0; i < std::ssize(_deckViews); ++i) {
        const auto slot = size_t(i);
        // With four slots and a `PartyDeckCount` of 3, slot 3 is hidden and skipped, so no score
        // is computed for a turn that does not exist.
        const bool isPlayed = i < raveData->PartyDeckCount;
        _deckViews[slot]->gameObject().SetActive(isPlayed);
        _bangleViews.at(slot)->gameObject().SetActive(isPlayed);
        _musicResultButtons.at(slot)->gameObject().SetActive(isPlayed);
        if (!isPlayed)
            continue;
        _deckViews[slot]->Initialize(i);
        _deckViews[slot]->ShowDeck({}, CardIcon::Settings::NoDetail, raveData->ClubId());
        _bangleViews[slot]->Initialize(RaveScore(raveData->Result, i), raveData->ClubId());
        // The capture shares ownership of the record, so a later click can still open the
        // breakdown of its own turn.
        AddSE(_musicResultButtons[slot]->OnClick()).Subscribe([raveData, i] {
            ShowPopupAsync<RaveMusicResultPopup>(raveData, i).Forget();
        });
    }
    ShowRewards(raveData->Result.DropRewards);
}

void RaveEachSongView::ShowRewards(const std::vector<Reward>& rewards) {
    for (size_t i = 0; i < std::min(_rewardIcon.size(), _rewardCountTMP.size()); ++i) {
        // A reward with a count of 0 leaves its slot empty, and the others do not move up: counts
        // of 5, 0 and 2 fill slots 0 and 2.
        const bool isShown = i < rewards.size() && rewards[i].Num > 0;
        _rewardIcon[i]->gameObject().SetActive(isShown);
        _rewardCountTMP[i]->gameObject().SetActive(isShown);
        if (!isShown)
            continue;
        OrLeaveEmptyAsync(_rewardIcon[i]->SetIconAsync(rewards[i], false, {}, true)).Forget();
        _rewardCountTMP[i]->SetText(Format("×{0:#,##0}", rewards[i].Num));
    }
}

} // namespace Zav
