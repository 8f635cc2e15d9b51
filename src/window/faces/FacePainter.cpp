/*
 * Turns a face described as layers into coloured paths and paints them in a given pose. The
 * constructor parses the drawings' path data, and Prepare then fits, colours and clips what does
 * not depend on the pose and sorts it into stacks. Paint lays these stacks down from back to front
 * and builds eyes, brows and mouth in between, since those follow the pose. The drawings are
 * measured for the `Model` head, so each placement stretches or shifts them by how far the real
 * head differs from it. A ReadyFace is not changed by painting, so one can serve for many poses.
 */
#include "window/faces/FacePainter.h"

#include "window/faces/SvgPath.h"

#include <QPainter>
#include <algorithm>

using namespace appearance;

namespace {

/// The head that every drawing was made for.
const HeadShape Model;

const QColor LashColor(0x2E, 0x22, 0x38);

// The alpha goes along here, while Blend gives an opaque colour whatever it gets.
QColor ToQt(const Color& color) { return QColor::fromRgbF(color.R, color.G, color.B, color.A); }

// A share of 0 gives `below`, 1 gives `above`, and 0.25 goes a quarter of the way in each channel.
QColor Blend(const QColor& below, const QColor& above, float share) {
    auto mix = [share](float a, float b) { return a + (b - a) * share; };
    return QColor::fromRgbF(mix(below.redF(), above.redF()), mix(below.greenF(), above.greenF()),
                            mix(below.blueF(), above.blueF()));
}

/// A light rose, which shows on what is too dark for a darker line.
const QColor PaleLine(0xD9, 0x9C, 0x88);
// Lightness is the mean of the strongest and the weakest channel. LashColor has (56 + 34) / 2 = 45
// of 255, about 0.18, and is dark; PaleLine has about 0.69 and is not.
bool IsDark(const QColor& ground) { return ground.lightnessF() < 0.42f; }

// The touch of red keeps the shade from looking grey, as a merely darker skin colour would.
QColor SkinShade(const QColor& skin) { return Blend(skin.darker(116), QColor(0xD0, 0x45, 0x3A), 0.12f); }
/// Dark skin needs a stronger line to show one.
QColor SkinLine(const QColor& skin) {
    // From lightness 0.5 up the factor stays at 155. At 0.25 the depth is 0.25, which adds 105 and
    // gives 260.
    const float depth = std::max(0.f, 0.5f - skin.lightnessF());
    return Blend(skin.darker(155 + static_cast<int>(depth * 420)), QColor(0xA0, 0x30, 0x30), 0.13f);
}
/// `strength` 0 is a plain line, 1 the lips' own colour, 2 all of the tint.
QColor Lips(const QColor& skin, const QColor& tint, float strength) {
    // On dark skin the line starts from PaleLine, and strength 2 mixes in no more than 0.4 of the
    // tint.
    if (IsDark(skin)) return Blend(PaleLine, tint, 0.2f * strength);
    // The darker the skin, the darker the lips must be to stand out: lightness 0.5 gives a depth
    // of 0.25 and a factor of 108 + 60 = 168.
    const float depth = std::max(0.f, 0.75f - skin.lightnessF());
    const QColor own = Blend(skin, tint, 0.42f).darker(108 + static_cast<int>(depth * 240));
    // The two blends meet at strength 1, where both give `own`, so there is no jump. Strength 1.5
    // lies halfway between `own` and the darkened tint.
    return strength <= 1 ? Blend(SkinLine(skin), own, strength)
                         : Blend(own, tint.darker(100 + static_cast<int>(depth * 60)), strength - 1);
}
/// What shows of a mouth in a full beard: pale in a dark one, dark in a pale one.
QColor LipsInBeard(const QColor& beard) { return IsDark(beard) ? PaleLine : QColor(0x6B, 0x3A, 0x32); }

// For these attachments the tint is skin, so "shade" and "line" take the reddish skin versions and
// not a plain darker colour.
bool IsSkin(const std::string& attachment) {
    for (const char* part : {"Neck", "Ears", "Head", "Nose", "Wrinkles", "Freckles"})
        if (attachment == part) return true;
    return false;
}

/// The colour that a drawing asks for by name.
QColor ColorOf(const std::string& name, const QColor& base, const QColor& skin, bool onSkin) {
    // An empty name would fall through to the exception, so callers turn an empty fill or line
    // into no brush or no pen before they ask.
    if (name[0] == '#') return QColor(QString::fromStdString(name));
    if (name == "base") return base;
    if (name == "shade") return onSkin ? SkinShade(base) : base.darker(122);
    // Lightening multiplies the brightness, which hardly shows on a dark colour, hence the larger
    // factor there.
    if (name == "shine") return base.lighter(base.lightnessF() < 0.3f ? 145 : 112);
    if (name == "line") return onSkin ? SkinLine(base) : base.darker(155);
    if (name == "lash") return LashColor;
    if (name == "skin") return skin;
    if (name == "skinShade") return SkinShade(skin);
    if (name == "skinLine") return SkinLine(skin);
    throw std::invalid_argument("Unknown colour name in a drawing: " + name);
}

/// Scales around a point and brings that point to another place.
QTransform Place(QPointF from, QPointF to, double scaleX = 1, double scaleY = 1) {
    // The shift makes up for what scaling does to `from`. With `from` at y 97, `to` at y 100 and
    // scale 1.14, y 97 becomes 110.58 - 110.58 + 100 = 100.
    return QTransform(scaleX, 0, 0, scaleY, to.x() - from.x() * scaleX, to.y() - from.y() * scaleY);
}

// In a product of transforms the left one works first, so the flip comes after the placing: what
// was placed at x 130 lands at x 70.
QTransform Mirrored(const QTransform& place) { return place * QTransform(-1, 0, 0, 1, 200, 0); }

/// Where the drawings of an attachment go on this head.
QTransform Fit(const std::string& attachment, const HeadShape& head) {
    // Each case picks a point that must land exactly and, where needed, a second one that sets the
    // scale.
    const double wide = head.HalfWidth / Model.HalfWidth;
    // Crown lands on crown and middle on middle, so hair and hats stay in line with both on taller
    // or flatter heads.
    if (attachment == "BackHair" || attachment == "FrontHair" || attachment == "Hat")
        return Place({100, Model.Crown}, {100, head.Crown}, wide,
                     (head.Middle - head.Crown) / (Model.Middle - Model.Crown));
    // The chin is the fixed point, and the height scale brings the model's mouth line onto this
    // head's mouth line.
    if (attachment == "Beard")
        return Place({100, Model.Chin}, {100, head.Chin}, wide,
                     (head.Chin - head.MouthY) / (Model.Chin - Model.MouthY));
    // These stretch sideways with the neck and keep their heights.
    if (attachment == "Clothes" || attachment == "Collar" || attachment == "Scarf")
        return Place({100, 0}, {100, 0}, head.Neck / Model.Neck);
    if (attachment == "Nose") return QTransform::fromTranslate(0, head.NoseY - Model.NoseY);
    // Drawn on the right half, they move outward by the extra half width. A mirrored copy is
    // flipped after this shift, so it moves outward as well: 3 units wider means +3 on the right
    // and -3 on the left.
    if (attachment == "Ears" || attachment == "Earrings")
        return QTransform::fromTranslate(head.HalfWidth - Model.HalfWidth, head.EyeY - Model.EyeY);
    // Whatever is left follows the eyes: x 100 + Model.EyeX lands on 100 + head.EyeX, and heights
    // shift without being scaled.
    return Place({100, Model.EyeY}, {100, head.EyeY}, head.EyeX / Model.EyeX);
}

// Four curves run clockwise from the crown over right side, chin and left side. Their handles lie
// level at crown and chin and upright at the sides, so the joints are smooth. `Jaw` is the reach
// of the handles at the chin: more of it makes the lower face broader.
QPainterPath HeadOutline(const HeadShape& head) {
    const double width = head.HalfWidth, left = 100 - width, right = 100 + width;
    const double above = head.Crown + (head.Middle - head.Crown) * 0.38;
    const double below = head.Middle + (head.Chin - head.Middle) * 0.62;
    QPainterPath path(QPointF(100, head.Crown));
    path.cubicTo(100 + width * 0.62, head.Crown, right, above, right, head.Middle);
    path.cubicTo(right, below, 100 + head.Jaw, head.Chin, 100, head.Chin);
    path.cubicTo(100 - head.Jaw, head.Chin, left, below, left, head.Middle);
    path.cubicTo(left, above, 100 - width * 0.62, head.Crown, 100, head.Crown);
    path.closeSubpath();
    return path;
}

/// The neck down to the collar, or only the shadow that the chin throws on it.
QPainterPath Neck(const HeadShape& head, bool shadow) {
    // Both forms share the top edge and the sides, so the shadow fits on the neck without a gap.
    const double left = 100 - head.Neck, right = 100 + head.Neck;
    QPainterPath path(QPointF(left, 140));
    if (shadow) {
        path.lineTo(left, 160);
        // A lower chin pulls the shadow down by half as much. With the chin at 160 the handle is
        // at 174 and the middle of the curve at 167.
        path.quadTo(100, head.Chin + 14, right, 160);
    } else {
        path.lineTo(left, 166);
        path.cubicTo(left, 181, right, 181, right, 166);
    }
    path.lineTo(right, 140);
    path.closeSubpath();
    return path;
}

QPainterPath Ellipse(QPointF centre, double rx, double ry) {
    QPainterPath path;
    path.addEllipse(centre, rx, ry);
    return path;
}

QPen Pen(const QColor& color, double width) { return QPen(color, width, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin); }

FacePiece Filled(QPainterPath path, const QColor& color, float opacity = 1) {
    return {std::move(path), color, QPen(Qt::NoPen), opacity};
}

// Later pieces cover earlier ones. The opacity replaces the painter's own and is set back to 1 at
// the end, so that what is painted next does not inherit the last piece's.
void PaintPieces(QPainter& painter, const std::vector<FacePiece>& pieces) {
    for (const FacePiece& piece : pieces) {
        painter.setOpacity(piece.Opacity);
        painter.setPen(piece.Line);
        painter.setBrush(piece.Fill);
        painter.drawPath(piece.Path);
    }
    painter.setOpacity(1);
}

} // namespace

