// Loads, saves, encodes and copies documents. Failures are reported as false, null or an empty optional.
//
// An unreadable document is never lost. Before its owner starts a new one, both stored copies of the old
// document have been renamed, for example to "player.bytes.unreadable".
#pragma once

#include "engine/base/Base64.h"
#include "game/persistence/Bounds.h"
#include "game/persistence/ProtoSerializer.h"
#include "game/persistence/QvFileIO.h"

class ProtoIO {
 public:
  // Loads into a new record. After a failure, model is null.
  template <class T>
  static bool LoadFromFile(const std::string& filename, QvFileIO* fileIO, std::shared_ptr<T>& model) {
    model = nullptr;
    while (QvFileIO::instance()->FileExists(filename)) {  // in the game's own store, whatever fileIO is
      if (LoadFromByteStream(fileIO->Read(filename), model)) return true;
      if (!fileIO->MoveAside(filename)) return false;
    }
    return false;
  }
  template <class T>
  static bool LoadFromFile(const std::string& filename, std::shared_ptr<T>& model) {
    return LoadFromFile(filename, QvFileIO::instance(), model);
  }
  template <class T>
  static bool LoadFromFileLocal(const std::string& filename, std::shared_ptr<T>& model) {
    return LoadFromFile(filename, model);
  }

  // A null model is saved as a new record. Nothing is written if the record can't be encoded.
  template <class T>
  static bool SaveToFile(const std::string& filename, QvFileIO* fileIO, const T* model) {
    auto bytes = model ? SerializeToByteArray(*model) : SerializeToByteArray(T{});
    bool saved = bytes && fileIO->Write(filename, *bytes);
    if (!saved) TellFailed(filename);
    return saved;
  }
  template <class T>
  static bool SaveToFile(const std::string& filename, const T* model) {
    return SaveToFile(filename, QvFileIO::instance(), model);
  }
  template <class T>
  static bool SaveToFileCS(const std::string& filename, const T* model) {  // through cloud save's store
    return SaveToFile(filename, CloudSyncStore(), model);
  }

  template <class T>
  static std::optional<std::string> SerializeToByteArray(const T& model) {
    try {
      WireWriter writer;
      ProtoSerializer::Write(model, writer);
      return std::string(writer.bytes());
    } catch (const WireError&) {
      return {};
    }
  }
  template <class T>
  static bool LoadFromByteStream(const std::optional<std::string>& encoded, std::shared_ptr<T>& model) {
    model = nullptr;
    if (!encoded) return false;
    try {
      auto read = std::make_shared<T>();
      WireReader reader(*encoded);
      ProtoSerializer::Read(*read, reader);
      if constexpr (requires { KeepWithinBounds(*read); }) KeepWithinBounds(*read);
      model = std::move(read);
      return true;
    } catch (const WireError&) {
      return false;
    }
  }

  // Empty for a record that can't be encoded.
  template <class T>
  static std::string SerializeToByte64(const T& model) {
    return engine::ToBase64(SerializeToByteArray(model).value_or(""));
  }
  template <class T>
  static bool LoadFromBase64String(const std::optional<std::string>& base64String,
                                   std::shared_ptr<T>& model) {
    return LoadFromByteStream(base64String ? engine::FromBase64(*base64String) : std::nullopt, model);
  }

  // A deep copy, which shares nothing with the record.
  template <class T>
  static std::shared_ptr<T> Clone(const T* model) {
    std::shared_ptr<T> copy;
    if (model) LoadFromByteStream(SerializeToByteArray(*model), copy);
    return copy;
  }

 private:
  static QvFileIO* CloudSyncStore();
  static void TellFailed(const std::string& filename);
};
