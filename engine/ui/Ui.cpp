#include "engine/ui/Ui.h"

#include "engine/ui/Backdrop.h"
#include "engine/ui/BesideText.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Shortcut.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextField.h"

namespace engine {

void RegisterUi() {
  Register<Backdrop>();
  Register<BesideText>();
  Register<Button>();
  Register<Canvas>();
  Register<Group>();
  Register<Image>();
  Register<Label>();
  Register<Rows>();
  Register<ScrollView>();
  Register<Shortcut>();
  Register<Slider>();
  Register<TextField>();
  Register<TouchArea>();
}

}  // namespace engine
