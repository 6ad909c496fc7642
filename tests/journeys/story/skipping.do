# Skipping before anything was said leads to the choice ahead.
open MainStory
tap "With Voice"
wait TitleWindow within 120
tap Menu/OpenButton
tap SkipButton
expect "What would get you on a boat"
look early
restart
# With several episodes in a row and no choice ahead, skipping asks whether to go on with the next.
open TwoEpisodes
tap ContinuouslyPlay
tap "Without Voice"
wait TitleWindow within 120
tap Menu/OpenButton
tap SkipButton
wait ADVSkipConfirmPopup
look question
