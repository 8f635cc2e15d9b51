/*
 * With no arguments, the program counts the English stories in a table and in groups, then loads
 * the packs of each available locale and prints the mistakes found. With --read and a seed, it
 * plays one life headlessly and prints its stories, picking answers at random. In the first mode
 * every story passes through GroupOf, and only one without a group goes on to ColumnOf and
 * FitsEverybody for its table cell. Both modes return 0 when nothing was wrong and 1 otherwise.
 */
#include "game/core/Choice.h"
#include "game/core/LocalizationProvider.h"
#include "game/health/DeathSystem.h"
#include "game/stories/packs/StoryIndex.h"
#include "game/stories/packs/StoryLoader.h"
#include "game/ui/facade/Model.h"
#include "support/HeadlessGame.h"
#include "support/samples/ShownStory.h"

#include <cstdio>
#include <cstdlib>
#include <set>

namespace {

struct Column {
    const char* Name;
    int From, To;
};
/// Few lives go far beyond the last of these years.
constexpr Column Columns[] = {{"1-2", 1, 2},     {"3-5", 3, 5},     {"6-12", 6, 12},   {"13-17", 13, 17},
                              {"18-29", 18, 29}, {"30-49", 30, 49}, {"50-69", 50, 69}, {"70+", 70, 85}};

/// Where most of its ages lie.
const Column* ColumnOf(const StoryHeader& story) {
    const auto& ages = story.CharacterConditionsSettings.AgeCheckSettings;
    // The first of equal columns wins. With no age check the span is 0 to 120, where 30-49 and
    // 50-69 both score 20 years, so the story lands in 30-49. Ranges that touch no column score 0
    // everywhere and fall to 1-2.
    return std::ranges::max_element(Columns, {}, [&](const Column& column) {
        int years = 0;
        // Both ends are inclusive, hence the + 1, and the outer max keeps a column outside the
        // range from subtracting years. A range of 10 to 20 gives 3 years to 6-12, 5 to 13-17 and
        // 3 to 18-29, so 13-17 is chosen.
        for (const Range& range : ages.HasValue() ? ages.AgeRanges : std::vector<Range>{{0, 120}})
            years += std::max(0, std::min(range.Max, column.To) - std::max(range.Min, column.From) + 1);
        return years;
    });
}

/// Also the jobless, single, friendless and penniless.
bool FitsEverybody(const StoryHeader& story) {
    const CharacterConditionsSettings& me = story.CharacterConditionsSettings;
    // Checks on Health are the one kind of parameter check let through, and a story with no
    // parameter checks passes too.
    return story.NpcsConditionsSettings.empty() && !me.OccupationCheckSettings.HasValue() &&
           !me.GenderCheckSettings.HasValue() && !me.SexualityCheckSettings.HasValue() &&
           !me.StoryFlagCheckSettings.HasValue() && !me.AssetsCheckSettings.HasValue() &&
           !me.DogsCheckSettings.HasValue() && me.CustomParametersCheckSettings.empty() &&
           std::ranges::all_of(me.ParametersCheckSettings,
                               [](const auto& check) { return check.ParameterType == ParameterType::Health; });
}

/// Empty for a story of the table.
std::string GroupOf(const StoryHeader& story, StoryType type) {
    // The order matters: a story that meets several of these tests is counted under the first one
    // only.
    const auto& occupation = story.CharacterConditionsSettings.AbsoluteOccupationCheckSettings;
    if (type == StoryType::ActionReference) return "theme " + reflect::NameOf(story.ActionReferenceType);
    if (occupation.PrisonType != PrisonType::None) return "in prison";
    if (occupation.StreetGangHasValue) return "in a street gang";
    if (occupation.AsksForGang()) return "in a gang";
    if (occupation.HasValue()) return "of one job";
    return story.AsksForKnownPerson() ? "of people who return" : "";
}

class Census {
public:
    void Add(const StoriesPack& pack) {
        for (const auto& story : pack.Headers) {
            // A story whose written id was already seen is skipped, so it counts once, for the
            // pack that came first.
            if (!_ids.insert(StoriesUtils::WrittenId(story->StoryId)).second) continue;
            if (std::string group = GroupOf(*story, pack.StoryType); !group.empty()) {
                ++_groups[group];
                continue;
            }
            // A missing cell starts as two zeros, and the reference makes both counts below land
            // in the map itself.
            auto& [all, forEverybody] = _cells[story->StoryCategory][ColumnOf(*story)];
            ++all;
            forEverybody += FitsEverybody(*story);
        }
    }

