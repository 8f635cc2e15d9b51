#pragma once

#include "engine/Signal.h"
#include "engine/ecs/System.h"
#include "game/model/WorldDate.h"
#include "game/model/tracker/TrackTypes.h"

#include <algorithm>
#include <functional>
#include <memory>
#include <typeindex>
#include <unordered_map>
#include <vector>

/// What was there when it was asked for; later entries don't join. Valid until the tracker is reset.
template<class T> class TrackView {
public:
    using Pointers = std::vector<const T*>;

    TrackView() = default;
    explicit TrackView(const Pointers& list) : TrackView(list, 0, list.size()) {}
    TrackView(const Pointers& list, std::size_t from, std::size_t to) : _list(&list), _from(from), _to(to) {}
    explicit TrackView(std::shared_ptr<const Pointers> list) : TrackView(*list) { _own = std::move(list); }

    class Iterator {
    public:
        using difference_type = std::ptrdiff_t;
        using value_type = T;
        Iterator() = default;
        Iterator(const Pointers* list, std::size_t place) : _list(list), _place(place) {}
        const T& operator*() const { return *(*_list)[_place]; }
        const T* operator->() const { return (*_list)[_place]; }
        Iterator& operator++() { return ++_place, *this; }
        Iterator operator++(int) { return {_list, _place++}; }
        bool operator==(const Iterator& other) const { return _place == other._place; }

    private:
        const Pointers* _list = nullptr;
        std::size_t _place = 0;
    };
    Iterator begin() const { return {_list, _from}; }
    Iterator end() const { return {_list, _to}; }
    std::size_t size() const { return _to - _from; }
    bool empty() const { return size() == 0; }
    const T& operator[](std::size_t place) const { return *(*_list)[_from + place]; }
    const T& back() const { return (*this)[size() - 1]; }

private:
    const Pointers* _list = nullptr;
    std::size_t _from = 0, _to = 0;
    std::shared_ptr<const Pointers> _own;
};

class TrackBase {
public:
    FIELDS(TrackBase, _worldDate, _groupId)
    virtual ~TrackBase() = default;
    ::WorldDate WorldDate() const { return _worldDate; }
    /// Shared by all that was tracked at once.
    const std::string& GroupId() const { return _groupId; }

    ::WorldDate _worldDate;
    std::string _groupId;

    /// All tracks of one type.
    struct List {
        virtual ~List() = default;
        virtual void Add(const TrackBase& track) = 0;
    };
    virtual std::unique_ptr<List> MakeList() const = 0;
};

/// Something that happened, with its date.
template<class T> class Track final : public TrackBase {
public:
    FIELDS_OF(Track, TrackBase, Data)
    T Data{};

    struct List final : TrackBase::List {
        std::vector<const Track*> Tracks;
        void Add(const TrackBase& track) override { Tracks.push_back(static_cast<const Track*>(&track)); }
    };
    std::unique_ptr<TrackBase::List> MakeList() const override { return std::make_unique<List>(); }
};

/// Lets saves hold tracks of this payload. Stands in a source file of the feature that owns it.
#define REGISTER_TRACK(Payload) REGISTER_TYPE_AS(::Track<Payload>, "Track<" #Payload ">")

/// Tracks in the order in which they came, found by the type of their payload. Their dates only grow.
class TrackStore : public ecs::Shared {
public:
    template<class T> TrackView<::Track<T>> GetTracks() const {
        const auto* list = ListOf<T>();
        return list ? TrackView(*list) : TrackView<::Track<T>>();
    }
    virtual void Reset();

    // A saved object like all others: the text is a list of tracks, each with its type.
    std::string StateToString() const;
    /// No text changes nothing; one that is no list is an error and changes nothing either. Broken tracks are left out.
    void RestoreState(const std::string& text);
    void ResetState() { Reset(); }

protected:
    template<class T> const std::vector<const ::Track<T>*>* ListOf() const {
        auto found = _byType.find(typeid(::Track<T>));
        return found == _byType.end() ? nullptr : &static_cast<typename ::Track<T>::List&>(*found->second).Tracks;
    }
    template<class T> void Append(const std::vector<T>& datas) {
        std::string groupId = NewGroupId();
        for (const T& data : datas) {
            auto track = engine::MakeShared<::Track<T>>();
            track->_worldDate = Today();
            track->_groupId = groupId;
            track->Data = data;
            Keep(std::move(track));
        }
    }
    /// Called for every track, new or restored.
    virtual void Added(const TrackBase&) {}

private:
    static std::string NewGroupId();
    static WorldDate Today();
    void Keep(std::shared_ptr<TrackBase> track);

