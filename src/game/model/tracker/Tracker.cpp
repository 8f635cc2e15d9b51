/*
 * Stores what happened in a life, saves it as JSON and groups it into events that can be searched.
 * New and restored tracks alike pass through Keep, which files them by type and calls Added. There
 * Tracker gathers pairs with the same group id into one event and indexes it by life event type
 * and by NPC. The indexes are never saved, since restoring the tracks in order builds them again.
 * Lists and views hold plain pointers, so they are good only until Reset.
 */
#include "game/model/tracker/Tracker.h"

#include "engine/Json.h"
#include "game/core/CommonUtils.h"
#include "game/model/BaseObject.h"
#include "game/model/WorldDateModule.h"

REGISTER_TRACK(TrackPair);
REGISTER_TRACK(ActivityVisit);
REGISTER_TRACK(OccupationActivityVisit);
REGISTER_TRACK(ThreesomeSexNpcBonus);
REGISTER_TRACK(MakingKidsTrackingData);
REGISTER_TRACK(AchieveDone);
REGISTER_TRACK(NewCharacterCreated);

std::string TrackStore::NewGroupId() { return BaseObject::NewId(); }
WorldDate TrackStore::Today() { return WorldDateModule::CurrentDate(); }

// The key is the track's real type, Track<T>, not TrackBase; ListOf relies on this for its cast.
// The first track of a type makes the list. The lists only point to the track, and _tracks owns
// it.
void TrackStore::Keep(std::shared_ptr<TrackBase> track) {
    const TrackBase& kept = *track;
    auto& list = _byType[typeid(kept)];
    if (!list) list = kept.MakeList();
    list->Add(kept);
    Added(kept);
    _tracks.push_back(std::move(track));
}

void TrackStore::Reset() {
    _byType.clear();
    _tracks.clear();
    _text.clear();
    _written = 0;
}

// Only tracks added since the last call are turned into text. With 3 written and 5 kept, the last
// two are appended, each after a comma. A change to a track that is already written would
// therefore not reach the save.
std::string TrackStore::StateToString() const {
    for (; _written < _tracks.size(); ++_written)
        _text += (_written ? ",\n" : "") + json::Write(_tracks[_written], json::Form::Tagged);
    return "[" + _text + "]";
}

void TrackStore::RestoreState(const std::string& text) {
    if (text.empty()) return;
    json::Value saved = json::Parse(text, "tracks");
    if (saved.What != json::Value::Kind::List) throw json::Error("tracks: not a list");
    // Comes after the parsing and the list check, so that text failing either leaves the present
    // tracks alone. The call is virtual and clears a Tracker's events and indexes too.
    Reset();
    for (const json::Value& item : saved.Items) {
        const json::Value* type = item.Find("$type");
        if (type && type->Text == "Track<Bereavement>") continue; // of earlier versions
        std::shared_ptr<TrackBase> track;
        try {
            json::ReadInto(item, reflect::TypeOf<std::shared_ptr<TrackBase>>(), &track, json::Form::Tagged, "tracks");
        } catch (const json::Error& error) {
            // One unreadable track is reported and the loop goes on, so the rest of the save still
            // loads.
            CommonUtils::SendHandledError(error.what());
        }
        if (track) Keep(std::move(track));
    }
}

// ---------------------------------------------------------------- events

std::string GroupedTracksData::Get(TrackPairKey key) const {
    for (const TrackPair& pair : Data)
        if (pair.Key == key) return pair.Value;
    return {};
}

void Tracker::Reset() {
    TrackStore::Reset();
    _byLifeEvent.clear();
    _byNpc.clear();
    _events.clear();
    _lastGroup.clear();
}

// Payloads other than TrackPair belong to no event and are passed over.
void Tracker::Added(const TrackBase& track) {
    auto* pair = dynamic_cast<const ::Track<TrackPair>*>(&track);
    if (!pair) return;
    // A new group id starts a new event. This needs the pairs of a group to arrive one after
    // another, as Append and the saved order deliver them.
    if (_events.empty() || _lastGroup != track.GroupId()) {
        _lastGroup = track.GroupId();
        _events.push_back(std::make_unique<GroupedTracksData>());
        _events.back()->WorldDate = track.WorldDate();
        // Taken after the push, so the first event has Order 1.
        _events.back()->Order = _events.size();
    }
    GroupedTracksData& event = *_events.back();
    event.Data.push_back(pair->Data);
    // Looking at the last entry is enough, because only the newest event is ever being filled. An
    // event that names the same NPC twice is listed once.
    auto enter = [&](Events& list) {
        if (list.empty() || list.back() != &event) list.push_back(&event);
    };
    if (pair->Data.Key == TrackPairKey::NpcId) enter(_byNpc[pair->Data.Value]);
    // A name that the enumeration doesn't know stays in the event's data but isn't indexed.
    if (pair->Data.Key == TrackPairKey::LifeEventType)
        if (auto type = reflect::ValueOf<LifeEventType>(pair->Data.Value)) enter(_byLifeEvent[*type]);
}

TrackView<GroupedTracksData> Tracker::EventsOf(LifeEventType type) const {
    auto found = _byLifeEvent.find(type);
    return found == _byLifeEvent.end() ? TrackView<GroupedTracksData>() : TrackView(found->second);
}

TrackView<GroupedTracksData> Tracker::EventsWithNpc(const std::string& npcId) const {
    auto found = _byNpc.find(npcId);
    return found == _byNpc.end() ? TrackView<GroupedTracksData>() : TrackView(found->second);
}

TrackView<GroupedTracksData> TrackerUtils::GetGroupedTracksData(const Tracker& tracker, LifeEventType lifeEventType) {
    return tracker.EventsOf(lifeEventType);
}

// An event can carry several of the types asked for and so turn up more than once. Sorting by
// Order puts its copies side by side for `unique`: 1, 4 and 2, 4 become 1, 2, 4, 4 and then 1, 2,
// 4. The view shares ownership of this new list, while the events still belong to the tracker.
TrackView<GroupedTracksData> TrackerUtils::GetGroupedTracksData(const Tracker& tracker,
                                                                const std::vector<LifeEventType>& lifeEventTypes) {
    auto events = std::make_shared<TrackView<GroupedTracksData>::Pointers>();
    for (LifeEventType type : lifeEventTypes)
        for (const GroupedTracksData& event : tracker.EventsOf(type)) events->push_back(&event);
    std::sort(events->begin(), events->end(), [](auto* a, auto* b) { return a->Order < b->Order; });
    events->erase(std::unique(events->begin(), events->end()), events->end());
    return TrackView<GroupedTracksData>(std::shared_ptr<const TrackView<GroupedTracksData>::Pointers>(events));
}
