// A store of named files: every saved document and both install identifiers pass through one. A name is a
// bare file name, such as "player.bytes".
//
// The game's own store keeps each file twice, in the preferences and in the persistent folder, and reads the
// preferences first.
#pragma once

#include <optional>
#include <string>

class QvFileIO {
 public:
  static QvFileIO* instance();  // the game's own store

  virtual ~QvFileIO() = default;

  // Both return whether everything was written.
  virtual bool WriteText(const std::string& path, const std::string& text);
  virtual bool Write(const std::string& path, const std::string& bytes);

  virtual std::optional<std::string> ReadText(const std::string& path);
  virtual std::optional<std::string> Read(const std::string& path);
  virtual bool FileExists(const std::string& path);

  // Call this if the result of Read makes no sense. It renames that copy, so that Read returns the next one.
  // Returns false if there is no copy or it can't be renamed.
  virtual bool MoveAside(const std::string& path);
};

class QvFileIOLocal : public QvFileIO {
 public:
  static std::string FullPath(const std::string& filename);

  bool WriteText(const std::string& path, const std::string& text) override;
  bool Write(const std::string& path, const std::string& bytes) override;
  std::optional<std::string> ReadText(const std::string& path) override;
  std::optional<std::string> Read(const std::string& path) override;
  bool FileExists(const std::string& path) override;
  bool MoveAside(const std::string& path) override;
};
