// Promotions of purchases: their contents, target group and look, and which of them the player has seen.
#pragma once

#include "game/models/Record.h"
#include "game/models/heritage/SnookerVectors.h"

namespace ProtoModels::Snooker {

struct AccessFilter final {
  int32_t type = 0;
  Text parameter = "";
  bool isOpposite = false;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, type), (2, parameter), (3, isOpposite))
};

struct TimerInfo final {
  Text startTime = "";
  Text endTime = "";
  int32_t durationHours = 0;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, startTime), (2, endTime), (3, durationHours))
};

struct InAppPromotionDB final {
  struct FilterLists final {
    int32_t connectType = 0;
    List<AccessFilter> conditions = Empty;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, connectType), (2, conditions))
  };

  struct FilterInfo final {
    List<FilterLists> OrFilters = Empty;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, OrFilters))
  };

  struct InAppObject final {
    Text name = "";
    Text productId = "";
    int32_t getsCoins = 0;
    int32_t getsDollars = 0;
    int32_t getsTokens = 0;
    List<std::string> getsCues = Empty;
    Text buysItemString = "";
    bool isItemActive = false;
    int32_t item = 0;
    bool isConsumable = false;
    int32_t cost = 0;
    Text currency = "";
    int32_t type = 0;
    Text styleName = "";
    bool useOnlyTitle = false;
    Text titleText = "";
    bool useDuration = false;
    int32_t durationHours = 0;
    int32_t durationMinutes = 0;
    int32_t durationSec = 0;
    bool refilEnergyWithPurchase = false;
    float refilEnergyMult = 0;
    int32_t energyDrinks = 0;
    Text bonusMessage = "";
    Text bonusTagMessage = "";
    Text energyMessage = "";
    int32_t getsChips = 0;
    Text discountProductId = "";
    Text templateName = "";
    int32_t numStacks = 0;
    Text overrideChipLineMessage = "";
    bool oneTimePurchase = false;
    bool freeItem = false;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, name), (2, productId), (3, getsCoins), (4, getsDollars), (5, getsTokens), (6, getsCues),
                  (7, buysItemString), (8, isItemActive), (9, item), (10, isConsumable), (11, cost),
                  (12, currency), (13, type), (14, styleName), (15, useOnlyTitle), (16, titleText),
                  (17, useDuration), (18, durationHours), (19, durationMinutes), (20, durationSec),
                  (21, refilEnergyWithPurchase), (22, refilEnergyMult), (23, energyDrinks),
                  (24, bonusMessage), (25, bonusTagMessage), (26, energyMessage), (27, getsChips),
                  (28, discountProductId), (29, templateName), (30, numStacks), (31, overrideChipLineMessage),
                  (32, oneTimePurchase), (33, freeItem))
  };

  struct PromotionUISetting final {
    Nested<InternalVector2> buttonPosition;
    Nested<InternalVector2> buttonScale;
    bool buttonVisibility = false;
    Text buttonStyle = "";
    Nested<InternalVector2> timerPosition;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, buttonPosition), (2, buttonScale), (3, buttonVisibility), (4, buttonStyle),
                  (5, timerPosition))
  };

  struct UIWidgetSetting final {
    int32_t settingType = 0;
    Nested<InternalVector2> position;
    Nested<InternalVector2> scale;
    bool isVisible = false;
    Text styleName = "";
    float textSlant = 0;
    float textScale = 0;
    bool isTimer = false;
    bool isConnectedToPrice = false;
    Text textExpression = "";
    Text spriteName = "";
    Nested<InternalColor> color;
    int32_t spriteType = 0;
    int32_t depth = 0;
    Text isChanging = "";  // a text, despite the name
    Text visibilityExpression = "";
    float invokeIntervalSeconds = 0;
    Text actionLinkURL = "";
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, settingType), (2, position), (3, scale), (4, isVisible), (5, styleName), (6, textSlant),
                  (7, textScale), (8, isTimer), (9, isConnectedToPrice), (10, textExpression),
                  (11, spriteName), (12, color), (13, spriteType), (14, depth), (15, isChanging),
                  (16, visibilityExpression), (17, invokeIntervalSeconds), (18, actionLinkURL))
  };

  struct InAppPromotion final {
    Text Id = "";
    bool inUse = false;
    Nested<InAppObject> PromotionBundle;
    Text DisplayImageUrl = "";
    Text RedirectLink = "";
    Text RequireVersion = "";
    bool isTimeLimited = false;
    Nested<TimerInfo> timer;
    Nested<FilterInfo> filterInfo;
    Nested<PromotionUISetting> UISettings;
    Text filterString = "";
    int32_t requireMinVersion = 0;
    bool canPurchase = false;
    bool isDisposable = false;
    Text autoPromoteFilterString = "";
    Text requireUpgradeExpression = "";
    Text priorityExpression = "";
    bool useUIWidgetsSettings = false;
    List<UIWidgetSetting> uiWidgets = Empty;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, Id), (2, inUse), (3, PromotionBundle), (4, DisplayImageUrl), (5, RedirectLink),
                  (6, RequireVersion), (7, isTimeLimited), (8, timer), (9, filterInfo), (10, UISettings),
                  (11, filterString), (12, requireMinVersion), (13, canPurchase), (14, isDisposable),
                  (15, autoPromoteFilterString), (16, requireUpgradeExpression), (17, priorityExpression),
                  (18, useUIWidgetsSettings), (19, uiWidgets))
  };

  List<InAppPromotion> promotionList = Empty;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, promotionList))
};

struct InAppPromotionDAO final {
  struct ABBucket final {
    Text bucketName = "";
    int32_t bucketIndex = 0;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, bucketName), (2, bucketIndex))
  };

  struct PromotionPersistentObject final {
    Text promotionID = "";
    int64_t ticksWhenFirstSeen = 0;
    bool isSeen = false;
    Nested<InAppPromotionDB::InAppPromotion> promotionObject;
    bool isCurrentlyOnServer = false;
    int64_t timestampWhenGotData = 0;
    int64_t timestampWhenLastSeen = 0;
    int64_t timestampWhenLastAutoPromote = 0;
    int64_t timesCounterAutoPromotion = 0;
    int64_t timesCounterSeen = 0;
    int64_t timesCounterPurchase = 0;
    UndeclaredFields undeclared;

    FIELD_NUMBERS((1, promotionID), (3, ticksWhenFirstSeen), (4, isSeen), (5, promotionObject),
                  (6, isCurrentlyOnServer), (7, timestampWhenGotData), (8, timestampWhenLastSeen),
                  (9, timestampWhenLastAutoPromote), (10, timesCounterAutoPromotion), (11, timesCounterSeen),
                  (12, timesCounterPurchase))
  };

  List<PromotionPersistentObject> promotions = Empty;
  int64_t lastRefreshTime = 0;
  List<ABBucket> abBuckets = Empty;
  UndeclaredFields undeclared;

  FIELD_NUMBERS((1, promotions), (2, lastRefreshTime), (3, abBuckets))
};

}  // namespace ProtoModels::Snooker
