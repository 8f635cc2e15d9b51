/*
 * Fills a dropdown with the ties an NPC may have to the character and applies the one that is
 * chosen. SetPersons must come first, since the other methods dereference both persons. Each
 * choice changes the NPC, asks the screen to update and then rebuilds the list, because the new
 * tie decides what may be offered next.
 */
#include "game/services/debug/CheatMenu.h"

#include "game/model/WorldDateModule.h"
#include "game/model/person/Character.h"
#include "game/model/person/MayCourt.h"
#include "game/ui/ScreenEvents.h"
#include "game/ui/facade/Model.h"

namespace {

bool IsWonByFlirt(PersonalRelationshipType tie) {
    using enum PersonalRelationshipType;
    return tie == Engaged || tie == Lover || tie == Partner || tie == SignificantOther;
}
bool IsRomanticTie(PersonalRelationshipType tie) { return IsWonByFlirt(tie) || tie == PersonalRelationshipType::Ex; }

} // namespace

void CheatMenu::SetPersons(std::shared_ptr<Npc> npc, std::shared_ptr<Character> character) {
    _npc = std::move(npc);
    _character = std::move(character);
    _dropdownRelationType.OnChoose = [this](int place) {
        // OnChoose gets a reference to a text inside Options, so the list may be replaced only
        // after it returns.
        OnChoose(_dropdownRelationType.Options->at(static_cast<std::size_t>(place)).Text);
        FillOptions();
    };
    FillOptions();
}

void CheatMenu::FillOptions() {
    std::vector<ui::Option> options;
    for (auto tie : reflect::ValuesOf<PersonalRelationshipType>())
        if (!IsRomanticTie(tie) || MayCourt(*_character, *_npc)) options.push_back({reflect::NameOf(tie), {}});
    if (!IsRomanticTie(_npc->PersonalRelationship()))
        for (auto tie : reflect::ValuesOf<FamilyRelationshipType>()) options.push_back({reflect::NameOf(tie), {}});
    // A family tie takes precedence over a personal one as the current entry.
    const std::string now = _npc->IsFamilyMember() ? reflect::NameOf(_npc->FamilyRelationship)
                                                   : reflect::NameOf(_npc->PersonalRelationship());
    const auto chosen = std::ranges::find(options, now, &ui::Option::Text);
    // Worked out before the move, while options still holds the list. It is -1 when the current
    // tie is not offered, such as Lover between two who may not court.
    _dropdownRelationType.Chosen = chosen == options.end() ? -1 : static_cast<int>(chosen - options.begin());
    _dropdownRelationType.Options = std::move(options);
}

void CheatMenu::OnChoose(const std::string& option) {
    for (auto tie : reflect::ValuesOf<PersonalRelationshipType>()) {
        if (reflect::NameOf(tie) != option) continue;
        _npc->SetPersonalRelationship(tie);
        // These ties normally follow a successful flirt, so its results are set to match.
        if (IsWonByFlirt(tie)) _npc->FlirtProgress.FlirtResult = _npc->FlirtProgress.AskOutResult = 1;
        if (tie == PersonalRelationshipType::Engaged) _character->WeddingWorldDate = WorldDateModule::CurrentDate();
    }
    // None is skipped here because the personal ties have it too; choosing it leaves
    // FamilyRelationship as it was.
    for (auto tie : reflect::ValuesOf<FamilyRelationshipType>())
        if (tie != FamilyRelationshipType::None && reflect::NameOf(tie) == option) _npc->FamilyRelationship = tie;
    Vitora::Model::Instance().Send(Components::UpdateCurrentScreen{});
}
