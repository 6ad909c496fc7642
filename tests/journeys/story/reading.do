# Reading an episode with the story menu, then skipping into the next and out of it.
open MainStory
expect "With voice"
tap ContinuouslyPlay
look confirm
tap "With Voice"
wait TitleWindow within 120
pause 2.5
look title now
tap at 0.5 0.5
wait FinishIcon
tap at 0.5 0.9 times 12
wait FinishIcon
tap Menu/OpenButton
look menu
tap HideUIButton
look hidden
tap at 0.5 0.5
tap BackLogButton
look log
escape
absent Backlog/View
tap AutoOffButton
pause 12
look auto now
tap Menu/OpenButton
tap AutoOnButton
tap SkipButton
expect "What would get you on a boat"
wait FinishIcon
tap at 0.5 0.9
wait SelectCover
pause 0.6
look choice
tap BackLogButton
look log-after-skipping
absent Option/Check
