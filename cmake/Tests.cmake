# Every folder below tests/ is one test program, named after it (tests/engine/ui is test_engine_ui), linked
# against the layer it tests. It runs as one test of CTest. tests/Folders.h tells where its data goes.
enable_testing()
include(GoogleTest)
find_package(GTest REQUIRED)
find_package(benchmark REQUIRED)

# The leak check now and then crashes on a wrong guess at a loaded driver's thread-local storage, so it must not guess.
set(TEST_ENVIRONMENT SDL_VIDEODRIVER=offscreen SDL_AUDIODRIVER=dummy ALSOFT_DRIVERS=null
    ASAN_OPTIONS=intercept_tls_get_addr=0
    LSAN_OPTIONS=suppressions=${CMAKE_SOURCE_DIR}/tests/leaks.txt:print_suppressions=0
    UBSAN_OPTIONS=print_stacktrace=1)

precompiled(test_headers ${usual_headers} <gtest/gtest.h> <gmock/gmock.h>)
if(TARGET test_headers)
    target_link_libraries(test_headers PRIVATE GTest::gmock)
endif()

# test_folder(tests/base LINKS base): the sources directly in the folder. APART gives each test its own process.
function(test_folder FOLDER)
    cmake_parse_arguments(ARG "APART" "TIMEOUT" "LINKS" ${ARGN})
    file(GLOB sources CONFIGURE_DEPENDS ${FOLDER}/*.cpp)
    if(NOT sources)
        return()
    endif()
    string(REGEX REPLACE "^tests/" "test_" name ${FOLDER})
    string(REPLACE "/" "_" name ${name})
    if(TARGET ${name})  # linked against a narrower layer above
        return()
    endif()
    add_executable(${name} ${sources})
    target_link_libraries(${name} PRIVATE ${ARG_LINKS} GTest::gtest GTest::gmock GTest::gtest_main warnings)
    reuse_precompiled(${name} test_headers)
    file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/tests/${name})
    if(ARG_APART)
        # Tests found this way take no list of variables, so `env` starts them.
        set_target_properties(${name} PROPERTIES CROSSCOMPILING_EMULATOR "env;${TEST_ENVIRONMENT}")
        gtest_discover_tests(${name} TEST_PREFIX ${name}. TEST_FILTER -*DISABLED_*
            DISCOVERY_MODE PRE_TEST DISCOVERY_TIMEOUT 60 EXTRA_ARGS --gtest_brief=1
            WORKING_DIRECTORY ${CMAKE_BINARY_DIR}/tests/${name} PROPERTIES TIMEOUT ${ARG_TIMEOUT})
        return()
    endif()
    add_test(NAME ${name} COMMAND ${name} --gtest_brief=1 WORKING_DIRECTORY ${CMAKE_BINARY_DIR}/tests/${name})
    if(NOT ARG_TIMEOUT)
        set(ARG_TIMEOUT 300)
    endif()
    set_tests_properties(${name} PROPERTIES ENVIRONMENT "${TEST_ENVIRONMENT}" TIMEOUT ${ARG_TIMEOUT})
endfunction()

# A test folder links the layer that holds the folder of the same name.
function(test_layer LAYER)
    foreach(top IN LISTS ARGN)
        file(GLOB_RECURSE files CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} tests/${top}/*.cpp)
        set(folders)
        foreach(file IN LISTS files)
            get_filename_component(folder ${file} DIRECTORY)
            list(APPEND folders ${folder})
        endforeach()
        list(REMOVE_DUPLICATES folders)
        foreach(folder IN LISTS folders)
            test_folder(${folder} LINKS ${LAYER})
        endforeach()
    endforeach()
endfunction()

test_layer(base base)
test_layer(framework_data framework/util framework/data)
test_layer(game_model game/model)
test_layer(engine engine)
test_layer(devtools_lan devtools/lan)
test_layer(app framework/core framework/ui platform network game/dialogs game/flow game/cards game/fight game/run
    game/meta devtools app)
test_layer(local_server localserver)
# Updates need content of several versions.
test_layer(packing framework/resources tools/packer)
# The whole client against the local server. A process starts a client only once.
layer(play_support FOLDERS tests/play/support LINKS app local_server GTest::gmock)
file(GLOB_RECURSE play_folders CONFIGURE_DEPENDS LIST_DIRECTORIES true RELATIVE ${CMAKE_SOURCE_DIR} tests/play/*)
list(FILTER play_folders EXCLUDE REGEX "\\.|^tests/play/support$")
foreach(folder IN LISTS play_folders)
    test_folder(${folder} APART LINKS play_support TIMEOUT 900)
endforeach()

# Benchmarks: one program a file, bench/NAME.cpp; ./check bench runs them all.
layer(bench_support FOLDERS bench/support LINKS play_support benchmark::benchmark)
set_target_properties(bench_support PROPERTIES EXCLUDE_FROM_ALL ON)
file(GLOB benches CONFIGURE_DEPENDS bench/*.cpp)
foreach(file IN LISTS benches)
    get_filename_component(name ${file} NAME_WE)
    add_executable(bench_${name} EXCLUDE_FROM_ALL ${file})
    target_link_libraries(bench_${name} PRIVATE bench_support warnings)
    list(APPEND bench_programs bench_${name})
endforeach()
add_custom_target(benches DEPENDS ${bench_programs})
