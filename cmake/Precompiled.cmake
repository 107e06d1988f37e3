# The headers of other libraries that most files include are compiled once, which saves a third of every build.
# No file may lean on that: the packer and every clang build go without.

# precompiled(NAME HEADERS...): something to reuse, see reuse_precompiled.
function(precompiled NAME)
    if(NOT CMAKE_CXX_COMPILER_ID STREQUAL GNU)
        return()
    endif()
    set(folder ${CMAKE_BINARY_DIR}/CMakeFiles/${NAME}.dir)
    set(includes)
    foreach(header IN LISTS ARGN)
        string(APPEND includes "#include ${header}\n")
    endforeach()
    file(CONFIGURE OUTPUT ${folder}/headers.cpp CONTENT "${includes}")
    file(CONFIGURE OUTPUT ${folder}/nothing.cpp CONTENT "")
    add_library(${NAME} OBJECT ${folder}/nothing.cpp)
    target_precompile_headers(${NAME} PRIVATE ${ARGN})

    # The compiler never writes the same bytes twice, so ccache takes this in their place: what stands in the
    # headers. Otherwise worktrees could not share a single object.
    execute_process(COMMAND ${CMAKE_CXX_COMPILER} -std=c++20 -I${BOOST} -E -P ${folder}/headers.cpp
        OUTPUT_VARIABLE text COMMAND_ERROR_IS_FATAL ANY)
    string(SHA256 sum "${text}")
    file(CONFIGURE OUTPUT ${folder}/cmake_pch.hxx.gch.sum CONTENT "${sum}\n")
endfunction()

function(reuse_precompiled TARGET NAME)
    if(TARGET ${NAME})
        target_precompile_headers(${TARGET} REUSE_FROM ${NAME})
    endif()
endfunction()

set(usual_headers <algorithm> <any> <array> <atomic> <cmath> <cstdint> <cstring> <filesystem> <functional> <map>
    <memory> <mutex> <optional> <set> <sstream> <string> <string_view> <typeindex> <unordered_map> <utility> <vector>
    <boost/describe.hpp> <boost/mp11.hpp> <glm/glm.hpp> <glm/gtc/quaternion.hpp>)
precompiled(usual_headers ${usual_headers})
