#pragma once
#include "shared/player/Card.h"

namespace Shared {

struct UserDisplayLive2D {
    static constexpr int CafeBackgroundId = 10092;

    int ClothId = 0;
    int BackgroundId = 0;

    std::string BackgroundTexturePath() const;

    FIELDS(ClothId, BackgroundId)
};

struct FavoriteCard {
    static constexpr int MaxCount = 5;
};

struct FavoriteCardConfig {
    bool EnableUserCloth = false;
    bool IsIncludeMainDeck = false;
    bool EnableNavigationCard = false;
    bool EnableOnlyFavoriteOnLogin = false;
    bool EnableAutoUiSetting = false;

    FIELDS(EnableUserCloth, IsIncludeMainDeck, EnableNavigationCard, EnableOnlyFavoriteOnLogin, EnableAutoUiSetting)
};

struct HomeScreenDisplayConfig {
    bool EnableAutoHideUi = false;
    int AutoHideSeconds = 0;
    int Live2dBackgroundId = 0;

    FIELDS(EnableAutoHideUi, AutoHideSeconds, Live2dBackgroundId)
};

/// A player's public profile. Held by `std::shared_ptr`; null where a record has no player.
struct UserProfile {
    int64_t Id = 0;
    std::string PlayerId; ///< empty when the player keeps it private
    std::string Nickname;
    Shared::Level Level;
    std::vector<int> Honors;
    std::string Comment;
    std::shared_ptr<Card> ProfileCard;
    std::optional<int> HighScoreRating; ///< none when the player keeps it private
    DateTime LastLoginAt;
    std::vector<int> MultiHonors;
    bool ShowMultiHonorInProfileSetting = false;
    std::vector<std::shared_ptr<Card>> FavoriteCards; ///< none in an empty slot
    std::shared_ptr<Card> UiCard;
    Shared::FavoriteCardConfig FavoriteCardConfig;
    Shared::CharacterDisplayMode CharacterDisplayMode = CharacterDisplayMode::Live2D;
    std::optional<UserDisplayLive2D> ProfileLive2D;
    Shared::HomeScreenDisplayConfig HomeScreenDisplayConfig;
    std::vector<int64_t> MatchingBlockList;
    std::vector<int64_t> CommunicationBlockList;

    // The positions of Id, Nickname and LastLoginAt (0, 2 and 8) are fixed by the protocol.
    DECLARE_FIELDS
};

} // namespace Shared
