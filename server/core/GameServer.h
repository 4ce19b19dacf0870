// A small game server, to try the game's side of it with: a request in, a status and a body out. It knows no
// socket, and there is no more to it than the game asks for.
//
// Each account is one record of the player's documents, as he sends them: a snapshot of all, or file by file.
// Its id follows from the name that the player signed in with, whose case doesn't count, else from his
// installation.
#pragma once

#include <deque>
#include <map>
#include <optional>
#include <string>
#include <string_view>

class GameServer {
 public:
  struct Keys {
    std::string publicKey, privateKey;  // the same as in the game's settings
  };
  struct Answer {
    int status = 200;
    std::string body;
  };

  // Where the accounts are: files, as the game writes its own.
  class Accounts {
   public:
    virtual ~Accounts() = default;
    virtual std::optional<std::string> Read(const std::string& name);
    virtual bool Write(const std::string& name, const std::string& bytes);
  };

  static bool IsAccountFile(std::string_view name);

  GameServer(Keys keys, Accounts& accounts) : keys_(std::move(keys)), accounts_(accounts) {}

  // The address as it was received, from the path on: "/cs/get?timestamp=...". The clock of whoever asks is
  // not looked at: players set theirs.
  Answer Ask(const std::string& address, const std::string& body);

 private:
  using Parameters = std::map<std::string, std::string>;

  const Keys keys_;
  Accounts& accounts_;
  std::map<std::string, double> nonces_;  // each good once, until then
  std::deque<std::string> inOrder_;       // they end as they began; those that were used are still here

  bool IsSigned(const std::string& address, const std::string& body, const Parameters& parameters) const;
  std::string NewNonce();
  Answer GetId(const Parameters& parameters);
  std::string IdOf(std::string_view kind, const std::string& who) const;
  Answer Sync(const std::string& path, Parameters& parameters, const std::string& body);
  Answer Update(const std::string& account, Parameters& parameters, const std::string& body);
  Answer UpdateFiles(const std::string& account, const std::string& body);
};
