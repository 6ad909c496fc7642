# A battle of two songs, from the flyers to the last results.
account veteran
clock event rave
open RaveBattle
wait RaveStartCutin
pause 1.5
look flyers now unfinished
wait RaveMain
pause 0.5
look stage now unfinished
pause 1.2
look vote now unfinished
pause 0.8
look reaction now unfinished
wait RaveResult
pause 1
look counting now unfinished
tap RaveResult/SkipButton
pause 0.5
look breakdown now unfinished
wait RaveAllResultScore
pause 1
look audience now unfinished
dismiss Popup/"OK" or Popup/"Close" until BackButton
pause 3
look results
tap More
look turn
tap Popup/"Close"
