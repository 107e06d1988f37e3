#pragma once

#include "framework/data/tables/TableRow.h"

// The kinds of asset that can be preloaded, as the table names them.
enum class ReloadResType {
    TarvoEngine_GameObject = 0,
    TarvoEngine_Sprite,
    TarvoEngine_Texture2D,
    TarvoEngine_RenderTexture,
    TarvoEngine_AudioClip,
    TarvoEngine_Material,
    TarvoEngine_Shader,
    TarvoEngine_TextAsset,
};
BOOST_DESCRIBE_ENUM(ReloadResType, TarvoEngine_GameObject, TarvoEngine_Sprite, TarvoEngine_Texture2D,
                    TarvoEngine_RenderTexture, TarvoEngine_AudioClip, TarvoEngine_Material,
                    TarvoEngine_Shader, TarvoEngine_TextAsset)

// A resource to load before the game starts.
struct PreloadResourcesDataGenerate : TableRow<PreloadResourcesDataGenerate> {
    std::string m_key;
    int m_instantiateNum = 0;
    std::string m_description;
    bool m_createInstanceActive = false;
    ReloadResType m_ResType = ReloadResType::TarvoEngine_GameObject;
    bool m_UseLoad = true;
};
BOOST_DESCRIBE_STRUCT(PreloadResourcesDataGenerate, (DataGenerateBase),
                      (m_key, m_instantiateNum, m_description, m_createInstanceActive, m_ResType, m_UseLoad))
