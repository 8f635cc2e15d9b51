#pragma once

#include "game/ui/appearance3d/HeadModel.h"

#include <QCache>
#include <QElapsedTimer>
#include <QImage>

namespace heads {

/// `close` shows the head alone, as lists do; else head and shoulders.
QImage DrawHead(const HeadModel& head, const HeadPose& pose, int pixels, bool close);

/// Draws the heads of the window, keeps those that stand still, and sees to it that no frame waits long for them.
class HeadStudio {
public:
    /// How often a living head is drawn.
    static constexpr int PicturesASecond = 15;

    /// None when this frame has drawn enough: ask again in the next. A picture with a `key` is kept.
    QImage Picture(const QString& key, const HeadModel& head, const HeadPose& pose, int pixels, bool close);

    /// For screenshots, which have only one frame.
    bool Unhurried = false;
    int Drawn = 0;

private:
    QCache<QString, QImage> _kept{32 << 20}; ///< bytes
    QElapsedTimer _frame;
    qint64 _spent = 0; ///< nanoseconds of this frame
};

} // namespace heads
