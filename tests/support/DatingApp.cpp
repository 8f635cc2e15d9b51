#include "support/DatingApp.h"

#include "engine/platform/Preferences.h"
#include "engine/time/Loop.h"
#include "engine/ui/Stage.h"
#include "game/app/GameScene.h"
#include "game/dating/model/Events.h"
#include "game/dating/shell/account/Account.h"
#include "game/dating/shell/views/DatingSimButton.h"
#include "game/dating/standin/EmbeddedStandIn.h"
#include "game/life/main/MainScreenController.h"
#include "game/model/WorldDateModule.h"
#include "game/model/looks/Appearance.h"
#include "game/ui/facade/CrossSceneInfo.h"
#include "game/ui/facade/Model.h"
#include "support/KeepOn.h"

namespace {

bool ShowsMainScreen() {
    return engine::Single<ui::Stage>().SceneName() == GameScene::Name && !ScreenManager::Instance().IsBlockerActive() &&
           dynamic_cast<MainScreenController*>(ScreenManager::Instance().CurrentScreen());
}

} // namespace

void UseStandIn(const std::string& folder) {
    DatingSim::Servers::Instance().StandInFolder = folder;
    // KeepOn stores the subscription with the running game, so the waiting goes on after this
    // function has returned.
    KeepOn(engine::Single<engine::Loop>().Each(engine::Phase::EndOfFrame,
                                               [] { engine::Single<engine::Http>().AwaitAnswers(10); }));
}

// The lambda runs inside the base constructor, when no part of DatingApp itself is ready, so it
// may only use `setup` and the engine's services. Without a disk a new life is made and given its
// age; with one the stored life is left as it is.
DatingApp::DatingApp(const Setup& setup)
    : HeadlessGame(1, setup.Disk, [&] {
          UseStandIn(setup.ServerFolder);
          if (setup.KnowsTheApp) engine::Single<engine::Preferences>().Set("datingsim_tutorial_show", 1);
          if (setup.Disk) CrossSceneInfo::Instance().SceneInfo["SkipStartScreen"] = true;
          if (setup.Prepare) setup.Prepare();
      }) {
    if (!setup.Disk) {
        NewLife();
        // Ends when AnswerPopup presses nothing, either because no popup is open or because none
        // of its buttons took the press.
        for (Settle(); AnswerPopup();) Settle();
        SetAge(setup.Age);
    }
    Until(&ShowsMainScreen);
    Pass(0.1);
    // Without a user entity after one second the tags are left out, and nothing is reported. A
    // continued game is not asked at all.
    if (setup.KnowsTheApp && !setup.Disk && Until([] { return Player().Has<DatingSim::UserInfoComponent>(); }, 1))
        Server().Transact([](DatingSim::Town& town) { town.SetTags(MyId(), {"books", "tea"}); });
}

void DatingApp::SetAge(int years) {
    auto character = Vitora::Model::Instance().GetCharacter();
    // The date of the life stands still and the birth moves: for 25 years, the birth date is
    // today's date less 25 years.
    character->BirthDate = WorldDateModule::CurrentDate() - WorldDate::FromYears(years);
    character->AppearanceState()->ApplyAgeRelatedChanges({character->Gender, character->Race}, years);
    engine::Single<engine::Loop>().Advance();
}

bool DatingApp::IsOpen() { return engine::Single<ui::Stage>().SceneName() == DatingSim::SceneName; }

bool DatingApp::Until(const std::function<bool()>& done, double seconds) {
    // The condition is asked before each frame, so one that already holds costs no time. The
    // default of 20 seconds gives about 400 frames of 0.05.
    for (constexpr double Frame = 0.05; !done() && seconds > 0; seconds -= Frame)
        engine::Single<engine::Loop>().Advance(Frame);
    return done();
}

void DatingApp::Enter() {
    if (!Press("datingSim") || !Until([] { return IsOpen() && Player().Has<DatingSim::UserInfoComponent>(); }))
        throw std::runtime_error("the dating app does not open, " + Standing());
    Pass(0.5);
}

void DatingApp::Leave() {
    EventSystem::Send<DatingSim::DatingSim_ExitEvent>();
    if (!Until(&ShowsMainScreen)) throw std::runtime_error("the life does not come back, " + Standing());
    Pass(0.3);
}

DatingSim::StandIn& DatingApp::Server() {
    DatingSim::Servers::Instance().AddressOf(DatingSim::Server::Dating);
    return *DatingSim::EmbeddedStandIn::Running();
}

std::string DatingApp::Join(const std::string& name, int age, DatingSim::Sex sex) {
    using namespace DatingSim;
    std::string id;
    Server().Transact([&](Town& town) {
        id = town.Authenticate("Bearer " + town.Register().PlayerId);
        // Only the appearance is taken from this profile. Its seed is the age, so players of the
        // same age and sex are generated from the same input.
        const ProfileSave profile = ProfileOf({.FirstName = "Maud", .Sex = sex, .Age = age, .Seed = age}, {});
        town.Update(id, {ToProfileText({.FullName = name + " Player",
                                        .FirstName = name,
                                        .LastName = "Player",
                                        .Age = age,
                                        .Sex = sex,
                                        .AppearanceState = profile.AppearanceState}),
                         {},
                         {},
                         age,
                         sex});
        town.SetTags(id, {"cats"});
    });
    return id;
}

void DatingApp::Push(const DatingSim::PushData& data) { engine::Single<DatingSim::PushClient>().MessageReceived(data); }
