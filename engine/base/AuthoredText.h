// A text in content that players read. It is translated into the player's language as it is loaded, so
// authors simply write it, and no other code has to translate it.
#pragma once

#include "engine/base/Fields.h"

namespace engine {

struct AuthoredText : std::string {
  using std::string::string;
  AuthoredText() = default;
  AuthoredText(std::string text) : std::string(std::move(text)) {}

  // Sets the function that translates. Until then every text stays as written.
  static void TranslateWith(std::string (*translate)(const std::string&));

  void ReadStored(const Json& stored, FieldReader& reader);
  void WriteStored(Json& stored) const;

  template <class Visitor>
  void VisitFields(Visitor& visit) {
    visit("text", static_cast<std::string&>(*this));
  }
};

}  // namespace engine
