# Packs content/ into build/<preset>/content; the packer itself sees what has changed. It draws thousands of pictures,
# also in the checked build.
target_compile_options(packing PRIVATE -O2 -fno-sanitize=all)
set_target_properties(packing PROPERTIES DISABLE_PRECOMPILE_HEADERS ON)
add_custom_target(content ALL
    COMMAND ${CMAKE_COMMAND} -E env ASAN_OPTIONS=detect_leaks=0
        $<TARGET_FILE:packer> ${CMAKE_SOURCE_DIR}/content ${CMAKE_BINARY_DIR}/content
    COMMENT "Packing the content" VERBATIM USES_TERMINAL)
