# The data tables. Every data/NAME.tsv is compiled into the program as it is, so that a changed cell costs one assembler
# run; its record stands in Classes/Config/NAMEConfig.h as NAMEConfigMgr. A check runs over all tables when a file or a
# record changed and stops the build with file and line.
file(GLOB tables CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/data data/*.tsv)
list(TRANSFORM tables REPLACE "\\.tsv$" "")

set(names "")
set(entries "")
set(headers "")
set(checks "")
set(files "")
foreach(table ${tables})
  set(file ${CMAKE_SOURCE_DIR}/data/${table}.tsv)
  list(APPEND files ${file})
  string(APPEND names "name_${table}: .asciz \"${table}\"\nbegin_${table}: .incbin \"${file}\"\nend_${table}:\n")
  string(APPEND entries "    .dc.a name_${table}, begin_${table}, end_${table}\n")
  string(APPEND headers "#include \"${table}Config.h\"\n")
  string(APPEND checks "    check(\"${table}\", ${table}ConfigMgr::Instance());\n")
endforeach()

file(CONFIGURE OUTPUT data/files.S @ONLY CONTENT [[
    .section .rodata
@names@
    .section .data.rel.ro, "aw"
    .balign 8
    .globl data_files, data_files_end
data_files:
@entries@data_files_end:
    .section .note.GNU-stack, "", %progbits
]])
set_source_files_properties(${CMAKE_BINARY_DIR}/data/files.S PROPERTIES OBJECT_DEPENDS "${files}")
target_sources(config PRIVATE ${CMAKE_BINARY_DIR}/data/files.S)

file(CONFIGURE OUTPUT data/AllTables.h @ONLY CONTENT [[
#pragma once
@headers@
template <class Check>
void ForEachTable(Check check) {
@checks@}
]])

# What the messages ask for, so that code which leaves something out doesn't compile. Other changes compile nothing anew.
add_executable(list_patterns tools/list_patterns.cpp)
target_link_libraries(list_patterns engine_base)
add_custom_command(OUTPUT data/Patterns.inc
  COMMAND list_patterns ${CMAKE_SOURCE_DIR}/data/warning.tsv data/Patterns.new
  COMMAND ${CMAKE_COMMAND} -E copy_if_different data/Patterns.new data/Patterns.inc
  DEPENDS list_patterns data/warning.tsv COMMENT "Listing what messages ask for" VERBATIM)
target_sources(config PRIVATE ${CMAKE_BINARY_DIR}/data/Patterns.inc)
target_include_directories(config PUBLIC ${CMAKE_BINARY_DIR}/data)

add_executable(check_tables tools/check_tables.cpp)
target_link_libraries(check_tables config)
add_custom_command(OUTPUT data/checked COMMAND check_tables COMMAND ${CMAKE_COMMAND} -E touch data/checked
  DEPENDS check_tables COMMENT "Checking the data tables" VERBATIM)
add_custom_target(checked_tables ALL DEPENDS data/checked)
