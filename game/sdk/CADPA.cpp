#include "game/sdk/CADPA.h"

#include "engine/ui/BackKey.h"
#include "game/core/QvUtil.h"
#include "game/sdk/SdkProxyController.h"
#include "game/shell/QvSoundSystem.h"

void CADPA::OnStarted() {
  QvUtil::Hide(cadpaBtn);
  QvUtil::Hide(cadpaPanel);
  Orvane::OrvaneClientFactory::WhenThere({this, &CADPA::ShowButton});
}

void CADPA::ShowButton() {
  QvUtil::SetActive(cadpaBtn, Orvane::Utils::SdkProxyController::IsCADPA());
}

void CADPA::OnFrame() {
  if (cadpaPanel && BackKey::WentDownFor(*cadpaPanel)) OnCCloseBtnClick();
}

void CADPA::OnOpenBtnClick() {
  QvUtil::Show(cadpaPanel);
  if (cadpaPanel) BackKey::KeepFor(*cadpaPanel);
  QvSoundSystem::Play(SFXType::ButtonPress);
}

void CADPA::OnCCloseBtnClick() {
  QvUtil::Hide(cadpaPanel);
  QvSoundSystem::Play(SFXType::ButtonPress);
}
