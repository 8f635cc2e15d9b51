/*
 * Plays a life by its buttons up to the age that a picture needs and then opens the wanted screen.
 * Show takes the name of the picture: names of the creation pages go to Make, the others start a
 * life and mostly pass through Live before the steps that fit the name are taken. Answer and
 * Settle clear the popups that would block the next press. Live leaves its outcome in CameThere,
 * which a caller should read after Show.
 */
#pragma once

#include "engine/ui/Stage.h"
#include "game/core/LocalizationProvider.h"
#include "game/health/DeathSystem.h"
#include "game/model/CommonSettings.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/facade/Model.h"
#include "game/ui/navigation/NavigationEvents.h"
#include "game/ui/navigation/NavigationUtils.h"
#include "support/HeadlessGame.h"

/// A real life to look at, played by its buttons.
class SampleLife : public HeadlessGame {
public:
    static inline const std::vector<std::string> Names = {
        "main",      "baby",     "old",        "profile",   "menu",        "people",     "time-machine", "start",
        "last-page", "new-name", "new-start",  "new-looks", "long-name",   "person",     "result",       "jobs",
        "goodbye",   "born",     "activities", "facts",     "edit-values", "edit-looks", "shops",        "cars"};
    using HeadlessGame::HeadlessGame;

    /// Some lives end before the age that a picture wants: then another seed has to be tried.
    bool CameThere = true;

    void Show(const std::string& name) {
        // These pictures stop within the creation of a character, so they leave before NewLife is
        // called.
        if (name.starts_with("new-")) return Make(name);
        NewLife();
        if (name == "born") return Pass(3);
        if (name == "start") {
            Live(12);
            engine::Single<ui::Stage>().Load("GameScene");
            return Pass(3);
        }
        // Names that are not listed here get 30 years. With 0, for "baby", Live presses nothing
        // and only settles.
        Live(name == "baby"                                              ? 0
             : name == "person" || name == "result" || name == "goodbye" ? 14
             : name == "old" || name == "last-page"                      ? 74
                                                                         : 30);
        if (name == "long-name") {
            auto character = Vitora::Model::Instance().GetCharacter();
            character->FirstName = "Maximiliane Theodora Wilhelmina Esperanza";
            character->LastName = "von und zu Hohenlohe-Waldenburg";
            // A life of 30 years now counts as 150, so the age has three digits beside the long
            // name.
            character->BirthDate -= WorldDate::FromYears(120);
            // The fields were changed directly, so the open screen has to be told to show them.
            Vitora::Model::Instance().Send(Components::Events::UpdateCurrentScreen{});
            Pass(1);
        }
        using enum NavigationElementType;
        if (name == "profile") Vitora::Model::Instance().Send(Components::NavigationInstantChangePoint{ProfileScreen});
        if (name == "menu") Press("menu");
        if (name == "people") Vitora::Model::Instance().SendPointClickOfType(RelationshipsScreen);
        // This must stay ahead of the steps for "facts" and "result" below, which press buttons on
        // the screen that is opened here.
        if (name == "person" || name == "result" || name == "facts") VisitParent();
        if (name.starts_with("edit-")) {
            VisitParent();
            Vitora::Model::Instance().SendPointClickOfType(EditNpc);
            // The comma keeps the wait and the press together as the body of the loop.
            // "edit-values" applies one page, "edit-looks" two, and each page gets a second to
            // open first.
            for (int page = 0; page < (name == "edit-looks" ? 2 : 1); ++page) Pass(1), Press("apply");
        }
        if (name == "activities") Vitora::Model::Instance().SendPointClickOfType(ActivitiesScreen);
        // "cars" takes this step too, because the car dealer is then clicked from within the
        // shops.
        if (name == "shops" || name == "cars") Vitora::Model::Instance().SendPointClickOfType(Shopping);
        if (name == "cars") Pass(1), Vitora::Model::Instance().SendPointClickOfType(CarDealer);
        if (name == "facts") Press("infoButton");
        if (name == "result") Press(LocalizationProvider::GetRandom("nav_title_id_SpendTimeInteraction"));
        if (name == "goodbye") Death::Kill(Parent(), DeathType::Old);
        if (name == "jobs") Vitora::Model::Instance().Send(Components::NavigationInstantChangePoint{FullTimeJobs});
        if (name == "time-machine") Press("ageMinus");
        if (name == "last-page") {
            // The page after the death is reached by a button, which needs the second in between
            // to appear.
            Death::Kill(Vitora::Model::Instance().GetFirst<Components::CharacterComponent>(), DeathType::Old);
            Pass(1);
            Press(CommonText("ok"));
        }
        Pass(3);
    }
    // Gives the first parent listed, or an empty entity when there is none.
    static ecs::Entity Parent() {
        for (ecs::Entity entity : Vitora::Model::Instance().GetNpcEntities())
            if (entity.At<Components::NpcComponent>().Npc->IsParent()) return entity;
        return {};
    }
    void VisitParent() {
        Vitora::Model::Instance().SendPointClickOfType(NavigationElementType::RelationshipsScreen);
        Pass(1);
        for (const auto& point : Vitora::Model::Instance().GetNavPointsToDisplay())
            if (NavigationUtils::EntityOf(*point) == Parent()) EventSystem::Send(Messages::NavigationPointClick(point));
        Pass(1);
    }
    /// The screen of a new life, page by page.
    void Make(const std::string& page) {
        Pass(3);
        Press("female");
        Pass(2);
        if (page == "new-name") return;
        Press("apply");
        Pass(1);
        if (page == "new-start") return;
        Press("apply");
        Pass(1);
        auto* tabs = engine::Single<ui::Stage>().Find("tabs");
        // The second tab is chosen by its place, and at(1) throws if there are fewer than two.
        tabs->Find("buttons")->Children().at(1)->Find<ui::Toggle>("button")->Press(); // hair
        Pass(1);
    }
    /// Answers what asks with its first button, until nothing asks any more.
    void Answer() {
        while (AnswerPopup()) Pass(0.8);
    }
    /// Up to this age, whatever the years bring.
    void Live(int age) {
        SettingsProvider::Get<CommonSettings>().ZeroDeathChance = true;
        // Kept to the end of the method, so that it can be compared with whoever is being played
        // then.
        auto character = Vitora::Model::Instance().GetCharacter();
        // A press need not bring a new year, so four are allowed for each: at most 120 for an age
        // of 30. The limit ends the loop also when the age is never reached.
        for (int i = 0; i < 4 * age && character->AgeInYears() < age; ++i) {
            Answer();
            Press("agePlus");
            Pass(0.3);
        }
        // Reaching the age is not enough: the same character must still be the one played, and not
        // a successor.
        CameThere = character->AgeInYears() >= age && Vitora::Model::Instance().GetCharacter() == character;
        Settle();
    }
    /// Answers also what is still on its way.
    void Settle() {
        // The condition gives the first answer itself and Answer gives those that follow closely.
        // The loop ends only when 1.5 seconds have passed and nothing asks, which also catches
        // popups that come late.
        for (Pass(1.5); AnswerPopup(); Pass(1.5)) Answer();
    }
};
