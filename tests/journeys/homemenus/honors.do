account veteran
open Home
tap MenuButton/MenuButton
tap HonorButton
disabled OkButton
tap ProfilePresenter/SlotB/Icon
look profile
tap ProfilePresenter/RemoveButton
enabled OkButton
hold ProfilePresenter/SlotA/Icon
expect Everybody's first title.
look details
tap Popup/"Close"
tap NextButton
tap MultiPresenter/Owned/Icon#2
look multi
tap MultiPresenter/SlotA/Icon
tap LastButton
tap ShowMultiHonorToggle
back
expect Return without saving
tap Popup/"Cancel"
tap OkButton
wait Home/UnitButton
restart
open Honor
disabled OkButton
look saved
# Each kind of title has its own glitter.
tap "DU Zova"
pause 1.4
look master now
tap "Dig Rank"
pause 1
look crews now
tap "Event"
drag ProfilePresenter/Owned up 3000
pause 2
look events now
tap "Characters"
pause 1.4
look cake now
