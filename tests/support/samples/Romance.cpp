/*
 * Leads the prepared couple to the scene of the given name. The conditions are independent and run
 * from top to bottom, so one name can take several steps and their order is the order of play:
 * "wedded" asks for the wedding, gives answer 1 and then answer 2. A name that fits none only sets
 * the feelings and waits.
 */
#include "support/samples/Romance.h"

#include "game/core/LocalizationProvider.h"
#include "game/social/romance/reactions/ReactionRequests.h"

void Romance::Show(const std::string& scene) {
    auto ask = [this](Tie tie, Nav what) {
        Her->SetPersonalRelationship(tie);
        Open();
        Do(what);
    };
    Feels(85, 80);
    if (scene.starts_with("flirt")) ask(Tie::Friend, Nav::FlirtInteraction);
    if (scene.starts_with("wedd")) ask(Tie::Engaged, Nav::WeddingInteraction);
    if (scene == "night") ask(Tie::Partner, Nav::SexInteraction);
    if (scene == "counselling") ask(Tie::Partner, Nav::Counseling);
    if (scene == "pregnancy") ask(Tie::Partner, Nav::MakeKidsInteraction);
    if (scene == "flirted" || scene == "night" || scene == "pregnancy" || scene.starts_with("wedd")) Reply({1});
    if (scene == "wedded") Reply({2});
    if (scene == "rings") {
        BuyRing();
        BuyRing();
        ask(Tie::SignificantOther, Nav::EngagementInteraction);
    }
    if (scene == "twins") {
        Expect(2);
        PassYear();
    }
    if (scene == "move" || scene == "reaction") {
        HerEntity.Put(Components::NpcWaitInitiativeComponent{});
        Set(*Her, ParameterType::Fertility, 20);
        Settle();
        if (scene == "reaction") Reply({0});
    }
    // The name "inherited" does not begin with "heir", so it has to be tested on its own.
    if (scene.starts_with("heir") || scene == "inherited") {
        auto kids = HaveKids(2);
        for (int year = 0; year < 24; ++year) AgeUp();
        ClosePopups();
        Die();
        Press(CommonText("nav_title_id_StartDynasty"));
        Settle();
        Reply({1});
        // "heirs" stops at the list, "heir" goes on to the first child.
        if (scene != "heirs") TapRow(kids.front());
        if (scene == "inherited") {
            Reply({1});
            ClosePopups();
        }
    }
    Pass(2);
}
