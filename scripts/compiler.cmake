# How sources are compiled. The debug build is made for trying a change within seconds, the release build for players.
set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR})
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)  # for editors
set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_SOURCE_DIR}/scripts/compile)
set(CMAKE_OPTIMIZE_DEPENDENCIES ON)

include_directories(${CMAKE_SOURCE_DIR})
add_compile_options(-pthread -Wall -Wextra -Wpedantic -Wshadow -Wnon-virtual-dtor -Woverloaded-virtual
  -Wno-missing-field-initializers)  # designated initializers name what differs from the defaults
if(CMAKE_BUILD_TYPE STREQUAL Release)
  add_compile_options(-Wno-shadow -Wno-subobject-linkage)  # sources that are compiled together see each other's names
endif()
add_link_options(-pthread -fuse-ld=mold)
set(CMAKE_CXX_FLAGS_RELEASE "-O2 -g1")
set(CMAKE_CXX_FLAGS_DEBUG "-fPIC -g1 -fdebug-compilation-dir=. -fno-omit-frame-pointer \
-fsanitize=address,undefined -fno-sanitize-recover=undefined")

option(FUZZ "Build the fuzzers of tests/fuzz too" OFF)
set(ROOM_KIND STATIC)
if(FUZZ)
  add_compile_options(-fsanitize=fuzzer-no-link)
elseif(CMAKE_BUILD_TYPE STREQUAL Debug)
  # A changed source links its own room again and nothing else. With the sanitizers' runtime shared as well, the linker
  # can still tell a room that it calls what nobody has written.
  set(ROOM_KIND SHARED)
  set(CMAKE_LINK_DEPENDS_NO_SHARED ON)
  execute_process(COMMAND ${CMAKE_CXX_COMPILER} -print-runtime-dir OUTPUT_VARIABLE CMAKE_BUILD_RPATH
    OUTPUT_STRIP_TRAILING_WHITESPACE)
  add_link_options(-shared-libsan LINKER:-z,defs)
  # Else the optimized rooms would call the unoptimized copies of templates that a test program brings.
  string(APPEND CMAKE_SHARED_LINKER_FLAGS " -Wl,-Bsymbolic-functions")
endif()

# Headers that are compiled once, for many sources. Only those belong here that seldom change.
set(STANDARD_HEADERS
  <algorithm> <array> <chrono> <cmath> <coroutine> <cstdint> <filesystem> <functional> <map> <memory> <optional>
  <span> <string> <string_view> <unordered_map> <variant> <vector>)
set(HOUSE_HEADERS
  <engine/engine.h> <engine/base/log.h> <engine/drawing/sprite.h> <engine/layouts/component_class.h>
  <engine/layouts/content.h> <engine/layouts/layout.h> <engine/nodes/stage.h> <engine/text/label.h>
  <engine/time/routine.h> <engine/widgets/button.h> <session/json/json.h>)
set(TEST_HEADERS <gtest/gtest.h> <gmock/gmock.h>)

file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/empty.cpp CONTENT "")
function(header_set name)
  add_library(${name} STATIC EXCLUDE_FROM_ALL ${CMAKE_BINARY_DIR}/empty.cpp)
  target_precompile_headers(${name} PRIVATE ${STANDARD_HEADERS} ${ARGN})
endfunction()

header_set(busy_headers)
header_set(house_headers ${HOUSE_HEADERS})
header_set(test_headers ${TEST_HEADERS})
header_set(house_test_headers ${TEST_HEADERS} ${HOUSE_HEADERS})

# Busy code is where tests spend their time: it alone is optimized in the debug build.
set(BUSY_OPTIONS $<$<CONFIG:Debug>:-O1>)
target_compile_options(busy_headers PRIVATE ${BUSY_OPTIONS})

# So is this single source of another room: all that is downloaded goes through it.
set_source_files_properties(shell/bundles/scrambling.cpp PROPERTIES
  COMPILE_OPTIONS "${BUSY_OPTIONS}" SKIP_PRECOMPILE_HEADERS ON)

function(compile_with target headers)
  target_precompile_headers(${target} REUSE_FROM ${headers})
  if(headers STREQUAL busy_headers)
    target_compile_options(${target} PRIVATE ${BUSY_OPTIONS})
  endif()
endfunction()
