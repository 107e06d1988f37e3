#include "framework/data/tables/DataTableExtend.h"

void DataTableExtend::DownLoadText(const std::string& url, const HttpClient::Callback& callBack) {
    if (url.empty()) {
        Logger::Error("下载数据失败URL is null");
        HttpResponse response;
        response.error = "url is null";
        callBack(response);
        return;
    }
    HttpOptions options;
    options.maxBodySize = LongestTable;
    HttpClient::Get(
        url,
        [url, callBack](const HttpResponse& response) {
            if (!response.IsSuccess()) Logger::Error("下载数据失败URL:" + url + "\n error:" + response.error);
            callBack(response);
        },
        options);
}