FacePainter::FacePainter(const Drawings& drawings) {
    // Each shape points into the caller's drawings and does not copy them. An entry arises with
    // its first path, so a drawing without paths is not found at all and a list that is found has
    // at least one shape. Path data that cannot be read throws out of the constructor.
    for (const auto& [name, drawing] : drawings)
        for (const DrawnPath& path : drawing) _drawings[name].push_back({&path, ReadSvgPath(path.Path)});
}

const FacePainter::Shapes* FacePainter::Find(const std::string& drawing, const std::string& attachment) const {
    // The key joins both names, as in "happy/Eyes". Null means that there is no such drawing, and
    // callers then leave that part out.
    auto found = _drawings.find(drawing + "/" + attachment);
    return found == _drawings.end() ? nullptr : &found->second;
}

// Turns the shapes of one drawing into finished pieces at the end of `pieces`. `place` moves the
// outlines, `ink` settles colours and line width, and `head` is the outline that shapes marked
// OnHead are cut to.
void FacePainter::Add(std::vector<FacePiece>& pieces, const Shapes& shapes, const QTransform& place, const Ink& ink,
                      const QPainterPath& head) const {
    for (const Shape& shape : shapes) {
        const DrawnPath& source = *shape.Source;
        // Such a shape is an area for TuckHairUnderHat and not something to be seen.
        if (source.Fill == "cut") continue;
        FacePiece piece;
        piece.Path = place.map(shape.Path);
        // A flip turns the direction of a path round. Reversing it again makes both halves run the
        // same way; otherwise they would cancel out under the winding fill and leave a hole where
        // they overlap.
        if (source.Mirror) piece.Path.addPath(Mirrored(place).map(shape.Path).toReversed());
        // This comes after the mirroring so that both halves are cut.
        if (source.OnHead) piece.Path = piece.Path.intersected(head);
        auto color = [&](const std::string& name) { return ColorOf(name, ink.Tint, ink.Skin, ink.OnSkin); };
        piece.Fill = source.Fill.empty() ? QBrush(Qt::NoBrush) : QBrush(color(source.Fill));
        // The path is already mapped, so stretching it does not widen its line; only Thickness
        // does.
        piece.Line = source.Line.empty() ? QPen(Qt::NoPen) : Pen(color(source.Line), source.Width * ink.Thickness);
        piece.Opacity = source.Opacity;
        pieces.push_back(std::move(piece));
    }
}

