# The illustrations of a character, and how to unlock the others.
account veteran
open CharacterAlbum
look album
tap "Premium"
tap ContentRectTransform/0
expect "Unlocked after LIMIT BREAK."
look premium
tap "Member Details"
wait CardDetail
back
wait CharacterAlbum
tap ContentRectTransform/0
expect "Unlocked after LIMIT BREAK."
tap "Cancel"
tap "Normal"
tap ContentRectTransform/4
look missing
tap "Cancel"
tap SortTypeButton
look sorting
tap "Locked"
tap "Close"
look filtered
tap SortTypeButton
tap "All"
tap "Close"
tap ContentRectTransform/0
pause 1
look enlarged
tap ExpandButton
pause 1
tap ShrinkButton
pause 1
hold ContentRectTransform/0
wait CardDetail
back
wait CharacterAlbum
tap PlayGachaAnimationButton
wait PlayGachaAnimation
