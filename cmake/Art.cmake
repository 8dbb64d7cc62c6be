# Everything the game shows and plays, made once for all presets. Whoever runs the game depends on the target "art".
set(GULLWAKE_ASSETS ${CMAKE_SOURCE_DIR}/build/assets)
find_program(NODE NAMES node nodejs REQUIRED)
add_custom_target(art
  COMMAND ${CMAKE_COMMAND} -DART=${CMAKE_SOURCE_DIR}/art -DOUT=${GULLWAKE_ASSETS} -DNODE=${NODE} -P ${CMAKE_SOURCE_DIR}/cmake/MakeArt.cmake
  COMMENT "Art" USES_TERMINAL VERBATIM)
add_test(NAME art COMMAND ${NODE} art/check.mjs ${GULLWAKE_ASSETS} WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
