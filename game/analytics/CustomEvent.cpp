// The contents of a record, and their encoding for an event stream.
#include <algorithm>

#include "engine/base/Log.h"
#include "game/analytics/AWSFirehoseAnalytics.h"
#include "game/core/QvFormat.h"

using CustomEvent = AWSFirehoseAnalytics::CustomEvent;
using MonetizationEvent = AWSFirehoseAnalytics::MonetizationEvent;

namespace {

template <class Value>
void Set(CustomEvent::Dictionary<Value>& dictionary, const std::string& name, std::optional<Value> value) {
  auto found = std::ranges::find(dictionary, name, [](auto& entry) { return entry.first; });
  if (found == dictionary.end()) found = dictionary.insert(found, {name, {}});
  found->second = std::move(value);
}

std::string Quoted(const std::string& text) {
  return QvFormat::JavaScriptStringEncode(text, true);
}

std::string ToJSON(const std::string& text) {
  return Quoted(text);
}
std::string ToJSON(double number) {
  return QvFormat::FormatNumber(number);
}

template <class Value>
void Write(std::string& json, const char* section, const char* kind,
           const CustomEvent::Dictionary<Value>& entries) {
  if (entries.empty()) return;
  std::string written;
  for (auto& [name, value] : entries) {
    if (!value) {
      Log::Error(kind, " key is null ", name);
      continue;
    }
    written += Concat(written.empty() ? "" : ",", Quoted(name), ":", ToJSON(*value));
  }
  json += Concat(json.empty() ? "" : ",", Quoted(section), ":{", written, "}");
}

}  // namespace

void CustomEvent::AddAttribute(const std::string& name, const std::string& value) {
  if (!value.empty()) Set(attributeDictionary, name, std::optional(value));
}

void CustomEvent::AddMetric(const std::string& name, double value) {
  Set(metricDictionary, name, std::optional(value));
}

bool CustomEvent::HasAttribute(const std::string& name) const {
  return std::ranges::any_of(attributeDictionary, [&](auto& entry) { return entry.first == name; });
}

std::string CustomEvent::SerializeToJSON() const {
  std::string json;
  Write(json, "attributes", "attribute", attributeDictionary);
  Write(json, "metrics", "metric", metricDictionary);
  return Concat("{", json, "}");
}

void MonetizationEvent::SetProductId(Text value) {
  Set(attributeDictionary, "ProductId", std::move(value));
}
void MonetizationEvent::SetItemPrice(double value) {
  AddMetric("ItemPrice", value);
}
void MonetizationEvent::SetItemPriceFormatted(Text value) {
  Set(attributeDictionary, "ItemPriceFormatted", std::move(value));
}
void MonetizationEvent::SetCurrency(Text value) {
  Set(attributeDictionary, "Currency", std::move(value));
}
void MonetizationEvent::SetStore(Text value) {
  Set(attributeDictionary, "Store", std::move(value));
}
