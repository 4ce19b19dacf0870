// Something that the publisher shows in front of the game: a payment, a question, a video. What the player
// does on it is told in words, which the publisher knows; the last one is always "closed".
#pragma once

#include "engine/base/Callback.h"
#include "engine/ui/TextField.h"
#include "game/Engine.h"

namespace Orvane::Desktop {

class PublisherPanel : public Component {
 public:
  using Answer = Callback<const std::string&, const std::string&>;  // what was done, and what was typed

  bool pausesGame = false;  // as another application would that comes in front
  Ref<Label> what, price;   // of a payment; or what is asked for
  Ref<TextField> field;

  void Show(const std::string& itsWhat, const std::string& itsPrice, Answer answer);
  void Say(const std::string& done);
  void Hear(const std::string& refusal);  // of what was typed; without one it closes
  void Accept(const std::string& done);   // says it and closes
  void Close();

  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;

  HANDLERS(Say, Accept, Close)
  FIELDS(pausesGame, what, price, field)

 private:
  Answer answer_;

  void Leave();
};

}  // namespace Orvane::Desktop
