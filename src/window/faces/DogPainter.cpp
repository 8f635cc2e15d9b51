/*
 * Turns the name of a sprite into a picture by laying paper shapes over each other from back to
 * front. `Paint` asks `Knows` first, opens a canvas of double size and hands a dog to a
 * `DogSitting`, which paints the body and then the head. Skull and face come from the first
 * parent, ears and coat from the second. Puppies and old dogs reuse the adult's drawings, reshaped
 * or greyed.
 */
#include "DogPainter.h"

#include "engine/Content.h"
#include "engine/Json.h"
#include "engine/Runtime.h"

#include <QPainter>

namespace {

constexpr qreal DogMiddle = DogPainter::Box / 2.0;

QColor Named(const std::string& hex) { return QColor(QString::fromStdString(hex)); }

// The point (x, y) stays where it is. With -1 across around 100, x = 70 lands on 130, which is how
// a side is mirrored.
QTransform ScaledAround(qreal x, qreal y, qreal across, qreal down) {
    return QTransform().translate(x, y).scale(across, down).translate(-x, -y);
}

QColor Greyed(const QColor& color) {
    auto towards = [](float from, float grey) { return from * 0.3f + grey * 0.7f; };
    return QColor::fromRgbF(towards(color.redF(), 0.86f), towards(color.greenF(), 0.85f),
                            towards(color.blueF(), 0.87f));
}

using DogInk = std::function<QColor(const std::string&)>;

// The left factor acts first, so a shape is placed and then mirrored: a shift of 5 to the right on
// one side becomes 5 to the left on the other. Without `Mirror` the loop runs once.
void PaintMirrored(QPainter& painter, const PaperShape& shape, const QTransform& place, const DogInk& colorOf) {
    for (int side = 0; side <= shape.Source.Mirror; ++side) {
        painter.save();
        painter.setTransform(place * ScaledAround(DogMiddle, 0, side ? -1 : 1, 1), true);
        PaintPaper(painter, shape, colorOf);
        painter.restore();
    }
}

/// One dog while it is painted.
struct DogSitting {
    QPainter& Painter;
    const PaperDrawings& Drawings;
    std::string FaceBreed, CoatBreed;
    const DogLooks::Base &Face, &Coat;
    const DogLooks::Pose& Pose;
    bool IsPuppy = false, IsOld = false;
    QPainterPath Head;

    void Paint(bool headOnly) {
        Head = Drawings.value(QString::fromStdString(FaceBreed + "/skull")).at(0).Path;
        if (IsPuppy) {
            // A `HalfWidth` of 45 makes this ellipse 96 wide, from y = 48 to 146. It fills out the
            // skull, which is pressed to 88% around y = 60.
            QPainterPath round;
            round.addEllipse(QPointF(DogMiddle, 97), Face.HalfWidth + 3, 49);
            Head = ScaledAround(DogMiddle, 60, 1, 0.88).map(Head).united(round);
        }
        if (!headOnly) PaintBody();
        // Comes after the body, which must not tilt. The transform added last acts first: the head
        // turns around (100, 140) and only then shrinks towards the bottom of the box.
        Painter.setTransform(ScaledAround(DogMiddle, 200, IsPuppy ? 0.93 : 1, IsPuppy ? 0.9 : 1), true);
        Painter.translate(DogMiddle, 140);
        Painter.rotate(Pose.Tilt);
        Painter.translate(-DogMiddle, -140);
        PaintHead();
    }

    void PaintBody() {
        const qreal width = (Face.Chest + Coat.Chest) / 2 * (IsPuppy ? 0.82 : 1);
        const QTransform place = ScaledAround(DogMiddle, 200, width, IsPuppy ? 0.9 : 1);
        Add("chest", place);
        Add("collar", place, [this](const std::string& name) { return PaperColor(name, Named(Pose.Collar)); });
    }

    void PaintHead() {
        // Ears keep to the side of whatever skull they are on; a puppy has yet to grow into them.
        const qreal ear = IsPuppy ? 1.12 : 1;
        // With a `HalfWidth` of 50 for the coat and 45 for the face, an adult's ears move 5 to the
        // right, onto the narrower skull; a mirrored copy moves 5 to the left.
        const QTransform ears = ScaledAround(DogMiddle - Coat.HalfWidth * 0.6, 62, ear, ear) *
                                QTransform::fromTranslate(Coat.HalfWidth - Face.HalfWidth, 0);
        Add(CoatBreed + "/ruff");
        Add(CoatBreed + "/standingEars", ears);
        PaintPaper(Painter, {Drawings.value(QString::fromStdString(FaceBreed + "/skull")).at(0).Source, Head},
                   [this](const std::string& name) { return ColorOf(name); });
        Add(FaceBreed + "/markings", QTransform::fromTranslate(0, IsPuppy ? 4 : 0));
        PaintMuzzle();
        for (const qreal side : {-1, 1}) PaintEye(side);
        Add(CoatBreed + "/hangingEars", ears);
        Add(CoatBreed + "/topknot");
    }

