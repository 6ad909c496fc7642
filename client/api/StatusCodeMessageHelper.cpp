#include "client/api/StatusCodeMessageHelper.h"

#include "engine/net/Rpc.h"
#include "framework/helpers/EnumHelper.h"
#include "shared/DefinedGameTextType.h"
#include "shared/player/Enums.h"

namespace Zav {
namespace {

/// The sentence for a refusal whose status has no display name, or null.
const char* GetSentence(ApiStatusCode status) {
    using enum ApiStatusCode;
    switch (status) {
    case Maintenance:
        return "The server is under maintenance.\nPlease try again later.";
    case LoginTokenNotFound:
        return "This device is no longer logged in.\nPlease return to the title screen.";
    case ConditionNotSatisfied:
        return "This is not possible at the moment.";
    case ValueNotEnough:
        return "You do not have enough for this.";
    case LimitExceed:
        return "The limit has been reached.";
    case TermsNotValid:
        return "This is not available at the moment.\nThe period may have ended.";
    case DailyLimitExceed:
        return "Today's limit has been reached.\nPlease try again tomorrow.";
    case RewardLimitExceed:
        return "You cannot hold any more of these rewards.";
    case UserAccessDisabled:
        return "This player does not allow it.";
    case SelfReportAttempt:
        return "You cannot report yourself.";
    case PresentAlreadyExists:
        return "The song is already owned, or on its way.";
    case DateHasChanged:
        return "A new day has begun.";
    case LiveAlreadyEnded:
        return "This live has ended already.";
    case VanticDifficultyNotUnlocked:
        return "This difficulty is still locked.";
    case SugorokuMapTermNotValid:
        return "This map is closed.";
    case TransferUserNotFound:
        return "No linked account was found.";
    case CommentRightRevoked:
        return "You can no longer write comments.";
    default:
        return nullptr;
    }
}

} // namespace

std::string StatusCodeMessageHelper::GetMessage(int statusCode) {
    if (statusCode == RpcResponse::Unauthenticated) // the account has been opened elsewhere since
        return GetSentence(ApiStatusCode::LoginTokenNotFound);
    const ApiStatusCode status{statusCode};
    if (const char* sentence = GetSentence(status))
        return sentence;
    if (NamesOf(status).Find(statusCode))
        return Zarodor::Helpers::EnumHelper::GetName(status);
    const bool isFar = statusCode == RpcResponse::Unavailable || statusCode == RpcResponse::DeadlineExceeded;
    return ToText(isFar ? DefinedGameTextType::Unavailable : DefinedGameTextType::Internal);
}

} // namespace Zav
