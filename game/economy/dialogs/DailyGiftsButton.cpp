#include "game/economy/dialogs/DailyGiftsButton.h"

#include "game/core/QvUtil.h"
#include "game/economy/GiftsDefinitionDB.h"

void DailyGiftsButton::OnFrame() {
  QvUtil::SetActive(mark, !GiftsDefinitionDB::instance()->dailyGifts.IsGot());
}
