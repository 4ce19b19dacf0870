#include "engine/net/Sha256.h"

#include <openssl/sha.h>

namespace engine {

std::string Sha256Digest(std::string_view bytes) {
  std::string digest(SHA256_DIGEST_LENGTH, 0);
  SHA256(reinterpret_cast<const unsigned char*>(bytes.data()), bytes.size(),
         reinterpret_cast<unsigned char*>(digest.data()));
  return digest;
}

std::string Sha256(std::string_view bytes) {
  std::string digits;
  for (char letter : Sha256Digest(bytes)) {
    const auto byte = static_cast<unsigned char>(letter);
    for (int half : {byte >> 4, byte & 15}) digits += "0123456789abcdef"[half];
  }
  return digits;
}

}  // namespace engine
