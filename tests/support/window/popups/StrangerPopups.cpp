/*
 * Shows a blind date and a night with a stranger. The stranger is made by the game's own
 * generators, while the name, age and other lines are typed in, so the two must be kept in step by
 * hand.
 */
#include "support/window/PopupSamples.h"

#include "game/activities/findlove/StrangerPopups.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/model/person/Npc.h"
#include "game/ui/appearance/RandomAppearance.h"

namespace {

// The look has to be generated before Sample is taken, and the Npc has to exist before its
// parameters are set up. The age of 29 is repeated as text in both samples and must be changed in
// all three places.
std::shared_ptr<Npc> SampleStranger(Genders gender) {
    appearance::RandomAppearance look;
    look.GenerateNewAppearance(29, gender, Race::Asian);
    auto stranger = std::make_shared<Npc>(*look.Sample());
    WorldGenerator::SetupNpcParameters(*stranger);
    return stranger;
}

POPUP_SAMPLE(Candidate) {
    return ShowPopup(FindLovePopup{
        .HeaderText = "Blind date",
        .Npc = SampleStranger(Genders::Female),
        .InfoTextSettings = {{"Name", "Mei Tanaka"}, {"Age", "29"}, {"Gender", "Female"}, {"Sexuality", "Bisexual"}},
        .ActionButtonSettings = {{.Title = "See her again"}, {.Title = "Ask for the bill"}}});
}

POPUP_SAMPLE(StrangerByNight) {
    return ShowPopup(HookUpPopup{
        .HeaderText = "One night",
        .ContentText = "We have both missed the last train. Ren lives nearer.",
        .Npc = SampleStranger(Genders::Male),
        .InfoTextSettings = {{"Name", "Ren Okada"}, {"Age", "29"}, {"Gender", "Male"}, {"Sexuality", "Straight"}},
        .InfoBarSettings = {{.Title = "Looks", .Value = 0.7f}},
        .ActionButtonSettings = {{.Title = "Go with him"}, {.Title = "Go home"}}});
}

} // namespace
