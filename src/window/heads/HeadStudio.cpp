/*
 * Makes a picture of a head by sculpting it into triangles and rasterising them. The studio looks
 * for a kept picture first, then checks the time already spent in this frame, and draws if there
 * is some left. The caller has to take a null picture as "not yet".
 */
#include "window/heads/HeadStudio.h"

#include "window/heads/Rasteriser.h"
#include "window/heads/Sculptor.h"

namespace heads {

QImage DrawHead(const HeadModel& head, const HeadPose& pose, int pixels, bool close) {
    constexpr int Finest = 720; // more than this takes longer than a frame, and shows nothing new
    // Detail is 0.45 up to 40 pixels and reaches 1 at 260.
    const float detail = std::clamp(0.35f + static_cast<float>(pixels) / 400, 0.45f, 1.f);
    return Rasterise(Sculptor(head, pose, detail).Finish(), close ? Camera{2.7f, 0.08f} : Camera{3.35f, 0.1f},
                     std::min(pixels, Finest), 2 * pixels <= Finest);
}

// Pictures are found by `key` alone, so it must tell apart everything that changes the look, size
// included. With an empty key nothing is kept.
QImage HeadStudio::Picture(const QString& key, const HeadModel& head, const HeadPose& pose, int pixels, bool close) {
    if (const QImage* kept = _kept.object(key)) return *kept;
    constexpr qint64 Millisecond = 1'000'000, Allowed = 6 * Millisecond, Pause = 8 * Millisecond;
    if (!_frame.isValid() || _frame.nsecsElapsed() > Pause) _spent = 0; // so long after the last one: another frame
    // The check comes before the drawing, so a head that has been started is finished even if it
    // overruns the allowance.
    if (_spent > Allowed && !Unhurried) return {};

    _frame.start();
    QImage picture = DrawHead(head, pose, pixels, close);
    _spent += _frame.nsecsElapsed();
    // Started again so that the next call measures the gap since this drawing ended.
    _frame.start();
    ++Drawn;
    if (!key.isEmpty()) _kept.insert(key, new QImage(picture), picture.sizeInBytes());
    return picture;
}

} // namespace heads
