# A room is a folder at the root and one library of the same name. Its sources, tests and benchmarks are found by
# themselves.
find_package(PkgConfig REQUIRED)

option(TESTS "Tests and benchmarks too; they need more packages" ON)
if(TESTS)
  find_package(GTest REQUIRED)
  find_package(benchmark REQUIRED)
  # Their one macro is what the headers find out by themselves, and would not agree with the precompiled ones.
  set_target_properties(GTest::gtest GTest::gmock PROPERTIES
    INTERFACE_COMPILE_DEFINITIONS "" INTERFACE_COMPILE_OPTIONS "")
endif()

set(ROOMS "" CACHE INTERNAL "rooms declared so far, from the top of the house down")
set(PACKAGES "" CACHE INTERNAL "the libraries behind them")

# Most of a compiler's time goes into headers. So the release build, which every player waits for once, compiles the
# sources of a folder together: they must not have a name in common, not even in unnamed namespaces. These have: the
# domains of the practice service their refusals, and party animal's namespace a Grid.
set(COMPILED_ALONE "table_games/party_animal/.*"
  "practice/(account|activities|bank|login|player|slots|store)/[^/]*")
list(JOIN COMPILED_ALONE "|" COMPILED_ALONE)
function(put_folders_together list)
  set(files "")
  foreach(source ${${list}})
    cmake_path(RELATIVE_PATH source BASE_DIRECTORY ${CMAKE_SOURCE_DIR})
    set(place ${source})
    if(NOT source MATCHES "^(${COMPILED_ALONE})\\.cpp$")
      cmake_path(GET source PARENT_PATH place)
    endif()
    set(file ${CMAKE_BINARY_DIR}/together/${place}.cpp)
    list(APPEND files ${file})
    string(APPEND text_${file} "#include \"${source}\"\n")
  endforeach()
  list(REMOVE_DUPLICATES files)
  foreach(file ${files})
    file(CONFIGURE OUTPUT ${file} CONTENT "${text_${file}}" @ONLY)
  endforeach()
  set(${list} ${files} PARENT_SCOPE)
endfunction()

