// Words beside the car, which can be turned and worked on meanwhile. Several lines follow one another, with a
// tap anywhere for the next one. A single line stays until Hide is called.
#pragma once

#include "engine/ui/Slider.h"
#include "game/core/InputHandler.h"
#include "game/shell/TextDialog.h"

class TalkingDialog : public Component {
 public:
  struct ShowArguments {
    std::vector<std::string> thingsToSay;  // keys of the texts
    TextDialog::Mood mood = TextDialog::Mood::Telling;
    std::optional<std::pair<float, float>> progress;  // below the last line: from, to; 0 to 1
  };

  Ref<InputHandler> inputHandler;  // its taps lead to the next line
  Ref<Label> talkLabel;
  Ref<Object> clickContainer;  // shown while it waits for a tap
  Ref<Image> speaker;
  Ref<Sprite> tellingFace, gladFace;
  Ref<Object> progressContainer;
  Ref<Slider> progressBar;
  Ref<Label> progressTextLabel;
  float introDuration = 0.3f;  // seconds in which taps do nothing
  float progressBarDuration = 1;

  Steps DoShow(ShowArguments arguments);  // ends when all lines have been tapped away
  void ShowSingleLine(const std::string& toSay);
  void Hide();

  bool isWaiting() const { return clickContainer->active(); }  // for a tap
  void GoOn() { isClicked_ = time_ >= introDuration; }

  FIELDS(inputHandler, talkLabel, clickContainer, speaker, tellingFace, gladFace, progressContainer,
         progressBar, progressTextLabel, introDuration, progressBarDuration)

 private:
  bool isClicked_ = false;
  float time_ = 0;  // since the line was shown

  void Say(const std::string& line, TextDialog::Mood mood);
  void OnClick(Vector2) { GoOn(); }
  void SetProgress(float progress);
};
