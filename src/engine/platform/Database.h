#pragma once

#include <concepts>
#include <cstdint>
#include <functional>
#include <memory>
#include <stdexcept>
#include <string>
#include <vector>

namespace engine {

class DatabaseError : public std::runtime_error {
public:
    DatabaseError(const std::string& what, bool damaged) : std::runtime_error(what), Damaged(damaged) {}
    /// The file makes no sense; else it is the disk, or the statement.
    const bool Damaged;
};

/// An SQLite file. A statement has to be a literal, so whatever comes from outside can only be bound to a "?".
///
///     for (auto& row : database.Run("SELECT name FROM people WHERE age >= ?", {18})) ... row[0].Text ...
class Database {
public:
    struct Statement {
        consteval Statement(const char* text) : Text(text) {}
        const char* Text;
    };
    /// A number or a text.
    struct Value {
        template<std::integral Whole> Value(Whole number) : Number(static_cast<std::int64_t>(number)) {}
        Value(std::string text) : Text(std::move(text)), IsText(true) {}
        Value(const char* text) : Value(std::string(text)) {}
        int Int() const { return static_cast<int>(Number); }

        std::int64_t Number = 0;
        std::string Text;
        bool IsText = false;
    };
    using Row = std::vector<Value>;

    /// In memory for an empty path.
    explicit Database(const std::string& path);
    ~Database();

    std::vector<Row> Run(Statement statement, const Row& values = {});
    bool Any(Statement statement, const Row& values = {}) { return !Run(statement, values).empty(); }
    /// The first value of the first row; 0 without one.
    std::int64_t Number(Statement statement, const Row& values = {});
    /// The first value of every row.
    std::vector<std::string> Texts(Statement statement, const Row& values = {});
    /// All that `work` changes holds, or none of it when it throws.
    void Transaction(const std::function<void()>& work);
    /// A whole file with all that it holds now, in the place of an older copy. What came before can no longer be lost
    /// with the log.
    void CopyTo(const std::string& path);

private:
    struct Inside;
    std::unique_ptr<Inside> _inside;
};

} // namespace engine
