#include "client/scenes/events/growth/EventGrowthContinuePopup.h"

#include "client/api/ApiClient.h"
#include "client/app/EndedEvent.h"
#include "client/app/popups/Popup.h"
#include "client/app/sound/SoundExtensions.h"
#include "client/ui/events/growth/EventGrowthMemberDeckEditCell.h"
#include "shared/services/IEventGrowthService.h"

COMPONENT(Zav::EventGrowthContinuePopup)

namespace Zav {

Task<EventGrowthContinuePopup::ReturnCode> EventGrowthContinuePopup::ShowAsync(EventMaster::Row master) {
    const auto status =
        co_await OrLeaveEventAsync(ApiClient::Create<IEventGrowthService>().GetMapStatusAsync(master->Id));
    for (size_t i = 0; i < std::min(status.Members.size(), _cells.size()); ++i)
        _cells[i]->SetData(status.Members[i], int(i));
    SetTitle("Go on with this run?");
    const auto answer = std::make_shared<ReturnCode>(ReturnCode::Cancel);
    co_await AddCancelButtonAsync();
    const auto go = co_await AddOKButtonAsync(true);
    go->Button().OnClick().Subscribe([answer] { *answer = ReturnCode::Continue; });
    AddSE(_resetButton->OnClick()).Subscribe([this, answer] { ConfirmResetAsync(answer).Forget(); });
    co_await AskAsync({});
    co_return *answer;
}

Task<> EventGrowthContinuePopup::ConfirmResetAsync(std::shared_ptr<ReturnCode> answer) {
    if (!co_await Popup::ForDeletion().ShowOkCancelPopupAsync(DefinedGameTextType::EventGrowthResetGameStatusConfirm))
        co_return;
    *answer = ReturnCode::Reset;
    co_await HideAsync();
}

} // namespace Zav
