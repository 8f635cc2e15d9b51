#pragma once

#include "game/dating/standin/Town.h"
#include "game/dating/standin/TownsfolkSettings.h"

namespace DatingSim {

/// Moves the characters of the town: they hear what is done to them, note what they will do about it, and do it when it
/// is due. They understand nothing, and no line of theirs claims to.
class Townsfolk {
public:
    /// Those who have no account yet get one.
    Townsfolk(Town& town, engine::Random& chance);

    /// In unix seconds; none when nobody has plans.
    std::optional<std::int64_t> NextDue();
    /// The first thing that is due. It is struck off also when it has been refused.
    void DoNext();
    void OnOnline(Town::Id player);
    static bool IsOnline(Town::Id folk);

private:
    /// Stored by number.
    enum class Deed { Admire, Read, Heart, Open, Answer, Thank, LikeBack, Flower };
    enum class Heard { Words, Question, Emoji };
    using Id = Town::Id;

    void Plan(Deed deed, Id folk, Id player, const Range& wait, std::int64_t about = 0);
    bool IsPlanned(Deed deed, Id folk, Id player);
    void Do(Deed deed, Id folk, Id player, std::int64_t about);

    void OnLiking(Id player, Id folk);
    void OnMessage(Id folk, const MessageEntry& message);
    void Admire(Id player);
    void Answer(const Townsperson& person, Id player, Heard heard);
    bool MaySpeak(Id folk, Id player);
    /// A line of that kind which this player has not had from them, or not for a week; none when all are used.
    std::optional<std::string> TakeLine(Id folk, Id player, const std::string& kind, bool inOrder = false);
    bool Say(Id folk, Id player, const std::string& kind, bool inOrder = false);

    Town& _town;
    engine::Database& _data;
};

} // namespace DatingSim
