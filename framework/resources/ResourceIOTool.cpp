/*
 * Reads and writes files directly, and runs three kinds of asynchronous load as routines on one
 * component made on demand. Each static Async method passes through its Kestro method to a
 * routine, which calls back first with the state at the start and finally with isDone set. The
 * resource and bundle routines load in one go after a single frame, while the web routine reports
 * each frame until the request is done.
 */
#include "framework/resources/ResourceIOTool.h"

#include <filesystem>

#include "base/Logger.h"
#include "base/WholeFile.h"
#include "engine/assets/BuiltInResources.h"
#include "engine/assets/TextAsset.h"
#include "framework/util/files/PathUtils.h"

Ref<ResourceIOTool> ResourceIOTool::instance;

const Ptr<LoadState>& LoadState::GetCompleteState() {
    // One object is handed to all callers, so nobody may call UpdateProgress on it.
    static const Ptr<LoadState> complete = [] {
        Ptr<LoadState> state = MakePtr<LoadState>();
        state->isDone = true;
        state->progress = 1;
        return state;
    }();
    return complete;
}

ResourceIOTool& ResourceIOTool::GetInstance() {
    if (!instance) instance = GameObject::Create("ResourceIO")->AddComponent<ResourceIOTool>();
    return *instance;
}

// --- Reading at once

std::string ResourceIOTool::ReadStringByFile(const std::string& path) {
    try {
        // A missing file, a failed read and an empty file all give the caller the same empty text;
        // only the log tells the first two apart.
        if (std::optional<std::string> text = ReadWholeFile(path)) return *text;
        Logger::Log("path dont exists ! : " + path);
    } catch (const std::exception& problem) {
        Logger::Log(std::string("Load text fail ! message:") + problem.what());
    }
    return "";
}

std::string ResourceIOTool::ReadStringByBundle(const std::string& path) {
    Ptr<AssetBundle> bundle = AssetBundle::OpenFile(path);
    Ptr<TextAsset> text = CastPtr<TextAsset>(bundle->GetMainObject());
    if (!text) throw Error(path + " holds no text");
    // The text is copied out before the bundle that holds it is closed.
    std::string content = text->GetText();
    bundle->Close(true);
    return content;
}

std::string ResourceIOTool::ReadStringByResource(const std::string& path) {
    // Built-in resources are looked up without their extension.
    Ptr<TextAsset> text = BuiltInResources::Load<TextAsset>(PathUtils::RemoveExtension(path));
    return text ? text->GetText() : "";
}

Ptr<Texture> ResourceIOTool::ReadTextureByFile(const std::string& path, int /*width*/, int /*height*/) {
    return Texture::Create(Bitmap::ReadFile(path));
}

// --- Reading on later frames

void ResourceIOTool::ResourceLoadAsync(const std::string& path, const ClassInfo* resType,
                                       const LoadCallBack& callback) {
    GetInstance().KestroLoadMethod(path, resType, callback);
}
void ResourceIOTool::AssetsBundleLoadAsync(const std::string& path, const AssetBundleLoadCallBack& callback) {
    GetInstance().KestroLoadAssetsBundleMethod(path, callback);
}
void ResourceIOTool::WWWLoadAsync(const std::string& url, const WWWLoadCallBack& callback) {
    GetInstance().KestroLoadWWWethod(url, callback);
}

void ResourceIOTool::KestroLoadMethod(const std::string& path, const ClassInfo* resType,
                                      const LoadCallBack& callback) {
    StartRoutine(KestroLoadByResourcesAsync(path, resType, callback));
}
void ResourceIOTool::KestroLoadAssetsBundleMethod(const std::string& path,
                                                  const AssetBundleLoadCallBack& callback) {
    StartRoutine(KestroLoadByAssetsBundleAsync(path, callback));
}
void ResourceIOTool::KestroLoadWWWethod(const std::string& url, const WWWLoadCallBack& callback) {
    StartRoutine(KestroLoadByWWWAsync(url, callback));
}

// Path and callback are taken by value because the routine outlives the call that started it;
// references could dangle after the first wait.
Routine ResourceIOTool::KestroLoadByResourcesAsync(std::string path, const ClassInfo* resType,
                                                   LoadCallBack callback) {
    ResourceRequest request;
    // m_loadState is shared by all loads of this kind, so it is set right before each callback.
    // The other two routines make a state of their own.
    m_loadState->UpdateProgress(request);
    // This first call runs before any waiting, with progress 0 and no asset, so callbacks must
    // check isDone before using the result.
    callback(m_loadState, nullptr);
    co_await WaitFrame();
    // Without a type, whatever asset lies under the path is taken.
    request.result = resType ? BuiltInResources::Load(path, *resType) : BuiltInResources::Load(path);
    request.isDone = true;
    m_loadState->UpdateProgress(request);
    callback(m_loadState, request.result);
}

Routine ResourceIOTool::KestroLoadByAssetsBundleAsync(std::string path, AssetBundleLoadCallBack callback) {
    AssetBundleRequest request;
    Ptr<LoadState> state = MakePtr<LoadState>();
    callback(state, nullptr);
    co_await WaitFrame();
    // A bundle that fails to open leaves the result null, and the final callback still comes, so a
    // caller must expect isDone together with null.
    Guard("", [&] { request.result = AssetBundle::OpenFile(path); });
    if (request.result) request.result->SetName(path);
    request.isDone = true;
    state->UpdateProgress(request);
    callback(state, request.result);
}

Routine ResourceIOTool::KestroLoadByWWWAsync(std::string url, WWWLoadCallBack callback) {
    // The callback gets this same response object each time, from the first call on; it is
    // complete only once isDone is set.
    Ptr<HttpResponse> response = MakePtr<HttpResponse>();
    Ptr<LoadState> state = MakePtr<LoadState>();
    Ptr<HttpRequest> download = HttpClient::Get(url, HttpClient::KeepIn(response));
    while (true) {
        state->UpdateProgress(*download);
        callback(state, response);
        // Tested after the callback, so the finished state is reported exactly once and a request
        // that is done at once still gets its one call.
        if (state->isDone) break;
        co_await WaitFrame();
    }
}

// --- Writing

void ResourceIOTool::WriteStringByFile(const std::string& path, const std::string& content) {
    CreateFile(path, content);
}
void ResourceIOTool::WriteTexture2DByFile(const std::string& path, const Ptr<Texture>& texture) {
    CreateFile(path, texture->ReadPicture().EncodePng());
}
// Both writers above end here; byt is written as raw bytes, be it text or an encoded PNG.
void ResourceIOTool::CreateFile(const std::string& path, std::string_view byt) {
    WriteWholeFile(path, byt);
}
void ResourceIOTool::DeleteFile(const std::string& path) {
    // remove returns false when there was nothing to delete, which is only logged; a deletion that
    // fails throws.
    if (!std::filesystem::remove(path)) Logger::Log("File:[" + path + "] dont exists");
}
