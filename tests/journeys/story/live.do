# From home through an episode and its live, back into the story, and to a reward that comes only once.
account veteran
open ReadUpToTheLive
open Home
tap StoryButton
tap MainStory
tap First
tap Chapter1
tap List/Banner
look unread
tap PlaybackIcon
tap "With Voice"
wait TitleWindow within 120
tap Menu/OpenButton
tap AutoOffButton
wait SingleMusicSelect within 600
look song
tap DecideButton
expect "Both Shores"
look deck
tap AutoToggle
tap OptionButton
wait OptionPopup
tap "Cancel"
tap StartButton
wait PauseButton within 60
pause 4
look playing now
finish live
wait ChapterSelect within 60
expect "Crew may ride free" within 300
look resumed now
expect "Claimed rewards!" within 600
look reward
tap "Close"
absent BaseObject/NewBadge
# Read again: the story and its live can be skipped, and nothing is given.
tap PlaybackIcon
tap "Without Voice"
wait TitleWindow within 120
tap Menu/OpenButton
tap SkipButton
tap LiveSkipButton
tap "OK"
wait MessageWindow/Body within 60
tap Menu/OpenButton
tap SkipButton
expect "Four on the boat"
absent "Claimed rewards!"
look read
