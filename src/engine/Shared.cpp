/*
 * Builds the untyped shared owner outside the template, so its control block is compiled once.
 */
#include "engine/Shared.h"

std::shared_ptr<void> engine::detail::Own(void* object, void (*destroy)(void*)) { return {object, destroy}; }