// Does the work that need not be repeated for each pose. The order of the layers is kept within
// each stack, while the stacks themselves settle what lies over what.
ReadyFace FacePainter::Prepare(const FacePicture& picture) const {
    ReadyFace face;
    face.Picture = picture;
    const HeadShape& head = face.Picture.Head;
    face.Head = HeadOutline(head);
    // Skin and outline must be known before the main loop, because a layer listed ahead of the
    // head may already ask for them. With several head layers the last one counts.
    for (const FaceLayer& layer : picture.Layers)
        if (layer.Attachment == "Head") face.Skin = ToQt(layer.Tint);

    for (const FaceLayer& layer : picture.Layers) {
        const std::string& at = layer.Attachment;
        if (at == "Eyes" || at == "Brows" || at == "Mouth") continue; // these move
        const bool body = at == "Clothes" || at == "Neck" || at == "Collar" || at == "Scarf";
        const bool middle = at == "Nose" || at == "Beard";
        const bool front = at == "Piercing" || at == "Glasses" || at == "Hat";
        // What matches none of the names goes to `Behind`, among it the head itself and the ears.
        auto& pieces = at == "BackHair"    ? face.BackHair
                       : at == "FrontHair" ? face.FrontHair
                       : body              ? face.Body
                       : middle            ? face.Middle
                       : front             ? face.Front
                                           : face.Behind;

        const QColor tint = ToQt(layer.Tint);
        // The shoulders are read as they stand, without Fit, and lie beneath the drawing of the
        // clothes.
        if (at == "Clothes") pieces.push_back(Filled(ReadSvgPath(head.Shoulders), tint));
        if (at == "Neck") {
            pieces.push_back(Filled(Neck(head, false), tint));
            // The shadow must follow the neck, or the neck would cover it.
            pieces.push_back(Filled(Neck(head, true), SkinShade(tint)));
        }
        if (at == "Head") {
            pieces.push_back(Filled(face.Head, tint));
            // The same blush looks stronger on darker skin, so it is capped there: Cheeks of 0.4
            // becomes 0.22 below lightness 0.5 and stays 0.4 above.
            const float strength = tint.lightnessF() < 0.5f ? std::min(0.22f, head.Cheeks) : head.Cheeks;
            for (int side : {-1, 1})
                pieces.push_back(Filled(
                    Ellipse({100.0 + side * (head.EyeX + 9), head.EyeY + 19.0}, head.CheekWidth, head.CheekHeight),
                    QColor::fromRgbF(0.93f, 0.33f, 0.33f), strength));
        }
        const Shapes* shapes = Find(layer.Drawing, at);
        // A layer without a drawing still keeps the basic shapes added above, so a plain head or
        // neck shows.
        if (!shapes) continue;
        // The layer's own scale and offset work after Fit and around the middle of the box. An x
        // of 120 after Fit, scaled by 1.5, becomes 130 before the offset is added, and the offset
        // itself is not stretched.
        const QTransform place = Fit(at, head) * Place({100, 100}, {100.0 + layer.Offset.X, 100.0 + layer.Offset.Y},
                                                       layer.Scale.X, layer.Scale.Y);
        if (at == "FrontHair") // throws a shadow on the forehead: the same shape a little lower
            for (const Shape& shape : *shapes)
                if (shape.Source->Fill == "base" && shape.Source->Opacity == 1) {
                    QPainterPath shadow = place.map(shape.Path).translated(0, 4);
                    if (shape.Source->Mirror)
                        shadow.addPath(Mirrored(place).map(shape.Path).toReversed().translated(0, 4));
                    // Added ahead of the hair, which then covers all but the lowest strip. The cut
                    // to the head keeps the shadow from hanging in the air beside the face.
                    pieces.push_back(Filled(shadow.intersected(face.Head), SkinShade(face.Skin)));
                }
        // Marks where this layer's own pieces begin, so the recolouring below leaves alone what
        // other layers have put in the same stack.
        const std::size_t before = pieces.size();
        Add(pieces, *shapes, place, {tint, face.Skin, IsSkin(at)}, face.Head);
        if (at == "Nose" && IsDark(face.Skin))
            for (std::size_t i = before; i < pieces.size(); ++i)
                if (pieces[i].Line.style() != Qt::NoPen) pieces[i].Line.setColor(PaleLine);
    }
    // This waits for all layers, since a hat may be listed before the hair that it presses down.
    TuckHairUnderHat(face);
    return face;
}

