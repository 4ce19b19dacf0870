// Components that only mark their objects, so that these can be found by type.
#pragma once

#include "game/shell/UILayer.h"

class BuyButton : public Component {};
class BuyMenuPanel : public Component {};
class CurrencyPurchaseButton : public Component {};
class CurrencyPurchaseLayer : public UILayer {};
class CurrencyPurchaseTab : public Component {};
class PurchaseLayer : public Component {};

namespace QvMatch3 {

class PointsDisplayBehaviour : public Component {};  // of a score that flies up

}  // namespace QvMatch3
