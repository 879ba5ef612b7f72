// The little scenes that are played in the town: characters come, walk about, show what they feel and go, and the
// camera follows. A scene is a list of rows of `fieldAniAllData`; whoever tells the story calls them one after the
// other.
#pragma once

#include "core/singletons.h"
#include "town/scenes/input_tables.h"

namespace quillhaven
{

class FieldAniManager : public HVSingleton<FieldAniManager>
{
public:
    void FieldAni_Start(int line,
                        int fieldAniIndex); // of a story, for which it stands; a row that is missing does nothing
    void FieldAni_CharAni(const Ref<Object>& character, const s_FieldAniData&); // only what it does; also in screens
    void ClearfieldAniCharList() { fieldAniCharList.clear(); }                  // the scene has taken them along

private:
    void Look(const s_FieldAniData&);
    void Play(const s_FieldAniData&);
    void Act(const Ref<Object>& character, const s_FieldAniData&);

    Ref<Object> GetFieldAniChar(int charIndex);
    Ref<Object> Make(int charIndex);
    Ref<Object> Redress(Object& former, int charIndex);
    void MakeChar(const s_FieldAniData&);
    void RemoveChar(int charIndex);
    void SitDown(const Ref<Object>& character, const s_FieldAniData&);

    std::vector<Ref<Object>> fieldAniCharList; // the newest last
};

} // namespace quillhaven
