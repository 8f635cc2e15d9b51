/*
 * Carries the progress of the weekly events into the save and back. On saving, the setter copies
 * each event component into the record. On loading, FromText first tries each stored event on its
 * own and strikes out those that fail, then reads what remains into the record as a whole.
 */
#include "game/meta/weekly_events/WeeklyEventSaveData.h"

#include "game/core/CommonUtils.h"
#include "game/save/SaveCatalog.h"

namespace {

// Reads the entry into a throwaway pointer. Whatever throws on the way is reported and answered
// with false, so one bad entry does not stop the others.
bool IsKnownEvent(const json::Value& stored) {
    try {
        std::shared_ptr<WeeklyEventClass> progress;
        json::ReadInto(stored, reflect::TypeOf<decltype(progress)>(), &progress, json::Form::Saved, "WeeklyEvent");
        if (!progress) throw json::Error("WeeklyEvent: an event is empty");
        const auto fresh = WeeklyEventSettings::GetEventClass(progress->WeeklyEventType);
        const WeeklyEventClass &read = *progress, &expected = *fresh;
        // Taken through references, typeid gives the class of the object itself. An entry stored
        // as one class but labelled with the type of another is thus dropped.
        if (typeid(read) != typeid(expected))
            throw json::Error("WeeklyEvent: an event names another kind than its own");
        return true;
    } catch (const std::exception& error) {
        CommonUtils::SendHandledError(error.what());
        return false;
    }
}

class SetSaveEventData : public SaveSetter<Save::WeeklyEventSaveData> {
    ecs::Filter<ecs::Inc<Components::WeeklyEventComponent>> _events{this};

    void Fill(Save::WeeklyEventSaveData& record) override {
        for (ecs::Entity entity : _events) record.Events.push_back({entity.At<Components::WeeklyEventComponent>()});
    }
};
REGISTER_SAVE_SETTER(SetSaveEventData);

} // namespace

void Save::WeeklyEventSaveData::FromText(const std::string& text) {
    json::Value stored = json::Parse(text, Id());
    // The striking out has to come before the real read below, whose exceptions are not caught
    // here. A text that lacks one of these keys goes on to that read unfiltered.
    if (json::Value* events = stored.Find("Events"))
        for (json::Value& save : events->Items)
            if (json::Value* component = save.Find("WeeklyEventComponent"))
                if (json::Value* list = component->Find("WeeklyEvents"))
                    std::erase_if(list->Items, std::not_fn(IsKnownEvent));
    // In this form a stored list replaces that of a fresh record, instead of being added to it.
    json::ReadInto(stored, reflect::TypeOf<WeeklyEventSaveData>(), this, json::Form::Saved, Id());
}
