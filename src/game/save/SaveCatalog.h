#pragma once

#include "engine/ecs/Catalog.h"
#include "engine/ecs/System.h"
#include "game/save/StateHolder.h"

#include <functional>
#include <map>
#include <stdexcept>

/// Fills one record from the world.
///
///     class SetSaveDataCrime : public SaveSetter<CrimeSaveData> {
///         ecs::Filter<ecs::Inc<PersonComponent>> _persons{this};
///         void Fill(CrimeSaveData& record) override { ... }
///     };
///     REGISTER_SAVE_SETTER(SetSaveDataCrime);
///
/// The table in SaveData.cpp says when its turn is.
class SaveSetterBase : public ecs::System {
public:
    virtual std::type_index RecordType() const = 0;
    virtual void FillRecord(SaveDataContainer& record) = 0;
};
template<class T> class SaveSetter : public SaveSetterBase {
public:
    using Record = T;
    std::type_index RecordType() const final { return typeid(T); }
    void FillRecord(SaveDataContainer& record) final {
        if (BeginsAfresh()) record.ResetSaveData();
        Fill(static_cast<T&>(record));
    }

protected:
    /// False for a record that also keeps what others wrote into it.
    virtual bool BeginsAfresh() const { return true; }
    virtual void Fill(T& record) = 0;
};

/// The save records and setters that exist.
class SaveCatalog {
public:
    using RecordFactory = std::shared_ptr<SaveDataContainer> (*)();
    using SetterFactory = std::shared_ptr<SaveSetterBase> (*)();

    static SaveCatalog& Instance() {
        static SaveCatalog catalog;
        return catalog;
    }
    template<class Record> bool AddRecord() {
        return Records.emplace(typeid(Record), &engine::MakeShared<Record, SaveDataContainer>).second;
    }
    template<class Setter> bool AddSetter(std::string name) {
        AddRecord<typename Setter::Record>();
        if (!Setters.emplace(name, &engine::MakeShared<Setter, SaveSetterBase>).second)
            throw std::logic_error("two save setters are called " + name);
        return true;
    }

    std::map<std::type_index, RecordFactory> Records;
    std::map<std::string, SetterFactory> Setters;
};

/// Makes a setter and its record known.
#define REGISTER_SAVE_SETTER(Setter)                                                                                   \
    [[maybe_unused]] static const bool ECS_JOIN(registeredSetter_, __COUNTER__) =                                      \
        ::SaveCatalog::Instance().AddSetter<Setter>(#Setter)
/// For a record that others fill.
#define REGISTER_SAVE_RECORD(Record)                                                                                   \
    [[maybe_unused]] static const bool ECS_JOIN(registeredRecord_, __COUNTER__) =                                      \
        ::SaveCatalog::Instance().AddRecord<Record>()
