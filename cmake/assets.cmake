# Pictures, sounds and layouts are read while the game runs. The build only sees to it that each has a name of its own.
file(GLOB_RECURSE assets CONFIGURE_DEPENDS assets/* languages/*)
list(FILTER assets INCLUDE REGEX "\\.(svg|png|jpg|ogg|mp3|wav|json|txt)$")
add_executable(check_assets tools/check_assets.cpp)
target_link_libraries(check_assets engine_view)
add_custom_command(OUTPUT generated/names
  COMMAND check_assets COMMAND ${CMAKE_COMMAND} -E touch ${CMAKE_BINARY_DIR}/generated/names
  WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} DEPENDS check_assets ${assets}
  COMMENT "Checking the names of pictures and sounds" VERBATIM)
add_custom_target(checked_assets ALL DEPENDS generated/names)
