# The preview for development: from the silhouette to the reveal.
account veteran
open PreviewNavigation
wait PreviewGachaAnimation
expect "MEMBER"
pause 1.5
look silhouette now
tap at 0.5 0.5
expect "Lanterns" within 60
pause 1.5
look noise now
wait Reveals/Navigation within 60
pause 3
look reveal now
