/*
 * Stores components in one pool for each type and keeps the filters' member lists current as
 * components come and go. Adding has two halves: BeginAdding takes the entity out of filters that
 * exclude the type and hands out room, EndAdding marks the component present and enters filters
 * that include it. Removal leaves filters first and destroys the component afterwards. Listeners
 * run in the middle of these changes and may change the world themselves, so several steps check
 * again after them. While a filter is locked, its compaction and the reuse of freed indexes wait.
 */
#include "engine/ecs/World.h"

#include <algorithm>
#include <string>

namespace ecs {

namespace {
std::vector<World*>& Worlds() {
    // Slot 0 stays null, so the first world gets serial 1 and serial 0 belongs to none.
    static std::vector<World*> worlds{nullptr};
    return worlds;
}
World* none = nullptr;
} // namespace

// Points to a single null until a world exists, so serial 0 can be looked up even then.
World** AllWorlds = &none;

TypeId NextTypeId() {
    static TypeId last = 0;
    return ++last;
}

void Entity::Destroy() const {
    if (World* world = Home()) world->Destroy(*this);
}

void Entity::ThrowMissing(const std::type_info& component) {
    throw std::out_of_range(std::string("the entity has no ") + component.name());
}

void* Entity::BeginAdding(TypeId type, const ComponentKind& kind) const {
    World* world = Home();
    if (!world) throw std::logic_error("a component was put on an entity of a world that is gone");
    if (!Alive()) throw std::logic_error(std::string("a component was put on a dead entity: ") + kind.Native.name());
    if (type >= world->_pools.size()) world->_pools.resize(type + 1);
    if (!world->_pools[type]) world->_pools[type] = std::make_unique<Pool>(kind);
    world->LeaveFilters(world->_excluding, type, _index);
    // This is raw memory: the component must be built in it before EndAdding marks it present.
    return world->_pools[type]->RoomFor(_index);
}

void Entity::EndAdding(TypeId type) const {
    World& world = *Home();
    // Pool and type list are updated before the filters, since matching asks the pools and
    // listeners may read the new component.
    world._pools[type]->Insert(_index);
    world._types[_index].push_back(type);
    world.EnterFilters(world._including, type, _index);
}

void Entity::Remove(TypeId type) const {
    if (Find(type)) Home()->RemoveType(type, _index);
}

ListenerToken::~ListenerToken() {
    // The token holds its filter weakly and may outlive it.
    if (auto filter = _filter.lock()) filter->Forget(_id);
}

// --- Pool

Pool::~Pool() {
    // Pages are plain bytes, so the components in them are destroyed by hand before the memory
    // goes.
    for (std::uint32_t index : Owners()) _kind.Destroy(At(index));
    for (const Page& page : _pages) delete[] page.Places;
}

void* Pool::RoomFor(std::uint32_t index) {
    // A page has 64 places: index 130 is place 2 of page 2. Pages are allocated one by one, so
    // growing the list never moves a component.
    std::size_t page = index >> 6;
    if (page >= _pages.size()) {
        _pages.resize(page + 1);
        _end = static_cast<std::uint32_t>(_pages.size() * 64);
    }
    if (!_pages[page].Places) _pages[page].Places = new std::byte[64 * _size];
    return At(index);
}

void Pool::Insert(std::uint32_t index) {
    _pages[index >> 6].Present |= std::uint64_t(1) << (index & 63);
    ++_count;
}

void Pool::Erase(std::uint32_t index) {
    // Marked absent before it is destroyed, so its destructor no longer finds it present.
    _pages[index >> 6].Present &= ~(std::uint64_t(1) << (index & 63));
    --_count;
    _kind.Destroy(At(index));
}

// Returns a copy in ascending order, so callers may remove components while they walk it. Each
// step clears the lowest set bit: bits 1 and 3 on page 1 give 65 and 67.
std::vector<std::uint32_t> Pool::Owners() const {
    std::vector<std::uint32_t> owners;
    owners.reserve(_count);
    for (std::size_t page = 0; page < _pages.size(); ++page)
        for (std::uint64_t bits = _pages[page].Present; bits; bits &= bits - 1)
            owners.push_back(static_cast<std::uint32_t>(page * 64 + static_cast<unsigned>(__builtin_ctzll(bits))));
    return owners;
}

// --- FilterCore

ListenerToken FilterCore::Listen(Listener entered, Listener left) {
    _listeners.push_back({_nextListener, std::move(entered), std::move(left)});
    return {weak_from_this(), _nextListener++};
}

void FilterCore::Forget(int id) {
    std::erase_if(_listeners, [id](const Listening& listening) { return listening.Id == id; });
}

void FilterCore::Lock() {
    if (_locks++ == 0) {
        // Only the outermost lock fixes the visible length; members that enter later are appended
        // beyond it. The world counts locked filters, not the loops in them.
        _visible = _members.size();
        if (_world) ++_world->_locks;
    }
}

void FilterCore::Unlock() {
    if (--_locks || !_world) return;
    if (_leftCount) Compact();
    // Indexes freed during the walks become available once no filter is locked.
    if (--_world->_locks == 0) _world->Recycle();
}

Entity FilterCore::First() const {
    Entity first;
    FindFrom(0, first);
    return first;
}

Entity FilterCore::Last() const {
    // Goes backwards past entries whose generation is out of date, as those of destroyed entities
    // are.
    for (std::size_t place = VisibleCount(); place-- > 0;)
        if (const Member& member = _members[place]; _world->_generations[member.Index] == member.Generation)
            return {_world->_serial, member.Index, member.Generation};
    return {};
}

std::size_t FilterCore::Count() const {
    // Under a lock this sum would be wrong, since newcomers are hidden and some that left are
    // still visible, so the members are walked instead.
    if (!_locks) return _members.size() - _leftCount;
    std::size_t count = 0;
    Entity member;
    for (std::size_t place = 0; (place = FindFrom(place, member)) != End; ++place) ++count;
    return count;
}

bool FilterCore::Matches(std::uint32_t index) const {
    auto has = [&](TypeId type) {
        // A type that has no pool yet counts as absent.
        return type < _world->_pools.size() && _world->_pools[type] && _world->_pools[type]->Has(index);
    };
    return std::all_of(_included.begin(), _included.end(), has) &&
           std::none_of(_excluded.begin(), _excluded.end(), has);
}

void FilterCore::Enter(std::uint32_t index) {
    if (index >= _place.size()) _place.resize(index + 1);
    _members.push_back({index, _world->_generations[index]});
    // Stores the place plus one, so 0 can mean that the entity is not in the filter.
    _place[index] = static_cast<std::uint32_t>(_members.size());
    Notify(true, index);
}

void FilterCore::Leave(std::uint32_t index) {
    // Listeners hear of it first, while the entity is still a member and its components can be
    // read.
    Notify(false, index);
    if (!Contains(index)) // a listener may have taken it out already
        return;
    // Generations start at 1, so an entry with 0 matches no entity.
    if (!_locks) _members[_place[index] - 1].Generation = 0; // a walk under way still sees it
    _place[index] = 0;
    ++_leftCount;
    // Closing gaps costs a pass over the list, so it waits until they prevail: with 60 entries at
    // the 33rd gap, with 100 at the 51st.
    if (!_locks && _leftCount > 32 && _leftCount * 2 > _members.size()) Compact();
}

// An entry is kept only if the entity's place points back to it, which drops old entries of those
// that left and returned. For A, B, A with A at 3 and B at 2, the first A goes, B moves to 1 and A
// to 2.
void FilterCore::Compact() {
    std::size_t kept = 0;
    for (std::size_t place = 0; place < _members.size(); ++place)
        if (Member member = _members[place]; _place[member.Index] == place + 1) {
            _members[kept++] = member;
            _place[member.Index] = static_cast<std::uint32_t>(kept);
        }
    _members.resize(kept);
    _leftCount = 0;
}

void FilterCore::Notify(bool entered, std::uint32_t index) {
    if (_listeners.empty()) return;
    Entity entity{_world->_serial, index, _world->_generations[index]};
    // Walks a copy, because a listener may add or drop listeners.
    for (const Listening& listening : std::vector(_listeners))
        if (const Listener& listener = entered ? listening.Entered : listening.Left) listener(entity);
}

// --- World

World::World() : _serial(static_cast<std::uint32_t>(Worlds().size())), _life(std::make_shared<World*>(this)) {
    Worlds().push_back(this);
    // Fetched again each time, since the list may have moved when it grew.
    AllWorlds = Worlds().data();
}

World::~World() {
    // The slot is never given to another world, so entities left over from this one cannot reach a
    // later one.
    Worlds()[_serial] = nullptr;
    // Queries may still own these filters, so they are emptied and cut off from the world.
    for (auto& filter : _filters) {
        filter->_world = nullptr;
        filter->_members.clear();
        filter->_visible = filter->_leftCount = 0;
        filter->_listeners.clear();
    }
}

Entity World::Create() {
    ++_alive;
    if (!_free.empty()) {
        std::uint32_t index = _free.back();
        _free.pop_back();
        // The generation was raised when the last owner of this index was destroyed, so old
        // handles do not match the new entity.
        return {_serial, index, _generations[index]};
    }
    _generations.push_back(1);
    _types.emplace_back();
    return {_serial, static_cast<std::uint32_t>(_generations.size() - 1), 1};
}

void World::Destroy(Entity entity) {
    if (Alive(entity)) Dispose(entity._index);
}

void World::Dispose(std::uint32_t index) {
    std::uint32_t generation = _generations[index];
    // First out of every filter, while listeners can still read all components; then the components go.
    for (std::size_t i = 0; i < _types[index].size(); ++i) LeaveFilters(_including, _types[index][i], index);
    if (_generations[index] != generation) return; // a listener destroyed it already
    auto types = std::move(_types[index]);
    _types[index].clear();
    // Raised before the components are destroyed, so old handles are already out of date when
    // their destructors run.
    ++_generations[index];
    --_alive;
    // Components go in reverse order of their adding.
    for (std::size_t i = types.size(); i-- > 0;) _pools[types[i]]->Erase(index);
    (_locks ? _freeLater : _free).push_back(index);
}

void World::Recycle() {
    _free.insert(_free.end(), _freeLater.begin(), _freeLater.end());
    _freeLater.clear();
}

void World::EnterFilters(const FiltersByType& filters, TypeId type, std::uint32_t index) {
    if (type >= filters.size()) return;
    // Goes by index, since a listener may create a filter and so lengthen the list.
    for (std::size_t i = 0; i < filters[type].size(); ++i)
        if (FilterCore* filter = filters[type][i]; !filter->Contains(index) && filter->Matches(index))
            filter->Enter(index);
}

void World::LeaveFilters(const FiltersByType& filters, TypeId type, std::uint32_t index) {
    if (type >= filters.size()) return;
    for (std::size_t i = 0; i < filters[type].size(); ++i)
        if (FilterCore* filter = filters[type][i]; filter->Contains(index)) filter->Leave(index);
}

void World::RemoveType(TypeId type, std::uint32_t index) {
    auto& types = _types[index];
    // An entity does not outlive its last component. Callers make sure that it has this type.
    if (types.size() == 1) return Dispose(index);
    std::uint32_t generation = _generations[index];
    LeaveFilters(_including, type, index);
    // A listener may have destroyed the entity or removed the component, and then nothing is left
    // to do.
    if (_generations[index] != generation || !_pools[type]->Has(index)) return;
    // Looked up anew, because a listener that creates entities can move the lists and leave the
    // earlier reference dangling.
    std::erase(_types[index], type);
    _pools[type]->Erase(index);
    // Comes after the erasure, because filters that exclude the type match only now.
    EnterFilters(_excluding, type, index);
}

void World::RemoveAll(TypeId type) {
    if (type >= _pools.size() || !_pools[type] || !_pools[type]->Count()) return;
    // Each owner is checked again, since listeners called for one removal may have changed the
    // others.
    for (std::uint32_t index : _pools[type]->Owners())
        if (_pools[type]->Has(index)) RemoveType(type, index);
}

std::shared_ptr<FilterCore> World::FilterOf(std::vector<TypeId> included, std::vector<TypeId> excluded) {
    // Sorted, so queries that name the same types in another order share one filter.
    std::sort(included.begin(), included.end());
    std::sort(excluded.begin(), excluded.end());
    // Many are asked for again in every frame: those with the same last type are few.
    if (!included.empty() && included.back() < _including.size())
        for (FilterCore* filter : _including[included.back()])
            if (filter->_included == included && filter->_excluded == excluded) return filter->shared_from_this();
    auto filter = std::make_shared<FilterCore>(this, std::move(included), std::move(excluded));
    _filters.push_back(filter);
    auto attach = [&](FiltersByType& filters, const std::vector<TypeId>& types) {
        for (TypeId type : types) {
            if (type >= filters.size()) filters.resize(type + 1);
            // These bare pointers stay valid because the world's own list keeps each filter alive.
            filters[type].push_back(filter.get());
        }
    };
    attach(_including, filter->_included);
    attach(_excluding, filter->_excluded);
    // Takes in entities that already exist; later ones arrive through EnterFilters.
    for (std::uint32_t index = 0; index < _generations.size(); ++index)
        if (filter->Matches(index)) filter->Enter(index);
    return filter;
}

} // namespace ecs
