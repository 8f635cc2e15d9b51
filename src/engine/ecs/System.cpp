/*
 * Connects systems to a world: fields sign up with their system during construction, and Bind
 * passes each the world and the handed objects. Members forwards to a shared filter and acts empty
 * without one.
 */
#include "engine/ecs/System.h"

namespace ecs {

SystemField::SystemField(System* owner) { owner->_fields.push_back(this); }

System::System() = default;
System::~System() = default;

void System::Bind(World& world, const SharedObjects& objects) {
    _home = &world;
    for (SystemField* field : _fields) field->Bind(world, objects);
}

Members::Iterator::Iterator(const std::shared_ptr<FilterCore>& core) : _core(core) {
    // Comes before the first lookup, because the lock fixes how many members are visible.
    _core->Lock();
    _place = _core->FindFrom(0, _now);
}

Entity Members::First() const { return _core ? _core->First() : Entity(); }
Entity Members::Last() const { return _core ? _core->Last() : Entity(); }
std::size_t Members::Count() const { return _core ? _core->Count() : 0; }
// The list may consist of entries that have left, so a real member is looked for.
bool Members::Empty() const { return !_core || !_core->VisibleCount() || !_core->First(); }

ListenerToken Members::Listen(FilterCore::Listener entered, FilterCore::Listener left) const {
    return _core ? _core->Listen(std::move(entered), std::move(left)) : ListenerToken();
}

void Members::Find(World& world, Types included, Types excluded) {
    auto ids = [](Types types) {
        std::vector<TypeId> found;
        for (; *types; ++types) found.push_back((*types)());
        return found;
    };
    // A statement of its own, so included ids are asked for before excluded ones; the order in
    // which call arguments are evaluated is not fixed.
    std::vector<TypeId> includedIds = ids(included);
    _core = world.FilterOf(std::move(includedIds), ids(excluded));
}

} // namespace ecs
