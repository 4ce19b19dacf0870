#include "game/core/InputHandler.h"

#include "engine/base/Clock.h"

InputHandler::PointerData& InputHandler::Track(const PointerEvent& event) {
  auto data = GetPointerData(event.pointer);
  if (!data) {
    data = inputPointers.emplace_back(std::make_shared<PointerData>());
    data->pointerId = event.pointer;
  }
  data->position = event.position;
  return *data;
}

void InputHandler::OnPointerDown(const PointerEvent& event) {
  PointerData& data = Track(event);
  data.isDown = true;
  data.downFrame = Clock::Frame();
  data.startPosition = event.position;
  data.downTime = static_cast<float>(Clock::UnscaledTime());
}

void InputHandler::OnPointerUp(const PointerEvent& event) {
  PointerData& data = Track(event);
  data.isDown = false;
  data.upFrame = Clock::Frame();
  data.wasTaken = event.taken;
  bool still = glm::length(data.startPosition - event.position) <= static_cast<float>(minDistance);
  bool shortTime = static_cast<float>(Clock::UnscaledTime() - double{data.downTime}) < minTime;
  bool fewFrames = Clock::Frame() - data.downFrame < minFrames;
  if (!event.taken && still && (shortTime || fewFrames)) onClick.Call(data.position);
}

std::shared_ptr<InputHandler::PointerData> InputHandler::GetPointerData(int pointerId) const {
  for (auto& data : inputPointers) {
    if (data->pointerId == pointerId) return data;
  }
  return nullptr;
}

bool InputHandler::IsDown(int pointerId) const {
  auto data = GetPointerData(pointerId);
  return data && data->isDown;
}

Vector2 InputHandler::Position(int pointerId) const {
  auto data = GetPointerData(pointerId);
  return data ? data->position : Vector2(0);
}

std::shared_ptr<InputHandler::PointerData> InputHandler::FirstDownPointer() const {
  for (auto& data : inputPointers) {
    if (data->isDown) return data;
  }
  return nullptr;
}

void InputHandler::Clear() {
  for (auto& data : inputPointers) data->isDown = false;
}
