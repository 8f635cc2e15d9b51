/*
 * Holds the pictures and gem rewards of the quest lines and builds the text keys for their titles,
 * endings and stories. AdventureQuestSystem uses it for the quest list and the ending,
 * AdventureRadioQuestSystem for its popups and diary. Keys are made from enumerator names or step
 * numbers, so renaming an enumerator means renaming its texts as well.
 */
#pragma once

#include "engine/Reflect.h"
#include "engine/ui/Controls.h"
#include "game/adventure/core/AdventureModel.h"
#include "game/adventure/core/AdventureSettingsProvider.h"
#include "game/adventure/core/Kinds.h"
#include "game/core/text/StringUtils.h"

namespace Adventure {

/// The pictures, rewards and words of the three ways home.
struct AdventureQuestsSettings : IslandSettings<AdventureQuestsSettings> {
    struct Line {
        FIELDS(Line, Icon, IconEnded, Reward, SecondReward, EndBackground, GemReward)
        ui::Sprite Icon, IconEnded, Reward, SecondReward, EndBackground;
        std::int32_t GemReward = 0;
    };
    FIELDS(AdventureQuestsSettings, Text, SosSign, Radio, Island, EngineerIcon, MountainIcon, DoorIcon)
    TextResource Text{"adventure/quests/AdventureQuests"};
    Line SosSign, Radio, Island;
    ui::Sprite EngineerIcon, MountainIcon, DoorIcon;

    const Line& LineOf(QuestType type) const {
        switch (type) {
        case QuestType::SosSign:
            return SosSign;
        case QuestType::Radio:
            return Radio;
        case QuestType::Island:
            return Island;
        }
        // Reached by a value outside the enumerators, such as a number cast to QuestType. A new
        // quest line needs its own case above.
        throw std::invalid_argument("an unknown quest line");
    }
    /// The medal, won or not.
    const ui::Sprite& GetHeaderIcon(QuestType type, bool completed) const {
        return completed ? LineOf(type).IconEnded : LineOf(type).Icon;
    }

    std::string QuestTitle(AdventureQuestTrigger step) const { return Text("quest_" + reflect::NameOf(step)); }
    std::string EndContent(QuestType type) const { return Text("end_" + reflect::NameOf(type)); }
    std::string RadioContent(int step, int variant) const { return Told("r", step, variant, "result"); }
    std::string RadioAgelog(int step, int variant) const { return Told("r", step, variant, "agelog"); }
    std::string IslandHeartContent(int step, int variant) const { return Told("l", step, variant, "result"); }
    std::string IslandHeartAgeLog(int step, int variant) const { return Told("l", step, variant, "agelog"); }

private:
    // Step 5 in variant 2 of the radio line gives r_5_2_result for the popup and r_5_2_agelog for
    // the diary. The two must exist in pairs, since a story uses both.
    std::string Told(const char* line, int step, int variant, const char* where) const {
        return Text(StringUtils::Format("{0}_{1}_{2}_{3}", {line, step, variant, where}));
    }
};

} // namespace Adventure