    void Print() {
        std::printf("Yearly stories (in brackets those that ask for nothing but the age)\n%-20s", "");
        for (const Column& column : Columns) std::printf("%9s", column.Name);
        for (auto& [category, row] : _cells) {
            std::printf("\n%-20s", reflect::NameOf(category).c_str());
            // Looking up an empty cell inserts it with zeros, so this method can't be const.
            // Filled and blank cells are both nine characters wide, to match the headings.
            for (const Column& column : Columns)
                if (auto [all, forEverybody] = row[&column]; all)
                    std::printf("%4d (%2d)", all, forEverybody);
                else
                    std::printf("%9s", "");
        }
        std::printf("\n\n");
        for (const auto& [group, count] : _groups) std::printf("%4d %s\n", count, group.c_str());
        std::printf("%4zu in all\n", _ids.size());
    }

private:
    std::set<std::string> _ids;
    // Keyed by addresses inside Columns, so a lookup must use a pointer to an element of that
    // array, not to a copy. The pair holds all stories, then those that fit everybody.
    std::map<StoryCategory, std::map<const Column*, std::pair<int, int>>> _cells;
    std::map<std::string, int> _groups;
};

int CheckPacks() {
    engine::Runtime runtime;
    LoadedStories english = LoadStories(StoryFile::Of("en"));
    Census census;
    for (const StoriesPack& pack : english.Packs) census.Add(pack);
    census.Print();

    // The set prints a mistake shared by several locales once, and in sorted order.
    std::set<std::string> mistakes;
    for (const Locale& locale : LocalizationProvider::AvailableLocales())
        for (std::string& mistake : LoadStories(StoryFile::Of(locale.Code)).Mistakes)
            mistakes.insert(std::move(mistake));
    for (const std::string& mistake : mistakes) std::printf("\n%s", mistake.c_str());
    std::printf("\n%zu mistakes\n", mistakes.size());
    return mistakes.empty() ? 0 : 1;
}

void ReadStory(HeadlessGame& game, const ShownStory& question, const Character& me) {
    std::printf("\n%d  [%s]\n%s\n", me.AgeInYears(), question.Id.c_str(), question.Text.c_str());
    const auto& index = engine::Single<StoryIndex>();
    std::vector<ui::Button*> answers = question.Buttons;
    // Only the leading buttons, one per answer in the story body, are printed and open to choice.
    // The question needs at least that many buttons, since a longer resize would add null
    // pointers.
    answers.resize(index.LoadStoryBody(*index.Find(question.Id))->Answers.size());
    ui::Button* chosen = Extensions::GetRandomElement(answers);
    for (const ui::Button* button : answers)
        std::printf("  %s %s %s\n", button == chosen ? ">" : " ", button->Icon->c_str(), button->Text->c_str());
    chosen->Press();
    // The game advances before the next look, so that Now() can find what the press led to.
    // Without a reply, no diary line is printed.
    game.Pass(0.8);
    if (auto reply = ShownStory::Now()) {
        std::printf("%s\nDiary: %s\n", reply->Text.c_str(), me.AgeLog.LastRecord().Text.c_str());
        reply->Buttons.front()->Press();
    }
}

int ReadLife(std::uint64_t seed) {
    HeadlessGame game(seed);
    game.NewLife();
    auto& model = Vitora::Model::Instance();
    auto me = model.GetCharacter();
    std::printf("%s\n", me->FullName().c_str());
    // The limit ends the loop even if death never comes.
    for (int step = 0; step < 2000 && !model.GetFirst<Components::DeathProcess>(); ++step) {
        game.Pass(0.8);
        // An open story is handled before any popup, and the life moves on only when neither is
        // waiting.
        if (auto question = ShownStory::Now())
            ReadStory(game, *question, *me);
        else if (PopupViewManager::Instance().HasOpened())
            game.AnswerPopup();
        else
            model.NextIteration();
    }
    std::printf("\nThe end, at %d.\n", me->AgeInYears());
    for (const std::string& fault : game.Faults()) std::printf("%s\n", fault.c_str());
    return game.Faults().empty() ? 0 : 1;
}

} // namespace

int main(int argc, char** argv) {
    if (argc == 1) return CheckPacks();
    if (argc == 3 && std::string_view(argv[1]) == "--read") return ReadLife(std::strtoull(argv[2], nullptr, 10));
    std::fprintf(stderr, "use: stories [--read SEED]\n");
    // Differs from the 1 that stands for mistakes or faults.
    return 2;
}
