# Floors of the house. Each folder is a library that finds headers only in the folders it uses, so a lower
# floor that includes a higher one doesn't compile. Tests stand beside what they test, as Name_test.cpp.

# Sources of a folder, without those of a floor that lies inside it. Name_dev.cpp belongs to development builds only.
function(house_sources out folder pattern)
  # Relative, so that no pattern has to spell the project's own folder, which may be called "gullwake (1)".
  file(GLOB_RECURSE sources RELATIVE ${CMAKE_SOURCE_DIR} CONFIGURE_DEPENDS ${folder}/${pattern})
  get_property(floors GLOBAL PROPERTY house_folders)
  foreach(floor ${floors})
    if(floor MATCHES "^${folder}/")
      list(FILTER sources EXCLUDE REGEX "^${floor}/")
    endif()
  endforeach()
  if(NOT CMAKE_BUILD_TYPE STREQUAL "Debug")
    list(FILTER sources EXCLUDE REGEX "_dev\\.cpp$")
  endif()
  set(${out} ${sources} PARENT_SCOPE)
endfunction()

# house_precompiled(name [header...]): engine/Base.h and these headers, precompiled once in a library of its own.
function(house_precompiled name)
  if(TARGET ${name})
    return()
  endif()
  file(WRITE ${CMAKE_BINARY_DIR}/base.cpp.new "")
  file(COPY_FILE ${CMAKE_BINARY_DIR}/base.cpp.new ${CMAKE_BINARY_DIR}/base.cpp ONLY_IF_DIFFERENT)
  add_library(${name} STATIC ${CMAKE_BINARY_DIR}/base.cpp)
  target_link_libraries(${name} PUBLIC gw_libraries)
  target_precompile_headers(${name} PRIVATE ${CMAKE_SOURCE_DIR}/engine/Base.h ${ARGN})
  # ccache knows it by this sum: made anew it differs in bytes, but not in what it says. The versions stand for the
  # headers of {fmt} and GoogleTest, which can change without the compiler.
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS engine/Base.h)
  file(SHA256 ${CMAKE_SOURCE_DIR}/engine/Base.h sum)
  file(WRITE ${CMAKE_BINARY_DIR}/CMakeFiles/${name}.dir/cmake_pch.hxx.gch.sum
       "${sum} ${fmt_VERSION} ${GTest_VERSION} ${ARGN} ${CMAKE_BUILD_TYPE} ${GULLWAKE_SANITIZE}")
endfunction()

# house_floor(folder [USES folder...] [LIBS library...] [PROGRAM name])
# A program begins in the folder's main.cpp, and holds all of the floors that this one sees.
function(house_floor folder)
  house_precompiled(gw_base)

  cmake_parse_arguments(F "" "PROGRAM" "USES;LIBS" ${ARGN})
  string(REPLACE "/" "_" id ${folder})

  # A folder of links holds just this floor, under its own name, and is all that others get to see of it.
  get_filename_component(parent ${folder} DIRECTORY)
  set(view ${CMAKE_BINARY_DIR}/floors/${id})
  file(MAKE_DIRECTORY ${view}/${parent})
  file(CREATE_LINK ${CMAKE_SOURCE_DIR}/${folder} ${view}/${folder} SYMBOLIC)

  # Layouts stand beside their code; the game finds them through a link, so a change shows at the next start.
  if(NOT parent)
    file(MAKE_DIRECTORY ${CMAKE_SOURCE_DIR}/build/assets/layouts)
    file(CREATE_LINK ${CMAKE_SOURCE_DIR}/${folder} ${CMAKE_SOURCE_DIR}/build/assets/layouts/${folder} SYMBOLIC)
  endif()

  house_sources(sources ${folder} *.cpp)
  list(FILTER sources EXCLUDE REGEX "(_(test|bench|fuzz)|/main)\\.cpp$")

  set(uses)
  set(seen)
  foreach(used ${F_USES})
    string(REPLACE "/" "_" used ${used})
    list(APPEND uses gw_${used})
    get_property(below GLOBAL PROPERTY house_seen_${used})
    list(APPEND seen ${below})
  endforeach()

  if(NOT sources)
    add_library(gw_${id} INTERFACE)
    target_include_directories(gw_${id} INTERFACE ${view})
    target_link_libraries(gw_${id} INTERFACE ${uses} ${F_LIBS})
  else()
    add_library(gw_${id} STATIC ${sources})
    target_include_directories(gw_${id} PUBLIC ${view})
    target_link_libraries(gw_${id} PUBLIC ${uses} ${F_LIBS})
    target_precompile_headers(gw_${id} REUSE_FROM gw_base)
    list(APPEND seen gw_${id})
  endif()
  list(REMOVE_DUPLICATES seen)
  set_property(GLOBAL PROPERTY house_seen_${id} ${seen})
  set_property(GLOBAL APPEND PROPERTY house_folders ${folder})

  if(F_PROGRAM)
    add_executable(${F_PROGRAM} ${folder}/main.cpp)
    house_link(${F_PROGRAM} ${id})
  endif()
endfunction()

