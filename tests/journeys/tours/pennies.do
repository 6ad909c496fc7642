# What the weekly tour earns.
account veteran
open QuestExchangePopupPreview
look offers
tap List/2
look exchange
