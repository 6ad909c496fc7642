account veteran
open DownloadGauge
wait Download
pause 0.4
look gauge now
absent Download
open DownloadUnits
wait Download
pause 0.4
look units now
absent Download
open DownloadCharacters
wait Download
pause 0.4
look characters now
absent Download
open DownloadTip
wait Download
pause 0.4
look tip now
absent Download
