# What follows a draw, for each kind of gacha.
account veteran
open TenDraws
wait GachaResult
pause 0.5
look reveal now unfinished
pause 1.5
look ten

open SingleDraw
wait NormalFooter
pause 2
look single
tap GachaDetailButton
look odds
tap Popup/"Close"

open RerollableDraw
wait RerollGachaButton
pause 2
look rerollable
tap MenuButton/MenuButton
look menu
tap "Gifts"
tap ReceiveAllButton
tap Popup/"Close"
tap Popup/"Close"
back
absent Popup
back
expect Discard the gacha results
look discard
tap "Cancel"
tap "Keep these"
look decide
tap "Confirmation"
expect Result Confirmed
look decided
tap "Next"
wait GachaTop
tap Popup/"Close"

open AuditionDraw
wait AuditonFooter
pause 2
look audition
open LastAuditionDraw
expect All candidates have been drawn
tap "Close"
look last-audition
tap GachaResultList
look results
tap "Result 1"
expect 1/3 Result
look first-result