// Shortens both hair stacks to what a hat leaves in view. It changes the finished pieces, so it
// belongs after the loop in Prepare.
void FacePainter::TuckHairUnderHat(ReadyFace& face) const {
    for (const FaceLayer& layer : face.Picture.Layers) {
        const Shapes* hat = layer.Attachment == "Hat" ? Find(layer.Drawing, "Hat") : nullptr;
        // A hat asks for this by having a "cut" shape in first place, which marks the area where
        // hair stays visible. Other hats leave the hair whole.
        if (!hat || hat->front().Source->Fill != "cut") continue;
        const QPainterPath shown = Fit("Hat", face.Picture.Head).map(hat->front().Path);
        for (auto* hair : {&face.BackHair, &face.FrontHair}) {
            // Strands and shine would end in the air where they are cut.
            std::erase_if(*hair, [&](const FacePiece& piece) {
                return piece.Fill.style() == Qt::NoBrush && !shown.contains(piece.Path.boundingRect());
            });
            // The hair's shadow on the forehead is in this stack too and is cut along with it.
            for (FacePiece& piece : *hair)
                if (piece.Fill.style() != Qt::NoBrush) piece.Path = piece.Path.intersected(shown);
        }
    }
}

// Builds and paints one eye after the other. Each may use a different drawing, and a lowered lid
// needs a clip of its own.
void FacePainter::PaintEyes(QPainter& painter, const ReadyFace& face, const FaceLayer& layer,
                            const FacePose& pose) const {
    const HeadShape& head = face.Picture.Head;
    const double rx = head.EyeWidth * layer.Scale.X, ry = head.EyeHeight * layer.Scale.Y;
    const double scaleX = rx / Model.EyeWidth, scaleY = ry / Model.EyeHeight;
    const QPointF model(100 + Model.EyeX, Model.EyeY);
    // In these three moods the eyes keep the layer's own drawing; any other mood names a drawing
    // that replaces it.
    const bool wide = pose.Eyes == "wide", own = wide || pose.Eyes == "open" || pose.Eyes == "wink";
    std::vector<FacePiece> pieces;
    for (int side : {-1, 1}) {
        const QPointF centre(100 + side * (head.EyeX + layer.Offset.X), head.EyeY + layer.Offset.Y);
        // The place is worked out on the right half for both eyes, then flipped for the left.
        // Centres at 70 and 130 both give 200 - 70 = 130, and the flip brings the left one back to
        // 70.
        const QTransform right =
            Place(model, {200 - std::min(centre.x(), 200 - centre.x()), centre.y()}, scaleX, scaleY);
        const QTransform turned = side > 0 ? right : Mirrored(right);
        // The eye on the right half winks. Past a lid of 0.75 an eye changes to the "shut"
        // drawing, and `open` is what remains: the layer's own drawing, which alone follows gaze
        // and lid.
        const bool wink = pose.Eyes == "wink" && side > 0, shut = own && !wink && pose.Lid > 0.75f,
                   open = own && !wink && !shut;
        // A wink with the lid at 0.8 takes "happy" on the right and "shut" on the left; with the
        // lid at 0 the left keeps its own drawing.
        const Shapes* shapes = Find(wink ? "happy" : shut ? "shut" : own ? layer.Drawing : pose.Eyes, "Eyes");
        if (!shapes) continue;

        pieces.clear();
        // The ground goes in first so that the eye's shapes lie on it.
        if (wide && open)
            pieces.push_back(
                {Ellipse(centre, rx * 1.42, ry * 1.28), QBrush(Qt::white), Pen(SkinLine(face.Skin), 1.6), 1});
        else if (open && face.Skin.lightnessF() < 0.5f) // dark eyes stand out from dark skin by a lighter lid
            pieces.push_back(Filled(Ellipse(centre, rx * 1.3, ry * 1.2), face.Skin.lighter(118)));
        for (const Shape& shape : *shapes) {
            const DrawnPath& source = *shape.Source;
            const bool lash = open && source.Line == "lash";
            // Open eyes show lashes only at rest, as they would not fit a widened eye or a moving
            // lid. Lash lines of closed eyes are not affected, because `lash` needs an open eye.
            if (lash && (head.Lashes == 0 || wide || pose.Lid > 0)) continue;
            // A Still shape is not flipped, so it sits on the same side in both eyes, as a
            // reflected light does.
            QTransform place = source.Still ? Place(model, centre, scaleX, scaleY) : turned;
            // The gaze is added after the flip, so both eyes move the same way. Wide eyes also
            // shrink around their centre, which leaves more white around them.
            if (open && !lash)
                place *= Place(centre, centre + QPointF(pose.Gaze.X, pose.Gaze.Y), wide ? 0.88 : 1, wide ? 0.88 : 1);
            const QColor tint = ToQt(layer.Tint);
            auto color = [&](const std::string& name) {
                // A closed eye is mostly line, and the dark lash colour would be lost on dark
                // skin.
                return name == "lash" && !open && IsDark(face.Skin) ? PaleLine : ColorOf(name, tint, face.Skin, false);
            };
            pieces.push_back({place.map(shape.Path),
                              source.Fill.empty() ? QBrush(Qt::NoBrush) : QBrush(color(source.Fill)),
                              source.Line.empty() ? QPen(Qt::NoPen)
                                                  : Pen(color(source.Line), source.Width * (lash ? head.Lashes : 1)),
                              source.Opacity});
        }
        if (open && pose.Lid > 0) { // the eye ends at the edge of its lid
            // The lid runs from the top of the eye at 0 to its centre at 0.5. With the centre at
            // 90, ry 10 and a lid of 0.25 the edge is at 90 - 10 + 5 = 85.
            const double edge = centre.y() - ry + 2 * ry * pose.Lid;
            painter.save();
            // Intersecting respects a clip that the painter already has. The restore below lifts
            // this one again, so the lid's line is not cut by it.
            painter.setClipRect(QRectF(centre.x() - 30, edge, 60, 60), Qt::IntersectClip);
            PaintPieces(painter, pieces);
            painter.restore();
            QPainterPath lid(QPointF(centre.x() - rx - 1.5, edge + 0.5));
            lid.quadTo(centre.x(), edge - 1.5, centre.x() + rx + 1.5, edge + 0.5);
            // The eye is already painted, so its pieces give way to the lid's line and the call
            // below paints just that.
            pieces.assign(1, {lid, QBrush(Qt::NoBrush), Pen(LashColor, 2.6), 1});
        }
        PaintPieces(painter, pieces);
    }
}

