# A room is a folder at the root and one library of the same name. It links all rooms declared before it.
find_package(PkgConfig REQUIRED)
find_package(GTest REQUIRED)
find_package(benchmark REQUIRED)

set(ROOMS "" CACHE INTERNAL "rooms declared so far, from the top of the house down")

# The large standard headers, compiled once and shared by all rooms.
file(WRITE ${CMAKE_BINARY_DIR}/standard.cpp "")
add_library(standard_headers STATIC ${CMAKE_BINARY_DIR}/standard.cpp)
target_precompile_headers(standard_headers PUBLIC
  <algorithm> <array> <chrono> <cmath> <coroutine> <cstdint> <filesystem> <functional> <map> <memory> <optional>
  <span> <string> <string_view> <unordered_map> <variant> <vector>)

# room(NAME [PACKAGES pkg-config names ...]): the packages stay behind the room's own headers.
function(room name)
  cmake_parse_arguments(ROOM "" "" "PACKAGES" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${name}/*.cpp)
  list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
  add_library(${name} STATIC ${sources})
  target_precompile_headers(${name} REUSE_FROM standard_headers)
  target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR})
  target_link_libraries(${name} PUBLIC ${ROOMS})
  foreach(package ${ROOM_PACKAGES})
    string(MAKE_C_IDENTIFIER ${package} id)
    pkg_check_modules(${id} REQUIRED IMPORTED_TARGET ${package})
    # Their macros would keep the shared headers from being used, and Linux needs none of them.
    set_target_properties(PkgConfig::${id} PROPERTIES INTERFACE_COMPILE_OPTIONS "")
    target_link_libraries(${name} PRIVATE PkgConfig::${id})
  endforeach()
  set(ROOMS ${ROOMS} ${name} CACHE INTERNAL "")
endfunction()

# program(NAME FOLDER): an executable from FOLDER/main.cpp that may use every room.
function(program name folder)
  add_executable(${name} ${CMAKE_SOURCE_DIR}/${folder}/main.cpp)
  target_precompile_headers(${name} REUSE_FROM standard_headers)
  target_link_libraries(${name} PRIVATE ${ROOMS})
endfunction()

# Every folder below tests/ that holds sources becomes one test program.
function(test_programs)
  add_library(test_headers STATIC ${CMAKE_BINARY_DIR}/standard.cpp)
  target_precompile_headers(test_headers PUBLIC
    <gtest/gtest.h> <gmock/gmock.h> <functional> <map> <memory> <optional> <string> <vector>)
  target_link_libraries(test_headers PUBLIC GTest::gmock)
  file(GLOB support CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/support/*.cpp)
  list(FILTER support EXCLUDE REGEX "/(main|replay)\\.cpp$")
  add_library(test_support STATIC ${support})
  target_precompile_headers(test_support REUSE_FROM standard_headers)
  target_link_libraries(test_support PUBLIC ${ROOMS})

  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/*.cpp)
  list(FILTER sources EXCLUDE REGEX "/(bench|support|fuzz)/")
  set(folders "")
  foreach(source ${sources})
    cmake_path(GET source PARENT_PATH folder)
    list(APPEND folders ${folder})
  endforeach()
  list(REMOVE_DUPLICATES folders)
  foreach(folder ${folders})
    file(RELATIVE_PATH name ${CMAKE_SOURCE_DIR}/tests ${folder})
    string(MAKE_C_IDENTIFIER "test_${name}" name)
    file(GLOB own CONFIGURE_DEPENDS ${folder}/*.cpp)
    add_executable(${name} ${own} ${CMAKE_SOURCE_DIR}/tests/support/main.cpp)
    target_precompile_headers(${name} REUSE_FROM test_headers)
    target_link_libraries(${name} PRIVATE test_support ${ROOMS} GTest::gmock)
    target_compile_definitions(${name} PRIVATE SOURCE_DIR="${CMAKE_SOURCE_DIR}" BUILD_DIR="${CMAKE_BINARY_DIR}")
  endforeach()
endfunction()

# Every source in tests/fuzz/ reads whatever bytes it is given. As a test it replays the inputs kept in the folder of its
# name; with FUZZ on there is also the program fuzz_NAME, which makes up its own:
#   cmake -B build/fuzz -G Ninja -DCMAKE_BUILD_TYPE=Debug -DCMAKE_CXX_COMPILER=clang++-16 -DFUZZ=ON
#   ninja -C build/fuzz fuzz_NAME && build/fuzz/fuzz_NAME -max_total_time=60 /tmp/found tests/fuzz/NAME
function(fuzz_targets)
  file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/fuzz/*.cpp)
  foreach(source ${sources})
    cmake_path(GET source STEM name)
    set(replay test_fuzz_${name})
    add_executable(${replay} ${source} ${CMAKE_SOURCE_DIR}/tests/support/replay.cpp
      ${CMAKE_SOURCE_DIR}/tests/support/main.cpp)
    target_link_libraries(${replay} PRIVATE ${ROOMS} GTest::gtest)
    target_compile_definitions(${replay} PRIVATE CORPUS="${CMAKE_SOURCE_DIR}/tests/fuzz/${name}")
    if(FUZZ)
      add_executable(fuzz_${name} ${source})
      target_link_libraries(fuzz_${name} PRIVATE ${ROOMS} -fsanitize=fuzzer)
    endif()
  endforeach()
endfunction()

# Every source in tests/bench/ is one program that prints its figures beside a reference.
function(benchmarks)
  add_custom_target(benchmarks)
  file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/bench/*.cpp)
  foreach(source ${sources})
    cmake_path(GET source STEM name)
    add_executable(bench_${name} ${source} ${CMAKE_SOURCE_DIR}/tests/bench/support/main.cpp)
    target_link_libraries(bench_${name} PRIVATE test_support ${ROOMS} benchmark::benchmark
      PkgConfig::sdl2 PkgConfig::pangocairo PkgConfig::pugixml)  # the references
    target_compile_definitions(bench_${name} PRIVATE SOURCE_DIR="${CMAKE_SOURCE_DIR}" BUILD_DIR="${CMAKE_BINARY_DIR}")
    add_dependencies(benchmarks bench_${name})
  endforeach()
endfunction()
