# How the draw of both bands is announced.
account veteran
open CollaborationStage
pause 1
look collaboration now
