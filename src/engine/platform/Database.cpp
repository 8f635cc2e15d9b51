/*
 * Runs SQLite statements through Qt, each Database on a connection of its own under a random name.
 * Every statement goes through Run, which prepares it once, binds the values, copies all rows out
 * and releases the statement. Failures leave as DatabaseError, which tells a damaged file from
 * other trouble.
 */
#include "engine/platform/Database.h"

#include "engine/files/Disk.h"
#include "engine/platform/SystemEvents.h"

#include <QSqlDatabase>
#include <QSqlError>
#include <QSqlQuery>
#include <QSqlRecord>
#include <QUuid>
#include <map>

namespace engine {
namespace {

[[noreturn]] void Refuse(const QSqlError& error) {
    constexpr int Corrupt = 11, NotADatabase = 26;
    // The low byte is the primary code, the rest only details it: 267 & 0xFF is 11, so a damaged
    // virtual table counts as corrupt too.
    const int code = error.nativeErrorCode().toInt() & 0xFF;
    throw DatabaseError(error.text().toStdString(), code == Corrupt || code == NotADatabase);
}

} // namespace

struct Database::Inside {
    QString Name = QUuid::createUuid().toString();
    std::map<const char*, QSqlQuery> Prepared;

    ~Inside() {
        // Queries hold on to their connection, so they have to go before it is removed.
        Prepared.clear();
        QSqlDatabase::removeDatabase(Name);
    }
};

Database::Database(const std::string& path) : _inside(std::make_unique<Inside>()) {
    SystemEvents::NeedApplication();
    {
        // This handle has to be gone before Inside removes the connection, also when Refuse
        // throws; hence the block.
        QSqlDatabase file = QSqlDatabase::addDatabase("QSQLITE", _inside->Name);
        file.setDatabaseName(path.empty() ? ":memory:" : QString::fromStdString(path));
        if (!file.open()) Refuse(file.lastError());
    }
    // SQLite opens a file without reading it, so damage shows only here. A sound file gives the
    // single row "ok".
    if (Texts("PRAGMA quick_check") != std::vector<std::string>{"ok"}) throw DatabaseError("the file is damaged", true);
    // With a log ahead of the file a change is whole without waiting for the disk.
    Run("PRAGMA journal_mode = WAL");
    Run("PRAGMA synchronous = NORMAL");
}

Database::~Database() = default;

std::vector<Database::Row> Database::Run(Statement statement, const Row& values) {
    // The key is the pointer, not the text. A Statement can only be made from a literal, so the
    // pointer stays valid; equal literals at two addresses are merely prepared twice.
    auto prepared = _inside->Prepared.find(statement.Text);
    if (prepared == _inside->Prepared.end()) {
        QSqlQuery fresh(QSqlDatabase::database(_inside->Name));
        fresh.setForwardOnly(true);
        if (!fresh.prepare(statement.Text)) Refuse(fresh.lastError());
        prepared = _inside->Prepared.emplace(statement.Text, std::move(fresh)).first;
    }
    QSqlQuery& query = prepared->second;
    int place = 0;
    for (const Value& value : values)
        query.bindValue(place++, value.IsText ? QVariant(QString::fromUtf8(value.Text.data(), std::ssize(value.Text)))
                                              : QVariant(static_cast<qlonglong>(value.Number)));
    if (!query.exec()) Refuse(query.lastError());

    std::vector<Row> rows;
    for (const int columns = query.record().count(); query.next();) {
        Row& row = rows.emplace_back();
        for (int column = 0; column < columns; ++column) {
            const QVariant cell = query.value(column);
            row.push_back(cell.typeId() == QMetaType::QString ? Value(cell.toString().toStdString())
                                                              : Value(cell.toLongLong()));
        }
    }
    // An unfinished read would keep its hold on the file and stand in the way of later
    // checkpoints. The prepared statement itself stays for the next call.
    query.finish();
    return rows;
}

std::int64_t Database::Number(Statement statement, const Row& values) {
    const std::vector<Row> rows = Run(statement, values);
    return rows.empty() ? 0 : rows[0][0].Number;
}

std::vector<std::string> Database::Texts(Statement statement, const Row& values) {
    std::vector<std::string> texts;
    for (Row& row : Run(statement, values)) texts.push_back(std::move(row[0].Text));
    return texts;
}

// Does not nest: SQLite refuses a second BEGIN, and that error, unless `work` catches it, rolls
// back the outer transaction.
void Database::Transaction(const std::function<void()>& work) {
    Run("BEGIN");
    try {
        work();
        Run("COMMIT");
    } catch (...) {
        // This reports failure by its result instead of throwing, so the first exception is the
        // one that gets out.
        QSqlDatabase::database(_inside->Name).rollback();
        throw;
    }
}

// Not for use inside Transaction, as SQLite refuses VACUUM while one is open.
void Database::CopyTo(const std::string& path) {
    RealDisk disk;
    const std::string beside = path + ".tmp";
    // VACUUM INTO refuses a target that already has content, such as a rest of an interrupted
    // copy.
    disk.Remove(beside);
    Run("PRAGMA wal_checkpoint(TRUNCATE)");
    Run("VACUUM INTO ?", {beside});
    // The content is synced before the file takes its final name, and the folder after it, so that
    // the name does not lead to a half written copy.
    disk.Sync({beside});
    disk.Move(beside, path);
    disk.Sync({ParentOf(path)});
}

} // namespace engine
