// A text that content writes and players read. Whoever reads it out of content finds it in the player's
// language, so authors just write, and nobody can forget to translate.
#pragma once

#include "engine/base/Fields.h"

namespace engine {

struct AuthoredText : std::string {
  using std::string::string;
  AuthoredText() = default;
  AuthoredText(std::string text) : std::string(std::move(text)) {}

  // Who knows the translations. Until somebody says so, every text stays as it is written.
  static void TranslateWith(std::string (*translate)(const std::string&));

  void ReadStored(const Json& stored, FieldReader& reader);
  void WriteStored(Json& stored) const;

  template <class Visitor>
  void VisitFields(Visitor& visit) {
    visit("text", static_cast<std::string&>(*this));
  }
};

}  // namespace engine
