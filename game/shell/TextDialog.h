// A message. Above it stands a picture of what it speaks of, below it a bar that moves from one percentage to
// another, each if asked; the panel is as high as all that needs. Somebody may say it, and is seen and heard.
// A tap closes it, though not at once: a player who taps wildly shall still see it.
#pragma once

#include "engine/base/Callback.h"
#include "engine/steps/Runner.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/shell/UILayer.h"

class TextDialog : public Component, public IBackKeyListener {
 public:
  enum class Mood : uint8_t { None, Telling, Glad };  // of who says it; none: the game itself does

  struct MessageArguments {
    std::string message;  // a key of the text tables
    Mood mood = Mood::None;
    std::vector<std::string> pictures;  // sprites that lie on each other: a piece, and the ice over it
    bool showProgress = false;
    float fromProgress = 0, toProgress = 0;  // 0 to 1
  };

  Ref<RectTransform> panel;
  Ref<Image> speaker;
  Ref<Sprite> tellingFace, gladFace;
  float timeToSpeak = 0.25f;  // seconds until the speaker is heard: the panel has come in
  Ref<Object> pictureContainer;
  std::vector<Ref<Image>> pictures;  // the lowest first
  float pictureHeight = 0;           // by which the panel is higher with them
  Ref<Label> textLabel;
  float textHeight = 0, textHeightAboveProgress = 0;  // where the text stands on the panel
  float introDuration = 0.5f;                         // seconds in which taps do nothing and the bar rests
  float time = 0;                                     // since it was shown
  Ref<Object> progressContainer;
  Ref<Image> progressBar;
  float progressBarDuration = 1;
  Ref<Label> progressTextLabel;

  void ShowOk(const MessageArguments& messageArguments, Callback<> onComplete);
  void ButtonCallback_OnClick();
  void OnBackKey() override { ButtonCallback_OnClick(); }

  void OnFrame() override;

  HANDLERS(ButtonCallback_OnClick)
  FIELDS(panel, speaker, tellingFace, gladFace, timeToSpeak, pictureContainer, pictures, pictureHeight,
         textLabel, textHeight, textHeightAboveProgress, introDuration, time, progressContainer, progressBar,
         progressBarDuration, progressTextLabel)

 private:
  Callback<> onComplete;
  Runner animation{*this};
  MessageArguments messageArguments;
  float height_ = 0;  // of the panel, without a picture

  void ShowSpeaker();
  void ShowPictures();
  Steps Speak();
  Steps MoveBar();
  void SetProgress(float progress);
};
