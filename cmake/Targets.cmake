# What the targets of this project have in common.

# The sources below a folder as one source a folder, so that its headers are read once; ONLY and EXCEPT choose files by
# path. CMake's own unity files name absolute paths, which differ between worktrees.
function(life_units result top)
    cmake_parse_arguments(ARG "" "ONLY;EXCEPT" "" ${ARGN})
    file(GLOB_RECURSE files CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${top}/*.cpp)
    if(ARG_ONLY)
        list(FILTER files INCLUDE REGEX ${ARG_ONLY})
    endif()
    if(ARG_EXCEPT)
        list(FILTER files EXCLUDE REGEX ${ARG_EXCEPT})
    endif()
    foreach(file ${files})
        get_filename_component(folder ${file} DIRECTORY)
        list(APPEND folders ${folder})
        string(APPEND text_${folder} "#include \"${file}\"\n")
    endforeach()
    list(REMOVE_DUPLICATES folders)
    foreach(folder ${folders})
        file(CONFIGURE OUTPUT units/${folder}.cpp CONTENT "${text_${folder}}")
        list(APPEND units ${CMAKE_BINARY_DIR}/units/${folder}.cpp)
    endforeach()
    set(${result} ${units} PARENT_SCOPE)
endfunction()

# Reads the standard headers, and those named, only once.
function(life_precompile target)
    target_compile_options(${target} PRIVATE -Winvalid-pch)
    target_precompile_headers(${target} PRIVATE
        <algorithm> <any> <array> <charconv> <chrono> <cmath> <coroutine> <cstdint> <cstring> <deque> <functional>
        <future> <map> <memory> <optional> <random> <ranges> <set> <span> <sstream> <stdexcept> <string> <string_view>
        <tuple> <type_traits> <typeindex> <unordered_map> <unordered_set> <utility> <variant> <vector> ${ARGN})
endfunction()

# One executable, run as several processes side by side.
function(life_tests target shards)
    add_executable(${target} ${ARGN})
    target_link_libraries(${target} PRIVATE GTest::gtest_main game support)
    life_precompile(${target} <gtest/gtest.h>)
    math(EXPR last "${shards} - 1")
    foreach(shard RANGE ${last})
        add_test(NAME ${target}_${shard} COMMAND ${target} --gtest_brief=1)
        set_tests_properties(${target}_${shard} PROPERTIES ENVIRONMENT
            "GTEST_TOTAL_SHARDS=${shards};GTEST_SHARD_INDEX=${shard};QT_QPA_PLATFORM=offscreen;QT_QUICK_BACKEND=software")
    endforeach()
endfunction()

# A folder as the QML module Life.<Folder>, with its C++ types if it has some; `library` gets it.
function(life_qml_module library folder)
    set(CMAKE_AUTOMOC ON)
    file(GLOB_RECURSE qml CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${folder}/*.qml)
    file(GLOB_RECURSE code CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR} ${folder}/*.cpp ${folder}/*.h)
    if(NOT qml AND NOT code)
        return()
    endif()
    if(NOT COMPILE_QML)
        set(compile_qml NO_CACHEGEN)
    endif()
    get_filename_component(name ${folder} NAME)
    string(SUBSTRING ${name} 0 1 initial)
    string(SUBSTRING ${name} 1 -1 rest)
    string(TOUPPER ${initial} initial)
    set(module window_${name})
    # A header that is new in the folder does not make moc run again by itself, and its types would stay unknown.
    if(NOT "${code}" STREQUAL "${${module}_code}")
        file(REMOVE ${CMAKE_BINARY_DIR}/${module}_autogen/timestamp)
        set(${module}_code "${code}" CACHE INTERNAL "")
    endif()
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
    target_include_directories(${module} PUBLIC ${folder})
    target_link_libraries(${module} PUBLIC engine Qt6::Quick)
    target_link_libraries(${library} PUBLIC ${module} ${module}plugin)
endfunction()
