/*
 * Shows the popups around an island run, from its announcement and start to its endings, an offer
 * and the quest list. The three endings by quest share IslandEnding, which makes up the flags of a
 * finished run and reads texts and picture from the quest settings. The death and the offer are
 * typed in by hand, with callbacks that do nothing.
 */
#include "support/window/PopupSamples.h"

#include "game/adventure/entry/IslandEntrance.h"
#include "game/adventure/quests/AdventureQuestsSettings.h"

using Adventure::QuestStatus;
using Adventure::QuestType;

static auto IslandEnding(QuestType way) {
    const auto& quests = Adventure::AdventureQuestsSettings::Get();
    Adventure::Flags run;
    // Relies on the order of QuestType: an ending by Radio completes the Radio line and every line
    // whose type compares lower. MedalsOf reads these flags below, so the loop has to come first.
    for (auto& line : run.QuestLines) line.QuestLineCompleted = line.QuestType <= way;
    return ShowPopup(Adventure::EndAdventurePopup{.HeaderText = quests.Text("title"),
                                                  .ContentText = quests.EndContent(way),
                                                  .Picture = quests.LineOf(way).EndBackground,
                                                  .MedalStateSettingsList = Adventure::MedalsOf(run, way),
                                                  .OnCloseAction = [] {}});
}

POPUP_SAMPLE(IslandAnnounced) {
    Adventure::IslandNewContentPreview preview;
    preview.PrefsKey = Adventure::ISLAND_KEY;
    return ShowPopup(std::move(preview));
}
POPUP_SAMPLE(IslandStart) {
    // MedalsOf gets empty flags here, so the medals are those of a player who has completed no
    // line.
    return ShowPopup(
        Adventure::AdventureStartPopup{.MedalStateSettingsList = Adventure::MedalsOf({}), .HasCurrentTry = true});
}
POPUP_SAMPLE(IslandEndSignal) { return IslandEnding(QuestType::SosSign); }
POPUP_SAMPLE(IslandEndRadio) { return IslandEnding(QuestType::Radio); }
POPUP_SAMPLE(IslandEndHeart) { return IslandEnding(QuestType::Island); }
POPUP_SAMPLE(IslandDead) {
    return ShowPopup(Adventure::AdventureDeathPopup{.HeaderText = "The island keeps me",
                                                    .ContentText = "I lay down in the shade.",
                                                    .OkButtonAction = [] {},
                                                    .SecondButtonAction = [] {}});
}
POPUP_SAMPLE(IslandOffer) {
    // The first description is a text alone; the second fills all three fields, so both shapes of
    // a row are seen.
    return ShowPopup(Adventure::OfferPopup{
        .Title = "Air drop",
        .Icon = "🪂",
        .ButtonText = "💎 60",
        .DescriptionTexts = {{"A crate on a parachute."}, {"2 × Dry ration", "Adds 25 supplies.", "🥫"}},
        .PurchaseAction = [] {}});
}
POPUP_SAMPLE(IslandWays) {
    Adventure::AdventureBranch signal{
        .Icon = "🆘", .Title = "Signal", .FirstRewardIcon = "🆘", .RewardText = "+ 100", .SecondRewardIcon = "💎"};
    // Covers a completed, an opened and an unknown quest, the last without a name. The quests must
    // be in place before the branch is copied three times into the popup.
    signal.AdventureQuests = {
        {"Talk", QuestStatus::Completed}, {"Lay out S, O and S", QuestStatus::Opened}, {"", QuestStatus::Unknown}};
    return ShowPopup(Adventure::AdventureQuestsPopup{.AdventureBranches = {signal, signal, signal}});
}