void FacePainter::PaintBrows(QPainter& painter, const ReadyFace& face, const FaceLayer& layer,
                             const FacePose& pose) const {
    const Shapes* shapes = Find(layer.Drawing, "Brows");
    if (!shapes) return;
    const HeadShape& head = face.Picture.Head;
    // Pale brows are darkened more, or they would fade into the face.
    const QColor tint = ToQt(layer.Tint), color = tint.darker(tint.lightnessF() > 0.7f ? 135 : 110);
    // The point of the model's brow that is brought to the head and that the brow turns around.
    const QPointF model(100 + Model.EyeX, Model.EyeY - Model.EyeHeight - Model.BrowGap);
    std::vector<FacePiece> pieces;
    for (int side : {-1, 1}) {
        const BrowPose& brow = side < 0 ? pose.Left : pose.Right;
        const double y = head.EyeY - head.EyeHeight - head.BrowGap - brow.Lift;
        // The brow goes to the origin, turns there and then moves to its place. A positive Turn
        // raises the outer end on both sides, since the left brow is the flipped right one.
        const QTransform place =
            Place(model, {0, 0}) * QTransform().rotate(-brow.Turn) * QTransform::fromTranslate(100 + head.EyeX, y);
        Add(pieces, *shapes, side > 0 ? place : Mirrored(place), {color, face.Skin, false, head.BrowWidth}, face.Head);
    }
    PaintPieces(painter, pieces);
}

