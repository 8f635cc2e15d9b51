#pragma once

#include "game/dating/shell/DatingSimModel.h"
#include "game/dating/standin/StandIn.h"
#include "support/HeadlessGame.h"

/// Gives the running game the stand-in, in memory or in a real folder. Its frames wait for the network, so every
/// request takes one frame however fast they run.
void UseStandIn(const std::string& folder = {});

/// A grown-up's game with the stand-in, and the way into the dating app.
///
///     DatingApp app;
///     app.Enter();
///     const std::string ann = app.Join("Ann", 30);
///     app.Server().Transact([&](DatingSim::Town& town) { town.Like(ann, app.MyId()); });
///     ASSERT_TRUE(app.Until([&] { return app.Mine<DatingSim::LikesStatisticComponent>().LikedYou.Has(ann); }));
class DatingApp : public HeadlessGame {
public:
    struct Setup {
        int Age = 25;
        /// The player has seen the tutorial, and has tags.
        bool KnowsTheApp = true;
        /// Of an earlier game, whose life goes on; and where its stand-in kept its data.
        std::shared_ptr<engine::MemoryDisk> Disk;
        std::string ServerFolder;
        std::function<void()> Prepare;
    };
    DatingApp() : DatingApp(Setup{}) {}
    explicit DatingApp(const Setup& setup);

    /// Taps the phone and waits until the player is logged in, and whatever that sets off has come to rest.
    void Enter();
    /// And waits for the main screen of the life.
    void Leave();
    static bool IsOpen();
    /// Runs frames until it is so; false when it is not within so many seconds of the game.
    bool Until(const std::function<bool()>& done, double seconds = 20);
    /// Without living the years between.
    static void SetAge(int years);

    static ecs::Entity Player() { return DatingSim::DatingSimModel::Instance().GetPlayerEntity(); }
    template<class Component> static Component& Mine() { return Player().At<Component>(); }
    static std::string MyId() { return Mine<DatingSim::ProfileComponent>().Value.Id; }

    static DatingSim::StandIn& Server();
    /// Another player, with a profile and a tag. Gives their search id.
    static std::string Join(const std::string& name, int age = 30, DatingSim::Sex sex = DatingSim::Sex::Female);
    /// As if the server had sent it.
    static void Push(const DatingSim::PushData& data);
};
