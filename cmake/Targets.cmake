# What the targets of this project have in common.

file(WRITE ${CMAKE_BINARY_DIR}/empty.cpp.new "// Lets a library stand while its folder is still bare.\n")
file(COPY_FILE ${CMAKE_BINARY_DIR}/empty.cpp.new ${CMAKE_BINARY_DIR}/empty.cpp ONLY_IF_DIFFERENT)

# Every source below a folder.
function(life_sources result folder)
    file(GLOB_RECURSE files CONFIGURE_DEPENDS ${folder}/*.cpp ${folder}/*.h)
    set(${result} ${CMAKE_BINARY_DIR}/empty.cpp ${files} PARENT_SCOPE)
endfunction()

function(life_precompile target)
    if(NOT PRECOMPILE)
        return()
    endif()
    target_compile_options(${target} PRIVATE -Winvalid-pch)
    target_precompile_headers(${target} PRIVATE
        <algorithm> <any> <array> <chrono> <cmath> <coroutine> <cstdint> <functional> <map> <memory> <optional> <random>
        <set> <span> <sstream> <stdexcept> <string> <string_view> <tuple> <type_traits> <typeindex> <unordered_map>
        <unordered_set> <utility> <variant> <vector>)
endfunction()

# Links all that the game is made of; WINDOW adds what draws it.
function(life_link target)
    if("WINDOW" IN_LIST ARGN)
        target_link_libraries(${target} PRIVATE window)
    endif()
    get_target_property(linked ${target} LINK_LIBRARIES)
    if(NOT "game" IN_LIST linked)
        target_link_libraries(${target} PRIVATE game)
    endif()
    target_link_libraries(${target} PRIVATE engine)
endfunction()

# One executable, run as several processes side by side.
function(life_tests target shards)
    add_executable(${target} ${ARGN})
    target_link_libraries(${target} PRIVATE GTest::gtest_main)
    life_link(${target})
    life_precompile(${target})
    math(EXPR last "${shards} - 1")
    foreach(shard RANGE ${last})
        add_test(NAME ${target}_${shard} COMMAND ${target} --gtest_brief=1)
        set_tests_properties(${target}_${shard} PROPERTIES ENVIRONMENT
            "GTEST_TOTAL_SHARDS=${shards};GTEST_SHARD_INDEX=${shard};QT_QPA_PLATFORM=offscreen;QT_QUICK_BACKEND=software")
    endforeach()
endfunction()

# Each folder below `folder` becomes the QML module Life.<Folder>, with its C++ types if it has some. `window` is all of
# them, and the C++ files that lie in `folder` itself.
function(life_qml_modules folder)
    set(CMAKE_AUTOMOC ON)
    file(GLOB window_files CONFIGURE_DEPENDS ${folder}/*.cpp ${folder}/*.h)
    add_library(window STATIC ${CMAKE_BINARY_DIR}/empty.cpp ${window_files})
    target_link_libraries(window PUBLIC engine Qt6::Quick Qt6::Multimedia)

    if(NOT COMPILE_QML)
        set(compile_qml NO_CACHEGEN)
    endif()
    file(GLOB entries CONFIGURE_DEPENDS ${folder}/*)
    foreach(entry ${entries})
        if(NOT IS_DIRECTORY ${entry})
            continue()
        endif()
        file(GLOB_RECURSE qml CONFIGURE_DEPENDS RELATIVE ${CMAKE_CURRENT_SOURCE_DIR} ${entry}/*.qml)
        file(GLOB_RECURSE code CONFIGURE_DEPENDS RELATIVE ${CMAKE_CURRENT_SOURCE_DIR} ${entry}/*.cpp ${entry}/*.h)
        if(NOT qml AND NOT code)
            continue()
        endif()
        get_filename_component(name ${entry} NAME)
        string(SUBSTRING ${name} 0 1 initial)
        string(SUBSTRING ${name} 1 -1 rest)
        string(TOUPPER ${initial} initial)
        set(module window_${name})
        foreach(file ${qml})
            get_filename_component(alias ${file} NAME)
            set_source_files_properties(${file} PROPERTIES QT_RESOURCE_ALIAS ${alias})
            file(STRINGS ${file} singleton REGEX "^pragma Singleton" LIMIT_COUNT 1)
            if(singleton)
                set_source_files_properties(${file} PROPERTIES QT_QML_SINGLETON_TYPE TRUE)
            endif()
        endforeach()
        qt_add_qml_module(${module} STATIC URI Life.${initial}${rest} VERSION 1.0 RESOURCE_PREFIX /qt/qml DEPENDENCIES QtQuick ${compile_qml}
            QML_FILES ${qml} SOURCES ${code})
        target_include_directories(${module} PUBLIC ${entry})
        target_link_libraries(${module} PUBLIC engine Qt6::Quick)
        target_link_libraries(window PUBLIC ${module} ${module}plugin)
    endforeach()
endfunction()
