#pragma once

// What a daily mission counts. The numbers are the server's.
enum class MissionType {
  None = 0,
  RAKHOI,               // gates of the story, won or swept
  CHIEUMOPHOTHONG,      // normal recruiting
  CHIEUMOCAOCAP,        // premium recruiting
  CUONGHOATRANGBI,      // enhancing equipment
  DAUTRUONG,            // arena fights
  TAMBAO,               // the tower, and sweeps of activities
  BOIDUONG,             // cultivating a hero
  BOIDUONGCAOCAP,       // the same, advanced
  DAIHAICHIEN,          // the great sea battle
  DOTHAN,               // the dice board
  CHODEN,               // the black market
  CUOP,                 // robberies won
  THANGCAPTHUYENVIEN,   // raising a hero's level
  TUULAU,               // the tavern
  CHATTHEGIOI,          // messages to the world
  MORUONG,              // opening chests
  DAOKIEM,              // the sword game
  CONGHIENBANG,         // giving to the guild
  BOSSBANG,             // the guild's boss
  GHEPNGOC,             // composing gems
  DAUGIABANG,           // the guild's auction
  KHAMNGOC,             // inlaying gems
  NANGCAPBAOVAT,        // raising a treasure's level
  LUYENHOABAOVAT,       // melting treasures
  DUNGLUYENTHUYENVIEN,  // melting heroes
  MUAMANHTHUYENVIEN,    // furnace points for pieces of heroes
  MUAMANHBAOVAT,        // and of treasures
  BOSSTHEGIOI,          // the world's boss
};
