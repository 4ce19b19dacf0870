// The display of lives at the top of a home, with the time until the next life.
#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/VisibilityHelper.h"
#include "game/core/VisualStyleSet.h"

class LivesCountDisplay : public Component {
 public:
  std::vector<Ref<Transform>> widgetsToHide;
  VisualStyleSet livesCountStyle, infiniteEnergyCountStyle, fullLivesCountStyle;
  Ref<Image> hearts;  // filled in proportion to the lives; if missing, livesText shows the number
  Ref<Label> livesText;
  Ref<Label> heartsLivesText;  // the number, if there are more lives than hearts
  float regenerationIntervalSeconds = 1;

  void UpdateVisualy();

  void OnEnabled() override;
  void OnFrame() override;

  FIELDS(widgetsToHide, livesCountStyle, infiniteEnergyCountStyle, fullLivesCountStyle, hearts, livesText,
         heartsLivesText, regenerationIntervalSeconds)

 private:
  VisibilityHelper visibility_;
  float sinceUpdate_ = 0;
};
