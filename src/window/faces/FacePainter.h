#pragma once

#include "game/model/looks/FacePicture.h"

#include <QBrush>
#include <QPainterPath>
#include <QPen>
#include <unordered_map>

class QPainter;

/// A piece of a face in its final place and colour.
struct FacePiece {
    QPainterPath Path;
    QBrush Fill;
    QPen Line;
    float Opacity = 1;
};

/// A face made ready for painting. Eyes and brows move between `Behind` and `Middle`, the mouth between `Middle` and
/// `Front`.
struct ReadyFace {
    appearance::FacePicture Picture;
    QPainterPath Head; ///< its outline
    QColor Skin;
    std::vector<FacePiece> BackHair, Body, Behind, Middle, FrontHair, Front;
};

/// Paints faces from drawings that are kept as data. Everything is measured in a 200 x 200 box.
class FacePainter {
public:
    /// The drawings must outlive the painter.
    explicit FacePainter(const appearance::Drawings& drawings);

    ReadyFace Prepare(const appearance::FacePicture& picture) const;
    /// Paints the box at the painter's origin; scale the painter to the size wanted. Without the body the head fills
    /// the box.
    void Paint(QPainter& painter, const ReadyFace& face, const appearance::FacePose& pose, bool withBody) const;

private:
    struct Shape {
        const appearance::DrawnPath* Source;
        QPainterPath Path;
    };
    using Shapes = std::vector<Shape>;
    struct Ink {
        QColor Tint, Skin;
        bool OnSkin = false;
        double Thickness = 1;
    };

    const Shapes* Find(const std::string& drawing, const std::string& attachment) const;
    void Add(std::vector<FacePiece>& pieces, const Shapes& shapes, const QTransform& place, const Ink& ink,
             const QPainterPath& head) const;
    void TuckHairUnderHat(ReadyFace& face) const;
    void PaintEyes(QPainter& painter, const ReadyFace& face, const appearance::FaceLayer& layer,
                   const appearance::FacePose& pose) const;
    void PaintBrows(QPainter& painter, const ReadyFace& face, const appearance::FaceLayer& layer,
                    const appearance::FacePose& pose) const;
    void PaintMouth(QPainter& painter, const ReadyFace& face, const appearance::FaceLayer& layer,
                    const appearance::FacePose& pose) const;
    /// A mood's blush lies under the eyes ("Flush"), its tears and hearts over everything ("Extra").
    void PaintExtra(QPainter& painter, const ReadyFace& face, const appearance::FacePose& pose,
                    const char* attachment) const;

    std::unordered_map<std::string, Shapes> _drawings;
};
