# The new members of the latest gachas, as home announces them.
account veteran
open NewMembers
wait NewMemberAnimation/NewMembers
pause 0.4
look ribbons now
pause 1.2
look intro now
wait Member/Face
pause 0.4
look emblem now
pause 1.4
look face now
wait Member/Picture
pause 0.25
look flash now
pause 2
look card now
tap AnimationSkipButton
wait Summary/Members
pause 0.12
look covers now
pause 2
look summary now
tap at 0.5 0.5
pause 1
look shortened now
