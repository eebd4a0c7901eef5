# Packs assets/ into the bundles that the game reads. The packer finds out by itself what has changed.
pkg_check_modules(PNG REQUIRED IMPORTED_TARGET libpng)
file(GLOB sources CONFIGURE_DEPENDS tools/pack/*.cpp)
program(pack ${sources} engine/core/Json.cpp)
set_target_properties(pack PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/tools)
target_link_libraries(pack PRIVATE PkgConfig::LIBS PkgConfig::PNG)

add_custom_target(data COMMAND pack ${CMAKE_SOURCE_DIR}/assets ${CMAKE_BINARY_DIR}/data ${CMAKE_BINARY_DIR}/cache
                  COMMENT "Packing assets" VERBATIM)
