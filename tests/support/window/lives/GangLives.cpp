/*
 * Shows gang life from outside and from within, at different ranks. The constructor settles who
 * the character is, Open clicks through the menus from the screen that fits that, and the two
 * popup helpers fill in and confirm what has opened. Rank is the main difference between the
 * samples, and without one the character belongs to no gang.
 */
#include "game/career/OrganizationComponents.h"
#include "game/crime/gangs/Gang.h"
#include "game/crime/gangs/GangSettings.h"
#include "game/ui/popups/PopupViewManager.h"
#include "game/ui/popups/parts/ActionButtonView.h"
#include "game/ui/popups/parts/DropdownWithTitle.h"
#include "support/window/LifeSamples.h"

using namespace Components;

namespace {

/// Twenty-four and without work; with a rank, in the town's first gang.
struct SampleGangster {
    using Nav = NavigationElementType;
    SampleLife& Life;
    Vitora::Model& Model = Vitora::Model::Instance();

    explicit SampleGangster(SampleLife& life, std::optional<int> rank = {}) : Life(life) {
        SettingsProvider::Get<CommonSettings>().DisableStories = true;
        life.NewLife();
        life.Live(24);
        life.Pass(1);
        life.Answer();
        ecs::Entity me = Model.GetFirst<CharacterComponent>();
        // An empty request leaves the character without work, and it comes before joining so that
        // it cannot undo the membership.
        me.Put(ChangeOccupationRequest{});
        if (rank) Gangs::Join(me, Gang::All().front(), 0.04f, 0.12f, "Menu");
        // The ranks are climbed one at a time with a pause on each: rank 3 goes through 0, 1, 2
        // and 3. Without a rank the bound is -1 and the loop does not run, so no membership is
        // touched. Rank 0 is therefore different from none.
        for (int step = 0; step <= rank.value_or(-1); ++step) {
            Membership(me).SetRank(step);
            life.Pass(0.5);
        }
        life.Pass(1);
    }
    // The path is taken by value because the first screen is put in front of it. Members begin at
    // their current occupation, others at the list of occupations. An empty path opens just that
    // first screen.
    void Open(std::vector<Nav> way) {
        way.insert(way.begin(), Membership::Mine() ? Nav::CurrentOccupationScreen : Nav::OccupationScreen);
        for (Nav entry : way) {
            Model.SendPointClickOfType(entry);
            Life.Pass(2);
        }
    }
    static PopupViewBase& Popup() { return *PopupViewManager::Instance().CurrentPopup(); }
    void ChooseFirsts() {
        // Index 0 is the first option of a dropdown. The pause lets the popup take in the choice
        // before a button is pressed.
        Popup().Each<DropdownWithTitle>([](DropdownWithTitle& dropdown) { dropdown.Dropdown.Choose(0); });
        Life.Pass(1);
    }
    void PressFirst() {
        Popup().FindOf<ActionButtonView>()->Button.Press();
        Life.Pass(3);
    }
};
using GangEntry = NavigationElementType;

} // namespace

LIFE_SAMPLE(GangList) { SampleGangster(life).Open({GangEntry::OrdinaryGangs}); }
LIFE_SAMPLE(GangRefusal) {
    SampleGangster sample(life);
    // Held by reference, so the changes below go into the settings themselves and are there when
    // the gang's popup is opened.
    auto& known = SettingsProvider::Get<GangsCommonSettings>()._ordinaryGangsConfigurations;
    auto wanted = [&](OrdinaryGangType label) {
        return std::ranges::find(known, label, &OrdinaryGangConfiguration::GangType);
    };
    auto first = std::ranges::find(known, Gang::All().front().Id(), &OrdinaryGangConfiguration::Id);
    first->GangType = OrdinaryGangType::Punishers;
    first->Requirements = std::ranges::find(known, "gang_bailiffs", &OrdinaryGangConfiguration::Id)->Requirements;
    // This comes after the whole set of requirements was copied in, which would otherwise
    // overwrite it.
    first->Requirements.EducationYears = wanted(OrdinaryGangType::Thinkers)->Requirements.EducationYears;
    first->Requirements.EducationYears.Requirements.front()._educationType = EducationType::HighSchool;
    sample.Open({GangEntry::OrdinaryGangs, GangEntry::OrdinaryGang});
    sample.PressFirst();
}
// No path is opened, so the screen on which joining ends is what shows.
LIFE_SAMPLE(GangMain) { SampleGangster{life, 0}; }
LIFE_SAMPLE(GangMenuLow) { SampleGangster(life, 0).Open({}); }
LIFE_SAMPLE(GangMenuMiddle) { SampleGangster(life, 3).Open({}); }
LIFE_SAMPLE(GangMenuTop) { SampleGangster(life, 7).Open({}); }
LIFE_SAMPLE(GangStanding) { SampleGangster(life, 4).Open({GangEntry::GangStandingInfo}); }
LIFE_SAMPLE(GangMembers) { SampleGangster(life, 2).Open({GangEntry::GangMembersList}); }
LIFE_SAMPLE(GangSquad) { SampleGangster(life, 4).Open({GangEntry::GangSquadMembersList}); }
LIFE_SAMPLE(GangPlan) {
    SampleGangster sample(life, 4);
    sample.Open({GangEntry::GangPlanAJobActivity});
    sample.ChooseFirsts();
}
LIFE_SAMPLE(GangTurf) {
    SampleGangster sample(life, 7);
    sample.Open({GangEntry::SeizeTerritory});
    // The dropdowns are set first, since the press that follows acts on what is chosen.
    sample.ChooseFirsts();
    sample.PressFirst();
}
