#pragma once
#include "client/data/GameText.h"
#include "engine/ui/controls/InputField.h"
#include "shared/player/Transfer.h"

namespace Zav {

/// The tabs of both transfer popups.
ENUM(TransferTabType, SNS NAMED("Linkage via SNS Account"), InputCode NAMED("Input Linkage Code"))

/// The steps that the transfer popups and the title share.
struct TransferFlows {
    /// Finishes a sign-in whose result arrived after the game had ended.
    static Task<> ResumeSignInAsync(SNSDeepLinkData link, Ptr<Component> host);

    /// Awaits a step, and tells the player why it failed. Returns false then; other errors, such as the player's
    /// cancellation, pass through. `provider` is the name in the messages, and empty for a code.
    static Task<bool> TryAsync(Task<> step, std::string provider = {},
                               DefinedGameTextType nativeFailure = DefinedGameTextType::AppleTransferFailed);

    /// Tells the player that the account has arrived, and loads the title again. `beforeLeaving` runs in between.
    static Task<> ShowTransferDonePopupAsync(std::function<void()> beforeLeaving = {});

    /// Lets the field take only letters and digits, and names its length while it is edited.
    static void LimitToAlphanumerics(InputField& input, const GameText& name, int maxLength, int minLength);
};

} // namespace Zav
