open VadozaderNotifications
pause 0.6
look first now
pause 1.6
look second now
