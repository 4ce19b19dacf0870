// Shows a message. Optionally, there is a picture above the text, and below it a progress bar that moves from
// one percentage to another. The panel's height fits the contents. If a character speaks the message, the
// character is seen and heard. A tap closes the dialog, but not in the first moment, so that a player who
// taps quickly still sees it.
#pragma once

#include "engine/base/Callback.h"
#include "engine/steps/Runner.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/shell/UILayer.h"

class TextDialog : public Component, public IBackKeyListener {
 public:
  enum class Mood : uint8_t { None, Telling, Glad };  // the speaker's mood; None: no speaker

  struct MessageArguments {
    std::string message;  // a key of the text tables
    Mood mood = Mood::None;
    std::vector<std::string> pictures;  // sprites on top of each other: a piece, and ice
    bool showProgress = false;
    float fromProgress = 0, toProgress = 0;  // 0 to 1
  };

  Ref<RectTransform> panel;
  Ref<Image> speaker;
  Ref<Sprite> tellingFace, gladFace;
  float timeToSpeak = 0.25f;  // seconds until the speaker is heard
  Ref<Object> pictureContainer;
  std::vector<Ref<Image>> pictures;  // from back to front
  float pictureHeight = 0;           // added to the panel's height for them
  Ref<Label> textLabel;
  float textHeight = 0, textHeightAboveProgress = 0;  // the text's position on the panel
  float introDuration = 0.5f;                         // seconds without taps or a moving bar
  float time = 0;                                     // seconds since it was shown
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
