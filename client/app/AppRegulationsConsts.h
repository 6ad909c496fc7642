#pragma once
#include <string_view>

namespace Zav {

/// The download paths of the documents that players agree to.
struct AppRegulationsConsts {
    static constexpr std::string_view TermsOfServiceFileName = "terms_of_service_android";
    static constexpr std::string_view PrivacyPolicyFileName = "privacy_policy_android";
};

} // namespace Zav
