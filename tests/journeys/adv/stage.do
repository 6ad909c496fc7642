open StoryStage
expect "and the listeners."
look listeners now
wait FinishIcon
tap at 0.5 0.9
expect "a small figure."
wait FinishIcon
look figures
tap at 0.5 0.9
expect "and lettering."
look fog
