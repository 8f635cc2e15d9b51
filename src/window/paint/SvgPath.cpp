/*
 * Turns the text of an SVG path into a `QPainterPath`. `Reader` walks through the text once:
 * `read` finds the command, `step` takes its numbers and draws it, and `_now`, `_start` and
 * `_handle` carry the position from one command to the next. The first thing that cannot be read
 * sets `_failed`, which ends the loop; what was drawn until then is returned.
 */
#include "SvgPath.h"

#include <cmath>

namespace {

// Keeps a reference to the text, which must outlive the reader.
class Reader {
public:
    explicit Reader(const QString& text) : _text(text) {}

    QPainterPath read() {
        // Numbers without a letter repeat the last command. Before the first command, or after a
        // close, they have none to repeat and end the reading.
        while (!_failed) {
            skip();
            if (_at >= _text.size()) break;
            if (_text[_at].isLetter())
                _command = _text[_at++].toLatin1();
            else if (_command == 0 || _command == 'z' || _command == 'Z')
                break;
            step();
        }
        return _path;
    }

private:
    void skip() {
        while (_at < _text.size() && (_text[_at].isSpace() || _text[_at] == ',')) ++_at;
    }

    qreal number() {
        skip();
        const int start = _at;
        if (_at < _text.size() && (_text[_at] == '-' || _text[_at] == '+')) ++_at;
        bool point = false;
        while (_at < _text.size()) {
            const QChar c = _text[_at];
            // An exponent may bring its own sign, as in "1e-3". Any other sign or a second point
            // ends the number, so "10-5" gives 10 and -5, and "1.5.5" gives 1.5 and .5.
            const bool power = (c == 'e' || c == 'E') && _at > start;
            if (c == '.' && !point)
                point = true;
            else if (power && _at + 1 < _text.size() && (_text[_at + 1] == '-' || _text[_at + 1] == '+'))
                ++_at;
            else if (!c.isDigit() && !power)
                break;
            ++_at;
        }
        bool fine = false;
        const qreal value = QStringView(_text).mid(start, _at - start).toDouble(&fine);
        // Also reached when there were no digits at all, so a missing number ends the reading.
        if (!fine) _failed = true;
        return value;
    }

    qreal flag() { // "01" may stand without a space between two flags
        skip();
        if (_at >= _text.size()) {
            _failed = true;
            return 0;
        }
        return _text[_at++] == '1' ? 1 : 0;
    }

    QPointF point() {
        // Separate declarations in one statement are evaluated in order, so x is read before y.
        const qreal x = number(), y = number();
        return relative() ? _now + QPointF(x, y) : QPointF(x, y);
    }

    bool relative() const { return _command >= 'a'; }

    void step() {
        // Small letters lie 32 above the capitals: 'c' is 99 and becomes 'C', 67.
        const char kind = relative() ? _command - 32 : _command;
        QPointF handle = _now;
        switch (kind) {
        case 'M': {
            const QPointF to = point();
            if (_failed) return;
            _path.moveTo(to);
            _now = _start = handle = to;
            _command = relative() ? 'l' : 'L'; // further pairs are lines
            break;
        }
        case 'L':
            handle = lineTo(point());
            break;
        case 'H': {
            const qreal x = number();
            handle = lineTo({relative() ? _now.x() + x : x, _now.y()});
            break;
        }
        case 'V': {
            const qreal y = number();
            handle = lineTo({_now.x(), relative() ? _now.y() + y : y});
            break;
        }
        case 'C':
        case 'S': {
            // The short form mirrors the last handle at the current point: from (10, 0) with a
            // handle at (8, 3) it gives (12, -3). After another kind of curve or a line there is
            // nothing to mirror, and the current point serves.
            const QPointF first = kind == 'C' ? point() : _last == 'C' ? 2 * _now - _handle : _now;
            const QPointF second = point(), to = point();
            // Checked before drawing, so half a command leaves no trace in the path.
            if (_failed) return;
            _path.cubicTo(first, second, to);
            _now = to;
            handle = second;
            break;
        }
        case 'Q':
        case 'T': {
            const QPointF middle = kind == 'Q' ? point() : _last == 'Q' ? 2 * _now - _handle : _now;
            const QPointF to = point();
            if (_failed) return;
            _path.quadTo(middle, to);
            _now = to;
            handle = middle;
            break;
        }
        case 'A': {
            const qreal rx = number(), ry = number();
            number();
            const bool large = flag() > 0, sweep = flag() > 0;
            const QPointF to = point();
            if (_failed) return;
            arcTo(std::abs(rx), std::abs(ry), large, sweep, to);
            handle = _now;
            break;
        }
        case 'Z':
            _path.closeSubpath();
            // The next relative command counts from the start of the closed shape.
            _now = _start;
            break;
        default:
            _failed = true;
            return;
        }
        _handle = handle;
        // The short forms are kept as their long ones, so that a chain of them goes on mirroring.
        _last = kind == 'S' ? 'C' : kind == 'T' ? 'Q' : kind;
    }

    QPointF lineTo(QPointF to) {
        if (_failed) return _now;
        _path.lineTo(to);
        return _now = to;
    }

    void arcTo(qreal rx, qreal ry, bool large, bool sweep, QPointF to) {
        // Keeps the divisions below from dividing by a radius or a distance of zero.
        if (rx == 0 || ry == 0 || to == _now) {
            lineTo(to);
            return;
        }
        // In a space where the ellipse is a circle of radius 1, the centre lies on the bisector of the two points.
        const QPointF a(_now.x() / rx, _now.y() / ry), b(to.x() / rx, to.y() / ry);
        const QPointF middle = (a + b) / 2, half = (b - a) / 2;
        const qreal distance = std::hypot(half.x(), half.y());
        const qreal grow = std::max<qreal>(1, distance); // too small an ellipse is enlarged until it reaches
        // By Pythagoras, the way from the middle to the centre. From (0, 0) to (12, 0) with radii
        // of 10 half the distance is 0.6 and the way 0.8, so the centre is at (0.6, -0.8) if both
        // flags are equal and at (0.6, 0.8) if not.
        const qreal away = std::sqrt(std::max<qreal>(0, grow * grow - distance * distance)) * (large == sweep ? 1 : -1);
        const QPointF centre = middle + QPointF(half.y(), -half.x()) / distance * away;
        const auto degrees = [&](QPointF p) {
            // Y is negated because it grows downwards, while Qt counts angles counterclockwise.
            return std::atan2(-(p.y() - centre.y()), p.x() - centre.x()) * 180 / 3.14159265358979;
        };
        const qreal from = degrees(a);
        qreal length = degrees(b) - from;
        // A sweep runs clockwise, which is negative for Qt. From 170 to -170 the difference is
        // -340: it stays so with a sweep and becomes 20 without.
        if (sweep && length > 0) length -= 360;
        if (!sweep && length < 0) length += 360;
        // Multiplying by the radii leads back from the unit circle to the ellipse.
        const QRectF box((centre.x() - grow) * rx, (centre.y() - grow) * ry, 2 * grow * rx, 2 * grow * ry);
        _path.arcTo(box, from, length);
        _now = to;
    }

    const QString& _text;
    QPainterPath _path;
    QPointF _now, _start, _handle;
    int _at = 0;
    char _command = 0, _last = 0;
    bool _failed = false;
};

} // namespace

QPainterPath svgPath(const QString& text) {
    QPainterPath path = Reader(text).read();
    // Overlapping parts that run the same way stay filled, where the default rule of Qt would
    // leave a hole.
    path.setFillRule(Qt::WindingFill);
    return path;
}
