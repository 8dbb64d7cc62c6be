# The data files: tables and texts out of content/, enciphered, in the folder of the assets.
set(GULLWAKE_DATA_PASSWORD 6d1f0c9b52e84a7794c3be08a1f25d36 CACHE STRING "Password of the data files, 32 hexadecimal digits")
set(GULLWAKE_DATA_SALT b07e4d2a9c6153f8e21a7f40d58c39b6 CACHE STRING "Salt of the data files, 32 hexadecimal digits")
find_program(NODE NAMES node nodejs REQUIRED)

file(GLOB_RECURSE content_files CONFIGURE_DEPENDS content/*.mjs content/*.json content/*.csv)
add_custom_command(
  OUTPUT ${CMAKE_BINARY_DIR}/content.stamp
  COMMAND ${NODE} content/build.mjs ${GULLWAKE_ASSETS} ${GULLWAKE_DATA_PASSWORD} ${GULLWAKE_DATA_SALT}
  COMMAND ${CMAKE_COMMAND} -E touch ${CMAKE_BINARY_DIR}/content.stamp
  DEPENDS ${content_files}
  WORKING_DIRECTORY ${CMAKE_SOURCE_DIR}
  COMMENT "Tables and texts" VERBATIM)
add_custom_target(content ALL DEPENDS ${CMAKE_BINARY_DIR}/content.stamp)
add_test(NAME content COMMAND ${NODE} content/check.mjs WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})

# The reader of the data files is in the model.
get_target_property(model_type gw_model TYPE)
if(NOT model_type STREQUAL INTERFACE_LIBRARY)
  target_compile_definitions(gw_model PRIVATE GULLWAKE_DATA_PASSWORD="${GULLWAKE_DATA_PASSWORD}" GULLWAKE_DATA_SALT="${GULLWAKE_DATA_SALT}")
endif()
add_test(NAME neighbours COMMAND ${NODE} tests/neighbours.mjs WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
