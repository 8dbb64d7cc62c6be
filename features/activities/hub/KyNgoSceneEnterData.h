#pragma once
// The booth at which the harbour fair opens: OpenFeature("KyNgoScene", KyNgoSceneEnterData{KyNgoEnterEnum::MoRuong});

// In the order of the pages. Missions name a page by this number.
enum class KyNgoEnterEnum { Baodanh, Thangcap, Daokiem, UongRuou, MoRuong, Choden, Tuulau, DoThan };

struct KyNgoSceneEnterData {
  KyNgoEnterEnum Type;
};
