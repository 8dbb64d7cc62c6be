#pragma once

// Where an equipment is worn. Each place raises one stat: hit points, attack, defense, regeneration, speed.
enum class EquipPos { hat, weapon, coat, belt, shoes, None };
