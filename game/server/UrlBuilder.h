// The address of a request, with its parameters and what proves that it comes from the game:
//
//   UrlBuilder(constants->urlBase).addPath("cs/get").addParams("pid", pid).SignAndToString(publicKey,
//   privateKey)
//
// The signature covers all from the address's path on, as it is sent, then what is posted, then the private
// key.
#pragma once

#include <string>
#include <vector>

#include "game/models/Record.h"

struct Hash {
  static std::string getHashSha256(const std::string& text);  // in Base64
};

class UrlBuilder {
 public:
  using Text = ProtoModels::Text;

  std::string urlBase;
  std::vector<std::pair<std::string, Text>> paramPairs;                   // one without a value is left out
  std::vector<std::pair<std::string, std::vector<Text>>> paramListPairs;  // sent once for each value
  std::string data;                                                       // what is posted

  explicit UrlBuilder(const std::string& hostName);

  UrlBuilder& addPath(const std::string& path);
  UrlBuilder& addParams(const std::string& name, Text value);
  UrlBuilder& addParams(const std::string& name, int32_t value);
  UrlBuilder& addParams(const std::string& name, double value);
  UrlBuilder& addParams(const std::string& name, std::vector<Text> values);
  UrlBuilder& addData(const std::string& text);

  std::string SignAndToString(const std::string& publicKey, const std::string& privateKey);
  std::string ToString() const;  // without a signature

  static const std::string& GetTimestampAttributeName();
};
