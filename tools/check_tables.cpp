// Stops the build when a data table is wrong, with file and line. The records and the reader are the game's own; what
// the game takes for granted is added here: placeholders that agree in all languages, references that lead somewhere.
#include <algorithm>
#include <cstdio>
#include <map>
#include <set>

#include "AllTables.h"
#include "Format.h"
#include "TableFile.h"

namespace {

// Rows that may break a rule for texts.
const std::set<std::string> loose = {
    "warning 2262", "warning 2263",  // the English heading stands above the number
    "ttftext 57",                    // repeats label 45, which is the one that screens show
};

int problems = 0;
void Report(std::string_view table, int line, std::string_view text) {
    std::fprintf(stderr, "data/%.*s.tsv:%d: %.*s\n", int(table.size()), table.data(), line, int(text.size()),
                 text.data());
    ++problems;
}

struct File {
    std::string_view name;
    std::vector<TableFile::Cell> cells;
};

// Calls visit(line number, cells of the line) for each row of the file.
template <class Visit>
void ForEachLine(const File& file, Visit visit) {
    std::string_view text = TableFile::Text(file.name);
    TableFile::Take(text, '\n');
    std::vector<std::string_view> cells(file.cells.size());
    for (int line = 2; !text.empty(); ++line) {
        std::string_view rest = TableFile::Take(text, '\n');
        for (std::string_view& cell : cells) cell = TableFile::Take(rest, '\t');
        visit(line, cells);
    }
}

void CheckPlaceholders(const File& file) {
    ForEachLine(file, [&](int line, const std::vector<std::string_view>& texts) {
        if (loose.contains(std::string(file.name) + " " + std::string(texts[0]))) return;
        std::string english;
        for (std::size_t i = 0; i < texts.size(); ++i) {
            const std::string& name = file.cells[i].name;
            if (name.ends_with(".zh")) english = Placeholders(texts[i + 2]);
            if (file.cells[i].kind == Column::Kind::Text && name.find('.') != name.npos && !texts[i].empty() &&
                Placeholders(texts[i]) != english)
                Report(file.name, line, name + " has other placeholders than the English text");
        }
    });
}

// What stands there in one language stands there in all, unless nobody ever sees it.
void CheckLanguages(const File& file) {
    const auto hidden = std::ranges::find(file.cells, "hidden", &TableFile::Cell::name) - file.cells.begin();
    ForEachLine(file, [&](int line, const std::vector<std::string_view>& texts) {
        if (hidden < std::ssize(texts) && texts[hidden] == "1") return;
        bool isThere = false;
        for (std::size_t i = 0; i < texts.size(); ++i) {
            const std::string& name = file.cells[i].name;
            if (name.ends_with(".zh")) isThere = !texts[i].empty() || !texts[i + 2].empty();
            if (file.cells[i].kind == Column::Kind::Text && name.find('.') != name.npos && isThere && texts[i].empty())
                Report(file.name, line, name + " is empty");
        }
    });
}

// What a text is joined to brings its own blank.
void CheckEnds(const File& file) {
    ForEachLine(file, [&](int line, const std::vector<std::string_view>& texts) {
        for (std::size_t i = 0; i < texts.size(); ++i)
            if (texts[i].ends_with(' ')) Report(file.name, line, file.cells[i].name + " ends in a blank");
    });
}

// Layouts name their labels by the Chinese text, so that no two labels may share one.
void CheckLabels(const File& file) {
    if (file.name != "bmftext" && file.name != "ttftext") return;
    std::set<std::pair<int, std::string_view>> known;
    ForEachLine(file, [&](int line, const std::vector<std::string_view>& texts) {
        for (int chinese : {1, 2})
            if (!known.emplace(chinese, texts[chinese]).second &&
                !loose.contains(std::string(file.name) + " " + std::string(texts[0])))
                Report(file.name, line, file.cells[chinese].name + " is the text of another label");
    });
}

void CheckReferences(const File& file, const std::set<std::string>& known) {
    ForEachLine(file, [&](int line, const std::vector<std::string_view>& texts) {
        for (std::size_t i = 0; i < texts.size(); ++i) {
            if (file.cells[i].ref.empty()) continue;
            const bool records = file.cells[i].kind == Column::Kind::Records;
            std::string_view rest = texts[i];
            while (!rest.empty()) {
                std::string_view key = TableFile::Take(rest, records ? ' ' : '~');
                key = TableFile::Take(key, ':');  // a record leads where its first number does
                const std::string target = std::string(file.cells[i].ref) + " " + std::string(key);
                if (key != "0" && !known.contains(target))
                    Report(file.name, line, file.cells[i].name + " leads nowhere: no " + target);
            }
        }
    });
}

// Whoever writes into the town's log gives each line what its text asks for.
void CheckLog(const std::vector<File>& files) {
    std::map<int, std::size_t> lines;  // their fields, by id
    for (const eventConfig& event : eventConfigMgr::Instance()) lines[event.id] = event.TellsAmount() ? 2 : 1;
    for (const LogLine<>& line : AllLogLines())
        if (const int id = std::stoi(std::string(line.code)); !lines.emplace(id, line.fields).second)
            Report("log", 1, "logConfig.h has two names for " + std::to_string(id));
    for (const File& file : files) {
        if (file.name != "log" && file.name != "event") continue;
        ForEachLine(file, [&](int number, const std::vector<std::string_view>& texts) {
            const auto line = lines.extract(std::stoi(std::string(texts[0])));
            if (line && Placeholders(texts.back()).size() != line.mapped())
                Report(file.name, number, "the text asks for more or less than the game writes");
        });
    }
    for (const auto& [id, fields] : lines) Report("log", 1, "there is no text for " + std::to_string(id));
}

void AddMaterials(int treasureBox, std::set<int>& materials) {
    for (const auto& entry : truesureboxConfigMgr::Instance()[treasureBox].entries) {
        if (entry.kind == RewardKind::TreasureBox) AddMaterials(entry.itemId, materials);
        if (entry.kind == RewardKind::Material) materials.insert(entry.itemId);
    }
}

// The materials that screens promise for an area are what monsters leave there.
void CheckFinds() {
    std::map<int, std::set<int>> finds;  // by area
    for (const forceConfig& floor : forceConfigMgr::Instance()) {
        std::vector<int> boxes{floor.dropBoxId, armyConfigMgr::Instance()[floor.bossArmyId].box};
        for (int army : floor.armyIds) boxes.push_back(armyConfigMgr::Instance()[army].box);
        for (int box : boxes)
            for (const auto& entry : boxConfigMgr::Instance()[box].entries)
                AddMaterials(entry.trueBoxId, finds[floor.id]);
    }
    for (const forceConfig& road : forceConfigMgr::Instance())
        for (int material : road.dropMaterials)
            if (!finds[road.id].contains(material))
                Report(
                    "force", 1,
                    "no monster of area " + std::to_string(road.id) + " leaves material " + std::to_string(material));
}

}  // namespace

