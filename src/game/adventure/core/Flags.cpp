/*
 * Builds the quest lines and campfire activities a new run starts with, and answers questions
 * about quest progress by searching the lines held in `Flags`.
 */
#include "game/adventure/core/Flags.h"

#include "engine/Reflect.h"
#include "game/adventure/core/Kinds.h"

#include <algorithm>

namespace Adventure {

std::vector<QuestLine> FreshQuestLines() {
    std::vector<QuestLine> lines;
    for (QuestType type : reflect::ValuesOf<QuestType>()) {
        QuestLine& line = lines.emplace_back(QuestLine{.QuestType = type});
        // Steps find their line by name: `Radio` collects `Radio1` to `Radio9`. The first found is
        // opened and the rest stay unknown, so the order of the enumeration matters.
        for (AdventureQuestTrigger trigger : reflect::ValuesOf<AdventureQuestTrigger>())
            if (reflect::NameOf(trigger).starts_with(reflect::NameOf(type)))
                line.QuestSteps.push_back(
                    {trigger, line.QuestSteps.empty() ? QuestStatus::Opened : QuestStatus::Unknown});
    }
    return lines;
}

std::vector<CampfireActivitiesStatus> OpenCampfireActivities() {
    std::vector<CampfireActivitiesStatus> statuses;
    for (CampfireActivityType type : reflect::ValuesOf<CampfireActivityType>()) statuses.push_back({type});
    return statuses;
}

QuestStatus Flags::StatusOf(AdventureQuestTrigger step) const {
    for (const QuestLine& line : QuestLines)
        for (const QuestStep& known : line.QuestSteps)
            if (known.QuestTrigger == step) return known.QuestStatus;
    // A step that no line holds counts as unknown too, hence neither open nor done.
    return QuestStatus::Unknown;
}

bool Flags::HasMedal(QuestType type) const {
    auto line = std::ranges::find(QuestLines, type, &QuestLine::QuestType);
    return line != QuestLines.end() && line->QuestLineCompleted;
}

} // namespace Adventure
