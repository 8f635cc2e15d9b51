/*
 * Fills the last page of a life with name, age, face, facts, memories, a karma bar and buttons.
 * Setup drives it: ShowFacts gathers values from the character and from the DeathScreenSystem
 * counters, and ShowMemories picks lines from the diary. The counters read the tracker's
 * relationship events and return text, so that ShowFacts can drop "0", "-" and empty values by one
 * test. Memories are held as pointers into the character's diary, which must not change while the
 * page is being set up.
 */
#include "game/core/LocalizationProvider.h"
#include "game/core/text/Money.h"
#include "game/core/text/StringUtils.h"
#include "game/life/death/DeathPopup.h"
#include "game/life/main/Diary.h"
#include "game/model/occupation/EducationService.h"
#include "game/services/ads/Banner.h"
#include "game/ui/appearance/PersonIcon.h"
#include "game/ui/facade/Model.h"
#include "game/ui/popups/PopupView.h"
#include "game/ui/popups/parts/Bars.h"
#include "game/ui/screens/ScreenUtils.h"

#include <set>

std::string DeathScreenSystem::Educations(const Character& character) {
    // The history is walked to its end and each match replaces the one before, so the last in its
    // order wins.
    std::string last = "-";
    for (const auto& [occupation, period] : character.OccupationHistory)
        if (dynamic_cast<const EducationService*>(occupation.get())) last = occupation->Name(nullptr);
    return last;
}

namespace {

constexpr std::string_view WeddingPicture = "💒"; // with which the diary tells of one

/// Everybody who ever became this to the character, each once.
std::string CountRelationships(const DeathPopup& settings, const std::string& relationship) {
    // The set keeps one entry for each person: if A, B and again A became lovers, the result is
    // "2". Events with fewer than three values are skipped, since the third is compared.
    std::set<std::string> people;
    // Such an event tells its kind, who it was, and what they became.
    for (const GroupedTracksData& event : settings.Tracker->EventsOf(LifeEventType::RelationshipChanged))
        if (event.Data.size() >= 3 && event.Data[2].Value == relationship) people.insert(event.Data[1].Value);
    return std::to_string(people.size());
}

// Looks among the present NPCs first, then among the dead ones, whose names are kept in
// DeadNpcComponent. An id found in neither gives an empty name.
std::string FirstNameOf(const std::string& npcId) {
    const auto& model = Vitora::Model::Instance();
    for (ecs::Entity npc : model.GetNpcEntities({npcId})) return npc.At<Components::NpcComponent>().Npc->FirstName;
    for (ecs::Entity entity : model.GetEntities<Components::DeadNpcComponent>())
        if (const auto& dead = entity.At<Components::DeadNpcComponent>(); dead.Id == npcId) return dead.FirstName;
    return {};
}

using Memory = std::pair<int, const std::string*>; // the age, and a line of the diary

/// The wedding, or else the first child: the line of that day that names them.
std::optional<Memory> WhomILoved(const DeathPopup& settings) {
    const Character& character = *settings.Character;
    auto lineOf = [&](const GroupedTracksData& event) -> std::optional<Memory> {
        const std::string name = FirstNameOf(event.Get(TrackPairKey::NpcId));
        // An empty name must stop here, because searching a text for an empty string succeeds
        // everywhere and any line would seem to name the person.
        const auto* day = name.empty() ? nullptr : character.AgeLog.Log().Find(event.WorldDate);
        if (!day) return {};
        const std::string* line = nullptr;
        // The first single-line record with the name is taken, but a later one that starts with
        // the wedding picture replaces it. Of "Met Ann" and "💒 Ann", the second is chosen. Records
        // with a line break are left out.
        for (const Record& record : day->Records)
            if (record.Text.find(name) != std::string::npos && record.Text.find('\n') == std::string::npos &&
                (!line || record.Text.starts_with(WeddingPicture)))
                line = &record.Text;
        // The age is counted in whole years from birth to the event, and the line is passed on by
        // pointer, not copied.
        return line ? std::optional(Memory((event.WorldDate - character.BirthDate).TotalYears(), line)) : std::nullopt;
    };
    // An event without a fitting line does not end the search: the next wedding is tried, and
    // children come only when no wedding gave a line.
    for (const GroupedTracksData& event : settings.Tracker->EventsOf(LifeEventType::GotMarried))
        if (auto line = lineOf(event)) return line;
    for (const GroupedTracksData& event : settings.Tracker->EventsOf(LifeEventType::RelationshipChanged))
        if (event.Has({TrackPairKey::FamilyRelationshipType, FamilyRelationshipType::Kid}))
            if (auto line = lineOf(event)) return line;
    return {};
}

/// One thing that a life came to.
class LifeFactView : public ui::View {
public:
    LifeFactView(ui::Sprite icon, std::string_view titleKey, std::string_view value) {
        _icon.Picture = std::move(icon);
        _title = LocalizationProvider::GetRandom(titleKey);
        _value = Extensions::Capitalize(value);
    }

private:
    ui::Image _icon{this, "icon"};
    ui::Text _title{this, "title"}, _value{this, "value"};
};

/// A line of the diary, with the age at which it was written.
class MemoryView : public DiaryLineView {
public:
    MemoryView(int age, const std::string& record) {
        _age = std::to_string(age);
        Show(record);
    }

private:
    ui::Text _age{this, "age"};
};

class DeathPopupView : public PopupView<DeathPopup> {
    ui::Text _name{this, "name"}, _age{this, "age"}, _memoriesTitle{this, "memoriesTitle"};
    PersonIcon _face{this, "face"};
    ui::List _facts{this, "facts"}, _memories{this, "memories"}, _karma{this, "karma"}, _buttons{this, "buttons"};

