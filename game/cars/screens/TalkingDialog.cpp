#include "game/cars/screens/TalkingDialog.h"

#include "game/core/Localization.h"
#include "game/core/QvFormat.h"
#include "game/core/QvUtil.h"
#include "game/shell/FadingPicture.h"
#include "game/shell/QvSoundSystem.h"

Steps TalkingDialog::DoShow(ShowArguments arguments) {
  const Callback<Vector2> onClick(this, &TalkingDialog::OnClick);
  for (size_t i = 0; i < arguments.thingsToSay.size(); ++i) {
    Say(arguments.thingsToSay[i], arguments.mood);
    QvUtil::Show(clickContainer);
    const bool showsProgress = arguments.progress && i + 1 == arguments.thingsToSay.size();
    QvUtil::SetActive(progressContainer, showsProgress);
    inputHandler->Clear();  // a finger that is turning the car doesn't skip the line
    inputHandler->onClick.Remove(onClick);
    inputHandler->onClick.Add(onClick);
    for (isClicked_ = false, time_ = 0; !isClicked_; time_ += co_await NextFrame{}) {
      if (!showsProgress) continue;
      const auto [from, to] = *arguments.progress;
      SetProgress(Lerp(from, to, (time_ - introDuration) / progressBarDuration));
    }
    inputHandler->onClick.Remove(onClick);
    QvSoundSystem::Play(SFXType::ButtonPress);
  }
  Hide();
}

void TalkingDialog::ShowSingleLine(const std::string& toSay) {
  Say(toSay, TextDialog::Mood::Telling);
  QvUtil::Hide(clickContainer);
  QvUtil::Hide(progressContainer);
}

void TalkingDialog::Hide() {
  FadingPicture::Leave(object());
  QvUtil::Hide(this);
}

void TalkingDialog::Say(const std::string& line, TextDialog::Mood mood) {
  QvUtil::ChangeText(talkLabel, Orvane::Utils::Localization::GetTranslation(line));
  QvUtil::SetSprite(speaker, mood == TextDialog::Mood::Glad ? gladFace : tellingFace);
  QvUtil::Show(this);
  QvSoundSystem::Play(SFXType::CharacterSpeak);
}

void TalkingDialog::SetProgress(float progress) {
  progressBar->SetValue(progress);
  QvUtil::ChangeText(progressTextLabel, QvFormat::FormatPercent(progress) + "%");
}
