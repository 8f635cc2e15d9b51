/*
 * Keeps one head's pose and newest image, and asks the studio for another when the text key of
 * size, look, clip and beat no longer matches. SetLook and SetClip change what is wanted, and
 * Advance moves the beat and the pose on.
 */
#include "window/faces/HeadSitting.h"

#include "engine/Runtime.h"
#include "game/ui/appearance3d/Face3D.h"

void HeadSitting::SetLook(const QString& look, int age, Genders gender) {
    _model = heads::FromPictureText(look.toStdString(), age, gender);
    _look = QString("%1 %2 ").arg(age).arg(static_cast<int>(gender)) + look;
    if (!_rhythm) _rhythm = static_cast<unsigned>(qHash(look, 0));
}

void HeadSitting::SetClip(const QString& clip, double now) {
    _clip = clip;
    // The fade starts from the pose of this moment, so changing clips halfway through a fade does
    // not jump.
    _before = _pose;
    _since = now;
}

bool HeadSitting::Advance(double now) {
    const auto beat = static_cast<long>(now * heads::HeadStudio::PicturesASecond);
    if (std::exchange(_beat, beat) == beat) return false;
    const double seconds = now - _since;
    _pose = heads::CrossFade(_before, heads::LivingPose(_clip.toStdString(), seconds, now, _rhythm),
                             static_cast<float>(std::min(seconds / Face3D::Transition, 1.0)));
    return true;
}

const QImage& HeadSitting::Picture(int pixels, bool close, bool alive) {
    // A still head has -1 for its beat, so passing time alone does not redraw it.
    const QString wanted = QString("%1 %2 %3 %4 ").arg(pixels).arg(close).arg(alive ? _beat : -1).arg(_clip) + _look;
    _late = false;
    if (wanted == _drawn) return _picture;
    if (!alive || _beat < 0) _pose = heads::StillPose(_clip.toStdString());
    QImage picture =
        engine::Single<heads::HeadStudio>().Picture(alive ? QString() : wanted, _model, _pose, pixels, close);
    _late = picture.isNull();
    // `_drawn` stays as it was, so the next call asks again.
    if (_late) return _picture;
    _drawn = wanted;
    return _picture = std::move(picture);
}
