// A panel that the publisher shows in front of the game: a payment, a question or a video. The player's
// actions are reported to the publisher as words that it knows. The last one is always "closed".
#pragma once

#include "engine/base/Callback.h"
#include "engine/ui/TextField.h"
#include "game/Engine.h"

namespace Orvane::Desktop {

class PublisherPanel : public Component {
 public:
  using Answer = Callback<const std::string&, const std::string&>;  // the action, and the typed text

  bool pausesGame = false;  // as if another application came to the front
  Ref<Label> what, price;   // of a payment; a question is shown in "what"
  Ref<TextField> field;

  void Show(const std::string& itsWhat, const std::string& itsPrice, Answer answer);
  void Say(const std::string& done);
  void Hear(const std::string& refusal);  // why the typed text is refused; closes if empty
  void Accept(const std::string& done);   // reports it and closes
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
