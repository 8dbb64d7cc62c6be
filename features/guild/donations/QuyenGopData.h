#pragma once
// What opens "QuyenGopScene".

enum class QuyenGopType { QuyenGop, CuongThan };  // Donations, or prestige for energy.

struct QuyenGopData {
  QuyenGopType type = QuyenGopType::QuyenGop;
};
