account veteran
open AnniversaryDraw
dismiss NextMember/Prompt until Reveals/Anniversary/NameView/CharaName within 60
pause 3
look anniversary
tap TapToNext
wait GachaResult
open NavigationDraw
dismiss NextMember/Prompt until Reveals/Navigation/NameView/CharaName within 60
pause 3
look navigation
tap TapToNext
wait GachaResult
open SpecialDraw
dismiss NextMember/Prompt until Reveals/Special/NameView/CharaName within 60
pause 3
look special
tap TapToNext
wait GachaResult
