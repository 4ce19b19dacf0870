#include "engine/base/AuthoredText.h"

#include "engine/base/Json.h"
#include "engine/base/Static.h"

namespace engine {
namespace {

using Translate = std::string (*)(const std::string&);
Static<Translate> translation;

}  // namespace

void AuthoredText::TranslateWith(Translate translate) {
  *translation = translate;
}

void AuthoredText::ReadStored(const Json& stored, FieldReader& reader) {
  std::string& text = *this;
  ValueTypeOf<std::string>().Read(&text, stored, reader);
  if (*translation) text = (*translation)(text);
}

void AuthoredText::WriteStored(Json& stored) const {
  ValueTypeOf<std::string>().Write(static_cast<const std::string*>(this), stored);
}

}  // namespace engine
