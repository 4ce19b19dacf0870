#include "game/spare/ServerTools.h"

#include "game/server/PlayerRequests.h"
#include "game/spare/CompetitionRequests.h"
#include "game/spare/OtherRequests.h"

using Backend = QvServerRequestsBackend;

void QvLeaderboardsPopulation::UpdateLeaderboards(Callback<> onComplete) {
  onPopulationComplete = std::move(onComplete);
  Run(SendAll());
}

void QvLeaderboardsPopulation::ButtonCallback_OnUpdateLeaderboards() {
  if (currentPid < 0) UpdateLeaderboards(nullptr);
}

Steps QvLeaderboardsPopulation::SendAll() {
  do {
    currentPid = currentPid < 0 ? startPid : currentPid + 1;
    std::string country = updateCountry;
    for (char& letter : country) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
    auto update = std::make_shared<Backend::UpdateRequest>(level, Concat(nameBase, currentPid), country);
    update->SetScore(startScore);
    update->SetPid(Concat(currentPid));
    Log::Info("pid: ", currentPid, ", name: ", nameBase, ", level: ", level, ", score: ", startScore);

    auto nonce = std::make_shared<Backend::NonceRequest>();
    co_await nonce->RequestCoroutine();
    if (nonce->worked()) {
      update->nonce = *nonce->GetResponse<std::string>();
      Log::Info("Nonce: ", *update->nonce);
      co_await update->RequestCoroutine();
    }
    Log::Info("Update success ", update->status);
  } while (currentPid < endPid);
  currentPid = -1;
  std::exchange(onPopulationComplete, nullptr)();
}

void PlayerPositionRequestTest::GetPlayerPositionList(Callback<> onComplete) {
  onPopulationComplete = std::move(onComplete);
  ProtoModels::PlayerPositions players;
  for (int pid = startPid; pid <= endPid; ++pid) players.players.Add()->playerId = Concat(pid);
  auto request = std::make_shared<Backend::GetPlayerPositionsRequest>();
  request->AddData(players);
  OtherRequests::GetPlayerPositionList(request, {this, [this](std::shared_ptr<ServerRequest>) {
                                                   std::exchange(onPopulationComplete, nullptr)();
                                                 }});
}
