# The top before the championship begins, that of its special stage, and the end that comes while the set lists are open.
account veteran
open ChampionshipTomorrow
wait ChampionshipTop
dismiss Popup/"Close" until "Schedule"
look before
tap PreStartTermView/ScheduleButton
look schedule
tap Popup/"Close"
open SpecialStageTop
wait ChampionshipTop
look invitation
tap ConditionDetailButton
look requirements
tap Popup/"Close"
open ChampionshipTop
tap GoLiveButton
wait ChampionshipSetlistSelect
clock +43d
expect The event has ended.
look ended
tap Popup/"OK"
wait ChampionshipTop
expect It is over
look counting
open Home
include ../home/notices.steps
expect Home/"Being counted" # and no longer how many days are left
