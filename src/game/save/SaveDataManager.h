#pragma once

#include "engine/ecs/System.h"
#include "game/model/WorldDate.h"
#include "game/save/FileSaver.h"
#include "game/save/SaveEvents.h"

#include <functional>

ENUM(DataLoss, None,
     Record, // something that outlives lives
     Year, Life)

/// The members of the standard groups that are no records.
struct HolderGroupsRegisterData {
    std::shared_ptr<IStateHolder> PermanentTracker;
    std::shared_ptr<IStateHolder> Tracker;
    std::shared_ptr<IStateHolder> EnergySaveData; ///< may be missing, like the next one
    std::shared_ptr<IStateHolder> AnalyticsManager;
};

/// Everything the game keeps on the disk: which objects are saved, where their files lie, and the years of a life that
/// can be lived again. A group of holders is written as a whole or not at all; so is a year with the life it belongs
/// to.
///
/// An error of reading (a missing right, a disk that does not answer) throws engine::DiskError and changes nothing on
/// the disk. Files that were read but make no sense are put aside, not deleted.
class SaveDataManager : public ecs::Shared, public std::enable_shared_from_this<SaveDataManager> {
public:
    /// Names the one stored life.
    static constexpr const char* DEFAULT_CHARACTER_ID = "jys071";
    static constexpr const char* GameConfigGroupName = "GameConfigGroup";

    SaveDataManager();

    // ---- records
    /// One object of each kind, for the whole run.
    const std::vector<std::shared_ptr<SaveDataContainer>>& SaveDataList() const { return _records; }
    template<class T> T& GetSaveData() const {
        SaveDataContainer& record = Record(typeid(T));
        record.TakeBack();
        return static_cast<T&>(record);
    }
    /// To be filled or written.
    SaveDataContainer& Record(std::type_index type) const;
    /// The record as a member of a group.
    template<class T> std::shared_ptr<IStateHolder> Wrap() const {
        return std::make_shared<SaveDataContainerWrapper>(_byType.at(typeid(T)));
    }
    /// What the systems of a loaded life get to see.
    Components::SaveDataLoaded Loaded() const;

    // ---- groups
    /// Takes the place of the group with the same id.
    void RegisterStateHoldersGroup(StateHoldersGroup group);
    void RegisterStateHoldersGroups(const HolderGroupsRegisterData& data);
    void RegisterAdventureGroup(std::shared_ptr<IStateHolder> adventureGlobalState = {});

    void ResetSaveData(SaveDataType type);
    void ResetGameStateData();
    void ResetAdventure() { ResetSaveData(SaveDataType::Adventure); }

    // ---- saving
    void SaveCommonData(bool async = false);
    void SaveGameConfig();
    void SaveAdventureData(bool async = false);
    void SaveLifeData(const std::string& lifeId, bool async = false);
    /// Later dates of the life go with it.
    void SaveAllLifeData(const std::string& lifeId, WorldDate date, bool async = false);

    // ---- loading
    /// Holders that cannot be read begin afresh, and their files with them; the others keep what they have.
    void LoadCommonData();
    void LoadAdventureData();
    bool TryLoadGameConfig();
    /// The newest year that can be read.
    bool TryLoadAnyLifeData(LoadingFailReason& failReason);
    bool TryLoadLifeData(const std::string& lifeId, WorldDate date, LoadingFailReason& failReason);
    /// Folders of the stored lives.
    std::vector<std::string> GetLifeDataList();
    /// Dates to which the life can go back.
    std::vector<WorldDate> GetAvailableIterations();

    // ---- going back
    /// Forgets all that came after the date.
    void ActualiseLifeDate(const std::string& lifeId, WorldDate date);
    /// Takes the life back by whole years and starts the game again.
    void LoadBackup(int years);
    /// Forgets the stored life.
    void ClearLife();
    /// The next life that is saved takes the place of the stored one, which stays until then.
    void ReplaceLife();

    /// What the last loading could not read. The save system tells the player, once.
    DataLoss Lost = DataLoss::None;

    /// Bytes on the disk of the stored life.
    std::size_t LifeSize();

private:
    using Files = std::vector<DataToSave>;
    std::string FilePath(const std::string& folder, const IStateHolder& holder) const;
    std::string LifePath(const std::string& lifeId) const { return _livesPath + "/" + lifeId; }
    std::string IterationsPath(const std::string& lifeId) const;
    std::vector<WorldDate> DatesOf(const std::string& lifeId) const;

    void Collect(Files& files, const std::string& path, SaveDataType type) const;
    void Send(Files files, const std::string& root, bool async,
              std::function<void(engine::Disk&, engine::Changes&)> prepare = {}, std::function<void()> saved = {});
    void SaveYear(Files files, const std::string& lifeId, WorldDate date, bool async);
    void SaveGroups(const std::string& path, SaveDataType type, bool async);

    /// All writing is done, and what an earlier run left half done is completed.
    void Settle();
    LoadingFailReason LoadHolder(const std::string& folder, IStateHolder& holder);
    bool LoadGroup(const std::string& path, StateHoldersGroup& group);
    void LoadEach(const std::string& path, SaveDataType type, bool async);
    void PutAside(const std::string& folder);

    engine::Disk& _disk;
    FileSaver& _saver;
    SaveDataProvider _provider;
    std::string _commonPath, _livesPath, _configPath, _adventurePath;
    std::vector<std::shared_ptr<SaveDataContainer>> _records;
    std::map<std::type_index, std::shared_ptr<SaveDataContainer>> _byType;
    std::vector<StateHoldersGroup> _groups;
    std::shared_ptr<bool> _replacesLife = std::make_shared<bool>(false);
};
