# A new player is led through the first missions by arrows, from a first song to a first training.
open Home
expect "Beginner Missions"
look start
tap "OK"
look balloon
tap TutorialMissionBalloon/RewardIcon
wait BeginnersMission
expect "Play a song"
look first-mission
hold RewardIcon
wait TutorialNavigatorForPopup
look shortcut
tap Popup/"Close"
back

# A first song, and the reward for it.
wait Home
tap "Play live"
wait EventTopButton
absent TowerNewBadge # locked
look modes
tap FreeLiveButton
wait SingleMusicSelect
tap "Slow Boats Home"
tap DifficultySelector/Normal
dismiss BottomButtonContainer/"No" or Popup/"Close" until DecideButton
tap DecideButton
wait TipsPopUp
drag TipsPopUp left 700
tap Popup/"Close"
tap PreLive/Start
tap PreLiveOptionView/OkButton
finish live
dismiss Popup/"OK" or Popup/"Close" or BingoCardPanel/"Close" or "Tap the screen" or StampCardPopup/"Next" or StampCardPopup/"Close" or BottomButtonContainer/"No" or "Next" until "Song Selection"
tap "Home"
wait Home
look one-waits
tap TutorialMissionBalloon
expect "Rewards"
look reward
tap "Close"
expect "Draw once"
look second-mission
tap HomeButton

# A first draw. Then the arrows lead from the missions to the training.
wait Home
tap GachaButton
dismiss Popup/"Close" until GachaTop/DrawButton
tap DrawButton
tap Popup/"Draw"
dismiss "Skip" or TapToNext or Popup/"Close" until NormalFooter/OkButton
settle
tap NormalFooter/OkButton
tap HomeButton
wait Home
tap TutorialMissionBalloon
expect "Rewards"
tap "Close"
expect "Train a card"
wait TutorialNavigator
look arrow-back
tap BackButton
wait Home
wait TutorialNavigator
look arrow-cards
tap UnitButton
wait CardTop
wait TutorialNavigator
look arrow-members
tap Members
wait MemberTraining
wait TutorialNavigator
look arrow-training
tap "Training"
expect "Select a member you like and train them."
look choose
tap "OK"
settle
tap Content/0
wait CardUpgrade
wait TutorialNavigator
look arrow-recommend

# Who leaves halfway is not led the same way again.
tap HomeButton
wait Home
absent TutorialNavigator
tap UnitButton
wait CardTop
absent TutorialNavigator
tap Members
wait MemberTraining
absent TutorialNavigator
tap "Training"
settle
tap Content/0
wait CardUpgrade
wait TutorialNavigator
tap RecommendButton
wait TutorialNavigator
tap ConfirmButton
tap Popup/"Cancel"
absent TutorialNavigator # nobody has been trained
tap ConfirmButton
tap Popup/"OK"
dismiss AnimationSkipButton until ResultOkButton
dismiss Popup/"Close"
wait TutorialNavigator
look arrow-ok
tap ResultOkButton
dismiss Popup/"Close" until TutorialNavigator
look arrow-home
tap HomeButton
wait Home
wait TutorialNavigator
tap TutorialMissionBalloon
expect "Rewards"
tap "Close"
expect "Train a skill"
look fourth-mission

# The same way to a better solo, a higher limit and a deck of one's own.
wait TutorialNavigator
back
wait Home
wait TutorialNavigator
tap UnitButton
wait CardTop
wait TutorialNavigator
tap Members
wait MemberTraining
wait TutorialNavigator
tap "Skill Up"
expect "level up their skill"
tap "OK"
settle
tap Content/0
wait TutorialNavigator
look arrow-recommend-skill
tap RecommendButton
wait TutorialNavigator
tap ConfirmButton
tap Popup/"OK"
dismiss AnimationSkipButton until ResultOkButton
look skill-up
dismiss Popup/"Close"
tap ResultOkButton
dismiss Popup/"Close" until TutorialNavigator
tap HomeButton
wait Home
wait TutorialNavigator
tap TutorialMissionBalloon
expect "Rewards"
tap "Close"
expect "Break a limit"

wait TutorialNavigator
tap HomeButton
wait Home
wait TutorialNavigator
tap UnitButton
wait CardTop
wait TutorialNavigator
tap Members
wait MemberTraining
wait TutorialNavigator
look arrow-limit
tap "Limit Break"
expect "Limit Break them"
tap "OK"
settle
tap Content/3 # at its highest level
wait TutorialNavigator
look arrow-recommend-limit
tap RecommendButton
wait TutorialNavigator
look limit-run
tap ConfirmButton
tap Popup/"OK"
dismiss AnimationSkipButton until LimitBreakResultPopup
look limit-result
tap Popup/"Close"
dismiss Popup/"Close" until TutorialNavigator
tap HomeButton
wait Home
wait TutorialNavigator
tap TutorialMissionBalloon
expect "Rewards"
tap "Close"
expect "Put a deck together"

wait TutorialNavigator
tap BackButton
wait Home
wait TutorialNavigator
tap UnitButton
wait CardTop
wait TutorialNavigator
look arrow-decks
tap "Decks"
wait DeckEdit
wait TutorialNavigator
look arrow-recommend-deck
tap "Recommend"
wait TutorialNavigatorForPopup
look arrow-apply
tap Popup/"OK"
dismiss Popup/"OK" or Popup/"Close" until TutorialNavigator
look deck-done
tap BackButton
dismiss Popup/"OK"
wait CardTop
tap BackButton
wait Home
wait TutorialNavigator
tap TutorialMissionBalloon
expect "Rewards"
tap "Close"
look all-done
tap HomeButton
wait Home
look no-balloon