// Chooses the lip colour by what lies beneath the mouth, then paints the layer's drawing and the
// pose's drawing over it.
void FacePainter::PaintMouth(QPainter& painter, const ReadyFace& face, const FaceLayer& layer,
                             const FacePose& pose) const {
    const HeadShape& head = face.Picture.Head;
    // A beard counts when an opaque filled piece covers the point just below the mouth, so a
    // moustache or a thin chin beard that misses it leaves the lips as they are. The first such
    // piece lends its colour.
    const auto beard = std::ranges::find_if(face.Middle, [&](const FacePiece& piece) {
        return piece.Opacity == 1 && piece.Fill != Qt::NoBrush && piece.Path.contains(QPointF(100, head.MouthY + 5));
    });
    const bool bearded = beard != face.Middle.end();
    const QColor lips = bearded ? LipsInBeard(beard->Fill.color()) : Lips(face.Skin, ToQt(layer.Tint), head.LipColor);
    // Scale.X widens the mouth about its middle and leaves the height alone; Scale.Y serves below
    // as a factor for the line width.
    const QTransform place =
        Place({100, Model.MouthY}, {100.0 + layer.Offset.X, head.MouthY + layer.Offset.Y}, layer.Scale.X);
    std::vector<FacePiece> pieces;
    // In a beard the layer's own lips are left out and the pose's mouth is drawn in the beard's
    // lip colour.
    for (const std::string& drawing : {bearded ? std::string() : layer.Drawing, pose.Mouth})
        if (const Shapes* shapes = Find(drawing, "Mouth"))
            Add(pieces, *shapes, place,
                {lips, face.Skin, false, layer.Scale.Y * std::max(1.0, 0.7 + 0.3 * head.LipColor)}, face.Head);
    PaintPieces(painter, pieces);
}

