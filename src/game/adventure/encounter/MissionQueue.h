#pragma once

#include "game/ui/popups/ShowPopup.h"

#include <string>

namespace Adventure {

/// The popups of one hike or trip. While its queue is open no other popup comes and no day passes, so every way out
/// ends in `Complete`, `Close` or `Abandon`.
class MissionQueue {
public:
    explicit MissionQueue(std::string id = {}) : _id(std::move(id)) {}
    const std::string& Id() const { return _id; }

    /// Takes a new id, unless popups are under way: then what follows belongs to them.
    void Begin();
    /// Makes the queue anew if it has run out in between.
    template<class Record> void Add(Record popup) const { AddPopup(ShowPopup(std::move(popup))); }
    /// It ends after the popups that it holds.
    void Complete() const;
    /// What OK does under a result.
    void Close() const;
    /// For a mission that cannot be played: says why, and leaves nothing waiting and nobody away.
    void Abandon(const std::string& error) const;

private:
    void AddPopup(ShowPopup popup) const;
    std::string _id;
};

void ReleaseCompanions();

} // namespace Adventure
