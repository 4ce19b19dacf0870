#include "engine/net/WebAddress.h"

#include <curl/curl.h>

#include <memory>

namespace engine {

std::string UrlEncoded(std::string_view text) {
  constexpr std::string_view plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
  std::string encoded;
  for (char letter : text) {
    if (plain.find(letter) != plain.npos) {
      encoded += letter;
    } else {
      const auto byte = static_cast<unsigned char>(letter);
      encoded += {'%', "0123456789ABCDEF"[byte >> 4], "0123456789ABCDEF"[byte & 15]};
    }
  }
  return encoded;
}

std::string AddressOfFile(std::string_view path) {
  std::string address = "file://";
  for (const char& letter : path) address += letter == '/' ? "/" : UrlEncoded({&letter, 1});
  return address;
}

bool IsOnThisMachine(const std::string& address) {
  const std::unique_ptr<CURLU, void (*)(CURLU*)> parts(curl_url(), curl_url_cleanup);
  char* host = nullptr;
  if (curl_url_set(parts.get(), CURLUPART_URL, address.c_str(), 0) != CURLUE_OK ||
      curl_url_get(parts.get(), CURLUPART_HOST, &host, 0) != CURLUE_OK)
    return false;
  const std::string name = host;  // "127.1" and the like have become "127.0.0.1"
  curl_free(host);
  const bool isNumber = name.find_first_not_of("0123456789.") == name.npos;
  return name == "localhost" || name.ends_with(".localhost") || name == "[::1]" ||
         (isNumber && name.starts_with("127."));
}

}  // namespace engine
