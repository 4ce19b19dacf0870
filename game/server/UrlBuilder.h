// Builds the address of a request, with its parameters and a signature that proves that it comes from the
// game:
//
//   UrlBuilder(constants->urlBase).addPath("cs/get").addParams("pid", pid)
//       .SignAndToString(publicKey, privateKey)
//
// The signature covers the address from its path on, exactly as it is sent, followed by the posted data and
// the private key.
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
  std::vector<std::pair<std::string, Text>> paramPairs;  // parameters without a value are left out
  std::vector<std::pair<std::string, std::vector<Text>>> paramListPairs;  // sent once per value
  std::string data;                                                       // the posted data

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