    /// What a life did not have is not held against it.
    void ShowFacts(const DeathPopup& settings) {
        // Values that say nothing are dropped here, so the calls below need no checks of their
        // own.
        auto add = [this](const char* icon, std::string_view key, const std::string& value) {
            if (!value.empty() && value != "0" && value != "-") _facts.Add<LifeFactView>(icon, key, value);
        };
        const Character& character = *settings.Character;
        // The spaces have to go because strtof stops at the first character that is no part of a
        // number: "1 250" would be read as 1 instead of 1250.
        const float money = std::strtof(text::Replace(settings.Money, " ", "").c_str(), nullptr);
        // The sign is written separately and the amount passed without it, so −300 becomes "−"
        // followed by the text for 300.
        add("💰", "money_parameter", (money < 0 ? "−" : "") + SumOfMoney(std::abs(money)));
        const auto& work = character.CurrentOccupation;
        add("💼", "job_parameter", work ? work->Name(&character) : ScreenUtils::WithoutOccupation(character));
        add("🎓", "education_parameter", DeathScreenSystem::Educations(character));
        // The text key is built from the enum's name, so each value that can be shown needs a text
        // under that key.
        if (ScreenUtils::ShowsSexuality(character))
            add("💘", "sexuality_parameter",
                LocalizationProvider::GetRandom("sexuality_" + reflect::NameOf(character.Sexuality)));
        add("👶", "children_parameter", DeathScreenSystem::ChildrensCounter(settings));
        add("💞", "lover_parameter", DeathScreenSystem::LoversCounter(settings));
        add("🌩️", "enemy_parameter", DeathScreenSystem::EnemiesCounter(settings));
    }

    /// From the morning, the noon and the evening of the life: a year's last line, for it begins with the news of
    /// others. One of the three tells of whom they loved.
    void ShowMemories(const DeathPopup& settings) {
        const Character& character = *settings.Character;
        // Years collects the candidates, and chosen the lines to be shown. A day whose last record
        // has a line break is no candidate, even if an earlier record of that day would fit.
        std::vector<Memory> years, chosen;
        for (const auto& [date, day] : character.AgeLog.Log())
            if (!day.Records.empty() && day.Records.back().Text.find('\n') == std::string::npos)
                years.emplace_back((date - character.BirthDate).TotalYears(), &day.Records.back().Text);
        const std::size_t count = std::min<std::size_t>(3, years.size());
        // Takes the middle of each of count equal parts. With 10 candidates and a count of 3 the
        // indexes are 10/6, 30/6 and 50/6, that is 1, 5 and 8; with 2 candidates they are 0 and 1.
        // With none the loop does not run, so nothing is divided by zero.
        for (std::size_t i = 0; i < count; ++i) chosen.push_back(years[(2 * i + 1) * years.size() / (2 * count)]);
        // The line about the loved one replaces the chosen line nearest in age. With ages 12, 40
        // and 70 and a wedding at 30, the distances are 18, 10 and 40, so the line from 40 gives
        // way. Ages in ascending order stay so. The test of count is needed because min_element of
        // an empty list has nothing to assign to.
        if (auto loved = WhomILoved(settings); loved && count > 0)
            *std::ranges::min_element(
                chosen, {}, [&](const Memory& memory) { return std::abs(memory.first - loved->first); }) = *loved;
        for (const auto& [age, record] : chosen) _memories.Add<MemoryView>(age, *record);
        // A life without candidates hides the whole list.
        _memories.Active = count > 0;
        _memoriesTitle = LocalizationProvider::GetRandom("death_popup_memories");
    }

    void Setup(const std::shared_ptr<DeathPopup>& settings) override {
        PopupView::Setup(settings);
        Vitora::Model::Instance().Send(Components::ForceChangeBannerState{true});
        const Character& character = *settings->Character;
        _name = character.FullName();
        _age = StringUtils::Format(LocalizationProvider::GetRandom("death_popup_age_text"), {character.AgeInYears()});
        _face.Initialize(settings->Character);
        settings->Character->ApplyEmotion({Emotion::Neutral}, true);
        ShowFacts(*settings);
        ShowMemories(*settings);
        const TwoSidesBarSettings& karma = settings->TwoSidesBarSettings;
        auto& bar = _karma.Add<TwoSidesBarView>();
        // The bar gets only the size of the value; the side is told by the type. A value of -40 is
        // passed as 40.
        bar.SetTwoSidesBarValues(std::abs(karma.Value), karma.Type);
        bar.SetText(karma.Title, karma.LeftText, karma.RightText);
        for (const ActionButtonSettings& button : settings->ActionsSettings) InstantiateActionButton(button, _buttons);
        EventSystem::Send(Messages::DarkBack_ButtonState(false));
    }
};
REGISTER_POPUP_VIEW(DeathPopupView);

} // namespace

// This and the two counters below differ only in the enum name they look for. It must be spelled
// exactly as the third value of the tracked event, or the count is "0" and the fact is not shown.
std::string DeathScreenSystem::ChildrensCounter(const DeathPopup& settings) {
    return CountRelationships(settings, reflect::NameOf(FamilyRelationshipType::Kid));
}
std::string DeathScreenSystem::LoversCounter(const DeathPopup& settings) {
    return CountRelationships(settings, reflect::NameOf(PersonalRelationshipType::Lover));
}
std::string DeathScreenSystem::EnemiesCounter(const DeathPopup& settings) {
    return CountRelationships(settings, reflect::NameOf(PersonalRelationshipType::Enemy));
}
