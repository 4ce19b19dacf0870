#include "game/shell/FolderNotice.h"

#include "engine/app/Application.h"
#include "engine/scene/World.h"
#include "engine/store/Files.h"
#include "engine/ui/BackKey.h"
#include "game/core/QvUtil.h"

namespace {

constexpr double longestFarewell = 2.5;  // seconds

}  // namespace

// Waits for a moment, because a game that was just closed may still be sending the player's progress.
bool FolderNotice::IsNeeded() {
  return Files::TakeFolder(longestFarewell) != Files::Folder::Ours;
}

void FolderNotice::OnCreated() {
  auto found = Files::TakeFolder();
  QvUtil::SetActive(openElsewhere, found == Files::Folder::OfAnother);
  QvUtil::SetActive(cantBeWritten, found != Files::Folder::OfAnother);
  QvUtil::ChangeText(folder, Files::PathOf(""));
}

void FolderNotice::OnFrame() {
  if (BackKey::WentDown()) ButtonCallback_OnClose();
}

void FolderNotice::ButtonCallback_OnClose() {
  Application::Quit();
}

void FolderNotice::ButtonCallback_OnPlay() {
  World::LoadInBackground(nextScene);
}
