/*
 * Builds the paths of the fan activity's pictures from private constants. A folder pattern is
 * filled with a theme or a month and a file name is appended, while character pictures take the
 * character's id in the file name itself. Banners that depend on neither are returned as complete
 * paths. Nothing here checks that a picture exists.
 */
#pragma once
#include "client/Namespace.h"
#include "engine/core/Format.h"

namespace Zav {

/// The screen of a multiplayer room on which a member wears the frame of a top supporter.
ENUM(VadozaderTopFrameType, MultiMatching, MultiDifficultySelecting, MultiMedleyDifficultySelecting)

/// The paths of the pictures of the fan activity. Those of explanation pages keep a placeholder for the page's number.
class VadozaderResourcePath {
  public:
    // The folder ends with a slash, so that the functions below can append a bare file name: theme
    // 7 gives "ondemand/vadozader/theme/theme_7/".
    static std::string GetThemePath(int themeId) { return Format(ThemeFilePath, themeId); }
    static std::string GetHomeThemeBannerFilePath(int themeId) { return GetThemePath(themeId) + HomeThemeBanner; }
    static std::string GetThemeTopBannerFilePath(int themeId) { return GetThemePath(themeId) + ThemeTopBanner; }
    static std::string GetThemeCharaRankingBannerFilePath(int themeId) {
        return GetThemePath(themeId) + ThemeCharaRankingBanner;
    }
    static std::string GetThemeVoteBannerFilePath(int themeId) { return GetThemePath(themeId) + ThemeVoteBanner; }
    // The folder is formatted before the file name is appended, so the page placeholder survives
    // for the caller to fill. Formatting the joined text here would put the theme's id into it.
    static std::string GetThemeTipsFilePath(int themeId) { return GetThemePath(themeId) + ThemeTips; }

    // A month's pages, and the picture of the button that opens them.
    static std::string GetSupporterPath(int year, int month) {
        // The folder is named by the last two digits of the year and the month: February 2026
        // gives 26 * 100 + 2 = 2602, hence "supporter_2602/".
        return Format(SupporterTipsPath, year % 100 * 100 + month);
    }
    static std::string GetSupporterTipsFilePath(int year, int month) {
        // As with the theme pages, only the folder is filled in, and the caller must still format
        // the page number.
        return GetSupporterPath(year, month) + SupporterTips;
    }
    static std::string GetSupporterTipsButtonFilePath(int year, int month) {
        // This file name has no placeholder, so the result is a finished path, unlike that of the
        // pages.
        return GetSupporterPath(year, month) + SupporterTipsButton;
    }

    static std::string GetHomeSupporterRankingBannerFilePath() { return SupporterRankingHomeBannerPath; }
    static std::string GetSupporterRankingVoteBannerFilePath() { return SupporterRankingVoteBannerPath; }
    static std::string GetSupporterRankingBannerFilePath() { return SupporterRankingBannerPath; }
    static std::string GetSupporterTopRankerHomeBannerFilePath() { return SupporterTopRankerHomeBannerPath; }
    static std::string GetSupporterVotingTopRankerHomeBannerFilePath() {
        return SupporterVotingTopRankerHomeBannerPath;
    }

    // The frames around a character's top supporter.
    static std::string GetMultiMatchingFrameFilePath(int characterId) {
        // Only the file name contains a placeholder. Character 7 gives
        // "ondemand/vadozader/multi_frame/matching_007.png".
        return MultiFrameFilePath + Format(MatchingFrameFileName, characterId);
    }
    static std::string GetMultiDifficultySelectingFrameFilePath(int characterId) {
        return MultiFrameFilePath + Format(DifficultySelectingFrameFileName, characterId);
    }
    static std::string GetMultiMedleyDifficultySelectingFrameFilePath(int characterId) {
        return MultiFrameFilePath + Format(MedleyDifficultySelectingFrameFileName, characterId);
    }

    static std::string GetCharacterIconFilePath(int characterId) { return Format(CharacterIcon, characterId); }
    // One picture serves for all characters, so it takes no id.
    static std::string GetCharacterSecretIconFilePath() { return CharacterSecretIcon; }
    static std::string GetCharacterStandUpImageFilePath(int characterId) {
        return Format(CharacterStandUpImage, characterId);
    }
    static std::string GetBackgroundImageFilePath() { return BackgroundImageFilePath; }

  private:
    using Path = const char*;

    // The theme's id is not padded, whereas character ids below are padded to three digits.
    static constexpr Path ThemeFilePath = "ondemand/vadozader/theme/theme_{0}/";
    static constexpr Path HomeThemeBanner = "banner_theme_home.png";
    static constexpr Path ThemeTopBanner = "banner_theme_top.png";
    static constexpr Path ThemeCharaRankingBanner = "banner_theme_list.png";
    static constexpr Path ThemeVoteBanner = "banner_theme_vote.png";
    // The page number has at least two digits: page 3 gives "theme_explanation_03.jpg".
    static constexpr Path ThemeTips = "theme_explanation_{0:00}.jpg";

    // The padding to four digits matters for years whose last two digits are below 10. The century
    // is lost, so the same month of 2026 and 2126 would share a folder.
    static constexpr Path SupporterTipsPath = "ondemand/vadozader/supporter/supporter_{0:0000}/";
    static constexpr Path SupporterTips = "supporter_explanation_{0:00}.jpg";
    static constexpr Path SupporterTipsButton = "supporter_top.png";
    // This path and the supporter banners after it are complete and have no placeholder, so their
    // functions return them unchanged.
    static constexpr Path SupporterRankingVoteBannerPath =
        "ondemand/vadozader/supporter/ranking/banner_supporter_vote.png";
    static constexpr Path SupporterRankingBannerPath = "ondemand/vadozader/supporter/ranking/banner_supporter.png";
    static constexpr Path SupporterTopRankerHomeBannerPath = "ondemand/vadozader/supporter/home/banner_top_all.png";
    static constexpr Path SupporterVotingTopRankerHomeBannerPath =
        "ondemand/vadozader/supporter/home/banner_top_voting.png";
    static constexpr Path SupporterRankingHomeBannerPath =
        "ondemand/vadozader/supporter/home/banner_supporter_home.png";

    // Must end with a slash, because the frame file names are appended directly.
    static constexpr Path MultiFrameFilePath = "ondemand/vadozader/multi_frame/";
    static constexpr Path MatchingFrameFileName = "matching_{0:000}.png";
    static constexpr Path DifficultySelectingFrameFileName = "choice_{0:000}.png";
    static constexpr Path MedleyDifficultySelectingFrameFileName = "medley_{0:000}.png";

    // Here the placeholder is part of a complete path, so one call to Format finishes it.
    static constexpr Path CharacterIcon = "ondemand/vadozader/chara_icon/character_icon_{0:000}.png";
    static constexpr Path CharacterSecretIcon = "ondemand/vadozader/chara_icon/character_icon_secret.png";
    static constexpr Path CharacterStandUpImage =
        "ondemand/vadozader/vadozader_character/vadozader_character_stand_up_{0:000}.png";
    static constexpr Path BackgroundImageFilePath = "ondemand/vadozader/background/background_00.jpg";
};

} // namespace Zav
