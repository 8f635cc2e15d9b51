#pragma once

#include <QPainterPath>
#include <QString>

// Reads the "d" text of a drawing: M L H V C S Q T A Z, absolute and relative. Arcs are upright ellipses (their
// rotation is passed over). Reading stops at the first thing that is no path.
QPainterPath svgPath(const QString& text);
