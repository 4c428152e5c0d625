/*
 * Packs and unpacks whole texts in memory with zlib. Packing reserves the worst case and needs one
 * call, while unpacking cannot know the size beforehand and grows its buffer round by round up to
 * the limit.
 */
#include "session/gzip.h"

#include <algorithm>
#include <stdexcept>

#include <zlib.h>

namespace {

constexpr int gzipFormat = 15 + 16;  // the largest window, with gzip's header and check sum

// zlib's input pointer is not const by default, but it only reads through it.
Bytef* input(std::string_view bytes) { return reinterpret_cast<Bytef*>(const_cast<char*>(bytes.data())); }

}  // namespace

std::string gzip(std::string_view text) {
  z_stream stream{};
  if (deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, gzipFormat, 8, Z_DEFAULT_STRATEGY) != Z_OK)
    throw std::bad_alloc();
  // With room for the worst case, a single `deflate` with Z_FINISH completes the stream.
  std::string packed(deflateBound(&stream, text.size()), '\0');
  stream.next_in = input(text);
  stream.avail_in = static_cast<uInt>(text.size());
  stream.next_out = reinterpret_cast<Bytef*>(packed.data());
  stream.avail_out = static_cast<uInt>(packed.size());
  deflate(&stream, Z_FINISH);
  packed.resize(stream.total_out);
  deflateEnd(&stream);
  return packed;
}

std::optional<std::string> gunzip(std::string_view bytes, std::size_t limit) {
  z_stream stream{};
  if (inflateInit2(&stream, gzipFormat) != Z_OK) throw std::bad_alloc();
  stream.next_in = input(bytes);
  stream.avail_in = static_cast<uInt>(bytes.size());

  std::string text;
  int state = Z_OK;
  do {
    // One byte more than the limit is enough to see that it is passed.
    text.resize(std::min(limit + 1, std::max<std::size_t>(text.size() * 2, 4096)));
    // Set anew in each round, since `resize` may have moved the text.
    stream.next_out = reinterpret_cast<Bytef*>(text.data() + stream.total_out);
    stream.avail_out = static_cast<uInt>(text.size() - stream.total_out);
    state = inflate(&stream, Z_NO_FLUSH);
  } while (state == Z_OK && stream.avail_out == 0 && text.size() <= limit);
  text.resize(stream.total_out);
  inflateEnd(&stream);
  // Input that is cut short stops with room left in the buffer and a state other than
  // Z_STREAM_END.
  if (state != Z_STREAM_END || text.size() > limit) return std::nullopt;
  return text;
}
