#include "client/ui/rewards/AudioDramaDetailPopup.h"

COMPONENT(Zav::AudioDramaDetailPopup)

namespace Zav {

Task<> AudioDramaDetailPopup::ShowAsync(AudioDramaMaster::Row master) {
    SetTitle(master->Name);
    _icon->SetIconAsync(master->Id, false, RewardCategory::AudioDrama).Forget();
    _summary->SetText(master->Description.empty() ? master->Name : master->Description);
    co_await AddCloseButtonAsync();
    co_await ShowAsync();
}

} // namespace Zav
