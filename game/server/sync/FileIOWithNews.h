// The game's own store, which also tells a scheme of cloud save about each write.
#pragma once

#include "game/persistence/QvFileIO.h"
#include "game/persistence/SavedTogether.h"

class FileIOWithNews : public QvFileIOLocal {
 public:
  bool WriteText(const std::string& path, const std::string& text) override {
    const SavedTogether withItsGuid;
    return QvFileIOLocal::WriteText(path, text) && Tell(path);
  }
  bool Write(const std::string& path, const std::string& bytes) override {
    const SavedTogether withItsGuid;
    return QvFileIOLocal::Write(path, bytes) && Tell(path);
  }

 protected:
  virtual void OnWritten(const std::string& path) = 0;  // what it saves is saved with the file

 private:
  bool Tell(const std::string& path) {
    OnWritten(path);
    return true;
  }
};
