/*
 * Shows one grade's name, levels, jackets and first reward, with the season's banner and end date
 * set by Initialize. Later selections go through SetInfo alone, which changes the parts that
 * belong to the grade. The caller must set the challenge button's state before SetInfo, because
 * the button's text is chosen from it.
 */
#include "client/scenes/grades/GradeSelectInfoView.h"

#include "client/app/OrGoWithout.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/scenes/grades/GradeData.h"
#include "client/ui/controls/MedleyJacketsView.h"
#include "client/ui/rewards/RewardIcon.h"
#include "shared/DateTimeExtensions.h"
#include "shared/DefinedGameTextType.h"
#include "shared/masters/ChartMaster.h"
#include "shared/masters/RewardMaster.h"

COMPONENT(Zav::GradeSelectInfoView)

namespace Zav {

Task<> GradeSelectInfoView::Initialize(GradeRow model) {
    if (!model || !model->GradeMaster)
        co_return;
    const auto season = model->GradeMaster->Season();
    const std::string banner = Format(GradeSelectConstVariable::GradeSelectBannerPath, season->Id);
    // The wait comes before the texts, so the period and the grade's details are filled in only
    // when it is over.
    co_await OrGoWithoutAsync(BindAsync(TextureCache::Instance().GetOrLoadAsync(banner), *_banner, DestroyToken()),
                              "the season's banner");
    _periodText->SetText(Format(DefinedGameTextType::EventEndDateInfoShort,
                                Format("{0:yyyy/MM/dd HH:mm}", RoundMillisecond(season->EndDate))));
    SetInfo(*model);
}

void GradeSelectInfoView::SetInfo(const GradeSelectListCellModel& model) {
    if (!model.GradeMaster)
        return;
    const GradeMusicListMaster& grade = *model.GradeMaster;
    _name->SetText(grade.Name);
    std::string levels;
    // Joins the levels in chart order and puts the arrow symbol only between them, since `levels`
    // is still empty for the first chart.
    for (int id : grade.Charts)
        levels +=
            (levels.empty() ? "" : ToText(DefinedGameTextType::LeftArrowSymbol)) + ChartMaster::Get(id)->LevelText();
    _level->SetText(levels);
    _jackets->SetData(GradeData::GetSongs(grade));

    const CancellationToken token = _canceller.Token();
    const bool hasReward = !model.Rewards.empty();
    _rewardIcon->gameObject().SetActive(hasReward);
    _rewardText->gameObject().SetActive(hasReward);
    // Without rewards the icon and text stay hidden and untouched. Otherwise only the first reward
    // is shown, even if there are more.
    if (hasReward) {
        const Reward reward = ToReward(*model.Rewards.front());
        _rewardIcon->SetIconAsync(reward, false, token).Forget();
        _rewardText->SetText(reward.NameAndNum());
    }
    _challengeText->SetText(ToText(_challengeButton->IsInteractable() ? DefinedGameTextType::Challenge
                                                                      : DefinedGameTextType::ChallengeClose));
}

} // namespace Zav
