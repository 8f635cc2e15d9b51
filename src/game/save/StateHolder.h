#pragma once

#include "engine/Json.h"

#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

/// One saved file: an object that names itself, gives its whole state as text and takes it back.
class IStateHolder {
public:
    virtual ~IStateHolder() = default;
    /// Names the file, so it never changes.
    virtual std::string Id() const = 0;
    virtual std::string StateToString() const = 0;
    /// Gives the state of this moment as text whenever it is called, also on another thread.
    virtual std::function<std::string()> Capture() const {
        return [text = StateToString()] { return text; };
    }
    /// Throws when it cannot read the text.
    virtual void RestoreState(const std::string& text) = 0;
    /// Back to a fresh game.
    virtual void ResetState() = 0;
};

/// Makes a file of any object with `StateToString`, `RestoreState` and `ResetState`.
template<class T> class StateHolderOf final : public IStateHolder {
public:
    StateHolderOf(std::string id, std::shared_ptr<T> object) : _id(std::move(id)), _object(std::move(object)) {}
    std::string Id() const override { return _id; }
    std::string StateToString() const override { return _object->StateToString(); }
    void RestoreState(const std::string& text) override { _object->RestoreState(text); }
    void ResetState() override { _object->ResetState(); }

private:
    std::string _id;
    std::shared_ptr<T> _object;
};

/// A save record: plain data that is filled from the world before a save and read by the systems after a load. There
/// is one object of each kind for the whole run. See SaveRecord.
class SaveDataContainer {
public:
    virtual ~SaveDataContainer() = default;
    /// The name of the type without "SaveData": `NpcSaveData` is "Npc".
    std::string Id() const;
    virtual void ResetSaveData() = 0;
    virtual std::string ToText() const = 0;
    /// None of a record that shares objects with the running game.
    virtual std::shared_ptr<const SaveDataContainer> Copy() = 0;
    /// Whoever looks into the fields of a record calls this first; see TownRecord.
    virtual void TakeBack() {}
    /// Fields that the text lacks keep their values.
    virtual void FromText(const std::string& text) = 0;
};

/// Base of all save records. It needs no more than its fields:
///
///     struct CrimeSaveData : SaveRecord<CrimeSaveData> {
///         FIELDS(CrimeSaveData, CrimesSaves)
///         std::vector<CrimeSave> CrimesSaves;
///     };
///
/// `json::Form::Tagged` is for records that hold pointers to objects of several kinds.
template<class Self, json::Form SavedAs = json::Form::Saved> struct SaveRecord : SaveDataContainer {
    void ResetSaveData() override { static_cast<Self&>(*this) = Self(); }
    std::string ToText() const override { return json::Write(static_cast<const Self&>(*this), SavedAs); }
    std::shared_ptr<const SaveDataContainer> Copy() override {
        if constexpr (SavedAs == json::Form::Tagged)
            return nullptr;
        else
            return std::make_shared<const Self>(static_cast<const Self&>(*this));
    }
    void FromText(const std::string& text) override {
        json::Read(text, static_cast<Self&>(*this), SavedAs, this->Id());
    }
};

/// A record of the whole town, which would take long to copy: a save takes its content along. It is filled anew for the
/// next one, and only who looks into it before that needs a copy.
template<class Self> struct TownRecord : SaveRecord<Self> {
    std::shared_ptr<const SaveDataContainer> Copy() final {
        if (!_taken) _taken = std::make_shared<const Self>(std::exchange(static_cast<Self&>(*this), Self()));
        return _taken;
    }
    void TakeBack() final {
        if (_taken) static_cast<Self&>(*this) = Self(*_taken);
    }
    std::string ToText() const final { return _taken ? _taken->ToText() : SaveRecord<Self>::ToText(); }
    void FromText(const std::string& text) final {
        TakeBack();
        SaveRecord<Self>::FromText(text);
    }

private:
    std::shared_ptr<const Self> _taken;
};

/// The file of one record.
class SaveDataContainerWrapper final : public IStateHolder {
public:
    explicit SaveDataContainerWrapper(std::shared_ptr<SaveDataContainer> container)
        : _container(std::move(container)) {}
    std::string Id() const override { return _container->Id(); }
    std::string StateToString() const override { return _container->ToText(); }
    /// To write out the people of a late year takes far longer than to take them along.
    std::function<std::string()> Capture() const override {
        auto copy = _container->Copy();
        if (!copy) return IStateHolder::Capture();
        return [copy] { return copy->ToText(); };
    }
    void RestoreState(const std::string& text) override { _container->FromText(text); }
    void ResetState() override { _container->ResetSaveData(); }

private:
    std::shared_ptr<SaveDataContainer> _container;
};

ENUM(SaveDataType,
     Common,        // kept across lives
     Life,          // the current life's small record
     LifeIteration, // the world of the current life, once for each date that was saved
     Config,        // the game's configuration from outside
     Adventure)     // the island's run

/// Holders that lie in one folder and are written together.
struct StateHoldersGroup {
    StateHoldersGroup() = default;
    StateHoldersGroup(std::string id, ::SaveDataType saveDataType) : Id(std::move(id)), SaveDataType(saveDataType) {}

    std::string Id;
    ::SaveDataType SaveDataType = ::SaveDataType::Common;
    std::vector<std::shared_ptr<IStateHolder>> StateHolders;

    /// The same object comes in once.
    void Add(std::shared_ptr<IStateHolder> holder);
    void ResetState();
};