# room(NAME [BUSY] [USES rooms ...] [PACKAGES pkg-config names ...])
# It links all rooms declared before it, unless USES names fewer. The packages stay behind the room's own headers.
function(room name)
  cmake_parse_arguments(ROOM "BUSY" "" "USES;PACKAGES" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/${name}/*.cpp)
  list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
  if(CMAKE_BUILD_TYPE STREQUAL Release)
    put_folders_together(sources)
  endif()
  add_library(${name} ${ROOM_KIND} ${sources})
  set_target_properties(${name} PROPERTIES DEFINE_SYMBOL "")
  if(ROOM_BUSY)
    compile_with(${name} busy_headers)
  else()
    compile_with(${name} house_headers)
  endif()
  if(NOT ROOM_USES)
    set(ROOM_USES ${ROOMS})
  endif()
  target_link_libraries(${name} PUBLIC ${ROOM_USES})
  foreach(package ${ROOM_PACKAGES})
    string(MAKE_C_IDENTIFIER ${package} id)
    pkg_check_modules(${id} REQUIRED QUIET IMPORTED_TARGET ${package})
    # Their macros would keep the shared headers from being used, and Linux needs none of them.
    set_target_properties(PkgConfig::${id} PROPERTIES INTERFACE_COMPILE_OPTIONS "")
    target_link_libraries(${name} PRIVATE PkgConfig::${id})
    set(PACKAGES ${PACKAGES} $<LINK_ONLY:PkgConfig::${id}> CACHE INTERNAL "")
  endforeach()
  set(ROOMS ${ROOMS} ${name} CACHE INTERNAL "")
endfunction()

# program(NAME FOLDER): an executable from FOLDER/main.cpp, which lies in the room that it uses.
function(program name folder)
  add_executable(${name} ${CMAKE_SOURCE_DIR}/${folder}/main.cpp)
  compile_with(${name} busy_headers)
  string(REGEX MATCH "^[^/]+" room ${folder})
  target_link_libraries(${name} PRIVATE ${room})
endfunction()

# sum_of_sources(PROGRAM PATTERN ...): the file PROGRAM.sum beside the program tells what these were when it was built.
function(sum_of_sources program)
  file(GLOB sources CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${ARGN})
  set(sum ${CMAKE_BINARY_DIR}/${program}.sum)
  add_custom_command(OUTPUT ${sum} COMMAND sha1sum ${sources} > ${sum} DEPENDS ${sources}
    WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
  target_sources(${program} PRIVATE ${sum})
endfunction()

# Tests of the upper rooms wait for no room further down; all others may start the whole client.
function(test_program name)
  add_executable(${name} ${ARGN})
  if(name MATCHES "^test_(engine|house)")
    set(rooms engine)
  elseif(name MATCHES "^test_(session|shell|practice|fuzz)")
    set(rooms practice test_support)
  else()
    set(rooms ${ROOMS} test_support)
  endif()
  if(name MATCHES "^test_(engine|house|session|practice|fuzz)")
    compile_with(${name} test_headers)
  else()
    compile_with(${name} house_test_headers)
  endif()
  target_link_libraries(${name} PRIVATE test_main ${rooms} ${PACKAGES} GTest::gmock)
  if(practice IN_LIST rooms)
    add_dependencies(${name} packer)
  endif()
endfunction()

# Every folder below tests/ that holds sources becomes one test program: tests/shell/ui is test_shell_ui.
function(test_programs)
  add_library(test_main OBJECT ${CMAKE_SOURCE_DIR}/tests/support/main.cpp)
  file(GLOB support CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/support/*.cpp)
  list(FILTER support EXCLUDE REGEX "/(main|replay)\\.cpp$")
  add_library(test_support STATIC ${support})
  compile_with(test_main test_headers)
  compile_with(test_support test_headers)

  file(GLOB_RECURSE sources CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${CMAKE_SOURCE_DIR}/tests/*.cpp)
  list(FILTER sources EXCLUDE REGEX "^tests/(bench|support|fuzz)/")
  list(TRANSFORM sources REPLACE "/[^/]+$" "" OUTPUT_VARIABLE folders)
  list(REMOVE_DUPLICATES folders)
  foreach(folder ${folders})
    string(REGEX REPLACE "^tests" "test" name ${folder})
    string(MAKE_C_IDENTIFIER ${name} name)
    set(own ${sources})
    list(FILTER own INCLUDE REGEX "^${folder}/[^/]+$")
    test_program(${name} ${own})
  endforeach()
endfunction()

# Every source in tests/fuzz/ reads whatever bytes it is given. As a test it replays the inputs kept in the folder of
# its name; with FUZZ on there is also the program fuzz_NAME, which makes up its own:
#   cmake --preset debug -B build/fuzz -DFUZZ=ON
#   ninja -C build/fuzz fuzz_NAME && build/fuzz/fuzz_NAME -max_total_time=60 /tmp/found tests/fuzz/NAME
function(fuzz_targets)
  file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/fuzz/*.cpp)
  foreach(source ${sources})
    cmake_path(GET source STEM name)
    test_program(test_fuzz_${name} ${source} ${CMAKE_SOURCE_DIR}/tests/support/replay.cpp)
    target_compile_definitions(test_fuzz_${name} PRIVATE CORPUS="${name}")
    if(FUZZ)
      add_executable(fuzz_${name} ${source})
      target_link_libraries(fuzz_${name} PRIVATE ${ROOMS} -fsanitize=fuzzer)
    endif()
  endforeach()
endfunction()

# Every source in tests/bench/ is one program that prints its figures beside a reference. They are built only on demand.
function(benchmarks)
  add_custom_target(benchmarks)
  add_library(bench_main OBJECT EXCLUDE_FROM_ALL ${CMAKE_SOURCE_DIR}/tests/bench/support/main.cpp)
  file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/bench/*.cpp)
  foreach(source ${sources})
    cmake_path(GET source STEM name)
    add_executable(bench_${name} EXCLUDE_FROM_ALL ${source})
    target_link_libraries(bench_${name} PRIVATE bench_main test_support ${ROOMS} ${PACKAGES} benchmark::benchmark
      GTest::gmock PkgConfig::sdl2 PkgConfig::pangocairo PkgConfig::pugixml)  # the references
    add_dependencies(bench_${name} packer)
    add_dependencies(benchmarks bench_${name})
  endforeach()
endfunction()