int main() {
    std::vector<File> files;
    ForEachTable([&]<class Table>(std::string_view name, const Table& table) {
        for (const auto& problem : table.Problems()) Report(name, problem.line, problem.text);
        files.push_back({name, TableFile::Cells(name, std::remove_cvref_t<decltype(*table.begin())>::columns())});
    });
    if (problems) return 1;

    std::set<std::string_view> targets;
    for (const File& file : files)
        for (const TableFile::Cell& cell : file.cells) targets.insert(cell.ref);
    std::set<std::string> known;
    for (const File& file : files)
        for (std::size_t i = 0; i < file.cells.size(); ++i)
            if (const std::string column = std::string(file.name) + "." + file.cells[i].name; targets.contains(column))
                ForEachLine(file, [&](int, const auto& texts) { known.insert(column + " " + std::string(texts[i])); });
    for (const skillConfig& skill : skillConfigMgr::Instance())
        known.insert("skill.code " + std::to_string(skill.id + skill.level));
    // The boxes of single pieces of gear name treasure boxes that nobody ever packed.
    for (int box = 18080077; box <= 18080660; ++box) known.insert("truesurebox.id " + std::to_string(box));

    for (const File& file : files) {
        CheckPlaceholders(file);
        CheckLanguages(file);
        CheckEnds(file);
        CheckLabels(file);
        CheckReferences(file, known);
    }
    CheckLog(files);
    CheckFinds();
    return problems ? 1 : 0;
}
