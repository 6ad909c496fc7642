/*
 * Fetches the highest grade step of each season from the grade service and lists the seasons with
 * banner, period and grade icon. ShowAsync turns the reply into cell models before the popup
 * opens. Each cell then loads its own images without holding up the list.
 */
#include "client/scenes/grades/SuccessMaxGradeListPopUp.h"

#include "client/api/ApiClient.h"
#include "client/app/textures/TextureCache.h"
#include "client/app/textures/TextureExtensions.h"
#include "client/scenes/grades/GradeIcon.h"
#include "client/ui/grades/GradeSelectListCellModel.h"
#include "shared/DateTimeExtensions.h"
#include "shared/services/IGradeService.h"

COMPONENT(Zav::SuccessMaxGradeListCell)
COMPONENT(Zav::SuccessMaxGradeListView)
COMPONENT(Zav::SuccessMaxGradeListPopUp)

namespace Zav {

void SuccessMaxGradeListCell::UpdateData(const SuccessMaxGradeCellModel& model) {
    // A model without a season row hides the whole cell; the return below keeps the null row from
    // being dereferenced.
    gameObject().SetActive(model.SeasonMaster != nullptr);
    if (!model.SeasonMaster)
        return;
    const GradeSeasonMaster& season = *model.SeasonMaster;
    BindAsync(
        TextureCache::Instance().GetOrLoadAsync(Format(GradeSelectConstVariable::GradeSelectBannerPath, season.Id)),
        *_banner)
        .Forget();
    const auto format = [](DateTime date) { return Format("{0:yyyy/MM/dd}", RoundMillisecond(date)); };
    _periodText->SetText(
        Format(DefinedGameTextType::DateTimeFromXToY, format(season.StartDate), format(season.EndDate)));
    // Step 0 shows the empty object in place of the icon, so exactly one of the two is active.
    const bool hasPassed = model.GradeStep > 0;
    _emptyObject->SetActive(!hasPassed);
    _icon->gameObject().SetActive(hasPassed);
    if (hasPassed)
        _icon->SetIconAsync(model.GradeStep).Forget();
}

Task<> SuccessMaxGradeListPopUp::ShowAsync() {
    SetTitle(DefinedGameTextType::SuccessMaxGradeList);
    const auto steps = co_await ApiClient::Create<IGradeService>().GetAllSeasonSuccessMaxGradeAsync();
    // The descending key order decides the order of the list: seasons 1, 3 and 2 become 3, 2, 1.
    std::map<int, int, std::greater<>> sorted(steps.begin(), steps.end());
    std::vector<SuccessMaxGradeCellModel> seasons;
    for (const auto& [seasonId, step] : sorted)
        seasons.push_back({GradeSeasonMaster::GetOrDefault(seasonId), step});
    _listView->Initialize();
    _listView->SetList(std::move(seasons));
    co_await AddCloseButtonAsync("Close");
    co_await ZavPopupContentBase::ShowAsync();
}

} // namespace Zav
