#pragma once

#include "engine/Json.h"
#include "game/core/Range.h"

// A story as its writer has it; docs/stories.md tells every key. Names stay texts here, so that a wrong one can be
// answered with the right ones.

namespace Written {

using Names = std::vector<std::string>;
using Ranges = engine::OrderedMap<std::string, FloatRange>;

struct Me {
    FIELDS(Me, age, gender, sexuality, study, work, job, prison, gang, has, flag, car, home, dog, unmarried)
    std::vector<Range> age;
    Names gender, sexuality, study, work;
    std::string job, prison;
    Names gang;
    Ranges has;
    std::string flag;
    Names car, home, dog;
    bool unmarried = false;
};

struct Slot {
    FIELDS(Slot, is, also, role, job, gender, age, has, absent, known)
    Names is, also /* "and" in the file */, role;
    std::string job;
    Names gender;
    std::vector<Range> age;
    Ranges has;
    bool absent = false;
    std::string known;
};

struct Changes {
    FIELDS(Changes, amounts, flag, crime)
    engine::OrderedMap<std::string, float> amounts; ///< in the file they stand beside the flags
    std::string flag, crime;
};

struct Newcomer {
    FIELDS(Newcomer, is, role, age, gender, has, known)
    Names is, role;
    std::vector<Range> age;
    Names gender;
    Ranges has;
    std::string known;
};

struct Answer {
    FIELDS(Answer, button, text, diary, me, npcs, newcomers)
    std::string button, text, diary;
    Changes me;
    std::vector<Changes> npcs;
    std::vector<Newcomer> newcomers; ///< "new" in the file
};

struct Story {
    FIELDS(Story, id, category, theme, design, scene, adult, me, npcs, text, answers)
    std::string id, category, theme, design, scene;
    bool adult = false;
    Me me;
    std::vector<Slot> npcs;
    std::string text;
    std::vector<Answer> answers;
};

/// The same story in another language.
struct Words {
    struct Answer {
        FIELDS(Answer, button, text, diary)
        std::string button, text, diary;
    };
    FIELDS(Words, id, text, answers)
    std::string id, text;
    std::vector<Answer> answers;

    Story LaidOver(Story english) const;
};

/// Both throw `json::Error`.
Story ReadStory(json::Value value, std::string_view file);
Words ReadWords(const json::Value& value, std::string_view file);

} // namespace Written
