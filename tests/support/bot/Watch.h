#pragma once

#include "engine/Analytics.h"
#include "support/bot/Player.h"

namespace bot {

/// Looks at a life from outside, while it is played: tells the report what was reached, and fails the life when what
/// must always hold does not. Each life gets fresh watches. In a file of `tests/game/<area>/bot/`:
///
///     class GymWatch : public bot::Watch {
///         void OnYear() override { Notes().Figure("physical", ...); }
///         void AfterPress() override { if (...) Fail("a baby lifts weights"); }
///     };
///     REGISTER_WATCH(GymWatch);
class Watch {
public:
    virtual ~Watch() = default;

    /// The program has started, also anew within a life: the time to subscribe, and to say what could be reached.
    virtual void OnStart() {}
    /// While somebody is played, after every press and the frame that follows it.
    virtual void AfterPress() {}
    /// In every scene, for what stands only for a moment. It is called very often.
    virtual void AfterFrame() {}
    virtual void OnPopup(const PopupViewBase&) {}
    virtual void OnAnalytics(const std::string& /*event*/, const engine::Analytics::Parameters&) {}
    /// A year has begun and all that it brought is answered.
    virtual void OnYear() {}
    /// The last page is open; the world still stands.
    virtual void OnDeath() {}

    using Maker = std::unique_ptr<Watch> (*)();
    static std::vector<Maker>& Makers();

protected:
    Character& Me() const { return _player->Me(); }
    Report& Notes() const { return _player->Notes(); }
    void Fail(const std::string& what) const { _player->Fail(what); }

private:
    friend class Player;
    Player* _player = nullptr;
};

} // namespace bot

#define REGISTER_WATCH(Class)                                                                                          \
    [[maybe_unused]] static const bool REFLECT_JOIN(knownWatch_, __COUNTER__) = ::bot::Watch::Makers().emplace_back(   \
        []() -> std::unique_ptr<::bot::Watch> { return std::make_unique<Class>(); })
