# What holds for every file: the language, the warnings, the caches and the linker.
set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)
set(THREADS_PREFER_PTHREAD_FLAG ON)
find_package(Threads REQUIRED)

option(SANITIZE "Build under the address and undefined-behaviour sanitizers" OFF)

# Worktrees share one cache: paths below the top folder are taken relative.
find_program(CCACHE ccache)
if(CCACHE)
    set(CMAKE_CXX_COMPILER_LAUNCHER ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR}
        CCACHE_NOHASHDIR=true CCACHE_MAXSIZE=20G CCACHE_PCH_EXTSUM=true
        CCACHE_SLOPPINESS=pch_defines,time_macros,include_file_mtime,include_file_ctime ${CCACHE})
    set(CMAKE_C_COMPILER_LAUNCHER ${CMAKE_CXX_COMPILER_LAUNCHER})
endif()

add_compile_options($<$<COMPILE_LANGUAGE:CXX>:-fno-char8_t>)
# Some packages ask for it; precompiled headers want all files to agree.
add_compile_definitions(_REENTRANT)
add_library(warnings INTERFACE)
# g++ 12 raises these on sound code of std::string and std::vector; clang doesn't know them.
set(false_alarms "$<$<CXX_COMPILER_ID:GNU>:-Wno-restrict;-Wno-array-bounds;-Wno-stringop-overflow>")
if(CMAKE_CXX_COMPILER_ID STREQUAL GNU AND CMAKE_CXX_COMPILER_VERSION VERSION_GREATER_EQUAL 14)
    list(APPEND false_alarms -Wno-free-nonheap-object)  # the same in std::discrete_distribution
endif()
# And this one warns that typeid(*reference) may throw, as it should.
list(APPEND false_alarms "$<$<CXX_COMPILER_ID:Clang>:-Wno-potentially-evaluated-expression>")
# Warnings stop only CI, so that a newer compiler never keeps anybody from playing.
option(WARNINGS_AS_ERRORS "Let a warning stop the build" OFF)
target_compile_options(warnings INTERFACE -Wall -Wextra $<$<BOOL:${WARNINGS_AS_ERRORS}>:-Werror> ${false_alarms}
    -Wno-missing-field-initializers)

if(BUILD_SHARED_LIBS)
    add_compile_options(-fPIC)  # also for the programs, which use the same precompiled headers
endif()

find_program(MOLD mold)
if(MOLD)
    add_link_options(-fuse-ld=mold)
endif()

if(SANITIZE)
    if(CMAKE_CXX_COMPILER_ID STREQUAL GNU)
        set(CMAKE_CXX_FLAGS "-Og -g1")  # compiles in two thirds of the time of -O1
    endif()
    add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer)
    add_link_options(-fsanitize=address,undefined)
endif()
