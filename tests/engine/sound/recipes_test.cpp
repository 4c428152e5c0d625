// Measures all that the client plays.
#include "engine/base/places.h"
#include "engine/base/read_file.h"
#include "engine/sound/synth.h"

#include <gmock/gmock.h>

#include <cmath>

namespace fs = std::filesystem;

namespace {

// Which part of a sound is not its own, once its loud places have been bent into what a file can hold.
double distortion(const Wave& wave) {
  double own = 0, bent = 0, both = 0;
  for (const double sample : wave.samples) {
    const double kept = std::tanh(sample);
    own += sample * sample, bent += kept * kept, both += sample * kept;
  }
  return own == 0 ? 0 : std::sqrt(std::max(0.0, 1 - both * both / (own * bent)));
}

// How far the wave jumps where it ends, or goes back to its beginning.
double jumpAtTheEnd(const Wave& wave, bool loops) {
  return std::abs(wave.samples.back() - (loops ? wave.samples.front() : 0));
}

double steepest(const Wave& wave) {
  double most = 0;
  for (std::size_t i = 1; i < wave.samples.size(); ++i) {
    most = std::max<double>(most, std::abs(wave.samples[i] - wave.samples[i - 1]));
  }
  return most;
}

std::vector<std::string> recipeFiles() {
  std::vector<std::string> files;
  for (const auto& entry : fs::recursive_directory_iterator(sourceFolder() / "content")) {
    const std::string path = entry.path().lexically_relative(sourceFolder());
    if (path.ends_with(".sounds.xml")) files.push_back(path);
  }
  std::sort(files.begin(), files.end());
  return files;
}

struct RecipesTest : testing::TestWithParam<std::string> {};

TEST_P(RecipesTest, EndWithoutAClickAndAreNotBentByTheirOwnSum) {
  const auto recipes = readData(readFile(sourceFolder() / GetParam()).value(), GetParam());
  ASSERT_TRUE(recipes);
  for (const DataElement& recipe : recipes->children) {
    const Wave wave = renderSound(recipe);
    const bool loops = recipe.flag("loop");
    EXPECT_LE(distortion(wave), 0.04) << recipe.text("name");
    EXPECT_LE(jumpAtTheEnd(wave, loops), loops ? std::max(steepest(wave), 0.001) : 0.001) << recipe.text("name");
  }
}
INSTANTIATE_TEST_SUITE_P(, RecipesTest, testing::ValuesIn(recipeFiles()), [](const auto& file) {
  std::string name = file.param;
  std::replace_if(name.begin(), name.end(), [](char letter) { return !std::isalnum(letter); }, '_');
  return name;
});

}  // namespace
