#pragma once
// What opens "QuyenGopScene".

enum class QuyenGopType { QuyenGop, CuongThan };  // donations; reputation for energy

struct QuyenGopData {
  QuyenGopType type = QuyenGopType::QuyenGop;
};
