#include "client/ui/support/StaffCreditSelectSeasonPopup.h"

#include "client/app/extensions/ComponentExtensions.h"
#include "client/app/screens/OpenScreen.h"
#include "client/scenes/credits/StaffCreditPresenter.h"
#include "engine/ui/Label.h"

COMPONENT(Zav::StaffCreditSelectSeasonPopup)

namespace Zav {

Task<bool> StaffCreditSelectSeasonPopup::ShowAsync(bool backTitle) {
    // The title has just downloaded these tables again.
    StaffCreditMaster::ClearCache();
    StaffCreditSeasonMaster::ClearCache();
    auto seasons = StaffCreditSeasonMaster::GetList().ToList();
    std::ranges::stable_sort(seasons, std::greater(), &StaffCreditSeasonMaster::Id);

    StaffCreditSeasonMaster::Row season;
    if (seasons.size() == 1)
        season = seasons.front();
    else {
        const auto popup = co_await PopupCreator::CreateAsync<StaffCreditSelectSeasonPopup>();
        season = co_await popup->ChooseAsync(std::move(seasons));
    }
    if (!season)
        co_return false;
    OpenScreenAsync<StaffCreditPresenter>(season->Id, backTitle).Forget();
    co_return true;
}

Task<StaffCreditSeasonMaster::Row>
StaffCreditSelectSeasonPopup::ChooseAsync(std::vector<StaffCreditSeasonMaster::Row> seasons) {
    SetTitle(DefinedGameTextType::StaffCreditSeasonSelectTitle);
    co_await AddCloseButtonAsync();
    std::vector<Ptr<Button>> buttons;
    for (const auto& season : seasons) {
        Button& button = Clone(*_buttonBase);
        button.gameObject().SetActive(true);
        if (const auto label = button.GetComponentInChildren<Label>(true))
            label->SetText(season->Name);
        MakeCloseButton(button);
        buttons.emplace_back(button);
    }
    const auto pressed = co_await AskAsync(std::move(buttons));
    co_return pressed ? seasons[size_t(*pressed)] : nullptr;
}

} // namespace Zav
