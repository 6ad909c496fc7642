#include "client/ui/support/ReviewPopup.h"

#include "client/app/popups/Popup.h"
#include "client/data/account/SurveyUrl.h"
#include "engine/device/OtherPrograms.h"

TYPE_NAME(Zav::ReviewPopupSaveData)

namespace Zav {

Task<> ReviewPopup::OpenAsync() {
    using Text = DefinedGameTextType;
    if (ApiClient::InitializeResponse().IsAppleReview)
        co_return;
    auto saved = ReviewPopupSaveData::Load();
    if (std::exchange(saved.HasShowedBefore, true))
        co_return;
    saved.Save(); // first, so that an interrupted dialogue is not repeated

    if (co_await Popup().ShowOkCancelPopupAsync(Text::CongratulateFullCombo, Text::No, Text::Yes)) {
        if (co_await Popup(Text::Review).ShowOkCancelPopupAsync(Text::ReviewRequest, Text::No, Text::WriteReview))
            OtherPrograms::Open(ApiClient::InitializeResponse().AppStoreUrl);
        co_return;
    }
    const std::string survey = co_await GetSurveyUrlAsync();
    if (!survey.empty() &&
        co_await Popup(Text::Survey).ShowOkCancelPopupAsync(Text::SurveyRequest, Text::No, Text::Yes))
        OtherPrograms::Open(survey);
}

} // namespace Zav
