#include "game/server/UrlBuilder.h"

#include "engine/base/Base64.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/net/Sha256.h"
#include "engine/net/WebAddress.h"
#include "game/Engine.h"
#include "game/core/QvFormat.h"

std::string Hash::getHashSha256(const std::string& text) {
  return ToBase64(Sha256Digest(text));
}

UrlBuilder::UrlBuilder(const std::string& hostName) : urlBase(hostName) {
  addParams(GetTimestampAttributeName(), QvFormat::FormatMoment(Clock::UtcTicks()));
  addParams("run_platform", "android");
}

const std::string& UrlBuilder::GetTimestampAttributeName() {
  static const std::string name = "timestamp";
  return name;
}

UrlBuilder& UrlBuilder::addPath(const std::string& path) {
  urlBase += path;
  return *this;
}
UrlBuilder& UrlBuilder::addParams(const std::string& name, Text value) {
  paramPairs.emplace_back(name, std::move(value));
  return *this;
}
UrlBuilder& UrlBuilder::addParams(const std::string& name, int32_t value) {
  return addParams(name, Concat(value));
}
UrlBuilder& UrlBuilder::addParams(const std::string& name, double value) {
  return addParams(name, QvFormat::FormatNumber(value));
}
UrlBuilder& UrlBuilder::addParams(const std::string& name, std::vector<Text> values) {
  paramListPairs.emplace_back(name, std::move(values));
  return *this;
}
UrlBuilder& UrlBuilder::addData(const std::string& text) {
  data = text;
  return *this;
}

std::string UrlBuilder::SignAndToString(const std::string& publicKey, const std::string& privateKey) {
  addParams("ap", publicKey);
  for (const auto& [name, value] : paramPairs) {
    if (!value) Log::Info("Problem with key = ", name, " value: \"\"");
  }
  const std::string address = ToString();
  const size_t host = address.find("://"), path = address.find('/', host == address.npos ? 0 : host + 3);
  const std::string fromPath = path == address.npos ? "" : address.substr(path);
  return Concat(address, "&sig=", UrlEncoded(Hash::getHashSha256(fromPath + data + privateKey)));
}

std::string UrlBuilder::ToString() const {
  std::string address = urlBase;
  char separator = '?';
  auto add = [&](const std::string& name, const Text& value) {
    if (value) address += Concat(std::exchange(separator, '&'), name, "=", UrlEncoded(*value));
  };
  for (const auto& [name, value] : paramPairs) add(name, value);
  for (const auto& [name, values] : paramListPairs) {
    for (const Text& value : values) add(name, value);
  }
  return address;
}
