/*
 * Sets a text into glyphs and lines, measured in units of the letter size. `set` chooses between
 * two ways: a text of figures alone is put together from a table that is measured once for each
 * typeface, and everything else goes through Pango. For Pango, `Copy` takes out the marks and
 * tokens, `attributesOf` turns what it noted into attributes, and `addRun` collects the glyphs.
 * One `Inside` holds the fonts and a single layout for all texts, so `setWithPango` has to set
 * each property of the layout anew.
 */
#include "engine/text/typesetter.h"

#include "engine/text/khmer.h"

#include <pango/pangocairo.h>

#include <unordered_map>

namespace {

// Letters are measured at this size. Without hinting all lengths grow with it, so one is enough.
constexpr float measuredSize = 64;
// Pango counts 1024 units to a pixel, so one letter size is 64 * 1024 = 65536 units.
constexpr float units = measuredSize * PANGO_SCALE;

// The place of a sign in this list is also its place in the figure tables. Only signs of one byte
// can stand here, since `setFigures` goes byte by byte.
constexpr std::string_view figures = "0123456789,.:+-%x";
constexpr const char* pictureSign = "\uFFFC";

int toUnits(float length) { return static_cast<int>(std::lround(length * units)); }
float fromUnits(int length) { return static_cast<float>(length) / units; }

// The text as Pango gets it, and what its parts are.
struct Copy {
  // `at` is the byte of `text` where the placeholder begins; `size` is in letter sizes.
  struct Sign {
    std::size_t at;
    PicturePtr picture;
    Vec2 size;
  };
  std::string text;
  // Begin and end in bytes of `text`, not of the source: "a[b]bc[/b]" gives the text "abc" and the
  // pair 1, 3.
  std::vector<std::pair<std::size_t, std::size_t>> bold;
  std::vector<Sign> signs;

  explicit Copy(const Manuscript& manuscript) {
    // Has to outlive `all`, which only looks into it.
    const std::string source = separateKhmerWords(std::string(manuscript.text));
    const std::string_view all = source;
    std::optional<std::size_t> boldSince;
    const auto endBold = [&] {
      if (boldSince) bold.emplace_back(*boldSince, text.size());
      boldSince.reset();
    };
    for (std::size_t place = 0; place < all.size();) {
      const auto rest = all.substr(place);
      if (rest.starts_with("[b]")) {
        // A second "[b]" within a bold part vanishes without moving its beginning.
        if (!boldSince) boldSince = text.size();
        place += 3;
      } else if (rest.starts_with("[/b]")) {
        endBold();
        place += 4;
      } else if (!manuscript.pictures || !addPicture(*manuscript.pictures, all, place)) {
        text += all[place++];
      }
    }
    // A part that was not closed is bold up to the end of the text.
    endBold();
  }

private:
  bool addPicture(const PictureFont& font, std::string_view all, std::size_t& place) {
    const auto [length, picture] = font.at(all, place);
    if (length == 0) return false;
    place += length;
    if (picture) {
      signs.push_back({text.size(), picture, picture->size * (1 / font.height())});
      text += pictureSign;
    } else {
      // Without a picture "r5" leaves just "5".
      text += all[place - 1];
    }
    return true;
  }
};

struct AttributesEnd {
  void operator()(PangoAttrList* list) const { pango_attr_list_unref(list); }
};
using Attributes = std::unique_ptr<PangoAttrList, AttributesEnd>;

void add(const Attributes& list, PangoAttribute* attribute, std::size_t begin, std::size_t end) {
  // The range is set before the insertion, because the list sorts by where attributes start. It
  // then owns the attribute.
  attribute->start_index = static_cast<guint>(begin);
  attribute->end_index = static_cast<guint>(end);
  pango_attr_list_insert(list.get(), attribute);
}

Attributes attributesOf(const Copy& copy, float spacing) {
  Attributes list(pango_attr_list_new());
  if (spacing != 0) add(list, pango_attr_letter_spacing_new(toUnits(spacing)), 0, copy.text.size());
  for (const auto& [begin, end] : copy.bold) add(list, pango_attr_weight_new(PANGO_WEIGHT_BOLD), begin, end);
  for (const Copy::Sign& sign : copy.signs) {
    // Pango's y goes downwards from the baseline: the box begins 0.86 above it and ends 0.14
    // below. Its height is one letter size for every picture, so a small one changes no line.
    const PangoRectangle place{0, -toUnits(1 - Typeset::baseline), toUnits(sign.size.x), toUnits(1)};
    add(list, pango_attr_shape_new(&place, &place), sign.at, sign.at + std::string_view(pictureSign).size());
  }
  return list;
}

// The caller has to free the result. Families after the first are asked in turn for signs that it
// lacks.
PangoFontDescription* describe(Typeface typeface) {
  const std::string own = typeface == Typeface::Money ? "Noto Sans Display"
                        : typeface == Typeface::Title ? "Noto Serif" : "Noto Sans";
  PangoFontDescription* description = pango_font_description_new();
  pango_font_description_set_family(description, (own + ", Noto Sans CJK TC, Noto Sans Thai, Noto Sans Khmer").c_str());
  pango_font_description_set_weight(description, typeface == Typeface::Plain ? PANGO_WEIGHT_NORMAL : PANGO_WEIGHT_BOLD);
  // An absolute size is in device units rather than points, so no screen resolution enters the
  // measure.
  pango_font_description_set_absolute_size(description, units);
  return description;
}

// Digits, spaces and the placeholder for pictures belong to the common script and accents of their
// own to the inherited one, so they don't count against a text. Broken UTF-8 does, and ends the
// walk before it can step past the end.
bool isLatin(const std::string& text) {
  for (const char* at = text.c_str(); *at; at = g_utf8_next_char(at)) {
    const gunichar sign = g_utf8_get_char_validated(at, -1);
    if (!g_unichar_validate(sign)) return false;
    const GUnicodeScript script = g_unichar_get_script(sign);
    const bool isShared = script == G_UNICODE_SCRIPT_COMMON || script == G_UNICODE_SCRIPT_INHERITED;
    if (script != G_UNICODE_SCRIPT_LATIN && !isShared) return false;
  }
  return true;
}

}  // namespace

