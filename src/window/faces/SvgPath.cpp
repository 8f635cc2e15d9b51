/*
 * Turns SVG path data into a QPainterPath. Reader splits the text into command letters and
 * numbers, ReadSvgPath carries out one command per round from the current position, and AddArc
 * replaces elliptic arcs by cubic curves. Text that does not fit throws std::invalid_argument.
 */
#include "window/faces/SvgPath.h"

#include <QTransform>
#include <charconv>
#include <cmath>
#include <optional>
#include <stdexcept>
#include <string>
#include <utility>

namespace {

// A position that moves forward through text owned by the caller.
class Reader {
    const char* _at;
    const char* _end;

public:
    explicit Reader(std::string_view data) : _at(data.data()), _end(data.data() + data.size()) {}

    bool SkipToNext() {
        while (_at != _end && (*_at == ' ' || *_at == ',' || *_at == '\n' || *_at == '\t')) ++_at;
        return _at != _end;
    }
    // Looks at the current character, so SkipToNext must have returned true before.
    bool AtCommand() const { return (*_at >= 'A' && *_at <= 'Z') || (*_at >= 'a' && *_at <= 'z'); }
    char Command() { return *_at++; }

    double Number() {
        SkipToNext();
        // from_chars does not accept a leading plus.
        if (_at != _end && *_at == '+') ++_at;
        double value = 0;
        auto [next, error] = std::from_chars(_at, _end, value);
        if (error != std::errc())
            throw std::invalid_argument("Path data: number expected at \"" + std::string(_at, _end) + "\"");
        // Reading stops where the number ends, so "10-5" gives 10 and then -5 without a separator.
        _at = next;
        return value;
    }
};

/// The elliptic arc of SVG, given by its end points.
void AddArc(QPainterPath& path, double rx, double ry, double turn, bool large, bool sweep, QPointF to) {
    const QPointF from = path.currentPosition();
    // Equal end points leave here too, so the chord's length below is not zero when it divides.
    if (rx == 0 || ry == 0 || from == to) return path.lineTo(to);
    // In a frame where the ellipse is the unit circle the centre lies on the bisector of the chord.
    QTransform toUnit = QTransform::fromScale(1 / std::abs(rx), 1 / std::abs(ry));
    // The ellipse's turn is undone first, while its axes are still of different length, and the
    // scaling follows.
    toUnit = QTransform().rotate(-turn) * toUnit;
    const QPointF a = toUnit.map(from), b = toUnit.map(to), half = (b - a) / 2;
    const double length = std::hypot(half.x(), half.y());
    const double grow = std::max(1.0, length); // radii too small for the chord grow to fit
    // Half the chord, this distance and the radius form a right triangle: a half chord of 0.6 in
    // the unit circle puts the centre 0.8 away. The sign picks one of the two possible centres.
    double distance = std::sqrt(std::max(0.0, grow * grow - length * length));
    if (large == sweep) distance = -distance;
    const QPointF centre = (a + b) / 2 + QPointF(-half.y(), half.x()) / length * distance;
    const double start = std::atan2(a.y() - centre.y(), a.x() - centre.x());
    double angle = std::atan2(b.y() - centre.y(), b.x() - centre.x()) - start;
    // The difference of two angles may go the wrong way round. With `sweep`, -90 degrees becomes
    // 270.
    if (sweep && angle < 0) angle += 2 * M_PI;
    if (!sweep && angle > 0) angle -= 2 * M_PI;
    // One cubic covers a quarter turn at most, so 270 degrees take three. The tiny deduction keeps
    // rounding from splitting an exact quarter in two.
    const int parts = std::max(1, int(std::ceil(std::abs(angle) / (M_PI / 2) - 1e-9)));
    // The handle length that makes a cubic follow a circle, about 0.55 of the radius for a quarter
    // turn.
    const double step = angle / parts, reach = 4.0 / 3 * std::tan(step / 4) * grow;
    const QTransform back = toUnit.inverted();
    for (int i = 0; i < parts; ++i) {
        const double t0 = start + i * step, t1 = t0 + step;
        const QPointF p0 = centre + QPointF(std::cos(t0), std::sin(t0)) * grow;
        const QPointF p1 = centre + QPointF(std::cos(t1), std::sin(t1)) * grow;
        // The last part ends on `to` itself, so rounding leaves no gap before the next command.
        path.cubicTo(back.map(p0 + QPointF(-std::sin(t0), std::cos(t0)) * reach),
                     back.map(p1 - QPointF(-std::sin(t1), std::cos(t1)) * reach), i + 1 == parts ? to : back.map(p1));
    }
}

} // namespace

QPainterPath ReadSvgPath(std::string_view data) {
    Reader in(data);
    QPainterPath path;
    // SVG fills by winding unless told otherwise, while QPainterPath starts with the odd-even
    // rule.
    path.setFillRule(Qt::WindingFill);
    char command = 0;
    std::optional<QPointF> bend; // of the command before, if that was a quadratic curve
    while (in.SkipToNext()) {
        // Numbers without a new letter repeat the command before.
        if (in.AtCommand())
            command = in.Command();
        else if (command == 'M')
            command = 'L'; // further pairs after a move are lines
        else if (command == 'm')
            command = 'l';
        const bool relative = command >= 'a';
        // Taken once per command, so all relative points of a curve count from its start.
        const QPointF at = path.currentPosition();
        auto point = [&] {
            const double x = in.Number(), y = in.Number();
            return relative ? at + QPointF(x, y) : QPointF(x, y);
        };
        // Q and T set the bend anew; after any other command it stays empty.
        const std::optional<QPointF> lastBend = std::exchange(bend, std::nullopt);
        // Clearing this bit makes a small letter a capital, so both forms share a case.
        switch (command & ~0x20) {
        case 'M':
            path.moveTo(point());
            break;
        case 'L':
            path.lineTo(point());
            break;
        case 'H':
            path.lineTo(in.Number() + (relative ? at.x() : 0), at.y());
            break;
        case 'V':
            path.lineTo(at.x(), in.Number() + (relative ? at.y() : 0));
            break;
        case 'C': {
            // The control points are read beforehand because the order in which arguments are
            // evaluated is not fixed.
            const QPointF c1 = point(), c2 = point();
            path.cubicTo(c1, c2, point());
            break;
        }
        case 'Q':
            bend = point();
            path.quadTo(*bend, point());
            break;
        case 'T':
            // The old bend is mirrored at the current point: from (40, 30) at (50, 50) comes (60,
            // 70). Without one the bend is the point itself, which gives a straight line.
            bend = 2 * at - lastBend.value_or(at);
            path.quadTo(*bend, point());
            break;
        case 'A': {
            const double rx = in.Number(), ry = in.Number(), turn = in.Number();
            const bool large = in.Number() != 0, sweep = in.Number() != 0;
            AddArc(path, rx, ry, turn, large, sweep, point());
            break;
        }
        case 'Z':
            path.closeSubpath();
            // A number straight after a close has no command to repeat and ends in the exception
            // below.
            command = 0;
            break;
        default:
            throw std::invalid_argument("Path data: unknown command in \"" + std::string(data) + "\"");
        }
    }
    return path;
}