    std::vector<std::shared_ptr<TrackBase>> _tracks;
    /// The first tracks as text. They never change, and a long life has thousands of them to save each year.
    mutable std::string _text;
    mutable std::size_t _written = 0;
    std::unordered_map<std::type_index, std::unique_ptr<TrackBase::List>> _byType;
};

/// What a tracking call was given: one payload, or the whole list of them.
class TrackedData {
public:
    template<class T> explicit TrackedData(const T& data) : _type(typeid(T)), _data(&data) {}
    template<class T> const T* As() const { return _type == typeid(T) ? static_cast<const T*>(_data) : nullptr; }

private:
    std::type_index _type;
    const void* _data;
};

/// One event as it was tracked: the facts of one `TrackMany`.
struct GroupedTracksData {
    ::WorldDate WorldDate;
    std::vector<TrackPair> Data;
    std::size_t Order = 0; ///< among all events of the life

    bool Has(const TrackPair& pair) const { return std::find(Data.begin(), Data.end(), pair) != Data.end(); }
    /// Empty when the event says nothing about it.
    std::string Get(TrackPairKey key) const;
};

/// The memory of one life. An event is tracked as one list of pairs, its kind first:
///
///     _tracker->TrackMany<TrackPair>({{TrackPairKey::LifeEventType, LifeEventType::NpcCommunication},
///                                     {TrackPairKey::NpcId, npc.Id}});
class Tracker : public TrackStore {
public:
    static constexpr const char* Id = "Tracker";

    template<class T> void Track(const T& data) {
        Append(std::vector<T>{data});
        OnDataTracked(TrackedData(data));
    }
    template<class T> void TrackMany(const std::vector<T>& datas) {
        Append(datas);
        OnDataTracked(TrackedData(datas));
    }
    engine::Signal<const TrackedData&> OnDataTracked;

    using TrackStore::GetTracks;
    /// Those of one date; today's count against the limits of the year.
    template<class T> TrackView<::Track<T>> GetTracks(WorldDate date) const {
        const auto* list = ListOf<T>();
        if (!list) return {};
        auto range = std::equal_range(list->begin(), list->end(), date, ByDate());
        return {*list, std::size_t(range.first - list->begin()), std::size_t(range.second - list->begin())};
    }
    /// Those that were tracked at once.
    template<class T> TrackView<::Track<T>> GetTracks(const std::string& groupId) const {
        const auto* list = ListOf<T>();
        if (!list) return {};
        auto in = [&](const auto* track) { return track->GroupId() == groupId; };
        auto from = std::find_if(list->begin(), list->end(), in);
        auto to = std::find_if_not(from, list->end(), in);
        return {*list, std::size_t(from - list->begin()), std::size_t(to - list->begin())};
    }

    void Reset() override;
    /// See TrackerUtils.
    TrackView<GroupedTracksData> EventsOf(LifeEventType type) const;
    TrackView<GroupedTracksData> EventsWithNpc(const std::string& npcId) const;

private:
    struct ByDate {
        bool operator()(const TrackBase* track, ::WorldDate date) const { return track->WorldDate() < date; }
        bool operator()(::WorldDate date, const TrackBase* track) const { return date < track->WorldDate(); }
    };
    void Added(const TrackBase& track) override;

    using Events = TrackView<GroupedTracksData>::Pointers;
    std::vector<std::unique_ptr<GroupedTracksData>> _events;
    std::string _lastGroup;
    std::unordered_map<LifeEventType, Events> _byLifeEvent;
    std::unordered_map<std::string, Events> _byNpc;
};
using ITracker = Tracker;

/// What outlives a life: earned achievements, and how many lives there were.
class PermanentTracker : public TrackStore {
public:
    static constexpr const char* Id = "PermanentTracker";

    template<class T> void Track(const T& data) { Append(std::vector<T>{data}); }
    template<class T> void Track(const std::vector<T>& datas) { Append(datas); }
};
using IPermanentTracker = PermanentTracker;

struct AchieveDone {
    FIELDS(AchieveDone, AchieveName)
    std::string AchieveName;
};
struct NewCharacterCreated {
    FIELDS(NewCharacterCreated)
};

/// The events of a life, in the order in which they happened.
namespace TrackerUtils {

TrackView<GroupedTracksData> GetGroupedTracksData(const Tracker& tracker, LifeEventType lifeEventType);
TrackView<GroupedTracksData> GetGroupedTracksData(const Tracker& tracker,
                                                  const std::vector<LifeEventType>& lifeEventTypes);

} // namespace TrackerUtils

namespace Components {

/// Asks for one track; the payload is handed to the tracker in the same run.
struct TrackRequest {
    std::function<void(Tracker&)> Data;
    template<class T> static TrackRequest Of(T data) {
        return {[data = std::move(data)](Tracker& tracker) { tracker.Track(data); }};
    }
};

} // namespace Components
