# Drags the list of cards and that of songs up and down. `tools/tour` prints the frames that take too long meanwhile.
account veteran
open CardList
look start
drag Content/1 up 700
drag Content/1 up 700
drag Content/1 up 700
drag Content/1 down 700
drag Content/1 down 700
open SingleMusicSelect
settle
drag ContentRectTransform up 900
drag ContentRectTransform up 900
drag ContentRectTransform up 900
drag ContentRectTransform down 900
drag ContentRectTransform down 900
look songs
