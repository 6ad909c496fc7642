# A battle of two songs, from the flyers to the last results.
account veteran
clock event rave
open RaveBattle
wait RaveStartCutin
pause 1.5
look flyers now unfinished
wait RaveMain
pause 0.5
look stage now
pause 1.2
look vote now
pause 0.8
look reaction now
wait RaveResult
pause 1
look counting now
tap RaveResult/SkipButton
pause 0.5
look breakdown now
wait RaveMain
pause 3
wait RaveBackground within 1 # the stage is there for the second song, too
look second-song now
wait RaveAllResultScore within 60
pause 1
look audience now
dismiss Popup/"OK" or Popup/"Close" until BackButton
pause 3
look results
tap More
look turn
tap Popup/"Close"
