# From home to the page of the member whom the player supports: the rankings, and a vote.
account veteran
open Home
look home
tap VadozaderRankingCarousel/Cells
look choose
tap "Oona"
look page
tap "Vote"
tap SelectionGridList/ThemeBanner
look themes
tap "Next"
look tickets
tap UseItemSelectView/Plus times 3
tap "Voting"
look check
tap "OK"
look voted
tap "OK"
expect "points"
look higher
tap LastMonthSupporterRankingDetailsButton
look previous
back
tap "Earlier months"
look history
tap "All months"
look months
back
back
tap "Themes"
look all
tap "Ended"
look ended
tap Tabs/"Now"
tap Ongoing/Banners/ThemeBannerBase
wait VadozaderThemeTop
back
wait VadozaderCharacterTop
tap SupporterRankingTipsButton
wait TipsPopUp
back
tap LastMonthSupporterTopUserProfileButton
wait UserProfile
back
wait VadozaderCharacterTop
tap CharacterChangeButton
tap "Bas"
expect "Standing by Bas"
