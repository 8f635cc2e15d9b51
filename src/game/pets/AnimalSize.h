/*
 * Defines the size scale, whose order counts because mating odds subtract sizes.
 */
#pragma once

#include "engine/Reflect.h"

ENUM(AnimalSize, Small, Medium, Large)
