#pragma once

#include "engine/ecs/System.h"
#include "game/dating/model/Events.h"
#include "game/dating/shell/save/DatingSimSaveData.h"

namespace DatingSim {

/// Keeps one part of the local save. Who overrides `Init` or `Run` calls these too.
class AbstractSaveLoadSystem : public ecs::System, public EventListener {
public:
    void Init() override {
        EventSystem::Subscribe<DatingSim_SaveNowEvent>(this, &AbstractSaveLoadSystem::Save);
        if (auto data = Record()) OnLoad(*data);
    }
    void Run() override {
        if (!_requests.Empty()) Save();
    }

protected:
    /// Once, when the world starts.
    virtual void OnLoad(const DatingSimSaveData& data) = 0;
    virtual void OnSave(DatingSimSaveData& data) = 0;

private:
    std::shared_ptr<DatingSimSaveData> Record() const {
        const auto* local = _local.First().TryGet<LocalSavedDataComponent>();
        return local ? local->Value : nullptr;
    }
    void Save() {
        if (auto data = Record()) OnSave(*data);
    }

    ecs::Filter<ecs::Inc<SaveDataComponent>> _requests{this};
    ecs::Filter<ecs::Inc<LocalSavedDataComponent>> _local{this};
};

} // namespace DatingSim
