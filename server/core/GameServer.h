// A small game server for trying out the game's online features. It turns a request into a status and a body,
// without any networking, and supports only what the game needs.
//
// Each account is one record with the player's documents, as the game sends them: a snapshot of all, or file
// by file. The account's id is derived from the name that the player signed in with, ignoring case, or
// otherwise from the installation.
#pragma once

#include <deque>
#include <map>
#include <optional>
#include <string>
#include <string_view>

class GameServer {
 public:
  struct Keys {
    std::string publicKey, privateKey;  // must equal those in the game's settings
  };
  struct Answer {
    int status = 200;
    std::string body;
  };

  // Stores the accounts: by default in files, written like the game's own.
  class Accounts {
   public:
    virtual ~Accounts() = default;
    virtual std::optional<std::string> Read(const std::string& name);
    virtual bool Write(const std::string& name, const std::string& bytes);
  };

  static bool IsAccountFile(std::string_view name);

  GameServer(Keys keys, Accounts& accounts) : keys_(std::move(keys)), accounts_(accounts) {}

  // Takes the address as it was received, from the path on: "/cs/get?timestamp=...". The timestamp is not
  // checked, because players may change their clocks.
  Answer Ask(const std::string& address, const std::string& body);

 private:
  using Parameters = std::map<std::string, std::string>;

  const Keys keys_;
  Accounts& accounts_;
  std::map<std::string, double> nonces_;  // each valid once, until the given time
  std::deque<std::string> inOrder_;       // oldest first; used ones are still included

  bool IsSigned(const std::string& address, const std::string& body, const Parameters& parameters) const;
  std::string NewNonce();
  Answer GetId(const Parameters& parameters);
  std::string IdOf(std::string_view kind, const std::string& who) const;
  Answer Sync(const std::string& path, Parameters& parameters, const std::string& body);
  Answer Update(const std::string& account, Parameters& parameters, const std::string& body);
  Answer UpdateFiles(const std::string& account, const std::string& body);
};