void FacePainter::PaintExtra(QPainter& painter, const ReadyFace& face, const FacePose& pose,
                             const char* attachment) const {
    const Shapes* shapes = pose.Extra.empty() ? nullptr : Find(pose.Extra, attachment);
    if (!shapes) return;
    std::vector<FacePiece> pieces;
    // The drift comes after the fitting, so it is the same distance on every head.
    const QTransform place = Fit(attachment, face.Picture.Head) * QTransform::fromTranslate(pose.Drift.X, pose.Drift.Y);
    Add(pieces, *shapes, place, {face.Skin, face.Skin, true}, face.Head);
    PaintPieces(painter, pieces);
}

// Sets up the painter for body and head in turn, then lays down the stacks with the moving parts
// between them. The painter's state is saved and restored around it all.
void FacePainter::Paint(QPainter& painter, const ReadyFace& face, const FacePose& pose, bool withBody) const {
    painter.save();
    painter.setRenderHint(QPainter::Antialiasing);
    if (withBody) { // it stays where it is while the head moves
        const QTransform still = painter.transform();
        // The body follows the head's lift in part: a Lift of 5 moves it by 2.
        painter.translate(0, pose.Lift * 0.4);
        PaintPieces(painter, face.BackHair);
        PaintPieces(painter, face.Body);
        // Without going back, the head would get the body's share on top of its own full lift.
        painter.setTransform(still);
    } else {
        // Enlarges the head and centres it, on top of the transform that the caller has set.
        painter.setTransform(Place({100, 97}, {100, 100}, 1.14, 1.14), true);
    }
    if (pose.Lean != 0) {
        // The head leans around a point at the base of the neck, so it stays joined to the body.
        painter.translate(100, 165);
        painter.rotate(pose.Lean);
        painter.translate(-100, -165);
    }
    painter.translate(0, pose.Lift);
    // Without a body the back hair moves with the head, so it waits for lean and lift.
    if (!withBody) PaintPieces(painter, face.BackHair);

    // Calls the given method for each layer of that attachment, in the order of the layers.
    auto paint = [&](const char* attachment, auto part) {
        for (const FaceLayer& layer : face.Picture.Layers)
            if (layer.Attachment == attachment) (this->*part)(painter, face, layer, pose);
    };
    PaintPieces(painter, face.Behind);
    PaintExtra(painter, face, pose, "Flush");
    paint("Eyes", &FacePainter::PaintEyes);
    paint("Brows", &FacePainter::PaintBrows);
    PaintPieces(painter, face.Middle);
    // The mouth follows the beard in `Middle`, which would otherwise hide it.
    paint("Mouth", &FacePainter::PaintMouth);
    PaintPieces(painter, face.FrontHair);
    PaintPieces(painter, face.Front);
    PaintExtra(painter, face, pose, "Extra");
    painter.restore();
}
