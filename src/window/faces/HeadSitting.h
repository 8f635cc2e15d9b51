#pragma once

#include "window/heads/HeadStudio.h"

/// One modelled head in a portrait: what it looks like now, and when that is to be drawn again.
class HeadSitting {
public:
    void SetLook(const QString& look, int age, Genders gender);
    void SetClip(const QString& clip, double now);
    /// Lets time pass for a living head; whether a new picture is due.
    bool Advance(double now);
    /// The newest picture there is. `Late` tells when that is not the one asked for.
    const QImage& Picture(int pixels, bool close, bool alive);
    bool Late() const { return _late; }

private:
    heads::HeadModel _model;
    QString _look, _clip, _drawn; ///< the last one says what `_picture` shows
    heads::HeadPose _pose = heads::StillPose({}), _before = _pose;
    double _since = 0;
    long _beat = -1;
    unsigned _rhythm = 0;
    QImage _picture;
    bool _late = false;
};
