open StoryEngine
wait TitleWindow
pause 0.6
look title now
pause 1.4
tap at 0.5 0.5
wait SubTitleWindow
pause 0.6
look subtitle now
wait FinishIcon
look message
tap at 0.5 0.9
expect Swim
pause 0.6
look choices
tap "Take the tram"
pause 0.7
look wipe now
expect "through the wash"
wait FinishIcon
look effects
tap at 0.5 0.9
expect "can change how the story ends"
pause 0.6
look alternative
tap "Send them home"
wait FinishIcon
tap Menu/OpenButton
tap BackLogButton
look log
tap Backlog/Close
settle
tap at 0.5 0.9
expect "The Sensible Thing"
pause 1
look ending
tap "End story"
absent "The Sensible Thing"
