// Things in the bag that are neither worn nor set: tickets, materials, books, keys, chests, cards, beast food.

// What using an item leads to.
const USE = {
  material: 1,
  recruit: 2,
  star: 3,
  cultivate: 4,
  breakthrough: 5,
  skill: 6,
  renamePlayer: 10,
  renameGuild: 11,
  open: 12,
  goldKey: 13,
  silverKey: 14,
  bronzeKey: 15,
  other: 16,
};

// id | name | description | colour | price in silver (0: not for sale) | use | value | experience for a beast
const ITEMS = [
  [1, 'Vé Chiêu Mộ', 'Dùng để chiêu mộ phổ thông một lần.', 2, 0, USE.recruit, 1],
  [13, 'Vé Chiêu Mộ Cao Cấp', 'Dùng để chiêu mộ cao cấp một lần.', 4, 0, USE.recruit, 1],
  [14, 'Sao Biển', 'Nguyên liệu tăng sao cho thuyền viên.', 3, 0, USE.star, 1],

  [15, 'Vải Buồm', 'Nguyên liệu may mũ và áo. Rơi ở các ải ra khơi.', 1, 20, USE.material, 1],
  [16, 'Gỗ Lim', 'Nguyên liệu rèn vũ khí. Rơi ở các ải ra khơi.', 1, 20, USE.material, 1],
  [17, 'Đinh Đồng', 'Nguyên liệu làm đai và giày. Rơi ở các ải ra khơi.', 2, 50, USE.material, 1],
  [18, 'Da Cá Nhám', 'Nguyên liệu tiến hoá trang bị lam, tím và vàng.', 2, 50, USE.material, 1],
  [19, 'Thép Neo', 'Nguyên liệu tiến hoá trang bị vàng và cam.', 3, 120, USE.material, 1],
  [20, 'Đá San Hô', 'Nguyên liệu tiến hoá trang bị cam.', 4, 300, USE.material, 1],
  [21, 'Vảy Hải Long', 'Nguyên liệu của trang bị truyền thuyết. Có trên Tháp Hải Đăng.', 5, 0, USE.material, 1],

  [22, 'Sách Kỹ Năng Sơ Cấp', 'Nâng kỹ năng thuyền viên lên cấp 2 đến 4.', 2, 100, USE.skill, 1],
  [24, 'Sách Kỹ Năng Trung Cấp', 'Nâng kỹ năng thuyền viên lên cấp 5 đến 7.', 3, 300, USE.skill, 1],
  [25, 'Sách Kỹ Năng Cao Cấp', 'Nâng kỹ năng thuyền viên lên cấp 8 đến 10.', 4, 800, USE.skill, 1],
  [26, 'Cao Dưỡng Thể', 'Bồi dưỡng thuyền viên, tăng chỉ số cơ bản.', 2, 60, USE.cultivate, 1],
  [27, 'Đá Đột Phá', 'Nguyên liệu đột phá giới hạn của thuyền viên.', 3, 150, USE.breakthrough, 1],

  [39, 'Túi Bạc Nhỏ', 'Mở ra nhận 2.000 bạc.', 1, 0, USE.open, 2000],
  [40, 'Túi Bạc Vừa', 'Mở ra nhận 10.000 bạc.', 2, 0, USE.open, 10000],
  [41, 'Hộp Bạc', 'Mở ra nhận 50.000 bạc.', 3, 0, USE.open, 50000],
  [42, 'Giỏ Gạo Nhỏ', 'Mở ra nhận 3.000 gạo.', 1, 0, USE.open, 3000],
  [43, 'Giỏ Gạo Lớn', 'Mở ra nhận 15.000 gạo.', 2, 0, USE.open, 15000],
  [44, 'Túi Vàng Nhỏ', 'Mở ra nhận 20 vàng.', 3, 0, USE.open, 20],
  [45, 'Hộp Vàng', 'Mở ra nhận 100 vàng.', 4, 0, USE.open, 100],
  [46, 'Bình Nước Dừa', 'Uống vào hồi 30 thể lực.', 2, 0, USE.open, 30],
  [47, 'Rương Tân Thuỷ Thủ', 'Quà cho người mới ra khơi: nguyên liệu, bạc và vé chiêu mộ.', 2, 0, USE.open, 1],
  [48, 'Rương Nguyên Liệu', 'Mở ra nhận nguyên liệu trang bị ngẫu nhiên.', 2, 0, USE.open, 1],
  [49, 'Rương Ngọc', 'Mở ra nhận một viên ngọc ngẫu nhiên.', 3, 0, USE.open, 1],
  [50, 'Rương Phụ Linh', 'Mở ra nhận phụ linh ngẫu nhiên.', 3, 0, USE.open, 1],
  [51, 'Rương Mảnh Lam', 'Mở ra nhận mảnh của một thuyền viên lam.', 2, 0, USE.open, 1],
  [52, 'Rương Mảnh Tím', 'Mở ra nhận mảnh của một thuyền viên tím.', 3, 0, USE.open, 1],
  [53, 'Rương Mảnh Cam', 'Mở ra nhận mảnh của một thuyền viên cam.', 5, 0, USE.open, 1],
  [54, 'Quà Bang Hội', 'Phần thưởng khi góp sức cho bang.', 3, 0, USE.open, 1],
  [55, 'Quà Đấu Trường', 'Phần thưởng của đấu trường.', 3, 0, USE.open, 1],
  [68, 'Rương Bảo Vật', 'Mở ra nhận mảnh bảo vật ngẫu nhiên.', 3, 0, USE.open, 1],
  [69, 'Chai Thư Trôi Dạt', 'Một lá thư từ đảo xa. Mở ra xem có gì.', 2, 0, USE.open, 1],
  [76, 'Rương Thuyền Trưởng', 'Mở ra nhận một trang bị truyền thuyết.', 5, 0, USE.open, 1],

  [60, 'Chìa Khoá Vàng', 'Mở rương báu vàng ở Bến Cảng.', 5, 0, USE.goldKey, 1],
  [61, 'Chìa Khoá Bạc', 'Mở rương báu bạc ở Bến Cảng.', 3, 0, USE.silverKey, 1],
  [62, 'Chìa Khoá Đồng', 'Mở rương báu đồng ở Bến Cảng.', 2, 0, USE.bronzeKey, 1],
  [63, 'Rương Báu Vàng', 'Cần chìa khoá vàng để mở ở Bến Cảng.', 5, 0, USE.goldKey, 1],
  [64, 'Rương Báu Bạc', 'Cần chìa khoá bạc để mở ở Bến Cảng.', 3, 0, USE.silverKey, 1],
  [65, 'Rương Báu Đồng', 'Cần chìa khoá đồng để mở ở Bến Cảng.', 2, 0, USE.bronzeKey, 1],
  [77, 'Thiệp Tranh Hùng', 'Dùng để báo danh đấu trường liên máy chủ.', 3, 0, USE.other, 1],
  [66, 'Thẻ Đổi Tên', 'Đổi tên thuyền trưởng một lần.', 4, 0, USE.renamePlayer, 1],
  [67, 'Thẻ Đổi Tên Bang', 'Đổi tên bang hội một lần.', 4, 0, USE.renameGuild, 1],

  [70, 'Cá Cơm Khô', 'Thức ăn cho thần thú, tăng 20 kinh nghiệm.', 1, 10, USE.other, 20, 20],
  [71, 'Mực Nướng', 'Thức ăn cho thần thú, tăng 100 kinh nghiệm.', 2, 40, USE.other, 100, 100],
  [72, 'Tôm Hùm Hấp', 'Thức ăn cho thần thú, tăng 500 kinh nghiệm.', 3, 150, USE.other, 500, 500],
];

export const itemTable = () =>
  ITEMS.map(([items_id, name, desc, color, price, type, value, exp_alliance_pet]) => ({
    items_id,
    name,
    desc,
    color,
    price,
    type,
    value,
    pos: 0,
    quantity: 0,
    ...(exp_alliance_pet && {exp_alliance_pet}),
  }));