std::span<const char* const> choiceNames(Typeface) {
  static constexpr const char* names[] = {"plain", "bold", "money", "title"};
  return names;
}

float Typeset::width() const {
  float widest = 0;
  for (const Line& line : lines) widest = std::max(widest, line.width);
  return widest;
}

struct Typesetter::Inside {
  struct Figure {
    Typeset::Glyph glyph;
    float width;
  };

  PangoFontMap* fontMap = pango_cairo_font_map_new_for_font_type(CAIRO_FONT_TYPE_FT);
  PangoContext* context = pango_font_map_create_context(fontMap);
  PangoLayout* layout = nullptr;
  // Indexed by the value of Typeface, like the figure tables, so the order must be that of the
  // enum.
  std::array<PangoFontDescription*, 4> typefaces{describe(Typeface::Plain), describe(Typeface::Bold),
                                                 describe(Typeface::Money), describe(Typeface::Title)};
  std::unordered_map<PangoFont*, std::unique_ptr<Face>> faces;
  std::array<std::vector<Figure>, 4> figureTables;

  // Hinting and rounding would fit each advance to whole pixels at size 64, and the lengths would
  // no longer hold for other sizes. The options are set before the layout is made from the
  // context.
  explicit Inside(const std::string& language) {
    cairo_font_options_t* options = cairo_font_options_create();
    cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
    cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
    pango_cairo_context_set_font_options(context, options);
    cairo_font_options_destroy(options);
    pango_context_set_round_glyph_positions(context, false);
    layout = pango_layout_new(context);
    setLanguage(language);
  }
  ~Inside() {
    // The faces were made from fonts of the map, so they go first.
    faces.clear();
    for (PangoFontDescription* typeface : typefaces) pango_font_description_free(typeface);
    g_object_unref(layout);
    g_object_unref(context);
    g_object_unref(fontMap);
  }

  void setLanguage(const std::string& language) {
    pango_context_set_language(context, pango_language_from_string(language.c_str()));
    // Tells the layout to drop the lines it has worked out with the old language.
    pango_layout_context_changed(layout);
  }
  // One Face for each Pango font. Glyphs keep the bare pointer, so a Face stays until `Inside`
  // ends; it is held by a pointer of its own and doesn't move when the map grows.
  const Face* faceOf(PangoFont* font) {
    auto& face = faces[font];
    if (!face) face = std::make_unique<Face>(font);
    return face.get();
  }

  Typeset setWithPango(const Manuscript& manuscript);
  void addRun(Typeset& result, const PangoGlyphItem& run, const Copy& copy, float& x);
  const std::vector<Figure>& figuresOf(Typeface typeface);
  Typeset setFigures(const Manuscript& manuscript);
};

// `x` is the pen: it goes on from run to run within a line, and ends as the width of the line.
void Typesetter::Inside::addRun(Typeset& result, const PangoGlyphItem& run, const Copy& copy, float& x) {
  const Face* face = faceOf(run.item->analysis.font);
  for (int i = 0; i < run.glyphs->num_glyphs; ++i) {
    const PangoGlyphInfo& glyph = run.glyphs->glyphs[i];
    const Vec2 at{x + fromUnits(glyph.geometry.x_offset), -fromUnits(glyph.geometry.y_offset)};
    // Moves on for signs that draw nothing as well, so that those after them keep their places.
    x += fromUnits(glyph.geometry.width);

    // Clusters count bytes from the start of their run. With a run at byte 10, cluster 3 is byte
    // 13 of the text, which can be compared with where the pictures stand.
    const auto place = static_cast<std::size_t>(run.item->offset + run.glyphs->log_clusters[i]);
    const auto sign = std::find_if(copy.signs.begin(), copy.signs.end(),
                                   [&](const Copy::Sign& one) { return one.at == place; });
    if (sign != copy.signs.end()) {
      // A picture stands on the bottom of the line, 0.14 below the baseline.
      result.glyphs.push_back({nullptr, 0, sign->picture, at - Vec2{0, Typeset::baseline}});
    } else if (glyph.glyph & PANGO_GLYPH_UNKNOWN_FLAG) {
      ++result.missing;
    } else if (glyph.glyph != PANGO_GLYPH_EMPTY) {
      // Signs without a shape, such as U+200B, come as the empty glyph and are left out.
      result.glyphs.push_back({face, glyph.glyph, nullptr, at});
    }
  }
}

