#include "game/sdk/api/Records.h"

#include "engine/base/Json.h"
#include "engine/base/Text.h"

std::string Orvane::Api::PayPoint::ToJsonString() const {
  return Json{{"id", id},
              {"code", code},
              {"name", name},
              {"price", price},
              {"priceString", ToText(localizedPrice)},
              {"localPriceString", localizedPriceString},
              {"isoCurrencyCode", isoCurrencyCode},
              {"desc", desc},
              {"localizedName", localizedName},
              {"localizedDesc", localizedDesc}}
      .dump();
}