# Screens, templates and routes register themselves: a program takes every object that its floor sees, asked for or not.
function(house_link target id)
  get_property(libraries GLOBAL PROPERTY house_seen_${id})
  foreach(library ${libraries})
    target_sources(${target} PRIVATE $<TARGET_OBJECTS:${library}>)
  endforeach()
  target_link_libraries(${target} PRIVATE gw_${id})
  add_dependencies(${target} art content)
endfunction()

# house_test(name floor source...): a program that holds that floor, and what it sees.
function(house_test name floor)
  if(NOT ARGN)
    return()
  endif()
  add_executable(${name}_test ${ARGN})
  # What is tested is optimised in full; the tests themselves aren't, because that took a third of their compile time.
  house_precompiled(gw_test_base <gtest/gtest.h>)
  target_compile_options(gw_test_base PRIVATE -O1)
  target_link_libraries(gw_test_base PUBLIC GTest::gtest)
  target_compile_options(${name}_test PRIVATE -O1)
  target_precompile_headers(${name}_test REUSE_FROM gw_test_base)
  target_link_libraries(${name}_test PRIVATE GTest::gtest_main)
  # Without line numbers a test program takes 9 MB instead of 75; the presets "dev" and "sanitize" keep them.
  if(CMAKE_BUILD_TYPE STREQUAL "Release" AND NOT GULLWAKE_SANITIZE)
    target_link_options(${name}_test PRIVATE -Wl,--strip-debug)
  endif()
  house_link(${name}_test ${floor})
  add_test(NAME ${name} COMMAND ${name}_test WORKING_DIRECTORY ${CMAKE_BINARY_DIR})
  # A folder of its own for what tests write: other checkouts test at the same time.
  file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/tmp/${name})
  set_tests_properties(${name} PROPERTIES TIMEOUT 600 ENVIRONMENT TEST_TMPDIR=${CMAKE_BINARY_DIR}/tmp/${name}/)
endfunction()

# One test program a floor, and one for each feature: features_social_test. Tests of the lower floors hold just what
# they test; tests of screens get the whole game. Those have the label "screens", and the target "screen-tests" builds them.
function(house_tests)
  add_custom_target(screen-tests DEPENDS gullwake)
  get_property(folders GLOBAL PROPERTY house_folders)
  house_sources(features features *_test.cpp)
  list(TRANSFORM features REPLACE "^(features/[^/]+)/.*" "\\1")
  list(REMOVE_DUPLICATES features)
  list(REMOVE_ITEM folders features)
  foreach(folder ${folders} ${features})
    string(REPLACE "/" "_" id ${folder})
    house_sources(sources ${folder} *_test.cpp)
    if(folder MATCHES "^(engine|core|net|model|combat/rules|practice)$")
      house_test(${id} ${id} ${sources})
    elseif(sources)
      house_test(${id} tests ${sources})
      add_dependencies(screen-tests ${id}_test)
      set_tests_properties(${id} PROPERTIES LABELS screens)
    endif()
  endforeach()
endfunction()

# The whole game, played by scripts against its own practice server.
function(house_robots)
  file(GLOB scripts CONFIGURE_DEPENDS tests/robot/*.txt)
  foreach(script ${scripts})
    get_filename_component(name ${script} NAME_WE)
    add_test(NAME robot_${name} COMMAND ${CMAKE_SOURCE_DIR}/tests/robot/run $<TARGET_FILE:gullwake> ${script})
    set_tests_properties(robot_${name} PROPERTIES TIMEOUT 300)
  endforeach()
  # These few draw, use real sockets and end the program, which no test of screens does.
  set_tests_properties(robot_register-and-enter robot_replay-arena robot_thrown-out PROPERTIES LABELS screens)
  set(two ${CMAKE_SOURCE_DIR}/tests/robot/two-games)
  add_test(NAME robot_two-games COMMAND ${two}/run ${CMAKE_BINARY_DIR})
  set_tests_properties(robot_two-games PROPERTIES TIMEOUT 300)
  file(GLOB stories CONFIGURE_DEPENDS ${two}/*/console.txt)
  foreach(story ${stories})
    cmake_path(GET story PARENT_PATH folder)
    cmake_path(GET folder FILENAME name)
    add_test(NAME robot_two-games-${name} COMMAND ${two}/run ${CMAKE_BINARY_DIR} ${name})
    set_tests_properties(robot_two-games-${name} PROPERTIES TIMEOUT 300)
  endforeach()
endfunction()

# All *_bench.cpp in one program, which only those build who ask for it:
#   cmake --build --preset release --target gullwake-bench
# Players don't have its libraries, so nothing looks for them before that. ./bench installs them.
function(house_benches)
  get_property(folders GLOBAL PROPERTY house_folders)
  list(TRANSFORM folders APPEND /*_bench.cpp)
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folders})
  list(REMOVE_DUPLICATES sources)
  add_executable(gullwake-bench EXCLUDE_FROM_ALL ${sources})
  target_precompile_headers(gullwake-bench REUSE_FROM gw_base)
  target_link_libraries(gullwake-bench PRIVATE benchmark GTest::gtest)
  add_dependencies(gullwake-bench gullwake)
  house_link(gullwake-bench tests)
endfunction()
