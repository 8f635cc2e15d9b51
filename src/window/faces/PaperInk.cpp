/*
 * Reads drawings from content files into shapes with parsed paths, and paints them one at a time.
 * The caller's function turns colour names into colours; PaperColor can serve it with shades of
 * one tint.
 */
#include "PaperInk.h"

#include "SvgPath.h"
#include "engine/Content.h"
#include "engine/Json.h"
#include "engine/Runtime.h"

#include <QPainter>

void ReadPaperDrawings(const std::string& file, PaperDrawings& drawings) {
    const std::string text = engine::Single<engine::Content>().Read(file);
    // Shapes are appended, so a name that occurs in two files gathers the shapes of both. Each
    // keeps its own copy of the source, as the parsed file is gone afterwards.
    for (auto& [name, drawing] : json::Read<appearance::Drawings>(text, json::Form::Authored, file))
        for (const appearance::DrawnPath& path : drawing)
            drawings[QString::fromStdString(name)].push_back({path, ReadSvgPath(path.Path)});
}

QColor PaperColor(const std::string& name, const QColor& tint) {
    if (name[0] == '#') return QColor(QString::fromStdString(name));
    if (name == "base") return tint;
    if (name == "shade") return tint.darker(120);
    if (name == "shine") return tint.lighter(125);
    if (name == "line") return tint.darker(165);
    throw std::invalid_argument("Unknown colour name in a drawing: " + name);
}

void PaintPaper(QPainter& painter, const PaperShape& shape, const std::function<QColor(const std::string&)>& colorOf) {
    const appearance::DrawnPath& source = shape.Source;
    // Opacity, brush and pen stay set on the painter afterwards.
    painter.setOpacity(source.Opacity);
    painter.setBrush(source.Fill.empty() ? QBrush() : QBrush(colorOf(source.Fill)));
    painter.setPen(source.Line.empty()
                       ? QPen(Qt::NoPen)
                       : QPen(colorOf(source.Line), source.Width, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
    painter.drawPath(shape.Path);
}
