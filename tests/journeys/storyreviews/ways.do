# From the story selection to the boards of an event and a unit, and from a board into its story.
account veteran
open StoryTop
tap EventStories
dismiss "OK"
look events
tap ToCommentViewButton
wait EventView
look event
back
dismiss "OK"
tap List/Banner
expect ReviewInfoView/"("
look chapter
open MainStorySelect
tap First
tap Season1
tap ConfirmButton
tap ToReviewButton
wait UnitView
look unit
tap ReadStoryButton
expect "With voice"
