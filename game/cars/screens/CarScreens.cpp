#include "game/cars/screens/CarScreens.h"

#include "game/cars/screens/AssembleCarScreen.h"
#include "game/cars/screens/CarVariantInteractionButton.h"
#include "game/cars/screens/CarVisualItemButton.h"
#include "game/cars/screens/ScrollableSelectCarScreen.h"
#include "game/cars/screens/TasksButton.h"

void RegisterCarScreens() {
  Register<AssembleCarScreen>();
  Register<CarCamera>();
  Register<CarConfirmPurchase>();
  Register<CarVariantInteractionButton>();
  Register<CarVariationButton>();
  Register<CarVariationPanel>();
  Register<CarVisualItemButton>();
  Register<CompletionDialog>();
  Register<CompletionDialogTask>();
  Register<ScrollableSelectCarScreen>();
  Register<TalkingDialog>();
  Register<TasksButton>();
  Register<Workbench>();
}
