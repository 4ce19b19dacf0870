// The lives on top of a home, and when the next one comes.
#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/VisibilityHelper.h"
#include "game/core/VisualStyleSet.h"

class LivesCountDisplay : public Component {
 public:
  std::vector<Ref<Transform>> widgetsToHide;
  VisualStyleSet livesCountStyle, infiniteEnergyCountStyle, fullLivesCountStyle;
  Ref<Image> hearts;  // filled as far as there are lives; without it livesText says how many
  Ref<Label> livesText;
  Ref<Label> heartsLivesText;  // how many, once all are there: it may be more than the hearts show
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