    void PaintMuzzle() {
        const QTransform place = IsPuppy ? ScaledAround(DogMiddle, 122, 0.84, 0.68) : QTransform();
        // The shift to the mouth comes before the squeeze, so a `MouthY` of 132 ends at 122 + 10 *
        // 0.68 = 128.8 in a puppy.
        const QTransform atMouth = QTransform::fromTranslate(0, Face.MouthY) * place;
        auto colorOf = [this](const std::string& name) {
            return IsOld && name[0] != '#' ? Greyed(ColorOf(name)) : ColorOf(name);
        };
        if (IsOld) Add("greyMuzzle", atMouth);
        Add(FaceBreed + "/chin", place, colorOf);
        // Must stay between the two: it covers the chin and is covered by the muzzle.
        if (Pose.Tongue) Add("tongue", atMouth);
        Add(FaceBreed + "/muzzle", place, colorOf);
    }

    void PaintEye(qreal side) {
        const qreal size = IsPuppy ? Face.EyeSize * 0.7 + 0.6 : Face.EyeSize;
        // Halves the differences between breeds: 88 becomes 96 and 80 becomes 92.
        const qreal y = IsPuppy ? Face.EyeY * 0.5 + 52 : Face.EyeY;
        const auto place = QTransform().translate(DogMiddle + side * (Face.EyeX + 2 * IsPuppy), y).scale(size, size);
        Add("eye", place);
        if (IsOld) Add("greyBrow", place);
    }

    QColor ColorOf(const std::string& name) const {
        // A shade of 100 keeps the coat as it is. At 125 a brightness of 200 falls to 160, and
        // that of "edge" to 125; "second" takes no shade.
        const QColor coat = Named(Coat.Coat).darker(Pose.Shade);
        return name == "second" ? Named(Face.Second) : name == "edge" ? coat.darker(128) : PaperColor(name, coat);
    }

    void Add(const std::string& drawing, const QTransform& place = {}, DogInk colorOf = {}) {
        if (!colorOf) colorOf = [this](const std::string& name) { return ColorOf(name); };
        // An unknown drawing gives an empty list and paints nothing, so a breed can do without a
        // ruff or a topknot.
        for (const PaperShape& shape : Drawings.value(QString::fromStdString(drawing))) {
            Painter.save();
            // Set before `place` is applied, so shifted markings are still cut at the edge of the
            // head itself.
            if (shape.Source.OnHead) Painter.setClipPath(Head);
            PaintMirrored(Painter, shape, place, colorOf);
            Painter.restore();
        }
    }
};

} // namespace

DogPainter::DogPainter() {
    const std::string breeds = "looks/drawings/dogs/breeds.json";
    _looks = json::Read<DogLooks>(engine::Single<engine::Content>().Read(breeds), json::Form::Authored, breeds);
    ReadPaperDrawings("looks/drawings/dogs/parts.json", _drawings);
}

std::vector<std::string> DogPainter::ParentsOf(const QString& breed) const {
    const std::string name = breed.toStdString();
    if (_looks.Breeds.contains(name)) return {name, name};
    return _looks.Mixes.contains(name) ? _looks.Mixes.at(name) : std::vector<std::string>();
}

bool DogPainter::Knows(const QString& sprite) const {
    // "dog:Corgi/Old/2" gives Corgi, Old and 2. The age is not checked here: whatever is neither
    // Puppy nor Old is painted as an adult.
    const QStringList words = sprite.mid(4).split('/');
    if (sprite.startsWith("cup:"))
        return words.size() == 2 && _looks.Metals.contains(words[0].toStdString()) &&
               _drawings.contains("cup/" + words[1]);
    return sprite.startsWith("dog:") && words.size() == 3 && ParentsOf(words[0]).size() == 2 &&
           words[2].toUInt() < _looks.Poses.size();
}

QImage DogPainter::Paint(const QString& sprite, QSize pixels, bool headOnly) const {
    // The lookups below rely on this, as `at` throws for a missing key and `Poses` is indexed
    // without a check.
    if (!Knows(sprite)) return {};
    // Markings are cut off at the edge of the head, and a cut has no soft edge: paint large, then shrink.
    QImage picture(pixels * 2, QImage::Format_ARGB32_Premultiplied);
    picture.fill(Qt::transparent);
    QPainter painter(&picture);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.scale(qreal(picture.width()) / Box, qreal(picture.height()) / Box);
    const QStringList words = sprite.mid(4).split('/');
    if (sprite.startsWith("cup:")) {
        const QColor metal = Named(_looks.Metals.at(words[0].toStdString()));
        for (const PaperShape& shape : _drawings.value("cup/" + words[1]))
            PaintMirrored(painter, shape, {}, [&](const std::string& name) { return PaperColor(name, metal); });
    } else {
        if (headOnly) painter.setTransform(ScaledAround(DogMiddle, 20, 1.1, 1.1), true);
        const std::vector<std::string> parents = ParentsOf(words[0]);
        DogSitting{painter,
                   _drawings,
                   parents[0],
                   parents[1],
                   _looks.Breeds.at(parents[0]),
                   _looks.Breeds.at(parents[1]),
                   _looks.Poses[words[2].toUInt()],
                   words[1] == "Puppy",
                   words[1] == "Old"}
            .Paint(headOnly);
    }
    painter.end();
    return picture.scaled(pixels, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
}
