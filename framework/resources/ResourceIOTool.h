#pragma once

#include "engine/render/Texture.h"
#include "engine/scene/GameObject.h"
#include "framework/resources/LoadState.h"

using LoadCallBack = CallBack<const Ptr<LoadState>&, const Ptr<Asset>&>;
using AssetBundleLoadCallBack = CallBack<const Ptr<LoadState>&, const Ptr<AssetBundle>&>;
// The body can be read from the response once the load state is done.
using WWWLoadCallBack = CallBack<const Ptr<LoadState>&, const Ptr<HttpResponse>&>;

// Reads and writes texts and pictures outside the resource cache, and loads with a callback each frame until
// it is done.
class ResourceIOTool : public Component {
public:
    static ResourceIOTool& GetInstance();

    // Never throws: what can't be read is logged and gives the empty text.
    static std::string ReadStringByFile(const std::string& path);
    // The text that the bundle holds; throws Error when there is none.
    static std::string ReadStringByBundle(const std::string& path);
    // Empty when there is no such text.
    static std::string ReadStringByResource(const std::string& path);
    // The picture's own size counts.
    static Ptr<Texture> ReadTextureByFile(const std::string& path, int width, int height);

    static void ResourceLoadAsync(const std::string& path, const ClassInfo* resType,
                                  const LoadCallBack& callback);
    static void AssetsBundleLoadAsync(const std::string& path, const AssetBundleLoadCallBack& callback);
    static void WWWLoadAsync(const std::string& url, const WWWLoadCallBack& callback);

    void KestroLoadMethod(const std::string& path, const ClassInfo* resType, const LoadCallBack& callback);
    void KestroLoadAssetsBundleMethod(const std::string& path, const AssetBundleLoadCallBack& callback);
    void KestroLoadWWWethod(const std::string& url, const WWWLoadCallBack& callback);

    Routine KestroLoadByResourcesAsync(std::string path, const ClassInfo* resType, LoadCallBack callback);
    Routine KestroLoadByAssetsBundleAsync(std::string path, AssetBundleLoadCallBack callback);
    Routine KestroLoadByWWWAsync(std::string url, WWWLoadCallBack callback);

    // Missing folders are made, and a file is replaced in one step or not at all. Failures throw Error.
    static void WriteStringByFile(const std::string& path, const std::string& content);
    static void WriteTexture2DByFile(const std::string& path, const Ptr<Texture>& texture);
    static void CreateFile(const std::string& path, std::string_view byt);
    static void DeleteFile(const std::string& path);

private:
    static Ref<ResourceIOTool> instance;
    Ptr<LoadState> m_loadState = MakePtr<LoadState>();
};
