#pragma once

#include <memory>

class Character;

/// Notices that another life is played, be it a new one, a loaded one or an heir's: what waited for the last one must
/// not reach it.
class Succession {
public:
    /// True once for each character that follows another one.
    bool Follows(const std::shared_ptr<Character>& character) {
        const bool follows = _knewOne && !Knows(character);
        _known = character;
        _knewOne = true;
        return follows;
    }
    bool Knows(const std::shared_ptr<Character>& character) const { return _known.lock() == character; }

private:
    std::weak_ptr<Character> _known;
    bool _knewOne = false;
};