Typeset Typesetter::Inside::setWithPango(const Manuscript& manuscript) {
  const Copy copy(manuscript);
  const bool isForeign = manuscript.typeface == Typeface::Title && !isLatin(copy.text);
  const Typeface typeface = isForeign ? Typeface::Bold : manuscript.typeface;
  pango_layout_set_font_description(layout, typefaces[static_cast<std::size_t>(typeface)]);
  // One unit more than asked for, so that rounding can't break a line that fits exactly. Without a
  // width, -1 turns wrapping off.
  pango_layout_set_width(layout, manuscript.width > 0 ? toUnits(manuscript.width) + 1 : -1);
  pango_layout_set_wrap(layout, manuscript.cutsWords ? PANGO_WRAP_WORD_CHAR : PANGO_WRAP_WORD);
  // Its subscripts reach down to the vowel signs of the next line.
  pango_layout_set_line_spacing(layout, hasKhmer(manuscript.text) ? 1.15f : 0);
  // The layout takes its own reference, so the list may end with this statement.
  pango_layout_set_attributes(layout, attributesOf(copy, manuscript.spacing).get());
  pango_layout_set_text(layout, copy.text.data(), static_cast<int>(copy.text.size()));

  Typeset result;
  PangoLayoutIter* lines = pango_layout_get_iter(layout);
  const int firstBaseline = pango_layout_iter_get_baseline(lines);
  // Pango gives even an empty text one line, so the result has at least one too.
  do {
    const PangoLayoutLine& line = *pango_layout_iter_get_line_readonly(lines);
    const std::size_t glyphsBefore = result.glyphs.size();
    float width = 0;
    for (const GSList* run = line.runs; run; run = run->next) {
      addRun(result, *static_cast<const PangoGlyphItem*>(run->data), copy, width);
    }
    const auto begin = static_cast<std::size_t>(line.start_index), length = static_cast<std::size_t>(line.length);
    result.lines.push_back({result.glyphs.size() - glyphsBefore, width,
                            fromUnits(pango_layout_iter_get_baseline(lines) - firstBaseline),
                            copy.text.substr(begin, length)});
  } while (pango_layout_iter_next_line(lines));
  pango_layout_iter_free(lines);
  return result;
}

const std::vector<Typesetter::Inside::Figure>& Typesetter::Inside::figuresOf(Typeface typeface) {
  auto& table = figureTables[static_cast<std::size_t>(typeface)];
  // Filled by the first number in a typeface. Each figure is set alone, so its glyph starts at x =
  // 0 and can be moved to any place.
  if (table.empty()) {
    for (const char& figure : figures) {
      const Typeset one = setWithPango({.text = {&figure, 1}, .typeface = typeface});
      table.push_back({one.glyphs.at(0), one.lines[0].width});
    }
  }
  return table;
}

// The text must not be empty and may hold nothing but `figures`: another sign would be looked up
// outside the table.
Typeset Typesetter::Inside::setFigures(const Manuscript& manuscript) {
  const auto& table = figuresOf(manuscript.typeface);
  Typeset result;
  result.glyphs.reserve(manuscript.text.size());
  float x = 0;
  for (const char sign : manuscript.text) {
    const Figure& figure = table[figures.find(sign)];
    result.glyphs.push_back(figure.glyph);
    result.glyphs.back().at.x += x;
    x += figure.width + manuscript.spacing;
  }
  // The loop adds spacing after the last figure too, which is taken off here: three figures of 0.5
  // with spacing 0.1 come to 1.8, and the line is 1.7 wide.
  result.lines.push_back({result.glyphs.size(), x - manuscript.spacing, 0, std::string(manuscript.text)});
  return result;
}

Typesetter::Typesetter() = default;
Typesetter::~Typesetter() = default;

Typesetter::Inside& Typesetter::inside() {
  // A language chosen before the first text arrives here through `language_`; later ones are
  // passed on by `setLanguage`.
  if (!inside_) inside_ = std::make_unique<Inside>(language_);
  return *inside_;
}

void Typesetter::setLanguage(const std::string& language) {
  language_ = language;
  if (inside_) inside_->setLanguage(language);
}

Typeset Typesetter::set(const Manuscript& manuscript) {
  // With pictures even "7" may be a token, so such a text needs the copy that looks them up.
  const bool isNumber = !manuscript.text.empty() && !manuscript.pictures &&
                        manuscript.text.find_first_not_of(figures) == std::string_view::npos;
  return isNumber ? inside().setFigures(manuscript) : inside().setWithPango(manuscript);
}
