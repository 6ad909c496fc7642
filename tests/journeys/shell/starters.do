# What `open` finds by its starter: one has another name than its screen, one chooses whom its screen shows.
account veteran
open ContentsReview
wait ContentsReviewMain
open VadozaderCharacterTop
wait VadozaderCharacterTop
