#include "game/server/sync/StateHistory.h"

#include <algorithm>
#include <sstream>

#include "engine/base/Base64.h"
#include "engine/base/Text.h"
#include "engine/net/Sha256.h"
#include "game/Engine.h"
#include "game/persistence/QvUID.h"

namespace {

constexpr size_t mostStates = 40;
constexpr const char* entry = "history";  // a key among a snapshot's files, used by no file

// A hash of the installation's id, because the id itself gives access to its account.
std::string ThisDevice() {
  return Sha256(QvUID::InstallId()).substr(0, 12);
}

}  // namespace

StateHistory::StateHistory(const Text& text) {
  std::istringstream words(text.value_or(""));
  for (std::string word; words >> word;) {
    const size_t colon = word.find(':');
    if (colon != word.npos) states_.push_back({word.substr(0, colon), word.substr(colon + 1)});
  }
}

StateHistory StateHistory::Of(const ProtoModels::CloudSyncData& snapshot) {
  const auto file = ProtoModelExtensions::GetFile(&snapshot, entry);
  return StateHistory(file ? FromBase64(file->data.value_or("")) : std::nullopt);
}

std::string StateHistory::ToText() const {
  std::string text;
  for (const State& state : states_) text += Concat(text.empty() ? "" : " ", state.device, ":", state.guid);
  return text;
}

void StateHistory::AddTo(ProtoModels::CloudSyncData& snapshot) const {
  snapshot.files.Add({.key = entry, .guid = "", .data = ToBase64(ToText())});
}

bool StateHistory::Has(const Text& guid) const {
  return guid && !guid->empty() && std::ranges::find(states_, *guid, &State::guid) != states_.end();
}

bool StateHistory::IsOwn() const {
  return !states_.empty() && states_.back().device == ThisDevice();
}

void StateHistory::AddOwn(const Text& guid) {
  if (guid) Add({ThisDevice(), *guid});
}

// Includes states with this device's name: if the player's folder was copied, two devices use the same name.
void StateHistory::Learn(const StateHistory& other) {
  for (const State& state : other.states_) Add(state);
}

void StateHistory::Add(const State& state) {
  if (Has(state.guid)) return;
  states_.push_back(state);
  if (states_.size() <= mostStates) return;
  const auto isFollowed = [&](const State& one) {
    return std::ranges::count(states_, one.device, &State::device) > 1;
  };
  const auto recent = states_.end() - mostStates;
  const auto old = std::find_if(states_.begin(), recent, isFollowed);
  if (old != recent) states_.erase(old);
}
