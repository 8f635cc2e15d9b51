/*
 * Lets the character take a new first name, last name or both for a fixed price. Form collects the
 * two fields and holds the visit back while both are blank; after the payment Rename fills in what
 * was left out, lowers the relationship of people who mind, and puts the new name on the
 * character's entity. Field 0 is the first name and field 1 the last name throughout.
 */
#include "engine/ecs/Catalog.h"
#include "game/activities/common/Activity.h"
#include "game/life/generation/WorldGenerator.h"
#include "game/life/people/NameChanging.h"

using namespace Components;

struct NameChangeSettings : Settings::Base {
    FIELDS(NameChangeSettings, _changeNameAge, _changeNamePrice, _text)
    int _changeNameAge = 18;
    int _changeNamePrice = 200;
    LocalizedText _text{"activities/NameChange"};
};
REGISTER_SETTINGS(NameChangeSettings);

namespace {

class NameChange : public Activity {
public:
    NameChange() : Activity(Type::NameChange) {}

private:
    static const NameChangeSettings& S() { return ActivitiesSettings::Get<NameChangeSettings>(); }

    ActivityAbout About(Type) const override {
        return {.MinAge = S()._changeNameAge, .Words = S()._text, .Header = "header"};
    }

    Steps Flow(Visit&) override {
        return {Ask(&Form), Costs(static_cast<float>(S()._changeNamePrice)), Pay(), Result(&NameChange::Rename)};
    }

    /// What was written in a field, without the blanks around it.
    static std::string Written(const Visit& visit, std::size_t field) {
        // A field number without an input makes at() throw.
        const std::string& written = visit.Inputs.at(field);
        std::size_t first = written.find_first_not_of(" \t");
        // For two blanks, "Ann" and one more blank, first is 2 and the last letter is at 4, so 4 +
        // 1 - 2 gives a length of 3. A field of nothing but blanks counts as empty.
        return first == written.npos ? "" : written.substr(first, written.find_last_not_of(" \t") + 1 - first);
    }

    static DefaultPopup Form(Visit& visit) {
        const Character& me = visit.Me();
        // A proposed name goes to the open popup as a message, and field has to match the place in
        // InputFieldSettings below.
        auto propose = [](int field, const std::string& name) {
            EventSystem::Send(Messages::Popup_InputFieldValueChanged(field, name));
        };
        // One filled field is enough, as Rename keeps the old name for the other. The visit is
        // captured by reference, so it has to outlive the popup.
        auto confirm = [&visit] {
            if (Written(visit, 0).empty() && Written(visit, 1).empty()) visit.Stay();
        };
        return {.ContentText = "<size=160%>" + me.FullName() + "</size>\n\n" + visit.Text("name_change_pp/text"),
                .ActionsSettings = {{.Title = visit.Text("ok"), .Action = confirm}},
                .InfoPriceSettings = {{.Title = visit.Text("name_change_pp/cost"),
                                       .Value = std::to_string(S()._changeNamePrice)}},
                .InputFieldSettings = {
                    {.Title = visit.Text("name_change_pp/first_name"),
                     .Action = [=, gender = me.Gender,
                                race = me.Race] { propose(0, WorldGenerator::GetFirstName(gender, race)); }},
                    {.Title = visit.Text("name_change_pp/last_name"),
                     .Action = [=, race = me.Race] { propose(1, WorldGenerator::LastNameGen(race)); }}}};
    }

    ResultPopup Rename(Visit& visit) {
        const Character& me = visit.Me();
        std::string first = Written(visit, 0), last = Written(visit, 1);
        if (first.empty()) first = me.FirstName;
        if (last.empty()) last = me.LastName;
        // Each person's loss is drawn separately from their own range; those without a range are
        // left alone.
        for (ecs::Entity entity : _npcs) {
            const Npc& npc = *entity.At<NpcComponent>().Npc;
            if (auto loss = LostGoodwill(npc))
                npc.Parameters->Get(ParameterType::Relationship)->Dec(static_cast<float>(loss->GetRandom()));
        }
        // The line about the previous name is made before the new name is put on the entity, while
        // the character still has the old one.
        std::string before = TextEnriching::EnrichText(visit.Text("name_change_prev_name"), me);
        visit.MyEntity().Put(NewPersonName{first, last});
        return {.ContentText = before + "\n\n" + visit.Text("name_change_new_name", {first, last})};
    }

    /// The closer and the more conventional somebody is, the more they mind.
    static std::optional<Range> LostGoodwill(const Npc& npc) {
        float conformity = npc.Parameters->Get(ParameterType::Conformity)->Value();
        if (conformity < -30 || conformity > 50) return {};
        // Family is checked first, so a sibling who is also a friend loses by the family's ranges.
        // A parent with a conformity of 0 loses 0 to 9, with 30 it is 5 to 14, and with 31 it is
        // 15 to 29.
        if (npc.FamilyRelationship == FamilyRelationshipType::Parent ||
            npc.FamilyRelationship == FamilyRelationshipType::Sibling)
            return conformity <= 0 ? Range(0, 9) : conformity <= 30 ? Range(5, 14) : Range(15, 29);
        // A partner with 30 or less is not done here, and may still lose goodwill as a friend
        // below.
        if (npc.PersonalRelationship() == PersonalRelationshipType::Partner && conformity > 30) return Range(0, 9);
        if (npc.IsFriend() && conformity > 0) return conformity <= 30 ? Range(0, 4) : Range(5, 9);
        return {};
    }

    ecs::Filter<ecs::Inc<NpcComponent, ParametersComponent>> _npcs{this};
};
REGISTER_SYSTEM(NameChange);

} // namespace
