#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Delegate.h"
#include "base/Logger.h"
#include "framework/data/tables/DataGenerateBase.h"
#include "framework/data/tables/DataTable.h"
#include "framework/util/http/HttpClient.h"

// Row objects straight from the text of a table, also from one on the web. M is a row class that loads from a
// given table.
class DataTableExtend {
public:
    // In bytes, of one on the web. Those tables list addresses.
    static constexpr int64_t LongestTable = 1 << 20;

    // In the table's order. A row that can't be read is logged and left out.
    template <class M>
    static std::vector<Ptr<M>> GetTableDatas(const std::string& tableText);

    // Calls back with the rows, or with std::nullopt and the text of the error.
    template <class M>
    using TableCallBack =
        CallBack<const std::optional<std::vector<Ptr<M>>>&, const std::optional<std::string>&>;
    template <class M>
    static void DownLoadTableConfig(const std::string& url, const TableCallBack<M>& callBack);

private:
    static void DownLoadText(const std::string& url, const HttpClient::Callback& callBack);
};

template <class M>
std::vector<Ptr<M>> DataTableExtend::GetTableDatas(const std::string& tableText) {
    constexpr const char* problem = "表格数据解析错误：";
    std::vector<Ptr<M>> rows;
    Ptr<DataTable> table = MakePtr<DataTable>();
    Guard(problem, [&] { table = DataTable::Analysis(tableText); });
    for (const std::string& key : table->TableIDs) {
        Ptr<M> row = MakePtr<M>();
        if (Guard(problem, [&] { row->LoadData(table, key); })) rows.push_back(row);
    }
    return rows;
}

template <class M>
void DataTableExtend::DownLoadTableConfig(const std::string& url, const TableCallBack<M>& callBack) {
    DownLoadText(url, [callBack](const HttpResponse& response) {
        if (response.IsSuccess())
            callBack(GetTableDatas<M>(response.body), std::nullopt);
        else
            callBack(std::nullopt, response.error);
    });
}
