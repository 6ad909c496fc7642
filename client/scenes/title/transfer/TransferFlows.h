#pragma once
#include "client/data/GameText.h"
#include "engine/ui/controls/InputField.h"
#include "shared/player/Transfer.h"

namespace Zav {

/// The tabs of both transfer popups.
ENUM(TransferTabType, SNS NAMED("Linkage via SNS Account"), InputCode NAMED("Input Linkage Code"))

/// Steps shared by the transfer popups and the title.
struct TransferFlows {
    /// Completes a sign-in whose result arrived after the game was restarted.
    static Task<> ResumeSignInAsync(SNSDeepLinkData link, Ptr<Component> host);

    /// Awaits a step. If the server refuses it, shows the reason and returns false; other errors, such as a
    /// cancellation, are rethrown. `provider` is the name used in the messages, or empty for a transfer code.
    static Task<bool> TryAsync(Task<> step, std::string provider = {},
                               DefinedGameTextType nativeFailure = DefinedGameTextType::AppleTransferFailed);

    /// Tells the player that the account was transferred, runs `beforeLeaving`, and reloads the title.
    static Task<> ShowTransferDonePopupAsync(std::function<void()> beforeLeaving = {});

    /// Restricts the field to letters and digits, and shows the allowed length while it is edited.
    static void LimitToAlphanumerics(InputField& input, const GameText& name, int maxLength, int minLength);
};

} // namespace Zav
