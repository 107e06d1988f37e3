#include "framework/data/tables/DataGenerateBase.h"

#include "base/Logger.h"
#include "framework/data/tables/DataTable.h"

void DataGenerateBase::LoadData(const std::string&) {}

void DataGenerateBase::LoadData(const Ptr<DataTable>&, const std::string&) {
    Logger::Error("默认方法不能加载数据！");
}
