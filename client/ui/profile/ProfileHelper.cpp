#include "client/ui/profile/ProfileHelper.h"

#include "client/api/ApiClient.h"
#include "client/api/filters/ErrorHandlingFilter.h"
#include "client/app/popups/Popup.h"
#include "client/data/tutorial/TutorialManager.h"
#include "shared/services/IUserService.h"

namespace Zav {

Task<bool> ProfileHelper::EditNicknameAsync(std::string newName) {
    if (newName == Player::Data()->Profile->Nickname && !TutorialManager::IsTutorialInProgress())
        co_return true;
    int refusal = 0;
    try {
        const StringInputResponse stored = co_await ApiClient::Create<IUserService>().EditNicknameAsync(newName);
        Player::Data()->Profile->Nickname = stored.Text;
        if (stored.IsExceededLength)
            co_await Popup().ShowOkPopupAsync(DefinedGameTextType::ExcessStringRegistrationText);
        co_return true;
    } catch (const RpcException& error) {
        refusal = error.StatusCode();
    }
    if (!ErrorHandlingFilter::Shows(refusal))
        co_await Popup().ShowApiErrorPopupAsync(refusal);
    co_return false;
}

} // namespace Zav
